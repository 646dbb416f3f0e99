namespace Quorel.Engine.Widgets;

/// <summary>Looks from its object along <see cref="SceneObject.Forward"/> and draws the layers it is told to.</summary>
public sealed class Camera : Component
{
    const float NearDistance = 0.01f;
    static int s_lastSerial;
    int m_depth;
    Geometry? m_effectQuad;

    internal readonly int Serial = ++s_lastSerial;

    /// <summary>The layers that the camera draws, one bit for each.</summary>
    [Authored]
    public uint Layers { get; set; } = uint.MaxValue;

    /// <summary>Cameras draw in this order, and are asked for touches in the opposite one.</summary>
    [Authored]
    public int Depth
    {
        get => m_depth;
        set { if (m_depth != value) { m_depth = value; if (IsActive) Canvas.Current.ReorderCameras(); } }
    }

    /// <summary>The part of the window or <see cref="Target"/> that is filled: fractions from the lower left.</summary>
    [Authored]
    public Area Viewport { get; set; } = Area.UnitSquare;

    /// <summary>Half the height of the view in the scene's units, when it isn't <see cref="Perspective"/>.</summary>
    [Authored]
    public float HalfHeight { get; set; } = 1;
    [Authored] public bool Perspective { get; set; }

    /// <summary>The height of the view in degrees, when it is <see cref="Perspective"/>.</summary>
    [Authored]
    public float ViewAngle { get; set; } = 60;

    /// <summary>The texture that the camera draws into; null for the window.</summary>
    [Authored]
    public Texture? Target { get; set; }
    internal bool DrawsIntoTexture => Target != null;

    /// <summary>The material through which the camera's finished picture is drawn again; null for none.</summary>
    public Material? Effect { get; set; }

    /// <summary>Whether the camera empties its part of the picture first.</summary>
    [Authored]
    public bool Clears { get; set; }

    /// <summary>Whether this is the camera that shows the stage, found through <see cref="Main"/>.</summary>
    [Authored]
    public bool IsMain { get; set; }

