namespace Quorel.Ui.List;

/// <summary>An item with a small form and a large one.</summary>
public class UIScrollViewScalingItem : UIScrollViewItem
{
    [Authored] public TouchArea? m_colSmall;

    /// <summary>The touch area that stays on in both forms, and takes the size of the form that is shown.</summary>
    [Authored] public TouchArea? m_colLarge;
    [Authored] public SceneObject? m_goLarge;
    Vector3? m_tempColSize;

    /// <summary>Whether the item has only one form.</summary>
    public bool isActItem2 => m_colSmall == null || m_colLarge == null || m_goLarge == null;
    public bool IsLarge => m_colSmall is { Object.Active: false };

    public override void Init()
    {
        if (isActItem2) return;
        // The size is read only once, since later the area may have the small form's size.
        m_tempColSize ??= m_colLarge!.Extent;
        ChangeSmall();
    }

    public void ChangeSmall()
    {
        if (isActItem2) return;
        m_goLarge!.Active = false;
        m_colSmall!.Object.Active = true;
        m_colLarge!.Extent = m_colSmall.Extent;
        m_goLarge.Scale = Vector3.Zero;
    }

    public void ChangeLarge()
    {
        if (isActItem2) return;
        m_goLarge!.Active = true;
        m_colSmall!.Object.Active = false;
        m_colLarge!.Extent = m_tempColSize ?? m_colLarge.Extent;
        m_goLarge.Scale = Vector3.One;
    }

    public void SetScale(float scale)
    {
        if (!isActItem2) m_goLarge!.Scale = new(scale, scale, 0);
    }
}
