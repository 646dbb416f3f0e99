using Quorel.Features.Departures;

namespace Quorel.Features.Event.Top;

/// <summary>A button that leads to the lessons of the event's play, or straight to a show that is open.</summary>
public class EventTopButtonEvActing : CommonButton
{
    int m_programId;

    public void Init(int programId) => m_programId = programId;

    public void SetMoveToActing() =>
        SetDelegate(_ => AppSceneEventTop.PlayIfOpen(() => ActingUtil.RequestSelectProgram(m_programId,
            static program => AppSceneEventTop.Instance?.OnEndScene(() => AppSceneManager.Next(
                ScreenType.Acting_Event, ("program_id", program))))));

    /// <summary>Lets the button open the casting screen of a show at once, not the page of the play.</summary>
    public void SetMoveToDigest(int performanceId) =>
        SetDelegate(_ => AppSceneEventTop.Instance!.OnEndScene(() => moveToDigest(m_programId, performanceId)));

    protected virtual void moveToDigest(int programId, int performance_id) =>
        ActingUtil.Next_Acting_Digest_Top(programId, performance_id);
}

public sealed class EventTopButtonEvStory : CommonButton
{
    public void Init(int story) =>
        SetDelegate(_ => AppSceneEventTop.Leave(ScreenType.Story_Event_Story, ("storyId", story)));
}

/// <summary>A button that opens the help pages about this kind of event again.</summary>
public sealed class EventTopButtonHowTo : CommonButton
{
    public void Init(EventTopSubTutorial subTutorial) => SetDelegate(_ => subTutorial.In());
}

/// <summary>A button that tells more about the next reward, or that all rewards have been reached.</summary>
public class EventTopButtonNextReward : CommonButton
{
    protected static EventTopDialogManager Dialogs => EventTopDialogManager.Instance;

    public void SetShowNextReward(MEventObject row, long points, ItemEventInfoObject item)
    {
        EnableCollider(true);
        SetDelegate(_ => showNextReward(row, points, item));
    }

    /// <param name="pointsForLastReward">The points for the last reward that the player can get only once. After it a
    /// few rewards repeat.</param>
    public void SetShowAllRewardGot(MEventObject row, int pointsForLastReward) =>
        SetDelegate(_ => showAllRewardGot(row, pointsForLastReward, row.loop_interval_point ?? 0));

    protected virtual void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialog(points, item);

    protected virtual void showAllRewardGot(MEventObject row, int pointsForLastReward, int pointsPerFurtherReward) =>
        Dialogs.InAllRewardGotDialog(pointsForLastReward, pointsPerFurtherReward);
}

/// <summary>A button that leads to another screen of the event.</summary>
public abstract class EventTopButtonWay(ScreenType screen) : CommonButton
{
    public void Init(int event_id) =>
        SetDelegate(_ => AppSceneEventTop.Leave(screen, (AppSceneEventTop.EventIdKey, event_id)));
}

public sealed class EventTopButtonRanking() : EventTopButtonWay(ScreenType.Mypage_EventRanking);

/// <summary>A button that opens the list of all rewards of an event, for points and for places.</summary>
public class EventTopButtonRewardList : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => showRewardList(EventTopDialogManager.Instance, event_id));

    protected virtual void showRewardList(EventTopDialogManager dialogs, int event_id) =>
        dialogs.InRewardListDialogWithRank(event_id, RewardTab.Point);
}
