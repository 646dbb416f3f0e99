using Quorel.Engine.Text;

namespace Quorel.Engine.Widgets;

/// <summary>
/// Draws the scene: brings the quads of all panels up to date and shows them through every camera. There is one canvas
/// for each scene; it starts to draw once <see cref="Current"/> was asked for.
/// </summary>
public sealed class Canvas : IDisposable
{
    readonly List<Camera> m_cameras = [];
    readonly List<Sheet> m_sheets = [];
    readonly List<Sheet> m_stale = [];
    readonly Scene m_scene = Scene.Current;
    readonly Sheet?[] m_loose = new Sheet?[32];
    readonly List<Label> m_rebuilt = [], m_settling = [];
    Texture? m_lettersDrawn;
    Vector2 m_size;
    bool m_sortCameras, m_sortSheets, m_lettersFull;
    readonly List<(Texture Into, int From, int Below)> m_kept = [];
    (Vector2 By, int Below) m_shift;

    public Canvas()
    {
        m_size = m_scene.Painter.Size;
        m_scene.Serve(FramePart.Touches, FollowWindow);
        m_scene.Serve(FramePart.Draw, Draw);
    }

    public static Canvas Current => Scene.Current.Service<Canvas>();

    /// <summary>The window's colour where nothing is drawn.</summary>
    public Colour Ground { get; set; } = Colour.Black;

    /// <summary>The window's size in pixels.</summary>
    public Vector2 Size => m_size;

    /// <summary>Pixels for each unit of the interface.</summary>
    internal float PixelsPerUnit => m_size.Y / UiRoot.HeightIn(m_size);

    /// <summary>
    /// How many of an object's own units a pixel of the window is. With it, a dragged thing stays under the finger
    /// however much the object is enlarged. 0 when the object has no size.
    /// </summary>
    public float UnitsPerPixel(SceneObject inside) =>
        inside.SceneScale.Y is > 0 and var size ? 2 / (m_size.Y * size) : 0;

    /// <summary>A number that grows whenever the nesting of panels may have changed.</summary>
    internal int PanelNesting { get; set; } = 1;
    internal GlyphAtlas Letters { get; } = new();

    /// <summary>Called when the window has a new size, before the ticks of the frame.</summary>
    public event Action? Resized;

    /// <summary>All cameras that are on, those drawn last at the end.</summary>
    public Members<Camera> Cameras
    {
        get
        {
            if (m_sortCameras)
                m_cameras.Sort(static (a, b) => a.Depth != b.Depth
                    ? a.Depth.CompareTo(b.Depth)
                    : a.Serial.CompareTo(b.Serial));
            m_sortCameras = false;
            return new(m_cameras);
        }
    }

    internal void Add(Camera camera)
    {
        m_cameras.Add(camera);
        m_sortCameras = true;
    }

    internal void Remove(Camera camera) => m_cameras.Remove(camera);
    internal void ReorderCameras() => m_sortCameras = true;
    internal void ReorderSheets() => m_sortSheets = true;
    internal void Queue(Sheet sheet) => m_stale.Add(sheet);

    internal Sheet NewSheet(Panel? panel, int layer)
    {
        var sheet = new Sheet(panel, layer, this);
        m_sheets.Add(sheet);
        m_sortSheets = true;
        return sheet;
    }

    internal void Drop(Sheet sheet)
    {
        m_sheets.Remove(sheet);
        m_stale.Remove(sheet);
        sheet.Dispose();
    }

    internal void Join(Widget widget)
    {
        Panel? panel = null;
        (widget.Veil, widget.Whole) = (null, null);
        // This runs for every widget of a page that opens, so all three components are looked for at once.
        for (var at = widget.Object; at != null; at = at.Parent)
            foreach (var component in at.Components)
                switch (component)
                {
                    case Panel { IsDiscarded: false } found: panel ??= found; break;
                    case Opacity { IsDiscarded: false } veil: widget.Veil ??= veil; break;
                    case Whole { IsDiscarded: false } whole: widget.Whole ??= whole; break;
                }
        int layer = widget.Object.Layer;
        (panel?.SheetOf(layer) ?? (m_loose[layer] ??= NewSheet(null, layer))).Add(widget);
    }

    /// <summary>Lets the widgets of a tree look for their panel again.</summary>
    internal static void Rejoin(SceneObject at)
    {
        for (int i = 0; i < at.Components.Count; i++) (at.Components[i] as Widget)?.Rejoin();
        for (int i = 0; i < at.Children.Count; i++) Rejoin(at.Children[i]);
    }

    internal void CallRebuilt(Label label) => m_rebuilt.Add(label);
    internal void Settle(Label label) { if (!m_settling.Contains(label)) m_settling.Add(label); }
    internal void LettersFull() => m_lettersFull = true;

    /// <summary>Lets some cameras draw the next frame into a texture as well.</summary>
    /// <param name="into">A texture as large as the window.</param>
    /// <param name="from">The lowest depth of these cameras.</param>
    /// <param name="below">The depth that these cameras must stay below.</param>
    public void Keep(Texture into, int from, int below) => m_kept.Add((into, from, below));

