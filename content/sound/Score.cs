using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>One musician or singer of a song.</summary>
/// <param name="Pan">The musician's place, from -100, left, to 100, right.</param>
/// <param name="LowestPitch">The lowest note for chords and degrees.</param>
/// <param name="EarlyMilliseconds">How early the musician is, in milliseconds.</param>
/// <param name="UsesPedal">Whether notes ring until the chord changes.</param>
/// <param name="Singers">The singers of a choir.</param>
sealed record Musician(string Name, string Instrument, double Level, double Pan, int LowestPitch,
    double EarlyMilliseconds, bool UsesPedal, string[] Singers);

/// <summary>A section of a song: a line for each musician and setting, and the semitones to add to notes.</summary>
sealed record Section(Dictionary<string, string> Lines, int Transposition)
{
    public string GetLine(string name, string defaultLine) => Lines.GetValueOrDefault(name, defaultLine);
}

/// <summary>A song as its text file has it: a heading, musicians and sections.</summary>
sealed partial class Score
{
    /// <summary>The heading that names the section with the refrain, which is played as a preview.</summary>
    public const string RefrainHeading = "chorus";

    /// <summary>The heading that tells by how many milliseconds notes stray from their beat.</summary>
    public const string TimingSpreadHeading = "loose";

    readonly Dictionary<string, string> m_heading = [];

    public List<Musician> Musicians { get; } = [];
    public Dictionary<string, Section> Sections { get; } = [];
    public string[] SectionNames => m_heading["form"].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The section to which background music goes back; null for a piece that ends.</summary>
    public string? LoopSection => m_heading.GetValueOrDefault("loop");
    public string RefrainSection => m_heading[RefrainHeading];

    /// <summary>The length of the first of two eighths: 1 is half of their quarter, 2 would be all of it.</summary>
    public double Swing => double.Parse(m_heading.GetValueOrDefault("swing", "50")) / 50;

    /// <summary>By how many milliseconds notes stray from their beat.</summary>
    public double TimingSpreadMilliseconds => double.Parse(m_heading.GetValueOrDefault(TimingSpreadHeading, "18"));
    public string GetHeading(string name) => m_heading[name];

    /// <summary>Changes the tempo and the order of sections, and lets the song end instead of looping.</summary>
    public Score Arrange(double tempo, string[] sectionNames)
    {
        m_heading["tempo"] = $"{tempo}";
        m_heading["form"] = string.Join(' ', sectionNames);
        m_heading[RefrainHeading] = sectionNames[0]; // the refrain may be left out
        m_heading.Remove("loop");
        return this;
    }

    /// <summary>Reduces the song to some sections, each in its own tempo, and lets it end instead of looping.</summary>
    /// <param name="sectionsAndTempi">The names of the sections with their tempi, such as "Back:90 Tag:120".</param>
    public Score KeepOnlySections(string sectionsAndTempi)
    {
        foreach (string sectionAndTempo in sectionsAndTempi.Split(' '))
        {
            string[] words = sectionAndTempo.Split(':');
            var section = Sections[words[0]];
            Sections[sectionAndTempo] = section with { Lines = new(section.Lines) { ["tempo"] = words[1] } };
        }
        m_heading["form"] = sectionsAndTempi;
        m_heading[RefrainHeading] = SectionNames[0]; // the refrain may be left out
        m_heading.Remove("loop");
        return this;
    }

    public static Score Read(IEnumerable<string> lines)
    {
        var score = new Score();
        Section? section = null;
        var writtenKeywords = new HashSet<string>();
        foreach (var line in lines)
        {
            if (line.Length == 0 || line[0] == '#') continue;
            int blank = line.IndexOf(' ');
            var (keyword, content) = blank < 0 ? (line, "") : (line[..blank], line[(blank + 1)..].Trim());
            if (SectionHeadPattern().Match(line) is { Success: true } head)
            {
                var inheritedLines = head.Groups["old"] is { Success: true } name
                    ? score.Sections[name.Value].Lines
                    : [];
                section = new(new(inheritedLines), head.Groups["up"] is { Success: true } up ? int.Parse(up.Value) : 0);
                score.Sections[head.Groups["name"].Value] = section;
                writtenKeywords.Clear();
            }
            else if (section != null)
                section.Lines[keyword] = writtenKeywords.Add(keyword) ? content
                    : section.Lines[keyword] + " | " + content;
            else if (keyword == "part")
                score.Musicians.Add(ReadMusician(content.Split(' ', StringSplitOptions.RemoveEmptyEntries)));
            else score.m_heading[keyword] = content;
        }
        return score;
    }

    static Musician ReadMusician(string[] words)
    {
        var settings = words.Skip(3).Chunk(2).ToDictionary(pair => pair[0], pair => pair[1]);
        double ParseSetting(string name) => double.Parse(settings.GetValueOrDefault(name, "0"));
        int lowestPitch = Chords.ParsePitch(settings.GetValueOrDefault("from", "c3"));
        string[] singers = settings.TryGetValue("who", out var names) ? names.Split(',') : [];
        return new(Name: words[0], Instrument: words[1], Level: double.Parse(words[2]),
            Pan: ParseSetting("right") - ParseSetting("left"), lowestPitch, ParseSetting("early"),
            UsesPedal: settings.ContainsKey("pedal"), singers);
    }

    [GeneratedRegex(@"^\[(?<name>\S+?)(?: as (?<old>\S+?))?(?: up (?<up>-?\d+))?\]")]
    public static partial Regex SectionHeadPattern();
}
