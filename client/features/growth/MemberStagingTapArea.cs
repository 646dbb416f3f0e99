namespace Quorel.Features.Growth;

/// <summary>Lies over a whole animation and takes the taps that skip it.</summary>
public sealed class MemberStagingTapArea : Component
{
    [Authored] TouchArea m_tapArea = null!;

    public Action? Tapped { get; set; }

    protected override void Made() => TouchEvents.Of(m_tapArea).Click = _ => Tapped?.Invoke();
}
