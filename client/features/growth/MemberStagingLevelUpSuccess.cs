namespace Quorel.Features.Growth;

/// <summary>The ribbon of an ordinary evening.</summary>
public sealed class MemberStagingLevelUpSuccess : Component
{
    public const string Off = "Off", In = "In", On = "On";

    [Authored, Plays(Off, In, On)] Animator m_ctrlSuccess = null!;

    /// <summary>A fish that somebody throws to the seal, now and then.</summary>
    [Authored, Plays(Off, In)] Animator m_fish = null!;

    public Animator ctrlSuccess => m_ctrlSuccess;
    public Animator Fish => m_fish;
}
