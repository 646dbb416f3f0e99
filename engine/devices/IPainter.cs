namespace Quorel.Engine.Devices;

/// <summary>Puts pictures on the screen. <see cref="SilentPainter"/> only knows a size.</summary>
public interface IPainter
{
    /// <summary>The size of the window in pixels.</summary>
    Vector2 Size { get; }

    /// <summary>Starts a frame on a cleared window.</summary>
    void Begin(Colour ground);

    /// <summary>
    /// Sets where the next draws go: a part of the window, or of <paramref name="target"/>, in pixels from the lower
    /// left.
    /// </summary>
    void SetView(Texture? target, Area pixels, bool clearsTarget);

    /// <summary>
    /// Draws all batches. <paramref name="drawingMatrix"/> leads from the geometry's own units to -1 to 1 on the
    /// current view.
    /// </summary>
    /// <param name="clip">The part of the view that is drawn; null for all of it.</param>
    void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null);

    /// <summary>Does the slow part for a picture that will soon be drawn. Can be called from any thread.</summary>
    void Prepare(Texture picture) { }

    /// <summary>Shows the frame.</summary>
    void End();

    /// <summary>Draw calls of the last whole frame.</summary>
    int DrawCalls { get; }
}