    /// <summary>The main camera, when it is on.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in Canvas.Current.Cameras) if (camera.IsMain) return camera;
            return null;
        }
    }

    /// <summary>The first camera that is on and draws the layer.</summary>
    public static Camera? FindForLayer(int layer)
    {
        foreach (var camera in Canvas.Current.Cameras) if (camera.DrawsLayer(layer)) return camera;
        return null;
    }

    public bool DrawsLayer(int layer) => (Layers & (1u << layer)) != 0;

    protected override void Shown() => Canvas.Current.Add(this);

    protected override void Hidden()
    {
        Canvas.Current.Remove(this);
        FreeEffectQuad();
    }

    /// <summary>The area that the camera fills, in pixels from the lower left of the window or target.</summary>
    public Area PixelArea
    {
        get
        {
            var size = Target == null ? Scene.Current.Painter.Size : new(Target.Width, Target.Height);
            return new(Viewport.X * size.X, Viewport.Y * size.Y, Viewport.Width * size.X, Viewport.Height * size.Y);
        }
    }

    /// <summary>Converts to pixels from the lower left; z is how far the point lies before the camera.</summary>
    public Vector3 SceneToScreen(Vector3 point)
    {
        var view = SceneToViewport(point);
        var pixels = PixelArea;
        return new(pixels.X + view.X * pixels.Width, pixels.Y + view.Y * pixels.Height, view.Z);
    }

    public Vector3 ScreenToScene(Vector3 pixel)
    {
        var pixels = PixelArea;
        return ViewportToScene(new((pixel.X - pixels.X) / pixels.Width, (pixel.Y - pixels.Y) / pixels.Height, pixel.Z));
    }

    /// <summary>
    /// Converts to 0 to 1 from the lower left of the picture; z is how far the point lies before the camera.
    /// </summary>
    public Vector3 SceneToViewport(Vector3 point)
    {
        var localPoint = Vector3.Transform(point - Object.ScenePosition, Quaternion.Inverse(Object.SceneRotation));
        var halfSize = HalfSize(localPoint.Z);
        return new(0.5f + localPoint.X / halfSize.X / 2, 0.5f + localPoint.Y / halfSize.Y / 2, localPoint.Z);
    }

    public Vector3 ViewportToScene(Vector3 point)
    {
        var halfSize = HalfSize(point.Z);
        var localPoint = new Vector3((point.X - 0.5f) * 2 * halfSize.X, (point.Y - 0.5f) * 2 * halfSize.Y, point.Z);
        return Object.ScenePosition + Vector3.Transform(localPoint, Object.SceneRotation);
    }

    Vector2 HalfSize(float distance)
    {
        var pixels = PixelArea;
        float halfHeight = Perspective ? MathF.Tan(ViewAngle * MathF.PI / 360) * distance : HalfHeight;
        return new(halfHeight * pixels.Width / pixels.Height, halfHeight);
    }

    internal float PixelsPerSceneUnit(Vector3 point)
    {
        float distance = Perspective ? Math.Max(NearDistance,
            Vector3.Dot(point - Object.ScenePosition, Object.Forward)) : 1;
        return PixelArea.Height / HalfSize(distance).Y / 2;
    }

    /// <summary>
    /// The matrix from the scene to -1 to 1 on the camera's picture. Without perspective, the picture falls on whole
    /// pixels, for sharp letters.
    /// </summary>
    internal Matrix4x4 DrawingMatrix
    {
        get
        {
            var view = Matrix4x4.CreateTranslation(-Object.ScenePosition)
                * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Object.SceneRotation));
            var halfSize = HalfSize(distance: 1);
            if (Perspective)
            {
                var projection = new Matrix4x4
                {
                    M11 = 1 / halfSize.X, M22 = 1 / halfSize.Y, M33 = 1, M34 = 1, M43 = -2 * NearDistance,
                };
                return view * projection;
            }
            var pixels = PixelArea;
            float pixelsPerUnit = pixels.Height / halfSize.Y / 2;
            var toPixels = view * Matrix4x4.CreateScale(pixelsPerUnit, pixelsPerUnit, 0);
            // The painter rounds the view's edges to whole pixels, which must not squeeze the picture.
            float left = MathF.Floor(pixels.X + 0.5f), bottom = MathF.Floor(pixels.Y + 0.5f);
            var origin = toPixels.Translation;
            toPixels.Translation = new(MathF.Round(origin.X + pixels.Centre.X) - left,
                MathF.Round(origin.Y + pixels.Centre.Y) - bottom, origin.Z);
            float width = MathF.Floor(pixels.Right + 0.5f) - left, height = MathF.Floor(pixels.Top + 0.5f) - bottom;
            return toPixels * Matrix4x4.CreateScale(2 / width, 2 / height, 1) * Matrix4x4.CreateTranslation(-1, -1, 0);
        }
    }

    /// <summary>Gives a quad over the whole view, whose texture takes the camera's picture.</summary>
    internal Geometry GetEffectQuad(Material effect, int width, int height)
    {
        if (m_effectQuad is { } currentQuad && currentQuad.Batches[0] is var batch && batch.Material == effect
            && (batch.Texture.Width, batch.Texture.Height) == (width, height)) return currentQuad;
        FreeEffectQuad();
        m_effectQuad = new();
        var corners = m_effectQuad.Add(new Texture(width, height, pixels: null, "camera"), effect, quadCount: 1);
        Quads.Set(corners, left: -1, bottom: -1, right: 1, top: 1, u0: 0, v0: 0, u1: 1, v1: 1, Colour.White);
        return m_effectQuad;
    }

    void FreeEffectQuad()
    {
        if (m_effectQuad == null) return;
        m_effectQuad.Batches[0].Texture.Dispose();
        m_effectQuad.Dispose();
        m_effectQuad = null;
    }

    /// <summary>
    /// The smallest rectangle around a part of an object's plane, in pixels of the camera's own picture.
    /// </summary>
    internal Clip ToPixels(SceneObject owner, Area area, Vector2 softness)
    {
        var firstPixel = SceneToScreen(owner.ToScenePoint(new(area.X, area.Y, 0)));
        var secondPixel = SceneToScreen(owner.ToScenePoint(new(area.Right, area.Top, 0)));
        Vector3 low = Vector3.Min(firstPixel, secondPixel), high = Vector3.Max(firstPixel, secondPixel);
        var view = PixelArea;
        var pixels = Area.FromEdges(low.X - view.X, low.Y - view.Y, high.X - view.X, high.Y - view.Y);
        float sideSoftness = area.Width > 0 ? softness.X * pixels.Width / area.Width : 0;
        float topSoftness = area.Height > 0 ? softness.Y * pixels.Height / area.Height : 0;
        return new(pixels, new(sideSoftness, topSoftness, sideSoftness, topSoftness));
    }
}
