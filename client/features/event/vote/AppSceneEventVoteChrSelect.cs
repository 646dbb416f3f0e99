/*
 * Runs the screen on which the player picks a candidate of a vote. FromNext, FromBack or FromJump
 * has to make Data first; Init then waits for its content, opens the page and fills it, and
 * UpdateStart brings the page in, plays the favourite's voice and offers the guide. The guide's
 * helper belongs to the scene, and the page's how-to button reaches it there.
 */
using System.Collections;
using Quorel.Features.Event.Top;
using Quorel.Features.Lesson;
using Quorel.Features.Tutorial;
using static Quorel.Text.FixedStringAppCategory;

namespace Quorel.Features.Event.Vote;

/// <summary>All candidates of a vote, and beside them the one for whom the player cheers most.</summary>
[ScreenOf(AppSceneType.SceneType.EventVoteChrSelect)]
public sealed class AppSceneEventVoteChrSelect() : AppScene<AppSceneEventVoteChrSelect>(TagName, ID.Event, ID.D_Event)
{
    public const string TagName = "EventVoteChrSelect";

    EventVoteChrSelectMain? m_main;

    public EventVoteChrSelectData Data { get; private set; } = null!;
    public EventVoteChrSelectTutorialSub TutorialSub { get; } = new();

    public static void SceneNext(int event_id) => AppSceneManager.Next(ScreenType.Mypage_EventVoteChrSelect, (AppSceneEventTop.EventIdKey, event_id));

    /// <summary>
    /// An argument that is missing or not an int turns into event id 0, the same id that a jump
    /// starts with.
    /// </summary>
    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        Data = new(args?.GetValueOrDefault(AppSceneEventTop.EventIdKey) as int? ?? 0);
    public override void FromBack(int enumId) => Data = new(enumId);
    public override void FromJump(ScreenType screen) => Data = new(0);

    public override IEnumerator DownloadResource()
    {
        TutorialSub.DownloadResource();
        AppBgmManager.Instance?.MusicDownload();
        SysDownload.Download(TagName, EventVoteChrSelectMain.Path, EventVoteChrSelectItemMain.Path, LessonMainDataAsset.AssetPath);
        yield return null;
    }

    public override IEnumerator Init()
    {
        bool ready = false;
        // SetUp reads the data, so the page is opened only after Refresh has called back; until
        // then the loop gives up one frame at a time.
        Data.Refresh(this, () => ready = true);
        while (!ready) yield return null;
        m_main = ScreenPage.Open<EventVoteChrSelectMain>(EventVoteChrSelectMain.Path, "", TagName, ScreenType.Mypage_Top);
        StaticMenu.Instance?.AddBack(Data.EventId);
        StaticMenu.Instance?.BgSetEvent(Data.EventId);
        m_main.SetUp(Data);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
    }

    public override void UpdateStart() => m_main?.In(() =>
    {
        m_main.Favorite.PlayVoice();
        TutorialSub.In(null, true);
    });

    public override void UnloadResource()
    {
        base.UnloadResource();
        // Remove silences the favourite and gives back its cue sheet. It is skipped when there is
        // no live page.
        if (m_main.Live() is { } main) main.Favorite.Remove();
    }
}

/// <summary>How a vote goes: by itself at the first visit, later when the player asks.</summary>
public sealed class EventVoteChrSelectTutorialSub
{
    const TutorialSubDef.ScreenType Guide = TutorialSubDef.ScreenType.YellEvent_02;
    readonly TutorialSubManager m_tutorial = new(Guide, AppSceneEventVoteChrSelect.TagName);
    bool isInit;

    public void DownloadResource() => m_tutorial.DownloadResource();

    /// <param name="send">Only when the player hasn't seen it, and then it counts as seen.</param>
    public void In(Action? finish, bool send)
    {
        // The how-to button passes false and so skips this test, which lets the player see the
        // guide again and again.
        if (send && !SysRequestTutorial.IsSub((int)Guide)) return;
        // Either the first visit or the button may come first, so whichever shows the guide first
        // prepares it, and later calls don't repeat that.
        if (!isInit) m_tutorial.Init();
        isInit = true;
        m_tutorial.In(finish, send);
    }
}
