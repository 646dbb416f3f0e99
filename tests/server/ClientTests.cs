/*
 * Runs the client's own request code against a server started for the test and checks that both
 * sides end up with equal player data. The constructor builds a scene, a server and the client's
 * managers, and the tests then send their requests through Call. Call steps the scene until the
 * answer is there, compares the public fields of UserObject on both sides and notes differences in
 * m_differences. Each test asserts at its end that this list is empty. The order of calls matters,
 * because later requests take ids and hashes from what earlier answers left in Store.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;
using Comm.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Messages;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Server.Visits;
using Quorel.Server;

namespace Quorel.Tests.Server;

/// <summary>Tests the client's calls with the real server, and that both then have the same data.</summary>
[Collection("scene")]
public sealed class ClientTests : IDisposable
{
    sealed class Robin : IPlayerAccount
    {
        public string Uid => "robin";
        public string? AccessToken => null;
        public string? Name => null;
        public string? Channel => null;
        public string? AppId => null;
        public void InitializePurchasing() { }
    }

    /// <summary>Tables that the client requests anew whenever it shows them, so they may differ meanwhile.</summary>
    static readonly string[] s_uncomparedTables = ["u_box", "u_box_history", "u_scout_history", "card_storage_count"];
    /// <summary>
    /// System.Text.Json skips public fields unless IncludeFields is set, and rows that keep their
    /// data in fields would then all become the same empty object and seem equal. Members that are
    /// null are left out, which keeps the reported differences short.
    /// </summary>
    static readonly JsonSerializerOptions s_jsonOptions = new()
    {
        IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull
    };

    /// <summary>
    /// A field initializer runs before the constructor's body, so the scene already exists when the
    /// constructor creates its SceneObject.
    /// </summary>
    readonly TestScene m_testScene = new();
    readonly GameServer m_server;
    /// <summary>
    /// Collects failed calls and unequal tables instead of stopping at the first, so one run
    /// reports them all. A test that doesn't assert on this list at its end would pass whatever
    /// Call had found.
    /// </summary>
    readonly List<string> m_differences = [];

    /// <summary>
    /// xUnit creates a new instance for each test, so each has a server and a client of its own. A
    /// constructor can't await, hence the blocking wait for the server.
    /// </summary>
    public ClientTests()
    {
        m_server = TestServer.Start(profile: "middle").GetAwaiter().GetResult();
        var netObject = new SceneObject("Net");
        netObject.Add<AppResourceManager>();
        netObject.Add<AppSaveDataManager>();
        var client = netObject.Add<ApiCommManager>();
        client.Account = new Robin();
        client.ServerUrl = m_server.Address.ToString();
        AppPath.CreateDirectory("", AppPath.Type.Private);
        new AppFileInfo("Asset/resource/string/infobasic.bin").Write(File.ReadAllBytes(Path.Combine(TestServer.Content,
            "resource", "string", "infobasic.bin")));
    }

    /// <summary>
    /// Looks the data up at each use, so a lambda that reads Store or UserData sees what the latest
    /// answer has left there.
    /// </summary>
    static DataStore Store => ApiCommManager.Instance!.DataStoreReader;
    static UserObject UserData => Store.userData;

    /// <summary>
    /// The client's scene goes first, so that nothing on the client's side still runs when its
    /// server stops.
    /// </summary>
    public void Dispose()
    {
        m_testScene.Dispose();
        m_server.DisposeAsync().AsTask().GetAwaiter().GetResult();
    }

    [Fact]
    public void Both_sides_know_the_same_all_day()
    {
        Call(SysRequestInfo.Config);
        Call(SysRequestInfo.Basic);
        // Changes the player on the server alone. The client learns of it only with the next Basic
        // call, so that call must come before anything is compared again.
        m_server.ChangePlayer(visit =>
            visit.TryReceive((int)ItemType.OthersItem, count: 65, (int)Sys.ItemID.Limit_Book_L));
        Call(SysRequestInfo.Basic);
        Call(SysRequestInfo.Low);
        Call(SysRequestInfo.Event);
        Call(SysRequestMypage.Mypage);

        Call(done => SysRequestMenuProfile.ProfileCommentName("Hello", done));
        Call(SysRequestAnnounce.StoryOpenAnnounceDown);
        Call(done => SysRequestInfo.Friend(allLists: 1, done));
        Call(SysRequestTitle.Get);
        // First throws when no title is left to fetch, so the profile must hold at least one with
        // receipt_flag 0. The same goes for the other lookups with First and Last in these tests.
        Call(done => SysRequestTitle.Reward(UserData.u_title!.First(title => title.receipt_flag == 0).title_id, done));
        Call(done => SysRequestBox.Get([UserData.u_box![0].box_no], done));
        Call(SysRequestExchange.Get);
        Call(SysRequestMusic.Get);
        Call(SysRequestIllustAlbum.IllustAlbumGet);
        Call(SysRequestMember.CardAlbum);
        Call(SysRequestMember.CardIntimacy);
        Call(done => SysRequestCardLock.Lock(UserData.u_card![0].card_no, favoriteFlag: 1, done));
        Call(done => SysRequestRecover.Lp(
            new(Sys.RecoverType.Diamond, Sys.ItemEffectType.LP, ID: null,
                "", "", value: 0, haveNum: 0, count: 5), done));
        Call(done => SysRequestScout.Play(scoutId: 2, (int)Sys.ScoutConsumeType.DiamondContinuous, done));
        var story = UserData.u_story_episode!.First(episode => episode.read_flag == 0);
        Call(done => SysRequestStory.Main(story.act_id, story.episode_id, done));
        Call(done => SysRequestExchange.Exchange(exchangeId: 11, count: 1, done));

        Call(done => SysRequestLesson.Start(programId: 1, lessonId: 1, useDeckNo: 1, done));
        string hash = Store.LessonStart!.body!.hash!;
        // Each step sends the hash from the answer before it and keeps the new one. When a turn
        // brings a lesson story, Advend and Resume follow, and the next step needs the hash from
        // Resume instead. Players aren't compared during the turns, only again after End.
        for (int turn = 1; turn <= 10; turn++)
        {
            Call(done => SysRequestLesson.Step(programId: 1, lessonId: 1, hash, turn, done), comparesPlayers: false);
            hash = Store.LessonStep!.body!.hash!;
            if (Store.LessonStep.body.lesson_adv_event_info is not { } lessonStory) continue;
            Call(done => SysRequestLesson.Advend(programId: 1, lessonId: 1, lessonStory.lesson_episode_id, done),
                comparesPlayers: false);
            Call(done => SysRequestLesson.Resume(programId: 1, lessonId: 1, done), comparesPlayers: false);
            hash = Store.LessonResume!.body!.hash!;
        }
        const int countAfterTenTurns = 11;
        Call(done => SysRequestLesson.End(programId: 1, lessonId: 1, hash, countAfterTenTurns, done));
        Call(done => SysRequestLesson.Sweep(programId: 1, lessonId: 1, useDeckNo: 1, done));

        var cards = UserData.u_card!;
        // Looks from the end of the list for a card without the favourite flag, because this card
        // is used up as material for the first one. The first card had its flag set by the Lock
        // call above.
        long spareCard = cards.Last(card => card.favorite_flag == 0).card_no;
        Call(done => SysRequestMember.CardSelfTraining(cards[0].card_no, [spareCard], [], done));
        // Reads u_card anew rather than through the variable cards, because the training has just
        // changed the player's cards.
        Call(done => SysRequestMember.CardStorageMove((int)SysRequestMember.MoveType.PutAway,
            [UserData.u_card![^1].card_no], done));
        Call(done => SysRequestMember.CardSell(
            [UserData.u_card!.Last(card => card.favorite_flag == 0).card_no], [], done));

        Call(SysRequestPerformance.Support);
        // Needs a daily mission that is done but not yet paid. The calls above must have completed
        // one, or First throws.
        Call(done => SysRequestChallenge.Receive(SysRequestChallenge.ChallengeType.Daily,
            UserData.u_task_daily!.First(task => task is { clear_flag: 1, receipt_flag: 0 }).task_daily_id, done));
        Call(done => SysRequestInfo.Friend(allLists: 1, done));
        Call(done => SysRequestFriend.SendPosies([Store.friendBundleData.friendList![0].player_id],
            (status, _, _) => done(status)));
        Call(done => SysRequestFriend.Request(Store.friendBundleData.guestList![0].player_id, done));
        Call(SysRequestInfo.Basic);
        Assert.True(m_differences.Count == 0, string.Join('\n', m_differences));
    }

    [Fact]
    public void Both_sides_know_the_same_all_evening()
    {
        // For each program, the show opened on the server and the points that the client will send
        // when it starts that show.
        var shows = new Dictionary<int, (int Show, long Points)>();
        Call(SysRequestInfo.Basic);
        Call(SysRequestPerformance.Support);
        var guest = Store.friendBundleData.friendList![0];
        int card = guest.deck_performance![0].card_id;
        // Opens a show and a duel directly on the server and takes the points from the server's
        // own estimate with the same guest and card that the client names later. The duel uses
        // DuelPoints and NoSeason, the show ShowPoints and season 1. The 5 SP cover both starts,
        // which use 1 each.
        m_server.ChangePlayer(visit =>
        {
            visit.Status.sp = 5;
            foreach (int program in (int[])[1, EventIds.Duels])
            {
                bool isDuel = program == EventIds.Duels;
                int show = visit.OpenShow(program)!.Value.Id;
                int genre = isDuel
                    ? visit.User.u_program_etude!.Single().attr_type
                    : visit.User.u_program_performance!.Single().attr_type;
                var showContext = visit.GetShowContext(program, genre, season: isDuel ? Visit.NoSeason : 1);
                var estimate = visit.EstimateWithGuest(showContext, guest.player_id, card);
                shows[program] = (show, isDuel ? estimate.DuelPoints.Points : estimate.ShowPoints);
            }
        });
        // Brings the SP and the opened shows to the client before it acts on them.
        Call(SysRequestInfo.Basic);
        Call(done => SysRequestActing.SelectProgram(programId: 1, done));
        var (show, showPoints) = shows[1];
        Call(done => SysRequestPerformance.Start(programId: 1, show, useSp: 1, showPoints,
            usedDeckNo: 1, UserData.u_deck_performance!, guest.player_id, card, [], done));
        var (duel, duelPoints) = shows[EventIds.Duels];
        Call(done => SysRequestEtude.Start(EventIds.Duels, duel, useSp: 1, duelPoints,
            usedDeckNo: 1, UserData.u_deck_performance!, guest.player_id, card, done));
        Call(done => SysRequestEtude.Retire(EventIds.Duels, duel, done));
        Call(done => SysRequestEventTop.Event(EventIds.Duels, done));
        Call(done => SysRequestEventRanking.EventRanking(EventIds.Duels, pageNo: 0, done));
        const int payForMany = 2;
        Call(done => SysRequestScout.Pebbpon(EventIds.Duels, (int)Sys.PebbponType.BoxA, payForMany, done));

        Call(done => SysRequestWork.Deck([UserData.u_card![0].card_no, UserData.u_card[5].card_no], done));
        Call(done => SysRequestWork.Start(areaId: 1, spotId: 3, done));
        // Half a minute passes on the server's clock between the start and the end of the work,
        // without the test having to wait.
        m_server.Clock.Now += TimeSpan.FromSeconds(30);
        Call(done => SysRequestWork.End(Store.WorkStart!.body!.hash!,
            areaId: 1, spotId: 3, coin: 100, itemCount: 1, done));
        var play = Store.masterData.m_program_theater!.First(row => row.program_id == 1);
        int[] cast = [.. UserData.u_card_album!.Where(row => row.get_type == (int)Sys.AlbumType.OwnCard).Take(6)
            .Select(row => row.card_id)];
        Call(done => SysRequestTheater.Start(programId: 1, play.theater_id, cast, done));
        Assert.True(m_differences.Count == 0, string.Join('\n', m_differences));
    }

    [Fact]
    public void A_call_may_travel_as_text()
    {
        const ApiCommManagerBase.enSerializeType json = ApiCommManagerBase.enSerializeType.Json;
        Call(SysRequestInfo.Basic);
        Call(SysRequestInfo.Low);
        // Keeps the low data as it came in the usual format. The same request made as JSON must
        // lead to exactly these bytes when packed again.
        byte[] lowData = Wire.Pack(Store.lowData);
        ApiCommManager.InitializeHashRevisonLow();
        Call(done => ApiCommManager.Instance!.Request(
            enApiType.InfoLow, done, reqBody: null, serializeTypeReq: json, serializeTypeResp: json));
        Assert.Equal(lowData, Wire.Pack(Store.lowData));
        // Quotation marks must be escaped in JSON, and the Japanese letters take several bytes
        // each in UTF-8, so a mistake in either would change this text on its way.
        var profile = new Comm.Core.Api.Player.Update.Request.Main { self_introduction = "\"夜の便\"" };
        Call(done => ApiCommManager.Instance!.Request(
            enApiType.PlayerUpdate, done, profile, serializeTypeReq: json, serializeTypeResp: json));
        Assert.Equal("\"夜の便\"", UserData.self_introduction);
        Assert.True(m_differences.Count == 0, string.Join('\n', m_differences));
    }

    /// <summary>
    /// Sends one request and runs the scene's frames until the callback has set the status. The
    /// compiler fills in name with the source text of the first argument, so a reported difference
    /// names the request that led to it.
    /// </summary>
    void Call(Action<Action<enStatusCode>> call,
        [CallerArgumentExpression(nameof(call))] string name = "", bool comparesPlayers = true)
    {
        enStatusCode? status = null;
        call(answer => status = answer);
        m_testScene.Until(() => status != null, frameSeconds: 0, name);
        if (status != enStatusCode.OK) m_differences.Add($"{name}: {status}");
        // Before the first Basic answer the client has no player data, so there is nothing to
        // compare, as after the Config call.
        if (!comparesPlayers || UserData.u_status == null) return;
        m_server.ChangePlayer(visit =>
        {
            // Goes through the fields by reflection, so a table added to UserObject is compared
            // without a change here unless it is named in s_uncomparedTables.
            foreach (var table in typeof(UserObject).GetFields()
                .Where(table => !s_uncomparedTables.Contains(table.Name)))
            {
                string[] clientRows = ToTexts(table.GetValue(UserData));
                string[] serverRows = ToTexts(table.GetValue(visit.User));
                // Rows must be equal in the same order. The message lists only rows that the other
                // side lacks, so if the client has A B and the server B A, it names the table but
                // shows no rows.
                if (!clientRows.SequenceEqual(serverRows))
                    m_differences.Add(
                        $"{name} {table.Name}: {string.Join(' ', clientRows.Except(serverRows))} "
                            + $"should be {string.Join(' ', serverRows.Except(clientRows))}");
            }
        });
    }

    /// <summary>
    /// An array of messages gives one text per row, anything else a single text. A null table thus
    /// becomes the one text "null" and an empty array no text at all, so the two count as
    /// different.
    /// </summary>
    static string[] ToTexts(object? value) => value is IMessage[] rows ? [.. rows.Select(ToText)] : [ToText(value)];

    /// <summary>
    /// Returns the value as text, without the seconds to the next LP and SP, which run on during the test.
    /// </summary>
    static string ToText(object? value) =>
        Regex.Replace(JsonSerializer.Serialize(value, value?.GetType() ?? typeof(object), s_jsonOptions),
            "next_recovery_time.:[0-9]+", "");
}
