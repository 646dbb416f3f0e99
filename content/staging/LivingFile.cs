/*
 * Turns the tab-separated tables for large figures, together with the people and their face
 * layers, into one JSON text of a LivingBook. ToJson is the way in: it maps first names to ids,
 * reads the tables with Rows and has Read parse each move's keys. Nothing is kept between calls,
 * so each one reads the files again.
 */
using System.Globalization;
using System.Text.Json;
using Quorel.Engine.Assets;
using Quorel.Ui.People;

namespace Quorel.Content.Staging;

/// <summary>
/// Reads the tables in `alive/`: moves are written as those of small figures, "habit-nell" is what only Nell does.
/// </summary>
public static class LivingFile
{
    static readonly string[] s_looks = ["eyes", "brows", "mouth", "face"];

    public static string ToJson(string content)
    {
        var people = People(content);
        // First names must differ in more than case, or this throws. The part after "habit-" is
        // looked up as written, so it must be in lower case, while names in "tickled" may have
        // capitals.
        var ids = people.ToDictionary(static person => person.GetProperty("first").GetString()!.ToLowerInvariant(),
            static person => person.GetProperty("id").GetInt32());
        var rows = Rows(content, "moves");
        using var layers = JsonDocument.Parse(File.ReadAllText(Path.Combine(content, "art", "people", "layers.json")));
        return JsonSerializer.Serialize(new LivingBook
        {
            Moves = [.. rows.Select(static row => Read(row[0], row[1], row[3]))],
            Faces = layers.RootElement.GetProperty("faces").EnumerateObject()
                .ToDictionary(static face => face.Name,
                    static face => face.Value.Deserialize<LivingBook.Face>(AssetLibrary.Json)!),
            Habits = rows.Select(static row => row[0]).Where(static name => name.StartsWith("habit-"))
                .ToDictionary(name => ids[name["habit-".Length..]]),
            Tickled = Rows(content, "tickled")
                .ToDictionary(row => ids[row[0].ToLowerInvariant()], static row => row[1]),
            Paces = people.Where(static person => person.TryGetProperty("voice", out _))
                .ToDictionary(static person => person.GetProperty("id").GetInt32(),
                    static person => person.GetProperty("voice").TryGetProperty("pace", out var pace)
                        ? pace.GetSingle()
                        : 1),
            AtHome = Rows(content, "home-faces")
                .ToDictionary(static row => int.Parse(row[0], CultureInfo.InvariantCulture), static row => row[1]),
        }, AssetLibrary.Json);
    }

    /// <summary>
    /// Skips the header. Columns are found by position, so their order in the tables matters.
    /// </summary>
    static string[][] Rows(string content, string table) =>
        [.. File.ReadLines(Path.Combine(content, "staging", "alive", table + ".tsv")).Skip(1)
            .Select(static line => line.Split('\t'))];

    static JsonElement[] People(string content)
    {
        // The elements belong to the document, which is disposed on return. Without Clone, callers
        // would get an ObjectDisposedException.
        using var world = JsonDocument.Parse(File.ReadAllText(Path.Combine(content, "world", "actors.json")));
        return [.. new[] { "actors", "house" }.SelectMany(list => world.RootElement.GetProperty(list).EnumerateArray())
            .Select(static person => person.Clone())];
    }

    /// <summary>
    /// Parses keys such as "0 eyes=shut|0.5 size=1.5 ": moments are split by "|", and each starts
    /// with its second. This one gives a look at 0 and a key of 0.5 for Size at 0.5.
    /// </summary>
    static LivingMove Read(string name, string seconds, string keys)
    {
        var (tracks, looks) = (new Dictionary<Limb, List<LivingMove.Key>>(), new List<LivingMove.Look>());
        foreach (var key in keys.Split('|').Select(static key => key.Split(' ')))
            foreach (var pair in key[1..].Select(static pair => pair.Split('=')))
            {
                if (s_looks.Contains(pair[0])) looks.Add(new(Number(key[0]), pair[0], pair[1]));
                else
                {
                    // What isn't a look must be the name of a limb, in any case, or Parse throws.
                    // The table gives Size as a whole factor, 1 at rest, but a track holds the
                    // difference from rest, hence the 1 taken away below.
                    var limb = Enum.Parse<Limb>(pair[0], ignoreCase: true);
                    if (!tracks.TryGetValue(limb, out var track)) tracks[limb] = track = [];
                    track.Add(new(Number(key[0]), Number(pair[1]) - (limb == Limb.Size ? 1 : 0)));
                }
            }
        return new()
        {
            Name = name, Seconds = Number(seconds),
            Tracks = [.. tracks.Select(static track => new LivingMove.Track(track.Key, [.. track.Value]))],
            Looks = [.. looks]
        };
    }

    /// <summary>
    /// The invariant culture reads "0.3" alike on computers that write decimals with a comma.
    /// </summary>
    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
