/*
 * Joins a dialog window to the code that answers its buttons. A static method makes the window
 * without captions or actions; one of the SetDialog variants must then hand it to this component
 * and, apart from plain SetDialog, label and wire the buttons. A press runs OnOk or OnCancel,
 * which note the answer in IsOk and ask the overridable onOk or onCancel whether to go on. If so,
 * OnFinish sends the dialog out, and FinishDel runs once it has closed.
 */
using Label = Quorel.Ui.Dialog.UIDialog.ButtonLabel;
using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Ui.Dialog;

/// <summary>
/// The behaviour of a dialog with content, as a component of that content. A press on a button closes the dialog unless
/// a derived class keeps it open.
/// </summary>
public class LoadingRequestDialog : LoadingRequestObject
{
    /// <summary>A dialog that one step of a routine hands to the next step.</summary>
    public sealed class Request
    {
        public UIDialog Dialog { get; init; } = null!;
    }

    UIDialog? m_dialog;

    /// <summary>Called when the dialog has closed.</summary>
    public Action? FinishDel { get; set; }
    public UIDialog? Dialog => m_dialog;

    /// <summary>Whether the player pressed the button that agrees.</summary>
    protected bool IsOk { get; private set; }

    public static Request CreateDialog(UIDialog.Window window, UIDialog.Icon icon, UIDialog.Button button,
        string? title, string? contentPath, App.UI layer, Tag? tagName) =>
            new()
            {
                Dialog = UIDialogManager.Create(window, icon, title, contentPath, button, (string?)null,
                    pressLeftDelegete: null, btnCenterStr: null, pressCenterDelegete: null,
                    btnRightStr: null, pressRightDelegete: null, layer, tagName)
            };

    public static Request CreateDialogSimple(UIDialog.Window window, UIDialog.Icon icon, UIDialog.Button button,
        string? title, App.UI layer, Tag? tagName) =>
            new()
            {
                Dialog = UIDialogManager.CreateSimple(window, icon, title, uiText: null, button,
                    btnLeftStr: null, pressLeftDelegete: null, btnCenterStr: null,
                    pressCenterDelegete: null, btnRightStr: null, pressRightDelegete: null, layer, tagName)
            };

    /// <summary>Creates another bar of buttons for a dialog.</summary>
    public static UIDialogButton CreateButton(UIDialog.Button button, SceneObject parent, Tag? tagName) =>
        AppUIManager.CreateInstance<UIDialogButton>(UIDialogManagerBase.GetButtonPath(button), parent, tagName);

    /// <summary>
    /// Leaves the buttons untouched, so a caller that uses only this must wire them itself, as
    /// LoadingRequestDialogError does. A second call replaces both values.
    /// </summary>
    public void SetDialog(UIDialog dialog, Action? finishDel) => (FinishDel, m_dialog) = (finishDel, dialog);

    /// <summary>
    /// The one button counts as agreement whatever its caption says: a press on Close also runs
    /// OnOk and leaves IsOk true.
    /// </summary>
    public void SetDialogSingle(UIDialog dialog, Action? finishDel, string? label)
    {
        SetDialog(dialog, finishDel);
        SetButton(Position.Center, label, OnOk);
    }

    public void SetDialogSingle(UIDialog dialog, Action? finishDel, Label buttonLabel) =>
        SetDialogSingle(dialog, finishDel, Text(buttonLabel));
    public void SetDialogClose(UIDialog dialog, Action? finishDel) => SetDialogSingle(dialog, finishDel, Label.Close);
    public void SetDialogOk(UIDialog dialog, Action? finishDel) => SetDialogSingle(dialog, finishDel, Label.Ok);
    public void SetDialogStartGame(UIDialog dialog, Action? finishDel) =>
        SetDialogSingle(dialog, finishDel, Ti_GameStart.Text());

    public void SetDialogDouble(UIDialog dialog, Action? finishDel, string? cancelText, string? okText)
    {
        SetDialog(dialog, finishDel);
        SetButton(Position.Left, cancelText, OnCancel);
        SetButton(Position.Right, okText, OnOk);
    }

    public void SetDialogDouble(UIDialog dialog, Action? finishDel, Label cancelLabel, Label okLabel) =>
        SetDialogDouble(dialog, finishDel, Text(cancelLabel), Text(okLabel));
    public void SetDialogOkCancel(UIDialog dialog, Action? finishDel) =>
        SetDialogDouble(dialog, finishDel, Label.Cancel, Label.Ok);
    [ForPatches] public void SetDialogYesNo(UIDialog dialog, Action? finishDel) =>
        SetDialogDouble(dialog, finishDel, Label.No, Label.Yes);

    public void SetDialogAgreeDis(UIDialog dialog, Action? finishDel) => SetDialogDouble(dialog, finishDel,
        Ti_Disagree.Text(), Ti_Agree.Text());

    public void SetDialogReadSkip(UIDialog dialog, Action? finishDel) => SetDialogDouble(dialog, finishDel,
        Common.Skip.Text(), Tu_Read.Text());

    /// <summary>
    /// IsOk is set before onOk is asked, so an override can already read it. If the override
    /// returns false, the dialog stays open and IsOk remains true until OnCancel resets it.
    /// </summary>
    public void OnOk()
    {
        IsOk = true;
        if (onOk()) OnFinish();
    }

    public void OnCancel()
    {
        IsOk = false;
        if (onCancel()) OnFinish();
    }

    /// <summary>Closes the dialog.</summary>
    public void OnFinish()
    {
        // Without a dialog there is nothing to wait for, so the callback runs at once. Otherwise
        // FinishDel is read only when the dialog has gone out, so a callback set during the
        // animation is the one that runs.
        if (m_dialog == null) FinishDel?.Invoke();
        else m_dialog.Out(_ => FinishDel?.Invoke());
    }

    /// <returns>False keeps the dialog open.</returns>
    protected virtual bool onCancel() => true;
    /// <summary>
    /// An override that returns false must see to it that OnFinish is called later, when the dialog
    /// may close.
    /// </summary>
    protected virtual bool onOk() => true;

    static string Text(Label label) => UIDialogManagerBase.GetButtonLabel(label);

    /// <summary>
    /// SetDialog must have run before, since the button bar is reached through m_dialog. A null
    /// label becomes an empty caption.
    /// </summary>
    void SetButton(Position position, string? label, Action onPressed)
    {
        m_dialog!.button.SetLabel(position, label ?? "");
        m_dialog.button.SetDelegate(position, onPressed);
    }
}
