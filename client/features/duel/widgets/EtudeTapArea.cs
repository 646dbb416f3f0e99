namespace Quorel.Features.Duel.Widgets;

/// <summary>The whole picture, for taps that hurry the duel or clap.</summary>
public sealed class EtudeTapArea : Component
{
    [Authored] TouchArea m_collider = null!;

    public void SetClick(Action click) => TouchEvents.Of(m_collider).Click = _ => click();
}
