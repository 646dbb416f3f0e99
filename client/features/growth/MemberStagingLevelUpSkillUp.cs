namespace Quorel.Features.Growth;

/// <summary>The crab that carries a sign past when the star skill has risen, in the level-up animation.</summary>
public sealed class MemberStagingLevelUpSkillUp : Component
{
    public const string Off = "Off", In = "In", On = "On";

    [Authored, Plays(Off, In, On)] Animator m_ctrlSkillUp = null!;
    [Authored] SceneObject m_linkCrab = null!;

    public Animator ctrlSkillUp => m_ctrlSkillUp;

    protected override void Begin() =>
        AppSceneMemberStaging.CreateMascot(AppSceneMemberStaging.CrabCharaId, m_linkCrab);
}
