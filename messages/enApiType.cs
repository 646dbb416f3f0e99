/*
 * Numbers the calls of the game server. A name joins the two parts that the record namespaces
 * split, so CardSell goes with the records in Comm.Core.Api.Card.Sell.
 */
namespace Comm.Api;

/// <summary>Every call of the game server. The values are fixed.</summary>
public enum enApiType
{
    /// <summary>
    /// The numbers come from position alone, counted from 0: AnnounceDown is 0, BoxGet 1 and
    /// CardSell 9. A name put in, removed or moved would shift those behind it.
    /// </summary>
    AnnounceDown, BoxGet, BoxHistory, BoxList, CardAlbum, CardBloom, CardIntimacy, CardLock, CardSelftraining,
    CardSell, CardSpecialtraining, CardstorageList, CardstorageMove, CardalbumRead, CheerVote, DeckBattle,
    DeckFavorite, DeckGet, DeckLesson, DeckNamechange, DeckPerformance, EtudeStart, EtudeRetire, EventGet,
    ExchangeChange, ExchangeGet, FriendAcceptlistread, FriendAgree, FriendCancel, FriendDelete, FriendDeny,
    FriendGood, FriendListread, FriendRequest, FriendSearch, IllustalbumRead, IllustalbumGet, InfoBasic, InfoConfig,
    InfoFriend, InfoLow, InfoEvent, LessonAdvend, LessonDestruction, LessonEnd, LessonGet, LessonSweep,
    LessonResume, LessonStart, LessonStep, MusicRead, MusicGet, MypageMypage, OptionUpdate, OutingOpen,
    OutingRetire, OutingStart, PerformanceStart, PerformanceSupport, PlayerRegister, PlayerUpdate, ProgramSelect,
    ReportCrashreport, RevivalSelect, RevivalTutorial, RevivalPerformancelevel, ScoutChange, ScoutChangelist,
    ScoutHistory, ScoutPlay, ScoutPebbpon, ShopAndroidcheck, ShopAndroidverify, ShopCardmax, ShopExp, ShopIoscheck,
    ShopIosverify, ShopLp, ShopSp, ShopSupport, ShopNimbocreateorder, ShopCheckGameServerPayResule, StoryBackstage,
    StoryCampbackstage, StoryCrossbackstage, StoryEventopen, StoryMain, TaskRookie, TheaterStart, TitleEquipment,
    TitleGet, TitleReward, TippingChange, TransferChange, TransferCheck, TransferRegister, TransferSnschange,
    /// <summary>
    /// From TaskDaily, which is 104, names no longer stand with their group: TaskRookie is 87.
    /// </summary>
    TransferSnscancel, TransferSnsregister, TutorialProgress, VoiceRead, WorkDeck, WorkEnd, WorkStart, TaskDaily,
    TaskWeekly, TaskLimited, MypageEventperformance, MypageEventcheer, MypageEventmypage, MypageEventranking,
    /// <summary>
    /// GmtoolMakemaster is 115, so a call added behind it gets 116 and leaves the others as they
    /// are.
    /// </summary>
    StoryEvent, PerformanceRetire, VersionResource, NetworkConfig, GmtoolMakemaster,
}
