namespace Quorel.Engine.Widgets;

/// <summary>Draws all widgets below it, down to the next panel, and can cut them off at a rectangle.</summary>
public sealed class Panel : Component
{
    static int s_lastSerial;
    readonly List<DrawList> m_drawLists = [];
    int m_depth;
    bool m_drawsFarToNear;
    Surroundings m_surroundings;
    int m_knownNestingVersion;

    /// <summary>The panel's number. Of panels of equal depth, the one with the higher number lies in front.</summary>
    internal int Serial { get; private set; } = ++s_lastSerial;

    /// <summary>The panel's place in the drawing order: higher lies in front of lower.</summary>
    [Authored]
    public int Depth
    {
        get => m_depth;
        set { if (m_depth != value) { m_depth = value; if (m_drawLists.Count > 0) Canvas.Current.ReorderDrawLists(); } }
    }

    /// <summary>Whether only what lies in <see cref="ClipArea"/> is shown. Nested panels cut together.</summary>
    [Authored]
    public bool Clips { get; set; }

    /// <summary>The rectangle that is shown, in the object's own units.</summary>
    [Authored]
    public Area ClipArea { get; set; } = new(-100, -100, 200, 200);

    /// <summary>Moves the clip area, which lets a scrolled panel keep its window in place.</summary>
    [Authored]
    public Vector2 ClipOffset { get; set; }

    /// <summary>How far the picture fades out inside the clip area: X at the sides, Y at top and bottom.</summary>
    [Authored]
    public Vector2 ClipSoftness { get; set; }

    /// <summary>The clip area where it lies now, in the object's own units.</summary>
    public Area FinalClip => ClipArea with { X = ClipArea.X + ClipOffset.X, Y = ClipArea.Y + ClipOffset.Y };

    /// <summary>
    /// Whether widgets are drawn from far to near as the layer's camera looks at them, and by their depth only where
    /// they are equally far. For a stage in depth.
    /// </summary>
    [Authored]
    public bool FarToNear
    {
        get => m_drawsFarToNear;
        set
        {
            m_drawsFarToNear = value;
            foreach (var drawList in m_drawLists) drawList.SortWidgetsAgain();
        }
    }

    /// <summary>Puts the panels of this tree, in their order, in front of all others of equal depth.</summary>
    public static void BringToFront(SceneObject tree)
    {
        foreach (var panel in tree.FindAll<Panel>().OrderBy(static panel => panel.Serial))
            panel.Serial = ++s_lastSerial;
        Canvas.Current.ReorderDrawLists();
    }

    protected override void Made() => Canvas.Current.ChangeNesting(Object);
    protected internal override void OnParentChanged() => Canvas.Current.NestingVersion++;

    protected override void Gone()
    {
        Canvas.Current.ChangeNesting(Object);
        foreach (var drawList in m_drawLists) Canvas.Current.RemoveDrawList(drawList);
        m_drawLists.Clear();
    }

    /// <summary>
    /// What lies above the panel. It is asked for in every frame and by all widgets of a page that opens, and looked
    /// for only after the nesting changed.
    /// </summary>
    internal Surroundings Surroundings
    {
        get
        {
            int nestingVersion = Canvas.Current.NestingVersion;
            if (m_knownNestingVersion != nestingVersion)
            {
                m_knownNestingVersion = nestingVersion;
                m_surroundings = Surroundings.Of(Object.Parent);
            }
            return m_surroundings;
        }
    }

    internal DrawList DrawListOf(int layer)
    {
        foreach (var drawList in m_drawLists) if (drawList.Layer == layer) return drawList;
        var newDrawList = Canvas.Current.CreateDrawList(this, layer);
        m_drawLists.Add(newDrawList);
        return newDrawList;
    }

    /// <summary>Whether this panel and those above it leave a point of the scene to be seen.</summary>
    public bool ShowsPoint(Vector3 point)
    {
        if (Clips)
        {
            var localPoint = Object.FromScenePoint(point);
            if (!FinalClip.Contains(new(localPoint.X, localPoint.Y))) return false;
        }
        return Surroundings.Panel?.ShowsPoint(point) ?? true;
    }

    /// <summary>
    /// What this panel and those above it leave to be seen by a camera; null when none of them clips.
    /// </summary>
    internal Clip? ClipFor(Camera camera)
    {
        Clip? clip = Clips ? camera.ToPixels(Object, FinalClip, ClipSoftness) : null;
        var clipAbove = Surroundings.Panel?.ClipFor(camera);
        return clip is { } ownClip && clipAbove is { } outerClip ? ownClip.Intersect(outerClip) : clip ?? clipAbove;
    }
}
