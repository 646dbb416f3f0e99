namespace Quorel.Server.Visits;

/// <summary>Counts what players do, for missions and titles. Every call reports it here, and only here.</summary>
public sealed partial class Visit
{
    /// <summary>Counts a deed, with its play in <paramref name="program"/> for missions of an event.</summary>
    public void CountDeed(Deed deed, int times = 1, int program = 0) =>
        UpdateDeed(deed, count => count + times, program);

    /// <summary>Notes a value if it is the highest that the player has reached.</summary>
    public void RecordHighest(Deed deed, int value) => UpdateDeed(deed, count => Math.Max(count, value), program: 0);

    public long TimesDone(Deed deed) =>
        Player.Notes.deeds?.FirstOrDefault(deedCount => deedCount.deed == (int)deed)?.count ?? 0;

    void UpdateDeed(Deed deed, Func<long, long> update, int program)
    {
        var deedCount = Rows.GetOrAdd(ref Player.Notes.deeds,
            deedCount => deedCount.deed == (int)deed, () => new() { deed = (int)deed });
        deedCount.count = update(deedCount.count);

        foreach (var list in MissionList.All) CountMissions(list, deed, update, program);
        EarnTitles(RewardRow.ToNameInTables(deed),
            condition => long.TryParse(condition, out long requiredCount) && TimesDone(deed) >= requiredCount);
    }

    /// <summary>Gives the titles of an occasion whose condition holds.</summary>
    public void EarnTitles(string occasion, Func<string?, bool> isFulfilled)
    {
        foreach (var title in World.Data.s_title!.Where(title => title.when == occasion && isFulfilled(title.value)))
            ReceiveTitle(title.title_id);
    }

    void ReceiveTitle(int title)
    {
        if (!Rows.AddIfMissing(ref User.u_title, row => row.title_id == title, () => new() { title_id = title }))
            return;
        Announcements.last_get_title_id = title;
    }

    /// <summary>Notes that the home page has announced these titles.</summary>
    public void MarkTitlesAnnounced(Func<UTitleObject, bool> isAnnounced)
    {
        foreach (var title in (User.u_title ?? []).Where(isAnnounced))
            Rows.AddIfMissing(ref Player.Notes.told_titles, announcedTitle => announcedTitle.id == title.title_id,
                () => new() { id = title.title_id });
        Announcements.last_get_title_id = null;
    }
}
