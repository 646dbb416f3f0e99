using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Ui.Dialog;

/// <summary>Puts dialogs together from a window, a title, a content and a bar of buttons.</summary>
public abstract class UIDialogManagerBase
{
    public enum WIN_SHOWTYPE { ShowType_None, ShowType_Share, ShowType_Loading }

    public const string UI_DIALOG_PREFAB_PATH = "Prefab/UI/Dialog/";

    /// <summary>
    /// Makes a dialog that waits for its <see cref="UIDialog.In"/>. A button does something only with both a text and a
    /// callback.
    /// </summary>
    /// <param name="text_title">Null for a dialog without a title.</param>
    /// <param name="path_UI">The template between title and buttons; null for none.</param>
    /// <param name="tagName">The tag that owns the dialog; null for the one whose scope is open.</param>
    public static T create<T>(UIDialog.Window size_window, UIDialog.Icon type_icon, string? text_title, string? path_UI,
        UIDialog.Button type_button, string? text_L, ObjectDelegate? callback_L, string? text_C,
        ObjectDelegate? callback_C, string? text_R, ObjectDelegate? callBack_R, App.UI ui, Tag? tagName,
        WIN_SHOWTYPE showType = WIN_SHOWTYPE.ShowType_None) where T : UIDialog, new()
    {
        var dialog = frame<T>(size_window, path_UI, ui, tagName);
        var buttonBar = finish(dialog, type_icon, text_title, type_button, tagName);
        SetButton(Position.Left, text_L, callback_L);
        SetButton(Position.Center, text_C, callback_C);
        SetButton(Position.Right, text_R, callBack_R);
        if (showType == WIN_SHOWTYPE.ShowType_Share) toggleShareBtn(!App.hideShareFun, dialog);
        return dialog;

        void SetButton(Position position, string? text, ObjectDelegate? callback)
        {
            if (text == null || callback == null) return;
            buttonBar.SetLabel(position, text);
            buttonBar.SetDelegate(position, () => callback(buttonBar.Object));
        }
    }

    /// <summary>Creates a dialog whose buttons are given as <see cref="DialogButton"/>, from left to right.</summary>
    public static T create<T>(UIDialog.Window window, UIDialog.Icon icon, string? title, string? content,
        UIDialog.Button buttonKinds, ReadOnlySpan<DialogButton> buttons, App.UI ui, Tag? tagName)
        where T : UIDialog, new()
    {
        var dialog = frame<T>(window, content, ui, tagName);
        finish(dialog, icon, title, buttonKinds, tagName);
        setButtons(dialog, buttons);
        return dialog;
    }

    protected static void setButtons(UIDialog dialog, ReadOnlySpan<DialogButton> buttons)
    {
        ReadOnlySpan<Position> positions = buttons.Length switch
        {
            1 => [Position.Center],
            2 => [Position.Left, Position.Right],
            _ => [Position.Left, Position.Center, Position.Right],
        };
        for (int i = 0; i < buttons.Length; i++)
        {
            var onPressed = buttons[i].OnPressed;
            dialog.button.SetLabel(positions[i], buttons[i].Caption ?? "");
            dialog.button.SetDelegate(positions[i], () => onPressed(dialog));
            if (!buttons[i].IsEnabled) dialog.button.Enable(positions[i], false);
        }
    }

    /// <summary>
    /// Creates a dialog with its window and content. Before it opens, <see cref="finish"/> must add the title and
    /// buttons.
    /// </summary>
    protected static T frame<T>(UIDialog.Window size, string? content, App.UI ui, Tag? tagName)
        where T : UIDialog, new()
    {
        var dialogHolder = AppUIManager.CreateInstance(ui, tagName);
        dialogHolder.Name = typeof(T).Name;
        var dialog = dialogHolder.Add<T>();
        dialog.window = AppUIManager.CreateInstance<UIDialogWindow>(getWindowPath(size), dialogHolder, tagName);
        if (dialog.window.circleLoading != null) dialog.window.circleLoading.Active = false;
        if (content != null) dialog.ui = AppUIManager.CreateInstance(content, dialog.window.linkUI, tagName);
        return dialog;
    }

