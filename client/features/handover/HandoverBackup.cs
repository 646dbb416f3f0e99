namespace Quorel.Features.Handover;

/// <summary>Links the player to an account of another service, with which he can go on playing on any device.</summary>
public sealed class HandoverBackup : CommonAnimatorObject
{
    /// <summary>
    /// The states of the link, as the server stores them. GivenUp is a link that the player has released.
    /// </summary>
    const int None = 0, Google = 1, Twitter = 2, GivenUp = 100;

    [Authored] TouchArea m_btnTwitter = null!, m_btnRelease = null!;
    [Authored] Label m_labelCurrent = null!;
    [Authored] SceneObject m_backup01 = null!, m_backup02 = null!;

    SceneObject OfferToLink => m_backup01;
    SceneObject LinkedAccount => m_backup02;

    public void Init()
    {
        Show(linkState: SysUser.Instance.open_id_state);
        AppClickSoundEventOk.Get(m_btnTwitter.Object).Click += _ => HandoverDialogManager.Instance!.InWebViewTwitter(
            LinkAccount);
        AppClickSoundEventClose.Get(m_btnRelease.Object).Click += _ => UnlinkAccount();
    }

    void Show(int linkState)
    {
        if (linkState is not (None or Google or Twitter or GivenUp)) return;
        bool isLinked = linkState is Google or Twitter;
        OfferToLink.Active = !isLinked;
        LinkedAccount.Active = isLinked;
        if (isLinked)
            m_labelCurrent.Text = SysString.GetHandover(linkState == Google
                ? Ho_BackupGoogle
                : Ho_BackupTwitter) ?? "";
    }

    void LinkAccount() =>
        SysRequestHandover.SnsChange(status =>
            OnLinkChanged(status, Twitter, HandoverDialogManager.Instance!.InFinishBackUp));
    void UnlinkAccount() =>
        SysRequestHandover.SnsCancel(status => OnLinkChanged(status, None, HandoverDialogManager.Instance!.InCancel));

    void OnLinkChanged(enStatusCode status, int state, Action<Action?> showResult)
    {
        // The server says AlreadyFlagged when the link already is as the player wants it.
        if (status is not (enStatusCode.OK or enStatusCode.AlreadyFlagged))
        {
            DialogNetworkError.OpenTop(status);
            return;
        }
        SysUser.Instance.open_id_state = state;
        showResult(() => Show(state));
    }
}
