namespace Quorel.Features.Event.Top;

/// <summary>
/// Places a poster at the window's left edge, where its words keep clear of the column at the right. The poster grows
/// in higher windows and is at the top of upright ones. In wider windows its mirror image continues it, so that no head
/// is cut off.
/// </summary>
public sealed class PosterFit : WindowFit
{
    /// <summary>How much of the poster the page's frame covers above and below, in units of the interface.</summary>
    const float CoveredAbove = 36, CoveredBelow = 64, CoveredHeight = CoveredAbove + CoveredBelow;

    [Authored] Picture m_imgMainVisual = null!, m_mirror = null!;

    protected override void Tick(float step)
    {
        var posterPicture = m_imgMainVisual.Texture;
        if (m_mirror.Texture != posterPicture) m_mirror.Texture = posterPicture;
    }

    protected override void Fit(float width, float height)
    {
        // In windows of 4:3 the poster only fills the part that the frame leaves free, so that the column hides nobody
        // on it.
        float extraHeight = Math.Clamp(height - UiRoot.DesignHeight, 0, CoveredHeight);
        bool isUpright = height > MinUprightHeight;
        float scaleForWidth = width / UiRoot.DesignWidth;
        float scaleForHeight = Math.Max((height - extraHeight) / UiRoot.DesignHeight, 1);
        float scale = isUpright ? scaleForWidth : scaleForHeight;
        Object.Scale = new(scale, scale, 1);
        float posterHeight = scale * UiRoot.DesignHeight;
        float marginBelowPoster = height - PageFrame.ExtraTopMargin - posterHeight;
        float heightCoveredBelow = extraHeight * CoveredBelow / CoveredHeight;
        float bottomMargin = isUpright ? marginBelowPoster : heightCoveredBelow;
        Object.Position = new(-width / 2, bottomMargin - height / 2, 0);
    }
}
