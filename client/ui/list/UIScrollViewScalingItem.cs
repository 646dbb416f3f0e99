namespace Quorel.Ui.List;

/// <summary>An item with a small form and a large one.</summary>
public class UIScrollViewScalingItem : UIScrollViewItem
{
    [Authored] public TouchArea? m_colSmall;

    /// <summary>The touch area that stays on in both forms, and takes the size of the form that is shown.</summary>
    [Authored] public TouchArea? m_colLarge;
    [Authored] public SceneObject? m_goLarge;
    Vector3? m_tempColSize;

    bool HasOneForm => isActItem2;
    public bool isActItem2 => m_colSmall == null || m_colLarge == null || m_goLarge == null;
    SceneObject? LargeForm => m_goLarge;
    TouchArea? SmallArea => m_colSmall;
    TouchArea? SharedArea => m_colLarge;
    ref Vector3? LargeAreaSize => ref m_tempColSize;
    public bool IsLarge => SmallArea is { Object.Active: false };

    public override void Init()
    {
        if (HasOneForm) return;
        // The size is read only once, since later the area may have the small form's size.
        LargeAreaSize ??= SharedArea!.Extent;
        ChangeSmall();
    }

    public void ChangeSmall()
    {
        if (HasOneForm) return;
        LargeForm!.Active = false;
        SmallArea!.Object.Active = true;
        SharedArea!.Extent = SmallArea.Extent;
        LargeForm.Scale = Vector3.Zero;
    }

    public void ChangeLarge()
    {
        if (HasOneForm) return;
        LargeForm!.Active = true;
        SmallArea!.Object.Active = false;
        SharedArea!.Extent = LargeAreaSize ?? SharedArea.Extent;
        LargeForm.Scale = Vector3.One;
    }

    public void SetScale(float scale)
    {
        if (!HasOneForm) LargeForm!.Scale = new(scale, scale, 0);
    }
}
