using Words = Quorel.Text.FixedStringAppStringHandover.ID;

namespace Quorel.Features.Handover;

/// <summary>The player number and the code that another device asks for.</summary>
public sealed class HandoverCodeIssue : CommonAnimatorObject
{
    [Authored] TouchArea m_btnCopy = null!, m_btnReissue = null!, m_btnSendMail = null!;
    [Authored] Label m_labelUserID = null!, m_labelCode = null!;

    /// <summary>
    /// The code that the page shows. A new code replaces the old one when the player has closed the dialog about the
    /// change.
    /// </summary>
    string m_tempNum = "";

    public void Init()
    {
        m_labelUserID.Text = SysUser.Instance.public_id.ToString(CultureInfo.InvariantCulture);
        ShowCode();
        AppClickSoundEventClick.Get(m_btnCopy.Object).Click += _ => CopyCode();
        AppClickSoundEventClick.Get(m_btnReissue.Object).Click += _ => HandoverDialogManager.Instance!.InConfirm(
            onClosed: null, ReissueCode);
        AppClickSoundEventClick.Get(m_btnSendMail.Object).Click += _ => PluginManager.Write(to: "",
            Ho_Mail_Title01.Text(), FillIn(Ho_Mail_Text01), CopyCode);
    }

    void CopyCode() =>
        HandoverDialogManager.Instance!.InFinishCopy(FillIn(Ho_Copy_Text01), FillIn(Ho_Dialog_Text06), onClosed: null);

    /// <summary>Shows the code for another device.</summary>
    void ShowCode() => m_labelCode.Text = m_tempNum = SysUser.Instance.transfer_code ?? "";

    string FillIn(Words text) => text.Text(m_labelUserID.Text, m_labelCode.Text);

    void ReissueCode() => SysRequestHandover.Publication(status =>
    {
        var dialogs = HandoverDialogManager.Instance!;
        switch (status)
        {
            case enStatusCode.OK:
                dialogs.SimpleDialogNePoOut(() => dialogs.InFinishPublication(m_tempNum,
                    SysUser.Instance.transfer_code ?? "", ShowCode));
                break;
            case enStatusCode.AlreadyFlagged: dialogs.SimpleDialogNePoOut(TellRefused); break;
            default: DialogNetworkError.OpenTop(status); break;
        }
    });

    static void TellRefused() =>
        UIDialogManager.CreateError(Error_020.Text(), animeFinishDel: null,
            App.UI.Front, AppSceneHandover.TagName).InOnce();
}
