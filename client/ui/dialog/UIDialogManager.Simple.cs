/*
 * Builds text dialogs through a chain of ever more general methods. Overloads that take a Label
 * turn it into a caption and call their string twin, which picks the bar of buttons and goes on to
 * One or Two; these leave the unused places null and call CreateSimple, which builds the dialog
 * and sets its text. CreateSimple_Mi_Po_Po and CreateError call CreateSimple directly. The dialogs
 * are returned unopened, and except in CreateError the callbacks passed in have to close them.
 */
using Label = Quorel.Ui.Dialog.UIDialog.ButtonLabel;

namespace Quorel.Ui.Dialog;

// Dialogs with a text. All but the first method make small ones; the methods' names say which buttons there are.
public partial class UIDialogManager
{
    /// <param name="uiText">Null leaves the template's text.</param>
    public static UIDialogSimple CreateSimple(UIDialog.Window winSize, UIDialog.Icon iconType, string? titleText,
        string? uiText, UIDialog.Button buttonType, string? btnLeftStr, ObjectDelegate? pressLeftDelegete,
        string? btnCenterStr, ObjectDelegate? pressCenterDelegete, string? btnRightStr,
        ObjectDelegate? pressRightDelegete, App.UI ui, Tag? tagName)
    {
        // The window size also picks the text template: Small and Error give DialogContS_Text,
        // Middle gives DialogContM_Text, and Wide fails the assertion in getUITextPath. The icon
        // sits on the title plate, so a null titleText drops the icon too. A button whose caption
        // or callback is null is skipped whole: it keeps the template's label and gets no callback
        // from here.
        var dialog = create<UIDialogSimple>(winSize, iconType, titleText,
            getUITextPath(winSize), buttonType, btnLeftStr, pressLeftDelegete, btnCenterStr,
            pressCenterDelegete, btnRightStr, pressRightDelegete, ui, tagName);
        // Beside a picture a text reads better from its left edge.
        if (dialog.window.textWidth > 0)
        {
            // Width and alignment change together; a textWidth of 0 leaves both as the template
            // has them.
            dialog.Body.Width = dialog.window.textWidth;
            dialog.Body.Align = TextAlign.Left;
        }
        // create only instantiates the template, so the text has to be set afterwards.
        dialog.Text = uiText;
        return dialog;
    }

    /// <summary>
    /// The button kind becomes part of a template's name: S_Mi_Po loads
    /// Prefab/UI/Dialog/DialogBtnS_Mi_Po. A new kind therefore needs a template of that name.
    /// </summary>
    public static UIDialogSimple CreateSimple_Mi_Po(UIDialog.Icon iconType, string? titleText, string? uiText,
        string? btnLeftStr, ObjectDelegate? pressLeftDelegete, string? btnRightStr, ObjectDelegate? pressRightDelegete,
        App.UI ui, Tag? tagName) =>
            Two(buttonType: UIDialog.Button.S_Mi_Po, iconType, titleText, uiText, btnLeftStr, // has two buttons
                pressLeftDelegete, btnRightStr, pressRightDelegete, ui, tagName);

    /// <summary>
    /// GetButtonLabel never returns null, so here the callback alone decides whether a button is
    /// wired.
    /// </summary>
    public static UIDialogSimple CreateSimple_Mi_Po(UIDialog.Icon iconType, string? titleText, string? uiText,
        Label btnLeftLabel, ObjectDelegate? pressLeftDelegete, Label btnRightLabel, ObjectDelegate? pressRightDelegete,
        App.UI ui, Tag? tagName) =>
            CreateSimple_Mi_Po(iconType, titleText, uiText, GetButtonLabel(btnLeftLabel), pressLeftDelegete,
                GetButtonLabel(btnRightLabel), pressRightDelegete, ui, tagName);

    /// <summary>
    /// Differs from CreateSimple_Mi_Po only in the bar, DialogBtnL_Mi_Po; the window stays Small.
    /// </summary>
    [ForPatches]
    public static UIDialogSimple CreateSimple_LMi_LPo(UIDialog.Icon iconType, string? titleText, string? uiText,
        string? btnLeftStr, ObjectDelegate? pressLeftDelegete, string? btnRightStr, ObjectDelegate? pressRightDelegete,
        App.UI ui, Tag? tagName) =>
            Two(buttonType: UIDialog.Button.L_Mi_Po, iconType, titleText, uiText, btnLeftStr, // has two buttons
                pressLeftDelegete, btnRightStr, pressRightDelegete, ui, tagName);

