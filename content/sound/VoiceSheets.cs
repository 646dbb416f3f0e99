/*
 * Gathers spoken lines from a text file, the stage lines, the actors' JSON, the tutorial and the
 * world data, and turns them into one job for each sound bank. All collects the cues by bank path
 * through its local AddLine, which keeps the first line given for a cue, so the order of the
 * sources decides who wins. Then CreateSheetJob makes a job that renders a bank's cues with a
 * studio of its own and writes them to one file.
 */
using System.Text.Json.Nodes;
using Quorel.Content.Data;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Engine.Sound;
using Quorel.Features.Title;
using Quorel.Platform.Sound;
using Quorel.Ui.Chrome;

namespace Quorel.Content.Sound;

/// <summary>A cue of a voice sheet, who speaks, and the line.</summary>
public readonly record struct SpokenCue(string Cue, string Who, string Line);

/// <summary>Packs all that people say outside the stories.</summary>
static class VoiceSheets
{
    /// <summary>Raised when spoken lines are rendered in another way, so that all are rendered anew.</summary>
    const string RenderingVersion = "2";

    /// <summary>The day on which the first year of the game began.</summary>
    static readonly DateTime s_launchDate = new(2018, 8, 30);

    /// <summary>
    /// This is an iterator: no file is read, and no bad input throws, until a caller enumerates it.
    /// The first job only comes once all sources have been gathered, as any of them may add to any
    /// bank.
    /// </summary>
    public static IEnumerable<Job> All(string contentFolder, Lazy<Orchestra> orchestra)
    {
        // Sorted by ordinal path, so the order of the jobs depends neither on the order of the
        // sources nor on the culture. Within a bank, cues stay in the order in which they were
        // added.
        var sheets = new SortedDictionary<string, List<SpokenCue>>(StringComparer.Ordinal);
        // Only the cue's name is compared: a second line for the same cue of a bank is dropped
        // without an error, even if its speaker or text differs. Lines from lines.txt come first
        // and so replace those of the later sources.
        void AddLine(SysSound.CueSheetInfo sheet, string cue, string who, string line)
        {
            string bank = SoundFile.GetBankPath(sheet);
            if (!sheets.TryGetValue(bank, out var cues)) sheets[bank] = cues = [];
            if (!cues.Exists(spokenCue => spokenCue.Cue == cue)) cues.Add(new(cue, who, line));
        }

        var actorsFile = JsonNode.Parse(File.ReadAllText(Path.Combine(contentFolder, "world", "actors.json")))!;
        // Both lists share one set of ids; an id that occurs twice makes ToDictionary throw.
        var people = actorsFile["actors"]!.AsArray().Concat(actorsFile["house"]!.AsArray()).Select(person => person!)
            .ToDictionary(person => (int)person["id"]!);
        string GetFirstName(int id) => (string)people[id]["first"]!;

        foreach (var line in File.ReadLines(Path.Combine(contentFolder, "sound", "lines.txt"))
            .Where(line => line != "" && line[0] != '#'))
        {
            // Before the colon stand the three numbers of the cue sheet, the cue and who speaks.
            string[] words = line[..line.IndexOf(':')].Split(' ');
            // Only the first colon separates, so "1 2 3 intro Nell: Look: a ship" gives the text
            // "Look: a ship". A line without any colon throws.
            string spokenText = line[(line.IndexOf(':') + 1)..].Trim();
            var sheet = SysSound.getCueSheetInfo(int.Parse(words[0]), int.Parse(words[1]), int.Parse(words[2]));
            AddLine(sheet, cue: words[3], who: words[4], spokenText);
        }
        var stageLines = new Staging.StageVoices(contentFolder).Lines;
        foreach (var (id, person) in people)
        {
            const int typeOfVoices = 8, categoryOfStageLines = 11;
            var stageSheet = SysSound.getCueSheetInfo(typeOfVoices, categoryOfStageLines, id);
            foreach (var (cue, line) in stageLines) AddLine(stageSheet, cue, GetFirstName(id), line);
            // The borrowed lines are still spoken by the person with this id, since the speaker's
            // name comes from id and not from the lines. Only one step is followed: the other
            // person must have lines of their own.
            var lines = person["lines"]!.AsObject();
            // Some people say the lines of somebody else, whose id they have instead of lines of their own.
            if (lines["same_as"] is { } otherId) lines = people[(int)otherId]["lines"]!.AsObject();
            void AddLineOfPerson(SysSound.CueSheetInfo sheet, string cue, JsonNode? line)
            {
                // A missing line makes no cue. Where there are several variants, only the first is
                // spoken.
                if (line != null)
                    AddLine(sheet, cue, GetFirstName(id), (string)(line is JsonArray variants ? variants[0] : line)!);
            }
            var cardSheet = SysSound.GetCardVoice(id);
            AddLineOfPerson(cardSheet, cue: "1", lines["rare"]);
            AddLineOfPerson(cardSheet, cue: "2", lines["lesson_end"]);
            AddLineOfPerson(cardSheet, cue: "3", lines["won"] ?? lines["anytime"]);
            AddLineOfPerson(SysSound.GetScoutVoice(id), cue: "0", lines["rare"]);
            AddLineOfPerson(SysSound.GetLoignVoice(id), cue: "0", lines["morning"]);
            AddLineOfPerson(SysSound.GetLoignVoice(id), cue: "1", lines["morning"]);
            AddLineOfPerson(SysSound.GetChallengeVoice(id), cue: "0", lines["anytime"]);
            var gameSheet = SysSound.GetInGameVoice(id);
            // Someone without "lesson" gets none of these cues, but a list with fewer than three
            // entries throws. Entry 0 becomes "lesson01", and the names go on with "lesson04"
            // below.
            for (int i = 0; i < 3; i++) AddLineOfPerson(gameSheet, cue: $"lesson{i + 1:00}", lines["lesson"]?[i]);
            AddLineOfPerson(gameSheet, cue: "lesson04", lines["lesson_start"]);
            AddLineOfPerson(gameSheet, cue: "lesson05", lines["lesson_end"]);
            AddLineOfPerson(gameSheet, cue: "digest03", lines["lost"]);
            AddLineOfPerson(gameSheet, cue: "digest04", lines["won"]);
            AddLineOfPerson(gameSheet, cue: "arbeit01", lines["shift_start"]);
            AddLineOfPerson(gameSheet, cue: "arbeit02", lines["shift_end"]);
            AddLineOfPerson(gameSheet, cue: "arbeit03", lines["shift_answer"]);
            if (id <= AppSceneTitle.VOICE_COUNT)
            {
                string name = GetFirstName(id);
                string titleCue = $"{id - 1}"; // cues of the title count from 0
                AddLine(SysSound.GetTitleVoice(AppSceneTitle.Default_cue_id), titleCue, name, "The Last Ferry!");
                AddLine(SysSound.GetTitleVoice_aprilFool(), titleCue, name, "The First Ferry?");
                // Cues of this sheet are the ids themselves: person 3 has "3" here, but "2" in the
                // title sheets. The line "anytime" must be a list for these people, as a single
                // text can't be indexed.
                AddLine(SysSound.GetDownloadVoice(), $"{id}", name, (string)lines["anytime"]![0]!);
            }
        }
        string guideName = GetFirstName(GuidedPage.HesterId);
        var guideSheet = SysSound.GetPartVoiceRuvel(); // Ruvel is another name of the guide
        var guideLines = people[GuidedPage.HesterId]["lines"]!.AsObject();
        // The cue is the position among the single lines in the order of the JSON file, with lists
        // not counted. A text, a list and another text give cues 0 and 1. Inserting or moving a
        // line there therefore renumbers those after it.
        int lineNumber = 0;
        var singleLines = guideLines.Where(static line => line.Value is JsonValue); // the others are lists for lessons
        foreach (var (_, line) in singleLines)
            AddLine(guideSheet, $"{lineNumber++}", guideName, (string)line!);
        // What the guide says in the tutorial, without the lines whose placeholders are only filled in by the game.
        foreach (var row in TutorialJobs.ReadRows(contentFolder, "navis"))
            AddLine(guideSheet, row["cue"], guideName,
                string.Join(' ', row["text"].Split("\\n").Where(static line => !line.Contains('{'))));
        // The position of a page is its cue number, so "presents" is cue 2. Reordering the names
        // would attach the lines to other cues.
        string[] pages = ["rookie", "missions_open", "presents", "items", "shop", "members", "jukebox"];
        for (int i = 0; i < pages.Length; i++)
            AddLine(SysSound.GetNaviVoice(), $"{i}", guideName, (string)guideLines[pages[i]]!);

        var world = new WorldSource(contentFolder).Master;
        // This already fills cue "1" of each of these people, so the last loop over the same
        // places adds only cue "2" to their sheets.
        foreach (var place in world.m_event_cheer_place!)
            AddLine(SysSound.GetEventVoteVoice(place.chara_id), cue: "1",
                who: GetFirstName(place.chara_id), line: place.cheer_serif!);
        foreach (var voice in world.m_voice!)
        {
            var voiceType = (Sys.MypageVoiceType)world.m_voice_package!
                .First(package => package.voice_package_id == voice.voice_package_id).voice_type;
            var openDate = DateTime.Parse(voice.op_date!);
            bool isAfterAnniversary =
                (openDate.Month, openDate.Day).CompareTo((s_launchDate.Month, s_launchDate.Day)) >= 0;
            // The day before the first anniversary and the anniversary itself both give a
            // difference of 1. Only the second is raised, so they belong to years 1 and 2. The
            // launch day has a difference of 0 and is raised to year 1.
            int gameYear = openDate.Year - s_launchDate.Year; // counted from 1, from one anniversary to the next
            if (isAfterAnniversary) gameYear++;
            AddLine(SysSound.GetMyPageVoice(gameYear, voice.chara_id, voiceType), $"{voice.queue_name}",
                GetFirstName(voice.chara_id), voice.serif!);
        }
        foreach (var row in world.m_event_cheer_place!)
            for (var section = Sys.VoteSection.Normal; section <= Sys.VoteSection.End; section++)
            {
                // The last section has the thanks and cue "2"; the sections before it share the
                // cheer and cue "1". In the sheet of the section, the cue is the card's id
                // instead.
                bool isOver = section == Sys.VoteSection.End;
                string cue = isOver ? "2" : "1", line = isOver ? row.thanks_serif! : row.cheer_serif!;
                AddLine(SysSound.GetVoteEventTopVoice(section), $"{row.card_id1}", GetFirstName(row.chara_id), line);
                AddLine(SysSound.GetEventVoteVoice(row.chara_id), cue, GetFirstName(row.chara_id), line);
            }

        foreach (var (bank, cues) in sheets) yield return CreateSheetJob(contentFolder, orchestra, bank, cues);
    }

