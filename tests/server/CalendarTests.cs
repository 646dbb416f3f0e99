/*
 * Checks the calendar from two sides: that nothing still offered to a waiting player is refused as
 * closed, and that all ends lie equally far from the player's first day, whichever day that is.
 * The first test collects the calendar's dates with GetDates, steps over each one with the
 * server's clock and lets RequestOffers try what the older answer offered. The second writes the
 * calendar out as text for two different starts and compares the texts. Both go through the tables
 * by reflection and rely on the endings of the field names.
 */
using Comm.Api;
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Quorel.Messages;
using Quorel.Rules;
using Quorel.Rules.World;
using Quorel.Server;

namespace Quorel.Tests.Server;

/// <summary>Tests everything that begins and ends by the calendar, through two of its rounds.</summary>
public sealed class CalendarTests
{
    const int RoundCount = 2;
    /// <summary>
    /// No player has a line-up of this number, so a lesson can be asked for without being started.
    /// </summary>
    const int UnknownDeck = 99;

    /// <summary>
    /// A player stands on a page while a date of the calendar passes. The game knows the time, and what the server said
    /// when the player came in. Whatever it still offers is open, or the server answers that a new day has begun.
    /// </summary>
    [Fact]
    public async Task What_a_page_offers_is_open_also_when_a_date_has_passed_meanwhile()
    {
        await using var server = await TestServer.Start(profile: "stage");
        using var client = new TestClient(server.Address, account: "a");
        // Closed offers are gathered over all dates, so that one failure names every one of them.
        var closedOffers = new SortedSet<string>(StringComparer.Ordinal);
        var dates = Enumerable.Range(0, RoundCount).SelectMany(round => GetDates(server.World.ForCalendarRound(round)));
        // The filter reads the clock that the loop moves, so the list is finished before the first
        // step.
        foreach (var date in dates.Distinct().Where(date => date > server.Clock.Now).Order().ToList())
        {
            // For a date at 5:00 the offers are fetched at 4:55 and tried one second after five,
            // with no new visit in between.
            server.Clock.Now = date.AddMinutes(-5);
            var offeredMaster = (await client.Get(Calls.InfoBasic)).master!;
            server.Clock.Now = date.AddSeconds(1);
            // Only Closed is a failure. Refusals for other reasons, such as the unknown line-up or
            // a new day, are expected.
            foreach (var (what, status) in await RequestOffers(server, client, offeredMaster))
                if (status == (int)enStatusCode.Closed) closedOffers.Add($"{what} after {date:dd MMM HH:mm}");
        }
        Assert.Empty(closedOffers);
    }

    /// <summary>
    /// Requests everything that the game still offers, in a way that brings nothing, and returns the status of each
    /// answer.
    /// </summary>
    static async Task<List<(string Offer, int Status)>> RequestOffers(
        GameServer server, TestClient client, MasterObject offeredMaster)
    {
        var answers = new List<(string Offer, int Status)>();
        // Stands in for tables that the server's answer left out.
        var worldMaster = server.World.Master;
        var currentTime = server.Clock.Now;
        UserObject user = null!;
        server.ChangePlayer(visit => user = visit.User);
        foreach (var boat in offeredMaster.m_scout ?? worldMaster.m_scout!)
            if (boat.scout_id != ScoutRules.TutorialPremiumId && ScoutRules.IsOpen(boat, user, currentTime))
                await AddAnswer($"boat {boat.scout_id}", Calls.ScoutPlay, new() { scout_id = boat.scout_id });
        // An offer counts up to and including its last moment. A million at once is more than the
        // player can pay for, so nothing is exchanged.
        foreach (var offer in offeredMaster.m_exchange ?? worldMaster.m_exchange!)
            if (currentTime <= ServerDate.Read(offer.ed_date!))
                await AddAnswer($"offer {offer.exchange_id}", Calls.ExchangeChange,
                    new() { exchange_id = offer.exchange_id, count = 1_000_000 });
        foreach (var eventRow in offeredMaster.m_event!)
        {
            if (currentTime < ServerDate.Read(eventRow.ed_date!))
            {
                await AddAnswer(
                    $"page {eventRow.event_id}", Calls.MypageEventmypage, new() { event_id = eventRow.event_id });
                if (eventRow.event_type == (int)Sys.EventType.Etude)
                    await AddAnswer($"capsules {eventRow.event_id}", Calls.ScoutPebbpon,
                        new() { event_id = eventRow.event_id, pebbpon_type = (int)Sys.PebbponType.BoxA });
            }
            // An event has two ends: its page is tried until ed_date, but votes and lessons only
            // until event_ed_date.
            if (currentTime >= ServerDate.Read(eventRow.event_ed_date!)) continue;
            if (eventRow.event_type == (int)Sys.EventType.Vote)
                await AddAnswer($"vote {eventRow.event_id}", Calls.CheerVote, new() { event_id = eventRow.event_id });
            foreach (var lesson in (offeredMaster.m_program_lesson ?? worldMaster.m_program_lesson!)
                .Where(lesson => lesson.program_id == eventRow.program_id && IsOn(lesson)))
                await AddAnswer($"lesson {eventRow.event_id} {lesson.lesson_id}", Calls.LessonStart,
                    new() { program_id = lesson.program_id, lesson_id = lesson.lesson_id, use_deck_no = UnknownDeck });
        }
        return answers;

        // A missing date sets no limit on its side, and both limits belong to the open time.
        bool IsOn(MProgramLessonObject lesson) =>
            (lesson.op_date is not { } from || ServerDate.Read(from) <= currentTime)
                && (lesson.ed_date is not { } until || currentTime <= ServerDate.Read(until));

        // Uses Ask and keeps the bare status, so a refusal is recorded like any other answer and
        // the remaining offers are still tried.
        async Task AddAnswer<TRequest, TBody>(string what, Call<TRequest, Root<TBody>> call, TRequest request)
            where TRequest : class, IMessage, new() where TBody : class, IMessage, new() =>
                answers.Add((what, (await client.Ask(call, request)).status_code));
    }

