/*
 * Goes through a song's lines once, in order, and yields a message for each fault. CheckLine
 * passes a line on as a section head, a section's line, a part or a heading, depending on whether
 * a section has begun. The local functions share the headings, musicians and sections found so
 * far, so a musician or an inherited section must stand above the line that uses it. What needs
 * the whole song, such as the section names in the heading, is checked after the last line.
 */
using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>Finds what can't be played in the text file of a song, with the line of each fault.</summary>
static partial class SongFaults
{
    /// <summary>
    /// Score looks up form and chorus without a default, so reading them throws when they are
    /// absent; loop, swing and loose may be left out.
    /// </summary>
    static readonly string[] s_requiredHeadings = ["time", "tempo", "form", "chorus"];
    static readonly string[] s_commonLines = ["chords", "time", "tempo", "loud"];
    /// <summary>
    /// These are the names that Score.ReadMusician looks for; one added there must be added here
    /// too, or it is reported as unknown.
    /// </summary>
    static readonly string[] s_partSettings = ["left", "right", "from", "early", "pedal", "who"];

    public static IEnumerable<string> Of(string name, IReadOnlyList<string> lines, Orchestra orchestra)
    {
        var heading = new Dictionary<string, string>();
        var musicians = new Dictionary<string, Instrument>();
        var sections = new HashSet<string>();
        bool hasChords = true;
        // Index comes before Where so that i stays the place in the file despite skipped lines.
        // Score.Read skips the same lines.
        foreach (var (i, line) in lines.Index().Where(static entry => entry.Item is not ("" or ['#', ..])))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (string fault in CheckLine(line, words.FirstOrDefault(""), words))
                yield return $"{name}.txt:{i + 1}: {fault}";
        }
        foreach (string missingHeading in s_requiredHeadings.Where(required => !heading.ContainsKey(required)))
            yield return $"{name}.txt: the heading lacks \"{missingHeading}\"";
        // CheckSectionHead looks back at the section before it, so the last one, which no head
        // follows, is left for here.
        if (!hasChords) yield return $"{name}.txt: the last section has no chords";
        // An absent setting has no names to check, so loop stays optional. With the form "A B", a
        // loop to C is reported either because there is no [C] or because C isn't in the form.
        foreach (string setting in (string[])["form", Score.RefrainHeading, "loop"])
            foreach (string section in heading.GetValueOrDefault(setting, "").Split(' ',
                StringSplitOptions.RemoveEmptyEntries))
                if (!sections.Contains(section)) yield return $"{name}.txt: {setting}: there is no [{section}]";
                else if (!heading.GetValueOrDefault("form", "").Split(' ').Contains(section))
                    yield return $"{name}.txt: {setting}: {section} isn't in the form";

        IEnumerable<string> CheckLine(string line, string keyword, string[] words)
        {
            // The order counts: once a section exists, a line belongs to it even if its keyword is
            // part or swing, as in Score.Read.
            if (keyword.StartsWith('[')) return CheckSectionHead(line);
            if (sections.Count > 0) return CheckBars(keyword, words[1..]);
            return keyword == "part" ? CheckPart(words[1..]) : CheckHeading(keyword, words[1..]);
        }

        IEnumerable<string> CheckHeading(string keyword, string[] values)
        {
            heading[keyword] = string.Join(' ', values);
            if (keyword == "time" && !values.All(MeterPattern().IsMatch)) yield return "time is written as 3/4";
            // The names joined by "or" are one pattern, so the test for numbers applies to all
            // three.
            if (keyword is "tempo" or "swing" or Score.TimingSpreadHeading && !values.All(IsNumber))
                yield return $"{keyword} is a number";
        }

