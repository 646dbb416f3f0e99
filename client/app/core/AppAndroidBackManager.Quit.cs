namespace Quorel.Core;

public sealed partial class AppAndroidBackManager
{
    bool m_isOver;

    /// <summary>
    /// Whatever the keys led to has stopped. The panel asks the player to close the game, and this key does it.
    /// </summary>
    public static void OnFatal()
    {
        if (Instance is { } manager) manager.m_isOver = true;
    }

    /// <summary>Nothing is in the way of a dialog of its own.</summary>
    public static bool CanInDialog() =>
        !AppUICollider.IsOn && !AppScreenCollider.IsOn && !AppConnecting.IsOn && !AppSceneManager.IsErrorShown
            && !UIDialog.IsAnyOpen;

    /// <summary>Asks whether the player wants to leave the game.</summary>
    public static void InAppKillDialog() =>
        UIDialogManager.Offer(UIDialog.Icon.Caution, Notice.Di_Dialog_End_Title01.Text(),
            Notice.Di_Dialog_End_Text01.Text(), new(SysString.Cancel), new(SysString.OK, Scene.Current.Device.Quit),
            TagName, App.UI.Overlay);

    /// <summary>The title screen's own way to leave is a button in a dialog.</summary>
    static bool AsksToQuit(IDialogButtonBar bar) =>
        AppSceneManager.CurrentScene == AppSceneType.SceneType.Title
            && bar.Offers(Ti_Start.Text());
}
