namespace Quorel.Ui.List;

/// <summary>Stands on each touch area of a list's item, and names that item.</summary>
public sealed class UIScrollViewItemChild : Component
{
    [Authored] public UIScrollViewItem? parentItem;
}
