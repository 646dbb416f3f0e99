using SortType = Quorel.Features.Cards.SortFilterCommon.SortType;

namespace Quorel.Features.Member;

/// <summary>
/// What the company's screens share: the player's limits, the card they hand to each other, and the lesson that is
/// under way.
/// </summary>
public sealed class MemberManager : SingletonComponent<MemberManager>
{
    public static readonly Tag TagName = new("Member");

    /// <summary>The number of actors who must stay in the company: a show needs that many.</summary>
    const int MinCardCount = 6;

    static SkillStarDataSet? s_skillStarDataSet;
    List<MEventBoostCardObject>? m_mEventBoostObjList;
    UCardObject? m_uCardObj;

    /// <summary>The kind of unit that is being edited.</summary>
    public Sys.UnitType selectUnit { get; set; }
    public LevelUpSelectData? levelUpSelectData { get; set; }

    /// <summary>The unit of the lesson that is under way, or 0.</summary>
    public int continueDeckNo => SysUser.User.u_continue?.continue_main?.use_deck_no ?? 0;

    // The player's units, one property for each kind. A page changes the units directly, and has them sent when the
    // player leaves the page.

    public UDeckLessonObject[]? LessonUnitData
    {
        get => SysUser.User.u_deck_lesson;
        set => SysUser.User.u_deck_lesson = value;
    }
    public UDeckPerformanceObject[]? PerformanceUnitData
    {
        get => SysUser.User.u_deck_performance;
        set => SysUser.User.u_deck_performance = value;
    }
    public UDeckBattleObject[]? BattleUnitData
    {
        get => SysUser.User.u_deck_battle;
        set => SysUser.User.u_deck_battle = value;
    }
    public UDeckFavoriteObject[]? FavoriteUnitData
    {
        get => SysUser.User.u_deck_favorite;
        set => SysUser.User.u_deck_favorite = value;
    }
    public UDeckWorkspotObject[]? WorkSpotUnitData
    {
        get => SysUser.User.u_deck_workspot;
        set => SysUser.User.u_deck_workspot = value;
    }

    /// <summary>The name of one of the units of the kind that is being edited, from 1.</summary>
    public string UnitName(int deckNo) => selectUnit switch
    {
        Sys.UnitType.Lesson => LessonUnitData?.ElementAtOrDefault(deckNo - 1)?.deck_name,
        Sys.UnitType.Performance => PerformanceUnitData?.ElementAtOrDefault(deckNo - 1)?.deck_name,
        Sys.UnitType.Favorite => FavoriteUnitData?.ElementAtOrDefault(deckNo - 1)?.deck_name,
        _ => null,
    } ?? "";

    public int PossessionCoin => SysUser.CoinCount;

    /// <summary>Returns the coins after a gain. What goes past the limit is lost.</summary>
    public long CoinAfter(int gain) =>
        Math.Min((long)PossessionCoin + gain,
            SysMaster.GetItemObject((int)Sys.ItemID.Coin)?.num_max_limit ?? int.MaxValue);
    public int MaxPossessionMember => SysUser.CardCountMax;
    public int MaxPossessionStorage => SysMaster.lowData.user?.card_storage_count_max ?? 0;
    public int MemberCardCount => MemberCardDataManager.Instance?.memberCardDataList.Count ?? 0;
    public int StorageCardCount => MemberCardDataManager.Instance?.storageCardDataList.Count ?? 0;
    public List<MEventBoostCardObject> MEventBoostObjList =>
        m_mEventBoostObjList ??= SysMaster.GetBoostCardObjectList();

    /// <summary>
    /// Returns the value that card icons show while the list is sorted by this key; <see cref="SortType.None"/> for the
    /// usual one.
    /// </summary>
    public static SortType levelUpSortType(SortType sortType) =>
        sortType
            is SortType.BloomCount or SortType.SpecialTrainingLevel or SortType.CardIntimacy or SortType.Total
                or SortType.Comedy or SortType.Action or SortType.Serious
            ? sortType
            : SortType.None;

    /// <summary>Keeps the card that a list gives to the page that opens next.</summary>
    public void SaveCardNum(UCardObject? card) => m_uCardObj = card;
    public UCardObject? LoadUCardObj() => m_uCardObj;

    protected override void Begin() => MemberCardDataManager.Instance?.CreateCardData();

    /// <summary>Whether too few actors would be left without the selected cards.</summary>
    public static bool CheckMinCardCout(IEnumerable<UCardObject?> uCardObjList, IEnumerable<UCardObject?> chosenCards)
    {
        var selectedCardNumbers = chosenCards.OfType<UCardObject>().Select(static card => card.card_no)
            .ToHashSet();
        int stayingActorCount = uCardObjList.OfType<UCardObject>()
            .Count(card => !selectedCardNumbers.Contains(card.card_no)
                && SysMaster.GetCharaObjectFromCardID(card.card_id)?.chara_type
                    is >= (int)Sys.CharaType.Main and <= (int)Sys.CharaType.Mob);
        return stayingActorCount < MinCardCount;
    }

    public static int StarSkillLevelMax(int? skillStarId)
    {
        if (skillStarId is not { } id) return 0;
        s_skillStarDataSet ??= SysMaster.LoadSkills<SkillStarDataSet>(SkillStarDataSet.Path, TagName);
        int effectType = s_skillStarDataSet?.skillStarDataList.Find(data => data.mSkillStartID == id)?.mEffectType ?? 0;
        return s_skillStarDataSet?.skillStarEffectDataList.Where(data => data.mEffectTypeId == effectType)
            .Select(static data => data.mSkillLevel).DefaultIfEmpty().Max() ?? 0;
    }
}
