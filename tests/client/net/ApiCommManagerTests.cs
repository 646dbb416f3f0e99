/*
 * Runs the network client in a test scene against a fake local server and checks which requests
 * arrive, what dialogs, hooks and callbacks are told, and what the data store holds afterwards. A
 * test scripts the server's answers in order, points the client at it with UseServers, makes its
 * calls and lets Until run frames until the log or the received requests show the result. Recorder
 * and LogStatus write to the same m_log, so its order is the order of events. UseServers has to
 * come before the calls, and again after RestartClient, because the address is set on the client
 * itself.
 */
using System.Net;
using System.Net.Sockets;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Messages;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Text;
using Comm.Core.Api.GenericObjects.User;
using Titles = Comm.Core.Api.Title.Get.Response.Main;
using Basic = Comm.Core.Api.Info.Basic.Response.Main;
using Config = Comm.Core.Api.Info.Config.Response.Main;
using News = Comm.Core.Api.Info.Event.Response.Main;
using Lock = Comm.Core.Api.Card.Lock.Response.Main;

namespace Quorel.Tests.Client.Net;

/// <summary>
/// xUnit doesn't run tests of one collection in parallel. That matters here, as the server
/// addresses, the saved data and the global values are reached through static members.
/// </summary>
[Collection("scene")]
public sealed class ApiCommManagerTests : IDisposable
{
    /// <summary>
    /// Takes the place of the dialogs and of the request hook at once. OpenRetry writes no log
    /// entry but keeps its callbacks, so a test acts as the player by invoking Retry or
    /// BackToTitle.
    /// </summary>
    sealed class Recorder(List<string> log) : INetworkScreens, IRequestHook
    {
        public Action? Retry { get; private set; }
        public Action? BackToTitle { get; private set; }
        public bool IsConnecting { get; private set; }
        public void SetConnecting(bool on) => log.Add((IsConnecting = on) ? "connecting" : "connected");
        public void SetUnavailable(bool on) => log.Add("unavailable " + on);
        /// <summary>
        /// Both callbacks are replaced at each opening, so BackToTitle is null whenever the client
        /// offers no way to the title.
        /// </summary>
        public void OpenRetry(enStatusCode status, Action retry, Action? top) => (Retry, BackToTitle) = (retry, top);
        /// <summary>
        /// Details follow the number without a space. Tests that wait for a plain entry such as
        /// "error 500" therefore rely on details being null or empty.
        /// </summary>
        public void OpenTop(enStatusCode status, Action? onClosed, string? details) =>
            log.Add($"error {(int)status}{details}");
        public void BeforeRequest(enApiType call) => log.Add("before " + call);
        public void AfterRequest(enApiType call) => log.Add("after " + call);
    }

    /// <summary>
    /// Only Uid carries a value, and it decides under which key the calls of a player are kept, as
    /// in "owedRobin".
    /// </summary>
    sealed record Account(string? Uid) : IPlayerAccount
    {
        public string? AccessToken => null;
        public string? Name => null;
        public string? Channel => null;
        public string? AppId => null;
        public void InitializePurchasing() { }
    }

    /// <summary>
    /// The revision 7 comes back as RevTerms, which shows that this answer was the one taken. The
    /// same bytes also serve as a plain success for calls of other types.
    /// </summary>
    static readonly byte[] s_goodAnswer = Wire.Pack(new Root<Config>
    {
        status_code = 200, execute_date = "2019-12-01 09:00:00", body = new() { terms_revision = 7 }
    });

    /// <summary>
    /// Recorder holds this same list, so a test empties it with Clear to start afresh.
    /// </summary>
    readonly List<string> m_log = [];
    readonly TestScene m_testScene = new();
    readonly Recorder m_networkDialogs;
    /// <summary>
    /// RestartClient replaces this client, so use the field and keep no reference to it across a
    /// restart.
    /// </summary>
    ApiCommManager m_client;

