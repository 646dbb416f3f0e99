using System.Text.RegularExpressions;
using Quorel.Content.Tool;
using Quorel.Engine.Text;

namespace Quorel.Content.Text;

/// <summary>Looks at all texts letter by letter.</summary>
public static partial class LetterChecks
{
    static readonly string[] s_folders = ["texts", "world", "stories", "staging", "pages", "sound"];

    public static IEnumerable<Check> All(string contentFolder) =>
    [
        // Quotes are typed straight and shown as opening and closing ones, so they must come in pairs.
        new("texts: quotes begin and end", () => Faults(contentFolder, HasPairedQuotes)),
        new("texts: every letter comes with the font", () => Faults(contentFolder, IsInFont)),
    ];

    static IEnumerable<string> Faults(string contentFolder, Func<string, bool> isValid) =>
        from folder in s_folders
        from file in Directory.EnumerateFiles(Path.Combine(contentFolder, folder),
            "*", SearchOption.AllDirectories).Order()
        from text in TextsOf(file)
        let shown = Typography.Typeset(text)
        where !isValid(shown)
        select $"{Path.GetRelativePath(contentFolder, file)}: {shown}";

    /// <summary>
    /// Whether the font has every letter of a text. The brackets of 《User》 are never drawn, because the player's name
    /// takes their place.
    /// </summary>
    static bool IsInFont(string text) => text.All(static letter =>
        letter is '《' or '》' || char.IsWhiteSpace(letter) || Font.Of(FontWeight.SemiBold).Has(letter));

    /// <summary>Returns the texts in a file: cells of tables and scripts, texts in JSON, paragraphs of pages.</summary>
    static IEnumerable<string> TextsOf(string file) => Path.GetExtension(file) switch
    {
        ".tsv" => File.ReadLines(file).SelectMany(static line => line.Split('\t'))
            .Where(static cell => !cell.StartsWith('{')).Select(static cell => cell.Replace("\\n", "\n")),
        ".txt" => File.ReadLines(file).Where(static line => !line.StartsWith('#'))
            .SelectMany(static line => BlanksPattern().Split(line)),
        ".json" => JsonTextPattern().Matches(File.ReadAllText(file))
            .Select(static text => Regex.Unescape(text.Groups[1].Value)),
        ".html" => ParagraphPattern().Split(File.ReadAllText(file))
            .Select(static text => TagPattern().Replace(text, "")),
        _ => [],
    };

    static bool HasPairedQuotes(string text)
    {
        // Opening and closing quotation marks must take turns.
        bool isQuotationOpen = false;
        foreach (char quote in text.Where(static letter => letter is '“' or '”'))
        {
            bool isOpeningQuote = quote == '“';
            if (isOpeningQuote == isQuotationOpen) return false;
            isQuotationOpen = isOpeningQuote;
        }
        return !isQuotationOpen;
    }

    [GeneratedRegex(" {2,}")] private static partial Regex BlanksPattern();
    [GeneratedRegex("\"((?:[^\"\\\\]|\\\\.)*)\"")] private static partial Regex JsonTextPattern();
    [GeneratedRegex("</(p|h[1-6]|li|td|th)>")] private static partial Regex ParagraphPattern();
    [GeneratedRegex("<[^>]*>")] private static partial Regex TagPattern();
}