    /// <summary>
    /// Cancel is on the left and runs pressLeftDelegete, OK is on the right and runs
    /// pressRightDelegete. Cancel needs a callback as well, or pressing it does not close the
    /// dialog.
    /// </summary>
    [ForPatches]
    public static UIDialogSimple CreateSimple_CancelOK(UIDialog.Icon iconType, string? titleText, string? uiText,
        ObjectDelegate? pressLeftDelegete, ObjectDelegate? pressRightDelegete, App.UI ui, Tag? tagName) =>
            CreateSimple_Mi_Po(iconType, titleText, uiText, Label.Cancel, pressLeftDelegete, Label.Ok,
                pressRightDelegete, ui, tagName);

    /// <summary>
    /// The same places as in CreateSimple_Mi_Po, left and right, on the bar DialogBtnS_Ne_Po.
    /// </summary>
    public static UIDialogSimple CreateSimple_Ne_Po(UIDialog.Icon iconType, string? titleText, string? uiText,
        string? btnLeftStr, ObjectDelegate? pressLeftDelegete, string? btnRightStr, ObjectDelegate? pressRightDelegete,
        App.UI ui, Tag? tagName) =>
            Two(buttonType: UIDialog.Button.S_Ne_Po, iconType, titleText, uiText, btnLeftStr, // has two buttons
                pressLeftDelegete, btnRightStr, pressRightDelegete, ui, tagName);

    public static UIDialogSimple CreateSimple_Ne_Po(UIDialog.Icon iconType, string? titleText, string? uiText,
        Label btnLeftLabel, ObjectDelegate? pressLeftDelegete, Label btnRightLabel, ObjectDelegate? pressRightDelegete,
        App.UI ui, Tag? tagName) =>
            CreateSimple_Ne_Po(iconType, titleText, uiText, GetButtonLabel(btnLeftLabel), pressLeftDelegete,
                GetButtonLabel(btnRightLabel), pressRightDelegete, ui, tagName);

    /// <summary>
    /// No is on the left and Yes on the right. The bar is S_Ne_Po, whereas CreateSimple_CancelOK
    /// uses S_Mi_Po.
    /// </summary>
    public static UIDialogSimple CreateSimple_NoYes(UIDialog.Icon iconType, string? titleText, string? uiText,
        ObjectDelegate? pressLeftDelegete, ObjectDelegate? pressRightDelegete, App.UI ui, Tag? tagName) =>
            CreateSimple_Ne_Po(iconType, titleText, uiText, Label.No, pressLeftDelegete, Label.Yes, pressRightDelegete,
                ui, tagName);

