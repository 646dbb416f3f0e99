namespace Quorel.Features.Casting;

/// <summary>
/// All data of one show, duel or outing: what it asks for, whom the player casts, and what it brings. The casting
/// screen fills it in, and the show uses it.
/// </summary>
public static class DigestData
{
    /// <summary>
    /// The player id when there is no guest, or when the guest is a camp card, which no player lends.
    /// </summary>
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
        public long SatisfyPoint => Deck.PointsByBoost[PlayInfo.SelectedBoostNo];
    }

    public sealed class BasicInfo
    {
        public int programId;

        /// <summary>The id of the show, the duel or the outing.</summary>
        public int id;
        public Sys.ProgramType programType;

        /// <summary>The kind of event, or 0 outside events.</summary>
        public Sys.EventType eventType;
        public int nameId, level, maxLevel, addPerformanceLevel;
        public Sys.AttrType attrType;

        /// <summary>The music of the casting screen.</summary>
        public string cueSheetName = "", cueSheetType = "", cueName = "";

        public bool IsDigest =>
            programType is Sys.ProgramType.Normal or Sys.ProgramType.Event or Sys.ProgramType.EventSeason
                or Sys.ProgramType.EventVote or Sys.ProgramType.EventCamp
            || IsEventDigest || IsEventSeason || IsEventVote || IsEventCamp;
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

        /// <summary>The number of the chosen unit, from 1.</summary>
        public int SelectedDeckNo = 1;

        /// <summary>The chosen boost, 1 to 5, which is also its price in SP.</summary>
        public int SelectedBoostNo = 1;

        public bool IsGuest => GuestType != Sys.DigestGuestType.None;
        public bool IsCampMember => GuestType == Sys.DigestGuestType.CampMember;
        public bool IsChoosing(uint playerId) => playerId == GuestPlayerId && IsGuest;
    }

    public sealed class DeckInfo
    {
        public int deckNo;

        /// <summary>The unit as the player's tables hold it, not a copy: cards are exchanged in place.</summary>
        public UDeckPerformanceObject deckInfo = new();
        public bool IsFull => deckInfo.IsFull;

        /// <summary>The card ids in the order of their places; 0 for an empty place.</summary>
        public IEnumerable<int> CardIds =>
            deckInfo.Cards.Select(static card => SysUser.GetCardObject(card ?? 0)?.card_id ?? 0);

        /// <summary>The expected points by the SP spent, from 0.</summary>
        public long[] satisfyPoint = new long[ShowEstimate.PointFactorsBySp.Count];
        internal long[] PointsByBoost { get => satisfyPoint; set => satisfyPoint = value; }

        /// <summary>The numbers of the cards that support the show without being in the unit.</summary>
        public List<long> supporCardtList = [];
        public List<SysUser.SkillParamator> skillLinlList = [];

        /// <summary>The parts from which the unit's points are computed.</summary>
        public ShowEstimate.CalculationValue Estimate;
    }

    public sealed class EventInfo
    {
        public int eventId, boostId;
        public long eventPointBefore, eventPointAfter, eventPointGet;

        /// <summary>
        /// The shares of the event points for favoured cards, for a set of them, and for their link skills.
        /// </summary>
        public long? seasonCharBonus, boostSetPoint, eventLinkSkillPoint;

        /// <summary>When the show closes, and when its event ends.</summary>
        public DateTime? eventCloseDate, eventEndDate;
        public List<MEventBoostCardObject> boostCardList = [];

        /// <summary>The rewards that the event points have brought.</summary>
        public ItemEventInfoRootObject? eventReward;
        public int? event_point_name_id, unit_name_id, item_icon_id;
    }

    public sealed class Digest
    {
        /// <summary>The card on the show's poster, and the troupe that the show belongs to.</summary>
        public int cardId, teamType;

        /// <summary>A <see cref="Sys.DigestType"/>, or for outings a <see cref="Sys.OutingType"/>.</summary>
        public int type;

        /// <summary>The points that clear the show, and the points from earlier tries.</summary>
        public uint need, gave;
        public uint remain => need - gave;

        /// <summary>The extra show that has opened because this show was played; null without one.</summary>
        public (int Program, int Id, int Spot)? Emergency;

        /// <summary>The points of each of the five actors: by unit number, then by boost, then by place.</summary>
        public readonly Dictionary<int, double[][]> DeckPoint = [];

        /// <summary>The camp's card as it was before the show; null outside camps.</summary>
        public UEventTrainingCardObject? beforeCardObject;

        public int spot_id;

        /// <summary>Whether this outing opens the next spot of the map.</summary>
        public bool isNewOutingSpot;

        /// <summary>Whether this outing has unlocked harder ones.</summary>
        public bool isAddOutingLevel;
    }

    public sealed class Etude
    {
        public string rivalLeader = "";

        /// <summary>The names of the pictures of the rivals behind their leader.</summary>
        public string[] rivalMob = [];

        /// <summary>The points that win the duel, and the points at the end of its gauge.</summary>
        public uint need, max;
        public int? m_rivalNameId;
        public long remainingPoint;

        /// <summary>Whether the lead's and the guest's ad-lib succeed; drawn at random when the duel starts.</summary>
        public bool adlibLead, adlibGuest;
        public readonly Dictionary<int, DeckPointEtude> DeckPoint = [];
    }

    /// <summary>A unit in a duel: the chances of its ad-libs in per cent, and what they add, by boost.</summary>
    public sealed record DeckPointEtude(double adlibRateLead, double adlibRateGuest, long[] pointDefault,
        long[] addPointLead, long[] addPointGuest)
    {
        public long Points(int boost, bool hasLeadAdlib, bool hasGuestAdlib) =>
            pointDefault[boost] + (hasLeadAdlib ? addPointLead[boost] : 0) + (hasGuestAdlib ? addPointGuest[boost] : 0);
    }

    public sealed class Vote
    {
        public long eventVoteBefore, eventVoteAfter, eventVoteGet;
    }

    /// <summary>A card that another player, or the camp, lends for one show.</summary>
    public sealed class GuestInfo
    {
        public Sys.DigestGuestType guestType;
        public uint playerId;
        public string playerName = "";
        public int playerRank, titleId;
        public int? titleIdSub;
        public int cardId, cardLevel, starSkillLevel, specialtraining, intimacy;
        public SysMaster.CardParamator param = new(comedy: 0, action: 0, serious: 0);
        public DateTime lastLogin;

        /// <summary>
        /// The factor by which the event raises the card's values; null when the event doesn't favour the card.
        /// </summary>
        public double? parameterCoefficient;

        /// <summary>The posies for playing with this guest; null when the player has already had them today.</summary>
        public int? addFriendPoint;

        public int adlibSkillLevel => SysUser.GetAdlibSkillLevel(specialtraining);
        public bool boostFlag => parameterCoefficient != null;
    }
}
