/*
 * Keeps widgets in drawing order and gives each a run of quads in one shared geometry. Changes
 * only set flags and queue the list with the canvas; the work waits for Update, which the canvas
 * calls before it draws. Update first tries to rewrite the stale widgets in place and falls back
 * to Rebuild, which sorts, hands out the runs of quads and writes them all. SetCamera has to come
 * before Update, as the camera decides the far-to-near order and the pixel size that widgets ask
 * for.
 */
namespace Quorel.Engine.Widgets;

/// <summary>
/// The widgets of one panel on one layer, and their quads. The quads stay as they are until a widget changes; a widget
/// that only moved or changed its looks rewrites its own, anything else puts the draw list together anew.
/// </summary>
sealed class DrawList(Panel? panel, int layer, Canvas canvas) : IDisposable
{
    static readonly Comparison<Widget?> s_depthOrder = static (a, b) => Compare(a!, b!);
    /// <summary>
    /// The operands are swapped so that the larger distance comes first: 9 is drawn before 4. At
    /// equal distance the serial of the group decides, which keeps a group's widgets next to each
    /// other; widgets without a group count as 0 and come before the groups.
    /// </summary>
    static readonly Comparison<Widget?> s_farToNearOrder = static (a, b) =>
    {
        int order = b!.Distance.CompareTo(a!.Distance);
        if (order == 0) order = (a.DrawGroupAbove?.Serial ?? 0).CompareTo(b.DrawGroupAbove?.Serial ?? 0);
        return order != 0 ? order : Compare(a, b);
    };
    readonly List<Widget?> m_widgets = [];
    readonly List<Widget> m_staleWidgets = [];
    /// <summary>
    /// m_mustSort is set only together with m_mustRebuild, because only Rebuild sorts. m_isQueued
    /// keeps the list from standing in the canvas's queue twice.
    /// </summary>
    bool m_mustRebuild, m_mustSort, m_isQueued;
    Vector3 m_viewDirection;
    Camera? m_camera;

    public Panel? Panel => panel;
    public int Layer => layer;
    public Geometry Geometry { get; } = new();

    public void Add(Widget widget)
    {
        widget.DrawList = this;
        widget.Index = m_widgets.Count;
        widget.IsStale = false;
        m_widgets.Add(widget);
        SortWidgetsAgain();
    }

    /// <summary>
    /// Leaves a null instead of moving the later widgets up, since their Index must stay right
    /// until the next rebuild. The order of the others doesn't change, so no sort is asked for. An
    /// entry in m_staleWidgets may remain; Update passes over it.
    /// </summary>
    public void Remove(Widget widget)
    {
        m_widgets[widget.Index] = null; // the gap is closed when the draw list is rebuilt
        widget.DrawList = null;
        widget.IsStale = false;
        m_mustRebuild = true;
        QueueForRebuild();
    }

    public void SortWidgetsAgain()
    {
        m_mustRebuild = m_mustSort = true;
        QueueForRebuild();
    }

    /// <summary>
    /// The flag on the widget keeps it from being listed twice, however often it changes before the
    /// next update.
    /// </summary>
    public void MarkStale(Widget widget)
    {
        if (widget.IsStale) return;
        widget.IsStale = true;
        m_staleWidgets.Add(widget);
        QueueForRebuild();
    }

    public void MarkAllStale()
    {
        m_mustRebuild = true;
        QueueForRebuild();
    }

    void QueueForRebuild()
    {
        if (m_isQueued) return;
        m_isQueued = true;
        canvas.QueueUpdate(this);
    }

    /// <summary>
    /// True without a panel too: only a panel that has FarToNear off is sorted by depth.
    /// </summary>
    bool IsSortedFarToNear => panel is not { FarToNear: false };

    /// <summary>Pixels for each unit of the scene where the point is seen.</summary>
    public float PixelsPerSceneUnit(Vector3 point) =>
        m_camera is { IsActive: true } ? m_camera.PixelsPerSceneUnit(point) : canvas.Size.Y / 2;

    /// <summary>Notes the camera. When it has turned, widgets drawn from far to near are sorted anew.</summary>
    public void SetCamera(Camera camera)
    {
        // When several cameras draw the layer, the one passed last counts for PixelsPerSceneUnit.
        m_camera = camera;
        if (!IsSortedFarToNear || camera.Object.Forward == m_viewDirection) return;
        m_viewDirection = camera.Object.Forward;
        SortWidgetsAgain();
    }

