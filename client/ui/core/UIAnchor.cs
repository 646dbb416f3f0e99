namespace Quorel.Ui.Core;

/// <summary>Keeps its object at an edge, a corner or the centre of a container, or of what a camera shows.</summary>
public sealed class UIAnchor : Component
{
    public enum Side { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center }

    /// <summary>
    /// The part of the camera's picture to which an anchor keeps. Kelmo narrows wide screens to the shape for which the
    /// interface is drawn.
    /// </summary>
    public enum Type { Kelmo, Normal, SafeArea }

    /// <summary>
    /// The camera whose picture the anchor keeps to without a container. When unset, the one that draws the object's
    /// layer.
    /// </summary>
    [Authored] public Camera? uiCamera;
    [Authored] public SceneObject? container;

    /// <summary>The container's widget, by which older templates name the container.</summary>
    [Authored] public Widget? widgetContainer;
    [Authored] public Side side = Side.Center;

    /// <summary>Whether the object keeps to the centre in upright windows instead.</summary>
    [Authored] public bool m_centredUpright;

    /// <summary>
    /// Whether the object is placed only at the beginning and when the window changes, instead of in every frame.
    /// </summary>
    [Authored] public bool runOnlyOnce = true;

    /// <summary>The offset as a share of the container's width and height.</summary>
    [Authored] public Vector2 relativeOffset;
    [Authored] public Vector2 pixelOffset;

    /// <summary>How much higher than the anchor the object lies, in UI units, however large its parents are.</summary>
    [Authored] public float m_rise;

    [Authored] public bool safeAreaFlag = true;
    [Authored] public Type m_anchorType = Type.Normal;

    UiRoot? mRoot;

    public bool Started { get; private set; }

    /// <summary>Called once, when the object has its place.</summary>
    public event Action? OnStarted;

    /// <summary>The name of an anchor's object.</summary>
    public static string NameOf(Side side) => side switch
    {
        Side.BottomLeft => "AnchorLB",
        Side.Left => "AnchorLC",
        Side.TopLeft => "AnchorLT",
        Side.Top => "AnchorCT",
        Side.TopRight => "AnchorRT",
        Side.Right => "AnchorRC",
        Side.BottomRight => "AnchorRB",
        Side.Bottom => "AnchorCB",
        Side.Center => "AnchorCC",
        _ => "",
    };

    protected override void Begin()
    {
        mRoot = Object.FindAbove<UiRoot>();
        container ??= widgetContainer?.Object;
        uiCamera ??= Camera.FindForLayer(Object.Layer);
        // A notch only covers what is drawn on the screen itself, not what is drawn into a texture.
        if (Object.Parent?.Name.Contains("RenderTex") == true) safeAreaFlag = false;
        Canvas.Current.Resized += OnResized;
        Place();
        Started = true;
        OnStarted?.Invoke();
    }

    protected override void Tick(float step) => Place();

    protected override void Gone()
    {
        if (Started) Canvas.Current.Resized -= OnResized;
    }

    void OnResized()
    {
        if (runOnlyOnce) Place();
    }

    /// <summary>Does the same as <see cref="Place"/>.</summary>
    [ForPatches] public void OnUpdate() => Place();

    /// <summary>Places the object now, without waiting for the next frame.</summary>
    public void Place()
    {
        if (container.IsLive()) PlaceInContainer(container);
        else if (uiCamera.IsLive()) PlaceInCamera(uiCamera!);
        if (runOnlyOnce) Enabled = false;
    }

    void PlaceInContainer(SceneObject container)
    {
        var coordinateParent = container.Parent ?? container;
        Area area;
        if (container.Get<Widget>() is { } widget) area = BoundsOf(widget, coordinateParent);
        else if (container.Get<Panel>() is { } panel)
        {
            coordinateParent = container;
            area = panel.Clips ? panel.FinalClip : WholeScreen();
        }
        else area = WidgetBounds.Around(container, coordinateParent, onlyActive: false) ?? default;
        var point = coordinateParent.ToScenePoint(new(GetAnchorPoint(area), 0));
        Object.ScenePosition = point with { Z = Object.ScenePosition.Z };
    }

    void PlaceInCamera(Camera camera)
    {
        var area = safeAreaFlag ? AppView.FindAnchorArea(camera.PixelArea, m_anchorType) : camera.PixelArea;
        if (Object.Layer == AppUIManager.GetLayer(App.UI.Main)) area = WithoutFrame(area);
        var anchorPoint = GetAnchorPoint(area) + new Vector2(0, m_rise * PixelsPerUnit);
        var point = camera.ScreenToScene(new(anchorPoint, camera.SceneToScreen(Object.ScenePosition).Z));
        if (camera.Perspective || Object.Parent is not { } parent) Object.ScenePosition = point;
        else
        {
            var localPoint = parent.FromScenePoint(point);
            Object.Position = new(MathF.Round(localPoint.X), MathF.Round(localPoint.Y), localPoint.Z);
        }
    }

    static float PixelsPerUnit => Canvas.Current.Size.Y / UiRoot.HeightIn(Canvas.Current.Size);

    /// <summary>The part of the screen that an enlarged frame leaves to objects at the upper and lower edge.</summary>
    Area WithoutFrame(Area area)
    {
        if (side is Side.Left or Side.Right or Side.Center) return area;
        float bottomPixels = PageFrame.ExtraBottomMargin * PixelsPerUnit,
            topPixels = PageFrame.ExtraTopMargin * PixelsPerUnit;
        return area with { Y = area.Y + bottomPixels, Height = area.Height - bottomPixels - topPixels };
    }

    Vector2 GetAnchorPoint(Area area)
    {
        bool isCentred = m_centredUpright && Widgets.WindowFit.IsUpright;
        var side = isCentred ? Side.Center : this.side;
        float x = side switch
        {
            Side.BottomLeft or Side.Left or Side.TopLeft => area.X,
            Side.BottomRight or Side.Right or Side.TopRight => area.Right,
            _ => area.Centre.X,
        };
        float y = side switch
        {
            Side.TopLeft or Side.Top or Side.TopRight => area.Top,
            Side.BottomLeft or Side.Bottom or Side.BottomRight => area.Y,
            _ => area.Centre.Y,
        };
        return new(MathF.Round(x + pixelOffset.X + relativeOffset.X * area.Width),
            MathF.Round(y + pixelOffset.Y + relativeOffset.Y * area.Height));
    }

    Area WholeScreen()
    {
        var size = Canvas.Current.Size * (mRoot?.UnitsPerPixel ?? 1);
        return new(-size.X / 2, -size.Y / 2, size.X, size.Y);
    }

    static Area BoundsOf(Widget widget, SceneObject coordinateParent)
    {
        var corners = widget.Corners;
        Vector3 lowerLeft = coordinateParent.FromScenePoint(corners.LowerLeft),
            upperLeft = coordinateParent.FromScenePoint(corners.UpperLeft),
            upperRight = coordinateParent.FromScenePoint(corners.UpperRight),
            lowerRight = coordinateParent.FromScenePoint(corners.LowerRight);
        // The widget may be turned, so any of its corners may lie furthest to a side.
        var minCorner = Vector3.Min(Vector3.Min(lowerLeft, upperLeft), Vector3.Min(upperRight, lowerRight));
        var maxCorner = Vector3.Max(Vector3.Max(lowerLeft, upperLeft), Vector3.Max(upperRight, lowerRight));
        return Area.FromEdges(minCorner.X, minCorner.Y, maxCorner.X, maxCorner.Y);
    }
}
