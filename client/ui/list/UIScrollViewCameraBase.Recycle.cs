namespace Quorel.Ui.List;

// The recycling way: as many objects as the window needs show the entries that lie in it, however many entries there
// are. Entries lie in a grid whose places are computed; an object that isn't used waits at scale 0.
public abstract partial class UIScrollViewCameraBase
{
    /// <summary>An object below it waits, and shows nothing.</summary>
    const float LeastShownScale = 0.5f;

    /// <summary>How many entries there are, and how many objects to show them.</summary>
    int m_itemNum, m_createNum;

    /// <summary>What the objects are made of: a template, or one of them; and the size in which they show.</summary>
    string? m_itemPath;
    SceneObject? m_basisItem;
    Vector2? m_itemSize;
    Tag? m_tagName;

    /// <summary>Objects that wait.</summary>
    readonly Queue<SceneObject> m_cacheList = [];

    /// <summary>Entries by their number, each made when it is first seen; and those that are seen now.</summary>
    VirtualItem?[]? m_virtualItemArray;
    readonly Dictionary<int, VirtualItem> m_insideItemDict = [];

    /// <summary>Those that have just come and gone.</summary>
    readonly List<VirtualItem> m_targetInCallBack = [], m_targetOutCallBack = [];

    /// <summary>It has left under a finger, and keeps its object until that lets go.</summary>
    VirtualItem? m_hideReservationVirtual;

    /// <summary>The feature fills an object for an entry, and empties it.</summary>
    Action<int, SceneObject>? InsideCallBackRecycle, OutsideCallBackRecycle;
    Action<VirtualItem>? m_insideHook;
    Action? onStarted, m_createWhenKnown;

    /// <summary>All its objects are made at once.</summary>
    bool m_ieRecycle;

    /// <summary>The entry with which the list begins, if it isn't the first.</summary>
    int? m_pageNum_racycle;

    /// <summary>Room above the first line, and the height of a cell when the lines were last laid out.</summary>
    float m_offSet_y, m_cell;

    /// <summary>One entry, and the object that shows it.</summary>
    public sealed class VirtualItem(int index)
    {
        public readonly int index = index;
        public bool isInside;
        public UIScrollViewItem? uiScrollViewItem;
    }

    /// <summary>What all lines take in units of the interface, as soon as their number is known.</summary>
    public float? LinesHeight => m_tagName == null ? null : (m_itemNum + PerLine - 1) / PerLine * m_grid!.CellHeight;

    public bool IsRecycle => m_ieRecycle;
    bool IsRecycling => m_basisItem != null;
    int PerLine => m_grid is { PerLine: > 0 } grid ? grid.PerLine : 1;

