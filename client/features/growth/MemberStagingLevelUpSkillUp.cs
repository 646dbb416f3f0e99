namespace Quorel.Features.Growth;

/// <summary>The crab carries a sign past, sideways. Later he turns it over, to see what it says.</summary>
public sealed class MemberStagingLevelUpSkillUp : Component
{
    public const string Off = "Off", In = "In", On = "On";

    [Authored, Plays(Off, In, On)] Animator m_ctrlSkillUp = null!;
    [Authored] SceneObject m_linkCrab = null!;

    public Animator ctrlSkillUp => m_ctrlSkillUp;

    protected override void Begin() => AppSceneMemberStaging.Mascot(AppSceneMemberStaging.Crab, m_linkCrab);
}
