using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;
using Quorel.Content.World;

namespace Quorel.Content.Stories;

/// <summary>The people, places, things, sounds and songs that a story may name.</summary>
public sealed partial class StoryWorld
{
    public sealed record Person(int Id, string Name, string PlateColour, string[] AnytimeLines);

    /// <param name="GroupTitle">The act or the event to which the episode belongs.</param>
    /// <param name="Number">The number of the episode in its act or event.</param>
    public sealed record EpisodeTitle(string? GroupTitle, int? Number, string Title);

    /// <param name="IsOutside">Whether the place is outside, where weather is seen.</param>
    /// <param name="Hour">The hour in whose light the place is drawn.</param>
    public sealed record Place(string Scene, bool IsOutside, string Hour);

    /// <param name="Picture">The number that pictures of the card have.</param>
    public sealed record Dress(Traits Card, int Picture, bool IsBloomed);
    public sealed record Song(string Sheet, string Type, string Cue, bool IsStreamed);

    public static readonly string[] Marks =
        ["!", "?", "heart", "note", "drop", "dots", "lamp", "steam", "cloud", "star", "sleep", "laugh"];
    public static readonly string[] Seasons = ["spring", "summer", "autumn", "winter"],
        Hours = ["morning", "noon", "evening", "night"], Weathers = ["fog", "rain", "storm", "snow", "dark"];

    public StoryWorld(string content)
    {
        Box = new(content);
        var actors = JsonNode.Parse(File.ReadAllText(Path.Combine(content, "world", "actors.json")))!;
        People = new[] { actors["actors"]!, actors["house"]!, actors["rivals"]!["members"]! }
            .SelectMany(static list => list.AsArray())
            .ToDictionary(static one => (string)one!["first"]!,
                static one => new Person((int)one!["id"]!, (string)one["first"]!,
                    ((string?)one["plate"] ?? "#7D5F42").TrimStart('#'), Lines(one["lines"]?["anytime"])));
        OffstagePeople = actors["town"]!.AsArray()
            .ToDictionary(static one => (string)one!["first"]!, static one => ((string)one!["plate"]!).TrimStart('#'));
        Faces = [.. Box.Faces];
        Places = TableFile.Read(Path.Combine(content, "stories", "places.tsv"))
            .ToDictionary(static row => row["place"],
                static row => new Place(row["scene"], row["where"] == "outside", row["drawn in"]));
        Things = [.. Prop().Matches(File.ReadAllText(Path.Combine(content, "art", "people", "parts", "props.svg")))
            .Select(static match => match.Groups[1].Value.Replace('-', ' '))];
        Sounds = JsonNode.Parse(File.ReadAllText(Path.Combine(content, "sound", "effects.json")))!.AsObject()
            .ToDictionary(static one => one.Key.Replace('-', ' '), static one => one.Value!["loop"] != null);
        Songs = ReadSongs(Path.Combine(content, "sound"));
        foreach (var (card, number, bloom) in CardJobs.NumberCards(Box))
            Dresses.TryAdd((card["actor"].GetInt32(), Title(card, bloom)), new(card, number, bloom));
        ReadEpisodes(new(content), new(content));
    }

    public PartBox Box { get; }
    public IReadOnlyDictionary<string, Person> People { get; }

    /// <summary>The people who are heard and never seen, with the colours of their name plates.</summary>
    public IReadOnlyDictionary<string, string> OffstagePeople { get; }
    public string[] Faces { get; }
    public IReadOnlyDictionary<string, Place> Places { get; }
    public HashSet<string> Things { get; }

    /// <summary>All sounds, and whether a sound goes on until it is stopped.</summary>
    public IReadOnlyDictionary<string, bool> Sounds { get; }
    public IReadOnlyDictionary<string, Song> Songs { get; }
    public Dictionary<(int Actor, string Title), Dress> Dresses { get; } = [];

    /// <summary>All episodes by the name of their data.</summary>
    public Dictionary<string, EpisodeTitle> Episodes { get; } = [];

