/*
 * Loads from the content folder what an episode script can refer to, so that StoryReader can look
 * up a written name and find its number, file or title. The constructor does all the loading: it
 * reads JSON, tables and SVG ids itself, leaves songs to ReadSongs, and ends with ReadEpisodes,
 * which joins the rows of the master tables with their texts and fills Episodes and Pictures. Most
 * lookups are keyed by the words a script would use, while Episodes is keyed by the name of the
 * episode's data, as StoryReader expects it.
 */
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
    public sealed record Costume(Traits Card, int Picture, bool IsBloomed);
    public sealed record Song(string Sheet, string Type, string Cue, bool IsStreamed);

    /// <summary>
    /// The order matters: StoryReader writes the position plus one as the number of the mark, so
    /// "heart" becomes 3. A new icon in the middle would renumber those after it.
    /// </summary>
    public static readonly string[] EmotionIcons =
        ["!", "?", "heart", "note", "drop", "dots", "lamp", "steam", "cloud", "star", "sleep", "laugh"];
    public static readonly string[] Seasons = ["spring", "summer", "autumn", "winter"],
        Hours = ["morning", "noon", "evening", "night"], Weathers = ["fog", "rain", "storm", "snow", "dark"];

    /// <summary>
    /// A missing file throws here, and so does a person, place or sound whose name comes twice,
    /// because ToDictionary refuses equal keys.
    /// </summary>
    public StoryWorld(string contentFolder)
    {
        // This comes first because both the faces and the numbering of the cards below are taken
        // from it.
        PeopleParts = new(contentFolder);
        var actors = JsonNode.Parse(File.ReadAllText(Path.Combine(contentFolder, "world", "actors.json")))!;
        // Three lists become one lookup by first name, so a first name must be unique across all
        // of them. A person without a plate gets the default colour, and the colour is kept
        // without its leading #.
        People = new[] { actors["actors"]!, actors["house"]!, actors["rivals"]!["members"]! }
            .SelectMany(static list => list.AsArray())
            .ToDictionary(static person => (string)person!["first"]!,
                static person => new Person((int)person!["id"]!, (string)person["first"]!,
                    ((string?)person["plate"] ?? "#7D5F42").TrimStart('#'), Lines(person["lines"]?["anytime"])));
        // Unlike the people above, these have no default colour, so each needs a plate.
        OffstagePeople = actors["town"]!.AsArray()
            .ToDictionary(static person => (string)person!["first"]!,
                static person => ((string)person!["plate"]!).TrimStart('#'));
        Faces = [.. PeopleParts.Faces];
        // Only the exact word "outside" makes a place an outside one; anything else counts as
        // inside.
        Places = TableFile.Read(Path.Combine(contentFolder, "stories", "places.tsv"))
            .ToDictionary(static row => row["place"],
                static row => new Place(row["scene"], row["where"] == "outside", row["drawn in"]));
        string props = File.ReadAllText(Path.Combine(contentFolder, "art", "people", "parts", "props.svg"));
        // Ids have hyphens where scripts have spaces: "prop.tea-cup" becomes "tea cup".
        // ThingPicture turns the spaces back into hyphens to find the drawing.
        Things = [.. PropPattern().Matches(props).Select(static match => match.Groups[1].Value.Replace('-', ' '))];
        // A sound counts as endless as soon as it has a "loop" entry that isn't null, whatever the
        // value is.
        Sounds = JsonNode.Parse(File.ReadAllText(Path.Combine(contentFolder, "sound", "effects.json")))!.AsObject()
            .ToDictionary(static one => one.Key.Replace('-', ' '), static one => one.Value!["loop"] != null);
        Songs = ReadSongs(Path.Combine(contentFolder, "sound"));
        // If two cards of an actor share a title, TryAdd keeps the first and passes over the later
        // one without an error.
        foreach (var (card, cardNumber, bloom) in CardJobs.NumberCards(PeopleParts))
            Costumes.TryAdd((card["actor"].GetInt32(), Title(card, bloom)), new(card, cardNumber, bloom));
        ReadEpisodes(new WorldSource(contentFolder), new WorldTexts(contentFolder));
    }

    public PeopleParts PeopleParts { get; }
    public IReadOnlyDictionary<string, Person> People { get; }

    /// <summary>The people who are heard and never seen, with the colours of their name plates.</summary>
    public IReadOnlyDictionary<string, string> OffstagePeople { get; }
    /// <summary>
    /// StoryReader writes a face as its position here plus one, so the order must stay that of
    /// PeopleParts.
    /// </summary>
    public string[] Faces { get; }
    public IReadOnlyDictionary<string, Place> Places { get; }
    public HashSet<string> Things { get; }

    /// <summary>All sounds, and whether a sound goes on until it is stopped.</summary>
    public IReadOnlyDictionary<string, bool> Sounds { get; }
    public IReadOnlyDictionary<string, Song> Songs { get; }
    public Dictionary<(int Actor, string Title), Costume> Costumes { get; } = [];

    /// <summary>All episodes by the name of their data.</summary>
    public Dictionary<string, EpisodeTitle> Episodes { get; } = [];

    /// <summary>Pictures of the album by their titles: the file, and the episode that shows it.</summary>
    public Dictionary<string, (string Path, string Episode)> Pictures { get; } = [];

    /// <summary>
    /// The title in bloom is read from the card's nested "bloom" traits, so one card can be found
    /// under two titles.
    /// </summary>
    static string Title(Traits card, bool isInBloom) =>
        (isInBloom ? Traits.Of(card.Find("bloom")) : card).Text("title");

    /// <summary>
    /// The JSON may have no lines, a list of them or a single string, and callers get an array in
    /// each case.
    /// </summary>
    static string[] Lines(JsonNode? lines) => lines switch
    {
        null => [],
        JsonArray list => [.. list.Select(static line => (string)line!)],
        _ => [(string)lines!],
    };

    /// <summary>Reads the songs by their titles. Background music is on the device already, and loops.</summary>
    static Dictionary<string, Song> ReadSongs(string folder)
    {
        var songs = new Dictionary<string, Song>();
        // Fields are parted by exactly one space: "song", the id and the file name, or "cue", the
        // cue's name and the file name. A doubled space would shift the fields.
        var rows = File.ReadLines(Path.Combine(folder, "music.txt")).Where(static line => line != "" && line[0] != '#')
            .Select(static line => line.Split(' ')).ToList();
        foreach (var row in rows.Where(static row => row[0] == "song"))
        {
            int id = int.Parse(row[1]);
            string title = File.ReadLines(Path.Combine(folder, "songs", row[2] + ".txt")).First().Trim();
            // The cue and the song are matched by file name, not by title. The first matching row
            // counts, and it must have exactly three fields.
            string[]? backgroundCue = rows.Find(cue => cue is ["cue", _, var songName] && songName == row[2]);
            // A song with a cue row is played by that cue from the shared sheet. Any other has a
            // sheet of its own: id 7 gives Sound007_001_007 and jukebox7_1.
            songs[title] = backgroundCue != null
                ? new(Sheet: "Sound003_001_001", Type: "Sound003", Cue: backgroundCue[1], IsStreamed: true)
                : new(Sheet: $"Sound007_001_{id:000}", Type: "Sound007", Cue: $"jukebox{id}_1", IsStreamed: true);
        }
        return songs;
    }

    void ReadEpisodes(WorldSource world, WorldTexts texts)
    {
        var master = world.Master;
        // The separator is a backslash followed by the letter n, two characters, and not a real
        // line break. A text that isn't found gives no words.
        string[] FindWords(string category, int? number) => texts.Find(category, number)?.Split("\\n") ?? [];
        void Add(string key, string category, int nameId, string? eventTitle = null)
        {
            string[] eventTitles = eventTitle == null ? [] : [eventTitle];
            // The parts are read from the end, since the leading ones may be absent. The event
            // title "Gala" with the lines "Episode 3" and "Lights" gives the group "Gala", the
            // number 3 and the title "Lights"; "Lights" alone gives only a title. With no parts at
            // all, the last index below throws.
            string[] groupNumberAndTitle = [.. eventTitles, .. FindWords("D_Story" + category, nameId)];
            string? groupTitle = groupNumberAndTitle.Length > 2 ? groupNumberAndTitle[^3] : null;
            string? numberLine = groupNumberAndTitle.Length > 1 ? groupNumberAndTitle[^2] : null; // "Episode 3"
            // Only the last word of the line is parsed, and a line that doesn't end with a number
            // leaves the number null.
            bool hasNumber = int.TryParse(numberLine?.Split(' ')[^1], out int number);
            Episodes[key] = new(groupTitle, hasNumber ? number : null, groupNumberAndTitle[^1]);
        }

        foreach (var row in master.m_story_episode!)
            Add($"main_{row.act_id:000}_{row.episode_id:000}", "Main", row.episode_name_id);
        foreach (var row in master.m_story_event_episode!)
        {
            // First throws if an episode's event has no row of its own.
            var story = master.m_story_event!.First(one => one.event_story_id == row.event_story_id);
            Add($"event_{row.event_story_id:000}_{row.event_story_episode_id:000}", "Event",
                row.event_story_episode_name_id,
                FindWords("D_Event", story.event_story_name_id) is [var name, ..] ? name : "");
        }
        foreach (var row in master.m_story_backstage_episode!)
            Add($"back_{row.backstage_id:000}_{row.backstage_episode_id:000}", "Back", row.backstage_episode_name_id);
        // These keys have no underscore after StoryMini, which is why StoryReader tests for that
        // prefix before it splits a key at underscores.
        foreach (var row in master.m_story_program_lesson_episode!)
            Add($"StoryMini{row.program_id:000}_{row.lesson_id:000}_{row.lesson_episode_id:000}",
                "Mini", row.lesson_episode_name_id);
        foreach (var row in master.m_story_cross_backstage!)
            Add($"cross_{row.cross_backstage_id:000}", "Cross", row.cross_backstage_name_id);
        const string sampleSuffix = "s";
        // A row with the sample flag makes two episodes with the same title, such as camp_005 and
        // camp_005s. Their titles are looked up in the same category as those of the cross
        // episodes.
        foreach (var row in master.m_story_camp_backstage!)
            foreach (string suffix in row.sample_flag == 1 ? (string[])["", sampleSuffix] : [""])
                Add($"camp_{row.camp_backstage_id:000}{suffix}", category: "Cross", row.camp_backstage_name_id);
        foreach (var row in master.m_illust_album!)
        {
            string file = string.IsNullOrEmpty(row.file_name) ? $"{row.illust_album_id:000}" : row.file_name;
            // A picture without a title is left out, as scripts could not name it. If two share a
            // title, the later row wins.
            if (FindWords("D_StoryIllust", row.illust_title_id) is not [var title, ..]) continue;
            // Pictures of events have the number of the event in place of an act's, and acts have low numbers.
            const int highestActNumber = 90;
            string episodeKind = row.act_id > highestActNumber ? "event" : "main";
            Pictures[title] = ($"Img/StoryIllust01/StoryIllust01_{file}.png",
                $"{episodeKind}_{row.act_id:000}_{row.episode_id:000}");
        }
    }

    /// <summary>
    /// Only small letters and hyphens may stand between the dot and the closing quote, so an id
    /// with a digit is not found.
    /// </summary>
    [GeneratedRegex("id=\"prop\\.([a-z-]+)\"")]
    private static partial Regex PropPattern();
}
