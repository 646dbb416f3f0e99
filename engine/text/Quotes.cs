using System.Text;

namespace Quorel.Engine.Text;

/// <summary>
/// Whoever types has only straight quotes at hand. Shown are curly ones, which know where a quote begins and ends.
/// </summary>
public static class Quotes
{
    const string Opening = "([{<“‘\u00a0", Dashes = "–—/";

    /// <summary>Words that have lost their beginning, before which stands no quote.</summary>
    static readonly string[] s_short = ["tis", "twas", "em", "til", "cause", "cos", "course", "n"];

    /// <param name="before">The letter in front of the sign; 0 where a line begins.</param>
    /// <param name="after">What follows it, without marks of colour at its beginning.</param>
    public static int Curl(int sign, int before, ReadOnlySpan<char> after) =>
        sign switch
        {
            '"' => Begins(before, after) ? '“' : '”',
            '\'' => Begins(before, after) && !IsShort(after) ? '‘' : '’',
            _ => sign,
        };

    /// <summary>All of a text, without marks of colour.</summary>
    public static string Curl(string text)
    {
        if (text.AsSpan().IndexOfAny('"', '\'') < 0) return text;
        var curled = new StringBuilder(text);
        for (int i = 0; i < text.Length; i++)
            curled[i] = (char)Curl(text[i], i > 0 && text[i - 1] != '\n' ? curled[i - 1] : 0, text.AsSpan(i + 1));
        return curled.ToString();
    }

    static bool Begins(int before, ReadOnlySpan<char> after) =>
        before is 0 or ' ' || Opening.Contains((char)before)
        // Somebody may be cut short: "But I—"
        || (Dashes.Contains((char)before) && after is [var next, ..] && char.IsLetterOrDigit(next));

    static bool IsShort(ReadOnlySpan<char> after)
    {
        if (after is [>= '0' and <= '9', ..]) return true;
        foreach (string word in s_short)
            if (after.StartsWith(word, StringComparison.OrdinalIgnoreCase)
                && (after.Length == word.Length || !char.IsLetter(after[word.Length])))
                return true;
        return false;
    }
}
