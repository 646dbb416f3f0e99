namespace Quorel.Ui.Dialog;

/// <summary>A button of a dialog for one time.</summary>
public readonly struct Press
{
    internal readonly string? Caption;
    internal readonly Action<UIDialog> Pressed;
    internal readonly bool IsAwake;

    /// <param name="then">What comes when the dialog has left.</param>
    /// <param name="awake">False greys it out.</param>
    public Press(string? caption, Action? then = null, bool awake = true)
        : this(caption, dialog => dialog.Out(_ => then?.Invoke()), awake) { }

    /// <param name="pressed">The dialog stays until this lets it leave with <see cref="UIDialog.Out"/>.</param>
    public Press(string? caption, Action<UIDialog> pressed, bool awake = true) =>
        (Caption, Pressed, IsAwake) = (caption, pressed, awake);
}
