namespace Quorel.Ui.Chrome;

/// <summary>Shows numbers with digit sprites, of which the first one is for the units.</summary>
public static class Digits
{
    static readonly Dictionary<string, string[]> s_names = [];

    /// <summary>
    /// Shows the number and hides the places it doesn't need. A number with more digits than there are places shows
    /// nines.
    /// </summary>
    /// <returns>Whether the count of visible digits has changed.</returns>
    public static bool Show(ReadOnlySpan<Sprite> places, long value, string family)
    {
        if (!s_names.TryGetValue(family, out var names)) s_names[family] = names = NamesOf(family);
        bool changed = false, first = true;
        long rest = Math.Max(value, 0);
        if (rest >= Math.Pow(10, places.Length)) rest = (long)Math.Pow(10, places.Length) - 1;
        foreach (var place in places)
        {
            bool shown = first || rest > 0;
            if (place.Object.Active != shown) (place.Object.Active, changed) = (shown, true);
            if (shown) place.Name = names[rest % 10];
            (first, rest) = (false, rest / 10);
        }
        return changed;
    }

    static string[] NamesOf(string family) => [.. Enumerable.Range(0, 10).Select(digit => $"{family}_{digit}")];
}
