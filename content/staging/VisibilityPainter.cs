using System.Numerics;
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

    /// <summary>A picture from its lower left corner along its lower and its left side, in the window and in the
    /// texture.</summary>
    readonly record struct Quad(Widget Widget, Texture Texture, int Tint, Vector2 Corner, Vector2 Side, Vector2 Up,
        Vector2 Cut, Vector2 CutSide, Vector2 CutUp)
    {
        /// <param name="part">A point of the picture from its lower left corner, 0 to 1.</param>
        public bool IsDense(Vector2 part)
        {
            var cut = Cut + CutSide * part.X + CutUp * part.Y;
            int x = Math.Clamp((int)(cut.X * Texture.Width), 0, Texture.Width - 1),
                y = Math.Clamp((int)(cut.Y * Texture.Height), 0, Texture.Height - 1);
            return Texture.Pixels is { } pixels
                && pixels[(y * Texture.Width + x) * 4 + 3] * Tint / 255 >= MinHidingAlpha;
        }

        public bool Hides(Vector2 point)
        {
            var way = point - Corner;
            float whole = Side.X * Up.Y - Side.Y * Up.X, right = (way.X * Up.Y - way.Y * Up.X) / whole,
                up = (Side.X * way.Y - Side.Y * way.X) / whole;
            return right is >= 0 and <= 1 && up is >= 0 and <= 1 && IsDense(new(right, up));
        }
    }

    readonly List<Quad> m_quads = [];
    Area m_view;
    bool m_inWindow;

    public Vector2 Size => size;
    public int DrawCalls => 0;
    public void Begin(Colour ground) => m_quads.Clear();
    public void SetView(Texture? target, Area pixels, bool clear) => (m_view, m_inWindow) = (pixels, target == null);
    public void End() { }

    public void Draw(Geometry geometry, in Matrix4x4 toClip, Clip? clip = null)
    {
        geometry.MarkUploaded();
        if (!m_inWindow) return;
        foreach (var run in geometry.Runs)
            for (int quad = run.FirstQuad; quad < run.FirstQuad + run.QuadCount; quad++)
            {
                var corners = geometry.Corners.Slice(quad * 4, 4);
                if (corners[0].Tint.A < MinHidingAlpha || corners[0].Place == corners[2].Place
                    || Canvas.Current.WidgetOf(geometry, quad) is not { } widget) continue;
                var (at, cut) = (InWindow(corners[0].Place, toClip), corners[0].TexturePlace);
                m_quads.Add(new(widget, run.Texture, corners[0].Tint.A, at, InWindow(corners[3].Place, toClip) - at,
                    InWindow(corners[1].Place, toClip) - at, cut, corners[3].TexturePlace - cut,
                    corners[1].TexturePlace - cut));
            }
    }

    /// <summary>Returns a place in pixels from the lower left corner of the window.</summary>
    Vector2 InWindow(Vector3 place, in Matrix4x4 toClip)
    {
        var at = Vector4.Transform(place, toClip);
        return new(m_view.X + (at.X / at.W + 1) / 2 * m_view.Width, m_view.Y + (at.Y / at.W + 1) / 2 * m_view.Height);
    }

    /// <summary>Returns how much of a widget is hidden, 0 to 1, and by which one; null is the window's edge.</summary>
    public (float MeasureHidden, Widget? By) Hidden(Widget widget)
    {
        int all = 0, outside = 0;
        var over = new Dictionary<Widget, int>();
        foreach (var seen in Look([widget]))
        {
            all++;
            if (seen == null) outside++;
            else if (seen != widget) over[seen] = over.GetValueOrDefault(seen) + 1;
        }
        if (outside + over.Count == 0) return default;
        var (most, much) = over.Count == 0 ? default : over.MaxBy(static one => one.Value);
        return ((float)(outside + over.Values.Sum()) / all, much > outside ? most : null);
    }

    /// <summary>Returns how much of a thing is outside the window, and how much of it is seen, from 0 to 1.</summary>
    public (float Outside, float Seen) MeasureVisible(IReadOnlyList<Widget> parts)
    {
        int all = 0, outside = 0, own = 0;
        foreach (var seen in Look(parts))
        {
            all++;
            if (seen == null) outside++;
            else if (parts.Contains(seen)) own++;
        }
        return all == 0 ? default : ((float)outside / all, (float)own / all);
    }

    /// <summary>Returns what is seen at each point of some widgets: a widget, or null outside the window.</summary>
    IEnumerable<Widget?> Look(IReadOnlyList<Widget> widgets)
    {
        for (int index = 0; index < m_quads.Count; index++)
        {
            if (!widgets.Contains(m_quads[index].Widget)) continue;
            for (int i = 0; i < PointsPerSide * PointsPerSide; i++)
            {
                var part = new Vector2(i % PointsPerSide + 0.5f, i / PointsPerSide + 0.5f) / PointsPerSide;
                if (!m_quads[index].IsDense(part)) continue;
                var point = m_quads[index].Corner + m_quads[index].Side * part.X + m_quads[index].Up * part.Y;
                yield return point.X < 0 || point.Y < 0 || point.X > size.X || point.Y > size.Y
                    ? null
                    : m_quads[Math.Max(index, m_quads.FindLastIndex(quad => quad.Hides(point)))].Widget;
            }
        }
    }
}
