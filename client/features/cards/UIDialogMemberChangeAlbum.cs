/*
 * Runs the picking of an album card by its card id. Additional stores the callbacks first; each In
 * then collects the pickable ids, loads the remembered order and filter, and starts the grid,
 * whose callback sorts the ids and opens the window. Out keeps the order and filter and ends the
 * grid. A tap does nothing here: a subclass overrides onClick and calls m_selectFinishDel itself.
 */
using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>The dialog in which the player picks a card of the album, which needn't be owned any more.</summary>
public class UIDialogMemberChangeAlbum : UIDialogCardPick
{
    static readonly SavedSort s_savedSort = new("memberChangeAlbumDialog_sort", "memberChangeAlbumDialog_order",
        "memberChangeAlbumDialog_filter", SortType.Rarity, OrderType.Ascending);

    /// <summary>Lets only actors pass whose card the player has had.</summary>
    static readonly FilterType[] DisplayFilter = [FilterType.NonOthers, FilterType.NonGuest];

    protected Action<int>? m_selectFinishDel;
    protected List<MEventBoostCardObject>? m_eventBoostCardObjectList;
    /// <summary>
    /// The ids that pass DisplayFilter, collected anew by each In. The player's filter only narrows
    /// this list, and its length is the total given to ShowCount.
    /// </summary>
    List<int> m_displayMasterList = [];

    protected override IReadOnlyList<SortType> GreyOutTypeList { get; } =
    [
        SortType.CardLevel, SortType.StarSkillLevel, SortType.CardIntimacy, SortType.GetDate,
        SortType.SpecialTrainingLevel, SortType.Total, SortType.Comedy, SortType.Action, SortType.Serious,
    ];

    /// <summary>Prepares the content. Called once, when the dialog has been made.</summary>
    public virtual void Additional(Action<int>? selectFinishDel, Action? finishDel, Tag tagName)
    {
        m_selectFinishDel = selectFinishDel;
        Setup(finishDel, tagName);
    }

    /// <param name="getTextOnIcon">Returns the text that stands on a card, or null.</param>
    public void In(List<MEventBoostCardObject>? eventBoostCardObjectList, Func<int, string?>? getTextOnIcon = null)
    {
        m_eventBoostCardObjectList = eventBoostCardObjectList;
        var albumFilter = new FilterData { commonFilterData = new() { filterTypeList = [.. DisplayFilter] } };
        m_displayMasterList = AlbumSortFilterManager.SortFilter(
            OrderType.Ascending, SortType.Rarity, albumFilter, boostList: null, isBoostParam: false);
        // Has to come before OnStart, which takes m_sortType and m_filterData as arguments.
        Load(s_savedSort);
        Object.Active = true;
        // Screens with a card grid of their own have the grid's manager already.
        var grid = CardIconAlbamManager.Instance ?? Object.GetOrAdd<CardIconAlbamManager>();
        grid.GetTextOnIcon = getTextOnIcon;
        grid.OnStart(m_scrollView.linkItem!, m_displayMasterList, m_scrollView.scrollViewCamera!, m_sortType,
            m_filterData, onClick, onLongTap, greyedOutList: null, m_tagName, () =>
            {
                // OnStart got the ids in the fixed order by rarity, so the player's order and
                // filter are put on them before the window opens.
                sort();
                In();
            }, eventBoostCardObjectList, marksNewCards: false);
    }

    public override void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null) =>
        base.Out(dialogObject =>
        {
            Save(s_savedSort);
            // By the time finishDel runs, the choice is saved and the grid has ended; a subclass
            // that reports its pick there relies on this order.
            CardIconAlbamManager.Instance?.OnEnd();
            finishDel?.Invoke(dialogObject);
        }, updateDel);

    protected virtual void onClick(int cardId) { }

    protected override void sort()
    {
        // Filters m_displayMasterList afresh rather than the last result, so a loosened filter
        // brings cards back. With 80 ids of which 12 pass, ShowCount gets 12 and 80.
        var shownCardIds = AlbumSortFilterManager.SortFilter(m_currentOrderType, m_sortType, m_filterData,
            m_eventBoostCardObjectList, isBoostParam: false, m_displayMasterList);
        CardIconAlbamManager.Instance!.OnSort(shownCardIds, m_sortType, m_filterData);
        ShowCount(shownCardIds.Count, m_displayMasterList.Count);
    }

    void onLongTap(int cardId) =>
        StaticDialog.CardDetail_InAlbumCard(cardId,
            seasonBadges: SysMaster.GetBoostCardObject(m_eventBoostCardObjectList, cardId) is { } boost
                ? [(UICardIcon.SeasonBadge)boost.boost_type]
                : null);
}
