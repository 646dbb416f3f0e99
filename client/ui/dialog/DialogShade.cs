namespace Quorel.Ui.Dialog;

/// <summary>
/// Takes the shade over from a dialog that leaves, and keeps it a moment longer: dialogs that follow each other lie on
/// one shade, and the page doesn't light up between them.
/// </summary>
public sealed class DialogShade : SingletonComponent<DialogShade>
{
    public const string Path = "Prefab/UI/Dialog/Shade";
    const float Stays = 0.1f, Fades = 0.12f;

    [Authored] Opacity m_shade = null!;
    UIDialog? m_under;
    float m_since;

    protected override void onAwake() => m_shade.Object.Active = false;

    /// <summary>The page is dark, though no dialog does it by itself.</summary>
    public static bool IsOn => Instance is { m_shade.Object.Active: true };

    /// <summary>Lies behind this dialog, which comes or leaves, in place of its own.</summary>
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

    /// <summary>The dialog stands, and has its own again.</summary>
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