    /// <summary>Called when an entry came into view, after the feature.</summary>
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
        go.Size = Vector3.Zero;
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
        go.Size = new(m_itemSize!.Value, 0);
        go.ScenePlace = new(getItemBounds(vItem.index).Centre, 0);
        var item = go.Get<UIScrollViewItem>()!;
        (item.VirtualItem, vItem.uiScrollViewItem) = (vItem, item);
    }

    /// <summary>
    /// Cells may have another size in a window of another shape. The row at the window's top stays there.
    /// </summary>
    void standAgain(float windowHeight)
    {
        float cell = m_grid!.CellHeight, gone = m_linkItem.Place.Y + (m_cell - windowHeight) / 2 - Object.Place.Y;
        if (cell != m_cell && !IsSideScroll)
            Object.Place += new Vector3(0, (cell - m_cell) / 2 - gone * (cell / m_cell - 1), 0);
        m_cell = cell;
        foreach (var entry in m_insideItemDict.Values)
            entry.uiScrollViewItem!.Object.ScenePlace = new(getItemBounds(entry.index).Centre, 0);
    }

    /// <summary>What hidden items are called; made once, since names change while the list moves.</summary>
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
        Vector3 link = m_linkItem.ScenePlace, size = m_linkItem.SceneSize;
        float w = size.X * m_grid!.CellWidth, h = size.Y * m_grid.CellHeight;
        if (IsSideScroll)
        {
            // One row; where the template asks for more, columns of that many.
            int lines = PerLine;
            return Around(link.X + index / lines * w, link.Y - index % lines * h, w,
                m_grid.PerLine == 0 ? BasisHeight * size.Y : h);
        }
        return m_grid.PerLine == 0
            ? Around(link.X, link.Y - index * h, BasisWidth * size.X, h)
            : Around(link.X + index % PerLine * w, link.Y - index / PerLine * h, w, h);

        static Area Around(float x, float y, float width, float height) =>
            new(x - width / 2, y - height / 2, width, height);
    }

    Widget? BasisWidget => m_basisItem!.Get<UIScrollViewItem>()?.widget ?? m_basisItem.Get<Widget>();
    float BasisWidth => BasisWidget?.Width ?? m_grid!.CellWidth;
    float BasisHeight => BasisWidget?.Height ?? m_grid!.CellHeight;

    /// <summary>
    /// Around all entries, with as much room beside them as the items' areas reach over their pictures.
    /// </summary>
    public Area GetAllBounds()
    {
        var size = m_linkItem.SceneSize;
        float x = 0, y = 0;
        if (m_basisItem!.Get<TouchArea>() is { FitsWidget: false } area && BasisWidget is { } widget)
            (x, y) = (size.X * MathF.Abs(area.Extent.X - widget.Width) / 2,
                size.Y * MathF.Abs(area.Extent.Y - widget.Height) / 2);
        m_offSet_y = y;
        Area first = getItemBounds(0), rowEnd = getItemBounds(PerLine - 1),
            last = getItemBounds(Math.Max(m_itemNum - 1, 0));
        float right = IsSideScroll ? last.Right : rowEnd.Right, bottom = IsSideScroll ? rowEnd.Y : last.Y;
        return Area.Between(first.X - x, bottom - y, right + x, first.Top + y);
    }

    /// <summary>The entries that may touch the window, whole lines of them.</summary>
    (int First, int Last) getInsideSet()
    {
        var size = m_linkItem.SceneSize;
        var start = getItemBounds(0);
        float cell = IsSideScroll ? size.X * m_grid!.CellWidth : size.Y * m_grid!.CellHeight;
        float near = IsSideScroll ? Camera_L - start.X : start.Top - Camera_T,
            length = IsSideScroll ? m_cameraBounds.X : m_cameraBounds.Y;
        int first = (int)MathF.Floor(near / cell) - 1, last = (int)MathF.Floor((near + length) / cell) + 1;
        return (Math.Max(first * PerLine, 0), Math.Min((last + 1) * PerLine, m_itemNum) - 1);
    }

    void checkInCameraRecycle()
    {
        float left = Camera_L, right = Camera_R, top = Camera_T, bottom = Camera_B;
        m_targetOutCallBack.Clear();
        foreach (var child in m_linkItem.Children)
        {
            if (child.Size.X < LeastShownScale
                || child.Get<UIScrollViewItem>()?.VirtualItem is not { isInside: true } shown)
                continue;
            if (Overlaps(shown.index)) continue;
            m_insideItemDict.Remove(shown.index);
            shown.isInside = false;
            m_targetOutCallBack.Add(shown);
        }
        m_targetInCallBack.Clear();
        var (first, last) = getInsideSet();
        for (int i = first; i <= last; i++)
        {
            if (m_virtualItemArray![i] is { isInside: true } || !Overlaps(i)) continue;
            var entry = m_virtualItemArray[i] ??= new(i);
            m_insideItemDict.TryAdd(i, entry);
            entry.isInside = true;
            m_targetInCallBack.Add(entry);
        }
        // All that left are told and give their objects back before the first that comes takes one.
        foreach (var entry in m_targetOutCallBack) Leave(entry);
        foreach (var entry in m_targetInCallBack)
        {
            show(entry);
            InsideCallBackRecycle?.Invoke(entry.index, entry.uiScrollViewItem!.Object);
            NoteFilled(entry.uiScrollViewItem!);
            m_insideHook?.Invoke(entry);
        }

        bool Overlaps(int index)
        {
            var box = getItemBounds(index);
            return box.Right >= left && box.X <= right && box.Top >= bottom && box.Y <= top;
        }
    }

    void Leave(VirtualItem entry)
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
        // The object is gone from the entry when the list was filled anew meanwhile.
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

    float RecycleStart()
    {
        float half = m_cameraBounds.Y / 2;
        if (m_pageNum_racycle is not { } page) return m_allBounds.Top - half;
        float top = getItemBounds(page).Top, first = getItemBounds(0).Top, end = m_allBounds.Y + m_cameraBounds.Y;
        if (top < end) return first >= end ? end - half : first - half + m_offSet_y;
        return top - half + (page == 0 ? m_offSet_y : 0);
    }

    /// <summary>The list has this many entries now, all of them other ones.</summary>
    /// <param name="refreshPos">It starts from its beginning again.</param>
    public void OnFilter(int createNum, bool refreshPos)
    {
        m_insideItemDict.Clear();
        foreach (var child in m_linkItem.Children)
        {
            if (child.Size.X < LeastShownScale) continue;
            if (child.Get<UIScrollViewItem>()?.VirtualItem is { } entry)
                OutsideCallBackRecycle?.Invoke(entry.index, child);
            hide(child);
        }
        m_itemNum = createNum;
        createVirtualData();
        Refresh(refreshPos);
    }

    /// <summary>The next refresh from the start begins with this entry, from 0.</summary>
    public void OnSetPos(int pageNum)
    {
        m_pageNum_normal = pageNum;
        m_pageNum_racycle = pageNum;
    }

    /// <summary>Has every entry in view filled again.</summary>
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
