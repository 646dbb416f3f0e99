using CharaType = Quorel.Core.Sys.CharaType;

namespace Quorel.Features.Member;

/// <summary>
/// The cards of the company's pages: those of the company and of the waiting room, which units they stand in, and what
/// each of them may be used for.
/// </summary>
public sealed class MemberCardDataManager : SingletonComponent<MemberCardDataManager>
{
    public enum MaterialCardType { Exp, Skill, All }
    public enum SelectRarity { None, N, R, SR }

    /// <summary>A kind of coach, of which the player may have many.</summary>
    public sealed class MaterialCardData(MCardObject card, UCardMaterialObject row)
    {
        public MCardObject mCardData { get; } = card;
        public UCardMaterialObject uCardMaterial { get; } = row;
        public int SelectNum { get; set; }
        public int CardId => uCardMaterial.card_id;
        public int Num => uCardMaterial.num;

        /// <summary>
        /// Whether the coach is of no use now: one of rarity N has no effect on a card at its highest level.
        /// </summary>
        public bool LevelMaxFlag =>
            mCardData.rarity == (int)Sys.Rarity.N
                && MemberManager.Instance?.levelUpSelectData is { IsLevelMax: true };
    }

    /// <summary>The value of a card's favourite flag that keeps the card from being sold or used up.</summary>
    const int FavoritLock = 1;
    const int LessonDeckCount = (int)Sys.DeckVariety.Lesson, PerformanceDeckCount = (int)Sys.DeckVariety.Performance;

    // The cards with each ribbon. A card in several units is in several lists.
    readonly List<UCardObject> m_lessonRibbonList = [], m_leadRibbonList = [], m_setRibbonList = [],
        m_favoriteRibbonList = [];

    /// <summary>Whether the list starts from its top the next time a page sorts its cards.</summary>
    public bool refreshPos { get; set; }
    public bool ListStartsAtTop { get => refreshPos; set => refreshPos = value; }

    public List<MemberCardData> memberCardDataList { get; private set; } = [];
    public List<MemberCardData> storageCardDataList { get; private set; } = [];
    public List<MaterialCardData> materialCardDataList { get; private set; } = [];

    // The cards with each ribbon; null for the waiting room, whose cards stand in no unit.

    public List<UCardObject>? LessonRibbonList => AppSceneMember.ShowsStorage ? null : m_lessonRibbonList;
    public List<UCardObject>? LeadRibbonList => AppSceneMember.ShowsStorage ? null : m_leadRibbonList;
    public List<UCardObject>? SetRibbonList => AppSceneMember.ShowsStorage ? null : m_setRibbonList;
    public List<UCardObject>? FavoriteRibbonList => AppSceneMember.ShowsStorage ? null : m_favoriteRibbonList;

    public void CreateCardData()
    {
        RibbonSet(); // the cards in units wear ribbons in lists
        memberCardDataList = [];
        memberCardDataList.Add(SysUser.User.u_card ?? []);
        materialCardDataList = CreateMaterialCardData();
    }

    /// <summary>Takes over the cards of the waiting room from a server's answer.</summary>
    public void CreateCardDataSotrage(UCardObject[] cards)
    {
        storageCardDataList = [];
        storageCardDataList.Add(cards);
    }

    static IEnumerable<(int Number, long?[] Slots)> GetDecks(Sys.UnitType unitType, int count) =>
        Enumerable.Range(1, count).Select(number => (number, SysUser.GetUnitArray(unitType, number) ?? []));

    static IEnumerable<long> CardNumbers(IEnumerable<long?> slots) =>
        slots.OfType<long>().Where(static number => number > 0);

    /// <summary>Finds out which cards wear which ribbon. This is called after each change of a unit.</summary>
    public void RibbonSet()
    {
        foreach (var cardsWithRibbon in (List<UCardObject>[])[m_lessonRibbonList,
            m_leadRibbonList, m_setRibbonList, m_favoriteRibbonList])
            cardsWithRibbon.Clear();
        int currentLessonDeck = MemberManager.Instance?.continueDeckNo ?? 0;
        foreach (var (deckNumber, slots) in GetDecks(Sys.UnitType.Lesson, LessonDeckCount))
            if (deckNumber == currentLessonDeck) AddCards(m_lessonRibbonList, slots);
            else AddDeck(slots);
        foreach (var (_, slots) in GetDecks(Sys.UnitType.Performance, PerformanceDeckCount)) AddDeck(slots);
        AddCards(m_favoriteRibbonList, SysUser.GetUnitArray(Sys.UnitType.Favorite, deckNo: 1) ?? []);
        long?[] cardsOnShift = SysUser.getWorkDeck() ?? [];
        AddCards(m_setRibbonList, cardsOnShift);

        void AddDeck(long?[] slots)
        {
            IEnumerable<long?> leadCard = slots.Take(1), cardsBesideLead = slots.Skip(1);
            AddCards(m_leadRibbonList, leadCard);
            AddCards(m_setRibbonList, cardsBesideLead);
        }

        static void AddCards(List<UCardObject> list, IEnumerable<long?> slots) =>
            list.AddRange(CardNumbers(slots).Select(SysUser.GetCardObject).OfType<UCardObject>());
    }

