/*
 * Keeps the quads of a group of widgets in one geometry, in drawing order, and does as little work
 * as a change allows. Changes only set flags and queue the sheet once with the canvas; Update does
 * the work later. It tries to rewrite stale widgets within the room they already have, and
 * rebuilds the whole geometry when one doesn't fit or the order may have changed. The place of a
 * widget's quads (FirstQuad, Room) is stored on the widget and holds until the next rebuild.
 */
namespace Quorel.Engine.Widgets;

/// <summary>
/// The widgets of one panel on one layer, and their quads. The quads stay as they are until a widget changes; a widget
/// that only moved or changed its looks rewrites its own, anything else puts the sheet together anew.
/// </summary>
sealed class Sheet(Panel? panel, int layer, Canvas canvas) : IDisposable
{
    static readonly Comparison<Widget?> s_order = static (a, b) => Compare(a!, b!);
    /// <summary>
    /// Greater distance comes first. At equal distance the serial of Whole decides before depth
    /// does, so widgets that share a Whole stay together.
    /// </summary>
    static readonly Comparison<Widget?> s_farToNear = static (a, b) =>
    {
        int order = b!.Distance.CompareTo(a!.Distance);
        if (order == 0) order = (a.Whole?.Serial ?? 0).CompareTo(b.Whole?.Serial ?? 0);
        return order != 0 ? order : Compare(a, b);
    };
    readonly List<Widget?> m_widgets = [];
    readonly List<Widget> m_stale = [];
    bool m_rebuild, m_sort, m_queued;
    Vector3 m_looking;
    Camera? m_camera;

    public Panel? Panel => panel;
    public int Layer => layer;
    public Geometry Geometry { get; } = new();

    public void Add(Widget widget)
    {
        (widget.Sheet, widget.Index, widget.IsStale) = (this, m_widgets.Count, false);
        m_widgets.Add(widget);
        Reorder();
    }

    public void Remove(Widget widget)
    {
        // The slot is emptied rather than taken out, because the Index of later widgets must stay
        // right until Rebuild closes the gaps. The order of the rest doesn't change, so no sort is
        // needed.
        m_widgets[widget.Index] = null;
        (widget.Sheet, widget.IsStale) = (null, false);
        m_rebuild = true;
        Queue();
    }

    public void Reorder()
    {
        m_rebuild = m_sort = true;
        Queue();
    }

    public void Stale(Widget widget)
    {
        if (widget.IsStale) return;
        widget.IsStale = true;
        m_stale.Add(widget);
        Queue();
    }

    public void StaleAll()
    {
        m_rebuild = true;
        Queue();
    }

    void Queue()
    {
        if (m_queued) return;
        m_queued = true;
        canvas.Queue(this);
    }

    bool InDepth => panel is not { FarToNear: false };

    /// <summary>Pixels for each unit of the scene where the point is seen.</summary>
    public float PixelsPerScene(Vector3 at) =>
        m_camera is { IsActive: true } ? m_camera.PixelsPerScene(at) : canvas.Size.Y / 2;

    /// <summary>Notes the camera. When it has turned, widgets drawn from far to near are sorted anew.</summary>
    public void SeenFrom(Camera camera)
    {
        m_camera = camera;
        // Distances are measured along the viewing direction, so a camera that moves without
        // turning leaves the order as it is.
        if (!InDepth || camera.Object.Forward == m_looking) return;
        m_looking = camera.Object.Forward;
        Reorder();
    }

    public void Update()
    {
        m_queued = false;
        // A stale widget may have moved, and in depth that can change its place in the order.
        if (InDepth && m_stale.Count > 0) m_rebuild = m_sort = true;
        if (!m_rebuild)
            foreach (var widget in m_stale)
                if (widget.IsStale && widget.Sheet == this && !Refill(widget)) { m_rebuild = true; break; }
        if (m_rebuild) Rebuild();
        foreach (var widget in m_stale) widget.IsStale = false;
        m_stale.Clear();
    }

    bool Refill(Widget widget)
    {
        // Room was reserved at the last rebuild. Five quads shrinking to one fit, and Fill blanks
        // the other four; growing from one to five, or a new source, needs a rebuild.
        if (CountQuads(widget) > widget.Room || widget.Source != widget.Drawn) return false;
        if (widget.Room > 0) Fill(widget, Geometry.Change(widget.FirstQuad, widget.Room));
        return true;
    }

    void Rebuild()
    {
        m_rebuild = false;
        m_widgets.RemoveAll(static widget => widget == null);
        if (m_sort && InDepth)
            foreach (var widget in m_widgets) widget!.Distance = Vector3.Dot(widget.Object.ScenePlace, m_looking);
        if (m_sort) m_widgets.Sort(InDepth ? s_farToNear : s_order);
        m_sort = false;
        Geometry.Clear();
        // Quads are counted in the order of the calls to Geometry.Add, so that Refill and WidgetOf
        // find them again by FirstQuad. Rooms of 1, 0 and 9 start at 0, 1 and 1.
        for (int i = 0, next = 0; i < m_widgets.Count; i++)
        {
            var widget = m_widgets[i]!;
            widget.Index = i;
            int quads = CountQuads(widget);
            widget.Drawn = widget.Source;
            (widget.FirstQuad, widget.Room) = (next, widget.Drawn == null ? 0 : quads);
            if (widget.Room == 0) continue;
            next += quads;
            Fill(widget, Geometry.Add(widget.Drawn!, widget.Material, quads));
        }
    }

    public Widget? WidgetOf(int quad)
    {
        foreach (var widget in m_widgets)
            if (widget is { Room: > 0 } && quad >= widget.FirstQuad && quad < widget.FirstQuad + widget.Room)
                return widget;
        return null;
    }

    /// <summary>Counts a widget's quads. One that is faded out has none, or its texture would be loaded.</summary>
    static int CountQuads(Widget widget) => widget.Veil is { Total: <= 0 } ? 0 : widget.CountQuads();

    static void Fill(Widget widget, Span<Vertex> room)
    {
        if (widget.Veil is { Total: <= 0 })
        {
            // A widget that faded out since the last rebuild keeps its room, so its old quads must
            // be blanked.
            room.Clear();
            return;
        }
        int used = widget.Fill(room) * 4;
        var corners = room[..used];
        widget.Place(corners);
        if (widget.Veil is { Total: < 1 } veil)
            if (veil.Total > 0) Quads.Fade(corners, veil.Total);
            else used = 0;
        // Corners that all lie on one point draw nothing.
        if (used < room.Length) room[used..].Clear();
    }

    /// <summary>
    /// Equal sources, and within them equal materials, end up side by side at the same depth and
    /// rank. The widget's own serial decides last, because List.Sort may swap elements that compare
    /// as equal.
    /// </summary>
    static int Compare(Widget a, Widget b)
    {
        int order = a.Depth.CompareTo(b.Depth);
        if (order == 0) order = a.Rank.CompareTo(b.Rank);
        if (order == 0) order = (a.Source?.Serial ?? 0).CompareTo(b.Source?.Serial ?? 0);
        if (order == 0 && a.Material != b.Material)
            order = (a.Material?.Serial ?? 0).CompareTo(b.Material?.Serial ?? 0);
        return order != 0 ? order : a.Serial.CompareTo(b.Serial);
    }

    public void Dispose() => Geometry.Dispose();
}
