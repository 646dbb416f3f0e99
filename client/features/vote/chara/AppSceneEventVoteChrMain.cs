using Quorel.Features.Event.Top;
using static Quorel.Text.FixedStringAppCategory;

namespace Quorel.Features.Vote.Chara;

/// <summary>The screen of one candidate of a vote, on which the player can cheer for the candidate.</summary>
[ScreenOf(AppSceneType.SceneType.EventVoteChrMain)]
public sealed partial class AppSceneEventVoteChrMain()
    : AppScene<AppSceneEventVoteChrMain>(TagName, ID.D_Title, ID.D_Program, ID.D_Error, ID.Event)
{
    public static readonly Tag TagName = new("EventVoteChrMain");
    public const string CharaIdKey = "chara_id";

    /// <summary>
    /// Larger than any character id, so that one number can hold an event and a character for the back button.
    /// </summary>
    const int CharaIdLimit = 1000;

    EventVoteChrMain? m_eventVoteChrMain;

    /// <param name="EventObject">Null if the event isn't a vote.</param>
    /// <param name="CheerPlaceObject">Null if the character isn't a candidate.</param>
    public sealed record AppSceneData(int EventId, int CharaId, MEventObject? EventObject,
        MEventCheerPlaceObject? CheerPlaceObject);

    public AppSceneData SceneData { get; private set; } = null!;

    // Data, Path and StringData are null if there is no such vote or no such candidate.
    public EventData? Data { get; private set; }
    public PathData? Path { get; private set; }
    public EventString? StringData { get; private set; }

    public static void SceneNext(int event_id, int chara_id) =>
        AppSceneManager.Next(ScreenType.Mypage_EventVoteChrMain,
            (AppSceneEventTop.EventIdKey, event_id), (CharaIdKey, chara_id));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        LoadSceneData(args?.GetValueOrDefault(AppSceneEventTop.EventIdKey) as int? ?? 0,
            args?.GetValueOrDefault(CharaIdKey) as int? ?? 0);

    public override void FromBack(int shownId) => LoadSceneData(shownId / CharaIdLimit, shownId % CharaIdLimit);

    void LoadSceneData(int event_id, int chara_id)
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
        if (Data.IsEventVoteFavorite) SysDownload.DownloadAll(TagName, Path.PathMsgBgTexture, Path.PathMsgChrTexture);
        yield return null;
    }

    public override IEnumerator Init()
    {
        // The list of candidates never leads to a missing one, but an old link may.
        if (Data == null)
        {
            DialogNetworkError.OpenTop(enStatusCode.Closed);
            yield break;
        }
        if (ApiCommManager.Instance!.DataStoreReader.MypageEventcheer == null)
        {
            bool isReady = false;
            SysRequestEventCheer.EventCheer(SceneData.EventId, SysRequest.OnSuccess(() => isReady = true));
            while (!isReady) yield return null;
        }
        m_eventVoteChrMain = ScreenPage.Open<EventVoteChrMain>(PathData.Page, "", TagName, ScreenType.Mypage_Top);
        WriteTexts();
        StaticMenu.Instance?.AddBack(SceneData.EventId * CharaIdLimit + SceneData.CharaId);
        m_eventVoteChrMain.Init();
    }

    /// <summary>Writes the page's texts. Called again when the vote ends, as other texts are shown then.</summary>
    public void WriteTexts()
    {
        StringData = new(SceneData.CheerPlaceObject!, Data!.VoteSection, Data.IsEventVoteFavorite);
        var titleTexts = StringData.StaticMenu();
        StaticMenu.Instance?.SetTitleBarText(titleTexts[0]!, titleTexts[1], titleTexts[2], titleTexts[3]);
    }

    public override void UpdateStart() => m_eventVoteChrMain?.In();
}
