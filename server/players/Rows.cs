namespace Quorel.Server.Players;

/// <summary>
/// Small steps on a player's tables. The order of rows doesn't matter here: they are sorted before they are kept.
/// </summary>
public static class Rows
{
    public static T Add<T>(ref T[]? table, T row)
    {
        table = [.. table ?? [], row];
        return row;
    }

    /// <summary>The row that fits, or a new one.</summary>
    public static T Get<T>(ref T[]? table, Func<T, bool> fits, Func<T> make) where T : class =>
        table?.FirstOrDefault(fits) ?? Add(ref table, make());

    /// <summary>Adds a row unless there is one like it; true when it is new.</summary>
    public static bool Ensure<T>(ref T[]? table, Func<T, bool> fits, Func<T> make)
    {
        if (table?.Any(fits) == true) return false;
        Add(ref table, make());
        return true;
    }

    public static void Remove<T>(ref T[]? table, Func<T, bool> fits) =>
        table = table?.Where(row => !fits(row)).ToArray();
}
