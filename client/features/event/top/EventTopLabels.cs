using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

public sealed class EventTopLabelCurrentAndMax : CommonLabelObject
{
    public void Init(int current, int max) => SetLabel($"{current}/{max}");
}

/// <summary>What waits on stage: lessons, or a show for some minutes more.</summary>
public class EventTopLabelEvActing : CommonLabelObject
{
    protected virtual Words Countdown => Ev_Badge03;

    /// <param name="points">What the event counts.</param>
    public void SetLabelActing(string points) => SetLabel(Ev_Badge04.Text(points));

    /// <param name="ended">The time is up.</param>
    public void SetLabelDigest(DateTime end, Action ended)
    {
        string words = SysString.GetEvent(Countdown) ?? "{0}";
        TimeLeft.Show(m_label!, end, left => string.Format(words, MinutesAndSeconds(left)), ended);
    }

    /// <summary>
    /// "125:07", for shows that are open for some hours, and "20 d" for those of an encore, which stay as long as it
    /// does.
    /// </summary>
    public static string MinutesAndSeconds(TimeSpan time) =>
        time.Days > 0 ? $"{time.Days} {SysString.UnitDay}" : $"{(int)time.TotalMinutes:000}:{time.Seconds:00}";
}

/// <summary>Until when an event runs, or since when it's over.</summary>
public sealed class EventTopLabelEvLimitDate : CommonLabelObject
{
    public void Init(string event_ed_date, bool open) =>
        SetLabel((open ? Ev_Until : Ev_Ended).Text(SysRequest.StringToDate(event_ed_date)));
}

/// <summary>All points of the event so far.</summary>
public sealed class EventTopLabelEvPoint : CommonLabelObject
{
    public void Init(int event_id) =>
        SetLabel(SysString.CreateSeparatedStringOrhyphen(SysUser.GetEventPoint(event_id)));
}

/// <summary>Which episode opens next, and what it asks for.</summary>
public class EventTopLabelEvStory : CommonLabelObject
{
    public void Init(MEventObject row, int story)
    {
        long points = PointsOf(row);
        var all = SysMaster.GetStoryEventEpisodeObjectList(story) ?? [];
        // The next mark opens the first one that the player hasn't got, also when the event comes again.
        if (all.Find(static one => !IsOpened(one)) is not { } next
            || all.Find(one => one.story_open_event_point > points) is not { } mark)
        {
            SetLabel(Ev_Badge02.Text());
            return;
        }
        string name = (SysString.GetD_StoryEvent(next.event_story_episode_name_id) ?? "").Split('\n')[0];
        SetLabel(Missing(row, name, $"{mark.story_open_event_point - points:#,0}"));
    }

    /// <summary>Those that open episodes.</summary>
    protected virtual long PointsOf(MEventObject row) => SysUser.GetEventPoint(row.event_id);

    protected virtual string Missing(MEventObject row, string episode, string points) =>
        Ev_Badge01.Text(episode, points);

    /// <summary>The player may have opened an episode when the event last ran.</summary>
    static bool IsOpened(MStoryEventEpisodeObject episode) =>
        SysUser.GetStoryEventEpisodeObject(episode.event_story_id, episode.event_story_episode_id) != null;
}

/// <summary>"Level 5".</summary>
public sealed class EventTopLabelLvNum : CommonLabelObject
{
    public void SetLevel(int level) => SetLabel(Common.LevelNum.Text(level));
}

/// <summary>How much is missing: "680 scoops to go".</summary>
public sealed class EventTopLabelNextRewardPoint : CommonLabelObject
{
    /// <param name="unit">What is counted.</param>
    public void Init(long points, string unit) =>
        SetLabel(Ev_InfoSet02.Text($"{SysString.CreateSeparatedStringOrhyphen(points)} {unit}"));
}

/// <summary>The player's place, as the server has just told it.</summary>
public sealed class EventTopLabelRankingNum : CommonLabelObject
{
    public void Init() =>
        SetLabel(SysString.CreateSeparatedStringOrhyphen(
            ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body?.self_ranking
            ?? 0));
}

/// <summary>Places can still change, or they can't.</summary>
public sealed class EventTopLabelRankingTitle : CommonLabelObject
{
    public void Init(bool open) =>
        SetLabel(SysString.GetEvent(open ? Ev_CurrentRanking : Ev_FinalRanking) ?? "");
}

/// <summary>What is left of the points that can be spent.</summary>
public sealed class EventTopLabelRemainingEvPoint : CommonLabelObject
{
    public void Init(int event_id) =>
        SetLabel(SysString.CreateSeparatedStringOrhyphen(SysUser.GetRemainingEventPoint(event_id)));
}
