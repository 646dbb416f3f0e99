namespace Quorel.Features.Growth;

/// <summary>The ribbon of a level-up without great success.</summary>
public sealed class MemberStagingLevelUpSuccess : Component
{
    public const string Off = "Off", In = "In", On = "On";

    [Authored, Plays(Off, In, On)] Animator m_ctrlSuccess = null!;

    /// <summary>The fish that the seal catches now and then instead of clapping.</summary>
    [Authored, Plays(Off, In)] Animator m_fish = null!;

    public Animator ctrlSuccess => m_ctrlSuccess;
    public Animator Fish => m_fish;
}
