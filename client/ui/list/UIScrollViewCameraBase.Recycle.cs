namespace Quorel.Ui.List;

// Recycling lists: however many entries there are, only as many objects exist as the window needs, and show the entries
// in view. Entries lie in a grid whose places are computed. An unused object waits at scale 0.
public abstract partial class UIScrollViewCameraBase
{
    /// <summary>An object with a smaller scale is unused, and shows nothing.</summary>
    const float MinShownScale = 0.5f;

    /// <summary>How many entries there are, and how many objects to show them.</summary>
    int m_itemNum, m_createNum;

    /// <summary>
    /// What the objects are copied from: a template's path, or the first object; and their size while they show an
    /// entry.
    /// </summary>
    string? m_itemPath;
    SceneObject? m_basisItem;
    Vector2? m_itemSize;
    Tag? m_tagName;

    /// <summary>The unused objects.</summary>
    readonly Queue<SceneObject> m_cacheList = [];

    /// <summary>
    /// All entries by their index, each created when it first comes into view, and the entries in view now.
    /// </summary>
    VirtualItem?[]? m_virtualItemArray;
    readonly Dictionary<int, VirtualItem> m_insideItemDict = [];

    /// <summary>The entries that have just come into view, and those that have just left it.</summary>
    readonly List<VirtualItem> m_targetInCallBack = [], m_targetOutCallBack = [];

    /// <summary>
    /// An entry that has left the window under a finger, and keeps its object until the finger lets go.
    /// </summary>
    VirtualItem? m_hideReservationVirtual;

    /// <summary>
    /// The caller's handlers: one fills an object for an entry that comes into view, one empties the object again.
    /// </summary>
    Action<int, SceneObject>? InsideCallBackRecycle, OutsideCallBackRecycle;
    Action<VirtualItem>? m_insideHook;
    Action? onStarted, m_createWhenMeasured;

    /// <summary>Whether all objects are created at once, and not over several frames.</summary>
    bool m_ieRecycle;

    /// <summary>The index of the entry at which the list begins; null for the first.</summary>
    int? m_pageNum_racycle;

    /// <summary>The room above the first line.</summary>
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
    bool IsRecycling => m_basisItem != null;
    int PerLine => m_grid is { PerLine: > 0 } grid ? grid.PerLine : 1;

    /// <summary>Called when an entry has come into view, after the caller has filled its object.</summary>
    public event Action<VirtualItem>? insideCallBackRecycle
    {
        add => m_insideHook += value;
        remove => m_insideHook -= value;
    }

    void hide(SceneObject go)
    {
        var item = go.Get<UIScrollViewItem>()!;
        go.Name = item.VirtualItem is { } entry && go.Name == NumberText.Of(entry.index)
            ? HiddenNames.Of(entry.index)
            : UIScrollViewItem.HIDE + go.Name;
        go.Scale = Vector3.Zero;
        item.IsInside = false;
        if (item.VirtualItem != null) item.VirtualItem.uiScrollViewItem = null;
        item.VirtualItem = null;
        m_cacheList.Enqueue(go);
    }

