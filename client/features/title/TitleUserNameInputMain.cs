/*
 * Collects the two names in a dialog whose labels are the only place where this class keeps them.
 * A click, typed letters or Tab leads to Edit, which opens one of two text editors and points
 * m_inputDel at the field that the text should reach. Entered text passes through OnTextEntered
 * into that field's label, and CheckButton then decides whether OK can be pressed. OK leads to
 * ShowConfirmation, which hands both names to the confirmation dialog; cancelling there brings
 * this dialog back.
 */
using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Features.Title;

/// <summary>Asks a new player for a name, and for the name of the heroine.</summary>
public sealed class TitleUserNameInputMain : TitleDialog
{
    [Authored] public InputButton m_user = null!, m_heroine = null!;

    const int FilledColour = 1;
    /// <summary>
    /// Where the next entered text goes. Both editors share the callback OnTextEntered, so Edit has
    /// to replace this before it opens an editor.
    /// </summary>
    Action<string>? m_inputDel;
    UIDialogUIInput? m_dialogInput10, m_dialogInput5;

    /// <summary>The dialogs in which a name is typed: up to ten letters for the player, up to five for the heroine.
    /// </summary>
    UIDialogUIInput? UserNameEditor { get => m_dialogInput10; set => m_dialogInput10 = value; }
    UIDialogUIInput? HeroineNameEditor { get => m_dialogInput5; set => m_dialogInput5 = value; }
    TitleUserNameConfirmMain? m_dialogConfirm;
    UIDialogButton m_btnOk = null!;

    public static void CreateIn(Action<TitleUserNameInputMain> onCreated, Action? finish) =>
        CreateAndOpen(static () => CreateDialog(UIDialog.Window.Large, UIDialog.Icon.Info, UIDialog.Button.S_Po,
            Ti_Dialog_Title07.Text(), "Prefab/UI/Title/DialogContL_InputName", App.UI.Front), (input, dialog) =>
            {
                input.m_user.m_label.Text = "";
                // CheckButton uses m_btnOk, so the button has to be stored first. As the player's
                // label has just been emptied, that check leaves OK disabled at the start.
                input.m_btnOk = dialog.button;
                input.SetDialogSingle(dialog, finish, Common.Registration.Text());
                input.CheckButton();
            }, onCreated);

    /// <summary>Does nothing: a dialog that is shown again keeps what was entered.</summary>
    public void Setup() { }

    protected override void Begin()
    {
        AppClickSoundEventClick.Get(m_user.m_btn.Object).Click += _ => EditPlayerName();
        AppClickSoundEventClick.Get(m_heroine.m_btn.Object).Click += _ => EditHeroineName();
    }

    void EditPlayerName(string typedText = "") =>
        Edit(UserNameEditor ??= UIDialogManager.CreateInput_10words_Anything(OnTextEntered,
            App.UI.Overlay, AppSceneTitle.TagName), m_user, typedText);

    void EditHeroineName(string typedText = "") =>
        Edit(HeroineNameEditor ??= UIDialogManager.CreateInput_5words_Anything(OnTextEntered,
            App.UI.Overlay, AppSceneTitle.TagName), m_heroine, typedText);

    /// <summary>Letters that are typed without a click go to the first name that is missing.</summary>
    protected override void AfterTick(float step)
    {
        if (Scene.Current.Touches.IsPressed(Key.Tab)) EditNextName();
        if (m_user.m_label.Text == "")
        {
            if (UIDialogUIInput.GetTypedText(m_user.m_btn) is not "" and var typedText) EditPlayerName(typedText);
        }
        else
            if (m_heroine.m_label.Text == ""
                && UIDialogUIInput.GetTypedText(m_heroine.m_btn) is not "" and var typedText)
                EditHeroineName(typedText);
    }

    /// <summary>Accepts the name that is being edited, and opens the editor for the other name.</summary>
    void EditNextName()
    {
        if (UserNameEditor is { IsPress: true } userNameEditor)
        {
            // Submitting comes before the other editor is opened, because Edit redirects
            // m_inputDel, and text delivered after that would land in the other field.
            userNameEditor.Submit();
            EditHeroineName();
        }
        else if (HeroineNameEditor is { IsPress: true } heroineNameEditor)
        {
            heroineNameEditor.Submit();
            EditPlayerName();
        }
    }

    void OnTextEntered(string text) => m_inputDel?.Invoke(text);

    void Edit(UIDialogUIInput editor, InputButton field, string typedText)
    {
        // While Proc.Func is set no editor opens, and m_inputDel keeps its former field.
        if (Proc.Func != null) return;
        m_inputDel = text =>
        {
            field.m_label.Text = text;
            if (field.m_color != null) field.m_color.ApplyColorIndex = FilledColour;
            CheckButton();
        };
        editor.Title = SysString.GetTitle(field == m_user ? Ti_Name_User : Ti_Name_Heroine) ?? "";
        editor.In(field.m_label.Text, typedText: typedText);
    }

    /// <summary>
    /// Both names are needed, and blanks alone don't count: "Aya" with " " leaves OK disabled.
    /// </summary>
    void CheckButton() => m_btnOk.Enable(Position.Center,
        !string.IsNullOrWhiteSpace(m_user.m_label.Text) && !string.IsNullOrWhiteSpace(m_heroine.m_label.Text));

    protected override bool onOk()
    {
        FinishDel = ShowConfirmation;
        return true;
    }

    void ShowConfirmation()
    {
        // Cleared so that a later finish of this dialog doesn't open the confirmation again by
        // itself.
        FinishDel = null;
        if (m_dialogConfirm != null)
        {
            // The player may have come back and changed a name, so the kept dialog gets both names
            // again before it is shown.
            Fill(m_dialogConfirm);
            m_dialogConfirm.Dialog!.In();
        }
        else TitleUserNameConfirmMain.CreateIn(dialog =>
        {
            m_dialogConfirm = dialog;
            dialog.Setup(this);
            Fill(dialog);
        });

        void Fill(TitleUserNameConfirmMain confirm) => confirm.SetInfo(m_user.m_label.Text, m_heroine.m_label.Text);
    }
}
