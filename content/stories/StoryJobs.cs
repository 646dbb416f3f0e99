/*
 * Lists the jobs that turn the story sources into assets: shared tables, staff rolls, summaries,
 * then each episode's two files and voices, and the pictures last. The list is produced lazily,
 * but all episodes are read before the first episode job comes out. Each episode adds its pictures
 * to one dictionary keyed by path, so the picture jobs can only follow the episode loop. For the
 * data assets, the serialized text is both what the job compares as its settings and what it
 * writes.
 */
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Quorel.Content.Sound;
using Quorel.Content.Tool;
using Quorel.Engine.Assets;
using Quorel.Features.Story.Data;
using Quorel.Features.Story.Select;
using Quorel.Features.Story.Staffroll;
using Quorel.Platform.Sound;

namespace Quorel.Content.Stories;

/// <summary>Makes the two data assets of each episode, its voices, and the pictures that only stories need.</summary>
public static class StoryJobs
{
    /// <summary>Leaves empty texts out of the assets. Members that nothing sets are empty texts anyway.</summary>
    static readonly JsonSerializerOptions s_json = new(AssetLibrary.Json)
    {
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver
        {
            Modifiers =
            {
                static type =>
                {
                    // Only the exact empty string is left out; a null passes this test, and
                    // members of other types aren't touched.
                    foreach (var member in type.Properties)
                        if (member.PropertyType == typeof(string))
                            member.ShouldSerialize = static (_, value) => value is not "";
                },
            },
        },
    };

    /// <summary>Returns the files of all episodes.</summary>
    public static string[] FindFiles(string contentFolder) =>
        Directory.GetFiles(Path.Combine(contentFolder, "stories", "episodes"), "*.txt").Order(StringComparer.Ordinal)
            .ToArray();

    public static IEnumerable<Job> All(string contentFolder)
    {
        var world = new StoryWorld(contentFolder);
        yield return Job.OfText("DataAsset/Story/Master_Basic.asset", Serialize(StoryMaster.Make(world)));
        foreach (int staffRollPart in (int[])[1, 2])
            yield return Job.OfText($"DataAsset/StaffRoll/Staffroll_{staffRollPart:00}.asset",
                Serialize(MakeStaffRoll(contentFolder, staffRollPart)));
        yield return Job.OfText(AppSceneStory.PathAsset, Serialize(ReadSummaries(contentFolder)));

        // Keyed by output path, so a picture that several episodes show gets one job. The ordinal
        // sorting keeps the order of the jobs the same whatever the culture.
        var pictures = new SortedDictionary<string, StoryPicture>(StringComparer.Ordinal);
        // Episodes are read in parallel, and AsOrdered keeps the order of the files. The readers
        // share one world at the same time, so reading an episode must not change it.
        foreach (var episode in FindFiles(contentFolder).AsParallel().AsOrdered()
            .Select(file => (Key: Path.GetFileNameWithoutExtension(file), Story: StoryReader.Read(world, file)))
            .ToList())
        {
            var (key, story) = episode;
            string name = $"DataAsset/Story/{StoryReader.FolderOf(key)}/{key}";
            string usedAssets = Serialize(story.UsedAssets);
            string scenario = Serialize(new StoryScenarioDataSet
            {
                storyScenarioDataList = [new() { mSheetName = "Scenario", mScenarioDataList = story.Rows }]
            });
            // The faults are part of the settings, so the job changes with them even when the rows
            // stay the same.
            yield return new(name + "_Basic.asset", [], usedAssets + scenario + string.Join('\n', story.Faults), path =>
            {
                // Faults are thrown when the job runs, not while jobs are listed, so one bad
                // episode doesn't keep the others from being listed. Nothing has been written at
                // this point, so neither file is made from a faulty story.
                if (story.Faults.Count > 0) throw new InvalidDataException(string.Join("\n  ", story.Faults));
                File.WriteAllText(path, usedAssets);
                // The second path is derived from the first, "x_Basic.asset" giving
                // "x_Scenario.asset", and must agree with the name in FurtherOutputs.
                File.WriteAllText(path.Replace("_Basic.", "_Scenario."), scenario);
            })
            { FurtherOutputs = [name + "_Scenario.asset"] };
            if (story.Voices.Count > 0) yield return SoundJobs.CreateVoiceJob(contentFolder,
                story.VoiceFile, story.Voices);
            // TryAdd keeps the first picture of a path, so pictures with the same path must look
            // the same.
            foreach (var (path, picture) in story.Pictures) pictures.TryAdd(path, picture);
        }
        // Unlike TryAdd above, Add throws if a path is there already, so an album picture can't
        // share its path with another picture.
        foreach (var (title, (path, _)) in world.Pictures) pictures.Add(path,
            new AlbumPicture(world, contentFolder, title));
        foreach (var (path, picture) in pictures)
            yield return picture.CreateJob(contentFolder, world.PeopleParts, path);
    }

