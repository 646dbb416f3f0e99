namespace Quorel.Ui.List;

// Recycling lists: however many entries there are, only as many objects exist as the window needs, and show the entries
// in view. Entries lie in a grid whose places are computed. An unused object waits at scale 0.
public abstract partial class UIScrollViewCameraBase
{
    /// <summary>An object with a smaller scale is unused, and shows nothing.</summary>
    const float MinShownScale = 0.5f;

    /// <summary>How many entries there are, and how many objects to show them.</summary>
    int m_itemNum, m_createNum;

    /// <summary>The path of the objects' template; null when the caller has given an object to be copied.</summary>
    string? m_itemPath;

    SceneObject? m_basisItem;

    /// <summary>The first object that shows an entry. All others are copied from it.</summary>
    ref SceneObject? FirstItem => ref m_basisItem;

    /// <summary>The scale of the objects while they show an entry.</summary>
    Vector2? m_itemSize;
    Tag? m_tagName;

    /// <summary>The unused objects.</summary>
    readonly Queue<SceneObject> m_cacheList = [];

    /// <summary>All entries by their index. Each is null until it first comes into view.</summary>
    VirtualItem?[]? m_virtualItemArray;

    /// <summary>The entries in view, by their index.</summary>
    readonly Dictionary<int, VirtualItem> m_insideItemDict = [];

    /// <summary>The entries that have just come into view, and those that have just left it.</summary>
    readonly List<VirtualItem> m_targetInCallBack = [], m_targetOutCallBack = [];
    List<VirtualItem> EnteringEntries => m_targetInCallBack;
    List<VirtualItem> LeavingEntries => m_targetOutCallBack;

    /// <summary>
    /// An entry that has left the window under a finger, and keeps its object until the finger lets go.
    /// </summary>
    VirtualItem? m_hideReservationVirtual;
    VirtualItem? EntryUnderFinger { get => m_hideReservationVirtual; set => m_hideReservationVirtual = value; }

    /// <summary>
    /// The caller's handlers: one fills an object for an entry that comes into view, one empties the object again.
    /// </summary>
    Action<int, SceneObject>? InsideCallBackRecycle, OutsideCallBackRecycle;
    Action<VirtualItem>? m_onEntryInside;
    Action? onStarted, m_createWhenMeasured;

    /// <summary>Whether all objects are created at once, and not over several frames.</summary>
    bool m_ieRecycle;

    /// <summary>The index of the entry that is at the window's top when the list opens; null for the first.</summary>
    int? m_pageNum_racycle;

    /// <summary>The space above the list's first line of entries.</summary>
    float m_offSet_y;

    /// <summary>The height of a cell when the lines were last laid out.</summary>
    float m_cellHeight;

    /// <summary>One entry, and the object that shows it.</summary>
    public sealed class VirtualItem(int index)
    {
        public readonly int index = index;
        public bool isInside;
        public UIScrollViewItem? uiScrollViewItem;
    }

    /// <summary>The height of all lines in units of the interface; null until their number is known.</summary>
    public float? LinesHeight => m_tagName == null ? null : (m_itemNum + PerLine - 1) / PerLine * m_grid!.CellHeight;

    public bool IsRecycle => m_ieRecycle;
    bool IsRecycling => FirstItem != null;
    int PerLine => m_grid is { PerLine: > 0 } grid ? grid.PerLine : 1;

    /// <summary>Called when an entry has come into view, after the caller has filled its object.</summary>
    public event Action<VirtualItem>? insideCallBackRecycle
    {
        add => m_onEntryInside += value;
        remove => m_onEntryInside -= value;
    }

    void hide(SceneObject itemObject)
    {
        var item = itemObject.Get<UIScrollViewItem>()!;
        bool isNamedByIndex = item.VirtualItem is { } entry && itemObject.Name == NumberText.Of(entry.index);
        itemObject.Name = isNamedByIndex
            ? HiddenNames.Of(item.VirtualItem!.index)
            : UIScrollViewItem.HIDE + itemObject.Name;
        itemObject.Scale = Vector3.Zero;
        item.IsInside = false;
        if (item.VirtualItem != null) item.VirtualItem.uiScrollViewItem = null;
        item.VirtualItem = null;
        m_cacheList.Enqueue(itemObject);
    }

    void show(VirtualItem entry)
    {
        if (entry == EntryUnderFinger) return;
        if (m_cacheList.Count == 0) createInstance();
        var itemObject = m_cacheList.Dequeue();
        itemObject.Name = NumberText.Of(entry.index);
        itemObject.Scale = new(m_itemSize!.Value, 0);
        itemObject.ScenePosition = new(getItemBounds(entry.index).Centre, 0);
        var item = itemObject.Get<UIScrollViewItem>()!;
        item.VirtualItem = entry;
        entry.uiScrollViewItem = item;
    }

