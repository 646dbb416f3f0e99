using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorel.Content.Staging;

/// <summary>
/// A scene, read from a text file as README.md describes it. What is wrong with the file is in <see cref="Faults"/>,
/// and the rest can be used all the same.
/// </summary>
public sealed partial class StagedScene
{
    /// <summary>The end of a spot's name in the line that tells where it is in upright windows.</summary>
    const string UprightSuffix = ".upright";

    /// <summary>The functions that read the lines before the first part, by the first word of a line.</summary>
    Dictionary<string, Action<string[]>> HeadingWords => field ??= new()
    {
        ["title"] = static _ => { },
        ["kind"] = static _ => { },
        ["place"] = cells => ReadPlace(cells[0]),
        ["music"] = cells => ReadSong(cells[0]),
        // These two are only checked here.
        ["clock"] = cells => CheckNumber(cells[0]),
        ["upright"] = cells => CheckNumber(cells[0]),
        ["roles"] = cells => Roles = cells[0].Split(' '),
        ["group"] = cells => m_groups[cells[0]] = cells[1].Split(' '),
        ["row"] = cells =>
            m_rows[cells[0]] = new(Y: ParseNumber(cells[1]), Size: ParseNumber(cells[2]), CoveredBy: cells[3]),
        ["spot"] = cells => ReadSpot(cells[0], ParseNumbers(cells[1], minCount: 3)),
        ["thing"] = cells => ReadThing(string.Join("  ", cells).TrimEnd()),
        ["rig"] = cells => Rigs[cells[0]] = new(States: cells[1].Split(' '), Role: cells[2]),
        ["other"] = cells => ReadOffstageVoice(cells[0], ParseNumbers(cells[1], minCount: 2)),
    };

    /// <summary>A part of a scene. It begins and ends at seconds of the scene.</summary>
    /// <param name="Names">All names of the part, because parts that are alike are written only once.</param>
    /// <param name="RepeatedPart">The part from which people without anything to do take their acts; null for the
    /// first.</param>
    public sealed record Part(string[] Names, double StartTime, double EndTime, string? RepeatedPart);

    /// <param name="Role">The role whose figure has the machinery, or an empty text if the stage has it.</param>
    public sealed record Rig(string[] States, string Role);

    public sealed record Row(double Y, double Size, string CoveredBy);

    /// <summary>The name of the front row, in which all stage marks lie that name no row.</summary>
    const string FrontRow = "";
    readonly SceneVocabulary m_vocabulary;
    readonly Dictionary<string, Row> m_rows = new()
    {
        [FrontRow] = new(Y: -284, Size: .62, CoveredBy: ""), ["b"] = new(Y: -240, Size: .54, CoveredBy: ""),
        ["d"] = new(Y: -206, Size: .46, CoveredBy: "")
    };
    readonly Dictionary<string, string[]> m_groups = [];
    readonly Dictionary<string, Spot> m_places = [];
    readonly string m_file;
    double m_beatSeconds = 1;

    /// <summary>The second at which the part ends that is being read.</summary>
    double m_partEnd;
    string m_placeSvg = "";
    string? m_includedFile;
    int m_lineNumber;

    public StagedScene(SceneVocabulary vocabulary, string file)
    {
        m_vocabulary = vocabulary;
        m_file = Path.GetRelativePath(vocabulary.Folder, file);
        Name = Path.GetFileNameWithoutExtension(file);
        Kind = SceneKind.Of(Folder, Name);
        Read(File.ReadLines(file));
        if (Kind.TakesBows && Faults.Count == 0) TakeBows();
        if (!Kind.PlaysPartsInOrder) FillIdleRoles();
        if (Kind.WearsCardboardCostumes) PutOnCardboardCostumes();
        if (Kind.TakesBows && Faults.Count == 0) AddNames();
    }

