namespace Quorel.Core;

/// <summary>The buttons of a dialog, as the back key uses them.</summary>
public interface IDialogButtonBar
{
    /// <summary>Whether the dialog is open and nothing covers its buttons.</summary>
    bool IsPress { get; }

    /// <summary>Whether the dialog offers several ways on.</summary>
    bool HasChoice => true;

    /// <summary>Presses the button that closes the dialog, if there is one.</summary>
    void ForcePress();

    /// <summary>Presses the golden button, or the only one.</summary>
    void Confirm() { }

    /// <summary>Returns whether a button that can be pressed has this text.</summary>
    bool HasButton(string? caption);
}