    /// <summary>
    /// Places the visible entries anew, since cells may have another size in a window of another shape. The row at the
    /// window's top stays there.
    /// </summary>
    void placeVisibleItems(float windowHeight)
    {
        float cellHeight = m_grid!.CellHeight,
            scrolledHeight = m_linkItem.Position.Y + (m_cellHeight - windowHeight) / 2 - Object.Position.Y;
        if (cellHeight != m_cellHeight && !IsSideScroll)
        {
            // The rows above the window have grown altogether by this height.
            float scrolledGrowth = scrolledHeight * (cellHeight / m_cellHeight - 1);
            Object.Position += new Vector3(0, (cellHeight - m_cellHeight) / 2 - scrolledGrowth, 0);
        }
        m_cellHeight = cellHeight;
        foreach (var entry in m_insideItemDict.Values)
            entry.uiScrollViewItem!.Object.ScenePosition = new(getItemBounds(entry.index).Centre, 0);
    }

    /// <summary>The names of unused objects. They are made once, since names change while the list scrolls.</summary>
    static class HiddenNames
    {
        static readonly List<string> s_names = [];

        public static string Of(int index)
        {
            while (s_names.Count <= index) s_names.Add(UIScrollViewItem.HIDE + s_names.Count);
            return s_names[index];
        }
    }

    Area getItemBounds(int itemIndex)
    {
        Vector3 origin = m_linkItem.ScenePosition, scale = m_linkItem.SceneScale;
        float cellWidth = scale.X * m_grid!.CellWidth, cellHeight = scale.Y * m_grid.CellHeight;
        if (IsSideScroll)
        {
            // Horizontal lists have one row, or columns of as many items as the template asks for.
            int column = itemIndex / PerLine, placeInColumn = itemIndex % PerLine;
            float itemHeight = m_grid.PerLine == 0 ? FirstItemHeight * scale.Y : cellHeight;
            return AreaAround(
                origin.X + column * cellWidth, origin.Y - placeInColumn * cellHeight, cellWidth, itemHeight);
        }
        if (m_grid.PerLine == 0)
            return AreaAround(origin.X, origin.Y - itemIndex * cellHeight, FirstItemWidth * scale.X, cellHeight);
        int row = itemIndex / PerLine, placeInRow = itemIndex % PerLine;
        return AreaAround(origin.X + placeInRow * cellWidth, origin.Y - row * cellHeight, cellWidth, cellHeight);

        static Area AreaAround(float x, float y, float width, float height) =>
            new(x - width / 2, y - height / 2, width, height);
    }

    Widget? FirstItemWidget => FirstItem!.Get<UIScrollViewItem>()?.widget ?? FirstItem.Get<Widget>();
    float FirstItemWidth => FirstItemWidget?.Width ?? m_grid!.CellWidth;
    float FirstItemHeight => FirstItemWidget?.Height ?? m_grid!.CellHeight;

    /// <summary>
    /// The bounds of all entries, with as much room beside them as the items' touch areas reach over their pictures.
    /// </summary>
    public Area GetAllBounds()
    {
        var scale = m_linkItem.SceneScale;
        float marginX = 0, marginY = 0;
        if (FirstItem!.Get<TouchArea>() is { FitsWidget: false } area && FirstItemWidget is { } widget)
        {
            float extraWidth = MathF.Abs(area.Extent.X - widget.Width);
            float extraHeight = MathF.Abs(area.Extent.Y - widget.Height);
            marginX = scale.X * extraWidth / 2;
            marginY = scale.Y * extraHeight / 2;
        }
        m_offSet_y = marginY;
        Area firstBounds = getItemBounds(itemIndex: 0), rowEndBounds = getItemBounds(PerLine - 1),
            lastBounds = getItemBounds(Math.Max(m_itemNum - 1, 0));
        float rightEdge = IsSideScroll ? lastBounds.Right : rowEndBounds.Right;
        float bottomEdge = IsSideScroll ? rowEndBounds.Y : lastBounds.Y;
        return Area.FromEdges(firstBounds.X - marginX, bottomEdge - marginY,
            rightEdge + marginX, firstBounds.Top + marginY);
    }

    /// <summary>The first and last of the entries that may touch the window, in whole lines.</summary>
    (int First, int Last) getInsideSet()
    {
        var scale = m_linkItem.SceneScale;
        var firstBounds = getItemBounds(itemIndex: 0);
        float cellLength = IsSideScroll ? scale.X * m_grid!.CellWidth : scale.Y * m_grid!.CellHeight;
        float startDistance = IsSideScroll ? Camera_L - firstBounds.X : firstBounds.Top - Camera_T,
            windowLength = IsSideScroll ? m_cameraBounds.X : m_cameraBounds.Y;
        int firstLine = (int)MathF.Floor(startDistance / cellLength) - 1,
            lastLine = (int)MathF.Floor((startDistance + windowLength) / cellLength) + 1;
        int firstIndex = Math.Max(firstLine * PerLine, 0), endIndex = Math.Min((lastLine + 1) * PerLine, m_itemNum);
        return (firstIndex, endIndex - 1);
    }