    /// <summary>Whether a texture waits for the next frame that is drawn.</summary>
    public bool HasToKeep => m_kept.Count > 0;

    /// <summary>Shifts the pictures of all cameras below a depth in the window, without moving an object.</summary>
    /// <param name="by">The way in pixels.</param>
    public void Shift(Vector2 by, int below) => m_shift = (by, below);

    /// <summary>The widget that filled a quad that a painter draws.</summary>
    public Widget? WidgetOf(Geometry geometry, int quad)
    {
        foreach (var sheet in m_sheets) if (sheet.Geometry == geometry) return sheet.WidgetOf(quad);
        return null;
    }

    void DrawKept()
    {
        foreach (var (into, from, below) in m_kept)
        {
            if (into.IsDisposed) continue;
            bool first = true;
            foreach (var camera in Cameras)
            {
                if (camera.Target != null || camera.Depth < from || camera.Depth >= below) continue;
                DrawSheets(camera, into, camera.PixelArea, first);
                first = false;
            }
        }
        m_kept.Clear();
    }

    void FollowWindow()
    {
        if (m_size == m_scene.Painter.Size) return;
        m_size = m_scene.Painter.Size;
        StaleAll();
        Resized?.Invoke();
    }

    void Draw()
    {
        var cameras = Cameras;
        for (int i = 0; i < cameras.Count; i++)
            for (int s = 0; s < m_sheets.Count; s++)
                if (cameras[i].Sees(m_sheets[s].Layer)) m_sheets[s].SeenFrom(cameras[i]);
        for (int i = m_settling.Count - 1; i >= 0; i--) if (m_settling[i].TrySettle()) m_settling.RemoveAt(i);
        Update();
        if (m_sortSheets) m_sheets.Sort(Compare);
        m_sortSheets = false;

        m_scene.Painter.Begin(Ground);
        // Cameras with a texture come first, as others may show that texture.
        for (int i = 0; i < cameras.Count; i++) if (cameras[i].Target != null) DrawThrough(cameras[i]);
        DrawKept();
        for (int i = 0; i < cameras.Count; i++) if (cameras[i].Target == null) DrawThrough(cameras[i]);
        m_scene.Painter.End();
    }

    /// <summary>
    /// Brings all quads up to date. Labels then report that they are ready, which may change other widgets again.
    /// </summary>
    void Update()
    {
        bool restarted = false;
        for (int round = 0; round < 8; round++)
        {
            if (m_lettersDrawn != Letters.Texture)
            {
                m_lettersDrawn = Letters.Texture;
                StaleAll();
            }
            if (m_stale.Count == 0) return;
            for (int i = 0; i < m_stale.Count; i++) m_stale[i].Update();
            m_stale.Clear();
            if (m_lettersFull && !restarted)
            {
                // Letters shown long ago fill the texture; those shown now are drawn again.
                restarted = true;
                Letters.Restart();
                StaleAll();
            }
            m_lettersFull = false;
            for (int i = 0; i < m_rebuilt.Count; i++) m_rebuilt[i].TellRebuilt();
            m_rebuilt.Clear();
        }
    }

    void StaleAll()
    {
        foreach (var sheet in m_sheets) sheet.StaleAll();
    }

    void DrawThrough(Camera camera)
    {
        var painter = m_scene.Painter;
        var pixels = camera.PixelArea;
        if (camera.Target == null && camera.Depth < m_shift.Below) pixels = pixels.Moved(m_shift.By);
        if (camera.Effect is { } effect && camera.Target == null)
        {
            var picture = camera.PictureFor(effect, (int)(pixels.Width + 0.5f), (int)(pixels.Height + 0.5f));
            var texture = picture.Runs[0].Texture;
            DrawSheets(camera, texture, new(0, 0, texture.Width, texture.Height), true);
            painter.View(null, pixels, camera.Clears);
            painter.Draw(picture, Matrix4x4.Identity);
        }
        else DrawSheets(camera, camera.Target, pixels, camera.Clears);
    }

    void DrawSheets(Camera camera, Texture? into, Area pixels, bool clear)
    {
        m_scene.Painter.View(into, pixels, clear);
        var toClip = camera.DrawingMatrix;
        foreach (var sheet in m_sheets)
        {
            if (!camera.Sees(sheet.Layer) || sheet.Geometry.Runs.Length == 0 || sheet.Panel is { IsActive: false })
                continue;
            var clip = sheet.Panel?.ClipFor(camera);
            if (clip is { Area: { Width: <= 0 } or { Height: <= 0 } }) continue;
            if (clip is { } own) clip = own with { Area = own.Area.Moved(new(pixels.X, pixels.Y)) };
            m_scene.Painter.Draw(sheet.Geometry, toClip, clip);
        }
    }

    static int Compare(Sheet a, Sheet b)
    {
        int order = (a.Panel?.Depth ?? int.MinValue).CompareTo(b.Panel?.Depth ?? int.MinValue);
        return order != 0 ? order : (a.Panel?.Serial ?? 0).CompareTo(b.Panel?.Serial ?? 0);
    }

    public void Dispose()
    {
        foreach (var sheet in m_sheets) sheet.Dispose();
        Letters.Dispose();
    }
}
