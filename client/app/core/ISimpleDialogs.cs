namespace Quorel.Core;

/// <summary>Makes dialogs of a title, a text and buttons. It stands as a component beside the screen manager.</summary>
public interface ISimpleDialogs
{
    /// <summary>With Cancel and OK; the callback comes when the dialog has closed after OK.</summary>
    void Ask(string title, string text, Action ok, string tagName);

    /// <summary>With one button, which doesn't close it.</summary>
    void Tell(string title, string text, string button, Action pressed, string tagName);

    /// <summary>A dialog is open on one of the layers before the screen.</summary>
    bool IsAnyOpen { get; }
}
