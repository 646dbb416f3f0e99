/*
 * Shows notes in a scrolling window, one CastNoteRow for each: the inherited In builds the window
 * once, and Set resets the list before each showing.
 */
using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater;

/// <summary>What is said about the roles, or about the whole play. It always opens at its beginning.</summary>
public sealed class PerformanceUnitSelDialogNotes(Words title, string rowPath, IReadOnlyList<PerformanceUnitSelManager.Note> notes)
    : PerformanceUnitSelDialogBase
{
    protected override UIDialog Create()
    {
        var dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Info, Text(title), SysPath.Dialog.Prefab.DialogContL_Scroll_V,
            UIDialog.Button.S_Po, SysString.OK, _ => Out(), App.UI.Front, Tag);
        var list = dialog.ui!.First<UIDialogScrollView>()!;
        list.SetBlankText("");
        list.scrollViewCamera!.OnStart(rowPath, notes.Count, Tag, (index, row) => row.Get<CastNoteRow>()!.Show(notes[index]), null);
        return dialog;
    }

    /// <summary>
    /// Reads notes.Count afresh, so a list that has changed since Create is shown at its new
    /// length.
    /// </summary>
    protected override void Set(UIDialog dialog) => dialog.ui!.First<UIDialogScrollView>()!.scrollViewCamera!.OnFilter(notes.Count, true);
}

public sealed class CastNoteRow : UIScrollViewItem
{
    [Authored] Label m_name = null!, m_text = null!;

    /// <summary>
    /// A title of "Anna", a line break and "the Bench" becomes "Anna, the Bench"; the body keeps
    /// its line breaks.
    /// </summary>
    public void Show(PerformanceUnitSelManager.Note note) => (m_name.Text, m_text.Text) = (note.title.ReplaceLineEndings(", "), note.body);
}
