/*
 * Turns the quads of a geometry into Skia triangles on the bitmap that the caller passes in.
 * SetView stores the area into which the following Draw calls map and clip their corners, so it
 * has to come before them; End flushes the canvas. ImageOf makes a Skia image from a texture's
 * pixels and keeps it in the texture, where later draws find it.
 */
using System.Numerics;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using SkiaSharp;

namespace Quorel.Content.Templates;

/// <summary>Draws frames on a bitmap, without a window. Materials are left out.</summary>
public sealed class PreviewPainter(SKBitmap bitmap) : IPainter
{
    static readonly SKColor s_purpleBackground = new(0xFF463C85);

    readonly SKCanvas m_canvas = new(bitmap);
    Area m_view;

    public Vector2 Size => new(bitmap.Width, bitmap.Height);
    public int DrawCalls => 0;
    public void Begin(Colour ground) => m_canvas.Clear(s_purpleBackground); // whatever the game asks for
    /// <summary>
    /// The target is ignored, so what is meant for a texture also lands on the bitmap.
    /// </summary>
    public void SetView(Texture? target, Area pixels, bool clearsTarget) => m_view = pixels;
    public void End() => m_canvas.Flush();

    public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null)
    {
        // Clips can only narrow on a canvas, so Restore has to undo them before the next call.
        m_canvas.Save();
        ClipTo(m_view);
        if (clip is { } activeClip) ClipTo(activeClip.Area);
        foreach (var batch in geometry.Batches)
        {
            using var shader = ImageOf(batch.Texture).ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp,
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            using var paint = new SKPaint { Shader = shader };
            // Each quad has four corners and is drawn as two triangles.
            const int pointsPerQuad = 6;
            var points = new SKPoint[batch.QuadCount * pointsPerQuad];
            var texturePoints = new SKPoint[points.Length];
            var tints = new SKColor[points.Length];
            for (int i = 0; i < points.Length; i++)
            {
                // Corners 0, 1, 2 make the first triangle and 0, 2, 3 the second; i = 10 is corner
                // 2 of the batch's second quad.
                int cornerOfQuad = (i % pointsPerQuad) switch { 0 or 3 => 0, 1 => 1, 2 or 4 => 2, _ => 3 };
                int quad = batch.FirstQuad + i / pointsPerQuad;
                ref readonly var corner = ref geometry.Corners[quad * 4 + cornerOfQuad];
                var clipPoint = Vector4.Transform(corner.Place, drawingMatrix);
                float shareOfWidth = (clipPoint.X / clipPoint.W + 1) / 2,
                    shareOfHeight = (clipPoint.Y / clipPoint.W + 1) / 2;
                // Skia counts y from above: in a view 600 high that fills the bitmap, a share of
                // 0.25 gives 450.
                points[i] = new(m_view.X + shareOfWidth * m_view.Width,
                    bitmap.Height - m_view.Y - shareOfHeight * m_view.Height);
                // Skia wants texture places in pixels, not as shares of the size.
                texturePoints[i] = new(corner.TexturePlace.X * batch.Texture.Width,
                    corner.TexturePlace.Y * batch.Texture.Height);
                tints[i] = new(corner.Tint.R, corner.Tint.G, corner.Tint.B, corner.Tint.A);
            }
            m_canvas.DrawVertices(SKVertexMode.Triangles, points, texturePoints, tints, SKBlendMode.Modulate,
                indices: null, paint);
        }
        m_canvas.Restore();
        geometry.MarkUploaded();

        // The bitmap's rows are counted from above.
        void ClipTo(Area area) =>
            m_canvas.ClipRect(new(area.X, bitmap.Height - area.Top, area.Right, bitmap.Height - area.Y));
    }

    static unsafe SKImage ImageOf(Texture texture)
    {
        // A changeable texture is copied again for each batch, since its pixels may differ by
        // then.
        if (texture.Native is SKImage knownImage && !texture.IsChangeable) return knownImage;
        fixed (byte* pixels = texture.Pixels)
        {
            var image = SKImage.FromPixelCopy(new SKImageInfo(texture.Width,
                texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)pixels);
            texture.Native = image;
            return image;
        }
    }
}
