/*
 * Lets the player choose from two groups of buttons and keeps the result in currentSortType and
 * currentFilterType. In sets both to the initial values, fills each group through FillButtons and
 * opens the dialog; a tap then lights one button of its group and overwrites the matching
 * property. No cards are sorted here, so the result has to be read from the properties.
 */
using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>The dialog that chooses one way to sort a list of cards, and one to filter it.</summary>
public sealed class UIDialogSort : UIDialog
{
    static readonly SortType?[] m_defaultSortList =
    [
        SortType.Rarity, SortType.CardIntimacy, SortType.CardLevel, SortType.GetDate, SortType.BloomCount,
        SortType.SpecialTrainingLevel, SortType.Total, SortType.Comedy, SortType.Action, SortType.Serious,
    ];

    /// <summary>
    /// The null switches off the fifth button, so the seasons start at the sixth.
    /// </summary>
    static readonly FilterType?[] m_defaultFilterList =
    [
        FilterType.None, FilterType.Comedy, FilterType.Action, FilterType.Serious, null, FilterType.Spring,
        FilterType.Summer, FilterType.Autumn, FilterType.Winter, FilterType.TeamTypeOthers,
    ];

    public SortType currentSortType { get; set; }
    public FilterType currentFilterType { get; set; }

    /// <param name="displaySort">Up to ten choices, null leaving a gap; without a list the usual ones.</param>
    [ForPatches]
    public void In(SortType initSortType, FilterType initFilterType, IReadOnlyList<SortType?>? displaySort = null,
        IReadOnlyList<FilterType?>? displayFilter = null, ObjectDelegate? finishDel = null)
    {
        var content = ui!.Get<UIDialogSortBtn10Item>()!;
        (currentSortType, currentFilterType) = (initSortType, initFilterType);
        FillButtons(content.gridSort, content.sortList, displaySort ?? m_defaultSortList,
            initSortType, NameOf, type => currentSortType = type);
        FillButtons(content.gridFilter, content.filterList, displayFilter ?? m_defaultFilterList, initFilterType,
            NameOf, type => currentFilterType = type);
        In(finishDel);
    }

    static void FillButtons<T>(Grid grid, CommonSortButton[] buttons, IReadOnlyList<T?> entries, T selected,
        Func<T, string> getName, Action<T> onChosen) where T : struct, Enum
    {
        // The search runs backwards so that the lowest index wins if an entry occurs twice; null
        // entries never match. FilterType.Action gives 2 in the default list, and a value that
        // isn't listed leaves 0.
        int litIndex = 0;
        for (int i = entries.Count - 1; i >= 0; i--)
            if (entries[i]?.Equals(selected) == true) litIndex = i;
        for (int i = 0; i < buttons.Length; i++)
        {
            var button = buttons[i];
            button.EnableButtonColor(i == litIndex);
            // The length is checked before the entry is read: with three entries, the buttons from
            // index 3 on are switched off without reading past the list.
            button.SetActive(i < entries.Count && entries[i] != null);
            if (i >= entries.Count || entries[i] is not { } entry) continue;
            button.SetLabel(getName(entry));
            button.SetDelegate(_ =>
            {
                // Each delegate holds the button and entry of its own pass, so a tap leaves just
                // that button lit.
                foreach (var choiceButton in buttons) choiceButton.EnableButtonColor(choiceButton == button);
                onChosen(entry);
            });
        }
        grid.Arrange();
    }
}
