namespace Quorel.Features.Lesson;

/// <summary>
/// Remembers the player's points for some events before a lesson, to tell afterwards what was gained.
/// </summary>
public sealed class EventPoints(params MEventObject?[] events)
{
    readonly (MEventObject Event, long Points)[] m_before =
        [.. events.OfType<MEventObject>().Select(static one => (one, SysUser.GetEventPoint(one.event_id)))];

    /// <summary>The points gained since, for each event that has gained any: "+20 scoops".</summary>
    public IEnumerable<string> GainTexts => m_before
        .Select(static one => (one.Event, More: SysUser.GetEventPoint(one.Event.event_id) - one.Points))
        .Where(static one => one.More > 0).Select(static one => $"+{PointsText(one.Event, one.More)}");

    /// <summary>
    /// Returns the names of the finds and, in a line for each, the rewards of events: "For 1,500 scoops, in Presents:
    /// Pearls".
    /// </summary>
    /// <param name="given">The rewards that the event points have reached.</param>
    public string RewardNames(LessonFind[] found, ItemEventInfoObject[] given) =>
        string.Join('\n', [LessonFind.NamesIn(found), .. given.Select(reward =>
            (UIDialogEventPtReward.GoesToPresents(reward) ? Lsm_ForPoints_Presents : Lsm_ForPoints).Text(
                PointsText(Array.Find(m_before, one => one.Event.event_id == reward.option2_id).Event,
                    reward.min_event_point),
                SysString.GetRewardItem(reward.type, reward.option_id, SysString.CardNameType.Default,
                    SysString.TitleNameType.OneLine)))]).Trim();

    static string PointsText(MEventObject? one, long points) =>
        $"{SysString.CreateSeparatedString(points)} {SysString.GetEventPointName(one?.event_point_name_id, points)}";
}
