/*
 * Lists the checks of the written world, each a name with a function that returns its faults as
 * lines of text. The functions share one WorldSource and one WorldTexts, which are loaded when a
 * check first asks for them. Banned words, balloons and the room of texts are checked by the
 * methods here, the rest by other classes or by the faults gathered while loading.
 */
using System.Text.RegularExpressions;
using Quorel.Content.Tool;
using Quorel.Engine.Text;

namespace Quorel.Content.World;

/// <summary>
/// Looks the written world over: its tables, texts, rewards, cards, lessons, events, stories and draws.
/// </summary>
public static class WorldChecks
{
    public static IEnumerable<Check> All(string contentFolder)
    {
        // Listing the checks reads no file. Each Lazy loads once for all checks, and if loading
        // throws, it throws the same exception again for each check that asks.
        var world = new Lazy<WorldSource>(() => new(contentFolder));
        var texts = new Lazy<WorldTexts>(() => new(contentFolder));
        // Makes new TableChecks at each call, but all of them look at the same loaded world and
        // texts.
        TableChecks Tables() => new(world.Value, texts.Value, contentFolder);
        return
        [
            new("world: tables can be read", () => world.Value.Faults),
            new("world: rows stand in order, and once", () => Tables().CheckOrder()),
            new("world: ids and texts exist", () => Tables().CheckLinks()),
            new("world: every feature finds what it needs",
                () => Tables().CheckNeeded().Concat(Tables().CheckMissions())),
            new("world: banners, missions and things open screens", () => Tables().CheckScreens()),
            new("world: texts fit their room",
                () => texts.Value.Faults.Concat(CheckTextLengths(texts.Value, contentFolder))),
            new("world: what texts promise in numbers is so",
                () => FactChecks.All(world.Value, texts.Value, contentFolder)),
            new("world: what texts call by its name is called so", () => NameChecks.All(texts.Value, contentFolder)),
            new("world: what people say at home fits its balloon", () => CheckBalloons(world.Value)),
            new("world: banned words are no part of others", () => CheckBannedWords(world.Value, texts.Value)),
            new("world: rewards", () => RewardChecks.All(world.Value, Tables())),
            new("world: whatever costs something can be had, and whatever is given is of use",
                () => GoodsChecks.All(world.Value)),
            new("world: people, cards and skills", () => CardChecks.All(world.Value, texts.Value, contentFolder)),
            new("world: lessons, shows and plays",
                () => ActChecks.All(world.Value).Concat(ShowJobs.FindFaults(world.Value, contentFolder))),
            new("world: events", () => EventChecks.All(world.Value, contentFolder)),
            new("world: stories and draws", () => StoryChecks.All(world.Value)),
        ];
    }

    /// <summary>
    /// Finds texts in which a banned word is part of a longer one, such as "Rehearse", which would lose its end.
    /// </summary>
    static IEnumerable<string> CheckBannedWords(WorldSource world, WorldTexts texts)
    {
        // Escaped, so that a dot or bracket in a word stands for itself in the pattern.
        var bannedWords = world.Data.s_word!.Where(static row => row.is_harmless == 0)
            .Select(static row => Regex.Escape(row.word!));
        // At least one letter must come before the banned word, so neither the word alone nor a
        // longer word that begins with it is found. If "hear" were banned, "Rehearse" would match
        // as "Re", "hear" and "se", but "hearse" would not.
        var pattern = new Regex($@"\p{{L}}+({string.Join('|', bannedWords)})\p{{L}}*", RegexOptions.IgnoreCase);
        // Texts hold a line break as a backslash and an n. Left like that, the n would count as a
        // letter before the next word, and a banned word at the start of a line would be reported.
        return from category in texts.Categories
               from text in texts[category]
               from Match match in pattern.Matches(text.Value.Replace("\\n", "\n"))
               select $"{category} {text.Key}: \"{match}\" holds the banned word \"{match.Groups[1]}\"";
    }

    static IEnumerable<string> CheckBalloons(WorldSource world)
    {
        const float balloonWidth = 220;
        const float fontSize = 20;
        const int maxRows = 3;
        var layout = new TextLayout();
        foreach (var voice in world.Master.m_voice!)
        {
            // LineWidths is read right after this call, since the one layout serves all voices in
            // turn; it has one entry for each row of the wrapped text.
            layout.LayOut(voice.serif, Font.Of(FontWeight.SemiBold), fontSize, balloonWidth);
            if (layout.LineWidths.Length > maxRows)
                yield return $"m_voice {voice.voice_id}: {layout.LineWidths.Length} rows, not {maxRows}";
        }
    }

    static IEnumerable<string> CheckTextLengths(WorldTexts texts, string contentFolder)
    {
        // Keyed by category, so room.tsv may have only one row for each: ToDictionary throws on a
        // second one.
        var textLimitRows = new TableReader(Path.Combine(contentFolder, "world", "check")).ReadCells("room")
            .ToDictionary(row => row["texts"]);
        // Goes by the files in world/texts, so the categories of the other texts folder need no
        // row in room.tsv.
        foreach (var file in Directory.GetFiles(Path.Combine(contentFolder, "world", "texts"), "*.tsv"))
        {
            var category = Path.GetFileNameWithoutExtension(file);
            if (!textLimitRows.TryGetValue(category, out var textLimits))
            {
                yield return $"{category}: room.tsv doesn't say how much room it has";
                continue;
            }
            foreach (var (textNumber, text) in texts[category])
            {
                // Splits at the written backslash and n, not at a real line break. An empty text
                // still gives one line, of length 0, so Max below has something to look at.
                var lines = text.Split("\\n");
                if (lines.Length < int.Parse(textLimits["fewest_lines"])
                    || lines.Length > int.Parse(textLimits["most_lines"]))
                    yield return $"{category} {textNumber}: {lines.Length} lines, "
                        + $"not {textLimits["fewest_lines"]} to {textLimits["most_lines"]}";
                // Counts every char of the line, so spaces and placeholders such as "{0}" use up
                // room too.
                if (lines.Max(line => line.Length) > int.Parse(textLimits["letters"]))
                    yield return $"{category} {textNumber}: a line has more than {textLimits["letters"]} letters";
                if (text == "" && category != "D_LastName") yield return $"{category} {textNumber}: empty";
                // A brace must be followed by a single digit and the closing brace: "{0}" passes,
                // while "{name}", "{10}" and a lone "{" are reported.
                if (Regex.IsMatch(text, @"\{(?!\d\})"))
                    yield return $"{category} {textNumber}: a brace without its number";
            }
        }
    }
}
