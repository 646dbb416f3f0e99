namespace Quorel.Ui.List;

/// <summary>A vertical list whose middle item is shown in its large form.</summary>
public sealed class UIScrollViewScaling : UIScrollViewCameraBase
{
    const float MinScale = 0.8f;
    UIScrollViewScalingItem? m_itemLarge;

    /// <summary>Called with the item that is large now.</summary>
    public event Action<UIScrollViewItem>? OnScaling;

    protected override void Made()
    {
        onAwake();
        IsReverse = ResetPos = true;
    }

    protected override void Begin()
    {
        onStart();
        // Hidden items keep their places in the list.
        if (m_table != null) m_table.SkipsHidden = false;
        if (m_grid != null) m_grid.SkipsHidden = false;
        refresh(OpenPageNumber);
    }

    protected override void Shown()
    {
        if (m_itemLarge.LiveOrNull() is { } item) OnScaling?.Invoke(item);
    }

    protected override void refresh(int pageNum)
    {
        // The first pass changes the items' sizes, so only the second one measures the right bounds.
        for (int pass = 0; pass < 2; pass++)
        {
            base.refresh(pageNum);
            m_itemLarge = null;
            scaling();
        }
        int visibleItemCount = 0;
        foreach (var child in m_linkItem.Children)
            if (child.Get<UIScrollViewItem>() is { Hide: false }) visibleItemCount++;
        if (visibleItemCount >= 2) EnabledDraggableCamera();
        else DisabledDraggableCamera();
    }

    protected override void onSpring()
    {
        base.onSpring();
        scaling();
    }

    protected override UIScrollViewItem? nearCameraItem(bool includesHidden)
    {
        var nearestItem = base.nearCameraItem(includesHidden) ?? m_itemLarge;
        if (m_itemList.Count == 0) return nearestItem;
        float cameraY = Object.ScenePosition.Y;
        if (cameraY < m_allBounds.Y) return m_itemList[0];
        return cameraY > m_allBounds.Top ? m_itemList[^1] : nearestItem;
    }

    void scaling()
    {
        if (m_itemList.Count == 0 || nearCameraItem(includesHidden: true) is not UIScrollViewScalingItem nearestItem)
            return;
        if (nearestItem == m_itemLarge)
        {
            ScaleItem(nearestItem);
            return;
        }
        if (m_itemLarge == null) Reposition();
        else m_itemLarge.ChangeSmall();
        m_itemLarge = nearestItem;
        nearestItem.ChangeLarge();
        ScaleItem(nearestItem);
        OnScaling?.Invoke(nearestItem);
    }

    /// <summary>
    /// Scales an item by its distance from the centre line: full size there, the least size one window away.
    /// </summary>
    void ScaleItem(UIScrollViewScalingItem item)
    {
        bool hasWindow = m_cameraBounds.Y > 0.01f;
        if (!hasWindow) return;
        float distance = MathF.Abs(item.Object.ScenePosition.Y - Object.ScenePosition.Y);
        item.SetScale(MinScale + (1 - MinScale) * Math.Clamp(1 - distance / m_cameraBounds.Y, 0, 1));
    }
}
