using TesselLib;

namespace Quorel.Core;

public sealed partial class AppAndroidBackManager
{
    /// <summary>Nothing is in the way of a dialog of its own.</summary>
    public static bool CanInDialog() =>
        !AppUICollider.IsOn && !AppScreenCollider.IsOn && !AppConnecting.IsOn && !AppSceneManager.IsErrorShown && Dialogs is not { IsAnyOpen: true };

    /// <summary>Asks whether the player wants to leave the game.</summary>
    public static void InAppKillDialog() =>
        Dialogs?.Ask(Text(FixedStringAppCategory.ID.Dialog, 7606), Text(FixedStringAppCategory.ID.Dialog, 7607), Scene.Current.Device.Quit, TagName);

    static ISimpleDialogs? Dialogs => AppSceneManager.Instance?.Object.Get<ISimpleDialogs>();

    /// <summary>The title screen's own way to leave is a button in a dialog.</summary>
    static bool AsksToQuit(IDialogButtonBar bar) =>
        AppSceneManager.CurrentScene == AppSceneType.SceneType.Title && bar.Offers(Text(FixedStringAppCategory.ID.Title, 2387));

    static string Text(FixedStringAppCategory.ID category, int number) => FixedStringManager.Instance?.GetString(category, number) ?? "";
}
