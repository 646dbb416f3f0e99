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
    public string Write(string page, string account) => Part().Replace(Newcomer().Replace(page, part =>
        Reader(account) is { User.player_name: { } name } reader && part.Groups["who"].Value == Who(reader)
            ? part.Groups["text"].Value.Replace("{name}", WebUtility.HtmlEncode(name), StringComparison.Ordinal)
            : ""), part =>
    {
        int id = int.Parse(part.Groups["event"].Value, CultureInfo.InvariantCulture);
        var (house, now) = (server.House, server.Clock.Now);
        string time = part.Groups["time"].Value, text = part.Groups["text"].Value;
        if (house.Master.m_event!.FirstOrDefault(one => one.event_id == id) is not { } row
            || !house.IsOut("m_event", id, now))
            return "";
        if (time is "open" or "over") return Has(row.event_ed_date) == (time == "over") ? text : "";
        if (time != (Has(row.final_report_date) ? "final" : Has(row.middle_report_date) ? "first" : "before"))
            return "";
        return Candidates()
            .Replace(text,
                list => Order(list.Value, row,
                    ServerDate.Read(time == "final" ? row.event_ed_date! : row.middle_report_date!)));

        bool Has(string? come) => come != null && ServerDate.HasCome(come, ServerDate.Text(now));

        string Order(string list, MEventObject vote, DateTime counted)
        {
            var names = Candidate().Matches(list)
                .ToDictionary(static one => int.Parse(one.Groups["id"].Value, CultureInfo.InvariantCulture),
                    static one => one.Groups["name"].Value);
            var votes = Rivals.Votes(house, Reader(account), vote, counted, then: true);
            return $"<p>{string.Join("<br>", votes.Where(one => names.ContainsKey(one.Chara)).Select((one, place) =>
                string.Create(CultureInfo.InvariantCulture,
                    $"{place + 1}. <b>{names[one.Chara]}</b>, {one.Points:#,0} cheers")))}</p>\n";
        }
    });

    /// <summary>The mark of the text for this player; empty when the first nine missions are done.</summary>
    static string Who(Player reader) =>
        MissionList.Newcomer.Own(reader.User).Any(static own => own.Id == MissionList.WholeBoard && own.IsReceived) ? ""
        : reader.Notes.bonus_days <= 1 ? "newcomer"
        : "nine";

    /// <summary>Finds the player who reads a page. For a player without an account, pages get no id.</summary>
    Player? Reader(string account) =>
        store.Use(() => store.FindOrBegun(account == "" ? Guid.Empty.ToString() : account));

    [GeneratedRegex(@"<!--(?<event>\d+) (?<time>\w+)-->\n?(?<text>.*?)<!--end-->\n?", RegexOptions.Singleline)]
    private static partial Regex Part();

    [GeneratedRegex(@"<!--(?<who>newcomer|nine)-->\n?(?<text>.*?)<!--end-->\n?", RegexOptions.Singleline)]
    private static partial Regex Newcomer();

    [GeneratedRegex("(<li id=[^\n]*\n)+")]
    private static partial Regex Candidates();

    [GeneratedRegex("<li id=\"(?<id>\\d+)\">(?<name>[^<]*)</li>")]
    private static partial Regex Candidate();
}
