using Quorel.Features.Event.Top;
using static Quorel.Text.FixedStringAppCategory;

namespace Quorel.Features.Vote.Chara;

/// <summary>One candidate of a vote: how it stands, and where to cheer.</summary>
[ScreenOf(AppSceneType.SceneType.EventVoteChrMain)]
public sealed partial class AppSceneEventVoteChrMain()
    : AppScene<AppSceneEventVoteChrMain>(TagName, ID.D_Title, ID.D_Program, ID.D_Error, ID.Event)
{
    public static readonly Tag TagName = new("EventVoteChrMain");
    public const string CharaIdKey = "chara_id";

    /// <summary>How many candidates' pages fit into the number that Back brings along.</summary>
    const int Most = 1000;

    EventVoteChrMain? m_eventVoteChrMain;

    /// <param name="EventObject">Null for what isn't a vote.</param>
    /// <param name="CheerPlaceObject">Null for somebody who isn't a candidate.</param>
    public sealed record AppSceneData(int EventId, int CharaId, MEventObject? EventObject,
        MEventCheerPlaceObject? CheerPlaceObject);

    public AppSceneData SceneData { get; private set; } = null!;

    // The page needs its rows. Without them there are none of these.
    public EventData? Data { get; private set; }
    public PathData? Path { get; private set; }
    public EventString? StringData { get; private set; }

    public static void SceneNext(int event_id, int chara_id) =>
        AppSceneManager.Next(ScreenType.Mypage_EventVoteChrMain, (AppSceneEventTop.EventIdKey, event_id),
            (CharaIdKey, chara_id));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        Show(args?.GetValueOrDefault(AppSceneEventTop.EventIdKey) as int? ?? 0,
            args?.GetValueOrDefault(CharaIdKey) as int? ?? 0);

    public override void FromBack(int enumId) => Show(enumId / Most, enumId % Most);

    void Show(int event_id, int chara_id)
    {
        SceneData = new(event_id, chara_id,
            SysMaster.GetEventObjectPassEventId(event_id) is { event_type: (int)Sys.EventType.Vote } row ? row : null,
            SysMaster.GetEventVoteChara(event_id, chara_id));
        if (SceneData is not { EventObject: { } vote, CheerPlaceObject: { } candidate }) return;
        Data = new(vote, candidate);
        Path = new(candidate);
    }

    public override IEnumerator DownloadResource()
    {
        if (Path == null) yield break;
        SysDownload.Download(Path.DownloadPathList(), TagName);
        SysDownload.CreateInput(TagName);
        if (Data!.VoteSection == Sys.VoteSection.End) SysDownload.Download(PathData.Megaphone, TagName);
        if (Data.IsEventVoteFavorite) SysDownload.Several(TagName, Path.PathMsgBgTexture, Path.PathMsgChrTexture);
        yield return null;
    }

    public override IEnumerator Init()
    {
        // Nobody stands here without having come through the candidates, but a link may be old.
        if (Data == null)
        {
            DialogNetworkError.OpenTop(enStatusCode.Closed);
            yield break;
        }
        if (ApiCommManager.Instance!.DataStoreReader.MypageEventcheer == null)
        {
            bool ready = false;
            SysRequestEventCheer.EventCheer(SceneData.EventId, SysRequest.Then(() => ready = true));
            while (!ready) yield return null;
        }
        m_eventVoteChrMain = ScreenPage.Open<EventVoteChrMain>(PathData.Page, "", TagName, ScreenType.Mypage_Top);
        Speak();
        StaticMenu.Instance?.AddBack(SceneData.EventId * Most + SceneData.CharaId);
        m_eventVoteChrMain.Init();
    }

    /// <summary>Also when the vote has ended: there is less to say then.</summary>
    public void Speak()
    {
        StringData = new(SceneData.CheerPlaceObject!, Data!.VoteSection, Data.IsEventVoteFavorite);
        var title = StringData.StaticMenu();
        StaticMenu.Instance?.SetTitleBarText(title[0]!, title[1], title[2], title[3]);
    }

    public override void UpdateStart() => m_eventVoteChrMain?.In();
}
