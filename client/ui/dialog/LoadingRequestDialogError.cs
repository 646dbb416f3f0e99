/*
 * Keeps one error dialog with ready-made button bars and shows the bar that suits each error.
 * Create builds the window, the bars and their handlers; each Open method then goes through setup,
 * which shows the window, fills in the texts and stores two callbacks. Close and Retry send the
 * dialog out, after which onFinish hides the window and runs m_finishDel. Top drops that callback,
 * runs m_topDel instead and jumps to the top scene.
 */
using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Ui.Dialog;

/// <summary>An error dialog that is made once and shown for every error, with one of four bars of buttons.</summary>
public sealed class LoadingRequestDialogError : LoadingRequestDialog
{
    /// <summary>
    /// The values are indexes into m_buttons, so their order must match the one in which init adds
    /// the bars.
    /// </summary>
    enum ButtonType { Close, Retry, RetryTop, Top }

    /// <summary>
    /// The depth of the dialog's panels: in front of the overlay that blocks touches, since the failed call keeps that
    /// overlay on.
    /// </summary>
    const int FrontDepth = 150;

    readonly List<UIDialogButton> m_buttons = [];
    Action? m_finishDel, m_topDel;

    public new bool IsActive
    {
        get => Dialog!.window.Object.Active;
        private set => Dialog!.window.Object.Active = value;
    }

    public static LoadingRequestDialogError Create(string name)
    {
        // The empty title, unlike null, gives the dialog a title object, which setup needs for
        // each error's heading.
        var dialog = CreateDialogSimple(UIDialog.Window.Error, UIDialog.Icon.Caution, UIDialog.Button.S_Mi, "",
            App.UI.System, AppTag.Singleton).Dialog;
        dialog.Object.Name = name;
        var error = dialog.ui!.Add<LoadingRequestDialogError>();
        error.SetDialog(dialog, error.onFinish);
        error.init();
        foreach (var panel in dialog.Object.FindAll<Panel>()) panel.Depth = FrontDepth;
        return error;
    }

    public void OpenClose(string? title, string? text, Action? finishDel) =>
        setup(title, text, ButtonType.Close, finishDel, m_topDel);
    public void OpenRetry(string? title, string? text, Action? retryDel) =>
        setup(title, text, ButtonType.Retry, retryDel, m_topDel);
    public void OpenRetryTop(string? title, string? text, Action? retryDel, Action? topDel) =>
        setup(title, text, ButtonType.RetryTop, retryDel, topDel);

    /// <param name="topDel">Called before the game goes back to the title.</param>
    public void OpenTop(string? title, string? text, Action? topDel) =>
        setup(title, text, ButtonType.Top, m_finishDel, topDel);

    public void Clear() => m_finishDel = null;

    void init()
    {
        IsActive = false;
        m_buttons.Add(Dialog!.button);
        // The dialog's own S_Mi bar is at 0 for Close, so these land at 1, 2 and 3 for Retry,
        // RetryTop and Top.
        foreach (var layout in (UIDialog.Button[])[UIDialog.Button.S_Po, UIDialog.Button.S_Mi_Po, UIDialog.Button.S_Mi])
            m_buttons.Add(CreateButton(layout, Dialog.window.linkButton, AppTag.Singleton));
        SetButton(ButtonType.Close, Position.Center, "Close", onClose);
        SetButton(ButtonType.Retry, Position.Center, "Retry", onClose);
        SetButton(ButtonType.RetryTop, Position.Left, "Top", onTop);
        SetButton(ButtonType.RetryTop, Position.Right, "Retry", onClose);
        SetButton(ButtonType.Top, Position.Center, "Top", onTop);
    }

    void SetButton(ButtonType type, Position position, string caption, Action onPressed)
    {
        m_buttons[(int)type].SetLabel(position, caption);
        m_buttons[(int)type].SetDelegate(position, onPressed);
    }

    void setup(string? title, string? msg, ButtonType type, Action? finishDel, Action? topDel)
    {
        // In doesn't switch the window object on, so the window that init or onFinish has hidden
        // must be shown here.
        IsActive = true;
        Dialog!.In();
        Dialog.SetTitleText(title ?? "");
        ((UIDialogSimple)Dialog).Text = msg ?? "";
        for (int i = 0; i < m_buttons.Count; i++) m_buttons[i].Object.Active = i == (int)type;
        (m_finishDel, m_topDel) = (finishDel, topDel);
    }

    // Presses are ignored while the dialog moves.

    void onClose()
    {
        if (!Dialog!.IsMoving) OnFinish();
    }

    void onTop()
    {
        if (Dialog!.IsMoving) return;
        // Without this, onFinish would still run the retry action after the dialog has closed. The
        // top action and the jump don't wait for that closing.
        Clear();
        OnFinish();
        TakeAndClear(ref m_topDel)?.Invoke();
        AppSceneManager.JumpTop();
    }

    void onFinish()
    {
        IsActive = false;
        TakeAndClear(ref m_finishDel)?.Invoke();
    }

    /// <summary>
    /// Empties the field before the action runs, so an action that opens this dialog again can
    /// store new callbacks without losing them afterwards.
    /// </summary>
    static Action? TakeAndClear(ref Action? action)
    {
        var takenAction = action;
        action = null;
        return takenAction;
    }
}
