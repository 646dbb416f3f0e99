using System.Text.RegularExpressions;

namespace Quorel.Content.World;

/// <summary>
/// Checks that every name in a sentence is that of a button, a page, a thing or a person. After a renaming it finds the
/// texts that still use the old name.
/// </summary>
static partial class NameChecks
{
    /// <summary>Words that begin with a large letter within a sentence, but name nothing in the game.</summary>
    static readonly string[] s_knownNames =
        ["I", "Keeper", "Monday", "Friday", "April", "MB", "Retry", "Pumphrey", "Old Landing Stage"];

    public static IEnumerable<string> All(WorldTexts texts, string contentFolder)
    {
        HashSet<string> names =
        [
            .. s_knownNames,
            .. texts.Categories.SelectMany(category => texts[category].Values)
                .SelectMany(static text => text.Split("\\n")).Select(static line => line.Trim(' ', '.')),
            .. FactChecks.FindPages(contentFolder)
                .SelectMany(static page => HeadingPattern().Matches(File.ReadAllText(page)))
                .Select(static heading => heading.Groups[1].Value),
        ];
        return from sentence in FactChecks.Sentences(texts, contentFolder)
               let text = sentence.Replace("\\n", " ")
               from Match name in NamePattern().Matches(text)
               where !IsKnownName(name.Value, text[name.Index..])
               select $"\"{sentence}\": nothing is called {name}";

        // Besides the known names themselves, texts may have several of them side by side ("SSR Zigg"), their plurals
        // ("Pebblos"), and names without their first or last words.
        bool IsKnownName(string name, string textFromName) =>
            names.Contains(name) || name.Split(' ').All(word => names.Contains(word.TrimEnd('s')))
                || names.Any(knownName => knownName.EndsWith(" " + name, StringComparison.Ordinal)
                    || knownName.StartsWith(name + " ", StringComparison.Ordinal)
                    && textFromName.StartsWith(knownName, StringComparison.Ordinal));
    }

    /// <summary>Finds words with large letters within a sentence: "Not on Board" in "under Not on Board".</summary>
    [GeneratedRegex(@"(?<=[\p{Ll},;] )\p{Lu}[\w-]*(?: (?:(?:of|for|the|at|on|to) )?\p{Lu}[\w-]*)*")]
    private static partial Regex NamePattern();

    [GeneratedRegex("<(?:h1|h2|a)[^>]*>(.*?)</")] private static partial Regex HeadingPattern();
}
