using static Quorel.Features.Cards.SortFilterCommon;
using Ribbon = Quorel.Ui.Cards.UICardIcon.Ribbon;

namespace Quorel.Features.Cards;

/// <summary>
/// The grid of the player's own cards. The caller sorts the cards first. Marks on a card stay while the list moves.
/// </summary>
public sealed partial class CardIconManager : CardIconGrid<CardIconManager>
{
    /// <summary>The number that takes the badge off a card.</summary>
    public const int NoBadge = -1;

    /// <summary>Called with a card whose lock was changed.</summary>
    public Action<UCardObject>? OnChangeCardLockData;

    Action<UCardObject>? onClick, onClickGreyedOut, onLongTap;
    Dictionary<long, VirtualData> m_vData = [];
    List<UCardObject> m_u_card = [];
    readonly HashSet<UIScrollViewCamera> m_cameraSet = [];

    /// <param name="linkItem">The object that holds the list's items.</param>
    /// <param name="u_card">The cards in the order shown. With null, only <paramref name="afterCreate"/> is
    /// called.</param>
    /// <param name="sortType">Decides which value stands on the icons.</param>
    /// <param name="afterCreate">Called once, when the icons are there.</param>
    /// <param name="lessonRibbonList">The cast of the lesson with which the player can go on.</param>
    /// <param name="pushRibbonList">The player's favourites.</param>
    /// <param name="leadRibbonList">The leads of casts.</param>
    /// <param name="setRibbonList">The other cards of casts, and those at work.</param>
    /// <param name="selectFrameList">The chosen cards, which get a frame.</param>
    /// <param name="sameRibbonList">The cards that a cast can't take beside one that it has.</param>
    /// <param name="badgeCountList">The cards that are numbered, from 1.</param>
    /// <param name="isBoostParam">Whether the values include the favour of an event.</param>
    /// <param name="returnsToTop">Whether the list starts from the top again.</param>
    /// <param name="shownCards">The cards to show at first, when these aren't all or have another order.</param>
    public void OnStart(SceneObject linkItem, List<UCardObject>? u_card, SortType sortType, FilterDataBase? filterData,
        UIScrollViewCamera camera, Action<UCardObject>? click, Action<UCardObject>? longTap, Tag tagName,
        Action? afterCreate, IReadOnlyList<UCardObject?>? greyedOutList = null,
        IReadOnlyList<UCardObject?>? lessonRibbonList = null, IReadOnlyList<UCardObject?>? pushRibbonList = null,
        IReadOnlyList<UCardObject?>? leadRibbonList = null, IReadOnlyList<UCardObject?>? setRibbonList = null,
        IReadOnlyList<UCardObject?>? selectFrameList = null, IReadOnlyList<UCardObject?>? badgeCountList = null,
        IReadOnlyList<UCardObject?>? sameRibbonList = null, IReadOnlyList<UCardObject?>? subleadRibbonList = null,
        IReadOnlyList<UCardObject?>? supportRibbonList = null,
        List<MEventBoostCardObject>? eventBoostCardObjectList = null, bool isBoostParam = false,
        bool returnsToTop = false, Action<UCardObject>? clickGreyedOut = null, List<UCardObject>? shownCards = null)
    {
        if (u_card == null)
        {
            afterCreate?.Invoke();
            return;
        }
        startFinishedCallBack = afterCreate;
        m_currentLinkItem = linkItem;
        m_u_card = shownCards ?? u_card;
        m_currentCamera = camera;
        m_tagName = tagName;
        (onClick, onLongTap, onClickGreyedOut) = (click, longTap, clickGreyedOut);
        m_cameraSet.Add(camera);
        if (u_card.Count > 0)
        {
            m_vData = [];
            foreach (var card in u_card)
                m_vData.TryAdd(card.card_no, new(card, eventBoostCardObjectList, isBoostParam));
        }
        SetGreyedOut(greyedOutList, enable: true);
        SetLessonRibbon(lessonRibbonList, enable: true);
        SetPushRibbon(pushRibbonList, enable: true);
        SetLeadRibbon(leadRibbonList, enable: true);
        SetSetRibbon(setRibbonList, enable: true);
        SetSelectFrame(selectFrameList, enable: true);
        SetSameRibbon(sameRibbonList, enable: true);
        SetSubleadRibbon(subleadRibbonList, enable: true);
        SetSupportRibbon(supportRibbonList, enable: true);
        SetBadgeCount(badgeCountList, badgeCount: null);
        (m_currentFilterData, m_currentSortType) = (filterData, sortType);
        setInfoFilter();
        hangItemList(m_u_card.Count, returnsToTop);
    }