    /// <summary>
    /// Makes the staff roll of a part, with a row for each line in the order in which they rise. The second part also
    /// shows the harbour.
    /// </summary>
    static StaffRollDataAsset MakeStaffRoll(string contentFolder, int part)
    {
        var song = SysSound.GetMusic(AppSceneStaffRoll.SongId);
        var staffRoll = new StaffRollDataAsset
        {
            bgmList = [new()
            {
                path = song.cueSheetPath, cueName = "jukebox6_1", streaming = true, length = 83, titleScrollTime = 4,
                introTime = 7, aidleTime = 9 // seconds before and after the lines rise
            }],
            labelList = [.. TableFile.Read(Path.Combine(contentFolder, "stories", $"staff-roll-{part}.tsv"))
                .Select(static row => new StaffRollLabelData
                {
                    row = int.Parse(row["row"]), place = row["place"], body = row["body"]
                })],
        };
        const int seaTemplate = 1;
        bool showsSea = part == 2;
        // The first part ends here, with music and lines but no templates or animations.
        if (!showsSea) return staffRoll;
        staffRoll.templateList =
            [new() { templateNo = seaTemplate, targetPath = "Sea", resourcePath = AppSceneStaffRoll.PathSea }];
        // The numbers of the animated things in the template of the sea.
        const int ferry = 1, beam = 2, seal = 3, lampIndex = 4;
        staffRoll.introList =
            [new() { startTime = 1.5f, templateNo = seaTemplate, animIdx = lampIndex, clipName = "On" }];
        // Each of these begins when the roll has moved by so many pixels.
        staffRoll.animationList =
        [
            CreateAnimation(rolledPixels: 543, beam, "Look"), CreateAnimation(rolledPixels: 804, ferry, "Pass"),
            CreateAnimation(rolledPixels: 839, beam, "On"), CreateAnimation(rolledPixels: 1537, seal, "Yawn"),
            CreateAnimation(rolledPixels: 1855, seal, "Wake"),
        ];
        return staffRoll;

        static StaffRollAnimationData CreateAnimation(float rolledPixels, int animator, string clip) =>
            new() { startPixel = rolledPixels, templateNo = seaTemplate, animIdx = animator, clipName = clip };
    }

    /// <summary>
    /// A blank-separated cell such as "3 14" becomes the ids 3 and 14, and an empty one an empty
    /// list. A number that can't be parsed throws while the jobs are listed. A row takes one line
    /// of the table, so a line break in a summary is written there as a backslash and an n.
    /// </summary>
    static StorySummaryAsset ReadSummaries(string contentFolder) => new()
    {
        summaryDatas = [.. TableFile.Read(Path.Combine(contentFolder, "stories", "event-summaries.tsv"))
            .Select(static row => new StorySummaryAsset.SummaryData
            {
                event_id = int.Parse(row["event_id"]),
                chara_ids = [.. row["chara_ids"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)],
                chara_text = row["chara_text"], act_num = int.Parse(row["act_num"]),
                summary_text = row["summary_text"].Replace("\\n", "\n"),
            })],
    };

    /// <summary>
    /// The runtime type is passed since the parameter is declared only as object.
    /// </summary>
    static string Serialize(object asset) => JsonSerializer.Serialize(asset, asset.GetType(), s_json);
}
