/*
 * Plays a player's evenings against a test server while the file, clock, disk or process is
 * disturbed, then compares what he owns with what he should own. The table of nights feeds one
 * theory: each entry is a disturbance that PlayThreeEvenings applies between the first and second
 * evening, and the result must equal one shared run without any. Two tests move the server's clock
 * past five in the morning while something is still open. The last two leave the evenings aside:
 * one fills a tiny SQLite database, the other kills a real server process in the middle of
 * purchases and starts again on the same folder.
 */
using System.Diagnostics;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Core;
using Quorel.Server;
using Quorel.Server.Storage;

namespace Quorel.Tests.Server;

/// <summary>
/// Tests that no damaged file, wrong clock, full disk or killed server takes anything from a player, or gives it twice.
/// </summary>
public sealed class DataLossTests
{
    /// <summary>What happens to the player's file or clock between the first evening and the second.</summary>
    static readonly Dictionary<string, Action<ReturningPlayer>> s_nights = new()
    {
        ["nonsense at the file's beginning"] = returningPlayer => returningPlayer.Spoil(startShare: 0, byteCount: 100),
        ["nonsense in its middle"] = returningPlayer => returningPlayer.Spoil(startShare: 0.5, byteCount: 10_000),
        ["a little nonsense here"] = returningPlayer => returningPlayer.Spoil(startShare: 0.2, byteCount: 100),
        ["a little nonsense there"] = returningPlayer => returningPlayer.Spoil(startShare: 0.4, byteCount: 100),
        ["a little nonsense further on"] = returningPlayer => returningPlayer.Spoil(startShare: 0.6, byteCount: 100),
        ["a little nonsense near its end"] = returningPlayer => returningPlayer.Spoil(startShare: 0.8, byteCount: 100),
        ["half of it is gone"] = returningPlayer => returningPlayer.Truncate(share: 0.5),
        ["nothing is in it"] = returningPlayer => returningPlayer.Truncate(share: 0),
        ["it is gone"] = returningPlayer => File.Delete(returningPlayer.DatabasePath),
        ["its copy is nonsense"] = returningPlayer =>
            File.WriteAllText(returningPlayer.DatabasePath + ".copy", "nonsense"),
        ["an empty battery"] = returningPlayer => returningPlayer.ComputerClock.ClockError = -TimeSpan.FromDays(60),
        ["a flight to the east"] = returningPlayer => returningPlayer.ComputerClock.ZoneHours = 9,
        ["a flight to the west"] = returningPlayer => returningPlayer.ComputerClock.ZoneHours = -8,
        ["the end of summer"] = returningPlayer => returningPlayer.ComputerClock.ZoneHours = 0,
    };

    /// <summary>
    /// The Lazy holds the task, so the undisturbed evenings are played once and the cases of the
    /// theory await the same result. If that run fails, each case that awaits it fails with its
    /// exception.
    /// </summary>
    static readonly Lazy<Task<string[][]>> s_quietEvenings = new(() => PlayThreeEvenings(static _ => { }));

    /// <summary>
    /// The theory gets names rather than actions, because a string can be shown in the name of a
    /// test case. The test looks the action up by that name.
    /// </summary>
    public static TheoryData<string> Nights => [.. s_nights.Keys];

    /// <summary>
    /// The nested arrays are compared item by item, so the order of the belongings counts as well
    /// as their content, on all three evenings.
    /// </summary>
    [Theory]
    [MemberData(nameof(Nights))]
    public async Task After_a_bad_night_all_is_as_after_a_quiet_one(string night) =>
        Assert.Equal(await s_quietEvenings.Value, await PlayThreeEvenings(s_nights[night]));

