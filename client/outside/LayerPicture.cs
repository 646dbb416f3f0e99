namespace Quorel.Outside;

/// <summary>
/// Draws a layer into a texture instead of the screen, as long as this component exists. Each
/// <see cref="UIRenderTexture"/> of the layer shows the texture. Put what is to be seen on the layer's panel.
/// </summary>
public sealed class LayerPicture : Component
{
    Camera m_camera = null!;

    public Texture Texture => m_camera.Target!;

    /// <param name="ui"><see cref="App.UI.RenderTex"/> or <see cref="App.UI.RenderTexFore"/>.</param>
    /// <param name="width">In pixels. The texture shows 640 units from bottom to top, and as much from side to side as
    /// its shape leaves room for.</param>
    public static LayerPicture Create(App.UI ui, int width, int height, Tag? tagName)
    {
        var camera = AppUIManager.GetCamera(ui);
        if (camera.Target != null)
            throw new InvalidOperationException(
                $"{ui} is drawn into a texture already; discard that {nameof(LayerPicture)} "
                    + "first, or take the other layer");
        camera.Target = new Texture(width, height, pixels: null, ui.ToString());
        camera.Clears = true;
        camera.Enabled = true;
        var picture = AppUIManager.CreateInstance(ui, tagName).Add<LayerPicture>();
        picture.m_camera = camera;
        return picture;
    }

    protected override void Gone()
    {
        m_camera.Target?.Dispose();
        (m_camera.Target, m_camera.Enabled) = (null, false);
    }
}
