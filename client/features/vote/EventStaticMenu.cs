namespace Quorel.Features.Vote;

/// <summary>
/// The panels with the last day of a vote and with the cheers that the player has left. Both stand below all screens of
/// the vote, and go when the player leaves these screens.
/// </summary>
public sealed class EventStaticMenu : SingletonComponent<EventStaticMenu>, IPersistentUi
{
    public static readonly Tag TagName = new("EventStaticMenu");
    public const string PathEventVoteInfoData = "Prefab/UI/Event/Event_Vote_InfoDate",
        PathEventVoteInfoPt = "Prefab/UI/Event/Event_Vote_InfoPt";

    EventVoteInfoDateManager m_infoDate = null!;
    EventVoteInfoPtManager m_infoPt = null!;
    bool m_isInfoDateInAnim, m_isInfoPtInAnim, m_isOver;
    int m_eventId;
    DateTime m_endDate;

    public static void Download() => SysDownload.DownloadAll(TagName, PathEventVoteInfoData, PathEventVoteInfoPt);

    /// <summary>Makes the panels for a vote, or shows another vote in the existing panels.</summary>
    public static void Init(int event_id)
    {
        if (SysMaster.GetEventObjectPassEventId(event_id) is not { event_type: (int)Sys.EventType.Vote } row) return;
        var menu = Instance.LiveOrNull();
        if (menu == null)
        {
            menu = new SceneObject(nameof(EventStaticMenu)).Add<EventStaticMenu>();
            menu.m_infoDate = AppUIManager.CreateInstance<EventVoteInfoDateManager>(PathEventVoteInfoData,
                App.UI.Footer, TagName);
            menu.m_infoPt = AppUIManager.CreateInstance<EventVoteInfoPtManager>(PathEventVoteInfoPt,
                App.UI.Footer, TagName);
            menu.VoteInfoDateIn(finish: null);
            menu.VoteInfoPtOut(finish: null);
            AppSceneManager.AddPersistentUi(menu);
        }
        menu.m_eventId = event_id;
        menu.m_endDate = SysRequest.StringToDate(row.event_ed_date!);
        menu.UpdatePanels();
    }

    void UpdatePanels()
    {
        m_isOver = AppUser.Date >= m_endDate;
        m_infoDate.Set(m_endDate);
        m_infoPt.Init(m_eventId);
    }

    /// <summary>Updates the panels when the vote ends while the player looks at them.</summary>
    protected override void Tick(float step)
    {
        if (!m_isOver && AppUser.Date >= m_endDate) UpdatePanels();
    }

    /// <summary>Updates the cheers, after the player has given or won some.</summary>
    public void VoteInfoPtUpdate() => m_infoPt.VoteEventPointUpdate();

    public void VoteInfoDateIn(Action? finish) => Show(m_infoDate, ref m_isInfoDateInAnim, isVisible: true, finish);
    [ForPatches]
    public void VoteInfoDateOut(Action? finish) => Show(m_infoDate, ref m_isInfoDateInAnim, isVisible: false, finish);
    public void VoteInfoPtIn(Action? finish) => Show(m_infoPt, ref m_isInfoPtInAnim, isVisible: true, finish);
    public void VoteInfoPtOut(Action? finish) => Show(m_infoPt, ref m_isInfoPtInAnim, isVisible: false, finish);

    void IPersistentUi.ChangeScene()
    {
        switch (AppSceneManager.NextScreen)
        {
            case ScreenType.Mypage_EventTop:
                VoteInfoPtOut(finish: null);
                break;
            case ScreenType.Mypage_EventVoteChrSelect or ScreenType.Mypage_EventVoteChrMain:
                VoteInfoPtUpdate();
                VoteInfoDateIn(finish: null);
                VoteInfoPtIn(finish: null);
                break;
            default:
                UnloadResource();
                break;
        }
    }

    public void UnloadResource()
    {
        AppTagManager.ReleaseTags(TagName);
        Object.Discard();
    }

    /// <summary>Shows or hides a panel. A panel that is already shown doesn't come in again.</summary>
    static void Show(CommonAnimatorObject panel, ref bool wasVisible, bool isVisible, Action? finish)
    {
        if (isVisible && wasVisible) panel.On(finish, thenAllowsTouches: true);
        else if (isVisible) panel.In(finish, thenAllowsTouches: true);
        else if (wasVisible) panel.Out(finish, thenAllowsTouches: true);
        else panel.Off(finish, thenAllowsTouches: true);
        wasVisible = isVisible;
    }
}
