namespace Quorel.Ui.Core;

/// <summary>The panels of the layers.</summary>
public sealed class AppPanelManager : SingletonComponent<AppPanelManager>
{
    [Authored] UiRoot m_root = null!;

    /// <summary>By layer.</summary>
    [Authored] Panel[] m_panels = null!;

    public static UiRoot GetRoot() => Instance!.m_root;
    public static Panel GetPanel(App.UI ui) => Instance!.m_panels[(int)ui];

    /// <summary>Switches off every layer but the backmost.</summary>
    public static void SetBackOnlyActive()
    {
        int back = AppUIManager.GetLayer(App.UI.Back);
        foreach (var panel in Instance!.m_panels) if (panel.Object.Layer != back) panel.Object.Active = false;
    }
}
