/*
 * Lets misfortune strike between or during visits and then checks that the player has neither lost
 * nor doubled anything. Two tests play evenings in a Home whose save file and computer clock can
 * be spoiled, two move a running server's clock past five in the morning, one fills a database,
 * and one kills a server process amid purchases. ThreeEvenings and BuyUntilKilled do the playing;
 * the tests compare the results. The outcome of the quiet evenings is computed once and shared,
 * while homes, servers and databases belong to one test case.
 */
using System.Diagnostics;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Server;
using Quorel.Server.Storage;

namespace Quorel.Tests.Server;

/// <summary>
/// Tests that no damaged file, wrong clock, full disk or killed server takes anything from a player, or gives it twice.
/// </summary>
public sealed class BadDaysTests
{
    /// <summary>What happens to the player's file or clock between the first evening and the second.</summary>
    static readonly Dictionary<string, Action<Home>> s_nights = new()
    {
        ["nonsense at the file's beginning"] = home => home.Spoil(0, 100),
        ["nonsense in its middle"] = home => home.Spoil(0.5, 10_000),
        ["a little nonsense here"] = home => home.Spoil(0.2, 100),
        ["a little nonsense there"] = home => home.Spoil(0.4, 100),
        ["a little nonsense further on"] = home => home.Spoil(0.6, 100),
        ["a little nonsense near its end"] = home => home.Spoil(0.8, 100),
        ["half of it is gone"] = home => home.Cut(0.5),
        ["nothing is in it"] = home => home.Cut(0),
        ["it is gone"] = home => File.Delete(home.File),
        ["its copy is nonsense"] = home => File.WriteAllText(home.File + ".copy", "nonsense"),
        ["an empty battery"] = home => home.Computer.Wrong = -TimeSpan.FromDays(60),
        ["a flight to the east"] = home => home.Computer.Zone = 9,
        ["a flight to the west"] = home => home.Computer.Zone = -8,
        ["the end of summer"] = home => home.Computer.Zone = 0,
    };

    /// <summary>
    /// The yardstick for all nights is a night that does nothing. The Lazy holds the task itself,
    /// so the first case to ask starts the run and the others await the same result.
    /// </summary>
    static readonly Lazy<Task<string[][]>> s_quiet = new(() => ThreeEvenings(static _ => { }));

    public static TheoryData<string> Nights => [.. s_nights.Keys];

    [Theory]
    [MemberData(nameof(Nights))]
    public async Task After_a_bad_night_all_is_as_after_a_quiet_one(string night) =>
        Assert.Equal(await s_quiet.Value, await ThreeEvenings(s_nights[night]));

    /// <returns>What the player has on each evening. On the last one the computer's clock is right again.</returns>
    static async Task<string[][]> ThreeEvenings(Action<Home> night)
    {
        using var home = new Home();
        string[] first = await home.Evening(async stranger =>
        {
            // The night finds three kinds of changes: a new line-up, a scout play, and a lesson
            // that was started but not ended.
            await stranger.Get(Calls.DeckLesson,
                new() { deck_lesson = [new() { deck_no = 3, card_no_1 = 6, card_no_2 = 7 }] });
            await stranger.Get(Calls.ScoutPlay, new() { scout_id = 2, consume_type = 3 });
            await stranger.Get(Calls.LessonStart, new() { program_id = 1, lesson_id = 1, use_deck_no = 1 });
        });
        // The night strikes between two evenings. A wrong clock or zone lasts through the whole
        // second evening, since nothing sets it back earlier.
        home.Computer.Pass(23);
        night(home);
        string[] second = await home.Evening();
        // Both settings are put back whatever the night was: after "the end of summer", Zone goes
        // from 0 to 1 again.
        home.Computer.Pass(23);
        (home.Computer.Wrong, home.Computer.Zone) = (default, 1);
        return [first, second, await home.Evening()];
    }

