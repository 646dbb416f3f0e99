namespace Quorel.Outside;

/// <summary>Puts its object with all children on a layer, then removes itself.</summary>
public sealed class LayerSetter : Component
{
    [Authored] App.UI m_layer;

    protected override void Begin()
    {
        Object.SetLayerOfAll(AppUIManager.GetLayer(m_layer));
        Discard();
    }
}
