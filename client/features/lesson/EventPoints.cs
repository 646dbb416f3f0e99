namespace Quorel.Features.Lesson;

/// <summary>
/// Remembers the player's points for some events before a lesson, to tell afterwards what was gained.
/// </summary>
public sealed class EventPoints(params MEventObject?[] events)
{
    readonly (MEventObject Event, long Points)[] m_pointsBefore =
        [.. events.OfType<MEventObject>().Select(static one => (one, SysUser.GetEventPoint(one.event_id)))];

    /// <summary>The points gained since the lesson began, for each event that has gained any: "+20 scoops".</summary>
    public IEnumerable<string> GainTexts => m_pointsBefore
        .Select(static before => (before.Event, Gain: SysUser.GetEventPoint(before.Event.event_id) - before.Points))
        .Where(static row => row.Gain > 0).Select(static row => $"+{PointsText(row.Event, row.Gain)}");

    /// <summary>
    /// Returns the names of the finds and, in a line for each, the rewards of events: "For 1,500 scoops, in Presents:
    /// Pearls".
    /// </summary>
    /// <param name="eventRewards">The rewards that the event points have reached.</param>
    public string RewardNames(LessonFind[] finds, ItemEventInfoObject[] eventRewards) =>
        string.Join('\n', [LessonFind.NamesIn(finds), .. eventRewards.Select(DescribeReward)]).Trim();

    string DescribeReward(ItemEventInfoObject reward)
    {
        var rewardingEvent = Array.Find(m_pointsBefore, before => before.Event.event_id == reward.option2_id).Event;
        string rewardName = SysString.GetRewardItem(reward.type, reward.option_id,
            SysString.CardNameType.Default, SysString.TitleNameType.OneLine);
        return (UIDialogEventPtReward.GoesToPresents(reward) ? Lsm_ForPoints_Presents : Lsm_ForPoints)
            .Text(PointsText(rewardingEvent, reward.min_event_point), rewardName);
    }

    static string PointsText(MEventObject? eventRow, long points) =>
        SysString.CreateSeparatedString(points) + " "
            + SysString.GetEventPointName(eventRow?.event_point_name_id, points);
}
