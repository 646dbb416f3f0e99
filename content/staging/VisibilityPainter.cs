using System.Numerics;
using System.Runtime.InteropServices;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;

namespace Quorel.Content.Staging;

/// <summary>Draws nothing, but knows how much of each widget was hidden in the last frame, and by which.</summary>
public sealed class VisibilityPainter(Vector2 size) : IPainter
{
    /// <summary>The alpha, up to 255, below which a pixel hides nothing.</summary>
    const int MinHidingAlpha = 140;

    /// <summary>The number of columns, and of lines, of the points at which a picture is examined.</summary>
    const int PointsPerSide = 16;

    /// <summary>
    /// A drawn picture: its lower left corner, its lower side and its left side, in the window and in the texture.
    /// </summary>
    readonly record struct Quad(Widget Widget, Texture Texture, int Alpha, Vector2 LowerLeftCorner, Vector2 LowerSide,
        Vector2 LeftSide, Vector2 TextureCorner, Vector2 TextureLowerSide, Vector2 TextureLeftSide)
    {
        /// <summary>The upright rectangle around the picture.</summary>
        readonly Area m_box = AreaAround(LowerLeftCorner, LowerSide, LeftSide);

        static Area AreaAround(Vector2 corner, Vector2 side, Vector2 otherSide)
        {
            var low = corner + Vector2.Min(side, Vector2.Zero) + Vector2.Min(otherSide, Vector2.Zero);
            var high = corner + Vector2.Max(side, Vector2.Zero) + Vector2.Max(otherSide, Vector2.Zero);
            return Area.FromEdges(low.X, low.Y, high.X, high.Y);
        }

        /// <param name="position">A point of the picture from its lower left corner, 0 to 1.</param>
        public bool IsOpaqueAt(Vector2 position)
        {
            var texturePosition = TextureCorner + TextureLowerSide * position.X + TextureLeftSide * position.Y;
            int x = Math.Clamp((int)(texturePosition.X * Texture.Width), 0, Texture.Width - 1),
                y = Math.Clamp((int)(texturePosition.Y * Texture.Height), 0, Texture.Height - 1);
            if (Texture.Pixels is not { } pixels) return false;
            byte pixelAlpha = pixels[(y * Texture.Width + x) * 4 + 3];
            return pixelAlpha * Alpha / 255 >= MinHidingAlpha;
        }

        public bool Covers(Vector2 point)
        {
            // Most pictures lie elsewhere, which is found out fast.
            if (!m_box.Contains(point)) return false;
            // The sides needn't be at right angles. The point is found by going along a part of the lower side and then
            // along a part of the left one.
            var offset = point - LowerLeftCorner;
            float area = LowerSide.X * LeftSide.Y - LowerSide.Y * LeftSide.X;
            float partOfLowerSide = (offset.X * LeftSide.Y - offset.Y * LeftSide.X) / area;
            float partOfLeftSide = (LowerSide.X * offset.Y - LowerSide.Y * offset.X) / area;
            return partOfLowerSide is >= 0 and <= 1 && partOfLeftSide is >= 0 and <= 1
                && IsOpaqueAt(new(partOfLowerSide, partOfLeftSide));
        }
    }

    readonly List<Quad> m_quads = [];
    Area m_view;
    bool m_isDrawingWindow;

    public Vector2 Size => size;
    public int DrawCalls => 0;
    public void Begin(Colour ground) => m_quads.Clear();
    public void End() { }

    public void SetView(Texture? target, Area pixels, bool clearsTarget)
    {
        m_view = pixels;
        m_isDrawingWindow = target == null;
    }

