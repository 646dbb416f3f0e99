using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Content.Pictures;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Engine.Widgets;
using Quorel.Features.Work;
using Way = Quorel.Features.Work.ArbeitDetailData.Way;

namespace Quorel.Content.Staging;

/// <summary>
/// The levels of the shifts, read from levels.txt, which tells how they are written. The targets of a level together
/// hold the coins that its place promises, and one find.
/// </summary>
public sealed partial class ShiftLevels
{
    /// <param name="CoinShares">How many shares of a level's coins each target of this type holds.</param>
    /// <param name="Mark">The mark for how targets of this type rise where a level has no other mark.</param>
    sealed record TargetType(int Picture, float Size, int CoinShares, string Mark);

    /// <param name="Laps">How many half waves, or pairs of hops, a target makes in a second.</param>
    readonly record struct TargetPath(Way Pattern, double Radius = 0, double Laps = 0);

    sealed record Target(float StartTime, int CoinShares, ArbeitDetailData Data);
    sealed record Level(int Place, int Number, float Weight, int LineNumber, List<Target> Targets);

    const string LevelFile = "staging/shifts/levels.txt", Song = "crates-and-kings";
    const int BeatsPerBar = 4, EighthsPerBar = 8;

    /// <summary>How late an eighth between two beats is, in beats.</summary>
    const double OffbeatDelay = 0.04;

    /// <summary>The beats in which a target rises from its lane to the line, halfway up the window.</summary>
    const double BeatsToLine = 4;

    /// <summary>The last second in which a target on the line can be caught before the shift ends.</summary>
    const double LastNoteTime = 28.4;

    const int LaneCount = 9, MiddleLane = 5;
    const float LaneDistance = 110, LaneBottom = -380;

    /// <summary>How far from the middle a target may swing.</summary>
    const float MaxX = 480;

    static readonly TargetType s_parcel = new(Picture: 19, Size: 0.9f, CoinShares: 0, Mark: "~");

    readonly MWorkspotObject[] m_places;
    readonly HashSet<string> m_pictures;
    readonly double m_beatSeconds;
    readonly List<Level> m_levels = [];

    /// <summary>What rises at the place that is being read, by letter.</summary>
    readonly Dictionary<string, TargetType> m_types = [];
    int m_place, m_lineNumber;

    public ShiftLevels(string contentFolder)
        : this(contentFolder, File.ReadLines(Path.Combine(contentFolder, LevelFile))) { }

