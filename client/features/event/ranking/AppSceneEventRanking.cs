using static Quorel.Text.FixedStringAppCategory;

namespace Quorel.Features.Event.Ranking;

/// <summary>The screen with the ranking of an event, a page of players at a time.</summary>
[ScreenOf(AppSceneType.SceneType.EventRanking)]
public sealed class AppSceneEventRanking()
    : AppScene<AppSceneEventRanking>(TagName, ID.Event, ID.D_Event, ID.D_Program, ID.D_EventPointName)
{
    public static readonly Tag TagName = new("Ranking");
    public const string MainPath = "Prefab/UI/Event/Event_Ranking",
        RankingItemPath = "Prefab/UI/Event/Event_Ranking_Item";

    /// <summary>The largest number that is shown for a place.</summary>
    public const uint MaxRanking = 9_999_999;

    EventRankingMain m_main = null!;
    int m_eventId;

    [ForPatches] public static void SceneNext(int event_id) =>
        AppSceneManager.Next(ScreenType.Mypage_EventRanking, ("event_id", event_id));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        m_eventId = args?.GetValueOrDefault("event_id") as int? ?? 0;
    public override void FromBack(int shownId) => m_eventId = shownId;

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, MainPath, RankingItemPath, SysPath.Card.Prefab.Icon);
        SysDownload.CreateGetEventRewardList(m_eventId, TagName);
        if (EventRankingMain.OwnCard is { } card) SysDownload.Card01(card, TagName);
        yield return null;
    }

    public override IEnumerator Init()
    {
        m_main = ScreenPage.Open<EventRankingMain>(MainPath, "", TagName, ScreenType.Mypage_Top);
        StaticMenu.Instance?.AddBack(m_eventId);
        // The server's answer may take long. Until then the page is invisible, since it would show the player at a
        // wrong place.
        m_main.Object.GetOrAdd<Opacity>().Value = 0;
        bool isReady = false;
        m_main.Init(m_eventId, () => isReady = true);
        while (!isReady) yield return null;
        m_main.Object.Get<Opacity>()!.Value = 1;
    }

    public override void UpdateStart() => m_main.In();
}
