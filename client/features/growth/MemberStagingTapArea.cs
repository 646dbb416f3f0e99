namespace Quorel.Features.Growth;

/// <summary>An invisible area over the whole screen, which takes the taps that skip an animation.</summary>
public sealed class MemberStagingTapArea : Component
{
    [Authored] TouchArea m_tapArea = null!;

    public Action? Tapped { get; set; }

    protected override void Made() => TouchEvents.Of(m_tapArea).Click = _ => Tapped?.Invoke();
}