    [Fact]
    public async Task A_clock_that_is_a_year_ahead_for_an_evening_neither_takes_anything_nor_gives_it_twice()
    {
        using var home = new Home();
        // Empty on the first day, so nothing can be missing then. Later it holds what the second
        // visit of the day before found.
        string[] had = [];
        // The player came two weeks ago.
        foreach (var (day, ahead) in new[] { (15, 0), (16, 365), (17, 0), (18, 0) })
        {
            home.Computer.Wrong = TimeSpan.FromDays(ahead);
            string[] has = await home.Evening();
            // Whole strings are compared, so a card, cast or present entry whose text has changed
            // counts as lost, too. Other entries may change overnight.
            Assert.Empty(had.Where(static thing => thing.StartsWith("card") || thing.StartsWith("cast")
                || thing.StartsWith("present")).Except(has));
            // The last entry counts the days, and a clock that is 365 days ahead must still make
            // it 16, then 17 on the next day.
            Assert.StartsWith($"days {day},", has[^1]);
            // A second visit under the same clock must bring nothing new; only the first entry is
            // left out of the comparison. The assignment keeps this visit for the next day's check
            // for losses.
            Assert.Equal(has[1..], (had = await home.Evening())[1..]);
            home.Computer.Pass(22);
        }
    }

