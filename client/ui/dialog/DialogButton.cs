namespace Quorel.Ui.Dialog;

/// <summary>The caption and the action of a dialog's button, for one showing of the dialog.</summary>
public readonly struct DialogButton
{
    internal readonly string? Caption;
    internal readonly Action<UIDialog> OnPressed;
    internal readonly bool IsEnabled;

    /// <param name="onClosed">Called when the dialog has closed.</param>
    /// <param name="isEnabled">False greys the button out.</param>
    public DialogButton(string? caption, Action? onClosed = null, bool isEnabled = true)
        : this(caption, dialog => dialog.Out(_ => onClosed?.Invoke()), isEnabled) { }

    /// <param name="onPressed">Called on a press. The dialog stays open until this calls
    /// <see cref="UIDialog.Out"/>.</param>
    public DialogButton(string? caption, Action<UIDialog> onPressed, bool isEnabled = true) =>
        (Caption, OnPressed, IsEnabled) = (caption, onPressed, isEnabled);
}
