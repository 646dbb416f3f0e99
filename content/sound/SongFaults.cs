using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>Finds what can't be played in the text file of a song, with the line of each fault.</summary>
static partial class SongFaults
{
    static readonly string[] s_requiredHeadings = ["time", "tempo", "form", "chorus"];
    static readonly string[] s_commonLines = ["chords", "time", "tempo", "loud"];
    static readonly string[] s_partSettings = ["left", "right", "from", "early", "pedal", "who"];

    public static IEnumerable<string> Of(string name, IReadOnlyList<string> lines, Orchestra orchestra)
    {
        var heading = new Dictionary<string, string>();
        var players = new Dictionary<string, Instrument>();
        var sections = new HashSet<string>();
        bool hasChords = true;
        foreach (var (i, line) in lines.Index().Where(static one => one.Item is not ("" or ['#', ..])))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            string first = words.FirstOrDefault("");
            var faults = first.StartsWith('[') ? CheckSectionHead(line)
                : sections.Count > 0 ? CheckBars(first, words[1..])
                : first == "part" ? CheckPart(words[1..])
                : CheckHeading(first, words[1..]);
            foreach (string fault in faults) yield return $"{name}.txt:{i + 1}: {fault}";
        }
        foreach (string missing in s_requiredHeadings.Where(one => !heading.ContainsKey(one)))
            yield return $"{name}.txt: the heading lacks \"{missing}\"";
        if (!hasChords) yield return $"{name}.txt: the last section has no chords";
        foreach (string word in (string[])["form", "chorus", "loop"])
            foreach (string section in heading.GetValueOrDefault(word, "").Split(' ',
                StringSplitOptions.RemoveEmptyEntries))
                if (!sections.Contains(section)) yield return $"{name}.txt: {word}: there is no [{section}]";
                else if (!heading.GetValueOrDefault("form", "").Split(' ').Contains(section))
                    yield return $"{name}.txt: {word}: {section} isn't in the form";

        IEnumerable<string> CheckHeading(string word, string[] rest)
        {
            heading[word] = string.Join(' ', rest);
            if (word == "time" && !rest.All(Meter().IsMatch)) yield return "time is written as 3/4";
            if (word is "tempo" or "swing" or "loose" && !rest.All(IsNumber)) yield return $"{word} is a number";
        }

        IEnumerable<string> CheckPart(string[] words)
        {
            if (words is not [var player, var instrumentName, var level, .. var more] || !IsNumber(level)
                || more.Length % 2 != 0)
            {
                yield return "a part is a name, an instrument and a level: part tune accordion 0 left 15";
                yield break;
            }
            foreach (string odd in more.Chunk(2).Select(static pair => pair[0]).Except(s_partSettings))
                yield return $"no \"{odd}\" for a part; there are {string.Join(", ", s_partSettings)}";
            if (orchestra.Instruments.TryGetValue(instrumentName, out var instrument)) players[player] = instrument;
            else
                yield return $"no instrument \"{instrumentName}\"; there are "
                    + string.Join(", ", orchestra.Instruments.Keys);
        }

        IEnumerable<string> CheckSectionHead(string line)
        {
            if (!hasChords) yield return "the section before this has no chords";
            if (Score.SectionHead().Match(line) is not { Success: true } head)
            {
                yield return "a section begins with [Name], or [Name as Old up 2]";
                yield break;
            }
            string old = head.Groups["old"].Value;
            if (old != "" && !sections.Contains(old)) yield return $"there is no [{old}] before this";
            hasChords = old != "";
            sections.Add(head.Groups["name"].Value);
        }

        IEnumerable<string> CheckBars(string word, string[] rest)
        {
            hasChords |= word == "chords";
            if (!s_commonLines.Contains(word) && !players.ContainsKey(word.TrimEnd(':')))
                yield return $"no part \"{word}\"; there are {string.Join(", ", players.Keys)}";
            if (word is "tempo" or "loud" && !rest.All(IsNumber)) yield return $"{word} is numbers";
            if (word is "tempo" or "loud" or "time" || word.EndsWith(':')) yield break;
            var instrument = players.GetValueOrDefault(word);
            foreach (string sound in rest.Where(static one => one != "|" && !Times().IsMatch(one))
                .SelectMany(static one => one.Split(',')).Where(static one => one is not ("-" or ".")))
                if (word == "chords" ? !Chords.IsChord(sound)
                    : instrument?.Kit is { } kit ? !sound.Trim('!', '\'', '?').Split('+').All(kit.ContainsKey)
                    : instrument != null && !Sound().IsMatch(sound))
                    yield return word == "chords" ? $"no chord \"{sound}\""
                        : instrument?.Kit is { } letters
                            ? $"\"{sound}\" isn't played on this; there are {string.Join(", ", letters.Keys)}"
                        : $"no note \"{sound}\"; one is written as f#4";
        }
    }

    static bool IsNumber(string word) => double.TryParse(word, out _);

    [GeneratedRegex(@"^\d+/\d+$")] private static partial Regex Meter();
    [GeneratedRegex(@"^x\d+$")] private static partial Regex Times();

    /// <summary>Matches a whole chord, numbered tones of the chord, or notes.</summary>
    [GeneratedRegex(@"^~?([a-g][#b]?\d/)?(\*|(\d+|[a-g][#b]?\d)(\+(\d+|[a-g][#b]?\d))*)[!?'~]*$")]
    private static partial Regex Sound();
}
