using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>Nobody of the first night is in the company.</summary>
public sealed class PerformanceUnitSelDialogOriCastNot : PerformanceUnitSelDialogBase
{
    protected override UIDialog Create() => Tell(UIDialog.Icon.Caution, Words.Sh_Dialog_Title06, Words.Sh_Dialog_Text03);
}
