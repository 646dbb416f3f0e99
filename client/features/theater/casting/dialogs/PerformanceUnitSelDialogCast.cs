using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>For whom each role was written, and what it asks for.</summary>
public sealed class PerformanceUnitSelDialogCast(IReadOnlyList<PerformanceUnitSelManager.CastScrollViewItemData> notes)
    : PerformanceUnitSelDialogBaseScrollView(Words.Sh_Dialog_Title02, AppScenePerformanceUnitSel.CastPath, notes.Count)
{
    protected override void Fill(int index, SceneObject row) => row.Get<DialogCastItemMain>()!.Show(notes[index]);
}

public sealed class DialogCastItemMain : UIScrollViewItem
{
    [Authored] Label m_name = null!, m_text = null!;

    /// <summary>The name of the role has a line of its own; here there is only one.</summary>
    public void Show(PerformanceUnitSelManager.CastScrollViewItemData note) => (m_name.Text, m_text.Text) = (note.title.ReplaceLineEndings(", "), note.body);
}
