/*
 * Checks the game server from outside, by calls and downloads over HTTP, in the matters of saved
 * players, repeated requests, sign-in, files, profiles and the calendar. The tests share no state:
 * each starts its own server and reaches it through a TestClient that stands for one account. Ask
 * hands over the whole answer with its status_code, for calls that may be refused, while Get hands
 * over the body. Where time matters, a test sets server.Clock and then asks for InfoBasic again,
 * since that is how a client signs in on a new day.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Messages;
using Quorel.Server.Storage;

namespace Quorel.Tests.Server;

public sealed class GameServerTests
{
    /// <summary>
    /// Two servers run one after the other on the same data folder. The first must be disposed
    /// before the second starts, which is why each has its own block and the values to compare are
    /// declared outside both.
    /// </summary>
    [Fact]
    public async Task A_player_and_what_he_has_survive_a_restart()
    {
        var dataFolder = Directory.CreateTempSubdirectory("players").FullName;
        try
        {
            int pearls, cards;
            DateTime leaveTime;
            await using (var server = await TestServer.Start(dataFolder: dataFolder))
            {
                using var client = new TestClient(server.Address, account: "a");
                Assert.Equal([server.Address.ToString()], (await client.Get(Calls.NetworkConfig)).server!);
                Assert.Equal((int)enStatusCode.RequiredPlayerInfo, (await client.Ask(Calls.InfoBasic)).status_code);
                Assert.Equal((int)enStatusCode.ContainedNgword, (await client.Register("Moderator")).status_code);
                // One letter with 39 combining accents looks like a single character but is 40
                // chars long, so a check that counted only visible characters would let it
                // through.
                Assert.Equal((int)enStatusCode.BadRequest,
                    (await client.Register("a" + new string('\u0301', 39))).status_code);
                // The word alone is refused while the surname that begins with it passes in the
                // next line, so the filter must not simply look for the word anywhere in a name.
                Assert.Equal((int)enStatusCode.ContainedNgword, (await client.Register("slut")).status_code);
                Assert.Equal((int)enStatusCode.OK, (await client.Register("Slutskaya")).status_code);

                var newUser = (await client.Get(Calls.InfoBasic)).user!;
                pearls = newUser.u_status!.diamond_free;
                cards = newUser.u_card!.Length;
                Assert.Equal(60, pearls);
                Assert.Equal(10, cards);
                Assert.Equal(0, newUser.main_tutorial_clear_flag);
                // The pearls were counted before this first visit to the home page. That is why
                // the second server is expected to show 5 more than the 60 noted here.
                Assert.Equal(1, (await client.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
                leaveTime = server.Clock.Now;
            }
            // The profile differs from the first start on purpose. A saved player must keep his
            // own name and his 10 cards and not be replaced by one that the profile provides.
            await using (var server = await TestServer.Start(profile: "middle", dataFolder))
            {
                using TestClient client = new(server.Address, "a");
                using TestClient nobody = new(server.Address, PlayerStore.AccountBeforeSignIn);
                // Under this profile an unknown account such as "a" in other tests gets a player
                // at once, but the account that stands for nobody signed in must still be asked to
                // register.
                Assert.Equal((int)enStatusCode.RequiredPlayerInfo, (await nobody.Ask(Calls.InfoBasic)).status_code);
                var returningUser = (await client.Get(Calls.InfoBasic)).user!;
                Assert.Equal("Slutskaya", returningUser.player_name);
                Assert.Equal(pearls + 5, returningUser.u_status!.diamond_free);
                Assert.Equal(cards, returningUser.u_card!.Length);
                // Hardly any time has passed for the server, so the bonus of this day has been
                // given already and no count comes with the second visit.
                Assert.Null((await client.Get(Calls.MypageMypage)).u_loginbonus_rookie!.login_count);
                // The clock goes on from where the first server stopped. If it began afresh, or
                // followed the real time, it would fall outside this one minute.
                Assert.InRange(server.Clock.Now, leaveTime, leaveTime.AddMinutes(1));
            }
        }
        finally { Directory.Delete(dataFolder, recursive: true); }
    }

    /// <summary>
    /// Eight players get exactly the presents that were given, although all come at once and every call is sent twice.
    /// </summary>
    [Fact]
    public async Task Eight_at_once_lose_and_double_nothing()
    {
        await using var server = await TestServer.Start();
        await Task.WhenAll(Enumerable.Range(0, 8).Select(async number =>
        {
            using var client = new TestClient(server.Address, account: $"player {number}");
            await client.Register();
            var userBefore = (await client.Get(Calls.InfoBasic)).user!;
            var title = new Comm.Core.Api.Title.Reward.Request.Main { title_id = 1 };
            // Both requests carry the id 5 and are under way together. One may do the work, and
            // the other must get the same successful answer, with the same 3 items, instead of a
            // refusal.
            var answers = await Task.WhenAll(client.Ask(Calls.TitleReward, title, requestId: 5),
                client.Ask(Calls.TitleReward, title, requestId: 5));
            Assert.All(answers, answer =>
            {
                Assert.Equal((int)enStatusCode.OK, answer.status_code);
                Assert.Equal(3, answer.body!.title_achievement!.item_event_info![0].num);
            });
            // Without the id 5 this is a new request and no copy, so now the title counts as
            // already rewarded.
            Assert.Equal((int)enStatusCode.AlreadyFlagged, (await client.Ask(Calls.TitleReward, title)).status_code);

            var userAfter = (await client.Get(Calls.InfoBasic)).user!;
            // The reward waits as one row in the present box and is not added to the pearls. Two
            // rows would mean that the copy was carried out as well.
            Assert.Single(userAfter.u_box!);
            Assert.Equal(userBefore.u_status!.diamond_free, userAfter.u_status!.diamond_free);
        }));
    }

    [Theory]
    [InlineData("api/title/reward", "\u0001\u0002", 400)]
    [InlineData("api/title/reward", "", 400)]
    [InlineData("api/player/update", "\u0081\u00abplayer_name\u00a1", 400)]
    [InlineData("api/title/reward", "{\"title_id\": 1}", 400)]
    public async Task Garbage_is_answered_with_an_error(string path, string body, int status)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // The expected number is the status_code inside the unpacked answer, not the status of the
        // HTTP response.
        Assert.Equal(status, Wire.Unpack<Root>(await client.Send(path, Encoding.UTF8.GetBytes(body))).status_code);
        // The refused call must leave the account able to play, with its name unchanged. This
        // matters most for the case that goes to player/update.
        Assert.Equal("Robin", (await client.Get(Calls.InfoBasic)).user!.player_name);
    }

    /// <summary>
    /// The ending .json of the path is combined with two content types that must both work. The
    /// last two bodies fail for different reasons: a lone half of a surrogate pair, which is no
    /// valid text, and JSON that breaks off before the value.
    /// </summary>
    [Theory]
    [InlineData("application/json", "{\"player_name\":\"Ann\"}", 200)]
    [InlineData("application/x-json", "{\"player_name\":\"Ann\"}", 200)]
    [InlineData("application/json", "{\"player_name\":\"\\ud800\"}", 400)]
    [InlineData("application/json", "{\"player_name\":", 400)]
    public async Task Calls_speak_JSON_too(string contentType, string body, int status)
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        await client.EnterGame();
        using var request = new HttpRequestMessage(HttpMethod.Post, "api/player/update.json")
        { Content = new StringContent(body, new MediaTypeHeaderValue(contentType)) };
        // The request is built by hand to control path and content type, so it has to name the
        // account itself.
        request.Headers.Add("X-Uuid", "a");
        using var answer = await client.Http.SendAsync(request);
        // The answer is compared as text, so the space after the colon is part of what is
        // expected.
        Assert.Contains($"\"status_code\": {status}", await answer.Content.ReadAsStringAsync());
    }

    /// <summary>
    /// Signing in with "0" asks for a new token, and a known token is accepted without another
    /// being issued. The second sign-in with "0" plays the part of another device: from then on the
    /// first token gets InvalidSignature and only the second one works.
    /// </summary>
    [Fact]
    public async Task An_account_plays_where_it_came_in_last()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        const string noTokenYet = "0";
        var (status, firstToken) = await SignIn(noTokenYet);
        Assert.Equal((int)enStatusCode.OK, status);
        Assert.Null((await SignIn(firstToken!)).NewToken);
        var (_, secondToken) = await SignIn(noTokenYet);
        Assert.Equal((int)enStatusCode.InvalidSignature, (await SignIn(firstToken!)).Status);
        Assert.Equal((int)enStatusCode.OK, (await SignIn(secondToken!)).Status);

        async Task<(int Status, string? NewToken)> SignIn(string token)
        {
            // The token itself is not sent, only the MD5 hash of its UTF-8 bytes in lower-case
            // hex. The new token comes back in the header of the same name.
            string tokenHash = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(token)));
            using var request = new HttpRequestMessage(HttpMethod.Post, Calls.InfoBasic.Path + ".msgpack")
            {
                Content = new ByteArrayContent([])
            };
            request.Headers.Add("X-Uuid", "a");
            request.Headers.Add("x-request-id2", tokenHash);
            using var answer = await client.Http.SendAsync(request);
            // A missing header becomes null, which tells the caller that no new token was issued.
            return (Wire.Unpack<Root>(await answer.Content.ReadAsByteArrayAsync()).status_code,
                answer.Headers.TryGetValues("x-request-id2", out var tokens) ? tokens.Single() : null);
        }
    }

    /// <summary>
    /// An account whose first call is refused can still play, and a late copy of an old request does nothing.
    /// </summary>
    [Fact]
    public async Task What_is_refused_leaves_nothing()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        // This is the very first call of the account, and it fails. The next line shows that the
        // profile's player is there all the same.
        Assert.Equal((int)enStatusCode.BadRequest,
            (await client.Ask(Calls.TransferCheck, new() { public_id = 1, transfer_code = "WRONG" })).status_code);
        int pearls = (await client.Get(Calls.InfoBasic)).user!.u_status!.diamond_free;
        const int ok = (int)enStatusCode.OK;
        // The second 50 arrives after 51 and is refused as outdated, while the second 51 repeats
        // the latest request and gets its OK again. Of four calls only two buy something, which at
        // 5 pearls each makes the 10 that are missing below.
        Assert.Equal<int[]>([ok, ok, (int)enStatusCode.Conflict, ok],
            [await Buy(requestId: 50), await Buy(requestId: 51), await Buy(requestId: 50), await Buy(requestId: 51)]);
        Assert.Equal(pearls - 10, (await client.Get(Calls.InfoBasic)).user!.u_status!.diamond_free);

        async Task<int> Buy(long requestId) =>
            (await client.Ask(Calls.ShopCardmax, new() { open_card_max_count = 5 }, requestId)).status_code;
    }

    /// <summary>
    /// The file server/world.bin does exist in the content folder, so its two cases show that only
    /// resources are handed out, not whatever lies beside them. The file in the DELETE case can be
    /// fetched with GET, hence 405 and not 404.
    /// </summary>
    [Theory]
    [InlineData("POST", "api/none/such.msgpack", HttpStatusCode.NotFound)]
    [InlineData("GET", "Android/1/resource/string/none.bin", HttpStatusCode.NotFound)]
    [InlineData("GET", "Android/1/server/world.bin", HttpStatusCode.NotFound)]
    [InlineData("GET", "Android/1/resource/%2e%2e/server/world.bin", HttpStatusCode.NotFound)]
    [InlineData("GET", "Android/1/../../../../../../etc/passwd", HttpStatusCode.NotFound)]
    [InlineData("DELETE", "Android/1/resource/string/infobasic.bin", HttpStatusCode.MethodNotAllowed)]
    public async Task What_is_not_served_is_refused(string method, string path, HttpStatusCode status)
    {
        await using var server = await TestServer.Start();
        using var client = new TestClient(server.Address, account: "a");
        using var answer = await client.Http.SendAsync(new(new(method), path));
        Assert.Equal(status, answer.StatusCode);
    }

    [Theory]
    [InlineData("localhost", HttpStatusCode.OK)]
    [InlineData("page.example", HttpStatusCode.MisdirectedRequest)]
    public async Task A_web_page_whose_name_stands_for_this_computer_gets_nothing(string host, HttpStatusCode status)
    {
        await using var server = await TestServer.Start();
        using var client = new TestClient(server.Address, account: "a");
        using var request = new HttpRequestMessage(HttpMethod.Post, Calls.InfoConfig.Path + ".msgpack");
        // The connection goes to the same server in both cases and only this header differs, so
        // the server has to judge by the host name that the caller used.
        request.Headers.Host = $"{host}:{server.Address.Port}";
        using var answer = await client.Http.SendAsync(request);
        Assert.Equal(status, answer.StatusCode);
    }

    [Fact]
    public async Task A_player_keeps_the_connection_while_a_thousand_others_are_opened()
    {
        await using var server = await TestServer.Start(profile: "fresh");
        using var client = new TestClient(server.Address, account: "a");
        // The player must be connected before the crowd arrives, because the test is about keeping
        // a connection and not about getting a new one.
        await client.EnterGame();
        var otherConnections = Enumerable.Range(0, 1000)
            .Select(_ => new TcpClient("127.0.0.1", server.Address.Port)).ToList();
        // A read of 0 bytes means that the other side has closed the connection. If the server
        // kept this last one open without a word, the read would go on waiting.
        int receivedBytes = await otherConnections[^1].GetStream().ReadAsync(new byte[1]);
        Assert.Equal(0, receivedBytes); // the server has closed the connection
        await client.EnterGame();
        // The crowd is released only after the player's second visit, so that visit takes place
        // while the connections are still held.
        otherConnections.ForEach(static connection => connection.Dispose());
    }

    [Fact]
    public async Task A_file_can_be_fetched_in_parts()
    {
        await using var server = await TestServer.Start();
        using var client = new TestClient(server.Address, account: "a");
        var wholeFile = await client.Http.GetByteArrayAsync("Android/7/resource/string/infobasic.bin");
        Assert.Equal(File.ReadAllBytes(Path.Combine(TestServer.Content, "resource/string/infobasic.bin")), wholeFile);

        // The path works with and without the number after Android. The range starts at offset
        // 1000 and has no end, so the answer must equal the file from its 1001st byte on.
        using var restRequest = new HttpRequestMessage(HttpMethod.Get, "Android/resource/string/infobasic.bin")
        { Headers = { Range = new RangeHeaderValue(1000, to: null) } };
        using var answer = await client.Http.SendAsync(restRequest);
        Assert.Equal(HttpStatusCode.PartialContent, answer.StatusCode);
        Assert.Equal(wholeFile[1000..], await answer.Content.ReadAsByteArrayAsync());

        // Offsets count from 0, so the length of the file is the first offset behind its last
        // byte. A start there leaves nothing to send and must give 416, not an empty part.
        using var requestBeyondEnd = new HttpRequestMessage(HttpMethod.Get, "Android/resource/string/infobasic.bin")
        { Headers = { Range = new RangeHeaderValue(wholeFile.Length, to: null) } };
        using var emptyAnswer = await client.Http.SendAsync(requestBeyondEnd);
        Assert.Equal(HttpStatusCode.RequestedRangeNotSatisfiable, emptyAnswer.StatusCode);
    }

    /// <summary>
    /// The test plays the packer, which shares a folder with the server. The file "coming" says
    /// that the packer is at work, and "wanted" receives the wishes for files that are missing. The
    /// world file is copied because this server does not use the usual content folder.
    /// </summary>
    [Fact]
    public async Task A_file_that_is_still_being_made_is_wished_for_and_waited_for()
    {
        string folder = Directory.CreateTempSubdirectory("coming").FullName;
        File.WriteAllText(Path.Combine(folder, "coming"), "");
        Directory.CreateDirectory(Path.Combine(folder, "wanted"));
        Directory.CreateDirectory(Path.Combine(folder, "resource"));
        Directory.CreateDirectory(Path.Combine(folder, "server"));
        File.Copy(Path.Combine(TestServer.Content, "server", "world.bin"), Path.Combine(folder, "server/world.bin"));
        await using var server = await Quorel.Server.GameServer.Start(new() { ContentFolder = folder, Seed = 1 });
        using var client = new TestClient(server.Address, account: "a");
        // The download is not awaited yet, as it cannot finish before the file is there. The loop
        // below waits for the wish, whose name is the path with "+" in place of the slash.
        var download = client.Http.GetStringAsync("Android/7/resource/late.bin");
        while (!File.Exists(Path.Combine(folder, "wanted/resource+late.bin"))) await Task.Delay(10);
        Assert.False(download.IsCompleted);
        // The packer, too, moves a file into its place when it is whole.
        File.WriteAllText(Path.Combine(folder, "late"), "here");
        File.Move(Path.Combine(folder, "late"), Path.Combine(folder, "resource/late.bin"));
        Assert.Equal("here", await download);

        // A client that has to wait longer is told to ask again, as long as the packer is at work.
        using var busyAnswer = await client.Http.GetAsync("Android/7/resource/later.bin");
        Assert.Equal(HttpStatusCode.ServiceUnavailable, busyAnswer.StatusCode);
        // A delay of zero invites the client to ask again at once, so the waiting is done by the
        // server and not between the requests.
        Assert.Equal(TimeSpan.Zero, busyAnswer.Headers.RetryAfter?.Delta);
        // The age of the marker counts, not just its presence. Two minutes without a write mean
        // that the packer has stopped, so the same request now ends in 404 instead of 503.
        File.SetLastWriteTimeUtc(Path.Combine(folder, "coming"), DateTime.UtcNow.AddMinutes(-2));
        using var finalAnswer = await client.Http.GetAsync("Android/7/resource/later.bin");
        Assert.Equal(HttpStatusCode.NotFound, finalAnswer.StatusCode);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The last number is the least count of cards, and the upper bound is the player's own
    /// card_max. Unlike a player who registers, these have the tutorial behind them.
    /// </summary>
    [Theory]
    [InlineData("fresh", 1, 10)]
    [InlineData("middle", 14, 30)]
    [InlineData("full", 60, 40)]
    public async Task Profiles_begin_further_on(string profile, int rank, int cards)
    {
        await using var server = await TestServer.Start(profile);
        using var client = new TestClient(server.Address, account: "a");
        var user = (await client.Get(Calls.InfoBasic)).user!;
        Assert.Equal((rank, 1), (user.u_status!.player_rank, user.main_tutorial_clear_flag));
        Assert.InRange(user.u_card!.Length, cards, user.u_status.card_max);
        // The cards must arrive in ascending order of card_no, so the list is compared with a
        // sorted copy of itself.
        Assert.Equal(user.u_card.Select(card => card.card_no).Order(), user.u_card.Select(card => card.card_no));
        await client.Get(Calls.MypageMypage);
    }

    /// <summary>A profile that is made for an event begins also while that event is far away.</summary>
    [Fact]
    public async Task Every_profile_can_begin_on_any_day()
    {
        foreach (string profile in Quorel.Server.Profiles.SetUpsByName.Keys)
        {
            await using var server = await TestServer.Start(profile);
            // Six new accounts arrive on days 0, 5, 10, 15, 20 and 25 after the start. Each needs
            // its own name, since a returning account would not begin the profile again.
            for (int visitor = 0; visitor < 6; visitor++, server.Clock.Now = server.Clock.Now.AddDays(5))
            {
                using var client = new TestClient(server.Address, account: $"{visitor}");
                Assert.NotNull((await client.Get(Calls.InfoBasic)).user);
            }
        }
    }

    /// <summary>The calendar decides what the server sends, and on a new day every client must sign in again.</summary>
    [Fact]
    public async Task Time_moves_the_world()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        var master = (await client.Get(Calls.InfoBasic)).master!;
        Assert.Equal([EventIds.IceCream, EventIds.Duels], master.m_event!.Select(eventRow => eventRow.event_id));
        Assert.DoesNotContain(master.m_program!, program => program.program_id == EventIds.Outing);
        Assert.Null(master.m_card);
        Assert.Equal(EventIds.IceCream, master.m_task_limited_term!.event_id);

        server.Clock.Now = new(2019, 12, 23, 8, 0, 0);
        // After the jump this call is refused until InfoBasic has been asked for again, which
        // brings the new calendar as well.
        Assert.Equal((int)enStatusCode.DateChanged, (await client.Ask(Calls.MypageMypage)).status_code);
        var laterAnswer = await client.Get(Calls.InfoBasic);
        Assert.Contains(laterAnswer.master!.m_event!, eventRow => eventRow.event_id == EventIds.Outing);
        Assert.Equal(1, laterAnswer.user!.u_mypage_announce!.event_finish_flag);
        // The refused visit above must not have used up the bonus, so this one still counts as the
        // first.
        Assert.Equal(1, (await client.Get(Calls.MypageMypage)).u_loginbonus!.login_count);
    }

    /// <summary>The event's own page may have been the first to notice the end.</summary>
    [Fact]
    public async Task Home_tells_of_an_event_that_has_ended_meanwhile()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        // The end is read from the calendar that was sent, so the test still holds if the event is
        // moved.
        var end = DateTime.Parse((await client.Get(Calls.InfoBasic)).master!.m_event!.First(static eventRow =>
            eventRow.event_id == EventIds.IceCream).event_ed_date!);
        server.Clock.Now = end.AddMinutes(-1);
        int presents = (await client.Get(Calls.InfoBasic)).user!.u_mypage_announce!.box_count;
        server.Clock.Now = end.AddMinutes(1);
        // This call comes before the home page on purpose. If it settled the event and kept that
        // to itself, the home page would have neither the notice nor the new presents to show.
        await client.Get(Calls.MypageEventmypage, new() { event_id = EventIds.IceCream });
        var notices = (await client.Get(Calls.MypageMypage)).item_save_info!.u_mypage_announce!;
        Assert.Equal(1, notices.event_finish_flag);
        Assert.True(notices.box_count > presents);
    }

    /// <summary>
    /// After the last event of the calendar the first one comes again, and every player begins it anew.
    /// </summary>
    [Fact]
    public async Task The_calendar_goes_round()
    {
        await using var server = await TestServer.Start(profile: "middle");
        using var client = new TestClient(server.Address, account: "a");
        var firstAnswer = await client.Get(Calls.InfoBasic);
        Assert.Contains(firstAnswer.user!.u_event!, row => row is { event_id: EventIds.IceCream, event_point: > 0 });
        // A round lasts 35 days, so these are days 35 and 245. The second step passes over several
        // rounds at once, as for a player who has long been away.
        foreach (int round in (int[])[1, 7])
        {
            // The program is opened before the jump, so that the new_flag of 1 expected afterwards
            // shows a fresh start.
            await client.Get(Calls.ProgramSelect, new() { program_id = EventIds.IceCream });
            server.Clock.Now = new DateTime(2019, 12, 1, 12, 0, 0).AddDays(35 * round);
            var nextAnswer = await client.Get(Calls.InfoBasic);
            Assert.Equal(firstAnswer.master!.m_event!.Select(eventRow => eventRow.event_id),
                nextAnswer.master!.m_event!.Select(eventRow => eventRow.event_id));
            Assert.Equal(firstAnswer.master.m_blog![^1].blog_id, nextAnswer.master.m_blog![^1].blog_id);
            string end = nextAnswer.master.m_event!
                .First(eventRow => eventRow.event_id == EventIds.IceCream).event_ed_date!;
            // The ids repeat but the dates must not: the end has to lie within 8 days after the
            // present time, in the round that is running now.
            Assert.InRange(DateTime.Parse(end), server.Clock.Now, server.Clock.Now.AddDays(8));
            Assert.Equal(1, nextAnswer.user!.u_mypage_announce!.event_finish_flag);
            Assert.Empty(nextAnswer.user.u_event!);
            Assert.Equal(1,
                nextAnswer.user.u_program!.Single(static row => row.program_id == EventIds.IceCream).new_flag);
            // New points give the next jump something to clear. Otherwise u_event would be empty
            // already and its check would show nothing.
            server.ChangePlayer(visit => visit.GainEventPoints(EventIds.IceCream, points: 100));
            // Taking the notice down lets the next round prove that it is raised again.
            await client.Get(Calls.AnnounceDown, new() { event_finish_flag = 1 });
        }
    }

    [Fact]
    public async Task A_player_moves_to_another_account_with_his_code()
    {
        await using var server = await TestServer.Start();
        using var oldClient = new TestClient(server.Address, account: "old");
        using var newClient = new TestClient(server.Address, account: "new");
        await oldClient.Register();
        var player = (await oldClient.Get(Calls.InfoBasic)).user!;
        var code = new Comm.Core.Api.Transfer.Register.Request.Main
        {
            public_id = player.public_id, transfer_code = player.transfer_code
        };

        // The public id alone must not be enough. This is tried while the player still belongs to
        // the old account, so the refusal is due to the empty code.
        Assert.Equal((int)enStatusCode.BadRequest,
            (await newClient.Ask(Calls.TransferRegister,
                new() { public_id = player.public_id, transfer_code = "" })).status_code);
        // A code typed by hand may have a space in front or small letters, and it must work all
        // the same.
        code.transfer_code = $" {player.transfer_code!.ToLowerInvariant()}";
        Assert.Equal("Robin", (await newClient.Get(Calls.TransferRegister, code)).transfer_data!.player_name);
        Assert.Equal(player.player_id, (await newClient.Get(Calls.InfoBasic)).user!.player_id);
        Assert.Equal((int)enStatusCode.RequiredPlayerInfo, (await oldClient.Ask(Calls.InfoBasic)).status_code);
        // The spelling is the one that was accepted above, so the refusal shows that the code
        // cannot be used a second time to fetch the player back.
        Assert.Equal((int)enStatusCode.BadRequest, (await oldClient.Ask(Calls.TransferRegister, code)).status_code);
    }
}
