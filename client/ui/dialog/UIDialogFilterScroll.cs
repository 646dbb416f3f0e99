namespace Quorel.Ui.Dialog;

/// <summary>
/// A dialog of titled rows of choices. The lit buttons are the choice; the caller lights them before the dialog opens.
/// </summary>
public sealed class UIDialogFilterScroll : UIDialog
{
    /// <summary>The rows from top to bottom.</summary>
    public sealed record State(params State.Item[] GetItems)
    {
        /// <param name="GetRowLength">The number of lines of buttons, 1 or 2.</param>
        /// <param name="IsDoublePress">Whether a second press on a button leads back to the button for all values, in a
        /// row with one choice.</param>
        /// <param name="GetButtons">The buttons in their places, with <see cref="Button.EmptyPlace"/> for gaps.</param>
        public sealed record Item(string GetTitleString, int GetRowLength,
            bool IsMultiPress, bool IsDoublePress, params Item.Button?[] GetButtons)
        {
            /// <param name="IsAll">Whether the button stands for all values of its row.</param>
            public sealed record Button(Enum GetEnumType, string GetButtonString, bool IsAll = false)
            {
                /// <summary>Stands in a row for a place without a button.</summary>
                public const Button? EmptyPlace = null;
            }
        }
    }

    UIDialogFilterScrollMain Main => ui!.Get<UIDialogFilterScrollMain>()!;

    public void Init(Window size, State state, Tag? tagName) => Main.Init(size, state, tagName);
    public void SetEnumList(IReadOnlyCollection<Enum> chosenFilters) => Main.SetEnumList(chosenFilters);

    /// <summary>The chosen values, row after row.</summary>
    public List<Enum> ChosenFilters => GetEnumList();
    public List<Enum> GetEnumList() => Main.GetEnumList();
}