    /// <summary>
    /// xUnit creates the class anew for each test, and the field initializers run first, so the
    /// scene exists before the client's object is made.
    /// </summary>
    public ApiCommManagerTests()
    {
        m_networkDialogs = new(m_log);
        m_client = CreateClient();
    }

    ApiCommManager CreateClient()
    {
        var netObject = new SceneObject("Net");
        netObject.Add<AppResourceManager>();
        netObject.Add<AppSaveDataManager>();
        netObject.Add<AppGlobalManager>();
        var client = netObject.Add<ApiCommManager>();
        client.Screens = m_networkDialogs;
        // The "before" and "after" entries in the log come through this one hook.
        client.Hooks[RequestHook.StaticMenu] = m_networkDialogs;
        return client;
    }

    /// <summary>
    /// Acts out closing the game and starting it again: the old client is gone before the new one
    /// is made, while log, scene and server stay. The account is set before any call, since the
    /// kept calls belong to a player.
    /// </summary>
    void RestartClient(string player)
    {
        m_client.Object.DiscardNow();
        m_client = CreateClient();
        m_client.Account = new Account(player);
    }

    public void Dispose() => m_testScene.Dispose();

    /// <summary>
    /// Closes the connection without sending a byte, which the client treats as a network failure,
    /// unlike an answer that arrives but is empty.
    /// </summary>
    static Task BreakConnection(NetworkStream stream)
    {
        stream.Close();
        return Task.CompletedTask;
    }

    [Fact]
    public void An_answer_that_breaks_off_is_asked_for_again_with_the_same_id()
    {
        // The first answer stops after 10 bytes, so the client can only succeed by asking again on
        // its own.
        using var server = new FakeServer(FakeServer.AnswerWith(s_goodAnswer, sentBytes: 10),
            FakeServer.AnswerWith(s_goodAnswer));
        UseServers(server.Address);
        SysRequestInfo.Config(LogStatus);
        Until(() => m_log.Contains("heard 200"));
        // Two requests reach the server, yet the hook and the callback are each told once: the
        // repetition stays inside a single call.
        Assert.Equal(["before InfoConfig", "connecting", "connected", "after InfoConfig", "heard 200"], m_log);
        Assert.Equal(2, server.RequestHeaders.Count);
        // Comparing the whole header text includes x-request-id, by which a repeated request can
        // be told from a new call.
        Assert.Equal(server.RequestHeaders[0], server.RequestHeaders[1]);
        Assert.Equal("7", m_client.RevTerms);
    }

    [Fact]
    public void A_call_says_who_calls_and_that_the_last_answer_was_heard()
    {
        const string firstAnswersId = "77";
        using var server = new FakeServer(
            FakeServer.AnswerWith(s_goodAnswer, headers: $"x-request-id2: {firstAnswersId}\r\n"),
            FakeServer.AnswerWith(s_goodAnswer));
        UseServers(server.Address);
        SysRequestInfo.Config(LogStatus);
        SysRequestInfo.Config(LogStatus);
        // Both calls are made at once, but the second carries the id from the first answer, so it
        // can't go out before that answer is in.
        Until(() => m_log.Count(entry => entry == "heard 200") == 2);
        string[] expected = ["x-app-version", "x-revision-low", "x-revision-event", "x-revision-basic",
            "x-revision-manifest", "x-platform-id", "x-platform-version", "x-server-id", "x-model", "x-request-id",
            "x-request-id2", "x-cnonce", "x-player-id", "x-device-info", "accept-encoding"];
        // Each line is cut at its colon, and Intersect keeps the order of the received headers. So
        // this checks the order of the names as well as their presence, and ignores other headers.
        Assert.Equal(expected, server.RequestHeaders[0].Split("\r\n").Select(header => header.Split(':')[0])
            .Intersect(expected));
        // Before any answer was heard, the call has the id 0 and reports the hash of "0" as the
        // last answer's id.
        Assert.Equal("0", FakeServer.ReadHeader(server.RequestHeaders[0], "x-request-id"));
        Assert.Equal(ApiCommManager.MD5("0"), FakeServer.ReadHeader(server.RequestHeaders[0], "x-request-id2"));
        Assert.Equal(ApiCommManager.MD5(firstAnswersId),
            FakeServer.ReadHeader(server.RequestHeaders[1], "x-request-id2"));
        Assert.True(long.Parse(FakeServer.ReadHeader(server.RequestHeaders[1], "x-request-id")) > 1);
        Assert.Equal("identity", FakeServer.ReadHeader(server.RequestHeaders[0], "accept-encoding"));
        Assert.Equal("application/x-msgpack", FakeServer.ReadHeader(server.RequestHeaders[0], "content-type"));
        // The call has no body, but its length and content type are sent all the same.
        Assert.Equal("0", FakeServer.ReadHeader(server.RequestHeaders[0], "content-length"));
    }

