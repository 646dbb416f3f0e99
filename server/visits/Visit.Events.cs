namespace Quorel.Server.Visits;

public sealed partial class Visit
{
    public bool IsRunning(MEventObject eventRow) => HasCome(eventRow.pre_op_date) && !HasCome(eventRow.event_ed_date);

    /// <summary>Whether the event is over, and the player hasn't been given his place yet.</summary>
    bool HasJustEnded(MEventObject eventRow) =>
        HasCome(eventRow.event_ed_date)
            && Player.Notes.ended_events?.Any(endedEvent => endedEvent.id == eventRow.event_id) != true;

    /// <summary>
    /// Whether a play is on today: plays with weekdays have one day, or the weekend; plays of events end with their
    /// event.
    /// </summary>
    public bool IsOnToday(MProgramObject program)
    {
        if (program.week_bit != 0 && !ShowRules.IsOnToday(program.week_bit, Now)) return false;
        return program.program_type <= (int)Sys.ProgramType.Week
            || World.Master.m_event!.Any(row => row.program_id == program.program_id && IsRunning(row));
    }

    /// <summary>Keeps what the chosen encore has given, before another one takes its place.</summary>
    public void RememberEncore()
    {
        if (World.Master.m_event_revival!.FirstOrDefault(row => row.event_id == User.u_event_revival_select?.event_id)
            is not { } encore)
            return;
        long points = User.u_event?.FirstOrDefault(row => row.event_id == encore.event_id)?.event_point ?? 0;
        Rows.GetOrAdd(ref User.u_original_event, row => row.original_event_id == encore.original_event_id,
            () => new() { original_event_id = encore.original_event_id }).join_flag = 1;
        foreach (var pointReward in World.Master.m_event_point_reward!
            .Where(pointReward => pointReward.event_id == encore.event_id && pointReward.min_event_point <= points
                && !WasGivenBefore(pointReward)))
            Rows.Add(ref User.u_original_event_point_reward,
                new()
                {
                    original_event_id = encore.original_event_id, spot_id = pointReward.spot_id,
                    event_point_reward_id = pointReward.event_point_reward_id
                });
    }

    /// <summary>
    /// Marks the chosen encore as done when its last reward is reached, so that another can be chosen. While one of its
    /// shows is open it isn't done: the board hides the shows of an encore that is.
    /// </summary>
    public void UpdateEncore()
    {
        if (User.u_event_revival_select is not { selected_flag: 1 } encore
            || World.Master.m_event!.FirstOrDefault(row => row.event_id == encore.event_id) is not { } eventRow) return;
        long lastRewardPoints = World.Master.m_event_point_reward!
            .Where(pointReward => pointReward.event_id == eventRow.event_id)
            .Max(static pointReward => pointReward.min_event_point);
        bool isReached =
            User.u_event?.Any(row => row.event_id == eventRow.event_id && row.event_point >= lastRewardPoints) == true;
        bool hasOpenShow = User.u_program_performance?.Any(row => row.program_id == eventRow.program_id
            && IsShowOpen(row.showing_flag, row.performance_limited_date)) == true;
        encore.clear_flag = isReached && !hasOpenShow ? 1 : 0;
        // A show's time may have run out in a call whose answer can't carry the table of the chosen encore.
        Player.SendTable(nameof(User.u_event_revival_select));
    }

    /// <summary>Whether an encore gave this reward before. It does so once, however often it is chosen.</summary>
    bool WasGivenBefore(MEventPointRewardObject pointReward) =>
        World.Master.m_event_revival!.FirstOrDefault(row => row.event_id == pointReward.event_id) is { } encore
            && User.u_original_event_point_reward?.Any(row => (row.original_event_id, row.event_point_reward_id)
                == (encore.original_event_id, pointReward.event_point_reward_id)) == true;

    /// <summary>
    /// Adds points and gives the rewards between the old sum and the new one, as presents. The result lists the
    /// rewards, each with the points that earn it; null when there are none.
    /// </summary>
    /// <param name="spot">The spot of an outing, which has points and rewards of its own; 0 for other events.</param>
    public ItemEventInfoRootObject? GainEventPoints(MEventObject eventRow, int points, int spot = 0)
    {
        var playerEvent = Rows.GetOrAdd(ref User.u_event, row => row.event_id == eventRow.event_id,
            () => new() { event_id = eventRow.event_id });
        playerEvent.event_point += points;
        playerEvent.remaining_event_point = (playerEvent.remaining_event_point ?? 0) + points;
        var pointRewards = World.Master.m_event_point_reward!
            .Where(row => (row.event_id, row.spot_id) == (eventRow.event_id, spot)).ToList();
        long pointsNow = playerEvent.event_point;
        if (spot > 0)
        {
            var outingSpot = Rows.GetOrAdd(ref User.u_event_outing_spot,
                row => (row.event_id, row.spot_id) == (eventRow.event_id, spot),
                () => new() { event_id = eventRow.event_id, spot_id = spot, open_flag = 1 });
            pointsNow = outingSpot.event_point += points;
            // The last reward opens the next spot, as a good outing does.
            if (pointsNow >= pointRewards[^1].min_event_point) outingSpot.clear_flag = 1;
        }
        long pointsBefore = pointsNow - points;

        var givenRewards = new List<ItemEventInfoObject>();
        foreach (var pointReward in pointRewards.Where(pointReward => pointsBefore < pointReward.min_event_point
            && pointReward.min_event_point <= pointsNow && !WasGivenBefore(pointReward)))
            AddReward(pointReward.reward!, pointReward.min_event_point);

        UpdateEncore();

        // Past the points of the last single reward, a few rewards come again and again, in turn.
        var loopRewards = World.Master.m_event_point_loop_reward!
            .Where(row => (row.event_id, row.spot_id) == (eventRow.event_id, spot)).ToList();
        if (pointRewards.Count > 0)
            foreach (var (requiredPoints, roundIndex) in LoopRewards.ListReached(pointsBefore, pointsNow,
                pointRewards[^1].min_event_point, eventRow.loop_interval_point ?? 0, loopRewards.Count))
                AddReward(loopRewards[roundIndex].reward!, requiredPoints);
        return givenRewards.Count == 0 ? null : new() { item_event_info = [.. givenRewards] };

        void AddReward(ItemEventInfoRootObject reward, int requiredPoints)
        {
            foreach (var item in reward.item_event_info!)
            {
                var eventItem = ReplaceIfOwned(new()
                {
                    type = item.type, num = item.num,
                    option_id = item.type == (int)ItemType.EventStory ? eventRow.event_story_id : item.option_id,
                    option2_id = eventRow.event_id, // a lesson may count for two events at once
                    min_event_point = requiredPoints
                });
                // Episodes of the event's story are given at once, and so are camp tickets, which are of use only
                // until the event ends. All other rewards go to the presents.
                bool comesAsPresent = (ItemType)eventItem.type
                    is not (ItemType.EventStory or ItemType.TrainingCardTicket);
                givenRewards.AddRange(Give(
                    [eventItem], PresentText("event_points"), asPresent: comesAsPresent).item_event_info!);
            }
        }
    }
}
