using System.Collections;

namespace Quorel.Features.Digest;

/// <summary>The level of the card's skill, and beside it the new one.</summary>
public sealed class DigestMainCampResultCtrlModeItemSkill : DigestMainCampResultCtrlModeItemBase
{
    const float Arrow = 0.5f;

    [Authored] SceneObject m_skillAfter = null!;
    [Authored] Label m_skillNum = null!, m_skillNew = null!;

    public override bool HasRisen => Before.star_level < After.star_level;
    public override bool IsMax => After.star_level == SysMaster.GetEventCardStartMaxLevel(After.event_id);
    protected override string Next => SysUser.Get_TRA_Star_string_Digest(After);

    protected override void ShowBefore()
    {
        m_skillNum.Text = $"{SysString.GetCommon(FixedStringAppStringCmn.ID.Skill)}, {SysString.Level} {Before.star_level}";
        m_skillNew.Text = After.star_level.ToString();
        m_skillAfter.Active = false;
    }

    public override IEnumerator OnStart()
    {
        yield return Wait.Seconds(Arrow);
    }

    public override void Finish()
    {
        base.Finish();
        m_skillAfter.Active = true;
    }
}
