namespace Quorel.Engine.Widgets;

/// <summary>
/// A rectangle on its object, in the units of the interface. By itself it shows nothing and only takes room. Widgets
/// are drawn by the nearest <see cref="Panel"/> above, in the order of their depth; at the same depth letters lie over
/// pictures, pictures over sprites.
/// </summary>
public class Widget : Component
{
    static int s_lastSerial;
    Colour m_tint = Colour.White;
    float m_width = 100, m_height = 100;
    int m_depth;
    Pivot m_pivot = Pivot.Centre;
    Vector2 m_pivotFraction = new(0.5f);
    Material? m_material;

    internal readonly int Serial = ++s_lastSerial;
    internal DrawList? DrawList;
    internal int Index, FirstQuad, QuadCapacity;
    internal bool IsStale;
    internal Texture? DrawnTexture;
    internal Opacity? OpacityAbove;
    internal DrawGroup? DrawGroupAbove;
    internal float Distance;

    [Authored]
    public Colour Tint
    {
        get => m_tint;
        set { if (m_tint != value) { m_tint = value; Redraw(); } }
    }

    /// <summary>The tint's alpha from 0 to 1.</summary>
    public float Alpha
    {
        get => m_tint.A / 255f;
        set => Tint = m_tint.WithAlpha(value);
    }

    [Authored]
    public virtual float Width
    {
        get => m_width;
        set { if (m_width != value) { m_width = value; OnResized(); Redraw(); } }
    }

    [Authored]
    public virtual float Height
    {
        get => m_height;
        set { if (m_height != value) { m_height = value; OnResized(); Redraw(); } }
    }

    /// <summary>The widget's place in the drawing order of its panel: higher lies in front of lower.</summary>
    [Authored]
    public int Depth
    {
        get => m_depth;
        set { if (m_depth != value) { m_depth = value; DrawList?.SortWidgetsAgain(); } }
    }

    [Authored]
    public Pivot Pivot
    {
        get => m_pivot;
        set { if (m_pivot != value) { (m_pivot, m_pivotFraction) = (value, value.Fraction()); Redraw(); } }
    }

    /// <summary>The material to draw with. Without one, the widget is drawn together with its neighbours.</summary>
    [Authored]
    public Material? Material
    {
        get => m_material;
        set { if (m_material != value) { m_material = value; DrawList?.SortWidgetsAgain(); } }
    }

    /// <summary>The rectangle in the object's own units.</summary>
    public Area Area
    {
        get
        {
            float width = Width, height = Height;
            return new(-m_pivotFraction.X * width, -m_pivotFraction.Y * height, width, height);
        }
    }

    public Corners Corners
    {
        get
        {
            var area = Area;
            ref readonly var toScene = ref Object.SceneMatrix;
            return new(
                LowerLeft: Vector3.Transform(new Vector3(area.X, area.Y, 0), toScene),
                UpperLeft: Vector3.Transform(new Vector3(area.X, area.Top, 0), toScene),
                UpperRight: Vector3.Transform(new Vector3(area.Right, area.Top, 0), toScene),
                LowerRight: Vector3.Transform(new Vector3(area.Right, area.Y, 0), toScene));
        }
    }

    /// <summary>The panel that draws the widget; null while the widget is off, or without a panel above it.</summary>
    public Panel? Panel => DrawList?.Panel;

    /// <summary>Draws the widget anew in this frame. Needed only after changes that the widget can't see.</summary>
    public void Redraw() => DrawList?.MarkStale(this);

    /// <summary>The texture that the widget's quads are cut from; null draws nothing.</summary>
    protected internal virtual Texture? SourceTexture => null;

    /// <summary>Widgets of equal depth lie in the order of their rank.</summary>
    protected internal virtual int RankAtEqualDepth => 0;

    /// <summary>How many quads the next <see cref="WriteQuads"/> needs at the most.</summary>
    protected internal virtual int CountQuads() => 0;

    /// <summary>Writes the quads in the object's own units and says how many there are.</summary>
    protected internal virtual int WriteQuads(Span<Vertex> corners) => 0;

    /// <summary>
    /// Whether the object or one above it is scaled to nothing. Pages hide much that way, such as most marks of a card.
    /// </summary>
    protected internal virtual bool IsScaledAway => Object.SceneMatrix is { M11: 0, M12: 0, M13: 0 };

    bool m_isTurned;

    /// <summary>Whether the widget is turned, or was so once.</summary>
    private protected bool IsTurned =>
        m_isTurned |= MathF.Abs(Object.SceneMatrix.M12) > 1e-3f * MathF.Abs(Object.SceneMatrix.M11);

    /// <summary>The size of a pixel in the object's own units.</summary>
    private protected float PixelSize
    {
        get
        {
            ref readonly var sceneMatrix = ref Object.SceneMatrix;
            float sceneWidth = new Vector3(sceneMatrix.M11, sceneMatrix.M12, sceneMatrix.M13).Length();
            return 1 / MathF.Max(sceneWidth * DrawList!.PixelsPerSceneUnit(sceneMatrix.Translation), 0.01f);
        }
    }

    /// <summary>Moves the quads from the object's own units into the scene.</summary>
    protected internal virtual void MoveToScene(Span<Vertex> corners) => Quads.MoveToScene(corners, Object.SceneMatrix);
    protected virtual void OnResized() { }

    /// <summary>Sets the size without drawing anew: for widgets that choose it while they are being drawn.</summary>
    protected void SetSizeSilently(float width, float height) => (m_width, m_height) = (width, height);

    protected override void Shown() => Canvas.Current.AddToDrawList(this);
    protected override void Hidden() => DrawList?.Remove(this);
    protected internal override void OnMoved() => DrawList?.MarkStale(this);
    protected internal override void OnLayerChanged() => RejoinDrawList();
    protected internal override void OnParentChanged() => RejoinDrawList();

    internal void RejoinDrawList()
    {
        if (!IsActive) return;
        DrawList?.Remove(this);
        Canvas.Current.AddToDrawList(this);
    }
}
