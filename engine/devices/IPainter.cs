namespace Quorel.Engine.Devices;

/// <summary>Puts pictures on the screen. The silent side only knows a size.</summary>
public interface IPainter
{
    /// <summary>The window in pixels.</summary>
    Vector2 Size { get; }

    /// <summary>Starts a frame on a cleared window.</summary>
    void Begin(Colour ground);

    /// <summary>
    /// Where the next draws go: a part of the window, or of <paramref name="target"/>, in pixels from the lower left.
    /// </summary>
    void View(Texture? target, Area pixels, bool clear);

    /// <summary>
    /// Draws all runs. <paramref name="toClip"/> leads from the geometry's own units to -1 to 1 on the current view.
    /// </summary>
    /// <param name="clip">Only this part of the view is drawn; null draws all.</param>
    void Draw(Geometry geometry, in Matrix4x4 toClip, Clip? clip = null);

    /// <summary>Does the slow part for a picture that will soon be drawn. From any thread.</summary>
    void Prepare(Texture picture) { }

    /// <summary>Shows the frame.</summary>
    void End();

    /// <summary>Draw calls of the last whole frame.</summary>
    int DrawCalls { get; }
}
