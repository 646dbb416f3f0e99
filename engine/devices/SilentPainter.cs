/*
 * Counts each batch as one draw call: Begin zeroes a running count, Draw adds to it and End
 * publishes it, so DrawCalls keeps the last ended frame's total while another is drawn.
 */
namespace Quorel.Engine.Devices;

/// <summary>Draws nothing and counts what it would have drawn.</summary>
public sealed class SilentPainter(float width = 1136, float height = 640) : IPainter
{
    int m_drawCalls;

    public Vector2 Size { get; set; } = new(width, height);
    public int DrawCalls { get; private set; }
    public void Begin(Colour ground) => m_drawCalls = 0;
    public void SetView(Texture? target, Area pixels, bool clearsTarget) { }
    public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null)
    {
        m_drawCalls += geometry.Batches.Length;
        geometry.MarkUploaded();
    }

    public void End() => DrawCalls = m_drawCalls;
}
