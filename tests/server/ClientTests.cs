using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;
using Comm.Api;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Messages;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Rules;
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
    static readonly string[] s_asked = ["u_box", "u_box_history", "u_scout_history", "card_storage_count"];
    static readonly JsonSerializerOptions s_json = new()
    {
        IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull
    };

    readonly Stage m_stage = new();
    readonly GameServer m_server;
    readonly List<string> m_apart = [];

    public ClientTests()
    {
        m_server = TestServer.Start("middle").GetAwaiter().GetResult();
        var thing = new SceneObject("Net");
        thing.Add<AppResourceManager>();
        thing.Add<AppSaveDataManager>();
        var client = thing.Add<ApiCommManager>();
        (client.Account, client.ServerUrl) = (new Robin(), m_server.Address.ToString());
        AppPath.CreateDirectory("", AppPath.Type.Private);
        new AppFileInfo("Asset/resource/string/infobasic.bin").Write(File.ReadAllBytes(Path.Combine(TestServer.Content,
            "resource", "string", "infobasic.bin")));
    }

    static DataStore Store => ApiCommManager.Instance!.DataStoreReader;
    static UserObject Own => Store.userData;

    public void Dispose()
    {
        m_stage.Dispose();
        m_server.DisposeAsync().AsTask().GetAwaiter().GetResult();
    }

    [Fact]
    public void Both_sides_know_the_same_all_day()
    {
        Call(SysRequestInfo.Config);
        Call(SysRequestInfo.Basic);
        m_server.Change(visit => visit.Receive((int)ItemType.OthersItem, 65, 10));
        Call(SysRequestInfo.Basic);
        Call(SysRequestInfo.Low);
        Call(SysRequestInfo.Event);
        Call(SysRequestMypage.Mypage);

        Call(done => SysRequestMenuProfile.ProfileCommentName("Hello", done));
        Call(SysRequestAnnounce.StoryOpenAnnounceDown);
        Call(done => SysRequestInfo.Friend(1, done));
        Call(SysRequestTitle.Get);
        Call(done => SysRequestTitle.Reward(Own.u_title!.First(title => title.receipt_flag == 0).title_id, done));
        Call(done => SysRequestBox.Get([Own.u_box![0].box_no], done));
        Call(SysRequestExchange.Get);
        Call(SysRequestMusic.Get);
        Call(SysRequestIllustAlbum.IllustAlbumGet);
        Call(SysRequestMember.CardAlbum);
        Call(SysRequestMember.CardIntimacy);
        Call(done => SysRequestCardLock.Lock(Own.u_card![0].card_no, 1, done));
        Call(done => SysRequestRecover.Lp(new(Sys.RecoverType.Diamond, Sys.ItemEffectType.LP, null, "", "", 0, 0, 5),
            done));
        Call(done => SysRequestScout.Play(2, 3, done));
        var story = Own.u_story_episode!.First(episode => episode.read_flag == 0);
        Call(done => SysRequestStory.Main(story.act_id, story.episode_id, done));
        Call(done => SysRequestExchange.Exchange(11, 1, done));

        Call(done => SysRequestLesson.Start(1, 1, 1, done));
        string hash = Store.LessonStart!.body!.hash!;
        for (int turn = 1; turn <= 10; turn++)
        {
            Call(done => SysRequestLesson.Step(1, 1, hash, turn, done), compare: false);
            hash = Store.LessonStep!.body!.hash!;
            if (Store.LessonStep.body.lesson_adv_event_info is not { } met) continue;
            Call(done => SysRequestLesson.Advend(1, 1, met.lesson_episode_id, done), compare: false);
            Call(done => SysRequestLesson.Resume(1, 1, done), compare: false);
            hash = Store.LessonResume!.body!.hash!;
        }
        Call(done => SysRequestLesson.End(1, 1, hash, 11, done));
        Call(done => SysRequestLesson.Sweep(1, 1, 1, done));

        var cards = Own.u_card!;
        long spare = cards.Last(card => card.favorite_flag == 0).card_no;
        Call(done => SysRequestMember.CardSelfTraining(cards[0].card_no, [spare], [], done));
        Call(done => SysRequestMember.CardStorageMove(1, [Own.u_card![^1].card_no], done));
        Call(done => SysRequestMember.CardSell([Own.u_card!.Last(card => card.favorite_flag == 0).card_no], [], done));

        Call(SysRequestPerformance.Support);
        Call(done => SysRequestChallenge.Receive(SysRequestChallenge.ChallengeType.Daily,
            Own.u_task_daily!.First(task => task is { clear_flag: 1, receipt_flag: 0 }).task_daily_id, done));
        Call(done => SysRequestInfo.Friend(1, done));
        Call(done => SysRequestFriend.Good([Store.friendBundleData.friendList![0].player_id],
            (status, _, _) => done(status)));
        Call(done => SysRequestFriend.Request(Store.friendBundleData.guestList![0].player_id, done));
        Call(SysRequestInfo.Basic);
        Assert.True(m_apart.Count == 0, string.Join('\n', m_apart));
    }

    [Fact]
    public void Both_sides_know_the_same_all_evening()
    {
        var need = new Dictionary<int, (int Show, long Points)>();
        Call(SysRequestInfo.Basic);
        Call(SysRequestPerformance.Support);
        var guest = Store.friendBundleData.friendList![0];
        int card = guest.deck_performance![0].card_id;
        m_server.Change(visit =>
        {
            visit.Status.sp = 5;
            foreach (int program in (int[])[1, 301])
            {
                int show = visit.OpenShow(program)!.Value.Id;
                int genre = program == 1
                    ? visit.User.u_program_performance!.Single().attr_type
                    : visit.User.u_program_etude!.Single().attr_type;
                var stage = visit.StageOf(program, genre, program == 1 ? 1 : 0);
                var worth = visit.Estimate(stage, visit.ShowUnit(1)!, visit.Guest(guest.player_id, card, stage)!, false,
                    out _);
                need[program] = (show, program == 1 ? worth.Show : worth.Duel.Points);
            }
        });
        Call(SysRequestInfo.Basic);
        Call(done => SysRequestActing.SelectProgram(1, done));
        Call(done => SysRequestPerformance.Start(1, need[1].Show, 1, need[1].Points, 1, Own.u_deck_performance!,
            guest.player_id, card, [], done));
        Call(done => SysRequestEtude.Start(301, need[301].Show, 1, need[301].Points, 1, Own.u_deck_performance!,
            guest.player_id, card, done));
        Call(done => SysRequestEtude.Retire(301, need[301].Show, done));
        Call(done => SysRequestEventTop.Event(301, done));
        Call(done => SysRequestEventRanking.EventRanking(301, 0, done));
        Call(done => SysRequestScout.Pebbpon(301, 1, 2, done));

        Call(done => SysRequestWork.Deck([Own.u_card![0].card_no, Own.u_card[5].card_no], done));
        Call(done => SysRequestWork.Start(1, 3, done));
        m_server.Clock.Now += TimeSpan.FromSeconds(30);
        Call(done => SysRequestWork.End(Store.WorkStart!.body!.hash!, 1, 3, 100, 1, done));
        var play = Store.masterData.m_program_theater!.First(row => row.program_id == 1);
        Call(done => SysRequestTheater.Start(1, play.theater_id,
            [.. Own.u_card_album!.Where(row => row.get_type == 1).Take(6).Select(row => row.card_id)], done));
        Assert.True(m_apart.Count == 0, string.Join('\n', m_apart));
    }

    [Fact]
    public void A_call_may_travel_as_text()
    {
        const ApiCommManagerBase.enSerializeType text = ApiCommManagerBase.enSerializeType.Json;
        Call(SysRequestInfo.Basic);
        Call(SysRequestInfo.Low);
        byte[] low = Wire.Pack(Store.lowData);
        ApiCommManager.InitializeHashRevisonLow();
        Call(done => ApiCommManager.Instance!.Request(enApiType.InfoLow, done, null, text, text));
        Assert.Equal(low, Wire.Pack(Store.lowData));
        var profile = new Comm.Core.Api.Player.Update.Request.Main { self_introduction = "\"夜の便\"" };
        Call(done => ApiCommManager.Instance!.Request(enApiType.PlayerUpdate, done, profile, text, text));
        Assert.Equal("\"夜の便\"", Own.self_introduction);
        Assert.True(m_apart.Count == 0, string.Join('\n', m_apart));
    }

    void Call(Action<Action<enStatusCode>> call, [CallerArgumentExpression(nameof(call))] string name = "",
        bool compare = true)
    {
        enStatusCode? status = null;
        call(answer => status = answer);
        m_stage.Until(() => status != null, 0, name);
        if (status != enStatusCode.OK) m_apart.Add($"{name}: {status}");
        if (!compare || Own.u_status == null) return;
        m_server.Change(visit =>
        {
            foreach (var table in typeof(UserObject).GetFields().Where(table => !s_asked.Contains(table.Name)))
            {
                string[] known = Rows(table.GetValue(Own)), right = Rows(table.GetValue(visit.User));
                if (!known.SequenceEqual(right))
                    m_apart.Add(
                        $"{name} {table.Name}: {string.Join(' ', known.Except(right))} "
                            + $"should be {string.Join(' ', right.Except(known))}");
            }
        });
    }

    static string[] Rows(object? value) => value is IMessage[] rows ? [.. rows.Select(Text)] : [Text(value)];

    /// <summary>
    /// Returns the value as text, without the seconds to the next LP and SP, which run on during the test.
    /// </summary>
    static string Text(object? value) =>
        Regex.Replace(JsonSerializer.Serialize(value, value?.GetType() ?? typeof(object), s_json),
            "next_recovery_time.:[0-9]+", "");
}