    void show(VirtualItem vItem)
    {
        if (vItem == m_hideReservationVirtual) return;
        if (m_cacheList.Count == 0) createInstance();
        var go = m_cacheList.Dequeue();
        go.Name = NumberText.Of(vItem.index);
        go.Scale = new(m_itemSize!.Value, 0);
        go.ScenePosition = new(getItemBounds(vItem.index).Centre, 0);
        var item = go.Get<UIScrollViewItem>()!;
        (item.VirtualItem, vItem.uiScrollViewItem) = (vItem, item);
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
            Object.Position += new Vector3(0,
                (cellHeight - m_cellHeight) / 2 - scrolledHeight * (cellHeight / m_cellHeight - 1), 0);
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

    Area getItemBounds(int index)
    {
        Vector3 origin = m_linkItem.ScenePosition, scale = m_linkItem.SceneScale;
        float w = scale.X * m_grid!.CellWidth, h = scale.Y * m_grid.CellHeight;
        if (IsSideScroll)
        {
            // Horizontal lists have one row, or columns of as many items as the template asks for.
            int lines = PerLine;
            return Around(origin.X + index / lines * w, origin.Y - index % lines * h, w,
                m_grid.PerLine == 0 ? BasisHeight * scale.Y : h);
        }
        return m_grid.PerLine == 0
            ? Around(origin.X, origin.Y - index * h, BasisWidth * scale.X, h)
            : Around(origin.X + index % PerLine * w, origin.Y - index / PerLine * h, w, h);

        static Area Around(float x, float y, float width, float height) =>
            new(x - width / 2, y - height / 2, width, height);
    }

    Widget? BasisWidget => m_basisItem!.Get<UIScrollViewItem>()?.widget ?? m_basisItem.Get<Widget>();
    float BasisWidth => BasisWidget?.Width ?? m_grid!.CellWidth;
    float BasisHeight => BasisWidget?.Height ?? m_grid!.CellHeight;

    /// <summary>
    /// The bounds of all entries, with as much room beside them as the items' touch areas reach over their pictures.
    /// </summary>
    public Area GetAllBounds()
    {
        var scale = m_linkItem.SceneScale;
        float marginX = 0, marginY = 0;
        if (m_basisItem!.Get<TouchArea>() is { FitsWidget: false } area && BasisWidget is { } widget)
            (marginX, marginY) = (scale.X * MathF.Abs(area.Extent.X - widget.Width) / 2,
                scale.Y * MathF.Abs(area.Extent.Y - widget.Height) / 2);
        m_offSet_y = marginY;
        Area first = getItemBounds(0), rowEnd = getItemBounds(PerLine - 1),
            last = getItemBounds(Math.Max(m_itemNum - 1, 0));
        float right = IsSideScroll ? last.Right : rowEnd.Right, bottom = IsSideScroll ? rowEnd.Y : last.Y;
        return Area.FromEdges(first.X - marginX, bottom - marginY, right + marginX, first.Top + marginY);
    }

    /// <summary>The first and last of the entries that may touch the window, in whole lines.</summary>
    (int First, int Last) getInsideSet()
    {
        var scale = m_linkItem.SceneScale;
        var start = getItemBounds(0);
        float cellLength = IsSideScroll ? scale.X * m_grid!.CellWidth : scale.Y * m_grid!.CellHeight;
        float startDistance = IsSideScroll ? Camera_L - start.X : start.Top - Camera_T,
            length = IsSideScroll ? m_cameraBounds.X : m_cameraBounds.Y;
        int first = (int)MathF.Floor(startDistance / cellLength) - 1,
            last = (int)MathF.Floor((startDistance + length) / cellLength) + 1;
        return (Math.Max(first * PerLine, 0), Math.Min((last + 1) * PerLine, m_itemNum) - 1);
    }

    void checkInCameraRecycle()
    {
        float left = Camera_L, right = Camera_R, top = Camera_T, bottom = Camera_B;
        m_targetOutCallBack.Clear();
        foreach (var child in m_linkItem.Children)
        {
            if (child.Scale.X < MinShownScale
                || child.Get<UIScrollViewItem>()?.VirtualItem is not { isInside: true } shownEntry)
                continue;
            if (IsInWindow(shownEntry.index)) continue;
            m_insideItemDict.Remove(shownEntry.index);
            shownEntry.isInside = false;
            m_targetOutCallBack.Add(shownEntry);
        }
        m_targetInCallBack.Clear();
        var (first, last) = getInsideSet();
        for (int i = first; i <= last; i++)
        {
            if (m_virtualItemArray![i] is { isInside: true } || !IsInWindow(i)) continue;
            var entry = m_virtualItemArray[i] ??= new(i);
            m_insideItemDict.TryAdd(i, entry);
            entry.isInside = true;
            m_targetInCallBack.Add(entry);
        }
        // Entries that leave give their objects back before the first one that comes takes an object.
        foreach (var entry in m_targetOutCallBack) RemoveFromView(entry);
        foreach (var entry in m_targetInCallBack)
        {
            show(entry);
            InsideCallBackRecycle?.Invoke(entry.index, entry.uiScrollViewItem!.Object);
            MarkFilled(entry.uiScrollViewItem!);
            m_insideHook?.Invoke(entry);
        }

        bool IsInWindow(int index)
        {
            var box = getItemBounds(index);
            return box.Right >= left && box.X <= right && box.Top >= bottom && box.Y <= top;
        }
    }

    void RemoveFromView(VirtualItem entry)
    {
        var item = entry.uiScrollViewItem!;
        OutsideCallBackRecycle?.Invoke(entry.index, item.Object);
        if (IsPressed(item))
        {
            m_hideReservationVirtual = entry;
            m_proc.Func = pressOffCheckRecycle;
        }
        else hide(item.Object);
    }

    void pressOffCheckRecycle()
    {
        // The entry has no object any more when the list was filled anew meanwhile.
        if (m_hideReservationVirtual?.uiScrollViewItem is { } item)
        {
            if (IsPressed(item)) return;
            hide(item.Object);
        }
        destroyReserveRecycle();
    }

    void checkReserveRecycle(VirtualItem virtualItem)
    {
        if (virtualItem == m_hideReservationVirtual) destroyReserveRecycle();
    }

    void destroyReserveRecycle() => (m_hideReservationVirtual, m_proc.Func) = (null, null);

    float GetRecycleStart()
    {
        float halfWindow = m_cameraBounds.Y / 2;
        if (m_pageNum_racycle is not { } page) return m_allBounds.Top - halfWindow;
        float top = getItemBounds(page).Top, first = getItemBounds(0).Top, end = m_allBounds.Y + m_cameraBounds.Y;
        if (top < end) return first >= end ? end - halfWindow : first - halfWindow + m_offSet_y;
        return top - halfWindow + (page == 0 ? m_offSet_y : 0);
    }

    /// <summary>Replaces all entries with a number of other ones.</summary>
    /// <param name="refreshPos">Whether the list goes back to its start.</param>
    public void OnFilter(int createNum, bool refreshPos)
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
        Refresh(refreshPos);
    }

    /// <summary>Sets the index of the entry at which the list begins after its next refresh from the start.</summary>
    public void OnSetPos(int pageNum)
    {
        m_pageNum_normal = pageNum;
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
