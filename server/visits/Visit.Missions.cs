namespace Quorel.Server.Visits;

/// <summary>Counts and pays missions, by the same rules for all lists of missions.</summary>
public sealed partial class Visit
{
    void CountMissions(MissionList missionList, Deed deed, Func<long, long> update, int program)
    {
        var openMissions = missionList.Missions(World.Master)
            .Where(mission => World.IsAvailable(missionList.Table, mission.Id, Now)).ToList();
        foreach (var mission in openMissions.Where(CountsDeed))
            UpdateProgress(mission, update, mission.RequiredCount ?? 1);
        foreach (var wholeListMission in openMissions.Where(mission =>
            mission.Type == missionList.WholeListMissionType))
            UpdateProgress(wholeListMission, _ => CountDoneMissions(), openMissions.Count - 1);

        bool CountsDeed(Mission mission)
        {
            var deedOfMission = missionList.Deeds.ElementAtOrDefault(mission.Type - 1); // types count from one
            return deedOfMission == deed && (mission.Program == 0 || mission.Program == program);
        }

        int CountDoneMissions() => missionList.ProgressOf(User)
            .Count(progress => progress.IsDone && openMissions.Exists(mission => mission.Id == progress.Id));

        void UpdateProgress(Mission mission, Func<long, long> update, int targetCount)
        {
            var progress = missionList.ProgressOf(User, mission.Id);
            if (progress.IsDone) return;
            progress.Count = (int)Math.Min(update(progress.Count), targetCount);
            progress.IsDone = progress.Count >= targetCount;
            if (progress.IsDone) missionList.AnnouncementField(Announcements) = mission.Id;
        }
    }

    /// <summary>Rewards for missions that are done go to the presents, once.</summary>
    /// <param name="textSource">The source of the text on the presents, when it isn't the list's own.</param>
    public ItemEventInfoRootObject PayMissions(MissionList missionList, Func<int, bool> isWanted,
        string? textSource = null)
    {
        var doneMissions = missionList.ProgressOf(User)
            .Where(progress => progress is { IsDone: true, IsReceived: false } && isWanted(progress.Id)).ToList();
        foreach (var progress in doneMissions) progress.IsReceived = true;
        // The home page must not announce the reward of a mission that the player has already received.
        if (missionList.AnnouncementField(Announcements) is { } lastId && isWanted(lastId))
            missionList.AnnouncementField(Announcements) = null;
        return Give(from progress in doneMissions
                    join mission in missionList.Missions(World.Master) on progress.Id equals mission.Id
                    from item in mission.Reward.item_event_info!
                    select item, PresentText(textSource ?? missionList.TextSource), asPresent: true);
    }

    /// <summary>Removes missions whose time is over. Rewards that the player hasn't fetched come as presents.</summary>
    void EndMissions(MissionList list, Func<int, bool> isEnded)
    {
        PayMissions(list, isEnded);
        list.Remove(User, isEnded);
    }
}
