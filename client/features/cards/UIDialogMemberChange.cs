using static Quorel.Features.Cards.SortFilterCommon;
using UnitType = Quorel.Core.Sys.UnitType;

namespace Quorel.Features.Cards;

/// <summary>
/// The dialog in which the player picks a card for a place in a cast. Cards that can't stand there are grey, and come
/// last.
/// </summary>
public class UIDialogMemberChange : UIDialogCardPick
{
    /// <summary>The card number of an empty place.</summary>
    public const int SelectNone = -1;
    const int GenreCastCount = 3;

    protected Action<long>? m_selectFinishDel;

    /// <summary>The card that stands now in the place for which the player picks a card.</summary>
    protected UCardObject? m_u_card;
    protected UnitType m_unitType;
    protected int m_unitNumber;

    /// <summary>The lead of the cast in which the player changes a card.</summary>
    protected UCardObject? m_currentLeadCardNum;
    UCardObject? LeadCard { get => m_currentLeadCardNum; set => m_currentLeadCardNum = value; }

    /// <summary>The cards of the cast without its lead.</summary>
    protected readonly List<UCardObject> m_u_cards_set = [];
    protected List<MEventBoostCardObject>? m_eventBoostCardObjectList;
    protected bool m_isBoostParam;
    List<UCardObject> m_grayedOutList = [], m_nonGrayedOutList = [];

    /// <summary>Returns the remembered order and filter for a kind of cast, or null if none are kept.</summary>
    static SavedSort? SavedSortOf(UnitType unitType) => unitType switch
    {
        UnitType.Performance => CreateSavedSort("performance", SortType.Rarity),
        UnitType.Lesson => CreateSavedSort("lesson", SortType.CardIntimacy),
        UnitType.Favorite => CreateSavedSort("favorite", SortType.Rarity),
        UnitType.Work => CreateSavedSort("work", SortType.Rarity),
        _ => null,
    };

    static SavedSort CreateSavedSort(string castName, SortType sortType) =>
        new($"memberChangeDialog_{castName}_sort", $"memberChangeDialog_{castName}_order",
            $"memberChangeDialog_{castName}_filter", sortType, OrderType.Descending);

    protected override IReadOnlyList<SortType> GreyOutTypeList => m_unitType switch
    {
        UnitType.Performance => [SortType.CardIntimacy],
        UnitType.Lesson or UnitType.Favorite => [SortType.Total, SortType.Comedy, SortType.Action, SortType.Serious],
        _ => [],
    };

    /// <summary>Prepares the content. Called once, when the dialog has been made.</summary>
    public virtual void Additional(Action<long>? selectFinishDel, Action? finishDel, Tag tagName)
    {
        m_selectFinishDel = selectFinishDel;
        Setup(finishDel, tagName);
        OnAdditional(tagName);
    }

    /// <param name="currentCardNo">The card in the place now, or <see cref="SelectNone"/> for none.</param>
    /// <param name="isLead">Whether the place is that of the cast's lead.</param>
    /// <param name="eventBoostCardObjectList">The cards that events favour in this cast.</param>
    /// <param name="isBoostParam">Whether the values are shown with the favour.</param>
    public void In(long currentCardNo, UnitType unitType, int unitNumber, ObjectDelegate? finishDel = null,
        ObjectDelegate? updateDel = null, bool isLead = false,
        List<MEventBoostCardObject>? eventBoostCardObjectList = null, bool isBoostParam = false) =>
            In(SysUser.GetCardObject(currentCardNo), unitType, unitNumber, finishDel, updateDel, isLead,
                eventBoostCardObjectList, isBoostParam);

    public void In(UCardObject? selectCard, UnitType unitType, int unitNumber, ObjectDelegate? finishDel = null,
        ObjectDelegate? updateDel = null, bool isLead = false,
        List<MEventBoostCardObject>? eventBoostCardObjectList = null, bool isBoostParam = false)
    {
        m_u_card = selectCard;
        m_unitType = unitType;
        m_unitNumber = unitNumber;
        m_eventBoostCardObjectList = eventBoostCardObjectList;
        m_isBoostParam = isBoostParam;
        if (SavedSortOf(unitType) is { } savedSort) Load(savedSort);
        else
        {
            m_sortType = SortType.Rarity;
            m_currentOrderType = OrderType.Descending;
            m_filterData = new();
            m_scrollView.SetLabelSortFilter(m_sortType, m_filterData);
        }
        Object.Active = true;
        setSetList(unitType, unitNumber);
        m_grayedOutList = getGreyedOutList(isLead);
        m_nonGrayedOutList = getNonGreyedOutList();
        // Screens with a card grid of their own have the grid's manager already.
        var grid = CardIconManager.Instance ?? Object.GetOrAdd<CardIconManager>();
        var shownCards = getViewList();
        grid.OnStart(m_scrollView.linkItem!, [.. SysUser.User.u_card ?? []], m_sortType, m_filterData,
            m_scrollView.scrollViewCamera!, onClick, onLongTap, m_tagName, () =>
            {
                ShowCount(shownCards.Count, SysUser.CardCountMax);
                beforeIn();
                In(finishDel, updateDel);
            }, greyedOutList: m_grayedOutList, leadRibbonList: [LeadCard], setRibbonList: m_u_cards_set,
            sameRibbonList: getSameList(), eventBoostCardObjectList: m_eventBoostCardObjectList,
            isBoostParam: m_isBoostParam, returnsToTop: true, shownCards: shownCards);
    }

