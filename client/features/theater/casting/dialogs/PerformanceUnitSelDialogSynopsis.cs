/*
 * Reuses the scrolling window of the base class for a single row, which holds the title and text
 * of the synopsis given at construction.
 */
using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>What the play is about.</summary>
public sealed class PerformanceUnitSelDialogSynopsis(PerformanceUnitSelManager.SynopsisScrollViewItemData synopsis)
    : PerformanceUnitSelDialogBaseScrollView(Words.Sh_Dialog_Title03, AppScenePerformanceUnitSel.SynopsisPath, 1)
{
    /// <summary>
    /// The row count is 1, so index can only be 0 and is not needed.
    /// </summary>
    protected override void Fill(int index, SceneObject row) => row.Get<DialogSynopsisItemMain>()!.Show(synopsis);
}

public sealed class DialogSynopsisItemMain : UIScrollViewItem
{
    [Authored] Label m_title = null!, m_text = null!;

    public void Show(PerformanceUnitSelManager.SynopsisScrollViewItemData note) => (m_title.Text, m_text.Text) = (note.title, note.body);
}