    [Fact]
    public void An_answer_that_comes_too_late_counts_no_more()
    {
        // Holds the first answer back until the test has let the time limit pass.
        var answerRelease = new TaskCompletionSource();
        byte[] oldAnswer = Wire.Pack(new Root<Config> { status_code = 200, body = new() { terms_revision = 1 } });
        using var slowServer = new FakeServer(async stream =>
        {
            await answerRelease.Task;
            await FakeServer.AnswerWith(oldAnswer)(stream);
        }, FakeServer.AnswerWith(s_goodAnswer));
        UseServers(slowServer.Address);
        SysRequestInfo.Config(LogStatus);
        // The request must have arrived before time moves on, or the late answer would belong to
        // no call.
        Until(() => slowServer.RequestHeaders.Count == 1);
        // Until runs its frames with zero seconds, so only this frame advances the clock, far
        // enough for the client to give up waiting. The old answer with revision 1 is released
        // afterwards and must not replace the 7.
        m_testScene.RunFrames(count: 1, frameSeconds: 10.5);
        answerRelease.SetResult();
        Until(() => m_log.Contains("heard 200"));
        Assert.Equal("7", m_client.RevTerms);
    }

    [Fact]
    public void A_server_that_doesnt_answer_gives_way_to_the_next_one()
    {
        // Port 0 lets the system pick a free port. It is read while the listener is open, and once
        // that is closed nothing answers there.
        var closedListener = new TcpListener(IPAddress.Loopback, 0);
        closedListener.Start();
        string deadAddress = $"http://127.0.0.1:{((IPEndPoint)closedListener.LocalEndpoint).Port}";
        closedListener.Dispose();
        using var server = new FakeServer(FakeServer.AnswerWith(s_goodAnswer));
        UseServers(deadAddress, server.Address);
        SysRequestInfo.Config(LogStatus);
        Until(() => m_log.Contains("heard 200"));
        // The client adds the closing slash, which the server's own address lacks.
        Assert.Equal(server.Address + "/", m_client.ServerUrl);
        const string errorOfFirstServer = "0902", noError = "0000";
        // ErrNo has four digits for each address in their order: 0902 for the dead one and 0000
        // for the one that answered.
        Assert.Equal(errorOfFirstServer + noError, ApiType.ServerAddresses.ErrNo);
    }

    [Fact]
    public void A_call_that_costs_something_is_sent_again_only_when_the_player_wants()
    {
        using var server = new FakeServer(FakeServer.AnswerWith([], sentBytes: 0),
            BreakConnection, FakeServer.AnswerWith(s_goodAnswer));
        UseServers(server.Address);
        // An answer without a body has come as a whole, so the client doesn't take it for a failure of the network.
        SysRequestScout.Play(scoutId: 1, (int)Sys.ScoutConsumeType.DiamondPurchase, LogStatus);
        // The empty answer ends the first call with an error instead of a second try, so one
        // request has been made so far.
        Until(() => m_log.Contains("error 991"));
        SysRequestScout.Play(scoutId: 1, (int)Sys.ScoutConsumeType.DiamondPurchase, LogStatus);
        Until(() => m_networkDialogs.Retry != null);
        // These frames give the client the chance to send again by itself. The count stays at 2,
        // one request for each of the two calls.
        for (int i = 0; i < 20; i++) m_testScene.Scene.RunFrame();
        Assert.Equal(2, server.RequestHeaders.Count);
        // After the first failure only a retry is offered. The way to the title comes when the
        // retry fails too, as the next test shows.
        Assert.Null(m_networkDialogs.BackToTitle);
        m_networkDialogs.Retry!();
        Until(() => server.RequestHeaders.Count == 3);
    }

