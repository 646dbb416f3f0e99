using Guide = Quorel.Features.Tutorial.TutorialSubDef.ScreenType;

namespace Quorel.Features.Event.Top;

/// <summary>The part of an event's screen that depends on the kind of event.</summary>
/// <param name="page">The name of the template for this kind of event.</param>
public abstract class SubSceneEventTopBase(MEventObject row, string page, Guide guide)
{
    const string Folder = "Prefab/UI/Event/";

    protected readonly MEventObject m_mEvent = row;
    readonly EventTopSubTutorial m_subTutorial = new(guide);
    bool m_isAnswered, m_isEventLoaded;

    /// <summary>The page; null when the request for the player's place in the event has failed.</summary>
    protected EventTopMainBase? m_main { get; private set; }

    protected static Tag Tag => AppSceneEventTop.TagName;

    /// <summary>Creates the sub-scene for an event; null for one that isn't in the calendar any more.</summary>
    public static SubSceneEventTopBase? CreateSubScene(int event_id)
    {
        var row = SysMaster.GetEventObjectPassEventId(event_id);
        return (Sys.EventType?)row?.event_type switch
        {
            Sys.EventType.Normal => new SubSceneEventTopNormal(row!),
            Sys.EventType.Season => new SubSceneEventTopSeason(row!),
            Sys.EventType.Etude => new SubSceneEventTopEtude(row!),
            Sys.EventType.Vote => new SubSceneEventTopVote(row!),
            Sys.EventType.Petit => new SubSceneEventTopPetit(row!),
            Sys.EventType.Camp => new SubSceneEventTopCamp(row!),
            Sys.EventType.Outing => new SubSceneEventTopOuting(row!),
            Sys.EventType.RevivalNormal => new SubSceneEventTopRevivalNormal(row!),
            Sys.EventType.RevivalSeason => new SubSceneEventTopRevivalSeason(row!),
            _ => null,
        };
    }

    public virtual IEnumerator OnDownloadResource()
    {
        SysDownload.CreateGetEventRewardList(m_mEvent.event_id, Tag);
        SysDownload.CreateGetRewardEventPt(itemEventInfoObject: null, Tag);
        SysDownload.Download(SysSound.GeResultSe(), Tag);
        m_subTutorial.DownLoad();
        DownloadPicture();
        SysDownload.Download($"{Folder}{page}.prefab", Tag);
        if (m_mEvent.item_icon_id is { } icon) SysDownload.Download(SysPath.GetEventItem(icon), Tag);
        if (m_mEvent.training_card_id is { } card)
            SysDownload.DownloadAll(Tag, "Prefab/UI/Dialog/DialogContL_RewardStatus.prefab",
                SysPath.Card.Prefab.Icon, SysPath.GetCardIcon(card));
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    /// <summary>Downloads the event's poster, or the picture of the character in its place.</summary>
    protected virtual void DownloadPicture() => EventTopImgMainVisual.DownloadTexture(m_mEvent.event_resource_no);

    public virtual IEnumerator OnInit()
    {
        setStaticMenu();
        EventTopAPIManager.StartEventTop(m_mEvent.event_id,
            isSuccess => (m_isAnswered, m_isEventLoaded) = (true, isSuccess));
        while (!m_isAnswered) yield return null;
        if (!m_isEventLoaded) yield break;
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        m_subTutorial.Init();
        m_main = AppUIManager.CreateInstance<EventTopMainBase>(Folder + page, App.UI.Main, Tag);
        m_main.Init(m_mEvent, m_subTutorial);
        m_main.Object.Active = true;
    }

    /// <summary>
    /// Makes the menu move the page out before another screen opens. The back button leads home, wherever the player
    /// came from.
    /// </summary>
    void setStaticMenu()
    {
        if (StaticMenu.Instance is not { } menu) return;
        menu.SetBeginDelegate(() => OnEndScene(menu.Finish));
        menu.SetPageTop(() => OnEndScene(static () => AppSceneManager.Next(ScreenType.Mypage_Top)));
        menu.ClearBack();
        menu.AddBack(m_mEvent.event_id);
    }

    public void OnUpdateStart() => m_main?.UpdateStart();
    public virtual void OnUnloadResource() { }

    public void OnEndScene(Action finishDel)
    {
        if (m_main != null) m_main.Leave(finishDel);
        else finishDel();
    }

    /// <summary>Updates the page when the player's rank has gone up, as a reward of a small event can do.</summary>
    public virtual void OnRefresh() { }
}
