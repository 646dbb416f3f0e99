namespace Quorel.Ui.List;

/// <summary>An item of a list; stands on the root of the item's objects.</summary>
public class UIScrollViewItem : Component
{
    public const string HIDE = "[Hide]";

    /// <summary>The forwarder on the touch area that decides whether the item lies in the list's window.</summary>
    [Authored] public DragForwarder? dragCamera;

    /// <summary>The widget whose size is that of the item.</summary>
    [Authored] public Widget? widget;

    // Called with the item's index when the item comes into view, leaves the view, or is given its index.
    public Action<int>? insideItemCallBack, outsideItemCallBack, attachIndexCallBack;
    string? m_name_go;
    bool m_isHide;

    /// <summary>The item's number in the list, from 1, which is also that of its page.</summary>
    public int Index { get; set; }
    public bool IsInside { get; set; }

    /// <summary>Whether the item has shown anything yet.</summary>
    internal bool IsFilled { get; set; }

    /// <summary>Whether the list leaves the item's touch areas as they are.</summary>
    [Authored] public bool IsDragCameraCheck { get; set; }

    /// <summary>The entry that the object shows now, in a recycling list.</summary>
    public UIScrollViewCameraBase.VirtualItem? VirtualItem { get; set; }

    /// <summary>Whether the item is taken out of the list.</summary>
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
        m_name_go ??= Object.Name; // the name without the mark of hidden items
        Object.Name = isHide ? HIDE + m_name_go : m_name_go;
        if (isHide) Object.Active = false;
        else if (IsInside) Object.Active = true;
        Object.Scale = isHide ? Vector3.Zero : Vector3.One;
    }
}
