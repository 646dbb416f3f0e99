using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;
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

/// <summary>The client's own calls against the server.</summary>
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

    /// <summary>What the client asks for whenever it shows it.</summary>
    static readonly string[] s_asked = ["u_box", "u_box_history", "u_scout_history", "card_storage_count"];
    static readonly JsonSerializerOptions s_json = new() { IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    readonly string m_folder = Directory.CreateTempSubdirectory("quorel-client").FullName;
    readonly HandClock m_clock = new();
    readonly Scene m_scene;

    public ClientTests() => m_scene = new Scene(m_clock, new SilentPainter(), new HandTouches()) { Device = new SilentDevice(m_folder) };

    public void Dispose()
    {
        m_scene.Dispose();
        Directory.Delete(m_folder, true);
    }

    /// <summary>After every call of an ordinary day the client knows what the server knows.</summary>
    [Fact]
    public async Task Both_sides_agree_on_what_the_player_has()
    {
        await using var server = await TestServer.Start("middle");
        var thing = new SceneObject("Net");
        thing.Add<AppResourceManager>();
        thing.Add<AppSaveDataManager>();
        var client = thing.Add<ApiCommManager>();
        (client.Account, client.ServerUrl) = (new Robin(), server.Address.ToString());
        AppPath.CreateDirectory("", AppPath.Type.Private);
        new AppFileInfo("Asset/resource/string/infobasic.bin").Write(File.ReadAllBytes(Path.Combine(TestServer.Content, "resource", "string", "infobasic.bin")));
        var apart = new List<string>();
        var own = client.DataStoreReader;

        Call(SysRequestInfo.Config);
        Call(SysRequestInfo.Basic);
        server.Change(visit => visit.Receive((int)ItemType.OthersItem, 65, 10, out _));
        Call(SysRequestInfo.Basic);
        Call(SysRequestInfo.Low);
        Call(SysRequestInfo.Event);
        Call(SysRequestMypage.Mypage);

        Call(done => SysRequestMenuProfile.ProfileCommentName("Hello", done));
        Call(SysRequestAnnounce.StoryOpenAnnounceDown);
        Call(done => SysRequestInfo.Friend(1, done));
        Call(SysRequestTitle.Get);
        Call(done => SysRequestTitle.Reward(own.userData.u_title!.First(title => title.receipt_flag == 0).title_id, done));
        Call(done => SysRequestBox.Get([own.userData.u_box![0].box_no], done));
        Call(SysRequestExchange.Get);
        Call(SysRequestMusic.Get);
        Call(SysRequestIllustAlbum.IllustAlbumGet);
        Call(SysRequestMember.CardAlbum);
        Call(SysRequestMember.CardIntimacy);
        Call(done => SysRequestCardLock.Lock(own.userData.u_card![0].card_no, 1, done));
        Call(done => SysRequestRecover.Lp(2, null, 1, done));
        Call(done => SysRequestScout.Play(2, 3, done));
        var story = own.userData.u_story_episode!.First(episode => episode.read_flag == 0);
        Call(done => SysRequestStory.Main(story.act_id, story.episode_id, done));
        Call(done => SysRequestExchange.Exchange(11, 1, done));

        Call(done => SysRequestLesson.Start(1, 1, 1, done));
        string hash = own.LessonStart!.body!.hash!;
        for (int turn = 1; turn <= 10; turn++)
        {
            Call(done => SysRequestLesson.Step(1, 1, hash, turn, done), compare: false);
            hash = own.LessonStep!.body!.hash!;
            if (own.LessonStep.body.lesson_adv_event_info is not { } met) continue;
            Call(done => SysRequestLesson.Advend(1, 1, met.lesson_episode_id, done), compare: false);
            Call(done => SysRequestLesson.Resume(1, 1, done), compare: false);
            hash = own.LessonResume!.body!.hash!;
        }
        Call(done => SysRequestLesson.End(1, 1, hash, 11, done));
        Call(done => SysRequestLesson.Sweep(1, 1, 1, done));

        var cards = own.userData.u_card!;
        long spare = cards.Last(card => card.favorite_flag == 0).card_no;
        Call(done => SysRequestMember.CardSelfTraining(cards[0].card_no, [spare], [], done));
        Call(done => SysRequestMember.CardStorageMove(1, [own.userData.u_card![^1].card_no], done));
        Call(done => SysRequestMember.CardSell([own.userData.u_card!.Last(card => card.favorite_flag == 0).card_no], [], done));

        Call(SysRequestPerformance.Support);
        Call(done => SysRequestChallenge.Receive(SysRequestChallenge.ChallengeType.Daily, own.userData.u_task_daily!.First(task => task is { clear_flag: 1, receipt_flag: 0 }).task_daily_id, done));
        Call(done => SysRequestInfo.Friend(1, done));
        Call(done => SysRequestFriend.Good([own.friendBundleData.friendList![0].player_id], (status, _, _) => done(status)));
        Call(done => SysRequestFriend.Request(own.friendBundleData.guestList![0].player_id, done));
        Call(SysRequestInfo.Basic);
        Assert.True(apart.Count == 0, string.Join('\n', apart));

        void Call(Action<Action<enStatusCode>> call, [CallerArgumentExpression(nameof(call))] string name = "", bool compare = true)
        {
            enStatusCode? status = null;
            call(answer => status = answer);
            for (var end = DateTime.UtcNow.AddSeconds(10); status == null && DateTime.UtcNow < end; Thread.Sleep(1)) m_scene.Frame();
            if (status != enStatusCode.OK) apart.Add($"{name}: {status}");
            if (!compare || own.userData.u_status == null) return;
            server.Change(visit =>
            {
                foreach (var table in typeof(UserObject).GetFields().Where(table => !s_asked.Contains(table.Name)))
                {
                    string[] known = Rows(table.GetValue(own.userData)), right = Rows(table.GetValue(visit.User));
                    if (!known.SequenceEqual(right)) apart.Add($"{name} {table.Name}: {string.Join(' ', known.Except(right))} should be {string.Join(' ', right.Except(known))}");
                }
            });
        }
    }

    static string[] Rows(object? value) => value is IMessage[] rows ? [.. rows.Select(Text)] : [Text(value)];
    static string Text(object? value) => JsonSerializer.Serialize(value, value?.GetType() ?? typeof(object), s_json);
}
