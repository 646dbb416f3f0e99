namespace Quorel.Features.Growth;

/// <summary>Lies over a whole show, for whoever has seen enough.</summary>
public sealed class MemberStagingTapArea : Component
{
    [Authored] TouchArea m_tapArea = null!;

    public Action? Tapped { get; set; }

    protected override void Made() => TouchEvents.Of(m_tapArea).Click = _ => Tapped?.Invoke();
}
