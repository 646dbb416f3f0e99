using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>A card before and after its bloom.</summary>
public sealed class MemberStagingResultEvolution : Component
{
    [Authored] UICard m_before = null!, m_after = null!;
    [Authored] Label m_labelName = null!, m_labelEvolutionNum = null!, m_labelLevel = null!;

    /// <param name="rearCardId">What it was.</param>
    public void OnStart(UCardObject card, int rearCardId)
    {
        m_before.Init(new UCardObject { card_no = card.card_no, card_id = rearCardId, card_level = card.card_level, specialtraining = card.specialtraining },
            AppSceneMemberStaging.TagName);
        m_after.Init(card, AppSceneMemberStaging.TagName);
        m_labelName.Text = SysString.GetCardNameFull_oneLine(card.card_id);
        int bloom = SysMaster.GetCardObject(card.card_id)!.bloom;
        m_labelEvolutionNum.Text = $"{bloom - 1} → {MemberColour.Changed}{bloom}";
        m_labelLevel.Text = $"{SysMaster.GetCardMaxLevel(rearCardId)} → {MemberColour.Changed}{SysMaster.GetCardMaxLevel(card.card_id)}";
    }
}
