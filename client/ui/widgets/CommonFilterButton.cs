namespace Quorel.Ui.Widgets;

/// <summary>A choice that stands for a value of some enumeration.</summary>
public sealed class CommonFilterButton : CommonSortButton
{
    /// <summary>Whether the button stands for all values of its row.</summary>
    public bool IsAll { get; set; }
    public Enum? EnumType { get; set; }
}