    /// <summary>
    /// The text of each cue record holds its name, speaker and line. Together with the version it
    /// makes a string that changes when a line is edited, added or moved.
    /// </summary>
    public static Job CreateSheetJob(string contentFolder, Lazy<Orchestra> orchestra,
        string output, IReadOnlyList<SpokenCue> cues) =>
        new(output, SoundFile.FindInputFiles(contentFolder), RenderingVersion + string.Join('\n', cues), path =>
        {
            // The orchestra is only created when the first job that needs it runs. Cues and waves
            // are both made from the same list in the same order, which is why cue i can point to
            // sound i.
            var studio = new Studio(orchestra.Value, SoundFile.VoiceSampleRate);
            SoundFile.WriteBank(path,
                [.. cues.Select((cue, i) => new Cue(cue.Cue, CueKind.Voice, StreamNumber: 0, SoundIndex: i))], [],
                [.. cues.Select(cue => Wave.Pack(SoundFile.VoiceSampleRate,
                    [FadeOut(studio.RenderLine(cue.Who, cue.Line))]))]);
        });

    /// <summary>Fades out the end of a line. Some lines end on a full vowel, which would click.</summary>
    static float[] FadeOut(float[] line)
    {
        // A hundredth of a second, in samples: 240 at a rate of 24000. The array is changed in
        // place.
        Signal.Fade(line, 0, SoundFile.VoiceSampleRate / 100);
        return line;
    }
}