    /// <summary>
    /// A player who begins on another day, here a Saturday in summer and the last day of a year, has as long for
    /// everything as on the day for which the calendar is written, also after a restart.
    /// </summary>
    [Theory]
    [InlineData("2026-07-04")]
    [InlineData("2026-12-31")]
    public async Task The_calendar_begins_with_the_player(string firstDay)
    {
        // The first text, for the day on which the calendar is written, is what the other start
        // must match.
        Assert.Equal(await DescribeCalendar(GameServerOptions.FirstNoon),
            await DescribeCalendar(DateTime.Parse(firstDay).AddHours(12)));

        static async Task<string> DescribeCalendar(DateTime start)
        {
            // All four servers use this folder in turn, so the player of day 0 is met again after
            // each restart on days 9, 24 and 36.
            string folder = Directory.CreateTempSubdirectory("calendar").FullName;
            var text = new StringWriter();
            var writtenWorld = WorldTables.Of(TestServer.Content).Master;
            try
            {
                foreach (int days in new[] { 0, 9, 24, 36 })
                {
                    await using var server = await GameServer.Start(new()
                    {
                        ContentFolder = TestServer.Content, DataFolder = folder, Profile = "middle",
                        StartTime = start.AddDays(days),
                    });
                    // Set once more when the server is running, so that both descriptions are
                    // taken at exactly the same distance from their start.
                    server.Clock.Now = start.AddDays(days);
                    using var client = new TestClient(server.Address, account: "a");
                    var master = (await client.Get(Calls.InfoBasic)).master!;
                    foreach (var table in typeof(MasterObject).GetFields().Where(static field =>
                        field.FieldType.IsArray && field.Name != nameof(MasterObject.m_voice)))
                    {
                        var fields = table.FieldType.GetElementType()!.GetFields();
                        var idField = fields[0];
                        // This ending also fits event_ed_date, so a row can have several ends, and
                        // all of them are written on its line.
                        var endFields = fields.Where(static field =>
                            field.Name.EndsWith("ed_date", StringComparison.Ordinal));
                        foreach (object row in (object[])(table.GetValue(master) ?? table.GetValue(writtenWorld))!)
                        {
                            var daysLeft = endFields.Select(endField => DaysUntil((string?)endField.GetValue(row)));
                            text.WriteLine(
                                $"day {days}: {table.Name} {idField.GetValue(row)} {string.Join(' ', daysLeft)}");
                        }
                    }
                }
                return text.ToString();
            }
            finally { Directory.Delete(folder, recursive: true); }

            // Counts from the player's first noon, not from the day of the restart, so an end two
            // days and six hours later is 2.25 on every visit. Ends more than a year away all
            // become 365, which makes far-off dates equal for every start; no end at all becomes
            // 0.
            double DaysUntil(string? end) =>
                end is null ? 0 : Math.Min((ServerDate.Read(end) - start).TotalDays, 365);
        }
    }

    /// <summary>
    /// Reads beginnings as well as ends from every row of both sets of tables. A table that is null
    /// gives no rows, and columns that are no strings, are empty of a date or never end are passed
    /// over. The same date can come many times and in any order, so the caller sorts and removes
    /// doubles.
    /// </summary>
    static IEnumerable<DateTime> GetDates(WorldTables world) =>
        from tables in (object[])[world.Master, world.Data]
        from table in tables.GetType().GetFields()
        where table.FieldType.IsArray && table.Name != nameof(MasterObject.m_voice)
        from row in ((Array?)table.GetValue(tables) ?? Array.Empty<object>()).Cast<object>()
        from column in row.GetType().GetFields()
        where column.Name.EndsWith("_date", StringComparison.Ordinal)
        let date = column.GetValue(row) as string
        where date is not (null or WorldData.NeverEnds)
        select ServerDate.Read(date);
}
