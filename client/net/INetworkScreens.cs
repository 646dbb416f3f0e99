namespace Quorel.Net;

/// <summary>Shows the player the state of the calls to the server.</summary>
public interface INetworkScreens
{
    /// <summary>Whether the overlay is shown that blocks touches while a call runs.</summary>
    bool IsConnecting { get; }
    void SetConnecting(bool isConnecting);

    /// <summary>Shows or hides the notice that the server is closed.</summary>
    void SetUnavailable(bool isUnavailable);

    /// <summary>Shows an error after which the player can try again.</summary>
    /// <param name="onBackToTitle">Called when the player goes back to the title instead, or null without that
    /// choice.</param>
    void OpenRetry(enStatusCode status, Action retry, Action? onBackToTitle);

    /// <summary>Shows an error that leads back to the title.</summary>
    void OpenTop(enStatusCode status, Action? onClosed = null, string? details = null);
}
