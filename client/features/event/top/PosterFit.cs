namespace Quorel.Features.Event.Top;

/// <summary>
/// Lets a poster begin at the screen's left edge, so that its words keep clear of what stands at the right one. It
/// grows where a window is higher, and hangs at the top of one that stands upright. Where a window is wider it goes on
/// as in a mirror, so that nobody loses their head.
/// </summary>
public sealed class PosterFit : WindowFit
{
    /// <summary>What the page's frame covers of it, in units.</summary>
    const float CoveredAbove = 36, CoveredBelow = 64, Covered = CoveredAbove + CoveredBelow;

    [Authored] Picture m_imgMainVisual = null!, m_mirror = null!;

    protected override void Tick(float step)
    {
        if (m_mirror.Texture != m_imgMainVisual.Texture) m_mirror.Texture = m_imgMainVisual.Texture;
    }

    protected override void Fit(float width, float height)
    {
        // In windows of 4:3 it fills what is to be seen, so that everybody on it stands free of the column beside them.
        float spare = Math.Clamp(height - UiRoot.DesignHeight, 0, Covered),
            whole = width / UiRoot.DesignWidth,
            size = height > Upright ? whole : Math.Max((height - spare) / UiRoot.DesignHeight, 1);
        Object.Size = new(size, size, 1);
        Object.Place = new(-width / 2,
            height > Upright
                ? height / 2 - PageFrame.MoreAbove - size * UiRoot.DesignHeight
                : spare * CoveredBelow / Covered - height / 2, 0);
    }
}
