using Quorel.Engine.Text;

namespace Quorel.Engine.Widgets;

/// <summary>
/// Draws the scene: brings the quads of all panels up to date and shows them through every camera. There is one canvas
/// for each scene; it starts to draw once <see cref="Current"/> was asked for.
/// </summary>
public sealed class Canvas : IDisposable
{
    /// <summary>The height of the interface in the scene's units.</summary>
    const float SceneHeight = 2;

    readonly List<Camera> m_cameras = [];
    readonly List<DrawList> m_drawLists = [];
    readonly List<DrawList> m_staleDrawLists = [];
    readonly Scene m_scene = Scene.Current;
    readonly DrawList?[] m_drawListsWithoutPanel = new DrawList?[32];
    readonly List<Label> m_labelsReadyToDraw = [], m_labelsToRedrawSharply = [];
    Texture? m_drawnLetterTexture;
    Vector2 m_size;
    bool m_mustSortCameras, m_mustSortDrawLists, m_isLetterAtlasFull;
    readonly List<(Texture Target, int MinDepth, int DepthLimit)> m_pendingCaptures = [];
    (Vector2 Offset, int DepthLimit) m_cameraShift;

    public Canvas()
    {
        m_size = m_scene.Painter.Size;
        m_scene.AddFrameAction(FramePart.Touches, UpdateSize);
        m_scene.AddFrameAction(FramePart.Draw, Draw);
    }

    public static Canvas Current => Scene.Current.GetService<Canvas>();

    /// <summary>The window's colour where nothing is drawn.</summary>
    public Colour BackgroundColour { get; set; } = Colour.Black;

    /// <summary>The window's size in pixels.</summary>
    public Vector2 Size => m_size;

    /// <summary>Pixels for each unit of the interface.</summary>
    internal float PixelsPerUnit => m_size.Y / UiRoot.HeightIn(m_size);

    /// <summary>
    /// How many of an object's own units a pixel of the window is. With it, a dragged thing stays under the finger
    /// however much the object is enlarged. 0 when the object has no size.
    /// </summary>
    public float UnitsPerPixel(SceneObject thing) =>
        thing.SceneScale.Y is > 0 and var scale ? SceneHeight / (m_size.Y * scale) : 0;

    /// <summary>A number that grows whenever the nesting of panels, opacities or groups may have changed.</summary>
    internal int NestingVersion { get; set; } = 1;
    internal GlyphAtlas LetterAtlas { get; } = new();

    /// <summary>Called when the window has a new size, before the ticks of the frame.</summary>
    public event Action? Resized;

    /// <summary>All cameras that are on, those drawn last at the end.</summary>
    public ReadOnlyItems<Camera> Cameras
    {
        get
        {
            if (m_mustSortCameras)
                m_cameras.Sort(static (a, b) => a.Depth != b.Depth
                    ? a.Depth.CompareTo(b.Depth)
                    : a.Serial.CompareTo(b.Serial));
            m_mustSortCameras = false;
            return new(m_cameras);
        }
    }

    internal void Add(Camera camera)
    {
        m_cameras.Add(camera);
        m_mustSortCameras = true;
    }

    internal void Remove(Camera camera) => m_cameras.Remove(camera);
    internal void ReorderCameras() => m_mustSortCameras = true;
    internal void ReorderDrawLists() => m_mustSortDrawLists = true;
    internal void QueueUpdate(DrawList drawList) => m_staleDrawLists.Add(drawList);

    internal DrawList CreateDrawList(Panel? panel, int layer)
    {
        var drawList = new DrawList(panel, layer, this);
        m_drawLists.Add(drawList);
        m_mustSortDrawLists = true;
        return drawList;
    }

    internal void RemoveDrawList(DrawList drawList)
    {
        m_drawLists.Remove(drawList);
        m_staleDrawLists.Remove(drawList);
        drawList.Dispose();
    }