    /// <summary>Pictures of the album by their titles: the file, and the episode that shows it.</summary>
    public Dictionary<string, (string Path, string Episode)> Pictures { get; } = [];

    static string Title(Traits card, bool bloom) => (bloom ? Traits.Of(card.Find("bloom")) : card).Text("title");
    static string[] Lines(JsonNode? lines) =>
        lines is JsonArray several
            ? [.. several.Select(static line => (string)line!)]
            : lines == null ? []
            : [(string)lines!];

    /// <summary>Reads the songs by their titles. Background music is on the device already, and loops.</summary>
    static Dictionary<string, Song> ReadSongs(string folder)
    {
        var songs = new Dictionary<string, Song>();
        var rows = File.ReadLines(Path.Combine(folder, "music.txt")).Where(static line => line != "" && line[0] != '#')
            .Select(static line => line.Split(' ')).ToList();
        foreach (var row in rows.Where(static row => row[0] == "song"))
        {
            int id = int.Parse(row[1]);
            string title = File.ReadLines(Path.Combine(folder, "songs", row[2] + ".txt")).First().Trim();
            songs[title] = rows.Find(cue => cue[0] == "cue" && cue[2..] is [var only] && only == row[2]) is { } behind
                ? new("Sound003_001_001", "Sound003", behind[1], true)
                : new($"Sound007_001_{id:000}", "Sound007", $"jukebox{id}_1", true);
        }
        return songs;
    }

    void ReadEpisodes(WorldSource world, WorldTexts texts)
    {
        var master = world.Master;
        string[] Words(string category, int? number) => texts.Find(category, number)?.Split("\\n") ?? [];
        void Add(string key, string category, int name, string? of = null)
        {
            string[] lines = [.. of == null ? [] : (string[])[of], .. Words("D_Story" + category, name)];
            Episodes[key] = new(lines.Length > 2 ? lines[^3] : null,
                lines.Length > 1 && int.TryParse(lines[^2].Split(' ')[^1], out int number) ? number : null, lines[^1]);
        }

        foreach (var row in master.m_story_episode!)
            Add($"main_{row.act_id:000}_{row.episode_id:000}", "Main", row.episode_name_id);
        foreach (var row in master.m_story_event_episode!)
        {
            var story = master.m_story_event!.First(one => one.event_story_id == row.event_story_id);
            Add($"event_{row.event_story_id:000}_{row.event_story_episode_id:000}", "Event",
                row.event_story_episode_name_id,
                Words("D_Event", story.event_story_name_id) is [var name, ..] ? name : "");
        }
        foreach (var row in master.m_story_backstage_episode!)
            Add($"back_{row.backstage_id:000}_{row.backstage_episode_id:000}", "Back", row.backstage_episode_name_id);
        foreach (var row in master.m_story_program_lesson_episode!)
            Add($"StoryMini{row.program_id:000}_{row.lesson_id:000}_{row.lesson_episode_id:000}", "Mini",
                row.lesson_episode_name_id);
        foreach (var row in master.m_story_cross_backstage!)
            Add($"cross_{row.cross_backstage_id:000}", "Cross", row.cross_backstage_name_id);
        foreach (var row in master.m_story_camp_backstage!)
            foreach (string sample in row.sample_flag == 1 ? (string[])["", "s"] : [""])
                Add($"camp_{row.camp_backstage_id:000}{sample}", "Cross", row.camp_backstage_name_id);
        foreach (var row in master.m_illust_album!)
        {
            string file = string.IsNullOrEmpty(row.file_name) ? $"{row.illust_album_id:000}" : row.file_name;
            if (Words("D_StoryIllust", row.illust_title_id) is [var title, ..])
                Pictures[title] = ($"Img/StoryIllust01/StoryIllust01_{file}.png",
                    $"{(row.act_id > 90 ? "event" : "main")}_{row.act_id:000}_{row.episode_id:000}");
        }
    }

    [GeneratedRegex("id=\"prop\\.([a-z-]+)\"")]
    private static partial Regex Prop();
}
