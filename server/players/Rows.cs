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
    public static T GetOrAdd<T>(ref T[]? table, Func<T, bool> isSameRow, Func<T> createRow) where T : class =>
        table?.FirstOrDefault(isSameRow) ?? Add(ref table, createRow());

    /// <summary>Adds a row unless there is one like it; true when it is new.</summary>
    public static bool AddIfMissing<T>(ref T[]? table, Func<T, bool> isSameRow, Func<T> createRow)
    {
        if (table?.Any(isSameRow) == true) return false;
        Add(ref table, createRow());
        return true;
    }

    public static void Remove<T>(ref T[]? table, Func<T, bool> isRemoved) =>
        table = table?.Where(row => !isRemoved(row)).ToArray();
}
