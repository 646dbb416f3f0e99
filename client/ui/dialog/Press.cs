namespace Quorel.Ui.Dialog;

/// <summary>The caption and the action of a dialog's button, for one showing of the dialog.</summary>
public readonly struct Press
{
    internal readonly string? Caption;
    internal readonly Action<UIDialog> Pressed;
    internal readonly bool IsAwake;

    /// <param name="then">Called when the dialog has closed.</param>
    /// <param name="awake">False greys the button out.</param>
    public Press(string? caption, Action? then = null, bool awake = true)
        : this(caption, dialog => dialog.Out(_ => then?.Invoke()), awake) { }

    /// <param name="pressed">Called on a press. The dialog stays open until this calls
    /// <see cref="UIDialog.Out"/>.</param>
    public Press(string? caption, Action<UIDialog> pressed, bool awake = true) =>
        (Caption, Pressed, IsAwake) = (caption, pressed, awake);
}