    internal void AddToDrawList(Widget widget)
    {
        (var panel, widget.OpacityAbove, widget.DrawGroupAbove) = Surroundings.Of(widget.Object);
        int layer = widget.Object.Layer;
        var drawList = panel?.DrawListOf(layer)
            ?? (m_drawListsWithoutPanel[layer] ??= CreateDrawList(panel: null, layer));
        drawList.Add(widget);
    }

    /// <summary>
    /// Called when a panel, opacity or group comes or goes: lets the widgets below look for what surrounds them again.
    /// </summary>
    internal void ChangeNesting(SceneObject thing)
    {
        NestingVersion++;
        RejoinDrawLists(thing);
    }

    static void RejoinDrawLists(SceneObject thing)
    {
        for (int i = 0; i < thing.Components.Count; i++) (thing.Components[i] as Widget)?.RejoinDrawList();
        for (int i = 0; i < thing.Children.Count; i++) RejoinDrawLists(thing.Children[i]);
    }

    internal void QueueReadyToDrawCall(Label label) => m_labelsReadyToDraw.Add(label);
    internal void QueueSharpRedraw(Label label)
    {
        if (!m_labelsToRedrawSharply.Contains(label)) m_labelsToRedrawSharply.Add(label);
    }
    internal void ReportLetterAtlasFull() => m_isLetterAtlasFull = true;

    /// <summary>Lets some cameras draw the next frame into a texture as well.</summary>
    /// <param name="target">A texture as large as the window.</param>
    /// <param name="minDepth">The lowest depth of these cameras.</param>
    /// <param name="depthLimit">The depth that these cameras must stay below.</param>
    public void CaptureNextFrame(Texture target, int minDepth, int depthLimit) =>
        m_pendingCaptures.Add((target, minDepth, depthLimit));

    /// <summary>Whether a texture still waits for its picture, which is taken when the next frame is drawn.</summary>
    public bool IsCapturePending => m_pendingCaptures.Count > 0;

    /// <summary>Shifts the pictures of all cameras below a depth in the window, without moving an object.</summary>
    /// <param name="offset">The distance in pixels.</param>
    public void ShiftCameras(Vector2 offset, int depthLimit) => m_cameraShift = (offset, depthLimit);

    /// <summary>The widget that filled a quad that a painter draws.</summary>
    public Widget? WidgetOf(Geometry geometry, int quad)
    {
        foreach (var drawList in m_drawLists) if (drawList.Geometry == geometry) return drawList.WidgetOf(quad);
        return null;
    }

    void DrawPendingCaptures()
    {
        foreach (var (target, minDepth, depthLimit) in m_pendingCaptures)
        {
            if (target.IsDisposed) continue;
            bool isFirstCamera = true; // the first one clears the texture
            foreach (var camera in Cameras)
            {
                if (camera.DrawsIntoTexture || camera.Depth < minDepth || camera.Depth >= depthLimit) continue;
                DrawWidgets(camera, target, camera.PixelArea, isFirstCamera);
                isFirstCamera = false;
            }
        }
        m_pendingCaptures.Clear();
    }

    void UpdateSize()
    {
        if (m_size == m_scene.Painter.Size) return;
        m_size = m_scene.Painter.Size;
        MarkAllStale();
        Resized?.Invoke();
    }

    void Draw()
    {
        var cameras = Cameras;
        for (int i = 0; i < cameras.Count; i++)
            for (int s = 0; s < m_drawLists.Count; s++)
                if (cameras[i].DrawsLayer(m_drawLists[s].Layer)) m_drawLists[s].SetCamera(cameras[i]);
        for (int i = m_labelsToRedrawSharply.Count - 1; i >= 0; i--)
            if (m_labelsToRedrawSharply[i].TryRedrawSharply()) m_labelsToRedrawSharply.RemoveAt(i);
        UpdateDrawLists();
        if (m_mustSortDrawLists) m_drawLists.Sort(Compare);
        m_mustSortDrawLists = false;

        m_scene.Painter.Begin(BackgroundColour);
        // Cameras with a texture come first, as others may show that texture.
        for (int i = 0; i < cameras.Count; i++) if (cameras[i].Target != null) DrawCamera(cameras[i]);
        DrawPendingCaptures();
        for (int i = 0; i < cameras.Count; i++) if (cameras[i].Target == null) DrawCamera(cameras[i]);
        m_scene.Painter.End();
    }

