namespace Quorel.Ui.List;

/// <summary>On each collider of an item: tells whose it is.</summary>
public sealed class UIScrollViewItemChild : Component
{
    [Authored] public UIScrollViewItem? parentItem;
}
