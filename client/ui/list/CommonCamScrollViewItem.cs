namespace Quorel.Ui.List;

/// <summary>An item of a <see cref="CommonCamScrollView"/>; it is told the number that it stands for.</summary>
public abstract class CommonCamScrollViewItem : AutoHierarchy
{
    public abstract void InsideCallBack(int index);

    /// <summary>It goes out of view.</summary>
    public virtual void OutsideCallBack(int index) { }
}
