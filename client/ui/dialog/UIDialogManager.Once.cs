namespace Quorel.Ui.Dialog;

// Dialogs for one use: they open at once, their buttons close them, and a routine may yield them to wait for their end.
public partial class UIDialogManager
{
    /// <summary>Shows a message with a button that only closes it.</summary>
    public static UIDialog Tell(UIDialog.Icon icon, string? title, string? text,
        Tag? tagName, Action? onClosed = null, App.UI ui = App.UI.Front) =>
            Open(icon, title, text, UIDialog.Button.S_Mi, [new(SysString.Close, onClosed)], tagName, ui);

    /// <summary>Shows a message that the player confirms with OK.</summary>
    public static UIDialog Confirm(UIDialog.Icon icon, string? title, string? text, Tag? tagName,
        Action? onClosed = null, App.UI ui = App.UI.Front) =>
            Open(icon, title, text, UIDialog.Button.S_Po, [new(SysString.OK, onClosed)], tagName, ui);

    /// <summary>Asks the player a question that can be refused.</summary>
    public static UIDialog Ask(UIDialog.Icon icon, string? title, string? text, DialogButton noButton,
        DialogButton yesButton, Tag? tagName, App.UI ui = App.UI.Front) =>
            Open(icon, title, text, UIDialog.Button.S_Ne_Po, [noButton, yesButton], tagName, ui);

    /// <summary>
    /// Shows a message with a button that leads on, and one that only closes it and doesn't look like a refusal.
    /// </summary>
    public static UIDialog OfferChoice(UIDialog.Icon icon, string? title, string? text, DialogButton stayButton,
        DialogButton goButton, Tag? tagName, App.UI ui = App.UI.Front) =>
            Open(icon, title, text, UIDialog.Button.S_Mi_Po, [stayButton, goButton], tagName, ui);

    /// <param name="buttons">The buttons from left to right.</param>
    public static UIDialog Open(UIDialog.Icon icon, string? title, string? text, UIDialog.Button buttonKinds,
        ReadOnlySpan<DialogButton> buttons, Tag? tagName, App.UI ui = App.UI.Front,
        UIDialog.Window window = UIDialog.Window.Small) =>
            Open(CreateSimple(window, icon, title, text, buttonKinds, btnLeftStr: null, pressLeftDelegete: null,
                btnCenterStr: null, pressCenterDelegete: null, btnRightStr: null, pressRightDelegete: null,
                ui, tagName), buttons);

    /// <summary>
    /// Creates the content of a dialog, to be filled before the dialog opens with <c>Tell(icon, title, content)</c>.
    /// </summary>
    /// <param name="template">The template, whose name decides the window: DialogContM_Menu lies in a middle
    /// one.</param>
    public static T CreateContent<T>(string template, Tag? tagName,
        App.UI ui = App.UI.Front, UIDialog.Window? window = null) where T : Component =>
            frame<UIDialog>(window ?? WindowOf(template), template, ui, tagName).ui!.FindFirst<T>()!;

    /// <summary>Opens the dialog that holds this content. Its only button closes it.</summary>
    public static UIDialog Tell(UIDialog.Icon icon, string? title, Component content, Action? onClosed = null) =>
        Open(icon, title, content, UIDialog.Button.S_Mi, [new(SysString.Close, onClosed)]);

    /// <param name="buttons">The buttons from left to right.</param>
    public static UIDialog Open(UIDialog.Icon icon, string? title,
        Component content, UIDialog.Button buttonKinds, ReadOnlySpan<DialogButton> buttons)
    {
        var dialog = UIDialog.Of(content);
        finish(dialog, icon, title, buttonKinds, dialog.TagName);
        return Open(dialog, buttons);
    }

    static UIDialog Open(UIDialog dialog, ReadOnlySpan<DialogButton> buttons)
    {
        setButtons(dialog, buttons);
        return dialog.InOnce();
    }

    static UIDialog.Window WindowOf(string template) => template[(template.LastIndexOf('/') + 1)..].Split('_')[0] switch
    {
        "DialogContS" => UIDialog.Window.Small,
        "DialogContM" => UIDialog.Window.Middle,
        "DialogContL" => UIDialog.Window.Large,
        "DialogContLL" => UIDialog.Window.LargeLong,
        "DialogContW" => UIDialog.Window.Wide,
        _ => throw new ArgumentException(
            $"{template} tells no window: " + "name it DialogContM_..., or name the window here", nameof(template)),
    };
}
