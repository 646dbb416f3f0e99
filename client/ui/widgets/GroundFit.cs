namespace Quorel.Ui.Widgets;

/// <summary>
/// A painted place in which somebody stands. High windows stand on its ground, too, and it grows until it fills them.
/// </summary>
public sealed class GroundFit : WindowFit
{
    /// <summary>From the lower edge of the design's shape to the upper edge of the pictures.</summary>
    const float Painted = 856;

    /// <summary>So much of it must stay in sight from the left to the right; its sky goes on above.</summary>
    [Authored] public float m_width;

    /// <summary>So much of what lies below the ground is seen, too, in upright windows.</summary>
    [Authored] public float m_below;

    /// <summary>Wider windows see it larger, and never past its ends; 0 where it has none.</summary>
    [Authored] public float m_widest;

    protected override void Fit(float width, float height)
    {
        float size = Math.Max(1, Math.Min(height / Painted, width / Math.Max(1, m_width)));
        if (m_widest > 0) size = Math.Max(size, width / m_widest);
        float below = height > Upright ? m_below : 0;
        (Object.Size, Object.Place) = (new(size, size, 1),
            new(0, (UiRoot.DesignHeight / 2 + below) * size - height / 2, Object.Place.Z));
    }
}
