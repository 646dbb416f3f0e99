using System.Globalization;
using System.Text.Json;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Engine.Assets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Ui.People;

namespace Quorel.Content.Staging;

/// <summary>
/// Reads how people move: moves.tsv for small figures, the tables in `alive/` for large ones. Their keys are seconds,
/// joints and faces: "0 far=6 hips=0 face=calm|0.3 hips=-46". "bow-nell" is how only Nell bows, "habit-nell" what only
/// she does.
/// </summary>
public static class MoveFile
{
    const string IdleHabitPrefix = "habit-";
    static readonly Sys.CharaID[] s_choruses =
        [Sys.CharaID.Yawners, Sys.CharaID.Sunhats, Sys.CharaID.Umbrellas, Sys.CharaID.Mittens];
    static readonly string[] s_lookNames = ["face", "eyes", "brows", "mouth"];

    public static MoveBook ReadMoveBook(string contentFolder)
    {
        var ids = IdsByName(People(contentFolder));
        return new() { Moves = [.. Rows(contentFolder, "moves").Select(row => ReadMove(row, ids))] };
    }

    static Move ReadMove(Dictionary<string, string> row, Dictionary<string, int> ids)
    {
        var move = ReadMotion<Move, Joint>(row);
        move.OtherNames = row["also"].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // A move that only one person makes has the person's name behind its own: "enter-yawners".
        int dashIndex = move.Name.LastIndexOf('-');
        string personName = move.Name[(dashIndex + 1)..];
        // All four choruses move alike, so the table only has the moves of one, the yawners.
        if (personName == "yawners") move.Who = [.. s_choruses.Select(static chorus => (int)chorus)];
        else if (dashIndex >= 0 && ids.TryGetValue(personName, out int id)) move.Who = [id];
        if (move.Who.Length > 0) move.Name = move.Name[..dashIndex];
        return move;
    }

    public static LivingBook ReadLargeFigures(string contentFolder)
    {
        var people = People(contentFolder);
        var ids = IdsByName(people);
        var moves = Rows(contentFolder, "alive/moves")
            .Select(static row =>
                ReadMotion<Motion<Limb>, Limb>(row, getRestValue: static limb => limb == Limb.Size ? 1 : 0))
            .ToArray();
        using var layers = JsonDocument.Parse(File.ReadAllText(Path.Combine(contentFolder,
            "art", "people", "layers.json")));
        return new()
        {
            Moves = moves,
            Faces = layers.RootElement.GetProperty("faces").EnumerateObject()
                .ToDictionary(static face => face.Name,
                    static face => face.Value.Deserialize<LivingBook.Face>(AssetLibrary.Json)!),
            Habits = moves.Select(static move => move.Name).Where(static name => name.StartsWith(IdleHabitPrefix))
                .ToDictionary(name => ids[name[IdleHabitPrefix.Length..]]),
            // The faces that people make when the player tickles them.
            Tickled = Rows(contentFolder, "alive/tickled")
                .ToDictionary(row => ids[row["who"].ToLowerInvariant()], static row => row["face"]),
            Paces = people.Where(static person => person.TryGetProperty("voice", out _))
                .ToDictionary(static person => person.GetProperty("id").GetInt32(),
                    static person => person.GetProperty("voice").TryGetProperty("pace", out var pace)
                        ? pace.GetSingle()
                        : 1),
            FacesOnHomePage = Rows(contentFolder, "alive/home-faces")
                .ToDictionary(static row => int.Parse(row["voice_id"]), static row => row["face"]),
        };
    }

    /// <param name="getRestValue">Returns the number that the table has for a joint at rest. Without this function it
    /// is always 0.</param>
    static TMove ReadMotion<TMove, TJoint>(Dictionary<string, string> row, Func<TJoint, float>? getRestValue = null)
        where TMove : Motion<TJoint>, new() where TJoint : struct, Enum
    {
        var tracks = new Dictionary<TJoint, List<Motion<TJoint>.Key>>();
        var faceChanges = new List<Motion<TJoint>.Look>();
        foreach (string[] key in row["keys"].Split('|').Select(static key => key.Split(' ')))
            foreach (string[] assignment in key[1..].Select(static pair => pair.Split('=')))
                if (s_lookNames.Contains(assignment[0]))
                    faceChanges.Add(new(Number(key[0]), assignment[0], assignment[1]));
                else
                {
                    var joint = Enum.Parse<TJoint>(assignment[0], ignoreCase: true);
                    if (!tracks.TryGetValue(joint, out var track)) tracks[joint] = track = [];
                    // The table has whole values, and a track only what they differ from those at rest.
                    track.Add(new(Number(key[0]), Number(assignment[1]) - (getRestValue?.Invoke(joint) ?? 0)));
                }
        return new()
        {
            Name = row["move"],
            Seconds = Number(row["seconds"]),
            PlayMode = row["loop"] switch
            {
                "y" => Motion<TJoint>.Kind.Loops,
                "stay" => Motion<TJoint>.Kind.Stays,
                _ => Motion<TJoint>.Kind.Once,
            },
            Tracks = [.. tracks.Select(static track => new Motion<TJoint>.Track(track.Key, [.. track.Value]))],
            Looks = [.. faceChanges],
        };
    }

    static List<Dictionary<string, string>> Rows(string contentFolder, string table) =>
        TableFile.Read(Path.Combine(contentFolder, "staging", table + ".tsv"));

    static JsonElement[] People(string contentFolder)
    {
        using var world = JsonDocument.Parse(File.ReadAllText(Path.Combine(contentFolder, "world", "actors.json")));
        return [.. new[] { "actors", "house" }.SelectMany(list => world.RootElement.GetProperty(list).EnumerateArray())
            .Select(static person => person.Clone())];
    }

    static Dictionary<string, int> IdsByName(JsonElement[] people) =>
        people.ToDictionary(static person => person.GetProperty("first").GetString()!.ToLowerInvariant(),
            static person => person.GetProperty("id").GetInt32());

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
