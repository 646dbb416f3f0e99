/*
 * Ends the game after LogFatal has written its report: screens and sound are switched off, and
 * managers that don't exist yet are skipped.
 */
using Quorel.Engine.Sound;

namespace Quorel.Core;

public sealed partial class App
{
    /// <summary>Stops every screen and all sound for good, and shows only the fatal panel.</summary>
    static void Fatal()
    {
        var panel = AppUIManager.Instance?.Fatal;
        if (AppUIManager.Instance is { } ui) ui.Object.Active = false;
        if (AppSceneManager.Instance is { } screens) screens.Object.Active = false;
        if (SoundSystem.Current is { } sound) sound.Object.Active = false;
        if (AppCameraManager.Instance != null) AppCameraManager.SetBackOnlyActive();
        if (AppPanelManager.Instance == null) return;
        AppPanelManager.SetBackOnlyActive();
        foreach (var child in AppPanelManager.GetPanel(UI.Back).Object.Children) child.Active = false;
        // Has to follow the loop, which would hide the panel again if it is a child of the Back
        // panel.
        if (panel != null) panel.Active = true;
        AppAndroidBackManager.OnFatal();
    }
}
