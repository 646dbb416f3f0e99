/*
 * Takes two texts through one shared editor and, once confirmed, makes the game's client use the
 * uid from the first field. Begin ties each field to Edit, which opens the editor and directs its
 * text to that field's label through m_inputDel. onOk leaves the switch in FinishDel, where the
 * client's account, if it has one, is wrapped in an OtherAccount and its Uuid is set.
 */
using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Features.Title;

/// <summary>Lets a developer play as another account. Only debug builds open this dialog.</summary>
public sealed class TitleUserUidInputMain : TitleDialog
{
    [Authored] public InputButton m_user = null!, m_token = null!;

    Action<string>? m_inputDel;
    UIDialogUIInput? m_dialogInput10;
    UIDialogButton m_btnOk = null!;

    public static void CreateIn(Action<TitleUserUidInputMain>? onCreated, Action? finish) => CreateAndOpen(
        static () => CreateDialog(UIDialog.Window.Middle, UIDialog.Icon.Info, UIDialog.Button.S_Po,
            "测试用 Uid 登录", "Prefab/UI/Title/DialogContL_InputUid", App.UI.Front),
        (input, dialog) =>
        {
            input.m_user.m_label.Text = input.m_token.m_label.Text = "";
            input.m_btnOk = dialog.button;
            input.SetDialogSingle(dialog, finish, Common.Registration.Text());
            input.CheckButton();
        }, onCreated);

    protected override void Begin()
    {
        foreach (var field in (InputButton[])[m_user, m_token])
            AppClickSoundEventClick.Get(field.m_btn.Object).Click += _ => Edit(field);
    }

    void Edit(InputButton field)
    {
        if (Proc.Func != null) return;
        // One editor can serve both fields because its callback looks up m_inputDel only when text
        // arrives, and so reaches the field opened last.
        m_dialogInput10 ??= UIDialogManager.CreateInput_60words_Anything(text => m_inputDel?.Invoke(text),
            App.UI.Overlay, AppSceneTitle.TagName);
        m_inputDel = text =>
        {
            field.m_label.Text = text;
            CheckButton();
        };
        m_dialogInput10.In(field.m_label.Text);
    }

    /// <summary>
    /// One filled field is enough: "42" beside an empty field enables OK, blanks in both don't.
    /// </summary>
    void CheckButton() => m_btnOk.Enable(Position.Center,
        !string.IsNullOrWhiteSpace(m_user.m_label.Text) || !string.IsNullOrWhiteSpace(m_token.m_label.Text));

    protected override bool onOk()
    {
        FinishDel = () =>
        {
            FinishDel = null;
            var client = ApiCommManager.Instance!;
            // Without an account only Uuid changes. A second switch wraps the earlier
            // OtherAccount, whose uid is then hidden by the new one.
            if (client.Account is { } account) client.Account = new OtherAccount(account, m_user.m_label.Text);
            client.Uuid = m_user.m_label.Text;
        };
        return true;
    }

    /// <summary>Stands for the publisher's account, but keeps the uid that the developer has entered.</summary>
    sealed class OtherAccount(IPlayerAccount account, string uid) : IPlayerAccount
    {
        public string? Uid => uid;
        /// <summary>
        /// Read from the wrapped account each time, so a token that changes there is seen here too.
        /// </summary>
        public string? AccessToken => account.AccessToken;
        public string? Name => account.Name;
        public string? Channel => account.Channel;
        public string? AppId => account.AppId;
        public void InitializePurchasing() => account.InitializePurchasing();
    }
}