    /// <summary>
    /// Calls that wait behind the failed one are dropped. Those that report what the player has done go out when he is
    /// back.
    /// </summary>
    [Fact]
    public void After_the_player_gives_up_a_call_its_answer_isnt_told()
    {
        // The two broken connections are for the paid call and its retry, the two good answers for
        // what goes out after the player has given up.
        using var server = new FakeServer(BreakConnection, BreakConnection,
            FakeServer.AnswerWith(s_goodAnswer), FakeServer.AnswerWith(s_goodAnswer));
        UseServers(server.Address);
        SysRequestScout.Play(scoutId: 1, (int)Sys.ScoutConsumeType.DiamondPurchase, LogStatus);
        m_client.Request(enApiType.InfoConfig, LogStatus, reqBody: null);
        m_client.Request(enApiType.DeckFavorite, LogStatus, reqBody: null);
        Until(() => m_networkDialogs.Retry != null);
        m_networkDialogs.Retry!();
        Until(() => m_networkDialogs.BackToTitle != null);
        m_networkDialogs.BackToTitle!();
        // Nothing may go out or be reported by itself now. With "connected" as the last entry, no
        // callback was told after the connection ended.
        for (int i = 0; i < 20; i++) m_testScene.Scene.RunFrame();
        Assert.Equal(2, server.RequestHeaders.Count);
        Assert.Equal("connected", m_log[^1]);
        m_client.Request(enApiType.InfoBasic, LogStatus, reqBody: null);
        Until(() => server.RequestHeaders.Count == 4);
        // Skip(2) passes over both attempts of the paid call. InfoConfig is missing because it was
        // dropped, while DeckFavorite was kept and goes ahead of InfoBasic.
        Assert.Equal(["/api/deck/favorite.msgpack", "/api/info/basic.msgpack"],
            server.RequestHeaders.Skip(2).Select(FakeServer.ReadPath));
    }

    /// <summary>If a kept call went out after the player had signed in, it would undo what he has done since.</summary>
    [Fact]
    public void Kept_calls_go_out_before_the_player_signs_in_also_when_the_network_breaks_again()
    {
        // The lesson is refused with 500 and kept, its next try breaks off, the third succeeds,
        // and only then does InfoBasic go out. That makes three times "lesson" before "basic".
        using var server = new FakeServer(FakeServer.AnswerWith(Wire.Pack(new Root { status_code = 500 })),
            BreakConnection, FakeServer.AnswerWith(s_goodAnswer), FakeServer.AnswerWith(s_goodAnswer));
        UseServers(server.Address);
        SysRequest.Request(enApiType.DeckLesson, LogStatus);
        Until(() => m_log.Contains("error 500"));
        m_client.Request(enApiType.InfoBasic, LogStatus, reqBody: null);
        Until(() => server.RequestHeaders.Count == 4);
        Assert.Equal(["lesson", "lesson", "lesson", "basic"], server.RequestedCalls);
    }

