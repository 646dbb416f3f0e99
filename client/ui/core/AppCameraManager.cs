namespace Quorel.Ui.Core;

/// <summary>Holds the camera of each layer of the interface.</summary>
public sealed class AppCameraManager : SingletonComponent<AppCameraManager>
{
    /// <summary>The cameras in the order of <see cref="App.UI"/>.</summary>
    [Authored] public Camera[] m_cameras = null!;

    public static Camera GetCamera(App.UI ui) => Instance!.m_cameras[(int)ui];

    /// <summary>The scene layers whose cameras have a lower depth, as a bit mask.</summary>
    public static uint LayersBelow(int depth) =>
        Instance!.m_cameras.Where(camera => camera.Depth < depth)
            .Aggregate(0u, static (layers, camera) => layers | camera.Layers);

    /// <summary>Switches off every layer but the backmost.</summary>
    public static void SetBackOnlyActive()
    {
        int backLayer = AppUIManager.GetLayer(App.UI.Back);
        foreach (var camera in Instance!.m_cameras) if (camera.Object.Layer != backLayer) camera.Object.Active = false;
    }
}
