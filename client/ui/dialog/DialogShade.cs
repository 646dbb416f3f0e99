namespace Quorel.Ui.Dialog;

/// <summary>
/// The shade behind a dialog that comes or leaves. It stays a moment longer than the dialog, so that the page doesn't
/// light up between two dialogs that follow each other.
/// </summary>
public sealed class DialogShade : SingletonComponent<DialogShade>
{
    public const string Path = "Prefab/UI/Dialog/Shade";
    const float HoldDuration = 0.1f, FadeDuration = 0.12f;

    [Authored] Opacity m_shade = null!;
    UIDialog? m_dialog;
    float m_shownTime;

    protected override void onAwake() => m_shade.Object.Active = false;

    /// <summary>Whether this shade darkens the page, instead of the one that a dialog has itself.</summary>
    public static bool IsOn => Instance is { m_shade.Object.Active: true };

    /// <summary>
    /// Puts this shade in place of the own one of a dialog that comes or leaves. The caller then brings the dialog in
    /// front of the shade.
    /// </summary>
    public static void PutUnder(UIDialog dialog)
    {
        if (Instance is not { } shade || dialog.window.filter == null) return;
        dialog.window.filter.Active = false;
        shade.m_dialog = dialog;
        shade.m_shownTime = 0;
        shade.m_shade.Value = 1; // as dark as the dialog's own shade
        shade.m_shade.Object.Active = true;
        shade.Object.PutUnder(AppUIManager.GetPanel(dialog.Object).Object, NewPlace.SameOffset);
        shade.Object.SetLayerOfAll(dialog.Object.Layer);
        Panel.BringToFront(shade.Object);
    }

    /// <summary>Gives a dialog that has come in its own shade back.</summary>
    public static void RestoreOwnShade(UIDialog dialog)
    {
        if (dialog.window.filter != null) dialog.window.filter.Active = true;
        if (Instance is { } shade && shade.m_dialog == dialog) shade.m_shade.Object.Active = false;
    }

    protected override void Tick(float step)
    {
        bool isDialogMoving = LeavingDialog.IsOn || m_dialog is { IsMoving: true, IsDiscarded: false };
        if (!m_shade.Object.Active || isDialogMoving) return;
        m_shownTime += Time.StepWithoutHitches;
        float fadeTime = m_shownTime - HoldDuration;
        m_shade.Value = Math.Clamp(1 - fadeTime / FadeDuration, 0, 1);
        if (m_shade.Value == 0) m_shade.Object.Active = false;
    }
}