    /// <summary>Shows the cards that the grid was last started with in another order, or some of them.</summary>
    public void OnSort(List<UCardObject> cards, SortType sortType, FilterDataBase? filterData, bool returnsToTop)
    {
        (m_currentSortType, m_currentFilterData) = (sortType, filterData);
        setInfoFilter();
        m_u_card = cards;
        Refill(m_u_card.Count, returnsToTop);
    }

    /// <summary>Moves the list to this card.</summary>
    public void ScrollToCard(UCardObject card)
    {
        int cardIndex = m_u_card.FindIndex(shownCard => shownCard.card_no == card.card_no);
        if (cardIndex < 0) return;
        m_currentCamera.OnSetPos(cardIndex);
        Refill(m_u_card.Count, returnsToTop: true);
        m_currentCamera.OnSetPos(pageNum: 0);
    }

    public override void OnEnd()
    {
        onClick = onClickGreyedOut = onLongTap = null;
        base.OnEnd();
    }

    /// <summary>Returns whether a list that the grid has filled can be seen.</summary>
    public bool IsList() => m_cameraSet.Any(static camera => camera.IsLive() && camera.Object.ActiveInScene);

    /// <summary>Returns the data of a card, or null for one that wasn't there at the last start.</summary>
    public VirtualData? GetVirtualData(UCardObject card)
    {
        if (m_vData.TryGetValue(card.card_no, out var data)) return data;
        App.Assert("存在しないカード番号が渡されました。 : " + card.card_no); // there is no such card
        return null;
    }

    // SetGreyedOut and the methods after it mark cards: with a frame, a ribbon or a number. A card may have several
    // ribbons, of which its icon shows only one. When that one is taken off, the next appears only after the icon was
    // filled anew.

    public void SetGreyedOut(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        setTempData(cards, mark =>
        {
            mark.greyedOut = enable;
            mark.uiCardIcon?.EnableFilter(enable);
        });

    public void SetSelectFrame(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        setTempData(cards, mark =>
        {
            mark.selectFrame = enable;
            mark.uiCardIcon?.EnableFrame(enable);
        });

    public void SetLessonRibbon(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        SetRibbon(cards, Ribbon.Lesson, enable, (mark, on) => mark.lessonRibbon = on);
    public void SetPushRibbon(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        SetRibbon(cards, Ribbon.Push, enable, (mark, on) => mark.pushRibbon = on);
    public void SetLeadRibbon(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        SetRibbon(cards, Ribbon.Lead, enable, (mark, on) => mark.leadRibbon = on);
    public void SetSetRibbon(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        SetRibbon(cards, Ribbon.Set, enable, (mark, on) => mark.setRibbon = on);
    public void SetSameRibbon(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        SetRibbon(cards, Ribbon.Same, enable, (mark, on) => mark.sameRibbon = on);
    public void SetSubleadRibbon(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        SetRibbon(cards, Ribbon.Sublead, enable, (mark, on) => mark.subleadRibbon = on);
    public void SetSupportRibbon(IReadOnlyList<UCardObject?>? cards, bool enable) =>
        SetRibbon(cards, Ribbon.Support, enable, (mark, on) => mark.supportRibbon = on);

    /// <param name="badgeCount">Null numbers the cards by their place in the list, from 1; <see cref="NoBadge"/> takes
    /// the number off.</param>
    public void SetBadgeCount(IReadOnlyList<UCardObject?>? cards, int? badgeCount)
    {
        for (int i = 0; i < (cards?.Count ?? 0); i++)
        {
            if (cards![i] is not { } card || GetVirtualData(card)?.tempData is not { } mark) continue;
            mark.badgeCount = badgeCount ?? i + 1;
            if (mark.uiCardIcon is { } icon) ShowCount(icon, mark.badgeCount);
        }
    }

    /// <param name="enable">1 for a locked card.</param>
    public void SetLock(UCardObject card, int enable)
    {
        if (GetVirtualData(card) is not { } data) return;
        data.u_card.favorite_flag = enable;
        data.tempData.uiCardIcon?.EnableLock(enable == 1);
        OnChangeCardLockData?.Invoke(card);
    }

    void SetRibbon(IReadOnlyList<UCardObject?>? cards, Ribbon ribbon, bool enable,
        Action<VirtualData.TempData, bool> setMark) => setTempData(cards, mark =>
        {
            setMark(mark, enable);
            mark.uiCardIcon?.SetRibbon(ribbon);
            mark.uiCardIcon?.EnableRibbon(enable);
        });

    void setTempData(IReadOnlyList<UCardObject?>? cards, Action<VirtualData.TempData> change)
    {
        foreach (var card in cards ?? [])
            if (card is { card_no: > 0 } && GetVirtualData(card) is { } data) change(data.tempData);
    }

    protected override void AfterCreate()
    {
        var onFinished = startFinishedCallBack;
        startFinishedCallBack = null;
        onFinished?.Invoke();
    }
}
