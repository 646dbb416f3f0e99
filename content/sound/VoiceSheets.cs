using System.Text.Json.Nodes;
using Quorel.Content.Data;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Engine.Sound;

namespace Quorel.Content.Sound;

/// <summary>A cue of a voice sheet, who speaks, and the line.</summary>
public readonly record struct SpokenCue(string Cue, string Who, string Line);

/// <summary>Packs all that people say outside the stories.</summary>
static class VoiceSheets
{
    /// <summary>The day on which the first year of the game began.</summary>
    static readonly DateTime s_launchDate = new(2018, 8, 30);

    public static IEnumerable<Job> All(string content, Lazy<Orchestra> orchestra)
    {
        var sheets = new SortedDictionary<(int, int, int), List<SpokenCue>>();
        void Add(int type, int category, int id, string cue, string who, string line)
        {
            if (!sheets.TryGetValue((type, category, id), out var cues)) sheets[(type, category, id)] = cues = [];
            if (!cues.Exists(one => one.Cue == cue)) cues.Add(new(cue, who, line));
        }

        var actors = JsonNode.Parse(File.ReadAllText(Path.Combine(content, "world", "actors.json")))!;
        var people = actors["actors"]!.AsArray().Concat(actors["house"]!.AsArray()).Select(one => one!)
            .ToDictionary(one => (int)one["id"]!);
        string Name(int id) => (string)people[id]["first"]!;

        foreach (var line in File.ReadLines(Path.Combine(content, "sound", "lines.txt"))
            .Where(line => line != "" && line[0] != '#'))
        {
            var (words, text) = (line[..line.IndexOf(':')].Split(' '), line[(line.IndexOf(':') + 1)..].Trim());
            Add(int.Parse(words[0]), int.Parse(words[1]), int.Parse(words[2]), words[3], words[4], text);
        }
        var stageLines = new Staging.StageVoices(content).Lines;
        foreach (var (id, person) in people)
        {
            foreach (var (cue, line) in stageLines) Add(8, 11, id, cue, Name(id), line);
            var lines = person["lines"]!.AsObject();
            if (lines["same_as"] is { } other) lines = people[(int)other]["lines"]!.AsObject();
            void Say(int category, string cue, JsonNode? line)
            {
                if (line != null)
                    Add(8, category, id, cue, Name(id), (string)(line is JsonArray several ? several[0] : line)!);
            }
            Say(3, "1", lines["rare"]);
            Say(3, "2", lines["lesson_end"]);
            Say(3, "3", lines["won"] ?? lines["anytime"]);
            Say(4, "0", lines["rare"]);
            Say(5, "0", lines["morning"]);
            Say(5, "1", lines["morning"]);
            Say(7, "0", lines["anytime"]);
            for (int i = 0; i < 3; i++) Say(8, $"lesson{i + 1:00}", lines["lesson"]?[i]);
            Say(8, "lesson04", lines["lesson_start"]);
            Say(8, "lesson05", lines["lesson_end"]);
            Say(8, "digest03", lines["lost"]);
            Say(8, "digest04", lines["won"]);
            Say(8, "arbeit01", lines["shift_start"]);
            Say(8, "arbeit02", lines["shift_end"]);
            Say(8, "arbeit03", lines["shift_answer"]);
            if (id <= 20)
            {
                Add(1, 1, 5, $"{id - 1}", Name(id), "The Last Ferry!");
                Add(1, 1, 10, $"{id - 1}", Name(id), "The First Ferry?");
                Add(1, 1, 7, $"{id}", Name(id), (string)lines["anytime"]![0]!);
            }
        }
        var guide = people[41]["lines"]!.AsObject();
        int number = 0;
        foreach (var (_, line) in guide.Where(line => line.Value is JsonValue))
            Add(8, 2, 41, $"{number++}", Name(41), (string)line!);
        // What the guide says in the tutorial, without the lines whose placeholders are only filled in then.
        foreach (var said in TutorialJobs.ReadRows(content, "navis"))
            Add(8, 2, 41, said["cue"], Name(41),
                string.Join(' ', said["text"].Split("\\n").Where(static line => !line.Contains('{'))));
        string[] pages = ["rookie", "missions_open", "presents", "items", "shop", "members", "jukebox"];
        for (int i = 0; i < pages.Length; i++) Add(1, 1, 9, $"{i}", Name(41), (string)guide[pages[i]]!);

        var world = new WorldSource(content).Master;
        foreach (var place in world.m_event_cheer_place!)
            Add(8, 10, place.chara_id, "1", Name(place.chara_id), place.cheer_serif!);
        foreach (var voice in world.m_voice!)
        {
            bool isPermanent = world.m_voice_package!.First(package =>
                package.voice_package_id == voice.voice_package_id).voice_type == 1;
            var opened = DateTime.Parse(voice.op_date!);
            int year = opened.Year - s_launchDate.Year
                + ((opened.Month, opened.Day).CompareTo((s_launchDate.Month, s_launchDate.Day)) >= 0 ? 1 : 0);
            Add(8, isPermanent ? 1 : year * 100 + 1, voice.chara_id, $"{voice.queue_name}", Name(voice.chara_id),
                voice.serif!);
        }
        foreach (var row in world.m_event_cheer_place!)
            for (int section = 1; section <= 3; section++)
            {
                var line = section == 3 ? row.thanks_serif! : row.cheer_serif!;
                Add(8, 9, section, $"{row.card_id1}", Name(row.chara_id), line);
                Add(8, 10, row.chara_id, section == 3 ? "2" : "1", Name(row.chara_id), line);
            }

        foreach (var ((type, category, id), cues) in sheets)
            yield return CreateSheetJob(content, orchestra, SoundFile.GetBankPath(type, category, id), cues);
    }

    public static Job CreateSheetJob(string content, Lazy<Orchestra> orchestra, string output,
        IReadOnlyList<SpokenCue> cues) =>
        new(output, SoundFile.Inputs(content), "2" + string.Join('\n', cues), path =>
        {
            var studio = new Studio(orchestra.Value, SoundFile.VoiceRate);
            SoundFile.WriteBank(path, [.. cues.Select((cue, i) => new Cue(cue.Cue, CueKind.Voice, 0, i))], [],
                [.. cues.Select(cue => Wave.Pack(SoundFile.VoiceRate,
                    [FadeOut(studio.RenderLine(cue.Who, cue.Line))]))]);
        });

    /// <summary>Fades out the end of a line. Some lines end on a full vowel, which would click.</summary>
    static float[] FadeOut(float[] line)
    {
        Signal.Fade(line, 0, SoundFile.VoiceRate / 100);
        return line;
    }
}
