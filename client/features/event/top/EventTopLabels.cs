using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

public sealed class EventTopLabelCurrentAndMax : CommonLabelObject
{
    public void Init(int value, int maxValue) => SetLabel($"{value}/{maxValue}");
}

/// <summary>Tells what the event's play has now: lessons, or a show that is open for some minutes more.</summary>
public class EventTopLabelEvActing : CommonLabelObject
{
    protected virtual Words Countdown => Ev_Badge03;

    /// <param name="points">The name of the event's points.</param>
    public void SetLabelActing(string points) => SetLabel(Ev_Badge04.Text(points));

    public void SetLabelDigest(DateTime end, Action onEnded)
    {
        string format = SysString.GetEvent(Countdown) ?? "{0}";
        TimeLeft.Show(m_label!, end, timeLeft => string.Format(format, FormatTimeLeft(timeLeft)), onEnded);
    }

    /// <summary>
    /// The time that is left: "125:07" for shows that are open for some hours, "20 d" for those of an encore, which are
    /// open as long as the encore.
    /// </summary>
    public static string FormatTimeLeft(TimeSpan time) =>
        time.Days > 0 ? $"{time.Days} {SysString.UnitDay}" : $"{(int)time.TotalMinutes:000}:{time.Seconds:00}";
}

/// <summary>A label that says until when an event runs, or since when it is over.</summary>
public sealed class EventTopLabelEvLimitDate : CommonLabelObject
{
    public void Init(string event_ed_date, bool isOpen) =>
        SetLabel((isOpen ? Ev_Until : Ev_Ended).Text(SysRequest.StringToDate(event_ed_date)));
}

/// <summary>A label with all points that the player has earned in the event.</summary>
public sealed class EventTopLabelEvPoint : CommonLabelObject
{
    public void Init(int event_id) =>
        SetLabel(SysString.CreateSeparatedStringOrhyphen(SysUser.GetEventPoint(event_id)));
}

/// <summary>Tells which episode of the event's story opens next, and how many points are missing.</summary>
public class EventTopLabelEvStory : CommonLabelObject
{
    public void Init(MEventObject row, int story)
    {
        long ownPoints = PointsOf(row);
        var episodes = SysMaster.GetStoryEventEpisodeObjectList(story) ?? [];
        // When the player reaches the next threshold of points, the first missing episode opens, also when the event
        // runs again.
        var nextEpisode = episodes.Find(static one => !IsOpened(one));
        var nextThreshold = episodes.Find(one => one.story_open_event_point > ownPoints);
        if (nextEpisode == null || nextThreshold == null)
        {
            SetLabel(Ev_Badge02.Text());
            return;
        }
        string name = (SysString.GetD_StoryEvent(nextEpisode.event_story_episode_name_id) ?? "").Split('\n')[0];
        SetLabel(GetMissingText(row, name, $"{nextThreshold.story_open_event_point - ownPoints:#,0}"));
    }

    /// <summary>The points that the player has collected, and that open one episode after another.</summary>
    protected virtual long PointsOf(MEventObject row) => SysUser.GetEventPoint(row.event_id);

    protected virtual string GetMissingText(MEventObject row, string episode, string points) =>
        Ev_Badge01.Text(episode, points);

    /// <summary>Whether the player has the episode, perhaps from an earlier run of the event.</summary>
    static bool IsOpened(MStoryEventEpisodeObject episode) =>
        SysUser.GetStoryEventEpisodeObject(episode.event_story_id, episode.event_story_episode_id) != null;
}

/// <summary>A label with a level, such as "Level 5".</summary>
public sealed class EventTopLabelLvNum : CommonLabelObject
{
    public void SetLevel(int level) => SetLabel(Common.LevelNum.Text(level));
}

/// <summary>A label that says how many points are missing to the next reward, such as "680 scoops to go".</summary>
public sealed class EventTopLabelNextRewardPoint : CommonLabelObject
{
    /// <param name="unit">The name of the points.</param>
    public void Init(long points, string unit) =>
        SetLabel(Ev_InfoSet02.Text($"{SysString.CreateSeparatedStringOrhyphen(points)} {unit}"));
}

/// <summary>A label with the player's place, as the server has just told it.</summary>
public sealed class EventTopLabelRankingNum : CommonLabelObject
{
    public void Init() =>
        SetLabel(SysString.CreateSeparatedStringOrhyphen(
            ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body?.self_ranking ?? 0));
}

/// <summary>The title of the ranking, which tells whether the places are final.</summary>
public sealed class EventTopLabelRankingTitle : CommonLabelObject
{
    public void Init(bool isOpen) =>
        SetLabel(SysString.GetEvent(isOpen ? Ev_CurrentRanking : Ev_FinalRanking) ?? "");
}

/// <summary>A label with the event points that are left to spend.</summary>
public sealed class EventTopLabelRemainingEvPoint : CommonLabelObject
{
    public void Init(int event_id) =>
        SetLabel(SysString.CreateSeparatedStringOrhyphen(SysUser.GetRemainingEventPoint(event_id)));
}
