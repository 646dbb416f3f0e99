namespace Quorel.Net;

/// <summary>
/// Keeps calls that must reach the server, until it has answered them. They are stored with the settings, so that
/// nothing is lost when the game is closed.
/// </summary>
static class UndeliveredCalls
{
    const string KeyPrefix = "owed";

    public static List<(enApiType Call, byte[] Body)> GetCalls(string player)
    {
        var calls = new List<(enApiType, byte[])>();
        foreach (string line in ReadLines(player))
        {
            // A line that can't be read is skipped, so that the player can still enter the game.
            var body = new byte[line.Length];
            if (line.Split(' ') is [var name, var text] && Enum.TryParse(name, out enApiType call)
                && Convert.TryFromBase64String(text, body, out int length))
                calls.Add((call, body[..length]));
        }
        return calls;
    }

    /// <summary>Adds a call at the end, as the latest one.</summary>
    public static void Add(string player, enApiType call, byte[] body) =>
        WriteLines(player,
            [.. ReadLines(player).Where(line => line != FormatLine(call, body)), FormatLine(call, body)]);

    public static void Remove(string player, enApiType call, byte[] body) =>
        WriteLines(player, [.. ReadLines(player).Where(line => line != FormatLine(call, body))]);

    public static void Forget(string player) => WriteLines(player, []);

    static string FormatLine(enApiType call, byte[] body) => $"{call} {Convert.ToBase64String(body)}";

    static string[] ReadLines(string player) =>
        AppSaveDataManager.GetString(KeyPrefix + player, "").Split('\n', StringSplitOptions.RemoveEmptyEntries);

    static void WriteLines(string player, string[] lines)
    {
        // A setting can't hold more than this, so the oldest calls go.
        while (lines.Sum(static line => line.Length + 1) >= ushort.MaxValue) lines = lines[1..];
        if (lines.Length == 0) AppSaveDataManager.DeleteString(KeyPrefix + player);
        else AppSaveDataManager.SetString(KeyPrefix + player, string.Join('\n', lines));
        AppSaveDataManager.Save();
    }
}
