/*
 * Collects the children of m_linkItem as numbered items, wires their touch areas to the list's
 * camera, and tracks which items overlap the window. Each check compares hit boxes with the
 * window's edges, gathers the items that cross them, and runs their callbacks once the walk is
 * over. An item that leaves while pressed is held in m_hideReservation, and m_proc polls it until
 * the finger lets go or the item comes back.
 */
namespace Quorel.Ui.List;

// Plain lists, in which every item is an object of its own.
public abstract partial class UIScrollViewCameraBase
{
    protected List<UIScrollViewItem> m_itemList = [];
    readonly List<UIScrollViewItem> m_inCallBackArray = [], m_outSides = [];
    List<UIScrollViewItem> EnteringItems => m_inCallBackArray;
    List<UIScrollViewItem> LeavingItems => m_outSides;

    /// <summary>
    /// An item that has left the window but stays visible while the finger is on it; null without one.
    /// </summary>
    UIScrollViewItem? m_hideReservation;
    UIScrollViewItem? ItemUnderFinger { get => m_hideReservation; set => m_hideReservation = value; }

    protected virtual void setItemList() => setItemListMain(null);

    protected void setItemListMain(Action<UIScrollViewItem>? onItem)
    {
        // Without children m_itemList keeps its former content, since it is only replaced at the
        // end.
        if (m_linkItem.Children.Count == 0) return;
        var shownItems = new List<UIScrollViewItem>();
        foreach (var child in m_linkItem.Children)
        {
            if (child.IsDiscarded || child.Get<UIScrollViewItem>() is not { } item) continue;
            item.Init();
            setUpItem(item);
            // Hidden items are wired but get no number, so numbers stay gapless: if the second of
            // three children is hidden, the third gets Index 2 and lies at m_itemList[1].
            if (item.Hide) continue;
            if (item.dragCamera != null) item.dragCamera.Target = m_draggableCamera;
            item.Index = shownItems.Count + 1;
            item.attachIndexCallBack?.Invoke(item.Index);
            shownItems.Add(item);
            onItem?.Invoke(item);
        }
        m_itemList = shownItems;
    }

    /// <summary>
    /// Lets drags on an item's touch areas move the list, and keeps the item's looping animations in step with other
    /// items.
    /// </summary>
    void setUpItem(UIScrollViewItem item)
    {
        ForwardDrags(item);
        if (AppSceneManager.CurrentObject is { } screen)
            item.Object.GetOrAdd<LoopAnimationItem>().Init(screen.GetOrAdd<LoopAnimationManager>());
    }

    void ForwardDrags(UIScrollViewItem item)
    {
        if (item.IsDragCameraCheck) return;
        foreach (var area in item.Object.FindAll<TouchArea>())
        {
            var forwarder = area.Object.GetOrAdd<DragForwarder>();
            forwarder.Target = m_draggableCamera;
            // The first area's forwarder becomes the item's own unless it has one; GetHitBox
            // measures the touch area on that object.
            item.dragCamera ??= forwarder;
            if (area.Object.Get<UIScrollViewItemChild>() == null)
                area.Object.Add<UIScrollViewItemChild>().parentItem = item;
        }
    }

    /// <summary>
    /// Lets fingers on an item's buttons move the list. This waits until the item shows its first entry, since the
    /// buttons are only created then.
    /// </summary>
    void MarkFilled(UIScrollViewItem item)
    {
        if (item.IsFilled) return;
        item.IsFilled = true;
        ForwardDrags(item);
    }

    protected virtual void setupCheckInCamera()
    {
        if (!IsRecycling) OnInside += checkReserve;
    }

    void checkInCameraDefault()
    {
        EnteringItems.Clear();
        LeavingItems.Clear();
        float leftEdge = Camera_L, rightEdge = Camera_R, topEdge = Camera_T, bottomEdge = Camera_B;
        foreach (var item in m_itemList)
        {
            if (item.IsDiscarded) continue;
            var box = GetHitBox(item);
            // Touching edges count as inside: with a window from 0 to 400, a box starting at 400
            // is in and one starting at 401 is out.
            if (leftEdge <= box.Right && box.X <= rightEdge && bottomEdge <= box.Top && box.Y <= topEdge)
                inCamera(item);
            else outCamera(item);
        }
        // Leaving items are told before entering ones, and IsInside changes only after the
        // callback. Callbacks must not start this check again, as it would clear the list being
        // walked.
        foreach (var item in LeavingItems)
        {
            item.outsideItemCallBack?.Invoke(item.Index);
            item.IsInside = false;
        }
        foreach (var item in EnteringItems)
        {
            item.insideItemCallBack?.Invoke(item.Index);
            MarkFilled(item);
            item.IsInside = true;
        }
    }

    /// <summary>
    /// Scales the touch area into scene units: centre 10, extent 100, scale 2 and position 300 give
    /// a box from 220 to 420. Without a touch area the box is just the item's position.
    /// </summary>
    static Area GetHitBox(UIScrollViewItem item)
    {
        Vector3 scale = item.Object.SceneScale, position = item.Object.ScenePosition;
        if (item.dragCamera?.Object.Get<TouchArea>() is not { } area) return new(position.X, position.Y, 0, 0);
        area.FitToWidget();
        float width = area.Extent.X * scale.X, height = area.Extent.Y * scale.Y;
        return new(area.Centre.X * scale.X + position.X - width / 2,
            area.Centre.Y * scale.Y + position.Y - height / 2, width, height);
    }

    void inCamera(UIScrollViewItem item)
    {
        if (m_dontShowOutsideObj) item.Object.Active = true;
        // Until m_isCameraStart is set, IsInside stays as it is, so the first check after that
        // still reports the items in view.
        if (!item.IsInside && m_isCameraStart) EnteringItems.Add(item);
        RaiseInside(item.Object);
    }

    void outCamera(UIScrollViewItem item)
    {
        if (item.IsInside && m_isCameraStart) LeavingItems.Add(item);
        RaiseOutside(item.Object);
        // Deactivating a pressed item would take away the object under the finger, so hiding waits
        // for pressOffCheck.
        if (IsPressed(item))
        {
            ItemUnderFinger = item;
            m_proc.Func = pressOffCheck;
        }
        else if (m_dontShowOutsideObj) item.Object.Active = false;
    }

    bool IsPressed(UIScrollViewItem item) =>
        m_draggableCamera.PressingDragCamera.LiveOrNull()?.Object.Get<UIScrollViewItemChild>()?.parentItem == item;

    void pressOffCheck()
    {
        // A reserved item that no longer lives is skipped, and only the reservation is dropped.
        if (ItemUnderFinger.LiveOrNull() is { } item)
        {
            if (IsPressed(item)) return;
            if (m_dontShowOutsideObj) item.Object.Active = false;
        }
        destroyReserve();
    }

    /// <summary>
    /// Ends the wait when the reserved item is back in the window; otherwise pressOffCheck would
    /// hide it there on release.
    /// </summary>
    void checkReserve(SceneObject itemObject)
    {
        if (ItemUnderFinger != null && itemObject == ItemUnderFinger.Object) destroyReserve();
    }

    void destroyReserve()
    {
        ItemUnderFinger = null;
        m_proc.Func = null;
    }
}
