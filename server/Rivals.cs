namespace Quorel.Server;

/// <summary>
/// The points of the neighbours in the rankings of an event. Those of good rank play more, and none plays all day.
/// </summary>
public static class Rivals
{
    const int GamesPerSitting = 5, PointStep = 5;

    /// <summary>The weeks after which neighbours no longer get better.</summary>
    const int WeeksOfLearning = 10;

    /// <summary>The rank of the best neighbours.</summary>
    const int BestRank = 50;

    /// <summary>
    /// How far all others stay behind the best: at four fifths of their rank a tenth of the gain is left.
    /// </summary>
    const int RankExponent = 10;

    /// <summary>The hours at which neighbours play, and the share of the day's points that they earn then.</summary>
    static readonly (double Hour, double Share)[] s_hours = [(7, 0.2), (12, 0.25), (19, 0.55)];

    /// <summary>The ids of all who have points in an event, the best first, with the player among them.</summary>
    public static List<(uint Id, long Points)> Ranking(Visit visit, MEventObject one)
    {
        DateTime from = visit.World.OpeningTime(one), end = ServerDate.Read(one.event_ed_date!),
            until = visit.Now < end ? visit.Now : end;
        var list = visit.World.Data.s_neighbour!.Select(neighbour => (Id: Neighbours.IdOf(neighbour),
            Points: PointsOf(visit.World, neighbour, one.event_id, from, until))).ToList();
        if (visit.User.u_event?.FirstOrDefault(row => row.event_id == one.event_id) is { event_point: > 0 } own)
            // At equal points the player stands first, as the page names the points from which a place is reached.
            list.Insert(0, (visit.User.player_id, own.event_point));
        return [.. list.Where(entry => entry.Points > 0).OrderByDescending(entry => entry.Points)];
    }

    /// <summary>
    /// A neighbour's points between two times. They follow from the day, so they never fall, and all players see the
    /// same.
    /// </summary>
    static long PointsOf(WorldTables world, NeighbourRow neighbour, int event_id, DateTime from, DateTime until)
    {
        long points = 0;
        double gainPerWeek = world.Rule("rival_week") / 100
            * Math.Pow((double)neighbour.player_rank / BestRank, RankExponent);
        double usualPoints = neighbour.player_rank * world.Rule("rival_day")
            * (0.5 + (neighbour.neighbour_id * 7 + event_id) % 10 / 10.0);
        for (var day = from.Date; day <= until; day = day.AddDays(1))
        {
            var luck = new Random(neighbour.neighbour_id * 7919 + event_id * 31 + (day - DateTime.UnixEpoch).Days);
            double weeks = Math.Clamp((day - world.FirstDay).TotalDays / 7, 0, WeeksOfLearning);
            double pointsToday = usualPoints * (0.5 + luck.NextDouble()) * (1 + gainPerWeek * weeks);
            foreach (var (hour, share) in s_hours)
            {
                var begins = day.AddHours(hour + luck.NextDouble() * 3 - 1);
                for (int turn = 0; turn < GamesPerSitting; turn++)
                {
                    var at = begins.AddMinutes(turn * 12 + luck.Next(10));
                    if (from <= at && at <= until)
                        points += Math.Max(1, (long)Math.Round(pointsToday * share / GamesPerSitting / PointStep))
                            * PointStep;
                }
            }
        }
        return points;
    }

    /// <summary>The votes that every candidate gets in an hour, and what more loved ones get on top.</summary>
    const double VotesPerHour = 120, ExtraVotes = 5;

    /// <summary>How far and how long luck lets a candidate run ahead.</summary>
    const double MaxLuckVotes = 1000, LuckHours = 9;

    /// <summary>
    /// The candidates of a vote, the most loved first. The town votes all the time; players see the last full hour.
    /// </summary>
    /// <param name="onlyUntilThen">Whether to leave out cheers that the player has given after that time.</param>
    public static List<(int Chara, long Points)> CountVotes(WorldTables world, Player? player, MEventObject one,
        DateTime at, bool onlyUntilThen = false) =>
            [.. world.Master.m_event_cheer_place!.Where(row => row.event_id == one.event_id).Select(row =>
            {
                double hours = Math.Max(0, (at - ServerDate.Read(one.pre_op_date!)).TotalHours);
                long own = player?.User.u_event_cheer_place?.FirstOrDefault(vote => (vote.event_id, vote.chara_id)
                    == (one.event_id, row.chara_id))?.cheer_point ?? 0;
                if (onlyUntilThen)
                    own -= player?.Notes.votes?.Where(note => note.chara == row.chara_id
                    && ServerDate.Read(note.from!) > at).Sum(static note => note.count) ?? 0;
                // Luck turns so slowly that the votes for a candidate never fall.
                double luck = MaxLuckVotes * (Math.Sin(hours / LuckHours + row.chara_id) - Math.Sin(row.chara_id));
                return (Chara: row.chara_id,
                    Points: own + (long)(hours * (VotesPerHour + ExtraVotes * (row.chara_id * 37 % 23)) + luck));
            }).OrderByDescending(entry => entry.Points)];
}
