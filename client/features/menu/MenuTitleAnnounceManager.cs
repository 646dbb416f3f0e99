namespace Quorel.Features.Menu;

/// <summary>Tells the player of a new title. Screens that can tell it have this component.</summary>
public sealed class MenuTitleAnnounceManager : Component
{
    static readonly Texts[] StringCategory =
        [Texts.D_Title, Texts.D_Music, Texts.Dialog, Texts.Mypage, Texts.Event, Texts.D_Event];

    readonly int? m_getTitleId = SysUser.Instance.u_mypage_announce?.last_get_title_id;

    public MenuTitleAnnounceManager() => Instance = this;

    /// <summary>The manager that was made last.</summary>
    public static MenuTitleAnnounceManager Instance { get; private set; } = null!;

    ItemEventInfoObject? Reward =>
        m_getTitleId is { } id ? SysMaster.GetTitleObject(id)?.reward?.item_event_info?.FirstOrDefault() : null;

    public void Download(Tag tag)
    {
        if (Reward is { } reward) SysDownload.Download(reward, tag);
    }

    /// <summary>Loads the texts for the dialog. The caller moves the enumerator on once a frame.</summary>
    public IEnumerator LoadString() => SysString.LoadCategory(m_getTitleId == null ? [] : StringCategory);

    public void UnLoadString()
    {
        if (m_getTitleId != null) SysString.UnloadCategory(StringCategory);
    }

    /// <summary>
    /// Opens the dialog about the new title. Without a new title, <paramref name="onClosed"/> is called at once.
    /// </summary>
    /// <param name="openTitles">Leads to the screen of the titles; null for a dialog without a button for that.</param>
    public void Announce(Action onClosed, Action? openTitles, Tag tag)
    {
        if (m_getTitleId is not { } id || SysMaster.GetTitleObject(id) is not { } title)
        {
            onClosed();
            return;
        }
        var content = UIDialogManager.CreateContent<UIDialogRewardItem>(UIDialogRewardItem.MessagePath, tag);
        string text = Notice.Di_Dialog_Reward_Text02.Text(SysString.GetD_Title(title.title_name_id));
        content.Init(Reward, Reward == null ? text : $"{text}\n{Notice.Di_Title_Reward.Text()}", tag);
        string caption = Mp_Dialog_Title01.Text();
        var closeButton = NoticeButton(Common.Btn_Close.Text(), onClosed);
        if (openTitles == null)
            UIDialogManager.Open(UIDialog.Icon.Reward, caption, content, UIDialog.Button.S_Mi, [closeButton]);
        else
            UIDialogManager.Open(UIDialog.Icon.Reward, caption, content, UIDialog.Button.S_Mi_Po,
                [closeButton, NoticeButton(Mp_ToTitle.Text(), openTitles)]);

        static DialogButton NoticeButton(string button, Action onClosed) =>
            new(button, dialog => SysRequestAnnounce.Down(SysRequest.OnSuccess(() => dialog.Out(_ => onClosed()))));
    }
}
