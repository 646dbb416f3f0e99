namespace Quorel.Platform;

/// <summary>How far a page keeps from the edges of the screen, in pixels, to lie exactly over a panel.</summary>
public readonly record struct PageInsets(int Top, int Left, int Bottom, int Right)
{
    /// <param name="panel">Width and height in the units of the interface.</param>
    /// <param name="y">How far the panel's middle lies above the screen's middle.</param>
    public static PageInsets Of(Vector2 screen, Vector2 panel, float y)
    {
        float pixelsPerUnit = screen.Y / UiRoot.HeightIn(screen);
        int width = (int)screen.X;
        int offsetY = (int)(y * pixelsPerUnit);
        int sideMargin = (width - (int)(panel.X * pixelsPerUnit)) >> 1;
        int verticalMargin = ((int)screen.Y - (int)(panel.Y * pixelsPerUnit)) >> 1;
        int top = verticalMargin - offsetY, bottom = verticalMargin + offsetY;
        return new(top, sideMargin, bottom, sideMargin);
    }
}
