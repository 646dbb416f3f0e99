using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>
/// A long list of card icons. There are only as many icons as the window needs, and each shows another card when that
/// comes into view. One grid of each kind lives at a time.
/// </summary>
public abstract class CardIconGrid<T> : SingletonComponent<T> where T : CardIconGrid<T>
{
    /// <summary>The tag of all grids' pictures. The end of one grid releases the pictures of the others, too.</summary>
    public static readonly Tag TagLoadRequest = new("TagLoadRequest");

    protected Action? startFinishedCallBack;
    protected UIScrollViewCamera m_currentCamera = null!;

    /// <summary>The object that holds the list's items, of which the first one is the pattern.</summary>
    protected SceneObject m_currentLinkItem = null!;
    protected SortType m_currentSortType;
    protected FilterDataBase? m_currentFilterData;

    /// <summary>The number of troupes from which the filter lets cards pass, counted no further than two.</summary>
    int m_passingTroupeCount;
    readonly List<Sys.AttrType> m_passingGenres = [];
    protected Tag m_tagName;

    /// <summary>Fills the list anew, after the cards that it shows have changed.</summary>
    protected void Refill(int count, bool returnsToTop) => m_currentCamera.OnFilter(count, returnsToTop);

    /// <summary>Fills the list. The first time, the list gets its icons over several frames.</summary>
    protected void hangItemList(int iconCount, bool returnsToTop)
    {
        if (m_currentLinkItem.Children.Count == 0 || m_currentLinkItem.Children[0] is not { Children.Count: 0 } pattern)
        {
            Refill(iconCount, returnsToTop);
            AfterCreate();
            return;
        }
        var icon = AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, pattern, m_tagName);
        icon.Active = true;
        icon.Get<UICardIcon>()!.SetTexture(SysPath.Card.Png.Deafault, isLoadAsync: false, TagLoadRequest);
        // The list may outlive this grid and be filled by the next one, so its callbacks ask for the present grid.
        m_currentCamera.OnStartAsync(pattern, iconCount, m_tagName, static (index, itemObject) =>
        {
            var itemIcon = IconOf(itemObject);
            if (TouchEvents.Of(itemIcon) is { Tag: null } events) AttachTaps(itemIcon, events);
            Instance?.insideCallBack(index, itemIcon);
        }, static (_, item) => Instance?.outsideCallBack(IconOf(item)), AfterCreate);
    }

    protected virtual void AfterCreate() => startFinishedCallBack?.Invoke();

    protected abstract void insideCallBack(int index, UICardIcon icon);

    protected virtual void outsideCallBack(UICardIcon icon)
    {
        if (icon.Request is { IsDone: false } request) request.Abort();
        icon.SetTexture(SysPath.Card.Png.Deafault, isLoadAsync: false, TagLoadRequest);
    }

    static UICardIcon IconOf(SceneObject item) => item.Children[0].Get<UICardIcon>()!;

    /// <summary>
    /// Finds out which troupes and genres the filter lets pass, because a mark that all icons would wear isn't shown.
    /// </summary>
    protected void setInfoFilter()
    {
        m_passingTroupeCount = 0;
        m_passingGenres.Clear();
        if (m_currentFilterData is not { } filter) return;
        m_passingTroupeCount = filter.filterTypeCharaList
            .Select(static id => (Sys.TeamType)(SysMaster.GetCharaObject(id)?.team_type ?? 0))
            .Where(static team => team is >= Sys.TeamType.Spring and <= Sys.TeamType.Others).Distinct().Take(2).Count();
        foreach (var genre in Enum.GetValues<Sys.AttrType>())
            if (filter.filterTypeAttrList.Contains((FilterTypeAttr)genre)
                || filter.filterTypeAttrList.Contains(FilterTypeAttr.All)) m_passingGenres.Add(genre);
    }

    protected void SetMarks(UICardIcon icon, MCardObject card,
        MCharaObject? chara, List<UICardIcon.SeasonBadge> seasons)
    {
        bool showsGenre = m_currentFilterData == null || m_passingGenres.Count != 1;
        bool showsTroupe = m_currentFilterData == null || m_passingTroupeCount >= 2;
        if (showsGenre) icon.SetGroup((Sys.AttrType)card.attr_type);
        icon.EnableGroup(showsGenre);
        if (showsTroupe) icon.SetClass((Sys.TeamType)(chara?.team_type ?? 0));
        icon.EnableClass(showsTroupe);
        icon.EnableSeasonBadge(seasons.Count > 0);
        if (seasons.Count > 0) icon.SetSeasonBadge(seasons, isEffect: false);
    }

    /// <summary>
    /// Passes the taps on an icon to the grid, with the place of the card that it shows. Until the card's picture is
    /// loaded, taps do nothing.
    /// </summary>
    static void AttachTaps(UICardIcon icon, TouchEvents events)
    {
        events.Tag = icon;
        events.Click = _ => TellGrid(static (grid, index) => grid.Tap(index));
        LongTapHelper.Get(icon.Object).OnLongTap = () => TellGrid(static (grid, index) => grid.LongTap(index));

        void TellGrid(Action<T, int> tap)
        {
            if (icon.Request is { IsDone: true }
                && icon.Object.Parent?.Get<UIScrollViewItem>()?.VirtualItem is { } shownItem && Instance is { } grid)
                tap(grid, shownItem.index);
        }
    }

    /// <param name="index">The card's place in the list.</param>
    protected abstract void Tap(int index);
    protected abstract void LongTap(int index);

    /// <summary>Forgets the callbacks of the grid's owner and frees the pictures of the cards.</summary>
    public virtual void OnEnd()
    {
        startFinishedCallBack = null;
        AppTagManager.ReleaseTags(TagLoadRequest);
    }
}