    /// <summary>
    /// Works out anew what a card may not be used for, but not whether the player has a second copy for its bloom, as
    /// <see cref="CheckSumBloomGroupCardList"/> does.
    /// </summary>
    [ForPatches]
    public void GrayedOutMain(MemberCardData card) => GrayedOutMain(card, FindCardsInUnits(), FindCardsInLesson());

    static void GrayedOutMain(MemberCardData card, HashSet<long> cardsInUnits, HashSet<long> cardsInLesson)
    {
        bool isMaterial = card.CharaType is CharaType.ExpOthers or CharaType.SkillOthers or CharaType.SellOthers;
        bool isOnlyForSale = card.CharaType == CharaType.SellOthers;
        bool isInUnit = cardsInUnits.Contains(card.CardNo);
        bool mustStay = isInUnit || card.Favorite == FavoritLock;
        card.grayedOutData = new()
        {
            levelUpBase = isMaterial || card.StarLevel >= card.StarLevelMax && card.CardLevel >= card.LevelMax,
            levelUpPertner = mustStay || isOnlyForSale,
            paramUp = isMaterial || card.Specialtraining >= Sys.SpecialtrainingMax,
            evolutionBase = isMaterial || card.Bloom >= Sys.BloomCountMax || cardsInLesson.Contains(card.CardNo),
            evolutionPertner = isMaterial || mustStay,
            sale = mustStay,
            listStorage = isInUnit,
        };
    }

    /// <summary>
    /// Works out what each card of a list may not be used for. A card that is alone in its group can't bloom, and
    /// neither can the cards of the choruses, the unnamed people of a troupe.
    /// </summary>
    public void CheckSumBloomGroupCardList(List<MemberCardData> cards)
    {
        var groups = cards.CountBy(static card => card.BloomGroupId).ToDictionary();
        var cardsInUnits = FindCardsInUnits();
        var cardsInLesson = FindCardsInLesson();
        foreach (var card in cards)
        {
            GrayedOutMain(card, cardsInUnits, cardsInLesson);
            bool isAloneInGroup = groups[card.BloomGroupId] == 1;
            bool neverBlooms = SysMaster.GetNextBloom(card.mCardData) == null;
            card.grayedOutData.evolutionBase |= isAloneInGroup || neverBlooms;
        }
    }

    /// <summary>Whether the card stands in a unit, among the favourites or on a shift.</summary>
    public bool IsInUnit(long cardNo) => checkUnitSet(cardNo);
    public bool checkUnitSet(long cardNo) => FindCardsInUnits().Contains(cardNo);

    static HashSet<long> FindCardsInUnits() =>
        [.. CardNumbers(GetDecks(Sys.UnitType.Lesson, LessonDeckCount)
            .Concat(GetDecks(Sys.UnitType.Performance, PerformanceDeckCount))
            .SelectMany(static deck => deck.Slots).Concat(SysUser.GetUnitArray(Sys.UnitType.Favorite, deckNo: 1) ?? [])
            .Concat(SysUser.getWorkDeck() ?? []))];

    /// <summary>Whether the card is in the lesson that is under way.</summary>
    public bool IsInLesson(long cardNo) => checkContinueDeckNo(cardNo);
    public bool checkContinueDeckNo(long cardNo) => FindCardsInLesson().Contains(cardNo);

    static HashSet<long> FindCardsInLesson() =>
        MemberManager.Instance is { continueDeckNo: > 0 and var number }
            ? [.. CardNumbers(SysUser.getLessonDeck(number) ?? [])]
            : [];

    public List<MaterialCardData> CreateMaterialCardData() =>
        [.. from row in SysUser.User.u_card_material ?? []
            let card = SysMaster.GetCardObject(row.card_id)
            where card != null
            orderby card.chara_id, card.rarity descending, card.attr_type
            select new MaterialCardData(card, row)];

    public void ResetSelectNum()
    {
        foreach (var material in materialCardDataList) material.SelectNum = 0;
    }

    /// <summary>
    /// Returns the card ids of the best coaches, one for each copy, as many as can be chosen at once.
    /// </summary>
    /// <param name="wantsBaseAttribute">True for coaches with the base card's attribute, false for those with another
    /// one.</param>
    public static List<int> MaterialRecommeded(int baseCardAttrType, MaterialCardType materialCardType,
        SelectRarity selectRarity, bool wantsBaseAttribute)
    {
        var coaches = from row in SysUser.User.u_card_material ?? []
                      let card = SysMaster.GetCardObject(row.card_id)
                      where card != null
                      let kind = (CharaType)(SysMaster.GetCharaObject(card)?.chara_type ?? 0)
                      where kind == CharaType.ExpOthers && materialCardType != MaterialCardType.Skill
                          || kind == CharaType.SkillOthers && materialCardType != MaterialCardType.Exp
                      where selectRarity == SelectRarity.None || card.rarity == (int)selectRarity
                      let hasBaseAttribute = card.attr_type == baseCardAttrType
                      where hasBaseAttribute == wantsBaseAttribute
                      let values = SysMaster.GetCardParamator(card.card_id, card_level: 1, specialtraining: 0)
                      orderby card.rarity descending, values.comedy + values.action + values.serious
                      select row;
        return [.. coaches.SelectMany(static row => Enumerable.Repeat(row.card_id, row.num))
                .Take(LevelUpSelectData.MaxSelect)];
    }
}