    protected static UIDialogButton finish(UIDialog dialog, UIDialog.Icon icon,
        string? title, UIDialog.Button buttons, Tag? tagName)
    {
        if (title != null)
        {
            string plateName = icon == UIDialog.Icon.None ? "DialogTitle" : "DialogTitle_Icon";
            dialog.title = AppUIManager
                .CreateInstance(UI_DIALOG_PREFAB_PATH + plateName, dialog.window.linkTitle, tagName)
                .Get<UIDialogTitle>();
            dialog.SetTitleText(title);
            dialog.SetTitleIcon(icon);
        }
        dialog.button = AppUIManager.CreateInstance<UIDialogButton>(GetButtonPath(buttons),
            dialog.window.linkButton, tagName);
        if (dialog.button.ctrlBtnShare != null)
        {
            toggleLogoSprite(isVisible: false, dialog);
            toggleQRCode(isVisible: false, dialog);
            toggleShareBtn(isVisible: false, dialog);
        }
        return dialog.button;
    }

    /// <summary>Creates an overlay from a single template, and returns its component.</summary>
    public static T createOverlay<T>(string template, App.UI ui, Tag? tagName) where T : Component
    {
        var dialogObject = AppUIManager.CreateInstance(UI_DIALOG_PREFAB_PATH + template, ui, tagName);
        dialogObject.Name = typeof(T).Name;
        return dialogObject.Get<T>()!;
    }

    public static string GetButtonPath(UIDialog.Button type) => $"{UI_DIALOG_PREFAB_PATH}DialogBtn{type}";

    public static string GetButtonLabel(UIDialog.ButtonLabel label) => label switch
    {
        UIDialog.ButtonLabel.Ok => Common.Btn_Ok.Text(),
        UIDialog.ButtonLabel.Cancel => Common.Btn_Cancel.Text(),
        UIDialog.ButtonLabel.Yes => Common.Btn_Yes.Text(),
        UIDialog.ButtonLabel.No => Common.Btn_No.Text(),
        UIDialog.ButtonLabel.Close => Common.Btn_Close.Text(),
        UIDialog.ButtonLabel.Use => Common.Btn_Use.Text(),
        _ => null,
    } ?? "";

    public static string GetBeltIconName(UIDialog.Icon type) =>
        type is >= UIDialog.Icon.Caution and < UIDialog.Icon.None ? "Icon_" + type : "";

    protected static string getWindowPath(UIDialog.Window type) => UI_DIALOG_PREFAB_PATH + type switch
    {
        UIDialog.Window.Large => "DialogBase_L",
        UIDialog.Window.Middle => "DialogBase_M",
        UIDialog.Window.Small => "DialogBase_S",
        UIDialog.Window.Wide => "DialogBase_W",
        UIDialog.Window.Error => "DialogBase_S_Error",
        _ => "DialogBase_LL",
    };

    /// <summary>The template of a text that fits the window.</summary>
    protected static string getUITextPath(UIDialog.Window type)
    {
        App.Assert(type != UIDialog.Window.Wide, "DialogContW_Textは存在しません。");
        return UI_DIALOG_PREFAB_PATH + type switch
        {
            UIDialog.Window.Middle => "DialogContM_Text",
            UIDialog.Window.Small or UIDialog.Window.Error => "DialogContS_Text",
            _ => "DialogContL_Text",
        };
    }

    /// <summary>
    /// Shows or hides the share button. A press on the button puts a logo and a code in its place, for the picture to
    /// be shared.
    /// </summary>
    protected static void toggleShareBtn(bool isVisible, UIDialog? uiDialog)
    {
        if (uiDialog?.button is not { ctrlBtnShare: { } shareControl } buttonBar) return;
        shareControl.Object.Active = isVisible;
        if (!isVisible || buttonBar.btnShare == null) return;
        TouchEvents.Of(buttonBar.btnShare).Click = _ =>
        {
            toggleShareBtn(isVisible: false, uiDialog);
            toggleLogoSprite(isVisible: true, uiDialog);
            toggleQRCode(isVisible: true, uiDialog);
            AppUICollider.BlockTouches();
        };
    }

    protected static void toggleLogoSprite(bool isVisible, UIDialog? uiDialog) =>
        Toggle(uiDialog?.button?.ctrlSpriteLogo, isVisible);
    protected static void toggleQRCode(bool isVisible, UIDialog? uiDialog) =>
        Toggle(uiDialog?.button?.ctrlSpriteQRCode, isVisible);

    static void Toggle(Animator? animator, bool isVisible)
    {
        if (animator == null) return;
        animator.Object.Active = isVisible;
        if (isVisible) AnimatorHelper.Get(animator).Play("In");
    }
}
