namespace Quorel.Outside;

/// <summary>Puts its tree on a layer when it begins, and leaves.</summary>
public sealed class LayerSetter : Component
{
    [Authored] App.UI m_layer;

    protected override void Begin()
    {
        Object.SetLayerOfAll(AppUIManager.GetLayer(m_layer));
        Discard();
    }
}
