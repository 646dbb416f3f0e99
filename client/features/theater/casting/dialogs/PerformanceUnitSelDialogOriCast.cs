using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>Who of the first night could come plays what they played then.</summary>
public sealed class PerformanceUnitSelDialogOriCast : PerformanceUnitSelDialogBase
{
    protected override UIDialog Create() => Tell(UIDialog.Icon.Info, Words.Sh_Dialog_Title05, Words.Sh_Dialog_Text02);
}
