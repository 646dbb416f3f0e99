/*
 * Fills the dialog in one pass from the card as it stands after the training. The state before is
 * not passed in but worked out as one training fewer, so the card's count must already be raised
 * when OnStart runs.
 */
using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>The content of the dialog that shows what a special training has brought.</summary>
public sealed class MemberStagingResultParamUp : Component
{
    [Authored] UICard m_card = null!;
    [Authored] Label m_labelName = null!, m_trainingNum = null!, m_labelAdlibNum = null!;

    /// <summary>Comedy, action and serious.</summary>
    [Authored] Label[] m_value = [];

    public void OnStart(UCardObject card)
    {
        m_card.Init(card, AppSceneMemberStaging.TagName);
        m_labelName.Text = SysString.GetCardNameFull_oneLine(card.card_id);
        int trainingCount = card.specialtraining;
        int adlibLevel = SysUser.GetAdlibSkillLevel(trainingCount);
        m_trainingNum.Text = FormatChange(trainingCount - 1, trainingCount) + FormatMax(Sys.SpecialtrainingMax);
        m_labelAdlibNum.Text = SysMaster.GetCardObject(card.card_id)?.skill_adlib_id == null ? "–"
            : FormatChange(adlibLevel - 1, adlibLevel) + FormatMax(Sys.SpecialtrainingMax + 1);
        // Card id and level are the same in both lookups, so only the training count makes the
        // difference: at count 2, the values for 1 and 2 are compared.
        var valuesBefore = SysMaster.GetCardParamator(card.card_id, card.card_level, trainingCount - 1);
        var currentValues = SysMaster.GetCardParamator(card.card_id, card.card_level, trainingCount);
        m_value[0].Text = FormatChange(valuesBefore.comedy, currentValues.comedy);
        m_value[1].Text = FormatChange(valuesBefore.action, currentValues.action);
        m_value[2].Text = FormatChange(valuesBefore.serious, currentValues.serious);
    }

    static string FormatMax(int max) => $"{MemberColour.Plain}/{max}";
    /// <summary>
    /// The change colour is left on after the new value; FormatMax, where it follows, switches back
    /// to plain.
    /// </summary>
    static string FormatChange(int from, int to) => $"{from:N0} → {MemberColour.Changed}{to:N0}";
}
