/*
 * Checks what the request helpers do to the player's data and to the values of their callbacks,
 * beyond passing on the server's answer. The constructor gives one scene object the managers that
 * requests use, and UserData is the store the tests fill beforehand and inspect afterwards.
 * SendRequest starts a server with one prepared answer, points the client at it and runs frames
 * until the callback is heard; the tutorial test does without a server. Server addresses and user
 * data are static, so the class belongs to the "scene" collection, whose classes xunit runs one
 * after another.
 */
using Comm.Api;
using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Features.Tutorial;
using Quorel.Messages;
using Quorel.Net;
using Quorel.Net.Requests;
using FlowersAnswer = Comm.Core.Api.Friend.Good.Response.Main;
using NewNameAnswer = Comm.Core.Api.Deck.Namechange.Response.Main;

namespace Quorel.Tests.Client.Net;

/// <summary>The requests that do more than send what they are given.</summary>
[Collection("scene")]
public sealed class RequestTests : IDisposable
{
    readonly TestScene m_testScene = new();
    readonly ApiCommManager m_client;

    public RequestTests()
    {
        var netObject = new SceneObject("Net");
        netObject.Add<AppResourceManager>();
        netObject.Add<AppSaveDataManager>();
        m_client = netObject.Add<ApiCommManager>();
    }

    UserObject UserData => m_client.DataStoreReader.userData;

    public void Dispose() => m_testScene.Dispose();

    /// <summary>
    /// The arguments after isRemoved are pairs of type and number. Only type 3 counts as points:
    /// (3, 10), (1, 5) and (3, 20) give 30, a lone item of type 1 gives 0, and no items at all give
    /// null instead of 0.
    /// </summary>
    [Theory]
    [InlineData(2, 30, true, 3, 10, 1, 5, 3, 20)]
    [InlineData(0, 0, false, 1, 5)]
    [InlineData(0, null, false)]
    public void Flowers_bring_friend_points(
        int removeFlag, int? expectedPoints, bool isRemoved, params int[] typesAndNumbers)
    {
        var gainedItems = typesAndNumbers.Chunk(2)
            .Select(static item => new ItemEventInfoObject { type = item[0], num = item[1] }).ToArray();
        var answer = SendRequest(new FlowersAnswer
        {
            friend_flower = new() { item_event_info = gainedItems }, remove_flag = removeFlag,
            friend_list_date = "2019-12-01 09:00:00"
        },
            (Action<(enStatusCode Status, int? Points, bool IsRemoved)> callback) => SysRequestFriend.SendPosy(
                playerId: 7, (status, points, isFriendRemoved) => callback((status, points, isFriendRemoved))));
        Assert.Equal((enStatusCode.OK, expectedPoints, isRemoved), answer);
        Assert.Equal("2019-12-01 09:00:00", AppUser.DateFriendList);
    }

    [Fact]
    public void A_new_name_moves_no_card()
    {
        // The store holds cards 10 to 60, while the answer says 99 for every deck. The names must
        // come from the answer and the cards must stay.
        UserData.u_deck_performance = [.. Enumerable.Range(1, 6)
            .Select(number => new UDeckPerformanceObject { deck_no = number, card_no_1 = number * 10 })];
        var renamedDecks = Enumerable.Range(1, 6).Select(number => new UDeckPerformanceObject
        {
            deck_no = number, deck_name = $"Cast {number}", card_no_1 = 99
        }).ToArray();
        const int showDeckType = 2;
        SendRequest(new NewNameAnswer { u_deck_performance = renamedDecks }, (Action<enStatusCode> callback) =>
            SysRequestMember.DeckNameChange(showDeckType, deckNo: 3, "Cast 3", callback));
        Assert.Equal([("Cast 1", 10L), ("Cast 2", 20), ("Cast 3", 30), ("Cast 4", 40), ("Cast 5", 50), ("Cast 6", 60)],
            UserData.u_deck_performance!.Select(deck => (deck.deck_name, deck.card_no_1 ?? 0)));
    }

    [Fact]
    public void A_new_name_leaves_the_main_cast_as_it_was_made()
    {
        const int mainDeckNumber = 3, lessonDeckType = 1;
        // The store has deck 3 as the main one, but the answer flags deck 1. Single also fails if
        // both flags end up set.
        UserData.u_deck_lesson = CreateDecks(mainDeckNumber);
        SendRequest(new NewNameAnswer { u_deck_lesson = CreateDecks(1) }, (Action<enStatusCode> callback) =>
            SysRequestMember.DeckNameChange(lessonDeckType, deckNo: 2, "Cast 2", callback));
        Assert.Equal(mainDeckNumber, UserData.u_deck_lesson!.Single(static deck => deck.main_deck_flag == 1).deck_no);

        static UDeckLessonObject[] CreateDecks(int mainDeck) =>
            [.. Enumerable.Range(1, 5).Select(number => new UDeckLessonObject
            {
                deck_no = number, main_deck_flag = number == mainDeck ? 1 : 0
            })];
    }

    [Fact]
    public void Some_steps_of_the_tutorial_stay_on_the_device()
    {
        // No server is set up and no frame is run, so both callbacks must come before their calls
        // return. The third call adds no status, as it has to cope with a null callback.
        var statuses = new List<enStatusCode>();
        const int stepKeptOnDevice = 9;
        SysRequestTutorial.SetMainTutorialID(stepKeptOnDevice, statuses.Add);
        SysRequestTutorial.SetSub((int)TutorialSubDef.ScreenType.Main_Tutorial_Acting_TOP, statuses.Add);
        SysRequestTutorial.SetSub((int)TutorialSubDef.ScreenType.Main_Tutorial_MyPage, callback: null);
        Assert.Equal([enStatusCode.OK, enStatusCode.OK], statuses);
        // Each screen has its own bit in this number, so only Rookie counts as read. Overwriting
        // it must leave the main step at 9.
        UserData.scene_tutorial_id = 1 << (int)TutorialSubDef.ScreenType.Rookie; // the help that was read
        Assert.Equal(stepKeptOnDevice, SysRequestTutorial.GetMainTutorialID());
        Assert.True(SysRequestTutorial.IsHelpUnseen((int)TutorialSubDef.ScreenType.MyPage));
        Assert.False(SysRequestTutorial.IsHelpUnseen((int)TutorialSubDef.ScreenType.Rookie));
    }

    /// <summary>Makes a request that the server answers with the body, and returns what the caller hears.</summary>
    T SendRequest<TBody, T>(TBody body, Action<Action<T>> request) where TBody : class, IMessage, new()
    {
        // Only one answer is queued, so a second connection would be left waiting.
        using var server =
            new FakeServer(FakeServer.AnswerWith(Wire.Pack(new Root<TBody> { status_code = 200, body = body })));
        ApiType.ServerAddresses = new([server.Address]);
        m_client.ServerUrl = ApiType.ServerAddresses.Next();
        var answers = new List<T>();
        request(answers.Add);
        // Frames drive the client, so they are run until the callback is heard. The limit is 20
        // seconds of real time, not of game time.
        for (long deadline = Environment.TickCount64 + 20_000; answers.Count == 0; Thread.Sleep(1))
        {
            Assert.True(Environment.TickCount64 < deadline);
            m_testScene.Scene.RunFrame();
        }
        // Fails if the callback has been called more than once by now.
        return answers.Single();
    }
}
