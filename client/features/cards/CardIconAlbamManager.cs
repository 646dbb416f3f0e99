using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>The grid of the album's cards, by their ids. An id of 0 is an empty place.</summary>
public sealed class CardIconAlbamManager : CardIconGrid<CardIconAlbamManager>
{
    /// <summary>The data that an icon shows of a card.</summary>
    public sealed class VirtualData
    {
        public sealed class TempData
        {
            public bool greyedOut, isNew;
        }

        public readonly int card_id;
        public readonly TempData tempData = new();
        public readonly string path;
        public readonly MCardObject? mCardObject;
        public readonly MCharaObject? mCharaObject;
        public readonly List<UICardIcon.SeasonBadge> seasonTypes;

        internal VirtualData(int card_id, List<MEventBoostCardObject>? boostList)
        {
            this.card_id = card_id;
            path = SysPath.GetCardIcon(card_id);
            mCardObject = SysMaster.GetCardObject(card_id);
            mCharaObject = SysMaster.GetCharaObjectFromCardID(card_id);
            seasonTypes = SysMaster.GetSeasonBadgeList(boostList, card_id);
            tempData.isNew = SysUser.GetCardAlbumObject(card_id)?.new_flag == 1;
        }
    }

    Action<int>? onClick, onLongTap;
    Dictionary<int, VirtualData> m_vData = [];
    List<int> m_currentCardIdList = [];
    bool m_viewNew;

    /// <summary>Returns the text that stands on a card, or null. Forgotten when the grid ends.</summary>
    public Func<int, string?>? GetTextOnIcon { get; set; }

    /// <summary>Fills the grid for the album itself: without values and without a filter.</summary>
    [ForPatches]
    public void OnStart(SceneObject linkItem, List<int> cardIdList, UIScrollViewCamera camera, Action<int>? click,
        IReadOnlyList<int>? greyedOutList, Tag? tagName, Action? afterCreate,
        List<MEventBoostCardObject>? mEventBoostCardObject, bool marksNewCards) =>
            OnStart(linkItem, cardIdList, camera, SortType.None, filterData: null, click,
                longTap: null, greyedOutList, tagName, afterCreate, mEventBoostCardObject, marksNewCards);

    /// <param name="marksNewCards">Whether to mark the cards that the player hasn't looked at yet.</param>
    public void OnStart(SceneObject linkItem, List<int> cardIdList, UIScrollViewCamera camera, SortType sortType,
        FilterDataBase? filterData, Action<int>? click, Action<int>? longTap, IReadOnlyList<int>? greyedOutList,
        Tag? tagName, Action? afterCreate, List<MEventBoostCardObject>? mEventBoostCardObject, bool marksNewCards)
    {
        m_currentLinkItem = linkItem;
        m_currentCamera = camera;
        m_currentCardIdList = cardIdList;
        m_viewNew = marksNewCards;
        (onClick, onLongTap) = (click, longTap);
        startFinishedCallBack = afterCreate;
        m_tagName = tagName ?? AppTagManager.Tag ?? default;
        m_vData = cardIdList.Distinct().ToDictionary(static id => id, id => new VirtualData(id, mEventBoostCardObject));
        foreach (int id in greyedOutList ?? [])
            if (GetVirtualData(id) is { } cardData) cardData.tempData.greyedOut = true;
        (m_currentSortType, m_currentFilterData) = (sortType, filterData);
        setInfoFilter();
        hangItemList(cardIdList.Count, returnsToTop: false);
    }

    /// <summary>
    /// Shows the cards that the grid was last started with in another order, or some of them, from the top.
    /// </summary>
    public void OnSort(List<int> cardIdList)
    {
        setInfoFilter();
        m_currentCardIdList = cardIdList;
        Refill(cardIdList.Count, returnsToTop: true);
    }

    public void OnSort(List<int> cardIdList, SortType sortType, FilterDataBase? filterData)
    {
        (m_currentSortType, m_currentFilterData) = (sortType, filterData);
        OnSort(cardIdList);
    }

    public override void OnEnd()
    {
        onClick = onLongTap = null;
        GetTextOnIcon = null;
        base.OnEnd();
    }

    /// <summary>Returns the data of a card, or null for one that wasn't there at the last start.</summary>
    public VirtualData? GetVirtualData(int cardId)
    {
        if (m_vData.TryGetValue(cardId, out var data)) return data;
        App.Assert("存在しないカードIDが渡されました cardID : " + cardId); // there is no such card
        return null;
    }

    protected override void insideCallBack(int index, UICardIcon icon)
    {
        if (GetVirtualData(m_currentCardIdList[index]) is not { } cardData) return;
        icon.DisableAll();
        if (cardData.mCardObject is { } card)
        {
            icon.EnableFilter(cardData.tempData.greyedOut);
            icon.EnableNew(m_viewNew && cardData.tempData.isNew);
            SetMarks(icon, card, cardData.mCharaObject, cardData.seasonTypes);
            icon.ShowNote(GetTextOnIcon?.Invoke(cardData.card_id));
        }
        icon.SetTexture(cardData.path, isLoadAsync: true, TagLoadRequest);
    }

    protected override void Tap(int index)
    {
        if (GetVirtualData(m_currentCardIdList[index]) is not { mCardObject: not null, tempData.greyedOut: false } data
            || onClick == null)
            return;
        AppBasicCueSheet.ClickPlay();
        onClick(data.card_id);
    }

    protected override void LongTap(int index)
    {
        if (m_currentCardIdList[index] is not 0 and var id) onLongTap?.Invoke(id);
    }
}
