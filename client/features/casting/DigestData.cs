namespace Quorel.Features.Casting;

/// <summary>
/// Everything about one show, duel or outing: what it asks for, whom the player casts, and what it brings. Casting
/// fills it, the show plays it.
/// </summary>
public static class DigestData
{
    /// <summary>The player id of no guest, and of a camp card, which nobody lends.</summary>
    public const uint GuestPlayerSelectNone = 0;

    public sealed class Info
    {
        public readonly BasicInfo BasicInfo = new();
        public readonly PlayInfo PlayInfo = new();

        /// <summary>The player's coins before the show.</summary>
        public int CurrentCoin;

        /// <summary>The units by their number, from 1.</summary>
        public readonly SortedDictionary<int, DeckInfo> DeckInfo = [];
        public readonly EventInfo EventInfo = new();
        public readonly Digest Digest = new();
        public readonly Etude Etude = new();
        public readonly Vote Vote = new();

        public DeckInfo Deck => DeckInfo[PlayInfo.SelectedDeckNo];

        /// <summary>What the chosen unit is expected to earn with the chosen boost.</summary>
        public long SatisfyPoint => Deck.satisfyPoint[PlayInfo.SelectedBoostNo];
    }

    public sealed class BasicInfo
    {
        public int programId;

        /// <summary>Of the show, the duel or the outing.</summary>
        public int id;
        public Sys.ProgramType programType;

        /// <summary>0 outside events.</summary>
        public Sys.EventType eventType;
        public int nameId, level, maxLevel, addPerformanceLevel;
        public Sys.AttrType attrType;

        /// <summary>The music of the casting screen.</summary>
        public string cueSheetName = "", cueSheetType = "", cueName = "";

        public bool IsDigest =>
            programType
                is Sys.ProgramType.Normal or Sys.ProgramType.Event or Sys.ProgramType.EventSeason
                    or Sys.ProgramType.EventVote or Sys.ProgramType.EventCamp || IsEventDigest || IsEventSeason
                || IsEventVote || IsEventCamp;
        public bool IsEvent => eventType > 0;
        public bool IsEventDigest => eventType is Sys.EventType.Normal or Sys.EventType.RevivalNormal;
        public bool IsEventSeason => eventType is Sys.EventType.Season or Sys.EventType.RevivalSeason;
        public bool IsEventVote => eventType == Sys.EventType.Vote;
        public bool IsEventCamp => eventType == Sys.EventType.Camp;
        public bool IsEventOuting => eventType == Sys.EventType.Outing;
        public bool IsEventEtude => eventType == Sys.EventType.Etude;
    }

    public sealed class PlayInfo
    {
        public Sys.DigestGuestType GuestType;
        public uint GuestPlayerId = GuestPlayerSelectNone;

        /// <summary>The unit, from 1.</summary>
        public int SelectedDeckNo = 1;

        /// <summary>1 to 5, which is also what it costs.</summary>
        public int SelectedBoostNo = 1;

        public bool IsGuest => GuestType != Sys.DigestGuestType.None;
        public bool IsCampMember => GuestType == Sys.DigestGuestType.CampMember;
        public bool IsChoosing(uint playerId) => playerId == GuestPlayerId && IsGuest;
    }

    public sealed class DeckInfo
    {
        public int deckNo;

        /// <summary>The player's own row, in which cards change places.</summary>
        public UDeckPerformanceObject deckInfo = new();
        public bool IsFull => deckInfo.IsFull;

        /// <summary>What cards they are, place by place; 0 where nobody stands.</summary>
        public IEnumerable<int> CardIds =>
            deckInfo.Cards.Select(static card => SysUser.GetCardObject(card ?? 0)?.card_id ?? 0);

        /// <summary>By boost, from 0.</summary>
        public long[] satisfyPoint = new long[ShowEstimate.Boosts.Count];

        /// <summary>Who helps from behind the curtain, by card number.</summary>
        public List<long> supporCardtList = [];
        public List<SysUser.SkillParamator> skillLinlList = [];

        /// <summary>What it is worth, part by part.</summary>
        public ShowEstimate.CalculationValue Worth;
    }

    public sealed class EventInfo
    {
        public int eventId, boostId;
        public long eventPointBefore, eventPointAfter, eventPointGet;

        /// <summary>Parts of the points: for favoured cards, for a set of them, for their links.</summary>
        public long? seasonCharBonus, boostSetPoint, eventLinkSkillPoint;

        /// <summary>When the show closes, and when its event ends.</summary>
        public DateTime? eventCloseDate, eventEndDate;
        public List<MEventBoostCardObject> boostCardList = [];

        /// <summary>What the points have brought.</summary>
        public ItemEventInfoRootObject? eventReward;
        public int? event_point_name_id, unit_name_id, item_icon_id;
    }

    public sealed class Digest
    {
        /// <summary>The card on its poster, and the troupe it belongs to.</summary>
        public int cardId, teamType;

        /// <summary>A <see cref="Sys.DigestType"/>, or for outings a <see cref="Sys.OutingType"/>.</summary>
        public int type;

        /// <summary>Points that clear it, and points from earlier tries.</summary>
        public uint need, gave;
        public uint remain => need - gave;

        /// <summary>The extra show that this one has opened.</summary>
        public (int Program, int Id, int Spot)? Emergency;

        /// <summary>What each of the five brings, by unit and boost.</summary>
        public readonly Dictionary<int, double[][]> DeckPoint = [];

        /// <summary>The camp card as it was before.</summary>
        public UEventTrainingCardObject? beforeCardObject;

        public int spot_id;

        /// <summary>It opens the next spot of the map.</summary>
        public bool isNewOutingSpot;

        /// <summary>From now on there are harder outings.</summary>
        public bool isAddOutingLevel;
    }

    public sealed class Etude
    {
        public string rivalLeader = "";
        public string[] rivalMob = [];

        /// <summary>Points that win, and the end of the gauge.</summary>
        public uint need, max;
        public int? m_rivalNameId;
        public long remainingPoint;

        /// <summary>Whose ad-lib comes off; thrown when the duel starts.</summary>
        public bool adlibLead, adlibGuest;
        public readonly Dictionary<int, DeckPointEtude> DeckPoint = [];
    }

    /// <summary>A unit in a duel: the chances of its ad-libs in per cent, and what they add, by boost.</summary>
    public sealed record DeckPointEtude(double adlibRateLead, double adlibRateGuest, long[] pointDefault,
        long[] addPointLead, long[] addPointGuest)
    {
        public long Points(int boost, bool lead, bool guest) =>
            pointDefault[boost] + (lead ? addPointLead[boost] : 0) + (guest ? addPointGuest[boost] : 0);
    }

    public sealed class Vote
    {
        public long eventVoteBefore, eventVoteAfter, eventVoteGet;
    }

    /// <summary>A card that somebody lends for one show.</summary>
    public sealed class GuestInfo
    {
        public Sys.DigestGuestType guestType;
        public uint playerId;
        public string playerName = "";
        public int playerRank, titleId;
        public int? titleIdSub;
        public int cardId, cardLevel, starSkillLevel, specialtraining, intimacy;
        public SysMaster.CardParamator param = new(0, 0, 0);
        public DateTime lastLogin;

        /// <summary>What the event makes of the card, if it favours it.</summary>
        public double? parameterCoefficient;

        /// <summary>Posies for playing with it; none twice a day.</summary>
        public int? addFriendPoint;

        public int adlibSkillLevel => SysUser.GetAdlibSkillLevel(specialtraining);
        public bool boostFlag => parameterCoefficient != null;
    }
}
