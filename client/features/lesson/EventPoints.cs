namespace Quorel.Features.Lesson;

/// <summary>
/// Remembers the player's points for some events before a lesson, to tell afterwards what was gained.
/// </summary>
public sealed class EventPoints(params MEventObject?[] events)
{
    readonly (MEventObject Event, long Points)[] m_pointsBefore =
        [.. events.OfType<MEventObject>().Select(static one => (one, SysUser.GetEventPoint(one.event_id)))];

    /// <summary>The points gained since, for each event that has gained any: "+20 scoops".</summary>
    public IEnumerable<string> GainTexts => m_pointsBefore
        .Select(static one => (one.Event, More: SysUser.GetEventPoint(one.Event.event_id) - one.Points))
        .Where(static one => one.More > 0).Select(static one => $"+{PointsText(one.Event, one.More)}");

    /// <summary>
    /// Returns the names of the finds and, in a line for each, the rewards of events: "For 1,500 scoops, in Presents:
    /// Pearls".
    /// </summary>
    /// <param name="eventRewards">The rewards that the event points have reached.</param>
    public string RewardNames(LessonFind[] finds, ItemEventInfoObject[] eventRewards) =>
        string.Join('\n', [LessonFind.NamesIn(finds), .. eventRewards.Select(reward =>
            (UIDialogEventPtReward.GoesToPresents(reward) ? Lsm_ForPoints_Presents : Lsm_ForPoints).Text(
                PointsText(Array.Find(m_pointsBefore, one => one.Event.event_id == reward.option2_id).Event,
                    reward.min_event_point),
                SysString.GetRewardItem(reward.type, reward.option_id, SysString.CardNameType.Default,
                    SysString.TitleNameType.OneLine)))]).Trim();

    static string PointsText(MEventObject? eventRow, long points) =>
        $"{SysString.CreateSeparatedString(points)} {SysString.GetEventPointName(eventRow?.event_point_name_id, points)}";
}