    /// <summary>
    /// The server refuses because another device has taken over, because of an error, or because its disk is full.
    /// </summary>
    [Theory]
    [InlineData(480, enApiType.WorkEnd, "end")]
    [InlineData(500, enApiType.DeckNamechange, "namechange")]
    [InlineData(530, enApiType.LessonAdvend, "advend")]
    public void Refused_calls_are_kept_and_sent_at_each_sign_in_until_the_server_takes_them(int status,
        enApiType call, string callName)
    {
        byte[] refusal = Wire.Pack(new Root { status_code = status });
        using var server = new FakeServer(FakeServer.AnswerWith(refusal), FakeServer.AnswerWith(refusal),
            FakeServer.AnswerWith(s_goodAnswer),
            FakeServer.AnswerWith(s_goodAnswer), FakeServer.AnswerWith(s_goodAnswer),
            FakeServer.AnswerWith(s_goodAnswer));
        UseServers(server.Address);
        SysRequest.Request(call, LogStatus);
        Until(() => m_log.Contains($"error {status}"));
        for (int attempt = 0; attempt < 3; attempt++)
        {
            // Cleared so that the wait below ends with an entry of this attempt and not with an
            // older one.
            m_log.Clear();
            m_client.Request(enApiType.InfoBasic, LogStatus, reqBody: null);
            Until(() => m_log.Count > 0);
        }
        // The first call is refused. At the first sign-in it is refused again, yet "basic" still
        // follows; at the second it is taken before "basic"; at the third nothing is left to send
        // but "basic".
        Assert.Equal([callName, callName, "basic", callName, "basic", "basic"], server.RequestedCalls);
    }

    /// <summary>The kept calls go out once, in their order, and only for the player who made them.</summary>
    [Fact]
    public void Calls_kept_when_the_game_was_closed_go_out_when_the_player_is_back()
    {
        // Leaves the first request without an answer until its client is gone, as if the game had
        // been closed in the middle of a call.
        var gameClosed = new TaskCompletionSource();
        using var server = new FakeServer(_ => gameClosed.Task, FakeServer.AnswerWith(s_goodAnswer),
            FakeServer.AnswerWith(s_goodAnswer),
            FakeServer.AnswerWith(s_goodAnswer), FakeServer.AnswerWith(s_goodAnswer),
            FakeServer.AnswerWith(s_goodAnswer));
        RestartClient("Robin");
        UseServers(server.Address);
        SysRequest.Request(enApiType.DeckLesson, LogStatus);
        Until(() => server.RequestHeaders.Count == 1);
        // This call waits behind the unanswered lesson, so both have to be found in the saved data
        // after the restart.
        SysRequestWork.End("shift", areaId: 1, spotId: 1, coin: 3, itemCount: 0, SysRequest.SendLater);
        const string keptCalls = "owedRobin", damagedCalls = "Nonsense\n999 AA==\nInfoLow \nWorkEnd ?\n";
        // The damaged lines stand before the real ones, so the client has to pass over them and
        // still send those that follow.
        AppSaveDataManager.SetString(keptCalls, damagedCalls + AppSaveDataManager.GetString(keptCalls, ""));
        // The counts are totals since the start. Ada adds only her "basic" to the hanging lesson,
        // which makes 2; Robin then adds "lesson", "end" and "basic" for 5; his second return adds
        // just "basic" for 6.
        foreach (var (player, requestCount) in new[]
        {
            (Player: "Ada", RequestCount: 2), (Player: "Robin", RequestCount: 5), (Player: "Robin", RequestCount: 6),
        })
        {
            RestartClient(player);
            // TrySetResult is needed because the loop comes here three times, and SetResult would
            // throw the second time.
            gameClosed.TrySetResult();
            UseServers(server.Address);
            m_log.Clear();
            m_client.Request(enApiType.InfoBasic, LogStatus, reqBody: null);
            Until(() => server.RequestHeaders.Count == requestCount && m_log.Count > 0);
        }
        Assert.Equal(["lesson", "basic", "lesson", "end", "basic", "basic"], server.RequestedCalls);
    }

    [Fact]
    public void Kept_calls_go_out_before_new_ones()
    {
        // The refused lesson is kept, and here an ordinary new call brings it out again ahead of
        // itself, without InfoBasic.
        using var server = new FakeServer(FakeServer.AnswerWith(Wire.Pack(new Root { status_code = 500 })),
            FakeServer.AnswerWith(s_goodAnswer), FakeServer.AnswerWith(s_goodAnswer));
        UseServers(server.Address);
        SysRequest.Request(enApiType.DeckLesson, LogStatus);
        Until(() => m_log.Contains("error 500"));
        SysRequest.Request(enApiType.DeckFavorite, LogStatus);
        Until(() => m_log.Contains("heard 200"));
        Assert.Equal(["lesson", "lesson", "favorite"], server.RequestedCalls);
    }

