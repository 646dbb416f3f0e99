using System.Text.Json;
using System.Text.RegularExpressions;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// What people and cards are made of: drawn parts by name, the rules that put them together, and who everybody is.
/// </summary>
public sealed partial class PeopleParts
{
    /// <summary>The fields of a person that drawings use. All other fields may change without a new picture.</summary>
    static readonly string[] s_drawnFields = ["id", "first", "troupe", "plate", "look"];
    readonly Dictionary<string, string> m_parts = [];

    public PeopleParts(string contentFolder)
    {
        foreach (var file in FindFiles(contentFolder).Where(file => file.EndsWith(".svg")))
            foreach (Match match in PartPattern().Matches(File.ReadAllText(file)))
            {
                string name = match.Groups[1].Value, svg = match.Groups[2].Value;
                m_parts[name] = svg;
            }
        Rules = Traits.Of(ReadJson(Path.Combine(contentFolder, "art", "people", "layers.json")));
        Cards = [.. ReadJson(Path.Combine(contentFolder, "art", "people", "cards.json")).EnumerateArray()
            .Select(card => Traits.Of(card))];

        var world = ReadJson(Path.Combine(contentFolder, "world", "actors.json"));
        JsonElement[] lists = [world.GetProperty("actors"), world.GetProperty("house"),
            world.GetProperty("rivals").GetProperty("members")];
        People = lists.SelectMany(list => list.EnumerateArray())
            .Select(person => Traits.Of(person).WithOnly(s_drawnFields))
            .ToDictionary(person => person["id"].GetInt32());
        Faces = [.. Rules["faces"].EnumerateObject().Select(face => face.Name)];
    }

    /// <summary>The rivals of duels, who have no cards.</summary>
    public IEnumerable<int> RivalIds => People.Keys.Where(static id => id >= FirstRivalId);
    const int FirstRivalId = 71;
    public Traits Rules { get; }
    public IReadOnlyList<Traits> Cards { get; }
    public IReadOnlyDictionary<int, Traits> People { get; }

    /// <summary>The names of all faces. In the game faces are numbers, which count from 1 in this order.</summary>
    public IReadOnlyList<string> Faces { get; }

    /// <summary>The drawing of a part; null for a part that nobody has drawn, which is left out.</summary>
    public string? Find(string name) =>
        m_parts.GetValueOrDefault(OtherSignsPattern().Replace(name.ToLowerInvariant(), "-"));

    /// <summary>How these people look, for the settings of a job.</summary>
    public string GetLooks(params IEnumerable<int> ids) => string.Concat(ids.Select(id => People[id].ToJson()));

    /// <summary>The files of which all people are made.</summary>
    public static IEnumerable<string> FindFiles(string contentFolder) =>
    [
        .. Directory.GetFiles(Path.Combine(contentFolder, "art", "people", "parts"), "*.svg")
            .Order(StringComparer.Ordinal),
        Path.Combine(contentFolder, "art", "people", "layers.json"),
    ];

    static JsonElement ReadJson(string path) => JsonDocument.Parse(File.ReadAllText(path)).RootElement;

    [GeneratedRegex("""^<g id="([^"]+)">\n(.*?)\n</g>$""", RegexOptions.Singleline | RegexOptions.Multiline)]
    private static partial Regex PartPattern();

    [GeneratedRegex("[^a-z0-9.]+")]
    private static partial Regex OtherSignsPattern();
}
