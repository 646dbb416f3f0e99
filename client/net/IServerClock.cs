namespace Quorel.Net;

/// <summary>The game's clock, which the server sets with every answer, and the stamina that it counts.</summary>
public interface IServerClock
{
    DateTime Date { get; }

    /// <summary>The server asks for a name: this player is not registered yet.</summary>
    bool IsRequiredPlayerInfo { get; set; }

    /// <param name="date">As the server writes it.</param>
    void SaveServerTime(string date);

    /// <summary>The server doesn't know this player on this device any more: what belonged to the account is reset.</summary>
    void SuccessHandover();

    /// <summary>Plans the notification of full stamina anew.</summary>
    void LocalPush_lp();
}
