namespace Quorel.Server.Visits;

public sealed partial class Visit
{
    /// <summary>What a gain of experience brought: ranks, their rewards, and what opened with them.</summary>
    public sealed record Growth(int Ranks, ItemEventInfoRootObject Rewards, bool Story, bool Program, bool Spot,
        bool Friends, bool PastLast);

    public Growth GainExp(int exp)
    {
        var (ranks, lastRank) = (World.Master.m_player_rank!, World.Master.m_player_rank!.Length);
        var (before, friends) = (Status.player_rank, World.Rank(Status.player_rank).friend_max);
        long expPerRound = ranks[^1].exp - ranks[^2].exp,
            roundsBefore = Status.player_exp >= ranks[^1].exp ? (Status.player_exp - ranks[^1].exp) / expPerRound : 0;
        Status.player_exp += exp;
        while (Status.player_rank < lastRank && Status.player_exp >= ranks[Status.player_rank].exp)
            Status.player_rank++;

        var rewards = new List<ItemEventInfoObject>();
        for (int rank = before + 1; rank <= Status.player_rank; rank++)
            rewards.AddRange((World.Reward(Occasion.Rank, rank) ?? World.Reward(Occasion.Rank))!.item_event_info!);
        // behind the last rank every further step of its size counts as one
        long rounds = Status.player_exp >= ranks[^1].exp
            ? (Status.player_exp - ranks[^1].exp) / expPerRound - roundsBefore
            : 0;
        for (; rounds > 0; rounds--) rewards.AddRange(World.Reward(Occasion.RankPastLast)!.item_event_info!);

        int gained = Status.player_rank - before;
        if (gained > 0)
        {
            (Status.lp, Status.lp_next_recovery_time) = (Math.Max(Status.lp, LpMax), 0);
            RecordHighest(Deed.Rank, Status.player_rank);
        }
        var (story, program, spot) = gained > 0 ? OpenUnlocked() : default;
        return new(gained, Give(MergeRewards(rewards), PresentText("rank")), story, program, spot,
            World.Rank(Status.player_rank).friend_max > friends && gained > 0, gained == 0 && rewards.Count > 0);
    }

    /// <summary>Opens everything that the player's rank and the calendar allow.</summary>
    public (bool Story, bool Program, bool Spot) OpenUnlocked()
    {
        bool story = false, program = false, spot = false;
        foreach (var act in World.TablesAt(Now).m_program!
            .Where(act => act.show_flag == 1 && act.program_open_rank <= Status.player_rank))
            // The play of an event comes with its day, not with a rank, so it isn't told.
            program |= Rows.AddIfMissing(ref User.u_program, row => row.program_id == act.program_id,
                () => new() { program_id = act.program_id, new_flag = 1 })
                && act.program_type <= (int)Sys.ProgramType.Week;
        foreach (var place in World.Master.m_workspot!.Where(place => place.spot_open_rank <= Status.player_rank))
            spot |= Rows.AddIfMissing(ref User.u_workspot, row => row.workspot_id == place.workspot_id,
                () => new() { workarea_id = place.workarea_id, workspot_id = place.workspot_id, new_flag = 1 });
        foreach (var chapter in World.Master.m_story_act!)
            if (chapter.act_id == 1 || World.Master.m_story_open!
                .Any(open => open.act_id == chapter.act_id && open.story_open_rank <= Status.player_rank))
                story |= OpenEpisode(chapter.act_id, 1);
        // the first place of an outing is open from the beginning
        foreach (var outing in World.Master.m_event!
            .Where(one => one.event_type == (int)Sys.EventType.Outing && IsRunning(one)))
            Rows.AddIfMissing(ref User.u_event_outing_spot, row => row.event_id == outing.event_id,
                () => new() { event_id = outing.event_id, spot_id = 1, open_flag = 1 });
        OpenFreeOutings();
        return (story, program, spot);
    }

    /// <summary>Adds up rewards of the same thing. Those for different marks of an event stay apart.</summary>
    public static IEnumerable<ItemEventInfoObject> MergeRewards(IEnumerable<ItemEventInfoObject> rewards) =>
        rewards.GroupBy(reward => (reward.type, reward.option_id, reward.option2_id, reward.min_event_point))
            .Select(same => new ItemEventInfoObject
            {
                type = same.Key.type, option_id = same.Key.option_id, option2_id = same.Key.option2_id,
                min_event_point = same.Key.min_event_point, num = same.Sum(reward => reward.num)
            });
}
