namespace Quorel.Ui.List;

/// <summary>On the root of every item of a list.</summary>
public class UIScrollViewItem : Component
{
    public const string HIDE = "[Hide]";

    /// <summary>On the collider that tells whether the item lies in the list's window.</summary>
    [Authored] public DragForwarder? dragCamera;

    /// <summary>How far the item reaches.</summary>
    [Authored] public Widget? widget;

    // Each is told the item's index.
    public Action<int>? insideItemCallBack, outsideItemCallBack, attachIndexCallBack;
    string? m_name_go;
    bool m_isHide;

    /// <summary>The item's page, from 1.</summary>
    public int Index { get; set; }
    public bool IsInside { get; set; }

    /// <summary>It has shown something.</summary>
    internal bool IsFilled { get; set; }

    /// <summary>The list leaves the item's colliders as they are.</summary>
    [Authored] public bool IsDragCameraCheck { get; set; }

    /// <summary>The entry that the object shows now, in a recycling list.</summary>
    public UIScrollViewCameraBase.VirtualItem? VirtualItem { get; set; }

    /// <summary>Takes the item out of the list, or back in.</summary>
    public bool Hide
    {
        get => m_isHide;
        set => hide(value);
    }

    /// <summary>Called when a plain list collects its items.</summary>
    public virtual void Init() { }

    void hide(bool isHide)
    {
        m_isHide = isHide;
        m_name_go ??= Object.Name;
        Object.Name = isHide ? HIDE + m_name_go : m_name_go;
        if (isHide) Object.Active = false;
        else if (IsInside) Object.Active = true;
        Object.Size = isHide ? Vector3.Zero : Vector3.One;
    }
}
