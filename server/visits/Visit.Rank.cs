namespace Quorel.Server.Visits;

public sealed partial class Visit
{
    /// <summary>What a gain of experience brought: ranks, their rewards, and what opened with them.</summary>
    public sealed record RankGain(int GainedRankCount, ItemEventInfoRootObject Rewards, bool OpensStory,
        bool OpensProgram, bool OpensShiftPlace, bool RaisesFriendLimit, bool IsPastLastRank);

    public RankGain GainExp(int exp)
    {
        var ranks = World.Master.m_player_rank!;
        var lastRank = World.Master.m_player_rank!.Length;
        var oldRank = Status.player_rank;
        var oldFriendLimit = World.Rank(Status.player_rank).friend_max;
        long earlierExtraRewards = CountExtraRewards();
        Status.player_exp += exp;
        while (Status.player_rank < lastRank && Status.player_exp >= ranks[Status.player_rank].exp)
            Status.player_rank++;

        var rewards = new List<ItemEventInfoObject>();
        for (int rank = oldRank + 1; rank <= Status.player_rank; rank++)
            rewards.AddRange((World.Reward(Occasion.Rank, rank) ?? World.Reward(Occasion.Rank))!.item_event_info!);
        for (long i = earlierExtraRewards; i < CountExtraRewards(); i++)
            rewards.AddRange(World.Reward(Occasion.RankPastLast)!.item_event_info!);

        int gainedRanks = Status.player_rank - oldRank;
        if (gainedRanks > 0)
        {
            Status.lp = Math.Max(Status.lp, LpMax);
            Status.lp_next_recovery_time = 0;
            RecordHighest(Deed.Rank, Status.player_rank);
        }
        var (opensStory, opensProgram, opensShiftPlace) = gainedRanks > 0 ? OpenEverythingAllowed() : default;
        bool raisesFriendLimit = gainedRanks > 0 && World.Rank(Status.player_rank).friend_max > oldFriendLimit;
        bool isPastLastRank = gainedRanks == 0 && rewards.Count > 0; // only there a reward comes without a rank
        return new(gainedRanks, Give(MergeRewards(rewards), PresentText("rank")),
            opensStory, opensProgram, opensShiftPlace, raisesFriendLimit, isPastLastRank);

        // Past the last rank, each further gain of as much experience as that rank took is rewarded like a rank.
        long CountExtraRewards()
        {
            long expPerExtraReward = ranks[^1].exp - ranks[^2].exp;
            return Math.Max(0, Status.player_exp - ranks[^1].exp) / expPerExtraReward;
        }
    }

    /// <summary>Opens everything that the player's rank and the calendar allow.</summary>
    public (bool Story, bool Program, bool Spot) OpenEverythingAllowed()
    {
        bool opensStory = false;
        bool opensProgram = false;
        bool opensShiftPlace = false;
        foreach (var play in World.TablesAt(Now).m_program!
            .Where(play => play.show_flag == 1 && play.program_open_rank <= Status.player_rank))
            // The play of an event opens with its event, not with a rank, so it isn't reported as opened.
            opensProgram |= Rows.AddIfMissing(ref User.u_program, row => row.program_id == play.program_id,
                () => new() { program_id = play.program_id, new_flag = 1 })
                && play.program_type <= (int)Sys.ProgramType.Week;
        foreach (var place in World.Master.m_workspot!.Where(place => place.spot_open_rank <= Status.player_rank))
            opensShiftPlace |= Rows.AddIfMissing(ref User.u_workspot, row => row.workspot_id == place.workspot_id,
                () => new() { workarea_id = place.workarea_id, workspot_id = place.workspot_id, new_flag = 1 });
        foreach (var act in World.Master.m_story_act!)
            if (act.act_id == 1 || World.Master.m_story_open!
                .Any(open => open.act_id == act.act_id && open.story_open_rank <= Status.player_rank))
                opensStory |= TryOpenEpisode(act.act_id, episode: 1);
        // The first place of an outing is open from the beginning.
        foreach (var outing in World.Master.m_event!
            .Where(row => row.event_type == (int)Sys.EventType.Outing && IsRunning(row)))
            Rows.AddIfMissing(ref User.u_event_outing_spot, row => row.event_id == outing.event_id,
                () => new() { event_id = outing.event_id, spot_id = 1, open_flag = 1 });
        OpenOutingsToAnySpot();
        return (opensStory, opensProgram, opensShiftPlace);
    }

    /// <summary>Adds up rewards of the same thing. Rewards for different numbers of event points stay apart.</summary>
    public static IEnumerable<ItemEventInfoObject> MergeRewards(IEnumerable<ItemEventInfoObject> rewards) =>
        rewards.GroupBy(reward => (reward.type, reward.option_id, reward.option2_id, reward.min_event_point))
            .Select(group => new ItemEventInfoObject
            {
                type = group.Key.type, option_id = group.Key.option_id, option2_id = group.Key.option2_id,
                min_event_point = group.Key.min_event_point, num = group.Sum(reward => reward.num)
            });
}
