using System.Globalization;
using System.Net;
using System.Text.RegularExpressions;

namespace Quorel.Server.Http;

/// <summary>
/// Writes web pages that follow the calendar. Text between <c>&lt;!--102 open--&gt;</c> and <c>&lt;!--end--&gt;</c> is
/// shown while event 102 runs; "over" is the time after its end, and a vote has "before", "first" and "final", by the
/// counts that have been read out. The candidates of a vote stand in the order of that count. Text that begins with
/// <c>&lt;!--newcomer--&gt;</c> is for a player's first day, and knows the name; <c>&lt;!--nine--&gt;</c> is for the
/// days after that. Both are left out when the first nine missions are done.
/// </summary>
sealed partial class CalendarPages(GameServer server, PlayerStore store)
{
    /// <summary>The groups of players for whom pages have parts of their own.</summary>
    const string FirstDayPlayers = "newcomer", FirstMissionsPlayers = "nine", OtherPlayers = "";

    public string Write(string page, string account)
    {
        string personalPage = NewcomerPartPattern().Replace(page, part => WriteNewcomerPart(part, account));
        return EventPartPattern().Replace(personalPage, part => WriteEventPart(part, account));
    }

    string WriteNewcomerPart(Match part, string account)
    {
        string groupOfPart = part.Groups["who"].Value;
        return FindReader(account) is { User.player_name: { } name } reader && groupOfPart == FindGroupOf(reader)
            ? part.Groups["text"].Value.Replace("{name}", WebUtility.HtmlEncode(name), StringComparison.Ordinal)
            : "";
    }

    string WriteEventPart(Match part, string account)
    {
        int id = int.Parse(part.Groups["event"].Value, CultureInfo.InvariantCulture);
        var (world, now) = (server.World, server.Clock.Now);
        string period = part.Groups["time"].Value;
        string text = part.Groups["text"].Value;
        if (world.Master.m_event!.FirstOrDefault(row => row.event_id == id) is not { } eventRow
            || !world.IsAvailable("m_event", id, now))
            return "";
        string currentPeriod = HasCome(eventRow.event_ed_date) ? "over" : "open";
        if (period is "open" or "over") return period == currentPeriod ? text : "";
        if (period != FindLatestAnnouncedCount()) return "";
        return CandidateListPattern().Replace(text, list => OrderCandidates(list.Value));

        bool HasCome(string? date) => date != null && ServerDate.HasCome(date, ServerDate.Text(now));
        string FindLatestAnnouncedCount()
        {
            if (HasCome(eventRow.final_report_date)) return "final";
            return HasCome(eventRow.middle_report_date) ? "first" : "before";
        }

        string OrderCandidates(string candidatesText)
        {
            var countTime = ServerDate.Read(period == "final" ? eventRow.event_ed_date! : eventRow.middle_report_date!);
            var names = CandidatePattern().Matches(candidatesText)
                .ToDictionary(static match => int.Parse(match.Groups["id"].Value, CultureInfo.InvariantCulture),
                    static match => match.Groups["name"].Value);
            var votes = Rivals.CountVotes(world, FindReader(account), eventRow, countTime, leavesOutLaterCheers: true);
            var lines = votes.Where(candidate => names.ContainsKey(candidate.Chara)).Select((candidate, place) =>
                string.Create(CultureInfo.InvariantCulture,
                    $"{place + 1}. <b>{names[candidate.Chara]}</b>, {candidate.Points:#,0} cheers"));
            return $"<p>{string.Join("<br>", lines)}</p>\n";
        }
    }

    /// <summary>
    /// Some parts of pages are only for newcomers. Returns the group whose parts this player sees, or
    /// <see cref="OtherPlayers"/>.
    /// </summary>
    static string FindGroupOf(Player reader)
    {
        bool areFirstMissionsDone = MissionList.Newcomer.ProgressOf(reader.User)
            .Any(static mission => mission.Id == MissionList.AllNewcomerMissionsId && mission.IsReceived);
        if (areFirstMissionsDone) return OtherPlayers;
        return reader.Notes.bonus_days <= 1 ? FirstDayPlayers : FirstMissionsPlayers;
    }

    /// <summary>Finds the player who reads a page. For a player without an account, pages get no id.</summary>
    Player? FindReader(string account) =>
        store.RunTransaction(() => store.FindOrTakeNobodysPlayer(
            account == "" ? PlayerStore.AccountBeforeSignIn : account));

    [GeneratedRegex(@"<!--(?<event>\d+) (?<time>\w+)-->\n?(?<text>.*?)<!--end-->\n?", RegexOptions.Singleline)]
    private static partial Regex EventPartPattern();

    [GeneratedRegex(@"<!--(?<who>newcomer|nine)-->\n?(?<text>.*?)<!--end-->\n?", RegexOptions.Singleline)]
    private static partial Regex NewcomerPartPattern();

    [GeneratedRegex("(<li id=[^\n]*\n)+")]
    private static partial Regex CandidateListPattern();

    [GeneratedRegex("<li id=\"(?<id>\\d+)\">(?<name>[^<]*)</li>")]
    private static partial Regex CandidatePattern();
}
