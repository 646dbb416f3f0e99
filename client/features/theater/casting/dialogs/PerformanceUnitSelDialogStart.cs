using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>Whether the ticket may be taken. It stays open until the play can begin.</summary>
public sealed class PerformanceUnitSelDialogStart(string text, Action<Action<Action>> startDel) : PerformanceUnitSelDialogBase
{
    protected override UIDialog Create() =>
        UIDialogManager.CreateSimple_NoYes(UIDialog.Icon.Caution, Words.Sh_Dialog_Title01.Text(), text, _ => Out(), _ => startDel(Out), App.UI.Front, Tag);
}