    void Read(IEnumerable<string> lines)
    {
        double lineTime = 0, partBegin = 0;
        foreach (string line in lines)
        {
            m_lineNumber++;
            if (line.Length == 0 || line[0] is ' ' or '#') continue;
            string firstWord = line.Split(' ')[0];
            // The empty cells at the end stand for all that the line leaves out.
            string[] cells = [.. GapPattern().Split(line[firstWord.Length..].Trim()), "", "", ""];
            if (PartHeadPattern().Match(line) is { Success: true } partHead)
            {
                if (Parts.Count == 0) foreach (var (who, spot) in m_places) StartSpots[who] = spot;
                lineTime = partBegin = m_partEnd;
                var (namesGroup, repeatedPart) = (partHead.Groups["names"], partHead.Groups["repeatedPart"]);
                m_partEnd = Math.Round(partBegin + ParseNumber(partHead.Groups["beats"].Value) * m_beatSeconds, 3);
                Parts.Add(new(namesGroup.Value.Split(", "), partBegin, m_partEnd,
                    repeatedPart.Success ? repeatedPart.Value : null));
                foreach (string role in Roles) if (Spots.TryGetValue(role, out var ownSpot)) m_places[role] = ownSpot;
            }
            else if (line[0] == '[') AddFault("a part begins with [NAME: LENGTH]");
            else if (Parts.Count == 0)
            {
                Headings[firstWord] = cells[0];
                if (HeadingWords.TryGetValue(firstWord, out var readHeading)) readHeading(cells);
                else AddUnknownFault("heading", firstWord, HeadingWords.Keys);
            }
            else
            {
                const string sameTime = "."; // as in the line above
                if (firstWord != sameTime)
                {
                    double previousTime = lineTime;
                    lineTime = Math.Round(partBegin + ParseNumber(firstWord) * m_beatSeconds, 3);
                    if (lineTime < previousTime) AddFault("goes back in time");
                    if (lineTime > m_partEnd) AddFault("comes after the end of its part");
                }
                const string noCommand = "."; // somebody only speaks
                var (who, command, text) = (cells[0], cells[1] == noCommand ? "" : cells[1], cells[2]);
                if (StageWords.TryGetValue(who, out var readStageLine))
                    readStageLine(new(lineTime, who, command, text));
                else ReadActing(lineTime, who, command, text);
            }
        }
    }

    /// <summary>Reads all scenes of the content.</summary>
    public static IEnumerable<StagedScene> All(SceneVocabulary vocabulary) =>
        All(vocabulary, Path.Combine(vocabulary.Folder, "staging"));

