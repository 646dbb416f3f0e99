namespace Quorel.Ui.Dialog;

/// <summary>
/// The shade behind a dialog that comes or leaves. It stays a moment longer than the dialog, so that the page doesn't
/// light up between two dialogs that follow each other.
/// </summary>
public sealed class DialogShade : SingletonComponent<DialogShade>
{
    public const string Path = "Prefab/UI/Dialog/Shade";
    const float Stays = 0.1f, Fades = 0.12f;

    [Authored] Opacity m_shade = null!;
    UIDialog? m_under;
    float m_since;

    protected override void onAwake() => m_shade.Object.Active = false;

    /// <summary>Whether this shade darkens the page, instead of the one that a dialog has itself.</summary>
    public static bool IsOn => Instance is { m_shade.Object.Active: true };

    /// <summary>Puts this shade behind a dialog that comes or leaves, in place of the dialog's own.</summary>
    public static void PutUnder(UIDialog dialog)
    {
        if (Instance is not { } one || dialog.window.filter == null) return;
        dialog.window.filter.Active = false;
        (one.m_under, one.m_since, one.m_shade.Value, one.m_shade.Object.Active) = (dialog, 0, 1, true);
        one.Object.PutUnder(AppUIManager.GetPanel(dialog.Object).Object, Keep.OwnPlace);
        one.Object.SetLayerOfAll(dialog.Object.Layer);
        Panel.Raise(one.Object);
        Panel.Raise(dialog.Object);
    }

    /// <summary>Gives a dialog that has come in its own shade back.</summary>
    public static void GiveBack(UIDialog dialog)
    {
        if (dialog.window.filter != null) dialog.window.filter.Active = true;
        if (Instance is { } one && one.m_under == dialog) one.m_shade.Object.Active = false;
    }

    protected override void Tick(float step)
    {
        if (!m_shade.Object.Active || LeavingDialog.IsOn || m_under is { IsCollider: true, IsDiscarded: false }) return;
        m_since += Time.EvenStep;
        m_shade.Value = Math.Clamp(1 - (m_since - Stays) / Fades, 0, 1);
        if (m_shade.Value == 0) m_shade.Object.Active = false;
    }
}
