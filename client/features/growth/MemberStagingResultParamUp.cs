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
        int stage = card.specialtraining, adlib = SysUser.GetAdlibSkillLevel(stage);
        m_trainingNum.Text = Change(stage - 1, stage) + Of(Sys.SpecialtrainingMax);
        m_labelAdlibNum.Text = SysMaster.GetCardObject(card.card_id)?.skill_adlib_id == null ? "–"
            : Change(adlib - 1, adlib) + Of(Sys.SpecialtrainingMax + 1);
        SysMaster.CardParamator was = SysMaster.GetCardParamator(card.card_id, card.card_level, stage - 1),
            now = SysMaster.GetCardParamator(card.card_id, card.card_level, stage);
        (m_value[0].Text, m_value[1].Text, m_value[2].Text) =
            (Change(was.comedy, now.comedy), Change(was.action, now.action), Change(was.serious, now.serious));
    }

    static string Of(int most) => $"{MemberColour.Plain}/{most}";
    static string Change(int from, int to) => $"{from:N0} → {MemberColour.Changed}{to:N0}";
}
