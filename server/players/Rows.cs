namespace Quorel.Server.Players;

/// <summary>
/// Adds, finds and removes rows of a player's tables. Their order doesn't matter: tables are sorted when saved.
/// </summary>
public static class Rows
{
    public static T Add<T>(ref T[]? table, T row)
    {
        table = [.. table ?? [], row];
        return row;
    }

    /// <summary>Gives the row that fits, or adds a new one.</summary>
    public static T GetOrAdd<T>(ref T[]? table, Func<T, bool> fits, Func<T> make) where T : class =>
        table?.FirstOrDefault(fits) ?? Add(ref table, make());

    /// <summary>Adds a row unless there is one like it; true when it is new.</summary>
    public static bool AddIfMissing<T>(ref T[]? table, Func<T, bool> fits, Func<T> make)
    {
        if (table?.Any(fits) == true) return false;
        Add(ref table, make());
        return true;
    }

    public static void Remove<T>(ref T[]? table, Func<T, bool> fits) =>
        table = table?.Where(row => !fits(row)).ToArray();
}
