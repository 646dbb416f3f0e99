namespace Quorel.Net;

/// <summary>What the player sees of the calls.</summary>
public interface INetworkScreens
{
    /// <summary>The overlay that holds the touches while a call runs.</summary>
    bool IsConnecting { get; }
    void SetConnecting(bool on);

    /// <summary>Shows that the server is closed.</summary>
    void SetUnavailable(bool on);

    /// <summary>An error after which the player tries again.</summary>
    /// <param name="top">Runs when he would rather go back to the title. Null while there is no such choice.</param>
    void OpenRetry(enStatusCode status, Action retry, Action? top);

    /// <summary>An error with one way on: back to the title.</summary>
    void OpenTop(enStatusCode status, Action? closed = null, string? extra = null);
}
