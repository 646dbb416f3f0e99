namespace Quorel.Ui.List;

/// <summary>An item of a <see cref="CommonCamScrollView"/>, which shows one of the list's numbers.</summary>
public abstract class CommonCamScrollViewItem : AutoHierarchy
{
    public abstract void InsideCallBack(int index);

    /// <summary>Called when the item goes out of view.</summary>
    public virtual void OutsideCallBack(int index) { }
}
