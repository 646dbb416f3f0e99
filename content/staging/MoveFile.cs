using System.Globalization;
using System.Text.Json;
using Quorel.Engine.Assets;
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

/// <summary>
/// Reads moves.tsv. Its keys are seconds and joints: "0 far=6 hips=0|0.3 hips=-46". "bow-nell" is how only Nell bows.
/// </summary>
public static class MoveFile
{
    public static string PathOf(string content) => Path.Combine(content, "staging", "moves.tsv");

    public static MoveBook Read(string content)
    {
        using var people = JsonDocument.Parse(File.ReadAllText(Path.Combine(content, "world", "actors.json")));
        var ids = people.RootElement.GetProperty("actors").EnumerateArray()
            .Concat(people.RootElement.GetProperty("house").EnumerateArray())
            .ToDictionary(person => person.GetProperty("first").GetString()!.ToLowerInvariant(),
                person => person.GetProperty("id").GetInt32());
        return new()
        {
            Moves = [.. File.ReadLines(PathOf(content)).Skip(1).Select(line => Read(line.Split('\t'), ids))]
        };
    }

    static Move Read(string[] cells, Dictionary<string, int> ids)
    {
        var (tracks, looks) = (new Dictionary<Joint, List<Move.Key>>(), new List<Move.Look>());
        foreach (var key in cells[4].Split('|').Select(key => key.Split(' ')))
        {
            float at = Number(key[0]);
            foreach (var (joint, value) in key[1..].Select(pair => pair.Split('=')).Select(pair => (pair[0], pair[1])))
                if (joint == "face") looks.Add(new(at, Array.IndexOf(Company.Faces, value)));
                else
                {
                    var which = Enum.Parse<Joint>(joint, ignoreCase: true);
                    if (!tracks.TryGetValue(which, out var keys)) tracks[which] = keys = [];
                    keys.Add(new(at, Number(value)));
                }
        }
        string name = cells[0], who = name[(name.LastIndexOf('-') + 1)..];
        // all choruses come as the first one does
        int[] own = who == "yawners"
            ? [22, 23, 24, 25]
            : name.Contains('-') && ids.TryGetValue(who, out int id) ? [id]
            : [];
        return new()
        {
            Name = own.Length > 0 ? name[..name.LastIndexOf('-')] : name,
            Also = cells[1].Split(' ', StringSplitOptions.RemoveEmptyEntries),
            Who = own,
            Seconds = Number(cells[2]),
            Way = cells[3] switch { "y" => Move.Kind.Loops, "stay" => Move.Kind.Stays, _ => Move.Kind.Once },
            Tracks = [.. tracks.Select(track => new Move.Track(track.Key, [.. track.Value]))],
            Looks = [.. looks],
        };
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    public static string ToJson(MoveBook book) => JsonSerializer.Serialize(book, AssetLibrary.Json);
}
