/*
 * Runs the screen of a vote's candidates from download to removal. FromNext, FromBack or FromJump
 * has to create Data before Init, which refreshes it, opens the page and calls Show. Show picks
 * the title lines by the section of the vote and sets up the page; End uses it again after another
 * refresh. UpdateStart then brings the page in, and UnloadResource removes the favourite.
 */
using Quorel.Features.Event.Top;
using Quorel.Features.Lesson;
using static Quorel.Text.FixedStringAppCategory;

namespace Quorel.Features.Vote.Select;

/// <summary>The screen with all candidates of a vote, and the one for whom the player cheers most.</summary>
[ScreenOf(AppSceneType.SceneType.EventVoteChrSelect)]
public sealed class AppSceneEventVoteChrSelect() : AppScene<AppSceneEventVoteChrSelect>(TagName, ID.Event, ID.D_Event)
{
    public static readonly Tag TagName = new("EventVoteChrSelect");

    /// <summary>
    /// Null until Init has opened the page, so the methods that run later check it.
    /// </summary>
    EventVoteChrSelectMain? m_main;

    /// <summary>The lines that scroll through the title bar. There are fewer after the end of the vote.</summary>
    public sealed record EventString(string FlowText01, string FlowText02, string? FlowText03)
    {
        public static EventString Of(Sys.VoteSection section) =>
            section == Sys.VoteSection.End
                ? new(Ev_Title03_FlowText02.Text(), Ev_Title03_FlowText04.Text(), FlowText03: null)
                : new(Ev_Title09_FlowText01.Text(), Ev_Title09_FlowText02.Text(), Ev_Title09_FlowText03.Text());
    }

    public EventVoteChrSelectData Data { get; private set; } = null!;
    public EventString StringData { get; private set; } = null!;
    public EventVoteChrSelectTutorialSub TutorialSub { get; } = new();

    [ForPatches] public static void SceneNext(int event_id) =>
        AppSceneManager.Next(ScreenType.Mypage_EventVoteChrSelect, (AppSceneEventTop.EventIdKey, event_id));

    /// <summary>
    /// Missing arguments, a missing key or a value that is no int give event id 0, the same as
    /// FromJump.
    /// </summary>
    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        Data = new(args?.GetValueOrDefault(AppSceneEventTop.EventIdKey) as int? ?? 0);
    public override void FromBack(int shownId) => Data = new(shownId);
    public override void FromJump(ScreenType screen) => Data = new(event_id: 0);

    public override IEnumerator DownloadResource()
    {
        TutorialSub.DownloadResource();
        AppBgmManager.Instance?.MusicDownload();
        SysDownload.DownloadAll(TagName, EventVoteChrSelectData.PathMain,
            EventVoteChrSelectData.PathListItem, LessonMainDataAsset.AssetPath);
        yield return null;
    }

    public override IEnumerator Init()
    {
        bool isReady = false;
        // Refresh reports through a callback, so the loop waits frame by frame. The page is opened
        // only after that, because Show needs the refreshed section.
        Data.Refresh(this, () => isReady = true);
        while (!isReady) yield return null;
        m_main = ScreenPage.Open<EventVoteChrSelectMain>(EventVoteChrSelectData.PathMain,
            "", TagName, ScreenType.Mypage_Top);
        StaticMenu.Instance?.AddBack(Data.EventId);
        StaticMenu.Instance?.BgSetEvent(Data.EventId);
        Show(m_main);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
    }

    /// <summary>Updates the page when the vote ends while the player looks at it.</summary>
    public void End(EventVoteChrSelectMain main) => Data.Refresh(main, () => Show(main));

    void Show(EventVoteChrSelectMain main)
    {
        // Both callers get here after a refresh, so the title lines fit the current section. At
        // the end of the vote the third line is null.
        StringData = EventString.Of(Data.Section);
        StaticMenu.Instance?.SetTitleBarText(Ev_Title05.Text(),
            StringData.FlowText01, StringData.FlowText02, StringData.FlowText03);
        main.SetUp(Data);
    }

    /// <summary>
    /// The voice and the tutorial wait until the page has come in, and the tutorial is left out
    /// once the vote has ended. Without a page nothing happens.
    /// </summary>
    public override void UpdateStart() => m_main?.In(() =>
    {
        m_main.Favorite.PlayVoice();
        if (Data.Section != Sys.VoteSection.End) TutorialSub.In(finish: null, isAutomatic: true);
    });

    public override void UnloadResource()
    {
        base.UnloadResource();
        // The page may never have been opened or may be gone by now, so the favourite is removed
        // only if LiveOrNull returns a page.
        if (m_main.LiveOrNull() is { } main) main.Favorite.Remove();
    }
}
