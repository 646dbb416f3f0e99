using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>A window of the dressing room: made the first time, and the same one again after that.</summary>
public abstract class PerformanceUnitSelDialogBase
{
    protected const string Tag = AppScenePerformanceUnitSel.TagName;

    protected UIDialog? m_dialog;

    protected abstract UIDialog Create();

    /// <summary>Brings it up to date, before each time.</summary>
    protected virtual void Set(UIDialog dialog) { }

    public void In()
    {
        Set(m_dialog ??= Create());
        m_dialog.In();
    }

    /// <param name="finish">When it has left.</param>
    public void Out(Action? finish = null) => m_dialog?.Out(_ => finish?.Invoke());

    /// <summary>A few words and a button that closes them.</summary>
    protected UIDialog Tell(UIDialog.Icon icon, Words title, Words text) => UIDialogManager.CreateSimple(UIDialog.Window.Small, icon, title.Text(), text.Text(),
        UIDialog.Button.L_Mi, null, null, SysString.Close, _ => Out(), null, null, App.UI.Front, Tag);
}