    public ShiftLevels(string contentFolder, IEnumerable<string> lines)
    {
        m_places = new WorldSource(contentFolder).Master.m_workspot!;
        m_pictures = [.. KitFile.Read(Path.Combine(contentFolder, "art", "ui", "kit-shifts.svg"))
            .Select(static picture => picture.Name)];
        m_beatSeconds = new SceneVocabulary(contentFolder).GetBeatSeconds(Song);
        foreach (string line in lines)
        {
            m_lineNumber++;
            ReadLine(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        }
        Sheets = [.. m_levels.Select(CreateSheet)];
    }

    public List<string> Faults { get; } = [];

    /// <summary>The targets of each level.</summary>
    public ArbeitSpotSheetData[] Sheets { get; }

    /// <summary>How often each level is played, by place.</summary>
    public ArbeitSpotRateData[] Rates =>
        [.. m_levels.GroupBy(static level => level.Place).Select(static place => new ArbeitSpotRateData
        {
            spotId = place.Key,
            rateData = [.. place.Select(static level => new ArbeitRateData
            {
                rate = level.Weight, kindId = level.Number
            })],
        })];

    public static ArbeitLaneData[] Lanes =>
        [.. Enumerable.Range(1, LaneCount).Select(static lane => new ArbeitLaneData
        {
            laneId = lane, x = XOf(lane), y = LaneBottom
        })];

    static float XOf(int lane) => (lane - MiddleLane) * LaneDistance;

    int CoinsOf(int place) =>
        Array.Find(m_places, row => row.workspot_id == place)?.random_reward_item?.item_event_info?
            .FirstOrDefault(static reward => reward.type == (int)Sys.ItemType.Coin)?.num ?? 0;

    void AddFault(string text, int? lineNumber = null) =>
        Faults.Add($"{LevelFile}:{lineNumber ?? m_lineNumber}: {text}");

    T ParseNumber<T>(string text) where T : struct, INumber<T>
    {
        if (!T.TryParse(text, CultureInfo.InvariantCulture, out var number)) AddFault($"\"{text}\" is no number");
        return number;
    }

    void ReadLine(string[] words)
    {
        switch (words)
        {
            case [] or [['#', ..], ..]: break;
            case ["place", var place]:
                m_place = ParseNumber<int>(place);
                if (CoinsOf(m_place) == 0) AddFault($"m_workspot promises no coins for a place {place}");
                m_types.Clear();
                m_types["p"] = s_parcel;
                break;
            case [[>= 'a' and <= 'z'] letter, var picture, var size, var coinShares, "." or "~" or "%" or "^", ..]:
                m_types[letter] = new(
                    ParseNumber<int>(picture), ParseNumber<float>(size), ParseNumber<int>(coinShares), Mark: words[4]);
                string sprite = ArbeitTargetMain.GetSpriteName(m_types[letter].Picture);
                if (!m_pictures.Contains(sprite)) AddFault($"kit-shifts.svg has no {sprite}");
                break;
            case ["level", var level, var weight, ..] when m_place > 0:
                int number = ParseNumber<int>(level);
                if (m_levels.Exists(other => (other.Place, other.Number) == (m_place, number)))
                    AddFault($"place {m_place} has a level {number} already");
                m_levels.Add(new(m_place, number, ParseNumber<float>(weight), m_lineNumber, Targets: []));
                break;
            case [[>= '1' and <= '9', ..] bar, .. { Length: EighthsPerBar } cells]
                when m_levels.LastOrDefault()?.Place == m_place:
                int firstBeat = (ParseNumber<int>(bar) - 1) * BeatsPerBar;
                for (int i = 0; i < EighthsPerBar; i++)
                    if (cells[i] != ".")
                        foreach (string targets in cells[i].Split('+'))
                            ReadTargets(targets, firstBeat + i / 2d + i % 2 * OffbeatDelay);
                break;
            default: AddFault("this is no place, target, level or bar of eight cells"); break;
        }
    }

    /// <summary>Reads what reaches the line at one moment, such as "3f" or "3-6r".</summary>
    void ReadTargets(string text, double noteBeat)
    {
        var match = TargetPattern().Match(text);
        int firstLane = ReadDigit("lane", otherwise: 0), lastLane = ReadDigit("lastLane", firstLane);
        string letter = match.Groups["letter"].Value;
        string otherLetter = match.Groups["otherLetter"] is { Success: true } other ? other.Value : letter;
        if (!m_types.TryGetValue(letter, out var type) || !m_types.TryGetValue(otherLetter, out var otherType)
            || lastLane < firstLane)
        {
            AddFault($"\"{text}\" is no target; the letters of this place are {string.Join(", ", m_types.Keys)}");
            return;
        }
        double beatsToLine = match.Groups["fast"].Success ? BeatsToLine / 2 : BeatsToLine;
        double noteTime = noteBeat * m_beatSeconds, riseTime = beatsToLine * m_beatSeconds;
        if (noteBeat < beatsToLine) AddFault($"\"{text}\" would begin before the music");
        if (noteTime > LastNoteTime) AddFault($"\"{text}\" comes too late to be caught");

        if (match.Groups["otherLane"].Success)
        {
            // Each of the two has gone half the way to the other when they are on the line.
            int otherLane = ReadDigit("otherLane", otherwise: 0);
            float halfDistance = (XOf(otherLane) - XOf(firstLane)) / 2;
            Add(type, firstLane, new(Way.Waves, halfDistance, 0.5 / riseTime));
            Add(otherType, otherLane, new(Way.Waves, -halfDistance, 0.5 / riseTime));
            return;
        }
        // A pile is spread around its note, small targets closer together, but doesn't begin before the music.
        int pileSize = ReadDigit("pile", otherwise: 1);
        double pileStep = type.Size > 0.85f ? 0.14 : 0.07;
        double firstDelay = Math.Max((1 - pileSize) / 2d * pileStep, riseTime - noteTime);
        string mark = match.Groups["mark"] is { Success: true } ownMark ? ownMark.Value : type.Mark;
        for (int lane = firstLane; lane <= lastLane; lane++)
            for (int i = 0; i < pileSize; i++)
                foreach (var path in FindPaths(mark, lane, riseTime)) Add(type, lane, path, firstDelay + i * pileStep);

        int ReadDigit(string group, int otherwise) =>
            match.Groups[group] is { Success: true } digit ? int.Parse(digit.ValueSpan) : otherwise;

        void Add(TargetType type, int lane, TargetPath path, double delay = 0)
        {
            if (path.Pattern == Way.Waves && Math.Abs(XOf(lane) + path.Radius) > MaxX)
                AddFault($"\"{text}\" leaves the window");
            int findCount = type == s_parcel ? 1 : 0;
            m_levels[^1].Targets.Add(new(Round(noteTime + delay - riseTime), type.CoinShares, new()
            {
                laneId = lane, colorId = type.Picture, patternId = path.Pattern, speed = Round(2 * riseTime),
                scale = match.Groups["size"] is { Success: true } size ? ParseNumber<float>(size.Value) : type.Size,
                radius = Round(path.Radius, digits: 2), laps = Round(path.Laps),
                itemCount = findCount, itemRate = findCount, coinRate = 1 - findCount,
            }));
        }
    }

    /// <summary>Returns how a target rises, or both targets of two that cross on the line.</summary>
    TargetPath[] FindPaths(string mark, int lane, double riseTime)
    {
        const int swayRadius = 70, crossingRadius = 90;
        switch (mark)
        {
            case "~": return [new(Way.Waves, lane < MiddleLane ? swayRadius : -swayRadius, 1 / riseTime)];
            case "%":
                return [new(Way.Waves, crossingRadius, 1 / riseTime), new(Way.Waves, -crossingRadius, 1 / riseTime)];
            case "^":
                // A hop is made of steps that follow a cosine, so the highest is pi/2 times as high as the average.
                double wayToLine = (UiRoot.DesignHeight / 2 - LaneBottom) / 2;
                double averageStep = wayToLine / riseTime * ArbeitTouchScript.HopStep;
                return [new(Way.Hops, averageStep * Math.PI / 2, 0.5 / m_beatSeconds)];
            default: return [new(Way.Straight)];
        }
    }

    ArbeitSpotSheetData CreateSheet(Level level)
    {
        Target[] targets =
            [.. level.Targets.OrderBy(static target => target.StartTime).ThenBy(static target => target.Data.laneId)];
        int findCount = targets.Sum(static target => target.Data.itemCount);
        if (findCount != 1) AddFault($"the level has {findCount} parcels instead of 1", level.LineNumber);
        int allCoins = CoinsOf(level.Place), allShares = targets.Sum(static target => target.CoinShares);
        int coins = 0, shares = 0;
        foreach (var (_, coinShares, data) in targets)
        {
            // Counted from the beginning of the level, so that rounding loses no coin.
            shares += coinShares;
            data.coinNum = (int)Math.Round((double)allCoins * shares / allShares) - coins;
            coins += data.coinNum;
        }
        return new()
        {
            spotId = level.Place, kindId = level.Number,
            sheetData = [.. targets.GroupBy(static target => target.StartTime)
                .Select(static moment => new ArbeitAppearTimeDetailData
                {
                    appearTime = moment.Key, lineData = [.. moment.Select(static target => target.Data)]
                })],
        };
    }

    static float Round(double value, int digits = 3) => (float)Math.Round(value, digits);

    [GeneratedRegex("^(?<lane>[1-9])((?<letter>[a-z])>(?<otherLane>[1-9])(?<otherLetter>[a-z])"
        + @"|(-(?<lastLane>[1-9]))?(?<letter>[a-z])(\*(?<pile>[1-9]))?(?<mark>[~%^])?)(?<fast>!)?(@(?<size>[\d.]+))?$")]
    private static partial Regex TargetPattern();
}