    [Fact]
    public void A_broken_answer_changes_nothing()
    {
        byte[] brokenAnswer = Wire.Pack(new Root<Lock>
        {
            status_code = 200, execute_date = "2020-01-01 00:00:00",
            body = new() { item_save_info = new() { u_card = [new()], u_item = [new()] } }
        });
        // The bytes are cut before the server gets them, so the loss lies in the content and not
        // in the transfer. The client reports 991 and doesn't ask again.
        using var server = new FakeServer(FakeServer.AnswerWith(brokenAnswer[..^30]));
        UseServers(server.Address);
        SysRequestCardLock.Lock(cardNo: 1, favoriteFlag: 1, LogStatus);
        Until(() => m_log.Contains("error 991"));
        var dataStore = m_client.DataStoreReader;
        // The answer carried cards and a date, so a client that stored anything before it had read
        // the whole would be caught here.
        Assert.Null(dataStore.userData.u_card);
        Assert.Null(dataStore.CardLock);
        Assert.Equal("", dataStore.LatestExecuteDate);
        Assert.DoesNotContain(m_log, entry => entry.StartsWith("heard"));
    }

    [Theory]
    [InlineData(474, "heard 474")]
    [InlineData(433, "heard 433")]
    [InlineData(481, "error 481")]
    [InlineData(530, "unavailable True", "error 530")]
    public void A_feature_hears_of_the_errors_that_it_can_explain_and_a_dialog_tells_the_rest(
        int status, params string[] expectedLog)
    {
        using var server = new FakeServer(FakeServer.AnswerWith(Wire.Pack(new Root<Config> { status_code = status })));
        UseServers(server.Address);
        const string shownNoticesKey = "Mypage_Notification_Key";
        // Starts at 1 so that a reset becomes visible at the end.
        AppGlobalManager.SetInt(shownNoticesKey, 1);
        SysRequestInfo.Config(LogStatus);
        Until(() => m_log.Contains(expectedLog[^1]));
        // A refused call has no "after" entry, in contrast to one that succeeds.
        Assert.Equal(["before InfoConfig", "connecting", "connected", .. expectedLog], m_log);
        bool isNewDay = status == (int)enStatusCode.DateChanged;
        // A missing key would read as 1 because of the default, so 0 shows that the value was
        // really set back.
        Assert.Equal(isNewDay ? 0 : 1, AppGlobalManager.GetInt(shownNoticesKey, defaultValue: 1));
    }

    [Theory]
    [InlineData(false, "first 474")]
    [InlineData(true, "first 474", "second 200")]
    public void Calls_behind_a_refused_one_go_out_only_when_that_was_expected(
        bool isExpected, params string[] expectedLog)
    {
        byte[] refusal = Wire.Pack(new Root<Config> { status_code = (int)enStatusCode.NotEnoughItem });
        using var server = new FakeServer(FakeServer.AnswerWith(refusal), FakeServer.AnswerWith(s_goodAnswer));
        UseServers(server.Address);
        // The last argument lists the refusals that the caller expects. With NotEnoughItem in it
        // the queue goes on after 474; with an empty list the second call is dropped and its
        // callback hears nothing.
        m_client.Request(enApiType.InfoConfig, status => m_log.Add($"first {(int)status}"), reqBody: null,
            isExpected ? [enStatusCode.NotEnoughItem] : []);
        m_client.Request(enApiType.InfoConfig, status => m_log.Add($"second {(int)status}"), reqBody: null);
        Until(() => m_log.Contains(expectedLog[^1]));
        // Gives a second call that should have been dropped time to show up in the log.
        for (int i = 0; i < 20; i++) m_testScene.Scene.RunFrame();
        Assert.Equal(expectedLog, m_log);
    }

