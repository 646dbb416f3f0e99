namespace Quorel.Ui.Chrome;

/// <summary>Shows numbers with digit sprites, of which the first one is for the units.</summary>
public static class Digits
{
    static readonly Dictionary<string, string[]> s_spriteNames = [];

    /// <summary>
    /// Shows the number and hides the places it doesn't need. A number with more digits than there are places shows
    /// nines.
    /// </summary>
    /// <returns>Whether the count of visible digits has changed.</returns>
    public static bool Show(ReadOnlySpan<Sprite> digitSprites, long value, string spritePrefix)
    {
        if (!s_spriteNames.TryGetValue(spritePrefix, out var names))
            s_spriteNames[spritePrefix] = names = CreateSpriteNames(spritePrefix);
        bool hasChanged = false, isOnesDigit = true;
        double valueLimit = Math.Pow(10, digitSprites.Length);
        long remaining = Math.Max(value, 0);
        if (remaining >= valueLimit) remaining = (long)valueLimit - 1;
        foreach (var digit in digitSprites)
        {
            bool isShown = isOnesDigit || remaining > 0;
            hasChanged |= digit.Object.Active != isShown;
            digit.Object.Active = isShown;
            if (isShown) digit.Name = names[remaining % 10];
            isOnesDigit = false;
            remaining /= 10;
        }
        return hasChanged;
    }

    static string[] CreateSpriteNames(string spritePrefix) =>
        [.. Enumerable.Range(0, 10).Select(digit => $"{spritePrefix}_{digit}")];
}