    /// <summary>
    /// Brings all quads up to date. Labels then report that they are ready, which may change other widgets again.
    /// </summary>
    void UpdateDrawLists()
    {
        const int maxPasses = 8;
        bool hasClearedLetters = false;
        for (int pass = 0; pass < maxPasses; pass++)
        {
            if (m_drawnLetterTexture != LetterAtlas.Texture)
            {
                m_drawnLetterTexture = LetterAtlas.Texture;
                MarkAllStale();
            }
            if (m_staleDrawLists.Count == 0) return;
            for (int i = 0; i < m_staleDrawLists.Count; i++) m_staleDrawLists[i].Update();
            m_staleDrawLists.Clear();
            if (m_isLetterAtlasFull && !hasClearedLetters)
            {
                // The texture of letters is full, so it starts anew with only the letters that are shown now.
                hasClearedLetters = true;
                LetterAtlas.Restart();
                MarkAllStale();
            }
            m_isLetterAtlasFull = false;
            for (int i = 0; i < m_labelsReadyToDraw.Count; i++) m_labelsReadyToDraw[i].CallWhenReadyToDraw();
            m_labelsReadyToDraw.Clear();
        }
    }

    void MarkAllStale()
    {
        foreach (var drawList in m_drawLists) drawList.MarkAllStale();
    }

    void DrawCamera(Camera camera)
    {
        var painter = m_scene.Painter;
        var pixels = camera.PixelArea;
        bool isShifted = !camera.DrawsIntoTexture && camera.Depth < m_cameraShift.DepthLimit;
        if (isShifted) pixels = pixels.Moved(m_cameraShift.Offset);
        if (camera.Effect is { } effect && !camera.DrawsIntoTexture)
        {
            var effectQuad = camera.GetEffectQuad(effect, (int)(pixels.Width + 0.5f), (int)(pixels.Height + 0.5f));
            var texture = effectQuad.Batches[0].Texture;
            DrawWidgets(camera, texture, new(0, 0, texture.Width, texture.Height), clearsTarget: true);
            painter.SetView(target: null, pixels, camera.Clears);
            painter.Draw(effectQuad, Matrix4x4.Identity);
        }
        else DrawWidgets(camera, camera.Target, pixels, clearsTarget: camera.Clears);
    }

    void DrawWidgets(Camera camera, Texture? target, Area pixels, bool clearsTarget)
    {
        m_scene.Painter.SetView(target, pixels, clearsTarget);
        var drawingMatrix = camera.DrawingMatrix;
        foreach (var drawList in m_drawLists)
        {
            if (!camera.DrawsLayer(drawList.Layer) || drawList.Geometry.Batches.Length == 0
                || drawList.Panel is { IsActive: false })
                continue;
            var clip = drawList.Panel?.ClipFor(camera);
            if (clip is { Area: { Width: <= 0 } or { Height: <= 0 } }) continue;
            if (clip is { } localClip) clip = localClip with { Area = localClip.Area.Moved(new(pixels.X, pixels.Y)) };
            m_scene.Painter.Draw(drawList.Geometry, drawingMatrix, clip);
        }
    }

    static int Compare(DrawList a, DrawList b)
    {
        int order = (a.Panel?.Depth ?? int.MinValue).CompareTo(b.Panel?.Depth ?? int.MinValue);
        return order != 0 ? order : (a.Panel?.Serial ?? 0).CompareTo(b.Panel?.Serial ?? 0);
    }

    public void Dispose()
    {
        foreach (var drawList in m_drawLists) drawList.Dispose();
        LetterAtlas.Dispose();
    }
}