    public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null)
    {
        geometry.MarkUploaded();
        if (!m_isDrawingWindow) return;
        foreach (var run in geometry.Batches)
            for (int quad = run.FirstQuad; quad < run.FirstQuad + run.QuadCount; quad++)
            {
                var corners = geometry.Corners.Slice(quad * 4, 4);
                var (lowerLeft, upperLeft, upperRight, lowerRight) = (corners[0], corners[1], corners[2], corners[3]);
                bool hasNoSize = lowerLeft.Place == upperRight.Place;
                if (lowerLeft.Tint.A < MinHidingAlpha || hasNoSize
                    || Canvas.Current.WidgetOf(geometry, quad) is not { } widget) continue;
                var corner = ToWindow(lowerLeft.Place, drawingMatrix);
                m_quads.Add(new(widget, run.Texture, lowerLeft.Tint.A, corner,
                    LowerSide: ToWindow(lowerRight.Place, drawingMatrix) - corner,
                    LeftSide: ToWindow(upperLeft.Place, drawingMatrix) - corner, lowerLeft.TexturePlace,
                    TextureLowerSide: lowerRight.TexturePlace - lowerLeft.TexturePlace,
                    TextureLeftSide: upperLeft.TexturePlace - lowerLeft.TexturePlace));
            }
    }

    /// <summary>Returns a place in pixels from the lower left corner of the window.</summary>
    Vector2 ToWindow(Vector3 place, in Matrix4x4 drawingMatrix)
    {
        var clipPosition = Vector4.Transform(place, drawingMatrix);
        float shareX = (clipPosition.X / clipPosition.W + 1) / 2, shareY = (clipPosition.Y / clipPosition.W + 1) / 2;
        return new(m_view.X + shareX * m_view.Width, m_view.Y + shareY * m_view.Height);
    }

    /// <summary>Returns how much of a widget is hidden, 0 to 1, and by which one; null is the window's edge.</summary>
    public (float HiddenShare, Widget? Cover) MeasureHiddenShare(Widget widget)
    {
        int pointCount = 0, outsidePointCount = 0;
        var countsByCover = new Dictionary<Widget, int>();
        foreach (var seenWidget in FindUppermostWidgets([widget]))
        {
            pointCount++;
            if (seenWidget == null) outsidePointCount++;
            else if (seenWidget != widget) countsByCover[seenWidget] = countsByCover.GetValueOrDefault(seenWidget) + 1;
        }
        if (outsidePointCount + countsByCover.Count == 0) return default;
        var (cover, coveredCount) = countsByCover.Count == 0 ? default : countsByCover.MaxBy(static one => one.Value);
        int hiddenCount = outsidePointCount + countsByCover.Values.Sum();
        return ((float)hiddenCount / pointCount, coveredCount > outsidePointCount ? cover : null);
    }

    /// <summary>Returns how much of a thing is outside the window, and how much of it is seen, from 0 to 1.</summary>
    public (float Outside, float Seen) MeasureVisible(IReadOnlyList<Widget> parts)
    {
        int pointCount = 0, outsidePointCount = 0, visiblePointCount = 0;
        foreach (var seenWidget in FindUppermostWidgets(parts))
        {
            pointCount++;
            if (seenWidget == null) outsidePointCount++;
            else if (parts.Contains(seenWidget)) visiblePointCount++;
        }
        return pointCount == 0 ? default : ((float)outsidePointCount / pointCount,
            (float)visiblePointCount / pointCount);
    }

    /// <summary>Returns what is seen at each point of some widgets: a widget, or null outside the window.</summary>
    IEnumerable<Widget?> FindUppermostWidgets(IReadOnlyList<Widget> widgets)
    {
        for (int quadIndex = 0; quadIndex < m_quads.Count; quadIndex++)
        {
            if (!widgets.Contains(m_quads[quadIndex].Widget)) continue;
            for (int i = 0; i < PointsPerSide * PointsPerSide; i++)
            {
                var position = new Vector2(i % PointsPerSide + 0.5f, i / PointsPerSide + 0.5f) / PointsPerSide;
                var watchedQuad = m_quads[quadIndex];
                if (!watchedQuad.IsOpaqueAt(position)) continue;
                var point = watchedQuad.LowerLeftCorner
                    + watchedQuad.LowerSide * position.X + watchedQuad.LeftSide * position.Y;
                bool isOutside = point.X < 0 || point.Y < 0 || point.X > size.X || point.Y > size.Y;
                yield return isOutside ? null : FindUppermostWidget(point, quadIndex);
            }
        }
    }

    /// <param name="lowestIndex">The index of a picture that is seen at the point unless another lies over it.</param>
    Widget FindUppermostWidget(Vector2 point, int lowestIndex)
    {
        var quads = CollectionsMarshal.AsSpan(m_quads);
        int i = quads.Length - 1;
        while (i > lowestIndex && !quads[i].Covers(point)) i--;
        return quads[i].Widget;
    }
}
