namespace Quorel.Features.Title;

/// <summary>Asks a new player to confirm both names, then registers the player and loads the account.</summary>
public sealed class TitleUserNameConfirmMain : TitleDialog
{
    [Authored] Label m_labelUser = null!, m_labelHeroine = null!;
    string m_user = "", m_heroine = "";

    /// <summary>Whether the publisher still has to be told of the new player.</summary>
    bool m_register;
    TitleUserNameInputMain m_parent = null!;
    TitleDialogPrologueSkip? m_dialogPrologue;

    public static void CreateIn(Action<TitleUserNameConfirmMain> onCreated) =>
        CreateAndOpen(static () => CreateDialog(UIDialog.Window.Middle, UIDialog.Icon.None, UIDialog.Button.S_Ne_Po,
            Ti_Dialog_Title08.Text(), "Prefab/UI/Title/DialogContM_ConfirmName",
            App.UI.Front), static (confirm, dialog) => confirm.SetDialogOkCancel(dialog, finishDel: null), onCreated);

    public void Setup(TitleUserNameInputMain parent) => m_parent = parent;

    public void SetInfo(string user, string heroine)
    {
        m_user = user;
        m_heroine = heroine;
        m_labelUser.Text = Label.EscapeColourCodes(user);
        m_labelHeroine.Text = Label.EscapeColourCodes(heroine);
    }

    protected override bool onCancel()
    {
        FinishDel = () =>
        {
            FinishDel = null;
            m_parent.Dialog!.In();
        };
        return true;
    }

    protected override bool onOk()
    {
        SysRequestPlayer.Register(m_user, m_heroine, status =>
        {
            // The dialog keeps the names, to be changed or tried again.
            if (status is enStatusCode.RequiredPlayerInfo or enStatusCode.ContainedNgword)
            {
                DialogNetworkError.OpenClose(status, onClosed: null);
                return;
            }
            var handleStatus = SysRequest.OnSuccess(() =>
            {
                m_register = true; // the publisher hears of the new player
                Config();
            });
            handleStatus(status);
        });
        return false;
    }

    void Config() => SysRequestInfo.Config(
        SysRequest.IfPageIsOpen(this, SysRequest.OnSuccess(Calls.InfoConfig, answer =>
        {
            // The answer may send this client to another server, whose configuration has to be asked for now.
            bool hasServerChanged = answer.apple_review_change_flag == 1;
            if (hasServerChanged) Config();
            else SysRequestInfo.Basic(SysRequest.OnSuccess(this, OnRegistered));
        })));

    void OnRegistered()
    {
        if (m_register && WkCallbackListerner.Instance is { } sdk)
        {
            string name = SysUser.Instance.player_name ?? "", id = ApiCommManager.Instance!.PlayerId;
            sdk.SdkCreateRole(name, id);
            sdk.SdkNotifyGameServer(sdk.ServerId, sdk.ServerName, id, name);
        }
        m_register = false;
        SysRequestInfo.Event(SysRequest.OnSuccess(this, () => SysRequestInfo.Low(SysRequest.OnSuccess(this, () =>
        {
            FinishDel = StartPrologue;
            OnFinish();
        }))));
    }

    void StartPrologue()
    {
        FinishDel = null;
        SysRequestTutorial.SetMainTutorialID(TutorialStep.Start, SysRequest.OnSuccess(this, () =>
        {
            if (m_dialogPrologue != null) m_dialogPrologue.Dialog!.In();
            else TitleDialogPrologueSkip.CreateIn(dialog => m_dialogPrologue = dialog);
        }));
    }
}
