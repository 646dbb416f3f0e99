using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater;

/// <summary>Who of the first night has come.</summary>
public sealed class PerformanceUnitSelDialogOriCast(UIDialog.Icon icon, Words title, Words text) : PerformanceUnitSelDialogBase
{
    protected override UIDialog Create() => UIDialogManager.CreateSimple(UIDialog.Window.Small, icon, Text(title), Text(text), UIDialog.Button.L_Mi,
        null, null, SysString.Close, _ => Out(), null, null, App.UI.Front, Tag);
}
