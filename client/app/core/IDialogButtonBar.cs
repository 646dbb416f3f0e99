namespace Quorel.Core;

/// <summary>The buttons of a dialog, as the back key uses them.</summary>
public interface IDialogButtonBar
{
    /// <summary>It is open and nothing covers its buttons.</summary>
    bool IsPress { get; }

    /// <summary>There are several ways on.</summary>
    bool IsChoice => true;

    /// <summary>Presses the button that closes the dialog, if there is one.</summary>
    void ForcePress();

    /// <summary>Presses the golden button, or the only one.</summary>
    void Confirm() { }

    /// <summary>A button that can be pressed bears this text.</summary>
    bool Offers(string? caption);
}
