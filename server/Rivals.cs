namespace Quorel.Server;

/// <summary>
/// The points of the neighbours in the rankings of an event. Those of good rank play more, and none plays all day.
/// </summary>
public static class Rivals
{
    const int ShowsPerSession = 5;
    const int PointsRounding = 5;

    /// <summary>The minutes from one show of a neighbour to the next, and by how many it may begin later.</summary>
    const int MinutesPerShow = 12, MaxMinutesLate = 10;

    /// <summary>The weeks after which neighbours no longer get better.</summary>
    const int WeeksOfLearning = 10;

    /// <summary>The rank of the best neighbours.</summary>
    const int BestRank = 50;

    /// <summary>
    /// How steeply the weekly gain grows with a neighbour's rank: at four fifths of the best rank it is only a tenth.
    /// </summary>
    const int RankExponent = 10;

    /// <summary>The hours at which neighbours play, and the share of the day's points that they earn then.</summary>
    static readonly (double Hour, double Share)[] s_playTimes = [(7, 0.2), (12, 0.25), (19, 0.55)];

    /// <summary>The ids of all who have points in an event, the best first, with the player among them.</summary>
    public static List<(uint Id, long Points)> Ranking(Visit visit, MEventObject eventRow)
    {
        DateTime from = visit.World.OpeningTime(eventRow);
        DateTime end = ServerDate.Read(eventRow.event_ed_date!);
        DateTime until = visit.Now < end ? visit.Now : end;
        var entries = visit.World.Data.s_neighbour!.Select(neighbour => (Id: Neighbours.IdOf(neighbour),
            Points: PointsOf(visit.World, neighbour, eventRow.event_id, from, until))).ToList();
        var playerEvent = visit.User.u_event?.FirstOrDefault(row => row.event_id == eventRow.event_id);
        // At equal points the player stands first, as the page names the points from which a place is reached.
        if (playerEvent?.event_point > 0) entries.Insert(0, (visit.User.player_id, playerEvent.event_point));
        return [.. entries.Where(entry => entry.Points > 0).OrderByDescending(entry => entry.Points)];
    }

    /// <summary>
    /// A neighbour's points between two times. They follow from the day, so they never fall, and all players see the
    /// same.
    /// </summary>
    static long PointsOf(WorldTables world, NeighbourRow neighbour, int eventId, DateTime from, DateTime until)
    {
        long points = 0;
        double maxGainPerWeek = world.Rule("rival_week") / 100;
        double gainPerWeek = maxGainPerWeek * Math.Pow((double)neighbour.player_rank / BestRank, RankExponent);
        const int interestDegreeCount = 10;
        int interestDegree = (neighbour.neighbour_id * 7 + eventId) % interestDegreeCount;
        double interestInEvent = 0.5 + interestDegree / (double)interestDegreeCount;
        double pointsPerRank = world.Rule("rival_day");
        double usualPoints = neighbour.player_rank * pointsPerRank * interestInEvent;
        for (var day = from.Date; day <= until; day = day.AddDays(1))
        {
            int seed = neighbour.neighbour_id * Neighbours.SeedStep + eventId * 31 + (day - DateTime.UnixEpoch).Days;
            var dayRandom = new Random(seed);
            double weeksOfPlay = Math.Clamp((day - world.FirstDay).TotalDays / 7, 0, WeeksOfLearning);
            double luckOfDay = 0.5 + dayRandom.NextDouble();
            double pointsToday = usualPoints * luckOfDay * (1 + gainPerWeek * weeksOfPlay);
            foreach (var (hour, share) in s_playTimes)
            {
                double hoursLate = dayRandom.NextDouble() * 3 - 1; // from an hour early to two hours late
                var sessionStart = day.AddHours(hour + hoursLate);
                double pointsPerShow = pointsToday * share / ShowsPerSession;
                long roundingSteps = Math.Max(1, (long)Math.Round(pointsPerShow / PointsRounding));
                long roundedPoints = roundingSteps * PointsRounding;
                for (int show = 0; show < ShowsPerSession; show++)
                {
                    var showTime = sessionStart.AddMinutes(show * MinutesPerShow + dayRandom.Next(MaxMinutesLate));
                    if (from <= showTime && showTime <= until) points += roundedPoints;
                }
            }
        }
        return points;
    }

    /// <summary>The votes that every candidate gets in an hour.</summary>
    const double VotesPerHour = 120;

    /// <summary>The votes that a candidate gets in an hour for each degree of popularity.</summary>
    const double VotesPerPopularity = 5;
    const int PopularityDegreeCount = 23;

    /// <summary>How many votes luck lets a candidate run ahead at most.</summary>
    const double MaxLuckVotes = 1000;

    /// <summary>The hours in which the sine of a candidate's luck turns by one radian.</summary>
    const double LuckHours = 9;

    /// <summary>
    /// The candidates of a vote, the most loved first. The town votes all the time; players see the last full hour.
    /// </summary>
    /// <param name="leavesOutLaterCheers">Whether to leave out cheers that the player has given after the time of the
    /// count.</param>
    public static List<(int Chara, long Points)> CountVotes(WorldTables world, Player? player, MEventObject eventRow,
        DateTime countTime, bool leavesOutLaterCheers = false) =>
            [.. world.Master.m_event_cheer_place!.Where(row => row.event_id == eventRow.event_id).Select(row =>
            {
                double hours = Math.Max(0, (countTime - ServerDate.Read(eventRow.pre_op_date!)).TotalHours);
                long playerVotes = player?.User.u_event_cheer_place?
                    .FirstOrDefault(vote => vote.event_id == eventRow.event_id && vote.chara_id == row.chara_id)?
                    .cheer_point ?? 0;
                if (leavesOutLaterCheers)
                    playerVotes -= player?.Notes.votes?
                        .Where(vote => vote.chara == row.chara_id && ServerDate.Read(vote.from!) > countTime)
                        .Sum(static vote => vote.count) ?? 0;
                // Luck turns so slowly that the votes for a candidate never fall.
                double luckAtStart = Math.Sin(row.chara_id);
                double luckNow = Math.Sin(hours / LuckHours + row.chara_id);
                double luckVotes = MaxLuckVotes * (luckNow - luckAtStart);
                int popularity = row.chara_id * 37 % PopularityDegreeCount; // seems to follow no order
                double votesPerHour = VotesPerHour + VotesPerPopularity * popularity;
                double townVotes = hours * votesPerHour + luckVotes;
                return (Chara: row.chara_id, Points: playerVotes + (long)townVotes);
            }).OrderByDescending(entry => entry.Points)];
}