        IEnumerable<string> CheckPart(string[] words)
        {
            // Each setting is a name and a value.
            if (words is not [var musician, var instrumentName, var level, .. var settings] || !IsNumber(level)
                || settings.Length % 2 != 0)
            {
                yield return "a part is a name, an instrument and a level: part tune accordion 0 left 15";
                yield break;
            }
            foreach (string unknownSetting in settings.Chunk(2).Select(static pair => pair[0]).Except(s_partSettings))
                yield return $"no \"{unknownSetting}\" for a part; there are {string.Join(", ", s_partSettings)}";
            if (orchestra.Instruments.TryGetValue(instrumentName, out var instrument)) musicians[musician] = instrument;
            else
                yield return $"no instrument \"{instrumentName}\"; there are "
                    + string.Join(", ", orchestra.Instruments.Keys);
        }

        IEnumerable<string> CheckSectionHead(string line)
        {
            if (!hasChords) yield return "the section before this has no chords";
            if (Score.SectionHeadPattern().Match(line) is not { Success: true } head)
            {
                yield return "a section begins with [Name], or [Name as Old up 2]";
                yield break;
            }
            string originalName = head.Groups["old"].Value;
            if (originalName != "" && !sections.Contains(originalName))
                yield return $"there is no [{originalName}] before this";
            // A section made from another, such as [B as A up 2], starts with a copy of its lines,
            // chords included; any other must bring its own.
            hasChords = originalName != "";
            sections.Add(head.Groups["name"].Value);
        }

        IEnumerable<string> CheckBars(string lineName, string[] words)
        {
            hasChords |= lineName == "chords";
            if (!s_commonLines.Contains(lineName) && !musicians.ContainsKey(lineName.TrimEnd(':')))
                yield return $"no part \"{lineName}\"; there are {string.Join(", ", musicians.Keys)}";
            if (lineName is "tempo" or "loud" && !words.All(IsNumber)) yield return $"{lineName} is numbers";
            // Only sounds are checked from here on, and these lines, like a musician's line that
            // ends in a colon, aren't read as sounds.
            if (lineName is "tempo" or "loud" or "time" || lineName.EndsWith(':')) yield break;
            var instrument = musicians.GetValueOrDefault(lineName);
            // Bar lines, counts such as x2, and the signs - and . are left out: "c4,-,e4 x2 |"
            // leaves c4 and e4.
            foreach (string sound in words.Where(static word => word != "|" && !RepeatCountPattern().IsMatch(word))
                .SelectMany(static word => word.Split(',')).Where(static sound => sound is not ("-" or ".")))
                if (FindFault(sound, lineName, instrument) is { } fault) yield return fault;
        }
    }

    /// <summary>Returns what is wrong with a chord, a drum or a note; null when all is well.</summary>
    static string? FindFault(string sound, string lineName, Instrument? instrument)
    {
        if (lineName == "chords") return Chords.IsChord(sound) ? null : $"no chord \"{sound}\"";
        // The marks of loud, short and soft strokes don't belong to the names of the drums.
        if (instrument?.Drums is { } drums)
            return sound.Trim('!', '\'', '?').Split('+').All(drums.ContainsKey)
                ? null
                : $"\"{sound}\" isn't played on this; there are {string.Join(", ", drums.Keys)}";
        // Without an instrument the musician is unknown, which CheckBars has already reported for
        // the line, so its notes pass here.
        bool isNote = instrument == null || SoundPattern().IsMatch(sound);
        return isNote ? null : $"no note \"{sound}\"; one is written as f#4";
    }

    static bool IsNumber(string word) => double.TryParse(word, out _);

    [GeneratedRegex(@"^\d+/\d+$")] private static partial Regex MeterPattern();
    [GeneratedRegex(@"^x\d+$")] private static partial Regex RepeatCountPattern();

    /// <summary>Matches a whole chord, numbered tones of the chord, or notes.</summary>
    [GeneratedRegex(@"^~?([a-g][#b]?\d/)?(\*|(\d+|[a-g][#b]?\d)(\+(\d+|[a-g][#b]?\d))*)[!?'~]*$")]
    private static partial Regex SoundPattern();
}