    [Fact]
    public void A_text_that_is_no_address_fails_like_a_server_that_doesnt_answer()
    {
        // The text can't be used as an address, and the call ends with 902, the same number that
        // ErrNo notes for a server that can't be reached.
        UseServers("err: url not configed");
        SysRequestInfo.Config(LogStatus);
        Until(() => m_log.Contains("error 902"));
    }

    /// <summary>
    /// Only the host counts, not the port or path: "game.stg.example:8443/dev/" is Stg in spite of
    /// its path. In "dev-stg.example" dev wins over stg, a host with neither is Pro, and an empty
    /// address is None.
    /// </summary>
    [Theory]
    [InlineData("", enEnv.None)]
    [InlineData("https://dev-stg.example/", enEnv.Dev)]
    [InlineData("https://game.stg.example:8443/dev/", enEnv.Stg)]
    [InlineData("https://game.example/", enEnv.Pro)]
    public void A_host_says_what_its_server_is_for(string address, enEnv expected)
    {
        m_client.ServerUrl = address;
        Assert.Equal(expected, m_client.Environment);
    }

    [Fact]
    public void An_answer_that_cant_be_worked_with_is_told_and_changes_nothing()
    {
        // The answer can be unpacked, but its second card is null. The valid first card must not
        // be stored either.
        byte[] answerWithGap = Wire.Pack(new Root<Lock>
        {
            status_code = 200, body = new() { item_save_info = new() { u_card = [new(), null!] } }
        });
        // The second answer succeeds by its status but has no body, which has to end in the same
        // error.
        using var server = new FakeServer(FakeServer.AnswerWith(answerWithGap),
            FakeServer.AnswerWith(Wire.Pack(new Root<Lock> { status_code = 200 })));
        UseServers(server.Address);
        string clientParseError = $"error {(int)enStatusCode.ClientParseError}";
        for (int callCount = 1; callCount <= 2; callCount++)
        {
            SysRequestCardLock.Lock(cardNo: 1, favoriteFlag: 1,
                SysRequest.OnSuccess(Calls.CardLock, _ => m_log.Add("heard")));
            // The entries add up over both rounds, so the second round waits for a second error
            // and isn't satisfied by the first.
            Until(() => m_log.Count(entry => entry == clientParseError) == callCount);
        }
        Assert.DoesNotContain("heard", m_log);
        Assert.Null(m_client.DataStoreReader.userData.u_card);
    }

    [Fact]
    public void Answers_can_be_purged_and_new_player_data_are_merged()
    {
        using var server = new FakeServer(FakeServer.AnswerWith(s_goodAnswer),
            FakeServer.AnswerWith(Wire.Pack(new Root<Titles> { status_code = 200, body = new() })));
        UseServers(server.Address);
        SysRequestInfo.Config(LogStatus);
        SysRequestTitle.Get(LogStatus);
        Until(() => m_log.Count(entry => entry == "heard 200") == 2);
        var dataStore = m_client.DataStoreReader;
        // The purge removes the config answer but leaves the title answer in place.
        dataStore.PurgeAll();
        Assert.Null(dataStore.InfoConfig);
        Assert.Equal(200, dataStore.TitleGet?.status_code);

        // The file has to be written before InitConfig reads the words. It holds "fool" in small
        // letters, and the name "Fool" still turns into three stars.
        new AppFileInfo("Asset/resource/string/wordfilter.bin").Write("fool\n"u8);
        new SceneObject("Filter").Add<GreatWallFilter>().InitConfig();
        dataStore.userData.u_card = [new()];
        // A null list in the new data leaves the old one as it is, while an empty list replaces
        // it. So the card from before stays, as u_card isn't set, and u_item ends with length 0.
        dataStore.MergeUserData(new UserObject { player_name = "Fool", title_id = 7, u_item = [], u_status = new() });
        Assert.Equal("***", dataStore.userData.player_name);
        Assert.Equal(7, dataStore.userData.title_id);
        Assert.Single(dataStore.userData.u_card);
        Assert.Equal(0, dataStore.userData.u_item?.Length);
        Assert.Equal(1, dataStore.CountOfUpdatedUStatus);
    }

