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
        if (topLeft.IsLive() && bottomRight.IsLive()) Fit(topLeft.ScenePosition, bottomRight.ScenePosition);
    }

    /// <summary>Fits the camera's window between two points of the scene.</summary>
    [ForPatches] public void Init(float topLeft_position_x, float topLeft_position_y,
        float bottomRight_position_x, float bottomRight_position_y) =>
            Fit(new(topLeft_position_x, topLeft_position_y, 0), new(bottomRight_position_x, bottomRight_position_y, 0));

    protected override void Begin()
    {
        mCam = Object.Get<Camera>();
        sourceCamera ??= Camera.Main;
    }

    protected override void AfterTick(float step) => Init();

    void Fit(Vector3 topLeftPosition, Vector3 bottomRightPosition)
    {
        if ((mCam ??= Object.Get<Camera>()) is not { } camera || !sourceCamera.IsLive() || !topLeft.IsLive()) return;
        camera.Enabled = topLeft.ActiveInScene;
        if (!camera.Enabled) return;
        var size = Canvas.Current.Size;
        Vector3 topLeftPoint = sourceCamera!.SceneToScreen(topLeftPosition),
            bottomRightPoint = sourceCamera.SceneToScreen(bottomRightPosition);
        camera.Viewport = new(topLeftPoint.X / size.X, bottomRightPoint.Y / size.Y,
            (bottomRightPoint.X - topLeftPoint.X) / size.X, (topLeftPoint.Y - bottomRightPoint.Y) / size.Y);
        camera.HalfHeight = fullSize * camera.Viewport.Height;
    }
}
