namespace Quorel.Net;

/// <summary>What the publisher's account tells the game server. Null or empty values are not sent.</summary>
public interface IPlayerAccount
{
    string? Uid { get; }
    string? AccessToken { get; }

    /// <summary>The player's name with the publisher.</summary>
    string? Name { get; }
    string? Channel { get; }
    string? AppId { get; }

    /// <summary>Called when the shop's products are known.</summary>
    void InitializePurchasing();

    /// <summary>Logs the player out, until he logs in again on the title.</summary>
    void SdkLogout() { }
}
