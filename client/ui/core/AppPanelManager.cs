namespace Quorel.Ui.Core;

/// <summary>The panels of the layers.</summary>
public sealed class AppPanelManager : SingletonComponent<AppPanelManager>
{
    /// <summary>By layer.</summary>
    [Authored] public Panel[] m_panels = null!;

    public static UiRoot GetRoot() => Instance!.Object.Get<UiRoot>()!;
    public static Panel GetPanel(App.UI ui) => Instance!.m_panels[(int)ui];

    /// <summary>Switches off every layer but the backmost.</summary>
    public static void SetBackOnlyActive()
    {
        int back = AppUIManager.GetLayer(App.UI.Back);
        foreach (var panel in Instance!.m_panels) if (panel.Object.Layer != back) panel.Object.Active = false;
    }
}
