namespace Quorel.Server;

/// <summary>
/// The points of the neighbours in the rankings of an event. Those of good rank play more, and none plays all day.
/// </summary>
public static class Rivals
{
    const int Turns = 5, Smallest = 5;

    /// <summary>
    /// The weeks after which neighbours no longer get better, the rank of the best, and how far all others stay behind
    /// them: at four fifths of that rank a tenth of the gain is left.
    /// </summary>
    const int WeeksOfLearning = 10, BestRank = 50, Gap = 10;

    /// <summary>The hours at which neighbours play, and the share of the day's points that they earn then.</summary>
    static readonly (double Hour, double Share)[] s_hours = [(7, 0.2), (12, 0.25), (19, 0.55)];

    /// <summary>The ids of all who have points in an event, the best first, with the player among them.</summary>
    public static List<(uint Id, long Points)> Ranking(Visit visit, MEventObject one)
    {
        DateTime from = visit.House.Opens(one), end = ServerDate.Read(one.event_ed_date!),
            until = visit.Now < end ? visit.Now : end;
        var list = visit.House.Data.s_neighbour!.Select(neighbour => (Neighbours.IdOf(neighbour),
            PointsOf(visit.House, neighbour, one.event_id, from, until))).ToList();
        if (visit.User.u_event?.FirstOrDefault(row => row.event_id == one.event_id) is { event_point: > 0 } own)
            // At equal points the player stands first, as the page names the points from which a place is reached.
            list.Insert(0, (visit.User.player_id, own.event_point));
        return [.. list.Where(entry => entry.Item2 > 0).OrderByDescending(entry => entry.Item2)];
    }

    /// <summary>
    /// A neighbour's points between two times. They follow from the day, so they never fall, and all players see the
    /// same.
    /// </summary>
    static long PointsOf(House house, NeighbourRow who, int event_id, DateTime from, DateTime until)
    {
        long points = 0;
        double better = house.Rule("rival_week") / 100 * Math.Pow((double)who.player_rank / BestRank, Gap);
        double usual = who.player_rank * house.Rule("rival_day")
            * (0.5 + (who.neighbour_id * 7 + event_id) % 10 / 10.0);
        for (var day = from.Date; day <= until; day = day.AddDays(1))
        {
            var luck = new Random(who.neighbour_id * 7919 + event_id * 31 + (day - DateTime.UnixEpoch).Days);
            double weeks = Math.Clamp((day - house.FirstDay).TotalDays / 7, 0, WeeksOfLearning);
            double today = usual * (0.5 + luck.NextDouble()) * (1 + better * weeks);
            foreach (var (hour, share) in s_hours)
            {
                var begins = day.AddHours(hour + luck.NextDouble() * 3 - 1);
                for (int turn = 0; turn < Turns; turn++)
                {
                    var at = begins.AddMinutes(turn * 12 + luck.Next(10));
                    if (from <= at && at <= until)
                        points += Math.Max(1, (long)Math.Round(today * share / Turns / Smallest)) * Smallest;
                }
            }
        }
        return points;
    }

    /// <summary>
    /// The votes that every candidate gets in an hour, what more loved candidates get on top, and how far and how long
    /// luck lets one of them run ahead.
    /// </summary>
    const double VotesOfHour = 120, MoreVotes = 5, Ahead = 1000, HoursOfLuck = 9;

    /// <summary>
    /// The candidates of a vote, the most loved first. The town votes all the time; players see the last full hour.
    /// </summary>
    /// <param name="then">Whether to leave out cheers that the player has given after that time.</param>
    public static List<(int Chara, long Points)> Votes(House house, Player? player, MEventObject one, DateTime at,
        bool then = false) =>
            [.. house.Master.m_event_cheer_place!.Where(row => row.event_id == one.event_id).Select(row =>
            {
                double hours = Math.Max(0, (at - ServerDate.Read(one.pre_op_date!)).TotalHours);
                long own = player?.User.u_event_cheer_place?.FirstOrDefault(vote => (vote.event_id, vote.chara_id)
                    == (one.event_id, row.chara_id))?.cheer_point ?? 0;
                if (then) own -= player?.Notes.votes?.Where(note => note.chara == row.chara_id
                    && ServerDate.Read(note.from!) > at).Sum(static note => note.count) ?? 0;
                // Luck turns so slowly that the votes for a candidate never fall.
                double luck = Ahead * (Math.Sin(hours / HoursOfLuck + row.chara_id) - Math.Sin(row.chara_id));
                return (row.chara_id,
                    own + (long)(hours * (VotesOfHour + MoreVotes * (row.chara_id * 37 % 23)) + luck));
            }).OrderByDescending(entry => entry.Item2)];
}
