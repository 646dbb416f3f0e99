namespace Quorel.Features.Cards;

/// <summary>The buttons of a <see cref="UIDialogSort"/>: ten to sort and ten to filter.</summary>
public sealed class UIDialogSortBtn10Item : Component
{
    [Authored] public Label sortLabel = null!, filterLabel = null!;
    [Authored] public Grid gridSort = null!, gridFilter = null!;
    [Authored] public CommonSortButton[] sortList = null!, filterList = null!;
}
