namespace Quorel.Ui.Core;

/// <summary>Holds the panel of each layer of the interface.</summary>
public sealed class AppPanelManager : SingletonComponent<AppPanelManager>
{
    /// <summary>The panels in the order of <see cref="App.UI"/>.</summary>
    [Authored] public Panel[] m_panels = null!;

    public static UiRoot GetRoot() => Instance!.Object.Get<UiRoot>()!;
    public static Panel GetPanel(App.UI ui) => Instance!.m_panels[(int)ui];

    /// <summary>Switches off every layer but the backmost.</summary>
    public static void SetBackOnlyActive()
    {
        int backLayer = AppUIManager.GetLayer(App.UI.Back);
        foreach (var panel in Instance!.m_panels) if (panel.Object.Layer != backLayer) panel.Object.Active = false;
    }
}
