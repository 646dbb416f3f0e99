namespace Quorel.Core;

public sealed partial class AppAndroidBackManager
{
    /// <summary>Nothing is in the way of a dialog of its own.</summary>
    public static bool CanInDialog() =>
        !AppUICollider.IsOn && !AppScreenCollider.IsOn && !AppConnecting.IsOn && !AppSceneManager.IsErrorShown && Dialogs is not { IsAnyOpen: true };

    /// <summary>Asks whether the player wants to leave the game.</summary>
    public static void InAppKillDialog() =>
        Dialogs?.Ask(Notice.Di_Dialog_End_Title01.Text(), Notice.Di_Dialog_End_Text01.Text(), Scene.Current.Device.Quit, TagName);

    static ISimpleDialogs? Dialogs => AppSceneManager.Instance?.Object.Get<ISimpleDialogs>();

    /// <summary>The title screen's own way to leave is a button in a dialog.</summary>
    static bool AsksToQuit(IDialogButtonBar bar) =>
        AppSceneManager.CurrentScene == AppSceneType.SceneType.Title && bar.Offers(FixedStringAppStringTitle.ID.Ti_Start.Text());
}
