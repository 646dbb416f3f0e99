namespace Quorel.Outside;

/// <summary>Shows on its picture what a layer's camera draws into a texture, as soon as there is one.</summary>
public sealed class UIRenderTexture : Component
{
    /// <summary>The name of the layer; empty for "RenderTex".</summary>
    [Authored] public string cameraLayerName = "";

    protected override void Made() => ShowLayerTexture();
    protected override void Tick(float step) => ShowLayerTexture();

    void ShowLayerTexture()
    {
        var layer = cameraLayerName switch
        {
            "" => App.UI.RenderTex,
            "3D" => App.UI.D3D,
            _ => Enum.Parse<App.UI>(cameraLayerName),
        };
        if (Camera.FindForLayer(AppUIManager.GetLayer(layer))?.Target is not { } target
            || Object.Get<Picture>() is not { } picture)
            return;
        picture.Texture = target;
        Enabled = false;
    }
}
