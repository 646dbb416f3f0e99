namespace Quorel.Server.Visits;

/// <summary>The rules of missions, one for all lists.</summary>
public sealed partial class Visit
{
    void CountMissions(MissionList list, Deed deed, Func<long, long> update, int program)
    {
        var open = list.Missions(World.Master)
            .Where(mission => World.IsAvailable(list.Table, mission.Id, Now)).ToList();
        foreach (var mission in open.Where(mission => list.Deeds.ElementAtOrDefault(mission.Type - 1) == deed
            && (mission.Program == 0 || mission.Program == program)))
            UpdateProgress(mission, update, mission.Most ?? 1);
        foreach (var whole in open.Where(mission => mission.Type == list.WholeList))
            UpdateProgress(whole, _ => list.ProgressOf(User).Count(own => own.IsDone
                && open.Exists(mission => mission.Id == own.Id)), open.Count - 1);

        void UpdateProgress(Mission mission, Func<long, long> update, int targetCount)
        {
            var own = list.ProgressOf(User, mission.Id);
            if (own.IsDone) return;
            own.Count = (int)Math.Min(update(own.Count), targetCount);
            own.IsDone = own.Count >= targetCount;
            if (own.IsDone) list.News(Announce) = mission.Id;
        }
    }

    /// <summary>Rewards for missions that are done go to the presents, once.</summary>
    /// <param name="label">The source of the text on the presents, when it isn't the list's own.</param>
    public ItemEventInfoRootObject PayMissions(MissionList list, Func<int, bool> which, string? label = null)
    {
        var done = list.ProgressOf(User)
            .Where(own => own is { IsDone: true, IsReceived: false } && which(own.Id)).ToList();
        foreach (var own in done) own.IsReceived = true;
        // Otherwise the home page would say that this reward waits.
        if (list.News(Announce) is { } last && which(last)) list.News(Announce) = null;
        return Give(from own in done
                    join mission in list.Missions(World.Master) on own.Id equals mission.Id
                    from thing in mission.Reward.item_event_info!
                    select thing, PresentText(label ?? list.Label), asPresent: true);
    }

    /// <summary>Removes missions whose time is over. Rewards that the player hasn't fetched come as presents.</summary>
    void EndMissions(MissionList list, Func<int, bool> which)
    {
        PayMissions(list, which);
        list.Remove(User, which);
    }
}
