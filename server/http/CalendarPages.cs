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
    public string Write(string page, string account)
    {
        string personalPage = NewcomerPartPattern().Replace(page, part => WriteNewcomerPart(part, account));
        return EventPartPattern().Replace(personalPage, part => WriteEventPart(part, account));
    }

    string WriteNewcomerPart(Match part, string account) =>
        FindReader(account) is { User.player_name: { } name } reader && part.Groups["who"].Value == ReaderMark(reader)
            ? part.Groups["text"].Value.Replace("{name}", WebUtility.HtmlEncode(name), StringComparison.Ordinal)
            : "";

    string WriteEventPart(Match part, string account)
    {
        int id = int.Parse(part.Groups["event"].Value, CultureInfo.InvariantCulture);
        var (world, now) = (server.World, server.Clock.Now);
        string time = part.Groups["time"].Value, text = part.Groups["text"].Value;
        if (world.Master.m_event!.FirstOrDefault(one => one.event_id == id) is not { } row
            || !world.IsAvailable("m_event", id, now))
            return "";
        if (time is "open" or "over") return HasCome(row.event_ed_date) == (time == "over") ? text : "";
        if (time != (HasCome(row.final_report_date) ? "final" : HasCome(row.middle_report_date) ? "first" : "before"))
            return "";
        return CandidateListPattern().Replace(text, list => OrderCandidates(list.Value));

        bool HasCome(string? date) => date != null && ServerDate.HasCome(date, ServerDate.Text(now));

        string OrderCandidates(string list)
        {
            var counted = ServerDate.Read(time == "final" ? row.event_ed_date! : row.middle_report_date!);
            var names = CandidatePattern().Matches(list)
                .ToDictionary(static one => int.Parse(one.Groups["id"].Value, CultureInfo.InvariantCulture),
                    static one => one.Groups["name"].Value);
            var votes = Rivals.CountVotes(world, FindReader(account), row, counted, onlyUntilThen: true);
            return $"<p>{string.Join("<br>", votes.Where(one => names.ContainsKey(one.Chara)).Select((one, place) =>
                string.Create(CultureInfo.InvariantCulture,
                    $"{place + 1}. <b>{names[one.Chara]}</b>, {one.Points:#,0} cheers")))}</p>\n";
        }
    }

    /// <summary>The mark of the text for this player; empty when the first nine missions are done.</summary>
    static string ReaderMark(Player reader) =>
        MissionList.Newcomer.ProgressOf(reader.User)
            .Any(static own => own.Id == MissionList.WholeBoardId && own.IsReceived) ? ""
        : reader.Notes.bonus_days <= 1 ? "newcomer"
        : "nine";

    /// <summary>Finds the player who reads a page. For a player without an account, pages get no id.</summary>
    Player? FindReader(string account) =>
        store.RunTransaction(() => store.FindOrBegun(account == "" ? Guid.Empty.ToString() : account));

    [GeneratedRegex(@"<!--(?<event>\d+) (?<time>\w+)-->\n?(?<text>.*?)<!--end-->\n?", RegexOptions.Singleline)]
    private static partial Regex EventPartPattern();

    [GeneratedRegex(@"<!--(?<who>newcomer|nine)-->\n?(?<text>.*?)<!--end-->\n?", RegexOptions.Singleline)]
    private static partial Regex NewcomerPartPattern();

    [GeneratedRegex("(<li id=[^\n]*\n)+")]
    private static partial Regex CandidateListPattern();

    [GeneratedRegex("<li id=\"(?<id>\\d+)\">(?<name>[^<]*)</li>")]
    private static partial Regex CandidatePattern();
}