    void checkInCameraRecycle()
    {
        float leftEdge = Camera_L, rightEdge = Camera_R, topEdge = Camera_T, bottomEdge = Camera_B;
        LeavingEntries.Clear();
        foreach (var child in m_linkItem.Children)
        {
            if (child.Scale.X < MinShownScale
                || child.Get<UIScrollViewItem>()?.VirtualItem is not { isInside: true } shownEntry)
                continue;
            if (IsInWindow(shownEntry.index)) continue;
            m_insideItemDict.Remove(shownEntry.index);
            shownEntry.isInside = false;
            LeavingEntries.Add(shownEntry);
        }
        EnteringEntries.Clear();
        var (firstIndex, lastIndex) = getInsideSet();
        for (int i = firstIndex; i <= lastIndex; i++)
        {
            if (m_virtualItemArray![i] is { isInside: true } || !IsInWindow(i)) continue;
            var entry = m_virtualItemArray[i] ??= new(i);
            m_insideItemDict.TryAdd(i, entry);
            entry.isInside = true;
            EnteringEntries.Add(entry);
        }
        // Entries that leave give their objects back before the first one that comes takes an object.
        foreach (var entry in LeavingEntries) RemoveFromView(entry);
        foreach (var entry in EnteringEntries)
        {
            show(entry);
            InsideCallBackRecycle?.Invoke(entry.index, entry.uiScrollViewItem!.Object);
            MarkFilled(entry.uiScrollViewItem!);
            m_onEntryInside?.Invoke(entry);
        }

        bool IsInWindow(int index)
        {
            var box = getItemBounds(index);
            return box.Right >= leftEdge && box.X <= rightEdge && box.Top >= bottomEdge && box.Y <= topEdge;
        }
    }

    void RemoveFromView(VirtualItem entry)
    {
        var item = entry.uiScrollViewItem!;
        OutsideCallBackRecycle?.Invoke(entry.index, item.Object);
        if (IsPressed(item))
        {
            EntryUnderFinger = entry;
            m_proc.Func = pressOffCheckRecycle;
        }
        else hide(item.Object);
    }

    void pressOffCheckRecycle()
    {
        // The entry has no object any more when the list was filled anew meanwhile.
        if (EntryUnderFinger?.uiScrollViewItem is { } item)
        {
            if (IsPressed(item)) return;
            hide(item.Object);
        }
        destroyReserveRecycle();
    }

    void checkReserveRecycle(VirtualItem virtualItem)
    {
        if (virtualItem == EntryUnderFinger) destroyReserveRecycle();
    }

    void destroyReserveRecycle()
    {
        EntryUnderFinger = null;
        m_proc.Func = null;
    }

    float GetRecycleStart()
    {
        float halfWindow = m_cameraBounds.Y / 2;
        int? firstShownEntry = m_pageNum_racycle;
        if (firstShownEntry is not { } page) return m_allBounds.Top - halfWindow;
        float pageTop = getItemBounds(page).Top, listTop = getItemBounds(itemIndex: 0).Top;
        // Where the window's upper edge is when the list has been scrolled to its end.
        float lastWindowTop = m_allBounds.Y + m_cameraBounds.Y;
        float spaceAboveList = m_offSet_y;
        if (pageTop < lastWindowTop)
            return listTop >= lastWindowTop ? lastWindowTop - halfWindow : listTop - halfWindow + spaceAboveList;
        return pageTop - halfWindow + (page == 0 ? spaceAboveList : 0);
    }

    /// <summary>Replaces all entries with a number of other ones.</summary>
    /// <param name="returnsToTop">Whether the list goes back to its start.</param>
    public void OnFilter(int createNum, bool returnsToTop)
    {
        m_insideItemDict.Clear();
        foreach (var child in m_linkItem.Children)
        {
            if (child.Scale.X < MinShownScale) continue;
            if (child.Get<UIScrollViewItem>()?.VirtualItem is { } entry)
                OutsideCallBackRecycle?.Invoke(entry.index, child);
            hide(child);
        }
        m_itemNum = createNum;
        createVirtualData();
        Refresh(returnsToTop);
    }

    /// <summary>Sets the index of the entry at which the list begins after its next refresh from the start.</summary>
    public void OnSetPos(int pageNum)
    {
        OpenPageNumber = pageNum;
        m_pageNum_racycle = pageNum;
    }

    /// <summary>Fills the objects of all entries in view again.</summary>
    public void OnRefresh()
    {
        foreach (var entry in m_insideItemDict.Values)
            OutsideCallBackRecycle?.Invoke(entry.index, entry.uiScrollViewItem!.Object);
        foreach (var entry in m_insideItemDict.Values)
            InsideCallBackRecycle?.Invoke(entry.index, entry.uiScrollViewItem!.Object);
    }

    public void OnEnd()
    {
        foreach (var entry in m_insideItemDict.Values)
        {
            OutsideCallBackRecycle?.Invoke(entry.index, entry.uiScrollViewItem!.Object);
            hide(entry.uiScrollViewItem!.Object);
            entry.isInside = false;
        }
        m_insideItemDict.Clear();
    }
}
