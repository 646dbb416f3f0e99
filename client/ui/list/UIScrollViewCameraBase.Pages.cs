namespace Quorel.Ui.List;

// Lists with pages: the item nearest to the window's centre is the present page. Arrows lead from page to page, and a
// list may always come to rest on a page.
public abstract partial class UIScrollViewCameraBase
{
    protected UIScrollViewItem? m_currentNearItem;

    float GetScrollPosition(Vector3 position) => IsSideScroll ? position.X : position.Y;

    /// <summary>
    /// The number of the first page that the left edge of the window doesn't cut, in a horizontal list.
    /// </summary>
    public int FirstPage => m_itemList.Find(item => GetHitBox(item).X >= Camera_L)?.Index ?? 1;

    void setupArrow()
    {
        JumpOnClick(m_arrowMin!, pageStep: -1);
        JumpOnClick(m_arrowMax!, pageStep: 1);

        void JumpOnClick(Arrow arrow, int pageStep) => TouchEvents.Of(arrow.collision!).Click += _ =>
        {
            AppBasicCueSheet.ClickPlay();
            pageJump(OpenPageNumber + pageStep);
        };
    }

    protected virtual UIScrollViewItem? nearCameraItem(bool includesHidden)
    {
        if (m_itemList.Count == 0) return null;
        if (isOutOfItems() is { } endItem) return endItem;
        float cameraPosition = GetScrollPosition(Object.ScenePosition), minDistance = float.MaxValue;
        UIScrollViewItem? nearestItem = null;
        foreach (var item in m_itemList)
        {
            if (!includesHidden && (item.Hide || !item.Object.ActiveInScene)) continue;
            float distance = MathF.Abs(GetScrollPosition(item.Object.ScenePosition) - cameraPosition);
            if (distance >= minDistance) continue;
            minDistance = distance;
            nearestItem = item;
        }
        return nearestItem;
    }

    /// <summary>The first or last item when the camera looks past it.</summary>
    UIScrollViewItem? isOutOfItems()
    {
        var (firstItem, lastItem) = (m_itemList[0], m_itemList[^1]);
        float cameraPosition = GetScrollPosition(Object.ScenePosition);
        // Vertical lists run downwards, horizontal ones to the right; reversed ones the other way.
        bool positionsGrow = IsSideScroll != IsReverse;
        var (lowItem, highItem) = positionsGrow ? (firstItem, lastItem) : (lastItem, firstItem);
        if (cameraPosition > GetScrollPosition(highItem.Object.ScenePosition)) return highItem;
        return cameraPosition < GetScrollPosition(lowItem.Object.ScenePosition) ? lowItem : null;
    }

    void checkPageChange()
    {
        var nearestItem = nearCameraItem(includesHidden: false);
        if (m_currentNearItem == null) m_currentNearItem = nearestItem;
        if (nearestItem == null || nearestItem == m_currentNearItem) return;
        m_currentNearItem = nearestItem;
        onPageChange(nearestItem);
        setArrow(OpenPageNumber);
    }

    protected virtual void onPageChange(UIScrollViewItem nearItem) => OpenPageNumber = nearItem.Index;

    protected void setArrow(int pageNum)
    {
        int pageCount = 0;
        foreach (var item in m_itemList) if (!item.Hide) pageCount++;
        m_arrowMin!.Enable(pageNum != 1 && pageCount > 1);
        m_arrowMax!.Enable(pageCount > 1 && pageNum != pageCount);
    }

    protected void pageJump(int index)
    {
        if (index < 1 || index > m_itemList.Count) return;
        var listPosition = m_linkItem.ScenePosition;
        SpringTo(m_itemList[index - 1], listPosition.Z);
    }

    void SpringTo(UIScrollViewItem item, float targetZ)
    {
        Vector3 itemPosition = item.Object.ScenePosition, listPosition = m_linkItem.ScenePosition;
        var target = IsSideScroll
            ? new Vector3(itemPosition.X, listPosition.Y, targetZ)
            : new(listPosition.X, itemPosition.Y, targetZ);
        m_draggableCamera.BeginSpring(target, SpringPower, onUpdate: onSpring, onFinished: onSpring);
    }

    /// <summary>Moves the camera to where it may rest: onto a page, or back over the items.</summary>
    protected void touchCamera()
    {
        if (m_isCentering) centeringPosition();
        else m_draggableCamera.ConstrainToBounds(isImmediate: false);
    }

    protected virtual void centeringPosition()
    {
        if (nearCameraItem(includesHidden: false) is { } item) SpringTo(item, targetZ: 0);
    }

    /// <summary>Puts the camera to the list's start, or to the present page.</summary>
    protected virtual void setCameraPosition()
    {
        var position = Object.ScenePosition;
        if (m_isCentering)
        {
            if (OpenPageNumber <= m_itemList.Count)
            {
                var itemPosition = m_itemList[OpenPageNumber - 1].Object.ScenePosition;
                position = IsSideScroll ? position with { X = itemPosition.X } : position with { Y = itemPosition.Y };
            }
        }
        else if (IsSideScroll)
        {
            position.X = IsReverse ? m_allBounds.Right - m_cameraBounds.X / 2 : GetSidePosition(OpenPageNumber);
            if (!IsRecycling && m_grid is { PerLine: > 0 }) position.Y = m_allBounds.Top - m_cameraBounds.Y / 2;
        }
        else position.Y = GetStartHeight();
        Object.ScenePosition = position with { Z = 0 };
    }

    /// <summary>Returns the camera's height at the start of a vertical list, or at the present page.</summary>
    float GetStartHeight()
    {
        if (IsReverse && !IsAllInWindow) return m_allBounds.Y + m_cameraBounds.Y / 2;
        return IsRecycling ? GetRecycleStart() : getRestoration(OpenPageNumber);
    }

    /// <summary>
    /// The camera's position that shows a page at the left edge of the window, as far as the end of a horizontal list
    /// lets it.
    /// </summary>
    float GetSidePosition(int pageNum)
    {
        float halfWindow = m_cameraBounds.X / 2, startPosition = m_allBounds.X + halfWindow;
        if (pageNum < 2 || pageNum > m_itemList.Count) return startPosition;
        float distance = m_itemList[pageNum - 1].Object.ScenePosition.X - m_itemList[0].Object.ScenePosition.X;
        return Math.Clamp(startPosition + distance, startPosition,
            Math.Max(startPosition, m_allBounds.Right - halfWindow));
    }

    /// <summary>
    /// The camera's height that shows the page at the window's top, as far as the list's end lets it.
    /// </summary>
    float getRestoration(int pageNum)
    {
        float halfWindow = m_cameraBounds.Y / 2;
        if (pageNum > m_itemList.Count || m_itemList.Count == 0 || IsAllInWindow)
            return m_allBounds.Top - halfWindow;
        return Math.Max(GetHitBox(m_itemList[pageNum - 1]).Top - halfWindow, m_allBounds.Y + halfWindow);
    }
}