    public override void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null) =>
        base.Out(dialogObject =>
        {
            if (SavedSortOf(m_unitType) is { } savedSort) Save(savedSort);
            CardIconManager.Instance?.OnEnd();
            finishDel?.Invoke(dialogObject);
            bgChange();
        }, updateDel);

    protected virtual void OnAdditional(Tag tagName) { }

    /// <summary>Called when the grid is filled, right before the window opens.</summary>
    protected virtual void beforeIn() { }
    protected virtual void onClick(UCardObject card) { }

    /// <summary>
    /// Returns the cards that can't join the cast because of a card that is in it already; null where there are none.
    /// </summary>
    protected virtual List<UCardObject>? getSameList() => null;
    protected virtual List<UCardObject> getDisplayList() => [.. SysUser.User.u_card ?? []];

    protected virtual List<UCardObject> getNonGreyedOutList()
    {
        var greyCardNumbers = m_grayedOutList.Select(static card => card.card_no).ToHashSet();
        return getDisplayList().FindAll(card => !greyCardNumbers.Contains(card.card_no));
    }

    void setSetList(UnitType unitType, int unitNumber)
    {
        m_u_cards_set.Clear();
        LeadCard = null;
        var slots = SysUser.GetUnitArray(unitType, unitNumber) ?? [];
        for (int i = 0; i < slots.Length; i++)
        {
            var card = SysUser.GetCardObject(slots[i] ?? SelectNone);
            if (i == Sys.DeckLeaderIndex && unitType != UnitType.Work) LeadCard = card;
            else if (card != null) m_u_cards_set.Add(card);
        }
    }

    /// <summary>
    /// Returns the cards that can't be picked: those that aren't actors, the card that is to be replaced, and in a cast
    /// for one genre the cards that would give the cast a lead of another genre. An empty place among the favourites
    /// can't take a card that is a favourite already.
    /// </summary>
    protected virtual List<UCardObject> getGreyedOutList(bool isLead)
    {
        var greyCards = SysUser.GetOthersList();
        if (m_u_card != null) greyCards.Add(m_u_card);
        if (m_unitType == UnitType.Performance && m_unitNumber is >= 1 and <= GenreCastCount)
        {
            var castGenre = (Sys.AttrType)m_unitNumber; // the first casts are for one genre each
            if (isLead) greyCards.AddRange(SysUser.GetAttrList(castGenre)); // of the other genres
            else if (m_u_card != null && LeadCard != null
                && SysMaster.GetCardObject(m_u_card.card_id)?.attr_type != (int)castGenre)
                greyCards.Add(LeadCard);
        }
        if (m_unitType == UnitType.Favorite && m_u_card == null)
            greyCards.AddRange((SysUser.GetUnitArray(UnitType.Favorite, deckNo: 1) ?? [])
                .Select(static number => SysUser.GetCardObject(number ?? SelectNone)).OfType<UCardObject>());
        return [.. greyCards.DistinctBy(static card => card.card_no)];
    }

    protected virtual List<UCardObject> getViewList() =>
        [.. SortCards(m_nonGrayedOutList), .. SortCards(m_grayedOutList)];

    List<UCardObject> SortCards(List<UCardObject> cards) =>
        CardSortFilterManager.SortFilter(cards, m_currentOrderType, m_sortType, m_filterData,
            m_eventBoostCardObjectList, m_isBoostParam);

    protected override void sort()
    {
        var shownCards = getViewList();
        CardIconManager.Instance!.OnSort(shownCards, m_sortType, m_filterData, returnsToTop: true);
        ShowCount(shownCards.Count, SysUser.CardCountMax);
    }

    void onLongTap(UCardObject card) => inCardDetailDialog(card, m_eventBoostCardObjectList, m_isBoostParam);

    /// <summary>Shows the card's details, with the values that it has under the event's favour.</summary>
    protected static void inCardDetailDialog(
        UCardObject card, List<MEventBoostCardObject>? boostList, bool isBoostParam)
    {
        var boost = SysMaster.GetBoostCardObject(boostList, card.card_id);
        List<UICardIcon.SeasonBadge>? badges = null;
        if (boost != null)
            badges = isBoostParam
                ? [(UICardIcon.SeasonBadge)boost.boost_type]
                : SysMaster.GetSeasonBadgeList(boostList, card.card_id);
        StaticDialog.CardDetail_InUserCard(card,
            parameter_coefficient: isBoostParam ? SysMaster.GetBoostCoefficient(boost) : null, seasonBadges: badges);
    }

    /// <summary>Gives the harbour behind the screens the season of the actor on the home page.</summary>
    void bgChange()
    {
        if (m_unitType != UnitType.Favorite) return;
        if (SysUser.GetUnitArray(UnitType.Favorite, deckNo: 1) is not { } favourites) return;
        int chosenPlace = AppGlobalManager.GetInt(Home.AppSceneMypage.SelectCharaKey, defaultValue: 0);
        long cardNo = favourites.ElementAtOrDefault(chosenPlace) ?? favourites[0] ?? SelectNone;
        var chara = SysUser.GetCardObject(cardNo) is { } card
            ? SysMaster.GetCharaObjectFromCardID(card.card_id)
            : null;
        var season = UICardIcon.getSeason((Sys.TeamType)(chara?.team_type ?? 0));
        var shownSeason = season is UICardIcon.Season.None or UICardIcon.Season.Others
            ? Sys.TeamType.Spring
            : (Sys.TeamType)season;
        StaticMenu.Instance?.BgChange(shownSeason, switchOn: true);
    }
}
