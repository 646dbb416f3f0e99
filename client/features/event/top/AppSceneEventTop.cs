using Quorel.Features.Departures;
using Quorel.Features.Vote;
using static Quorel.Text.FixedStringAppCategory;

namespace Quorel.Features.Event.Top;

/// <summary>The page of one event. What it shows depends on the event's kind, which has a sub-scene.</summary>
[ScreenOf(AppSceneType.SceneType.EventTop), ScreenOf(AppSceneType.SceneType.EventTopCamp)]
public sealed class AppSceneEventTop()
    : AppScene<AppSceneEventTop>(TagName, ID.Event, ID.D_Event, ID.D_Program, ID.D_StoryEvent, ID.D_EventPointName,
        ID.D_Performance, ID.Acting, ID.Mypage)
{
    public static readonly Tag TagName = new("EventTop");
    public const string EventIdKey = "event_id";

    SubSceneEventTopBase? m_subScene;

    /// <summary>Returns the screen that shows an event. Camps have a screen of their own.</summary>
    public static ScreenType ScreenFor(int event_id) =>
        SysMaster.GetEventObjectPassEventId(event_id)?.event_type == (int)Sys.EventType.Camp
            ? ScreenType.Mypage_EventTopCamp
            : ScreenType.Mypage_EventTop;

    public static void SceneNext(int event_id) => AppSceneManager.Next(ScreenFor(event_id), (EventIdKey, event_id));

    /// <summary>Moves the page out, then opens another screen.</summary>
    public static void Leave(ScreenType screen, params (string Key, object? Value)[] args) =>
        Instance!.OnEndScene(() => AppSceneManager.Next(screen, args));

    /// <summary>
    /// Runs <paramref name="play"/>, or tells a new player what must be done before playing in events.
    /// </summary>
    public static void PlayIfOpen(Action play)
    {
        if (!ActingUtil.IsRookie) play();
        else
            ActingDialogManager.InConditionEventDialog(static () => Leave(ScreenType.Mypage_Mission_Rookie), TagName);
    }

    /// <summary>Updates the page when the player's rank has gone up in a dialog over it.</summary>
    public static void Refresh() => Instance?.OnRefresh();

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        setInitData(args?.GetValueOrDefault(EventIdKey) as int? ?? 0);
    public override void FromJump(ScreenType screen) => setInitData(event_id: 0);
    public override void FromBack(int shownId) => setInitData(shownId);

    /// <summary>
    /// The event that links open when they name none: the newest, unless it is a small one beside others. Between two
    /// events it is the last one.
    /// </summary>
    static int CurrentEventId =>
        (SysMaster.Instance.m_event ?? []).Where(static row => !Sys.IsRevivalEvent(row.event_type))
            .OrderBy(static row => row.event_ed_flag).ThenBy(static row => row.event_type == (int)Sys.EventType.Petit)
            .ThenByDescending(static row => row.pre_op_date, StringComparer.Ordinal).FirstOrDefault()?.event_id ?? 0;

    void setInitData(int event_id)
    {
        if (event_id == 0) event_id = CurrentEventId;
        StaticMenu.Instance?.BgSetEvent(event_id);
        m_subScene = SubSceneEventTopBase.CreateSubScene(event_id);
    }

    public override IEnumerator DownloadResource() =>
        m_subScene?.OnDownloadResource() ?? Array.Empty<object>().GetEnumerator();

    public override IEnumerator Init()
    {
        // The bar below the pages of a vote doesn't belong to other events.
        if (m_subScene is not SubSceneEventTopVote) EventStaticMenu.Instance.LiveOrNull()?.UnloadResource();
        if (m_subScene != null) return m_subScene.OnInit();
        // The news may lead here as soon as an event has begun, but the game gets the event's tables only when the
        // player signs in again.
        DialogNetworkError.OpenTop(enStatusCode.GetNewRevision);
        return Array.Empty<object>().GetEnumerator();
    }

    public override void UpdateStart() => m_subScene?.OnUpdateStart();

    protected override void onAwake() => EventTopDialogManager.DeleteInstance();

    public override void UnloadResource()
    {
        EventTopDialogManager.DeleteInstance();
        base.UnloadResource();
        m_subScene?.OnUnloadResource();
    }

    /// <summary>Moves the page out, then runs <paramref name="finishDel"/>.</summary>
    public void OnEndScene(Action finishDel)
    {
        if (m_subScene != null) m_subScene.OnEndScene(finishDel);
        else finishDel();
    }

    public void OnRefresh() => m_subScene?.OnRefresh();
}
