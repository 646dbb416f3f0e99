/*
 * Reveals a rise of the skill level in timed steps. ShowOldValue fills both labels but hides the
 * arrow and the new number, and OnStart brings them in one after the other. TapSkip goes straight
 * to the final picture.
 */
namespace Quorel.Features.Digest;

/// <summary>The level of the card's skill, and beside it the new one.</summary>
public sealed class DigestMainCampResultCtrlModeItemSkill : DigestMainCampResultCtrlModeItemBase
{
    const float PauseDuration = 0.2f, ArrowDuration = 0.5f;

    [Authored] SceneObject m_arrow = null!;
    [Authored] Label m_skillNum = null!, m_lvNumAfter = null!;

    public override bool HasRisen => CardBefore.star_level < CardAfter.star_level;
    public override bool IsMax => CardAfter.star_level == SysMaster.GetEventCardStartMaxLevel(CardAfter.event_id);
    protected override string NextText => SysUser.CampCardSkillTextAfterShow(CardAfter);

    protected override void ShowOldValue()
    {
        m_skillNum.Text = $"{Common.Skill.Text()}, {SysString.Level} {CardBefore.star_level}";
        m_lvNumAfter.Text = CardAfter.star_level.ToString();
        m_arrow.Active = m_lvNumAfter.Object.Active = false;
    }

    public override IEnumerator OnStart()
    {
        yield return Wait.Seconds(PauseDuration);
        m_arrow.Active = true;
        yield return Wait.Seconds(ArrowDuration);
        m_lvNumAfter.Object.Active = true;
        yield return Wait.Seconds(PauseDuration);
    }

    /// <summary>
    /// OnStart may still be waiting when this runs. Its remaining steps only set the same two
    /// objects active again, so the picture doesn't change.
    /// </summary>
    public override void TapSkip() => m_arrow.Active = m_lvNumAfter.Object.Active = true;
}
