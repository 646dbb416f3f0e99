using System.Text;

namespace Quorel.Engine.Text;

/// <summary>
/// Replaces signs of the keyboard by those of print: straight quotes by opening and closing ones, and a hyphen that
/// joins nothing by a dash.
/// </summary>
public static class Typography
{
    const string Opening = "([{<“‘\u00a0", Dashes = "–—/";

    /// <summary>Words without their beginning, as in 'tis: before them stands an apostrophe, no quote.</summary>
    static readonly string[] s_shortenedWords = ["tis", "twas", "em", "til", "cause", "cos", "course", "n"];

    /// <param name="previousLetter">The letter in front of the sign; 0 where a line begins.</param>
    /// <param name="followingText">The text behind the sign, without marks of colour at its beginning.</param>
    public static int Typeset(int sign, int previousLetter, ReadOnlySpan<char> followingText) =>
        sign switch
        {
            '"' => IsOpeningQuote(previousLetter, followingText) ? '“' : '”',
            '\'' => IsOpeningQuote(previousLetter, followingText) && !BeginsWithShortenedWord(followingText)
                ? '‘'
                : '’',
            '-' => previousLetter is 0 or ' ' && followingText is [] or [' ' or '\n', ..] ? '–' : '-',
            _ => sign,
        };

    /// <summary>Replaces the signs of a whole text that has no marks of colour.</summary>
    public static string Typeset(string text)
    {
        if (text.AsSpan().IndexOfAny('"', '\'', '-') < 0) return text;
        var typesetText = new StringBuilder(text);
        for (int i = 0; i < text.Length; i++)
        {
            bool isLineStart = i == 0 || text[i - 1] == '\n';
            typesetText[i] = (char)Typeset(text[i], isLineStart ? 0 : typesetText[i - 1], text.AsSpan(i + 1));
        }
        return typesetText.ToString();
    }

    static bool IsOpeningQuote(int previousLetter, ReadOnlySpan<char> followingText) =>
        previousLetter is 0 or ' ' || Opening.Contains((char)previousLetter)
        // After a dash, a quote may also end a speech that is cut short: "But I—"
        || Dashes.Contains((char)previousLetter) && followingText is [var nextLetter, ..]
            && char.IsLetterOrDigit(nextLetter);

    static bool BeginsWithShortenedWord(ReadOnlySpan<char> followingText)
    {
        if (followingText is [>= '0' and <= '9', ..]) return true;
        foreach (string word in s_shortenedWords)
            if (followingText.StartsWith(word, StringComparison.OrdinalIgnoreCase)
                && (followingText.Length == word.Length || !char.IsLetter(followingText[word.Length])))
                return true;
        return false;
    }
}