    [Fact]
    public async Task Five_in_the_morning_waits_for_the_end_of_a_lesson()
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        // Each step has to send the newest hash, so the variable is replaced after every answer
        // that brings one.
        string hash = (await stranger.Get(Calls.LessonStart,
            new() { program_id = 1, lesson_id = 1, use_deck_no = 1 })).hash!;
        server.Clock.Now = server.Clock.Now.Date.AddDays(1).AddHours(5.1);
        for (int turn = 1; turn <= 10; turn++)
        {
            var step = await stranger.Get(Calls.LessonStep,
                new() { program_id = 1, lesson_id = 1, hash = hash, lesson_count = turn });
            hash = step.hash!;
            if (step.lesson_adv_flag == 0) continue;
            // The episode is closed under the number that the step named. Resuming the lesson then
            // gives the hash for the next turn, in place of the step's own.
            await stranger.Get(Calls.LessonAdvend,
                new()
                {
                    program_id = 1, lesson_id = 1, lesson_episode_id = step.lesson_adv_event_info!.lesson_episode_id
                });
            hash = (await stranger.Get(Calls.LessonResume, new() { program_id = 1, lesson_id = 1 })).hash!;
        }
        await stranger.Get(Calls.LessonEnd, new() { program_id = 1, lesson_id = 1, hash = hash, lesson_count = 11 });
        Assert.Equal((int)enStatusCode.DateChanged, (await stranger.Ask(Calls.MypageMypage)).status_code);
    }

    [Fact]
    public async Task What_is_open_at_five_in_the_morning_is_finished_or_waits()
    {
        await using var server = await TestServer.Start("middle");
        using var stranger = new Stranger(server.Address, "a");
        await stranger.Get(Calls.InfoBasic);
        string shift = (await stranger.Get(Calls.WorkStart, new() { workarea_id = 1, workspot_id = 3 })).hash!;
        int coins = 0;
        server.Change(visit =>
        {
            visit.Send((int)ItemType.Coin, 70, null, "From the tests.");
            visit.Player.Notes.hat = new() { event_id = 301, cards = [1, 1, 1, 1, 1] };
            visit.User.u_story_episode!.First(static row => (row.act_id, row.episode_id) == (1, 7)).read_flag = 0;
        });
        // The present is recognised by its 70 coins. Another one with that number, if it came
        // earlier in the box, would be taken instead.
        long present = (await stranger.Get(Calls.BoxList)).u_box!.First(one => one.num == 70).box_no;

        server.Clock.Now = server.Clock.Now.Date.AddDays(1).AddHours(5.1);
        await stranger.Get(Calls.DeckLesson, new() { deck_lesson = [new() { deck_no = 3, card_no_1 = 6 }] });
        await stranger.Get(Calls.PlayerUpdate, new() { self_introduction = "Up late." });
        await stranger.Get(Calls.OptionUpdate, new() { auto_card_lock_bit = 1 });
        Assert.NotNull((await stranger.Get(Calls.TippingChange, new() { event_id = 301 })).tipping_list);
        Assert.NotNull((await stranger.Get(Calls.StoryMain, new() { act_id = 1, episode_id = 7 })).story_first_read);
        Assert.Equal(20,
            (await stranger.Get(Calls.WorkEnd,
                new() { hash = shift, workarea_id = 1, workspot_id = 3, get_coin = 20 }))
                    .work_clear!.item_event_info![0].num);
        // Read after the shift's 20 coins were paid, so the last check may find just the present's
        // 70 on top.
        server.Change(visit => coins = visit.Status.coin);
        Assert.Equal((int)enStatusCode.DateChanged,
            (await stranger.Ask(Calls.BoxGet, new() { box_no_list = [present] })).status_code);
        await stranger.Get(Calls.InfoBasic);
        // The same present is asked for twice: the first answer lists one thing, the second none.
        foreach (int gets in new[] { 1, 0 })
            Assert.Equal(gets, (await stranger.Get(Calls.BoxGet, new() { box_no_list = [present] })).get_list!.Length);
        server.Change(visit => Assert.Equal((coins + 70, 6, "Up late.", 1),
            (visit.Status.coin, visit.User.u_deck_lesson![2].card_no_1, visit.User.self_introduction,
                visit.User.u_option!.auto_card_lock_bit)));
    }

    [Fact]
    public void A_full_disk_is_named_and_takes_nothing()
    {
        using var database = new Database(null);
        // At SQLite's usual page size of 4096 bytes, four pages hold 16,384 bytes, too few for the
        // 100,000 below. The limit comes last, when the table and its row are already there.
        database.Run(
            "CREATE TABLE purse (pearls INTEGER, note BLOB); "
                + "INSERT INTO purse VALUES (312, NULL); PRAGMA max_page_count = 4");
        // The update comes before the insert that fails, so there is something to undo when the
        // exception ends the transaction.
        Assert.Throws<FullException>(() => database.Transact(() =>
        {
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
        // Five chairs cost five pearls, so both together stay at 500 however many purchases are
        // done whole. 400 pearls pay for 80 purchases, and the kill comes at the 60th at the
        // latest.
        const int pearls = 400, chairs = 100;
        string folder = Directory.CreateTempSubdirectory("killed").FullName;
        var chance = new Random(4);
        try
        {
            for (int kill = 0; kill < 3; kill++)
            {
                // This server must be gone before the process opens the same folder, hence the
                // block of its own.
                await using (var server = await TestServer.Start("middle", folder))
                {
                    using var stranger = new Stranger(server.Address, "a");
                    await stranger.Get(Calls.InfoBasic);
                    server.Change(static visit => (visit.Status.diamond_free, visit.Status.diamond_purchase,
                        visit.Status.card_max) = (pearls, 0, chairs));
                }
                int bought = await BuyUntilKilled(folder, chance.Next(5, 60));
                await using (var server = await TestServer.Start("middle", folder))
                {
                    server.Change(visit =>
                    {
                        Assert.Equal(pearls + chairs, visit.Status.diamond_free + visit.Status.card_max);
                        // Purchases are sent one at a time, so at most one is unanswered. After 12
                        // answers there are 160 chairs, or 165 if the last purchase was done but
                        // not answered.
                        Assert.InRange(visit.Status.card_max, chairs + bought, chairs + bought + 5);
                    });
                    Assert.Null(server.Rescue);
                }
            }
        }
        finally { Directory.Delete(folder, true); }
    }

    /// <summary>
    /// Buys from a server in a process of its own, which can be killed without ending the test.
    /// Returns the number of chairs, not of purchases, that were answered with OK.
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
        using var stranger = new Stranger(new(address), "a");
        int bought = 0;
        try
        {
            for (int i = 0; ; i++)
            {
                // The request is under way but not awaited when the kill comes, so it may be cut
                // off at any point. The loop ends only by an exception, normally from the first
                // request that gets no answer.
                var answer = stranger.Ask(Calls.ShopCardmax, new() { open_card_max_count = 5 });
                if (i == calls) process.Kill();
                if ((await answer).status_code == (int)enStatusCode.OK) bought += 5;
            }
        }
        catch (HttpRequestException) { }
        // The caller opens the folder again, so the process must really have ended.
        await process.WaitForExitAsync();
        return bought;
    }
}
