namespace Quorel.Features.Duel.Widgets;

/// <summary>One colour of the gauge.</summary>
public sealed class EtudeGauge : Component
{
    [Authored] Sprite m_sprite = null!;

    /// <param name="filled">From 0 to 1.</param>
    public void SetGauge(float filled) => m_sprite.Filled = filled;
}