    /// <returns>What the player has on each evening. On the last one the computer's clock is right again.</returns>
    static async Task<string[][]> PlayThreeEvenings(Action<ReturningPlayer> night)
    {
        // Each run has a player of its own, so damage done in one night can't reach the evenings
        // of another.
        using var returningPlayer = new ReturningPlayer();
        // The first evening changes a deck, spends on a scout and starts a lesson that is not
        // ended here. The night therefore falls on saved changes and on a lesson that is still
        // open.
        string[] firstEvening = await returningPlayer.PlayEvening(async client =>
        {
            await client.Get(Calls.DeckLesson,
                new() { deck_lesson = [new() { deck_no = 3, card_no_1 = 6, card_no_2 = 7 }] });
            await client.Get(Calls.ScoutPlay,
                new() { scout_id = 2, consume_type = (int)Sys.ScoutConsumeType.DiamondContinuous });
            await client.Get(Calls.LessonStart, new() { program_id = 1, lesson_id = 1, use_deck_no = 1 });
        });
        returningPlayer.ComputerClock.PassHours(23);
        // The night comes after the first evening has been played, so there is already something
        // to lose. A wrong clock or zone set here lasts through the second evening.
        night(returningPlayer);
        string[] secondEvening = await returningPlayer.PlayEvening();
        returningPlayer.ComputerClock.PassHours(23);
        // Both the quiet and the disturbed run make these two settings, so the third evening is
        // compared under the same clock whatever the night did to it.
        returningPlayer.ComputerClock.ClockError = default;
        returningPlayer.ComputerClock.ZoneHours = 1;
        return [firstEvening, secondEvening, await returningPlayer.PlayEvening()];
    }

    [Fact]
    public async Task A_clock_that_is_a_year_ahead_for_an_evening_neither_takes_anything_nor_gives_it_twice()
    {
        using var returningPlayer = new ReturningPlayer();
        // Empty on the first pass, so the check for lost things has nothing to compare until the
        // second.
        string[] lastBelongings = [];
        // The player has already played for two weeks, so he starts on his fifteenth day.
        foreach (var (dayOfPlayer, daysAhead) in new[] { (15, 0), (16, 365), (17, 0), (18, 0) })
        {
            // The error is set anew on each pass: the clock is right on day 15, 365 days ahead on
            // day 16 and right again on days 17 and 18.
            returningPlayer.ComputerClock.ClockError = TimeSpan.FromDays(daysAhead);
            string[] belongings = await returningPlayer.PlayEvening();
            // Only cards, cast and presents must stay, because other lines may change from day to
            // day. Except works on sets, so it finds a line that has vanished, not a smaller
            // number of equal lines.
            Assert.Empty(lastBelongings.Where(MustStay).Except(belongings));
            // The last line counts the player's days. The year ahead must count as a single day,
            // from 15 to 16, and the return to the right date must go on to 17.
            Assert.StartsWith($"days {dayOfPlayer},", belongings[^1]);
            // A second evening at the same date must bring nothing new. The first line is left out
            // of the comparison.
            lastBelongings = await returningPlayer.PlayEvening();
            Assert.Equal(belongings[1..], lastBelongings[1..]);
            returningPlayer.ComputerClock.PassHours(22);
        }

        static bool MustStay(string thing) =>
            thing.StartsWith("card") || thing.StartsWith("cast") || thing.StartsWith("present");
    }

