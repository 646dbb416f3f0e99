namespace Quorel.Ui.Core;

/// <summary>Fits its camera's window between two corner objects that another camera sees.</summary>
public sealed class UIViewport : Component
{
    /// <summary>The camera that sees the corner objects; the main camera when unset.</summary>
    [Authored] public Camera? sourceCamera;
    [Authored] public SceneObject? topLeft;
    [Authored] public SceneObject? bottomRight;

    /// <summary>Half the height that the camera would show on the whole screen, in units.</summary>
    [Authored] public float fullSize = 1;

    Camera? mCam;

    /// <summary>Fits the camera's window to the corner objects now.</summary>
    public void Init()
    {
        if (topLeft.IsLive() && bottomRight.IsLive()) Fit(topLeft.ScenePlace, bottomRight.ScenePlace);
    }

    /// <summary>Fits the camera's window between two points of the scene.</summary>
    public void Init(float topLeft_position_x, float topLeft_position_y, float bottomRight_position_x,
        float bottomRight_position_y) =>
            Fit(new(topLeft_position_x, topLeft_position_y, 0), new(bottomRight_position_x, bottomRight_position_y, 0));

    protected override void Begin()
    {
        mCam = Object.Get<Camera>();
        sourceCamera ??= Camera.Main;
    }

    protected override void AfterTick(float step) => Init();

    void Fit(Vector3 from, Vector3 to)
    {
        if ((mCam ??= Object.Get<Camera>()) is not { } own || !sourceCamera.IsLive() || !topLeft.IsLive()) return;
        own.Enabled = topLeft.ActiveInScene;
        if (!own.Enabled) return;
        var size = Canvas.Current.Size;
        Vector3 tl = sourceCamera!.SceneToScreen(from), br = sourceCamera.SceneToScreen(to);
        own.Viewport = new(tl.X / size.X, br.Y / size.Y, (br.X - tl.X) / size.X, (tl.Y - br.Y) / size.Y);
        own.HalfHeight = fullSize * own.Viewport.Height;
    }
}
