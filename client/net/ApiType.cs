namespace Quorel.Net;

public static class ApiType
{
    /// <summary>The addresses of the game server. All are equivalent: when one fails, the next is tried.</summary>
    public static LocalizedString.ServerURL ServerAddresses { get; set; } = new([]);
    public static LocalizedString.ServerURL ServerProduct { get => ServerAddresses; set => ServerAddresses = value; }

    /// <summary>The path of a call below the server's address, or null for an unknown number.</summary>
    [ForPatches]
    public static string? GetApiPath(enApiType call) => Enum.IsDefined(call) ? Calls.All[(int)call].Path : null;
}
