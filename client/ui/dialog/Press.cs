namespace Quorel.Ui.Dialog;

/// <summary>A button of a dialog for one time: what it says, and what comes when the dialog has left.</summary>
public readonly record struct Press(string? Caption, Action? Then = null);
