/*
 * Builds the rows of the filter dialog from a state and reads the choice back as enum values. Init
 * has to come first: it creates the row objects under the link object and stores them in the list
 * that SetEnumList and GetEnumList walk. Until then SetEnumList reaches no row and GetEnumList
 * returns an empty list. Init also fits the dialog's upright size to its rows if the window above
 * has a DialogFit.
 */
namespace Quorel.Ui.Dialog;

/// <summary>The rows of a <see cref="UIDialogFilterScroll"/>.</summary>
public sealed class UIDialogFilterScrollMain : AutoHierarchy
{
    /// <summary>The height that title and buttons take from the dialog.</summary>
    const float FrameHeight = 190;

    /// <summary>The dialog's width in upright windows.</summary>
    const float UprightWidth = 640;

    /// <summary>The distance of the first row from the dialog's upper edge.</summary>
    const float FirstRowOffset = 60;

    [Authored] Table? m_table;
    [Authored] SceneObject? m_linkItem;
    readonly List<CommonFilterButtons> m_itemList = [];

    public void Init(UIDialog.Window size, UIDialogFilterScroll.State state, Tag? tagName)
    {
        string rowPath = $"Prefab/UI/Dialog/DialogCont{(size == UIDialog.Window.Large ? 'L' : 'W')}_Filter_Item0";
        foreach (var filterRow in state.GetItems)
        {
            // A value other than 2 falls back to the one-line prefab, so the path ends in 1 or 2.
            int lineCount = filterRow.GetRowLength == 2 ? 2 : 1;
            var buttons = AppUIManager.CreateInstance<CommonFilterButtons>(rowPath + lineCount, m_linkItem!, tagName);
            buttons.SetTitle(filterRow.GetTitleString);
            buttons.SetMultiPress(filterRow.IsMultiPress);
            buttons.SetDoublePress(filterRow.IsDoublePress);
            // The prefab decides how many places there are: a place beyond the end of GetButtons
            // counts as a gap, and entries beyond buttons.Count are left out.
            for (int i = 0; i < buttons.Count; i++)
            {
                var button = filterRow.GetButtons.ElementAtOrDefault(i);
                buttons.SetActive(i, button != null);
                if (button == null) continue;
                buttons.SetButtonLabel(i, button.GetButtonString);
                buttons.SetEnum(i, button.GetEnumType);
                if (button.IsAll) buttons.SetAllFlag(i);
            }
            m_itemList.Add(buttons);
        }
        m_table!.ArrangeSoon();
        if (Object.FindAbove<UIDialogWindow>()?.Object.Get<DialogFit>() is not { } dialogFit) return;
        // In upright windows the dialog is as high as its rows need.
        float height = FrameHeight
            + m_itemList.Sum(row => row.Object.Get<ChoiceLines>()!.UprightHeight + 2 * m_table.Gap.Y);
        // Half the height is the upper edge seen from the middle. Two rows 100 high with a gap of
        // 10 give 190 + 2 * 120 = 430, so the first row lies at 215 - 60 = 155.
        float firstRowY = height / 2 - FirstRowOffset;
        m_linkItem!.Get<UprightPart>()!.SetUprightOffset(new(0, firstRowY - m_linkItem.Position.Y));
        dialogFit.UprightSize = new(UprightWidth, height);
    }

    public void SetEnumList(IReadOnlyCollection<Enum> chosenFilters)
    {
        foreach (var row in m_itemList) row.SetEnumList(chosenFilters);
    }

    public List<Enum> GetEnumList() => [.. m_itemList.SelectMany(static row => row.GetEnumList())];

    protected override void Reset()
    {
        base.Reset();
        setHierarchy(out m_table);
        setHierarchy(out m_linkItem, "Link_Item");
    }
}
