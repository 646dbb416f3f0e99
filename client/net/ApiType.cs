namespace Quorel.Net;

public static class ApiType
{
    /// <summary>The lines of the game server.</summary>
    public static LocalizedString.ServerURL ServerProduct { get; set; } = new([]);

    /// <summary>Where the call is found below the server's address; null for a number that is no call.</summary>
    public static string? GetApiPath(enApiType call) => Enum.IsDefined(call) ? Calls.All[(int)call].Path : null;
}
