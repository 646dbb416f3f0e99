/*
 * Names the numbers that table rows carry as plain integers, so that rules can switch on names
 * after a cast, as ScoutRules does with scout_type. A member without a number is one more than the
 * member before it, so inserting or moving one shifts those after it, up to the next explicit
 * number. A cast doesn't check its number, so a switch also needs a case for undefined ones.
 * Filter holds separate enums, which add All as 0.
 */
namespace Quorel.Core;

// The game's enums, with the numbers that the master data and the server use.
public static partial class Sys
{
    /// <summary>
    /// SSR counts up to 4; with N on the lowest bit, its bit is 1 &lt;&lt; 3 = 8, the value of
    /// CardLockDefault.
    /// </summary>
    public enum Rarity { N = 1, R, SR, SSR }
    public enum AttrType { Comedy = 1, Action, Serious }
    public enum ItemType
    {
        /// <summary>
        /// Numbering restarts at 20 and 100: VotePoint is 24, TrainingCard 27 and OthersItem 102.
        /// </summary>
        FreeDiamond = 1, Coin, FriendPoint, Card = 20, Music, EventStory, Title, VotePoint, VoiceSet,
        TrainingCardTicket, TrainingCard,
        ConsumeItem = 100, TrainingItem, OthersItem, PaidDiamomd = 255,
    }
    public enum ItemCategory { None, Consume, Training, Others }
    public enum ItemEffectType { None, LP, SP, EXP }
    public enum ItemOthersEffectType { None, ScoutLetter }
    public enum ItemParamCategory { None, Diamond, Coin, friend, Vote = 97 }
    public enum EventType { Normal = 1, Season, Etude, Vote, Petit, Camp, Outing, RevivalNormal = 101, RevivalSeason }
    public enum TeamType
    {
        /// <summary>
        /// Each ensemble is its season's number plus 5: Spring is 1, SpringEnsemble 6.
        /// </summary>
        Spring = 1, Summer, Autumn, Winter, Others, SpringEnsemble, SummerEnsemble, AutumnEnsemble, WinterEnsemble
    }
    public enum SeasonType { Spring = 1, Summer, Autumn, Winter }
    public enum ProgramTeamType { Spring = 1, Summer, Autumn, Winter, Mix = 10 }
    public enum ProgramType
    {
        /// <summary>
        /// None comes last and is 10, so a field left at 0 equals no member, not None. UnitType
        /// does the same with 7.
        /// </summary>
        Normal = 1, Week, Event, EventSeason, Etude, EventVote, EventCamp, EventOuting, EventRevival, None
    }
    public enum ProgramWeekBit
    {
        /// <summary>
        /// One bit for each day, in the order that ShowRules.IsOnToday tests: Tuesday is day 2, and
        /// 64 &gt;&gt; 2 = 16. Horiday counts on from Sunday to 65, which is 64 + 1, the bits of
        /// Sunday and Saturday together.
        /// </summary>
        Saturday = 1, Friday, Thursday = 4, Wednesday = 8, Tuesday = 16, Monday = 32, Sunday = 64, Horiday
    }
    public enum CharaType { Main = 1, Sub, Mob, ExpOthers, SkillOthers, SellOthers }
    public enum UnitType { Performance, Lesson, Battle, Favorite, Work, Theatergoing, None }
    /// <summary>
    /// Favorite follows Lesson and so is 6. Members with equal numbers are the same value, so a
    /// switch can't tell Performance from Lesson.
    /// </summary>
    public enum DeckLength { Performance = 5, Lesson = 5, Favorite, Work = 2, Theatergoing = 6 }
    public enum DeckVariety { Performance = 6, Lesson = 5, Favorite = 1, Work = 1, Theatergoing = 1 }
    public enum BoostType
    {
        None, BestSeason, PutitSeason, ExpBestSeason, ExpPutitSeason, BestSeasonRevival, PutiSeasonRevival
    }
    public enum CampaignTarget { Member = 1, Acting, Arbeit, Scout, Menu }
    public enum CampaignTypeActing
    {
        Lesson_DropUp = 1, Lesson_ExpUp, Lesson_IntimacyUp, Lesson_LearningUp, Lesson_LpHalf, Digest_CoinUp
    }
    public enum CampaignTypeArbeit { CoinUp = 1, DropUp }
    public enum CampaignTypeMember { SuccessUp = 1, SkillUp }
    public enum DigestType { Normal = 1, Event, Emergency }
    public enum DigestGuestType { None, Guest, Friend, CampMember }
    public enum LessonType { Normal = 1, Daily }
    public enum OutingType { Easy = 1, Normal, Hard, VeryHard, Close = 99 }
    public enum OutingSpot { First = 1, Second, Third, Fourth }
    public enum TheaterCasttypes { Lead = 1, Sublead, Support }
    public enum ScoutType
    {
        Premium = 1, Friend, StartDush, Event, Compensation, Choice, Revival, RevivalBD, FreeMedal, Decision
    }
    public enum ScoutConsumeType { DiamondPurchase = 1, DiamondSingle, DiamondContinuous, Item, FreeContinuous }
    public enum PebbponBox { None, Red, Blue, Yellow }
    public enum PebbponType { None, BoxA, BoxB, BoxC, BoxD, BoxE, BoxF }
    public enum RecoverType { Item = 1, Diamond }
    public enum TitleType { Main = 1, Event }
    public enum TransitionType { NextScene = 1, OpenURL, InfoView, ParamScene }
    public enum VoteSection { None, Normal, BeforeEnd, End } // how far an event's vote is
    public enum AlbumType { OwnCard = 1, OthersCard }
    public enum MypageVoiceType { General = 1, Season, CharacterBirthday, UserBirthday, Others }
    public enum MypageSeasonType
    {
        /// <summary>
        /// Up to 12, the number is the month of the holiday, which is why 6, 9 and 11 are left out.
        /// </summary>
        NewYear = 1, Valentine, WhiteDay, AprilFool, ChildrensDay, StarFestical = 7, SummerVacation, Halloween = 10,
        Christmas = 12,
        Anniversary_1st = 100, Anniversary_2st,
    }
    public enum BackupStatus { None, Google, Twitter, AfterCancell = 100 }
    public enum HandOverStatus { Incomplete, Done }

    /// <summary>The choices by which the player can filter lists.</summary>
    public static class Filter
    {
        public enum Act { All, Act1, Act2, Act3, Act4 }
        public enum Class { All, Spring, Summer, Autumn, Winter, Mix = 10 }
        public enum EventType
        {
            /// <summary>
            /// Inside Filter this hides the outer EventType. Apart from All, the numbers agree with
            /// it and must be changed together.
            /// </summary>
            All, Normal, Season, Etude, Vote, Petit, Camp, Outing, RevivalNormal = 101, RevivalSeason
        }
        public enum ObtainState { All, Yet }
        public enum Year { All, y2018 = 2018, y2019 }
    }
}
