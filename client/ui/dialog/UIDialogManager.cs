using Label = Quorel.Ui.Dialog.UIDialog.ButtonLabel;

namespace Quorel.Ui.Dialog;

/// <summary>
/// Creates dialogs, which then wait for their <see cref="UIDialog.In"/>. A press only runs the button's callback, which
/// has to call <see cref="UIDialog.Out"/> to close the dialog.
/// </summary>
public partial class UIDialogManager : UIDialogManagerBase
{
    /// <param name="uiPath">The template between title and buttons; null for none.</param>
    public static UIDialog Create(UIDialog.Window winSize, UIDialog.Icon iconType, string? titleText,
        string? uiPath, UIDialog.Button buttonType, string? btnLeftStr,
        ObjectDelegate? pressLeftDelegete, string? btnCenterStr, ObjectDelegate? pressCenterDelegete,
        string? btnRightStr, ObjectDelegate? pressRightDelegete, App.UI ui, Tag? tagName) =>
            create<UIDialog>(winSize, iconType, titleText, uiPath, buttonType, btnLeftStr, pressLeftDelegete,
                btnCenterStr, pressCenterDelegete, btnRightStr, pressRightDelegete, ui, tagName);

    [ForPatches] public static UIDialog Create(UIDialog.Window winSize, UIDialog.Icon iconType, string? titleText,
        string? uiPath, UIDialog.Button buttonType, Label btnLeftLabel,
        ObjectDelegate? pressLeftDelegete, Label btnCenterLabel, ObjectDelegate? pressCenterDelegete,
        Label btnRightLabel, ObjectDelegate? pressRightDelegete, App.UI ui, Tag? tagName) =>
            Create(winSize, iconType, titleText, uiPath, buttonType, GetButtonLabel(btnLeftLabel), pressLeftDelegete,
                GetButtonLabel(btnCenterLabel), pressCenterDelegete, GetButtonLabel(btnRightLabel), pressRightDelegete,
                ui, tagName);

    public static UIDialog Create(UIDialog.Window winSize, UIDialog.Icon iconType, string? titleText, string? uiPath,
        UIDialog.Button buttonType, string? btnLeftStr, ObjectDelegate? pressLeftDelegete, string? btnRightStr,
        ObjectDelegate? pressRightDelegete, App.UI ui, Tag? tagName) =>
            Create(winSize, iconType, titleText, uiPath, buttonType, btnLeftStr, pressLeftDelegete,
                btnCenterStr: null, pressCenterDelegete: null, btnRightStr, pressRightDelegete, ui, tagName);

    [ForPatches]
    public static UIDialog Create(UIDialog.Window winSize, UIDialog.Icon iconType, string? titleText, string? uiPath,
        UIDialog.Button buttonType, Label btnLeftLabel, ObjectDelegate? pressLeftDelegete, Label btnRightLabel,
        ObjectDelegate? pressRightDelegete, App.UI ui, Tag? tagName) =>
            Create(winSize, iconType, titleText, uiPath, buttonType, GetButtonLabel(btnLeftLabel), pressLeftDelegete,
                GetButtonLabel(btnRightLabel), pressRightDelegete, ui, tagName);

    public static UIDialog Create(UIDialog.Window winSize, UIDialog.Icon iconType,
        string? titleText, string? uiPath, UIDialog.Button buttonType, string? btnCenterStr,
        ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            Create(winSize, iconType, titleText, uiPath, buttonType, btnLeftStr: null, pressLeftDelegete: null,
                btnCenterStr, pressCenterDelegete, btnRightStr: null, pressRightDelegete: null, ui, tagName);

    public static UIDialog Create(UIDialog.Window winSize, UIDialog.Icon iconType,
        string? titleText, string? uiPath, UIDialog.Button buttonType, Label btnCenterLabel,
        ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            Create(winSize, iconType, titleText, uiPath, buttonType, GetButtonLabel(btnCenterLabel),
                pressCenterDelegete, ui, tagName);

    /// <summary>Creates a dialog that can be opened again and again. Its buttons close it by themselves.</summary>
    public static UIDialog Create(UIDialog.Window window, UIDialog.Icon icon, string? title, string? content,
        UIDialog.Button buttonKinds, ReadOnlySpan<DialogButton> buttons, App.UI ui, Tag? tagName) =>
            create<UIDialog>(window, icon, title, content, buttonKinds, buttons, ui, tagName);

    /// <param name="finishDel">Called with the choice after OK, but not after Cancel.</param>
    public static UIDialogFilterScroll CreateFilterScroll(UIDialog.Window size, string? titleString,
        UIDialogFilterScroll.State state, Action<List<Enum>>? finishDel, App.UI ui, Tag? tagName)
    {
        UIDialogFilterScroll dialog = null!;
        dialog = create<UIDialogFilterScroll>(size, UIDialog.Icon.None, titleString,
            UI_DIALOG_PREFAB_PATH
                + (size == UIDialog.Window.Large ? "DialogContL_Filter_Scroll" : "DialogContW_Filter_Scroll"),
            UIDialog.Button.S_Ne_Po, SysString.Cancel, _ => dialog.Out(), text_C: null, callback_C: null, SysString.OK,
            _ => dialog.Out(_ => finishDel?.Invoke(dialog.ChosenFilters)), ui, tagName);
        dialog.Init(size, state, tagName);
        return dialog;
    }

    /// <summary>Creates a strip with a line of text, which <see cref="UIDialogBelt.In"/> shows.</summary>
    public static UIDialogBelt CreateBelt(App.UI ui, Tag? tagName)
    {
        var belt = createOverlay<UIDialogBelt>("Belt", ui, tagName);
        belt.Init();
        return belt;
    }

    /// <summary>Shows a strip with a line of text, and waits until the strip has left.</summary>
    public static IEnumerator ShowBeltMessage(string? text, Tag? tagName)
    {
        var belt = CreateBelt(App.UI.Front, tagName);
        yield return Wait.For(resume => belt.In(text, _ => resume()));
        belt.Object.Discard();
    }

    /// <summary>Tells the player that some rewards had no room, and wait in the presents.</summary>
    public static IEnumerator ShowWentToPresents(Tag? tagName) =>
        ShowBeltMessage(Notice.Di_Belt_Reword_Text001.Text(), tagName);
}
