using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

/// <summary>Everything that scenes may use by name: moves, songs, effects and things.</summary>
public sealed partial class SceneVocabulary
{
    /// <summary>The names of the first twelve marks over a head, in the order of their numbers.</summary>
    public static readonly string[] EmotionIcons =
        ["star", "?", "lamp", "!", "drop", "steam", "heart", "tears", "cloud", "sleep", "dots", "note"];

    public SceneVocabulary(string contentFolder)
    {
        Folder = contentFolder;
        Moves = MoveFile.ReadMoveBook(contentFolder);
        Songs = Directory.GetFiles(Path.Combine(contentFolder, "sound", "songs"), "*.txt")
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file), File.ReadAllText);
        JukeboxNumbers = File.ReadLines(Path.Combine(contentFolder, "sound", "music.txt"))
            .Select(static line => line.Split(' '))
            .Where(static line => line is ["song", _, _])
            .Select(static line => (SongName: line[2], Number: line[1]))
            .ToDictionary(static song => song.SongName,
                static song => int.Parse(song.Number, CultureInfo.InvariantCulture));
        const string loopedSheet = "11 2 1"; // the three numbers of the cue sheet on which songs are looped
        const int cueColumn = 4;
        LoopedSongs = [.. File.ReadLines(Path.Combine(contentFolder, "sound", "music.txt"))
            .Where(static line => line.StartsWith($"also {loopedSheet} ", StringComparison.Ordinal))
            .Select(static line => line.Split(' ')[cueColumn])];
        SongBook = new(contentFolder);
        string[] drawings = [Path.Combine(contentFolder, "staging", "things.svg"),
            Path.Combine(contentFolder, "staging", "outings", "wear.svg"),
            .. Directory.GetFiles(Path.Combine(contentFolder, "art", "people", "parts"), "*.svg")];
        Things = [.. drawings.SelectMany(file => ThingPattern().Matches(File.ReadAllText(file)))
            .Select(static id => id.Groups[1].Value).Order(StringComparer.Ordinal)];
        using var effects = JsonDocument.Parse(File.ReadAllText(Path.Combine(contentFolder, "sound", "effects.json")));
        Effects = [.. effects.RootElement.EnumerateObject().Select(effect => effect.Name)];
    }

    public string Folder { get; }
    public MoveBook Moves { get; }
    public IReadOnlyDictionary<string, string> Songs { get; }

    /// <summary>The number of each song in the jukebox. Songs with a file of their own have low numbers.</summary>
    public IReadOnlyDictionary<string, int> JukeboxNumbers { get; }

    /// <summary>The songs that loop as long as a scene needs them.</summary>
    public HashSet<string> LoopedSongs { get; }
    public SongBook SongBook { get; }
    public HashSet<string> Things { get; }
    public HashSet<string> Effects { get; }

    /// <summary>Returns how many seconds a beat of a song takes.</summary>
    public double GetBeatSeconds(string song) =>
        60 / double.Parse(TempoPattern().Match(Songs[song]).Groups[1].Value, CultureInfo.InvariantCulture);

    public bool HasSection(string song, string section) =>
        Regex.IsMatch(Songs[song], $@"^\[{Regex.Escape(section)}\b", RegexOptions.Multiline);

    [GeneratedRegex("""^<g id="((?:item|prop|costume)\.[^"]+|Wear_\w+)""", RegexOptions.Multiline)]
    private static partial Regex ThingPattern();

    [GeneratedRegex(@"^tempo +([\d.]+)", RegexOptions.Multiline)]
    private static partial Regex TempoPattern();
}
