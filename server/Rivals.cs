namespace Quorel.Server;

/// <summary>The neighbours in the rankings of an event. Their points grow with its days; those of good rank play more.</summary>
public static class Rivals
{
    const int PointsAtMost = 420;

    /// <summary>Everybody with points, the best first, with the player among them.</summary>
    public static List<(uint Id, long Points)> Ranking(Visit visit, MEventObject one)
    {
        double days = (new[] { visit.Now, ServerDate.Read(one.event_ed_date!) }.Min() - ServerDate.Read(one.pre_op_date!)).TotalDays;
        var list = visit.House.Data.s_neighbour!.Select(neighbour =>
            (Neighbours.IdOf(neighbour), (long)(Math.Max(0, days) * neighbour.player_rank * PointsAtMost / 10
                * (0.5 + (neighbour.neighbour_id * 7 + one.event_id) % 10 / 10.0)))).ToList();
        if (visit.User.u_event?.FirstOrDefault(row => row.event_id == one.event_id) is { event_point: > 0 } own)
            list.Add((visit.User.player_id, own.event_point));
        return [.. list.Where(entry => entry.Item2 > 0).OrderByDescending(entry => entry.Item2)];
    }

    /// <summary>The candidates of a vote, the most loved first. The town votes every hour, and everybody sees the last full hour.</summary>
    public static List<(int Chara, long Points)> Votes(Visit visit, MEventObject one, DateTime at) =>
        [.. visit.House.Master.m_event_cheer_place!.Where(row => row.event_id == one.event_id).Select(row =>
        {
            double hours = Math.Max(0, (at - ServerDate.Read(one.pre_op_date!)).TotalHours);
            long own = visit.User.u_event_cheer_place?.FirstOrDefault(vote => (vote.event_id, vote.chara_id) == (one.event_id, row.chara_id))?.cheer_point ?? 0;
            return (row.chara_id, own + (long)(hours * (60 + row.chara_id * 37 % 23 + 12 * Math.Sin(hours / 9 + row.chara_id))));
        }).OrderByDescending(entry => entry.Item2)];
}