    /// <summary>
    /// One puts the caption and callback in the centre, the place that setButtons also gives to a
    /// single button.
    /// </summary>
    public static UIDialogSimple CreateSimple_Mi(UIDialog.Icon iconType, string? titleText, string? uiText,
        string? btnCenterStr, ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            One(buttonType: UIDialog.Button.S_Mi, iconType, titleText, uiText, btnCenterStr, // has one button
                pressCenterDelegete, ui, tagName);

    public static UIDialogSimple CreateSimple_Mi(UIDialog.Icon iconType, string? titleText, string? uiText,
        Label btnCenterLabel, ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            CreateSimple_Mi(iconType, titleText, uiText,
                GetButtonLabel(btnCenterLabel), pressCenterDelegete, ui, tagName);

    /// <summary>
    /// Only the bar is of another kind, DialogBtnL_Mi; window and text template are those of
    /// CreateSimple_Mi.
    /// </summary>
    [ForPatches]
    public static UIDialogSimple CreateSimple_LMi(UIDialog.Icon iconType, string? titleText, string? uiText,
        string? btnCenterStr, ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            One(buttonType: UIDialog.Button.L_Mi, iconType, titleText, uiText, btnCenterStr, // has one button
                pressCenterDelegete, ui, tagName);

    /// <summary>
    /// Cancel is only the caption here: the press runs pressCenterDelegete, which has to call Out
    /// itself.
    /// </summary>
    [ForPatches]
    public static UIDialogSimple CreateSimple_Cancel(UIDialog.Icon iconType, string? titleText, string? uiText,
        ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            CreateSimple_Mi(iconType, titleText, uiText, Label.Cancel, pressCenterDelegete, ui, tagName);

    /// <summary>
    /// Unlike the Close button of CreateError, this one does not close the dialog by itself.
    /// </summary>
    [ForPatches]
    public static UIDialogSimple CreateSimple_Close(UIDialog.Icon iconType, string? titleText, string? uiText,
        ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            CreateSimple_Mi(iconType, titleText, uiText, Label.Close, pressCenterDelegete, ui, tagName);

    /// <summary>
    /// Differs from CreateSimple_Mi in the bar alone, which is DialogBtnS_Po.
    /// </summary>
    public static UIDialogSimple CreateSimple_Po(UIDialog.Icon iconType, string? titleText, string? uiText,
        string? btnCenterStr, ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            One(buttonType: UIDialog.Button.S_Po, iconType, titleText, uiText, btnCenterStr, // has one button
                pressCenterDelegete, ui, tagName);

    public static UIDialogSimple CreateSimple_Po(UIDialog.Icon iconType, string? titleText, string? uiText,
        Label btnCenterLabel, ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            CreateSimple_Po(iconType, titleText, uiText,
                GetButtonLabel(btnCenterLabel), pressCenterDelegete, ui, tagName);

    /// <summary>
    /// Passes through the whole chain: Label.Ok becomes a caption, CreateSimple_Po picks S_Po, One
    /// puts it in the centre, and CreateSimple loads DialogContS_Text and DialogBtnS_Po.
    /// </summary>
    public static UIDialogSimple CreateSimple_Ok(UIDialog.Icon iconType, string? titleText, string? uiText,
        ObjectDelegate? pressCenterDelegete, App.UI ui, Tag? tagName) =>
            CreateSimple_Po(iconType, titleText, uiText, Label.Ok, pressCenterDelegete, ui, tagName);

    /// <summary>
    /// All three places are in use, so neither One nor Two fits and CreateSimple is called
    /// directly. Each button is wired on its own: a null callback in the centre leaves left and
    /// right working.
    /// </summary>
    [ForPatches] public static UIDialogSimple CreateSimple_Mi_Po_Po(UIDialog.Icon iconType, string? titleText,
        string? uiText, string? btnLeftStr, ObjectDelegate? pressLeftDelegete,
        string? btnCenterStr, ObjectDelegate? pressCenterDelegete, string? btnRightStr,
        ObjectDelegate? pressRightDelegete, App.UI ui, Tag? tagName) =>
            CreateSimple(UIDialog.Window.Small, iconType, titleText, uiText, UIDialog.Button.S_Mi_Po_Po, btnLeftStr,
                pressLeftDelegete, btnCenterStr, pressCenterDelegete, btnRightStr, pressRightDelegete, ui, tagName);

    /// <summary>
    /// Creates a dialog with the text of an error. Its button closes the dialog and then runs the callback.
    /// </summary>
    public static UIDialogSimple CreateError(string? text, Action? animeFinishDel, App.UI ui, Tag? tagName)
    {
        // All captions and callbacks are null, so create wires no button and leaves that to
        // setButtons below.
        var dialog = CreateSimple(UIDialog.Window.Small, UIDialog.Icon.Caution, Common.Error.Text(),
            text, UIDialog.Button.S_Mi, btnLeftStr: null, pressLeftDelegete: null, btnCenterStr: null,
            pressCenterDelegete: null, btnRightStr: null, pressRightDelegete: null, ui, tagName);
        // A list of one goes to the centre. setButtons passes the dialog to the button's action,
        // which is how the button can close it, and wires the button without checking
        // animeFinishDel for null, where create would skip a null callback.
        setButtons(dialog, [new(SysString.Close, animeFinishDel)]);
        return dialog;
    }

    /// <summary>
    /// The null left and right places make create skip them. The bar must be one with a centre
    /// button, since the caption and callback go there.
    /// </summary>
    static UIDialogSimple One(UIDialog.Button buttonType, UIDialog.Icon icon, string? title, string? text,
        string? caption, ObjectDelegate? onPressed, App.UI ui, Tag? tagName) =>
            CreateSimple(UIDialog.Window.Small, icon, title, text, buttonType,
                btnLeftStr: null, pressLeftDelegete: null, caption, onPressed,
                btnRightStr: null, pressRightDelegete: null, ui, tagName);

    /// <summary>
    /// The counterpart of One: the centre stays null, and the bar must have a left and a right
    /// button.
    /// </summary>
    static UIDialogSimple Two(UIDialog.Button buttonType, UIDialog.Icon icon, string? title, string? text,
        string? leftCaption, ObjectDelegate? onLeftPressed, string? rightCaption, ObjectDelegate? onRightPressed,
        App.UI ui, Tag? tagName) =>
            CreateSimple(UIDialog.Window.Small, icon, title, text, buttonType, leftCaption, onLeftPressed,
                btnCenterStr: null, pressCenterDelegete: null, rightCaption, onRightPressed, ui, tagName);
}