    /// <summary>
    /// Reads all scenes of a folder. The game asks for parts by their names alone, so two scenes with a part of the
    /// same name are a fault.
    /// </summary>
    public static IEnumerable<StagedScene> All(SceneVocabulary vocabulary, string folder)
    {
        var filesBySequence = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (string file in Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal))
        {
            if (!File.ReadLines(file).Any(static line => line.StartsWith("title ", StringComparison.Ordinal))) continue;
            var scene = new StagedScene(vocabulary, file);
            if (scene.Faults.Count == 0)
                foreach (var sequence in SequenceList.Of(scene))
                    if (!filesBySequence.TryAdd(sequence.Path, scene.m_file))
                        scene.Faults.Add($"{scene.m_file}: a part of {filesBySequence[sequence.Path]} is called"
                            + $" {sequence.Parts[^1].Part.Names[0]}, too");
            yield return scene;
        }
    }

    public string Name { get; }

    /// <summary>The name of the scene's folder: "plays" for plays/play-1.txt.</summary>
    public string Folder => Path.GetFileName(Path.GetDirectoryName(m_file))!;
    public SceneKind Kind { get; }
    public List<string> Faults { get; } = [];
    public Dictionary<string, string> Headings { get; } = [];
    public List<Part> Parts { get; } = [];
    public List<StageCue> Cues { get; } = [];
    public string[] Roles { get; private set; } = [];
    public Dictionary<string, Thing> Things { get; } = [];
    public Dictionary<string, Rig> Rigs { get; } = [];
    public Dictionary<string, Spot> OffstageVoices { get; } = [];
    public Dictionary<string, Spot> Spots { get; } = [];

    /// <summary>
    /// The own spots of people in upright windows, if they differ from those in other windows. From there, people go as
    /// far as in other windows.
    /// </summary>
    public Dictionary<string, Spot> UprightOwnSpots { get; } = [];

    /// <summary>The direction in which each person faces on the own spot, in radians: "+40" leads there.</summary>
    public Dictionary<string, double> FacingAngles { get; } = [];

    /// <summary>Where people and things are before the first part.</summary>
    public Dictionary<string, Spot> StartSpots { get; } = [];
    public string Place => Headings.GetValueOrDefault("place", "");

    /// <summary>How much closer to the middle people stand in upright windows, so that all are large.</summary>
    public float UprightXScale => Headings.TryGetValue("upright", out string? scale) ? (float)ParseNumber(scale) : 1;

    /// <summary>The file in which the place is drawn, or null.</summary>
    public string? PlaceFile { get; private set; }

    /// <summary>Whether the place is one that the whole game shows, with all its layers.</summary>
    public bool HasScenery => Path.GetFileName(Path.GetDirectoryName(PlaceFile)) == "scenes";
    public double Seconds => m_partEnd;

    void AddFault(string text)
    {
        string fault = $"{m_includedFile ?? m_file}:{m_lineNumber}: {text}";
        // A line for several roles is read once for each, and may bring the same fault each time.
        if (!Faults.Contains(fault)) Faults.Add(fault);
    }

    void AddUnknownFault(string what, string word, IEnumerable<string> knownWords) =>
        AddFault($"no {what} \"{word}\"; there are {string.Join(", ", knownWords)}");
    void AddCue(StageCue cue) =>
        Cues.Add(cue with
        {
            Time = Math.Round(cue.Time, 3),
            Duration = Math.Round(cue.Duration, 3),
            PartIndex = Parts.Count - 1
        });

    void ReadPlace(string name)
    {
        // Some places are drawn beside the scene that needs them.
        string[] folders = ["art/scenes", $"staging/{Folder}"];
        string[] drawings = [.. folders.Select(folder => Path.Combine(m_vocabulary.Folder, folder))
            .Where(Directory.Exists).SelectMany(static folder => Directory.GetFiles(folder, "*.svg")).Order()];
        PlaceFile = Array.Find(drawings, file => Path.GetFileNameWithoutExtension(file) == name);
        if (PlaceFile != null) m_placeSvg = File.ReadAllText(PlaceFile);
        else AddUnknownFault("place", name, drawings.Select(static file => Path.GetFileNameWithoutExtension(file)));
    }

    void ReadSong(string name)
    {
        if (m_vocabulary.Songs.ContainsKey(name)) m_beatSeconds = m_vocabulary.GetBeatSeconds(name);
        else AddUnknownFault("song", name, m_vocabulary.Songs.Keys);
    }

    void ReadSpot(string name, double[] numbers)
    {
        var spot = new Spot(numbers[0], numbers[1], numbers[2]);
        if (name.EndsWith(UprightSuffix, StringComparison.Ordinal))
        {
            name = name[..^UprightSuffix.Length];
            if (!Spots.TryGetValue(name, out var usualSpot)) AddUnknownFault("spot", name, Spots.Keys);
            else if (Roles.Contains(name)) UprightOwnSpots[name] = spot;
            else Spots[name] = m_places[name] = usualSpot with { Upright = spot };
            return;
        }
        Spots[name] = m_places[name] = spot;
        double towardsMiddle = spot.X > 0 ? 180 : 0;
        double facingDegrees = numbers.Length > 3 ? numbers[3] : towardsMiddle;
        FacingAngles[name] = facingDegrees * Math.PI / 180;
    }

    void ReadOffstageVoice(string name, double[] position) =>
        OffstageVoices[name] = m_places[name] = new(position[0], position[1], Size: 1);

    /// <summary>
    /// Returns the place that a word stands for: a mark with its row, a wing, a distance from the own spot, or the
    /// place of a person or thing.
    /// </summary>
    Spot FindPlace(string who, string placeText)
    {
        if (MarkPattern().Match(placeText) is { Success: true } mark
            && m_rows.TryGetValue(mark.Groups["row"].Value, out var row))
            return new(Spot.XOfStageMark(ParseNumber(mark.Groups["number"].Value)), row.Y, row.Size, row.CoveredBy);
        var front = m_rows[FrontRow];
        if (placeText is "left" or "right")
        {
            double wingX = placeText == "left" ? -Spot.WingDistance : Spot.WingDistance;
            return new(wingX, front.Y, front.Size, front.CoveredBy);
        }
        string firstRole = Roles.FirstOrDefault("");
        var ownSpot = Spots.GetValueOrDefault(who) ?? Spots.GetValueOrDefault(firstRole);
        const string ownSpotWord = "home", exampleOfOffset = "+40";
        if (ownSpot != null)
        {
            if (placeText == ownSpotWord) return ownSpot;
            if (OwnSpotOffsetPattern().Match(placeText) is { Success: true } offset)
            {
                double facingAngle = FacingAngles.TryGetValue(who, out double ownAngle)
                    ? ownAngle
                    : FacingAngles.GetValueOrDefault(firstRole);
                double distance = ParseNumber(offset.Groups["distance"].Value) * ownSpot.Size,
                    heightAboveOwnSpot =
                        offset.Groups["rise"] is { Success: true } riseText ? ParseNumber(riseText.Value) : 0;
                return ownSpot.Beside(distance * Math.Cos(facingAngle),
                    distance * Math.Sin(facingAngle) + heightAboveOwnSpot * ownSpot.Size);
            }
        }
        if (m_places.TryGetValue(placeText, out var place)) return place;
        AddUnknownFault("place", placeText,
            [.. m_rows.Keys.Select(static row => Spot.MiddleMark + row), "left", "right",
                .. Spots.Count > 0 ? new[] { ownSpotWord, exampleOfOffset } : [], .. m_places.Keys]);
        return new(0, front.Y, front.Size); // the middle of the stage
    }

    /// <summary>
    /// Lets people who have nothing to do in a part act as in the part that the file names beside it, or else as in the
    /// first part.
    /// </summary>
    void FillIdleRoles()
    {
        for (int i = 0; i < Parts.Count; i++)
        {
            var part = Parts[i];
            int namedIndex = part.RepeatedPart == null
                ? -1
                : Parts.FindIndex(other => other.Names.Contains(part.RepeatedPart));
            int repeatedIndex = Math.Max(0, namedIndex);
            if (repeatedIndex == i) continue;
            var repeatedPart = Parts[repeatedIndex];
            var busyRoles = Cues.Where(cue => cue.PartIndex == i && cue.Action != "says").Select(static cue => cue.Who)
                .ToHashSet();
            Cues.AddRange(Cues
                .Where(cue => cue.PartIndex == repeatedIndex && Roles.Contains(cue.Who) && !busyRoles.Contains(cue.Who)
                    && cue.Action is not ("says" or "shows icon")
                    && cue.Time - repeatedPart.StartTime < part.EndTime - part.StartTime)
                .Select(cue => cue with { Time = cue.Time - repeatedPart.StartTime + part.StartTime, PartIndex = i })
                .ToList());
        }
    }

    double ParseNumber(string text)
    {
        if (double.TryParse(text, CultureInfo.InvariantCulture, out double number)) return number;
        AddFault(text == "" ? "a number is missing" : $"\"{text}\" is no number");
        return 1; // any number will do, as a scene with faults isn't packed
    }

    /// <summary>Notes a fault if a text is no number.</summary>
    void CheckNumber(string text) => ParseNumber(text);

    /// <summary>Reads numbers with blanks or commas between them.</summary>
    double[] ParseNumbers(string text, int minCount)
    {
        string[] words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        return [.. words.Concat(Enumerable.Repeat("", Math.Max(0, minCount - words.Length))).Select(ParseNumber)];
    }

    [GeneratedRegex(@"^\[(?<names>.+?)(?: beside (?<repeatedPart>\S+))?: (?<beats>[\d.]+)(?: judge)?\]$")]
    private static partial Regex PartHeadPattern();

    [GeneratedRegex(@"\s{2,}")]
    private static partial Regex GapPattern();

    [GeneratedRegex(@"^(?<number>\d+(?:\.\d+)?)(?<row>[a-z]?)$")]
    private static partial Regex MarkPattern();

    [GeneratedRegex(@"^(?<distance>[+-]\d+)(?:,(?<rise>-?\d+))?$")]
    private static partial Regex OwnSpotOffsetPattern();
}