    /// <summary>The events are read from their file until the file is damaged or the server has newer ones.</summary>
    [Fact]
    public void Events_kept_in_a_file_spare_the_call()
    {
        var answerThatEventsAreNewer = FakeServer.AnswerWith(Wire.Pack(new Root<Basic>
        {
            status_code = 200, body = new() { user = new(), master = new() { event_revision_flag = 1 } }
        }));
        // The script covers four requests: the first events, the events after the file is damaged,
        // InfoBasic, and the events after the server has announced newer ones.
        using var server = new FakeServer(AnswerEvents(revision: 5), AnswerEvents(revision: 6),
            answerThatEventsAreNewer, AnswerEvents(revision: 7));
        UseServers(server.Address);
        new AppFileInfo("Asset/resource/string/infobasic.bin")
            .Write(Wire.Pack(new Root<Basic> { status_code = 200, body = new() { master = new() } }));
        RequestEvents(requestCount: 1, revision: 5);
        // The count stays at 1, so the events come from the file this time.
        RequestEvents(requestCount: 1, revision: 5);
        var file = new AppFileInfo("System/SaveData/info_event.dat");
        byte[] keptBytes = file.Read()!.ToArray();
        // Flipping a single bit of the last byte is enough damage for the client to reject the
        // file and ask the server, which raises the count to 2.
        keptBytes[^1] ^= 1;
        file.Write(keptBytes);
        RequestEvents(requestCount: 2, revision: 6);
        RequestEvents(requestCount: 2, revision: 6);
        SysRequestInfo.Basic(LogStatus);
        Until(() => m_log.Contains("heard 200"));
        // InfoBasic was the third request, and its event_revision_flag made the file outdated, so
        // fetching the events is the fourth.
        RequestEvents(requestCount: 4, revision: 7);

        // Asks for the events once and checks where they came from. The request count is the total
        // since the start of the test, so an unchanged number means that the file was used.
        void RequestEvents(int requestCount, int revision)
        {
            m_log.Clear();
            // Emptied so that the events found below can only come from this call.
            m_client.DataStoreReader.masterData.m_event_pebbpon = null;
            SysRequestInfo.Event(LogStatus);
            Until(() => m_log.Contains("heard 200"));
            Assert.Equal(requestCount, server.RequestHeaders.Count);
            Assert.Equal($"{revision}", m_client.RevEvent);
            Assert.Equal(revision, m_client.DataStoreReader.masterData.m_event_pebbpon?.Single().event_id);
            // Leaves no "heard 200" behind, on which the wait after the InfoBasic call would
            // otherwise end at once.
            m_log.Clear();
        }

        // The revision is also used as the event's id, so one number shows that both the revision
        // and the content are those of this answer.
        static Func<NetworkStream, Task> AnswerEvents(int revision) => FakeServer.AnswerWith(Wire.Pack(new Root<News>
        {
            status_code = 200,
            body = new()
            {
                event_revision = revision, master = new() { m_event_pebbpon = [new() { event_id = revision }] }
            }
        }));
    }

    /// <summary>
    /// The new list replaces the one from an earlier test, and Next hands out its first address.
    /// Later ones are used only when the client moves on.
    /// </summary>
    void UseServers(params string[] addresses)
    {
        ApiType.ServerAddresses = new(addresses);
        m_client.ServerUrl = ApiType.ServerAddresses.Next();
    }

    void LogStatus(enStatusCode status) => m_log.Add("heard " + (int)status);

    // The clock stands still, as the time-outs have their own tests.
    void Until(Func<bool> condition) => m_testScene.Until(condition, frameSeconds: 0, string.Join(", ", m_log));
}