    public void Update()
    {
        m_isQueued = false;
        // A stale widget may have moved and so have another distance, which rewriting its quads in
        // place wouldn't put in order.
        if (IsSortedFarToNear && m_staleWidgets.Count > 0) m_mustRebuild = m_mustSort = true;
        if (!m_mustRebuild)
            foreach (var widget in m_staleWidgets)
                if (widget.IsStale && widget.DrawList == this && !TryRewriteQuads(widget))
                {
                    m_mustRebuild = true;
                    break;
                }
        if (m_mustRebuild) Rebuild();
        foreach (var widget in m_staleWidgets) widget.IsStale = false;
        m_staleWidgets.Clear();
    }

    /// <summary>
    /// Succeeds only if the widget fits into the quads it already has and still uses the same
    /// texture. Needing fewer quads is fine, as WriteQuads blanks the rest: a widget with 16 quads
    /// that now needs 8 stays where it is.
    /// </summary>
    bool TryRewriteQuads(Widget widget)
    {
        bool needsMoreQuads = CountQuads(widget) > widget.QuadCapacity;
        if (needsMoreQuads || widget.SourceTexture != widget.DrawnTexture) return false;
        if (widget.QuadCapacity > 0) WriteQuads(widget, Geometry.Change(widget.FirstQuad, widget.QuadCapacity));
        return true;
    }

    void Rebuild()
    {
        m_mustRebuild = false;
        // Gaps must go before sorting, because the comparisons take every entry to be a widget.
        m_widgets.RemoveAll(static widget => widget == null);
        if (m_mustSort && IsSortedFarToNear)
            foreach (var widget in m_widgets)
                widget!.Distance = Vector3.Dot(widget.Object.ScenePosition, m_viewDirection);
        if (m_mustSort) m_widgets.Sort(IsSortedFarToNear ? s_farToNearOrder : s_depthOrder);
        m_mustSort = false;
        Geometry.Clear();
        // Quads are handed out in drawing order, so FirstQuad has to follow the order of the
        // Geometry.Add calls. Capacities of 4, 0 and 16 give first quads 0, 4 and 4.
        for (int i = 0, nextQuad = 0; i < m_widgets.Count; i++)
        {
            var widget = m_widgets[i]!;
            widget.Index = i;
            int quadCount = CountQuads(widget);
            widget.DrawnTexture = widget.SourceTexture;
            widget.FirstQuad = nextQuad;
            widget.QuadCapacity = widget.DrawnTexture == null ? 0 : quadCount;
            if (widget.QuadCapacity == 0) continue;
            nextQuad += quadCount;
            WriteQuads(widget, Geometry.Add(widget.DrawnTexture!, widget.Material, quadCount));
        }
    }

    public Widget? WidgetOf(int quad)
    {
        // Gaps don't match the pattern. Widgets without quads are left out, as their FirstQuad is
        // also that of the next widget.
        foreach (var widget in m_widgets)
            if (widget is { QuadCapacity: > 0 } && quad >= widget.FirstQuad
                && quad < widget.FirstQuad + widget.QuadCapacity)
                return widget;
        return null;
    }

    /// <summary>Counts a widget's quads. One that is faded out has none, or its texture would be loaded.</summary>
    static int CountQuads(Widget widget) => widget.OpacityAbove is { Total: <= 0 } ? 0 : widget.CountQuads();

    /// <summary>
    /// The widget fills the corners in its own units, then they are moved into the scene, then
    /// faded. A widget that can't be seen isn't asked at all; its reserved quads are only blanked.
    /// </summary>
    static void WriteQuads(Widget widget, Span<Vertex> reservedCorners)
    {
        float opacity = widget.OpacityAbove?.Total ?? 1;
        if (opacity <= 0 || widget.IsScaledAway)
        {
            reservedCorners.Clear();
            return;
        }
        int usedCornerCount = widget.WriteQuads(reservedCorners) * 4;
        var corners = reservedCorners[..usedCornerCount];
        widget.MoveToScene(corners);
        if (opacity < 1) Quads.Fade(corners, opacity);
        // Quads that aren't used get corners on one point, and so draw nothing.
        if (usedCornerCount < reservedCorners.Length) reservedCorners[usedCornerCount..].Clear();
    }

    /// <summary>
    /// Texture and material come after depth and rank, so that widgets which share them stand side
    /// by side. The widget's serial settles what is left, because List.Sort doesn't keep the order
    /// of equal items.
    /// </summary>
    static int Compare(Widget a, Widget b)
    {
        int order = a.Depth.CompareTo(b.Depth);
        if (order == 0) order = a.RankAtEqualDepth.CompareTo(b.RankAtEqualDepth);
        if (order == 0) order = (a.SourceTexture?.Serial ?? 0).CompareTo(b.SourceTexture?.Serial ?? 0);
        if (order == 0 && a.Material != b.Material)
            order = (a.Material?.Serial ?? 0).CompareTo(b.Material?.Serial ?? 0);
        return order != 0 ? order : a.Serial.CompareTo(b.Serial);
    }

    public void Dispose() => Geometry.Dispose();
}
