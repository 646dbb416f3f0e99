namespace Quorel.Features.Event.Top;

/// <summary>
/// Lets a poster begin at the screen's left edge and reach to the right one, so that its words keep clear of what stands there. It grows a little
/// where a window is higher, and hangs at the top of one that stands upright.
/// </summary>
public sealed class PosterFit : WindowFit
{
    const float Largest = 1.22f;

    protected override void Fit(float width, float height)
    {
        float whole = width / UiRoot.DesignWidth, size = height > Upright ? whole : Math.Clamp(height / UiRoot.DesignHeight, whole, Math.Max(whole, Largest));
        Object.Size = new(size, size, 1);
        Object.Place = new(-width / 2, height > Upright ? height / 2 - PageFrame.MoreAbove - size * UiRoot.DesignHeight : -height / 2, 0);
    }
}