    [Fact]
    public async Task Five_in_the_morning_waits_for_the_end_of_a_lesson()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        string hash = (await client.Get(Calls.LessonStart,
            new() { program_id = 1, lesson_id = 1, use_deck_no = 1 })).hash!;
        // 5.1 hours are 5:06, so the lesson that began the day before is now played across the
        // change of day.
        server.Clock.Now = server.Clock.Now.Date.AddDays(1).AddHours(5.1);
        for (int turn = 1; turn <= 10; turn++)
        {
            // Each answer carries the hash that the next call must send, so the steps can't be
            // reordered or skipped.
            var step = await client.Get(Calls.LessonStep,
                new() { program_id = 1, lesson_id = 1, hash = hash, lesson_count = turn });
            hash = step.hash!;
            if (step.lesson_adv_flag == 0) continue;
            // A turn that brings an episode is interrupted by it. The episode is ended and the
            // lesson resumed, and the resumed lesson has a new hash, which replaces the one from
            // the step.
            await client.Get(Calls.LessonAdvend,
                new()
                {
                    program_id = 1, lesson_id = 1, lesson_episode_id = step.lesson_adv_event_info!.lesson_episode_id
                });
            hash = (await client.Get(Calls.LessonResume, new() { program_id = 1, lesson_id = 1 })).hash!;
        }
        // Turns are counted from 1, so after ten of them the count stands at 11.
        const int countAfterTenTurns = 11;
        await client.Get(Calls.LessonEnd,
            new() { program_id = 1, lesson_id = 1, hash = hash, lesson_count = countAfterTenTurns });
        // The lesson was let through to its end, and the first call after it is told that the date
        // has changed. Ask is used because it returns the status code.
        Assert.Equal((int)enStatusCode.DateChanged, (await client.Ask(Calls.MypageMypage)).status_code);
    }

    [Fact]
    public async Task What_is_open_at_five_in_the_morning_is_finished_or_waits()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        string shiftHash = (await client.Get(Calls.WorkStart, new() { workarea_id = 1, workspot_id = 3 })).hash!;
        int coins = 0;
        server.ChangePlayer(visit =>
        {
            // The 70 coins serve as the mark by which the present is found in the box below.
            visit.SendPresent((int)ItemType.Coin, count: 70, id: null, "From the tests.");
            visit.Player.Notes.Tips = new() { event_id = EventIds.Duels, cards = [1, 1, 1, 1, 1] };
            // The episode is made unread so that reading it after five gives the answer for a
            // first reading.
            visit.User.u_story_episode!.First(static row => (row.act_id, row.episode_id) == (1, 7)).read_flag = 0;
        });
        long presentNumber = (await client.Get(Calls.BoxList)).u_box!.First(present => present.num == 70).box_no;

        server.Clock.Now = server.Clock.Now.Date.AddDays(1).AddHours(5.1);
        await client.Get(Calls.DeckLesson, new() { deck_lesson = [new() { deck_no = 3, card_no_1 = 6 }] });
        await client.Get(Calls.PlayerUpdate, new() { self_introduction = "Up late." });
        const int lockCommonCards = 1;
        await client.Get(Calls.OptionUpdate, new() { auto_card_lock_bit = lockCommonCards });
        Assert.NotNull((await client.Get(Calls.TippingChange, new() { event_id = EventIds.Duels })).tipping_list);
        Assert.NotNull((await client.Get(Calls.StoryMain, new() { act_id = 1, episode_id = 7 })).story_first_read);
        var shiftAnswer = await client.Get(Calls.WorkEnd,
            new() { hash = shiftHash, workarea_id = 1, workspot_id = 3, get_coin = 20 });
        Assert.Equal(20, shiftAnswer.work_clear!.item_event_info![0].num);
        // The coins are read after the shift has paid, so that only the present can explain a
        // later difference.
        server.ChangePlayer(visit => coins = visit.Status.coin);
        // A present isn't something left open from yesterday, so fetching it is refused until the
        // player enters again. It must still be in the box then.
        Assert.Equal((int)enStatusCode.DateChanged,
            (await client.Ask(Calls.BoxGet, new() { box_no_list = [presentNumber] })).status_code);
        await client.EnterGame();
        // The same number is sent twice: the first call delivers one present, the second none.
        foreach (int receivedCount in new[] { 1, 0 })
            Assert.Equal(receivedCount,
                (await client.Get(Calls.BoxGet, new() { box_no_list = [presentNumber] })).get_list!.Length);
        server.ChangePlayer(visit =>
        {
            // Exactly 70 more shows that neither the refused call nor the repeated one paid. Index
            // 2 below is deck 3.
            Assert.Equal(coins + 70, visit.Status.coin);
            Assert.Equal(6, visit.User.u_deck_lesson![2].card_no_1);
            Assert.Equal("Up late.", visit.User.self_introduction);
            Assert.Equal(1, visit.User.u_option!.auto_card_lock_bit);
        });
    }

    [Fact]
    public void A_full_disk_is_named_and_takes_nothing()
    {
        using var database = new Database(path: null); // in memory
        // Four pages are 16,384 bytes at SQLite's usual page size of 4,096. The purse fits in
        // them, a blob of 100,000 bytes doesn't.
        database.Run(
            "CREATE TABLE purse (pearls INTEGER, note BLOB); "
                + "INSERT INTO purse VALUES (312, NULL); PRAGMA max_page_count = 4");
        Assert.Throws<FullException>(() => database.Transact(() =>
        {
            // This update succeeds by itself. Only a rollback of the whole transaction brings the
            // 312 pearls back after the insert has failed.
            database.Run("UPDATE purse SET pearls = 0");
            database.Run("INSERT INTO purse VALUES (1, ?1)", new byte[100_000]);
            return true;
        }));
        Assert.Equal([312L], database.Read("SELECT pearls FROM purse", static row => row.Number(0)));
    }

    /// <summary>
    /// Every purchase that was answered is there after a kill. The one that wasn't is done whole or not at all.
    /// </summary>
    [Fact]
    public async Task Chairs_are_paid_for_once_however_often_the_server_is_killed()
    {
        // A chair costs one pearl, so pearls and chairs together stay at 500. At most 60 purchases
        // of five chairs are sent in a round, which takes 300 pearls, so the 400 never run out.
        const int pearls = 400, chairs = 100;
        string folder = Directory.CreateTempSubdirectory("killed").FullName;
        var random = new Random(4);
        try
        {
            for (int kill = 0; kill < 3; kill++)
            {
                // This server is disposed before the process starts, so that two servers don't
                // work on the same folder at once.
                await using (var server = await TestServer.Start(profile: "middle", folder))
                {
                    using var client = new TestClient(server.Address, account: "a");
                    await client.EnterGame();
                    server.ChangePlayer(static visit =>
                    {
                        visit.Status.diamond_free = pearls;
                        visit.Status.diamond_purchase = 0;
                        visit.Status.card_max = chairs;
                    });
                }
                int bought = await BuyUntilKilled(folder, random.Next(5, 60));
                await using (var server = await TestServer.Start(profile: "middle", folder))
                {
                    server.ChangePlayer(visit =>
                    {
                        Assert.Equal(pearls + chairs, visit.Status.diamond_free + visit.Status.card_max);
                        // After 50 confirmed chairs, for example, there may be 150, or 155 if the
                        // unanswered purchase was still done.
                        Assert.InRange(visit.Status.card_max, chairs + bought, chairs + bought + 5);
                    });
                    // The kill must not have damaged the players' file so that it had to be
                    // restored.
                    Assert.Null(server.PlayersFileRestoration);
                }
            }
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    /// <summary>
    /// Buys five chairs at a time from a server in a process of its own and kills it during one
    /// call. Returns the number of chairs whose purchase was answered with OK. Port 0 lets the
    /// system choose a free port, so the address is read from the server's first line.
    /// </summary>
    static async Task<int> BuyUntilKilled(string folder, int calls)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(GameServer).Assembly.Location, "--port", "0", "--content", TestServer.Content, "--data", folder])
        {
            RedirectStandardOutput = true
        })!;
        // The server's first line is "Serving at ADDRESS, Ctrl+C ends".
        string address = (await process.StandardOutput.ReadLineAsync())!.Split(' ', ',')[2];
        using var client = new TestClient(new(address), "a");
        int bought = 0;
        try
        {
            // The loop has no end of its own: once the process is dead, a request fails with
            // HttpRequestException and leads out of it.
            for (int i = 0; ; i++)
            {
                var answer = client.Ask(Calls.ShopCardmax, new() { open_card_max_count = 5 });
                // The request is sent before the kill and awaited after it, so the server may die
                // before, during or after the purchase.
                if (i == calls) process.Kill();
                if ((await answer).status_code == (int)enStatusCode.OK) bought += 5;
            }
        }
        catch (HttpRequestException) { }
        // The folder is opened by another server next, so the dead process must be gone first.
        await process.WaitForExitAsync();
        return bought;
    }
}
