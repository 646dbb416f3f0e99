using Common = Quorel.Text.FixedStringAppStringCmn.ID;

namespace Quorel.Ui.Chrome;

/// <summary>Stands in for parts of the game that aren't built yet, and goes with the last of them.</summary>
public static class NotYet
{
    /// <summary>Switches to the screen, or says that it is still closed.</summary>
    public static void Next(ScreenType screen, params (string Key, object? Value)[] args)
    {
        if (!Bars(screen)) AppSceneManager.Next(screen, args);
    }

    /// <summary>To be asked before a page leaves for the screen. When it is closed, the player is told so and stays.</summary>
    /// <param name="stays">Runs when he has read it.</param>
    public static bool Bars(ScreenType screen, Action? stays = null)
    {
        if (AppSceneType.IsBuilt(AppScreen.GetScene(screen))) return false;
        Tell(stays);
        return true;
    }

    public static void Tell(Action? read = null)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, SysString.GetCommon(Common.NotYet_Title), SysString.GetCommon(Common.NotYet_Text),
            _ => dialog.Out(_ => read?.Invoke()), App.UI.Overlay, AppTag.Dynamic);
        dialog.InOnce();
    }
}
