/*
 * Ties endpoints of the game server to the records on both sides, so that a caller picks one field
 * and has path, request type and answer type together. A field with one type argument sends its
 * path alone and has a null Request; one with two also names the record to send. ReadAnswer
 * unpacks the bytes as the last type argument. The static initialisers run from top to bottom, and
 * All stands last because it reads the other fields by reflection: a call declared below it would
 * still be null then, and OfType would drop it without an error.
 */
using System.Reflection;
using Comm.Api;

namespace Comm.Core.Api;

/// <summary>Every call of the game server: its path, what it sends and what it brings back.</summary>
public static class Calls
{
    /// <summary>
    /// The path is "api/", the group and the action in small letters, and a capital in the field's
    /// name starts each of the two: AnnounceDown goes to api/announce/down. The string is written
    /// out and not derived, so renaming the field or its enApiType member leaves the request as it
    /// was, and a changed path on the server has to be entered here by hand.
    /// </summary>
    public static readonly Call<Announce.Down.Request.Main, Root<Announce.Down.Response.Main>> AnnounceDown =
        new(enApiType.AnnounceDown, "api/announce/down");
    /// <summary>
    /// The first use of any field here runs the initialisers of the whole class, the reflection
    /// behind All included. An exception in one of them would therefore make every call unusable,
    /// not just its own.
    /// </summary>
    public static readonly Call<Box.Get.Request.Main, Root<Box.Get.Response.Main>> BoxGet =
        new(enApiType.BoxGet, "api/box/get");
    /// <summary>
    /// With one type argument this is a plain Call&lt;TRoot&gt;: Request stays null and there is no
    /// record to fill. If the call should send something later, the type with two arguments still
    /// fits wherever a Call&lt;TRoot&gt; is expected, because it derives from it.
    /// </summary>
    public static readonly Call<Root<Box.History.Response.Main>> BoxHistory =
        new(enApiType.BoxHistory, "api/box/history");
    public static readonly Call<Root<Box.List.Response.Main>> BoxList =
        new(enApiType.BoxList, "api/box/list");
    public static readonly Call<Root<Card.Album.Response.Main>> CardAlbum =
        new(enApiType.CardAlbum, "api/card/album");
    /// <summary>
    /// The field has its full type, not just Call, so that generic code can infer the request and
    /// answer types from it. Seen as a Call, as in All, ReadAnswer promises no more than a Root,
    /// and the request is known only as a Type at run time.
    /// </summary>
    public static readonly Call<Card.Bloom.Request.Main, Root<Card.Bloom.Response.Main>> CardBloom =
        new(enApiType.CardBloom, "api/card/bloom");
    public static readonly Call<Root<Card.Intimacy.Response.Main>> CardIntimacy =
        new(enApiType.CardIntimacy, "api/card/intimacy");
    public static readonly Call<Card.Lock.Request.Main, Root<Card.Lock.Response.Main>> CardLock =
        new(enApiType.CardLock, "api/card/lock");
    /// <summary>
    /// Selftraining is a single part of the path, so only its first letter is large. A second
    /// capital would look like the start of another part.
    /// </summary>
    public static readonly Call<Card.Selftraining.Request.Main, Root<Card.Selftraining.Response.Main>>
        CardSelftraining = new(enApiType.CardSelftraining, "api/card/selftraining");
    public static readonly Call<Card.Sell.Request.Main, Root<Card.Sell.Response.Main>> CardSell =
        new(enApiType.CardSell, "api/card/sell");
    public static readonly Call<Card.Specialtraining.Request.Main, Root<Card.Specialtraining.Response.Main>>
        CardSpecialtraining = new(enApiType.CardSpecialtraining, "api/card/specialtraining");
    /// <summary>
    /// Unlike BoxList, this list sends a record. The action's name doesn't tell whether a call
    /// sends one: BoxGet does, DeckGet doesn't. Only the number of type arguments does.
    /// </summary>
    public static readonly Call<Cardstorage.List.Request.Main, Root<Cardstorage.List.Response.Main>> CardstorageList =
        new(enApiType.CardstorageList, "api/cardstorage/list");
    public static readonly Call<Cardstorage.Move.Request.Main, Root<Cardstorage.Move.Response.Main>> CardstorageMove =
        new(enApiType.CardstorageMove, "api/cardstorage/move");
    /// <summary>
    /// Cardalbum is a group of its own, with the path api/cardalbum/read. CardAlbum further up is
    /// the action album in the group card, at api/card/album, and has other record types.
    /// </summary>
    public static readonly Call<Cardalbum.Read.Request.Main, Root<Cardalbum.Read.Response.Main>> CardalbumRead =
        new(enApiType.CardalbumRead, "api/cardalbum/read");
    public static readonly Call<Cheer.Vote.Request.Main, Root<Cheer.Vote.Response.Main>> CheerVote =
        new(enApiType.CheerVote, "api/cheer/vote");
    /// <summary>
    /// A call keeps only its type and path, and neither can be set after construction. The record
    /// to send is not stored in it, so this one instance serves any number of requests.
    /// </summary>
    public static readonly Call<Deck.Battle.Request.Main, Root<Deck.Battle.Response.Main>> DeckBattle =
        new(enApiType.DeckBattle, "api/deck/battle");
    public static readonly Call<Deck.Favorite.Request.Main, Root<Deck.Favorite.Response.Main>> DeckFavorite =
        new(enApiType.DeckFavorite, "api/deck/favorite");
    public static readonly Call<Root<Deck.Get.Response.Main>> DeckGet =
        new(enApiType.DeckGet, "api/deck/get");
    public static readonly Call<Deck.Lesson.Request.Main, Root<Deck.Lesson.Response.Main>> DeckLesson =
        new(enApiType.DeckLesson, "api/deck/lesson");
    public static readonly Call<Deck.Namechange.Request.Main, Root<Deck.Namechange.Response.Main>> DeckNamechange =
        new(enApiType.DeckNamechange, "api/deck/namechange");
    public static readonly Call<Deck.Performance.Request.Main, Root<Deck.Performance.Response.Main>> DeckPerformance =
        new(enApiType.DeckPerformance, "api/deck/performance");
    public static readonly Call<Etude.Start.Request.Main, Root<Etude.Start.Response.Main>> EtudeStart =
        new(enApiType.EtudeStart, "api/etude/start");
    public static readonly Call<Etude.Retire.Request.Main, Root<Etude.Retire.Response.Main>> EtudeRetire =
        new(enApiType.EtudeRetire, "api/etude/retire");
    public static readonly Call<Root<Event.Get.Response.Main>> EventGet =
        new(enApiType.EventGet, "api/event/get");
    public static readonly Call<Exchange.Change.Request.Main, Root<Exchange.Change.Response.Main>> ExchangeChange =
        new(enApiType.ExchangeChange, "api/exchange/change");
    public static readonly Call<Root<Exchange.Get.Response.Main>> ExchangeGet =
        new(enApiType.ExchangeGet, "api/exchange/get");
    /// <summary>
    /// The answer is the bare Root, so only what Root itself declares can be read from it, although
    /// the call does send a record. The constraint on TRoot allows this: it asks for Root or a
    /// class derived from it, with a public constructor that takes nothing.
    /// </summary>
    public static readonly Call<Friend.Acceptlistread.Request.Main, Root> FriendAcceptlistread =
        new(enApiType.FriendAcceptlistread, "api/friend/acceptlistread");
    public static readonly Call<Friend.Agree.Request.Main, Root<Friend.Agree.Response.Main>> FriendAgree =
        new(enApiType.FriendAgree, "api/friend/agree");
    public static readonly Call<Friend.Cancel.Request.Main, Root<Friend.Cancel.Response.Main>> FriendCancel =
        new(enApiType.FriendCancel, "api/friend/cancel");
    public static readonly Call<Friend.Delete.Request.Main, Root<Friend.Delete.Response.Main>> FriendDelete =
        new(enApiType.FriendDelete, "api/friend/delete");
    public static readonly Call<Friend.Deny.Request.Main, Root<Friend.Deny.Response.Main>> FriendDeny =
        new(enApiType.FriendDeny, "api/friend/deny");
    public static readonly Call<Friend.Good.Request.Main, Root<Friend.Good.Response.Main>> FriendGood =
        new(enApiType.FriendGood, "api/friend/good");
    public static readonly Call<Friend.Listread.Request.Main, Root> FriendListread =
        new(enApiType.FriendListread, "api/friend/listread");
    /// <summary>
    /// The first Request is the action, the second the sending side. The answer is therefore
    /// Friend.Request.Response.Main, and the path ends in a single "request".
    /// </summary>
    public static readonly Call<Friend.Request.Request.Main, Root<Friend.Request.Response.Main>> FriendRequest =
        new(enApiType.FriendRequest, "api/friend/request");
    public static readonly Call<Friend.Search.Request.Main, Root<Friend.Search.Response.Main>> FriendSearch =
        new(enApiType.FriendSearch, "api/friend/search");
    public static readonly Call<Illustalbum.Read.Request.Main, Root<Illustalbum.Read.Response.Main>> IllustalbumRead =
        new(enApiType.IllustalbumRead, "api/illustalbum/read");
    public static readonly Call<Root<Illustalbum.Get.Response.Main>> IllustalbumGet =
        new(enApiType.IllustalbumGet, "api/illustalbum/get");
    /// <summary>
    /// GmtoolMakemaster at the end of the class brings the same answer type. A change to
    /// Info.Basic.Response.Main thus touches both calls, and code that must tell them apart has to
    /// look at Type or Path, not at the class of the answer.
    /// </summary>
    public static readonly Call<Root<Info.Basic.Response.Main>> InfoBasic =
        new(enApiType.InfoBasic, "api/info/basic");
    public static readonly Call<Root<Info.Config.Response.Main>> InfoConfig =
        new(enApiType.InfoConfig, "api/info/config");
    /// <summary>
    /// The only call of the info group that sends a record. It belongs to info and not to friend,
    /// so its types are found under Info.Friend, apart from those of the Friend calls above.
    /// </summary>
    public static readonly Call<Info.Friend.Request.Main, Root<Info.Friend.Response.Main>> InfoFriend =
        new(enApiType.InfoFriend, "api/info/friend");
    public static readonly Call<Root<Info.Low.Response.Main>> InfoLow =
        new(enApiType.InfoLow, "api/info/low");
    public static readonly Call<Root<Info.Event.Response.Main>> InfoEvent =
        new(enApiType.InfoEvent, "api/info/event");
    public static readonly Call<Lesson.Advend.Request.Main, Root<Lesson.Advend.Response.Main>> LessonAdvend =
        new(enApiType.LessonAdvend, "api/lesson/advend");
    /// <summary>
    /// No record goes out, so a caller has no place here to say more, whereas LessonEnd and
    /// LessonStart each take one.
    /// </summary>
    public static readonly Call<Root<Lesson.Destruction.Response.Main>> LessonDestruction =
        new(enApiType.LessonDestruction, "api/lesson/destruction");
    public static readonly Call<Lesson.End.Request.Main, Root<Lesson.End.Response.Main>> LessonEnd =
        new(enApiType.LessonEnd, "api/lesson/end");
    public static readonly Call<Root<Lesson.Get.Response.Main>> LessonGet =
        new(enApiType.LessonGet, "api/lesson/get");
    public static readonly Call<Lesson.Sweep.Request.Main, Root<Lesson.Sweep.Response.Main>> LessonSweep =
        new(enApiType.LessonSweep, "api/lesson/sweep");
    public static readonly Call<Lesson.Resume.Request.Main, Root<Lesson.Resume.Response.Main>> LessonResume =
        new(enApiType.LessonResume, "api/lesson/resume");
    public static readonly Call<Lesson.Start.Request.Main, Root<Lesson.Start.Response.Main>> LessonStart =
        new(enApiType.LessonStart, "api/lesson/start");
    public static readonly Call<Lesson.Step.Request.Main, Root<Lesson.Step.Response.Main>> LessonStep =
        new(enApiType.LessonStep, "api/lesson/step");
    public static readonly Call<Music.Read.Request.Main, Root<Music.Read.Response.Main>> MusicRead =
        new(enApiType.MusicRead, "api/music/read");
    public static readonly Call<Root<Music.Get.Response.Main>> MusicGet =
        new(enApiType.MusicGet, "api/music/get");
    /// <summary>
    /// Group and action have the same name, hence the doubled word in the field, the types and the
    /// path. More calls of this group are declared further down, which makes no difference to All.
    /// </summary>
    public static readonly Call<Root<Mypage.Mypage.Response.Main>> MypageMypage =
        new(enApiType.MypageMypage, "api/mypage/mypage");
    public static readonly Call<Option.Update.Request.Main, Root<Option.Update.Response.Main>> OptionUpdate =
        new(enApiType.OptionUpdate, "api/option/update");
    public static readonly Call<Outing.Open.Request.Main, Root<Outing.Open.Response.Main>> OutingOpen =
        new(enApiType.OutingOpen, "api/outing/open");
    public static readonly Call<Outing.Retire.Request.Main, Root<Outing.Retire.Response.Main>> OutingRetire =
        new(enApiType.OutingRetire, "api/outing/retire");
    public static readonly Call<Outing.Start.Request.Main, Root<Outing.Start.Response.Main>> OutingStart =
        new(enApiType.OutingStart, "api/outing/start");
    public static readonly Call<Performance.Start.Request.Main, Root<Performance.Start.Response.Main>>
        PerformanceStart = new(enApiType.PerformanceStart, "api/performance/start");
    public static readonly Call<Root<Performance.Support.Response.Main>> PerformanceSupport =
        new(enApiType.PerformanceSupport, "api/performance/support");
    /// <summary>
    /// The answer is a bare Root, while PlayerUpdate has a typed one. Code that needs more than
    /// Root declares after registering must get it through another call.
    /// </summary>
    public static readonly Call<Player.Register.Request.Main, Root> PlayerRegister =
        new(enApiType.PlayerRegister, "api/player/register");
    public static readonly Call<Player.Update.Request.Main, Root<Player.Update.Response.Main>> PlayerUpdate =
        new(enApiType.PlayerUpdate, "api/player/update");
    public static readonly Call<Program.Select.Request.Main, Root<Program.Select.Response.Main>> ProgramSelect =
        new(enApiType.ProgramSelect, "api/program/select");
    public static readonly Call<Report.Crashreport.Request.Main, Root> ReportCrashreport =
        new(enApiType.ReportCrashreport, "api/report/crashreport");
    public static readonly Call<Revival.Select.Request.Main, Root<Revival.Select.Response.Main>> RevivalSelect =
        new(enApiType.RevivalSelect, "api/revival/select");
    public static readonly Call<Revival.Tutorial.Request.Main, Root<Revival.Tutorial.Response.Main>> RevivalTutorial =
        new(enApiType.RevivalTutorial, "api/revival/tutorial");
    public static readonly Call<Revival.Performancelevel.Request.Main, Root<Revival.Performancelevel.Response.Main>>
        RevivalPerformancelevel = new(enApiType.RevivalPerformancelevel, "api/revival/performancelevel");
    public static readonly Call<Scout.Change.Request.Main, Root<Scout.Change.Response.Main>> ScoutChange =
        new(enApiType.ScoutChange, "api/scout/change");
    /// <summary>
    /// The path of ScoutChange, api/scout/change, is the beginning of this one. Paths must
    /// therefore be compared as a whole: a test with StartsWith would take this call for the other.
    /// </summary>
    public static readonly Call<Scout.Changelist.Request.Main, Root<Scout.Changelist.Response.Main>> ScoutChangelist =
        new(enApiType.ScoutChangelist, "api/scout/changelist");
    public static readonly Call<Root<Scout.History.Response.Main>> ScoutHistory =
        new(enApiType.ScoutHistory, "api/scout/history");
    public static readonly Call<Scout.Play.Request.Main, Root<Scout.Play.Response.Main>> ScoutPlay =
        new(enApiType.ScoutPlay, "api/scout/play");
    public static readonly Call<Scout.Pebbpon.Request.Main, Root<Scout.Pebbpon.Response.Main>> ScoutPebbpon =
        new(enApiType.ScoutPebbpon, "api/scout/pebbpon");
    public static readonly Call<Shop.Androidcheck.Request.Main, Root<Shop.Androidcheck.Response.Main>>
        ShopAndroidcheck = new(enApiType.ShopAndroidcheck, "api/shop/androidcheck");
    public static readonly Call<Shop.Androidverify.Request.Main, Root<Shop.Androidverify.Response.Main>>
        ShopAndroidverify = new(enApiType.ShopAndroidverify, "api/shop/androidverify");
    public static readonly Call<Shop.Cardmax.Request.Main, Root<Shop.Cardmax.Response.Main>> ShopCardmax =
        new(enApiType.ShopCardmax, "api/shop/cardmax");
    public static readonly Call<Shop.Exp.Request.Main, Root<Shop.Exp.Response.Main>> ShopExp =
        new(enApiType.ShopExp, "api/shop/exp");
    /// <summary>
    /// The answer is a bare Root, but ShopAndroidcheck has a Response.Main of its own. Code that
    /// handles both checks can share only what Root declares. The two verify calls each have their
    /// own typed answer.
    /// </summary>
    public static readonly Call<Shop.Ioscheck.Request.Main, Root> ShopIoscheck =
        new(enApiType.ShopIoscheck, "api/shop/ioscheck");
    public static readonly Call<Shop.Iosverify.Request.Main, Root<Shop.Iosverify.Response.Main>> ShopIosverify =
        new(enApiType.ShopIosverify, "api/shop/iosverify");
    public static readonly Call<Shop.Lp.Request.Main, Root<Shop.Lp.Response.Main>> ShopLp =
        new(enApiType.ShopLp, "api/shop/lp");
    public static readonly Call<Shop.Sp.Request.Main, Root<Shop.Sp.Response.Main>> ShopSp =
        new(enApiType.ShopSp, "api/shop/sp");
    public static readonly Call<Root<Shop.Support.Response.Main>> ShopSupport =
        new(enApiType.ShopSupport, "api/shop/support");
    public static readonly Call<Shop.Nimbocreateorder.Request.Main, Root<Shop.Nimbocreateorder.Response.Main>>
        ShopNimbocreateorder = new(enApiType.ShopNimbocreateorder, "api/shop/nimbocreateorder");
    /// <summary>
    /// The one call whose path doesn't follow from its name: the last part is nimboqueryorder,
    /// while the field, the enApiType member and the records say CheckGameServerPayResule. Code
    /// that built paths from names would miss the endpoint here, and a search for the path in a log
    /// won't lead to the name.
    /// </summary>
    public static readonly Call<Shop.CheckGameServerPayResule.Request.Main,
        Root<Shop.CheckGameServerPayResule.Response.Main>> ShopCheckGameServerPayResule =
            new(enApiType.ShopCheckGameServerPayResule, "api/shop/nimboqueryorder");
    public static readonly Call<Story.Backstage.Request.Main, Root<Story.Backstage.Response.Main>> StoryBackstage =
        new(enApiType.StoryBackstage, "api/story/backstage");
    public static readonly Call<Story.Campbackstage.Request.Main, Root<Story.Campbackstage.Response.Main>>
        StoryCampbackstage = new(enApiType.StoryCampbackstage, "api/story/campbackstage");
    public static readonly Call<Story.Crossbackstage.Request.Main, Root<Story.Crossbackstage.Response.Main>>
        StoryCrossbackstage = new(enApiType.StoryCrossbackstage, "api/story/crossbackstage");
    public static readonly Call<Story.Eventopen.Request.Main, Root<Story.Eventopen.Response.Main>> StoryEventopen =
        new(enApiType.StoryEventopen, "api/story/eventopen");
    /// <summary>
    /// The first Main is the action, as in the path api/story/main; the last one is the record,
    /// which has that name in the other calls too.
    /// </summary>
    public static readonly Call<Story.Main.Request.Main, Root<Story.Main.Response.Main>> StoryMain =
        new(enApiType.StoryMain, "api/story/main");
    /// <summary>
    /// Sends nothing, unlike TaskDaily, TaskWeekly and TaskLimited further down, which each take a
    /// record. Code for all four can't assume that Request is set.
    /// </summary>
    public static readonly Call<Root<Task.Rookie.Response.Main>> TaskRookie =
        new(enApiType.TaskRookie, "api/task/rookie");
    public static readonly Call<Theater.Start.Request.Main, Root<Theater.Start.Response.Main>> TheaterStart =
        new(enApiType.TheaterStart, "api/theater/start");
    public static readonly Call<Title.Equipment.Request.Main, Root<Title.Equipment.Response.Main>> TitleEquipment =
        new(enApiType.TitleEquipment, "api/title/equipment");
    public static readonly Call<Root<Title.Get.Response.Main>> TitleGet =
        new(enApiType.TitleGet, "api/title/get");
    public static readonly Call<Title.Reward.Request.Main, Root<Title.Reward.Response.Main>> TitleReward =
        new(enApiType.TitleReward, "api/title/reward");
    public static readonly Call<Tipping.Change.Request.Main, Root<Tipping.Change.Response.Main>> TippingChange =
        new(enApiType.TippingChange, "api/tipping/change");
    public static readonly Call<Transfer.Change.Request.Main, Root<Transfer.Change.Response.Main>> TransferChange =
        new(enApiType.TransferChange, "api/transfer/change");
    public static readonly Call<Transfer.Check.Request.Main, Root<Transfer.Check.Response.Main>> TransferCheck =
        new(enApiType.TransferCheck, "api/transfer/check");
    public static readonly Call<Transfer.Register.Request.Main, Root<Transfer.Register.Response.Main>>
        TransferRegister = new(enApiType.TransferRegister, "api/transfer/register");
    /// <summary>
    /// The three Sns calls send no record, while TransferChange, TransferCheck and TransferRegister
    /// do. Each has its own answer type, so TransferSnschange can't stand in for TransferChange.
    /// </summary>
    public static readonly Call<Root<Transfer.Snschange.Response.Main>> TransferSnschange =
        new(enApiType.TransferSnschange, "api/transfer/snschange");
    public static readonly Call<Root<Transfer.Snscancel.Response.Main>> TransferSnscancel =
        new(enApiType.TransferSnscancel, "api/transfer/snscancel");
    public static readonly Call<Root<Transfer.Snsregister.Response.Main>> TransferSnsregister =
        new(enApiType.TransferSnsregister, "api/transfer/snsregister");
    public static readonly Call<Tutorial.Progress.Request.Main, Root<Tutorial.Progress.Response.Main>>
        TutorialProgress = new(enApiType.TutorialProgress, "api/tutorial/progress");
    public static readonly Call<Voice.Read.Request.Main, Root<Voice.Read.Response.Main>> VoiceRead =
        new(enApiType.VoiceRead, "api/voice/read");
    public static readonly Call<Work.Deck.Request.Main, Root<Work.Deck.Response.Main>> WorkDeck =
        new(enApiType.WorkDeck, "api/work/deck");
    public static readonly Call<Work.End.Request.Main, Root<Work.End.Response.Main>> WorkEnd =
        new(enApiType.WorkEnd, "api/work/end");
    public static readonly Call<Work.Start.Request.Main, Root<Work.Start.Response.Main>> WorkStart =
        new(enApiType.WorkStart, "api/work/start");
    /// <summary>
    /// Stands apart from TaskRookie without effect, since All sorts by Type: a call with the value
    /// 3 comes before one with the value 7 even when it is declared after it.
    /// </summary>
    public static readonly Call<Task.Daily.Request.Main, Root<Task.Daily.Response.Main>> TaskDaily =
        new(enApiType.TaskDaily, "api/task/daily");
    public static readonly Call<Task.Weekly.Request.Main, Root<Task.Weekly.Response.Main>> TaskWeekly =
        new(enApiType.TaskWeekly, "api/task/weekly");
    public static readonly Call<Task.Limited.Request.Main, Root<Task.Limited.Response.Main>> TaskLimited =
        new(enApiType.TaskLimited, "api/task/limited");
    public static readonly Call<Mypage.Eventperformance.Request.Main, Root<Mypage.Eventperformance.Response.Main>>
        MypageEventperformance = new(enApiType.MypageEventperformance, "api/mypage/eventperformance");
    public static readonly Call<Mypage.Eventcheer.Request.Main, Root<Mypage.Eventcheer.Response.Main>>
        MypageEventcheer = new(enApiType.MypageEventcheer, "api/mypage/eventcheer");
    /// <summary>
    /// Sends a record and has its own answer type, in contrast to MypageMypage, which sends only
    /// its path.
    /// </summary>
    public static readonly Call<Mypage.Eventmypage.Request.Main, Root<Mypage.Eventmypage.Response.Main>>
        MypageEventmypage = new(enApiType.MypageEventmypage, "api/mypage/eventmypage");
    public static readonly Call<Mypage.Eventranking.Request.Main, Root<Mypage.Eventranking.Response.Main>>
        MypageEventranking = new(enApiType.MypageEventranking, "api/mypage/eventranking");
    /// <summary>
    /// Not the same as StoryEventopen: the path here ends at "event", and both record types differ.
    /// </summary>
    public static readonly Call<Story.Event.Request.Main, Root<Story.Event.Response.Main>> StoryEvent =
        new(enApiType.StoryEvent, "api/story/event");
    public static readonly Call<Performance.Retire.Request.Main, Root<Performance.Retire.Response.Main>>
        PerformanceRetire = new(enApiType.PerformanceRetire, "api/performance/retire");
    public static readonly Call<Version.Resource.Request.Main, Root<Version.Resource.Response.Main>> VersionResource =
        new(enApiType.VersionResource, "api/version/resource");
    /// <summary>
    /// New calls go above All, as public static fields; its search passes over properties and
    /// private fields. A place in All equals the enApiType value only while the values run from 0
    /// without gaps and each has exactly one call. With the values 0, 1 and 3, the call of 3 would
    /// stand at place 2, and a second call with the value 1 would move the later ones up by one. A
    /// new enum member therefore needs its field in the same change.
    /// </summary>
    public static readonly Call<Root<Network.Config.Response.Main>> NetworkConfig =
        new(enApiType.NetworkConfig, "api/network/config");

    /// <summary>Brings the basic information as it will stand at a time. Clients keep it as a file.</summary>
    public static readonly Call<Gmtool.Makemaster.Request.Main, Root<Info.Basic.Response.Main>> GmtoolMakemaster =
        new(enApiType.GmtoolMakemaster, "api/gmtool/makemaster");

    /// <summary>All calls; each stands at the place of its <see cref="enApiType"/>.</summary>
    public static readonly IReadOnlyList<Call> All =
        [.. typeof(Calls).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Select(field => field.GetValue(null)).OfType<Call>().OrderBy(call => call.Type)];
}
