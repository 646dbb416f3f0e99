namespace Quorel.Core;

public sealed partial class AppAndroidBackManager
{
    bool m_hadFatalError;

    /// <summary>
    /// Called after a fatal error. The back key then closes the game, as the fatal panel asks the player to do.
    /// </summary>
    public static void OnFatal()
    {
        if (Instance is { } backManager) backManager.m_hadFatalError = true;
    }

    /// <summary>Returns whether nothing keeps this manager from opening a dialog of its own.</summary>
    public static bool CanOpenDialog() => CanInDialog();

    public static bool CanInDialog() =>
        !AppUICollider.IsOn && !AppScreenCollider.IsOn && !AppConnecting.IsOn && !AppSceneManager.IsErrorShown
            && !UIDialog.IsAnyOpen;

    /// <summary>Asks whether the player wants to leave the game.</summary>
    public static void InAppKillDialog() =>
        UIDialogManager.OfferChoice(UIDialog.Icon.Caution, Notice.Di_Dialog_End_Title01.Text(),
            Notice.Di_Dialog_End_Text01.Text(), new(SysString.Cancel), new(SysString.OK, Scene.Current.Device.Quit),
            TagName, App.UI.Overlay);

    /// <summary>Returns whether the title screen's start button is in this bar, where back asks to quit.</summary>
    static bool HasTitleStartButton(IDialogButtonBar buttonBar) =>
        AppSceneManager.CurrentScene == AppSceneType.SceneType.Title
            && buttonBar.HasButton(Ti_Start.Text());
}
