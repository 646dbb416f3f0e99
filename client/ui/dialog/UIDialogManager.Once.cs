namespace Quorel.Ui.Dialog;

// Dialogs for one time: they open at once, every button closes them, and a routine may yield them.
public partial class UIDialogManager
{
    /// <summary>Says something; the button only closes it.</summary>
    public static UIDialog Tell(UIDialog.Icon icon, string? title, string? text, string? tagName, Action? then = null, App.UI ui = App.UI.Front) =>
        Open(UIDialog.Button.S_Mi, icon, title, text, default, new(SysString.Close, then), default, tagName, ui);

    /// <summary>Says something that the player takes note of with OK.</summary>
    public static UIDialog Confirm(UIDialog.Icon icon, string? title, string? text, string? tagName, Action? then = null, App.UI ui = App.UI.Front) =>
        Open(UIDialog.Button.S_Po, icon, title, text, default, new(SysString.OK, then), default, tagName, ui);

    /// <summary>Asks something that can be refused.</summary>
    public static UIDialog Ask(UIDialog.Icon icon, string? title, string? text, Press no, Press yes, string? tagName, App.UI ui = App.UI.Front) =>
        Open(UIDialog.Button.S_Ne_Po, icon, title, text, no, default, yes, tagName, ui);

    /// <summary>Says something and shows a way on; whoever doesn't take it has refused nothing.</summary>
    public static UIDialog Offer(UIDialog.Icon icon, string? title, string? text, Press stay, Press go, string? tagName, App.UI ui = App.UI.Front) =>
        Open(UIDialog.Button.S_Mi_Po, icon, title, text, stay, default, go, tagName, ui);

    static UIDialog Open(UIDialog.Button bar, UIDialog.Icon icon, string? title, string? text, Press left, Press middle, Press right, string? tagName,
        App.UI ui)
    {
        UIDialog dialog = null!;
        dialog = CreateSimple(UIDialog.Window.Small, icon, title, text, bar, left.Caption, Leave(left), middle.Caption, Leave(middle), right.Caption,
            Leave(right), ui, tagName);
        return dialog.InOnce();

        ObjectDelegate Leave(Press press) => _ => dialog.Out(_ => press.Then?.Invoke());
    }
}
