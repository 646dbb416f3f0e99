/*
 * Yields the jobs that turn staging content, such as tab-separated tables, actors' lines and
 * scenes, into JSON assets at the paths given here. All is an iterator: it starts with what
 * belongs to no single scene, then goes through the scenes whose parts play in order and packs
 * their timelines, texts and sounds. The helpers build rows and serialize them, with
 * AssetLibrary.Json as their shared settings. SerializeNumbered hands out ids by position, from 1,
 * so a change in the order of a list renumbers its rows.
 */
using System.Text.Json;
using Quorel.Content.Tool;
using Quorel.Engine.Assets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Duel;
using Quorel.Platform.Sound;
using Quorel.Ui.People;

namespace Quorel.Content.Staging;

/// <summary>Packs what stages need besides sequences: the moves, and the tables with numbered rows.</summary>
public static class StagingJobs
{
    /// <summary>
    /// Ends with a slash because the paths below are joined to it by plain concatenation.
    /// </summary>
    public const string ReelFilesFolder = "DataAsset/Performance/ReelFiles/";

    /// <summary>The table of voices in plays. The first table of voices belongs to duels.</summary>
    public const string StageVoicesPath = ReelFilesFolder + "CRI/Voice/Voice_002.asset";

    /// <summary>Tables of rows, each with the name that the game has for it.</summary>
    static readonly (string File, string Path)[] s_tables =
    [
        ("plays/tables/MessageInfo_001", ReelFilesFolder + "MessageInfo/MessageInfo_001"),
        ("plays/tables/EmoIcon_001", ReelFilesFolder + "EmoIcon/EmoIcon_001"),
        ("plays/tables/ShowLabelInfo_001", ReelFilesFolder + "ShowLabelInfo/ShowLabelInfo_001"),
        ("duel/Voice_001", ReelFilesFolder + "CRI/Voice/Voice_001"),
        ("digest/sounds", "DataAsset/EtudeBattle/Se"),
        ("duel/WinMessage", "DataAsset/EtudeBattle/WinMessage"), ("digest/sounds", "DataAsset/Digest/DigestMasterSe"),
        ("digest/DigestMasterVoice", "DataAsset/Digest/DigestMasterVoice"),
        ("rewards/ScoutSound", "DataAsset/Scout/ScoutSound"),
    ];

    /// <summary>
    /// Runs as it is enumerated: a table is read and serialized just before its job is returned, so
    /// a malformed one throws in the middle of the enumeration, after earlier jobs have been handed
    /// out.
    /// </summary>
    public static IEnumerable<Job> All(string contentFolder)
    {
        yield return Job.OfAsset(MoveBook.Path, MoveFile.ReadMoveBook(contentFolder));
        yield return Job.OfAsset(LivingBook.Path, MoveFile.ReadLargeFigures(contentFolder));
        // One source can feed two assets, as digest/sounds does. The source is looked up under
        // "staging" with ".tsv" added, while the asset's path gets ".asset".
        foreach (var (file, path) in s_tables)
            yield return Job.OfText(path + ".asset",
                SerializeTable(Path.Combine(contentFolder, "staging", file + ".tsv")));

        yield return Job.OfText("DataAsset/EtudeBattle/InGameMessage.asset", SerializeDuelMessages(contentFolder));
        // Chooses both the source file and the asset's path, so the two can't drift apart.
        const int duelNumber = 301;
        yield return Job.OfText(EtudeDataSet.PathOf(duelNumber),
            SerializeDuelSettings(Path.Combine(contentFolder, "staging", "duel", $"EtudeBattle_{duelNumber}.tsv")));
        var lines = new StageVoices(contentFolder).Lines;
        const int slotCount = 6;
        // Repeats the whole list of lines for each slot. The row number from SerializeNumbered is
        // ignored, because the id is made of slot and line: the third line of slot 2 gets 2 *
        // VoicesPerSpeaker + 3. Ids stay distinct as long as there are no more lines than
        // VoicesPerSpeaker. The string in cueSheet isn't interpolated, so its braces reach the
        // asset as they stand.
        string voices = SerializeNumbered(Enumerable.Range(1, slotCount)
            .SelectMany(slot => lines.Select((line, i) => (Slot: slot, LineIndex: i, line.Cue))).ToList(),
            static (_, voice) => new ReelVoiceScriptableData
            {
                id = voice.Slot * StageVoices.VoicesPerSpeaker + voice.LineIndex + 1, charaNumber = voice.Slot,
                playType = "VOICE", cueSheet = "Sound008/Sound008_011_{0:000}", cueName = voice.Cue
            });
        // Both tables get the same text, so an id means the same voice in either.
        foreach (string path in (string[])[StageVoicesPath, "DataAsset/OutingMain/Table/Voice_001.asset"])
            yield return Job.OfText(path, voices);

        var vocabulary = new SceneVocabulary(contentFolder);
        foreach (var scene in StagedScene.All(vocabulary).Where(static scene => scene.Kind.PlaysPartsInOrder))
        {
            // A scene with faults gets none of the assets below, while the remaining scenes are
            // still packed.
            if (scene.Faults.Count > 0) continue;
            // The timelines and the tables of this scene work from the same texts and sounds.
            // Separate instances would have to number their entries alike for the ids to match.
            var texts = new SceneTexts(scene);
            var sounds = new SceneSounds(vocabulary, scene);
            string name = $"{scene.Folder}_{scene.Name}";
            if (scene.Kind.IsPlayedAsTimelines)
                foreach (var sequence in SequenceList.Of(scene))
                {
                    // Takes what follows the last slash: a path "a/b/c" gives "Timeline_c".
                    string timeline = "Timeline_" + sequence.Path[(sequence.Path.LastIndexOf('/') + 1)..];
                    // Takes the segment before the last, "b" in "a/b/c", so a sequence's path
                    // needs at least one slash.
                    string folder = sequence.Path.Split('/')[^2];
                    var writer = new TimelineWriter(timeline, sequence.EndTime - sequence.StartTime);
                    SequenceTemplates.Write(writer, vocabulary, sequence, texts, sounds);
                    yield return Job.OfText(
                        $"DataAsset/OutingMain/TimelineCustomAsset/{folder}/{timeline}.asset", writer.ToJson());
                }
            // Messages, narrations, labels and song words get an asset only if there are any. The
            // table of sounds further down is written even when it is empty.
            if (texts.Messages.Count > 0)
                yield return Job.OfText($"{ReelFilesFolder}MessageData/{name}.asset",
                    SerializeNumbered(texts.Messages,
                        static (id, text) => new ReelMessageDataScriptableData
                        {
                            messageId = id, message = SceneTexts.BreakLines(text)
                        }));
            if (texts.Narrations.Count > 0)
                yield return Job.OfText($"{ReelFilesFolder}Narration/{name}.asset",
                    SerializeNumbered(texts.Narrations,
                        static (id, text) => new ReelNarrationScriptableData { narrationId = id, body = text }));
            if (texts.Labels.Count > 0) yield return Job.OfText($"{ReelFilesFolder}ShowLabelData/{name}.asset",
                SerializeNumbered(texts.Labels, static (id, text) => new ReelShowLabelData { id = id, text = text }));
            // The check of the kind comes first, so the songs are worked out for theatre plays
            // alone.
            if (scene.Kind.IsTheatrePlay && new SceneSongs(vocabulary, scene).Words is { Count: > 0 } words)
                yield return Job.OfText($"{ReelFilesFolder}SongWords/{name}.asset",
                    SerializeNumbered(words,
                        static (id, text) => new ReelSongWordsScriptableData { wordsId = id, words = text }));
            yield return Job.OfText($"{ReelFilesFolder}CRI/Sound/{name}.asset",
                SerializeNumbered(sounds.Table, (id, sound) => CreateSoundRow(vocabulary, id, sound)));
            // The last character of the scene's name is the number of the performance and must be
            // a digit, or parsing throws: a name that ends in 3 gives performance_003.
            if (scene.Kind.IsTheatrePlay)
                yield return Job.OfAsset(
                    $"DataAsset/Performance/Master/performance_{int.Parse(scene.Name[^1..]):000}.asset",
                    PlayManifest.Of(vocabulary, scene, texts));
        }
    }

    /// <summary>
    /// Returns the row of a sound. Effects share a cue sheet; songs have their own or that of the background music.
    /// </summary>
    static ReelSoundScriptableData CreateSoundRow(SceneVocabulary vocabulary, int id, string sound)
    {
        // Only the first word is looked up as a song, so a song may have more words after it. For
        // an effect, the whole text is the name of the cue.
        string song = sound.Split(' ')[0];
        if (!vocabulary.Songs.ContainsKey(song))
            return new() { id = id, playType = "SE", cueSheet = "Sound010/Sound010_001_001", cueName = sound };
        // A song without a jukebox number gets the largest int, which fails the comparison below
        // and sends it to the shared sheet. A song with number 7 that isn't looped, and is within
        // the limit, gets the sheet Sound007_001_007 and the cue jukebox7_1.
        int songNumber = vocabulary.JukeboxNumbers.GetValueOrDefault(song, int.MaxValue);
        bool hasOwnSheet = !vocabulary.LoopedSongs.Contains(song) && songNumber <= AppBgmManager.LastSongWithOwnSheet;
        return hasOwnSheet
            ? new()
            {
                id = id, playType = "BGM", cueSheet = $"Sound007/Sound007_001_{songNumber:000}",
                cueName = $"jukebox{songNumber}_1", streaming = true
            }
            : new() { id = id, playType = "BGM", cueSheet = "Sound011/Sound011_002_001", cueName = song };
    }

    /// <summary>Returns the asset of a duel's songs and places. Rows of places have only two cells.</summary>
    static string SerializeDuelSettings(string file)
    {
        // Skips the heading and keeps the rows in a list, as they are filtered twice. An empty
        // line has one cell and so lands in neither group. A song needs four cells: with three it
        // counts as a song but throws when its fourth is read.
        var rows = File.ReadLines(file).Skip(1).Select(static line => line.Split('\t')).ToList();
        var places = rows.Where(static row => row.Length == 2);
        var songs = rows.Where(static row => row.Length > 2);
        return JsonSerializer.Serialize(new
        {
            etudeBgData = places.Select(static row => new EtudeBgData(row[0], row[1])),
            etudeBgmData = songs.Select(static row => new EtudeBgmData(row[0], row[1], row[2], row[3])),
        }, AssetLibrary.Json);
    }

    /// <summary>Returns the messages of duels, with what each rival and each actor says when they are beaten.</summary>
    static string SerializeDuelMessages(string contentFolder)
    {
        const int beatenRivalMessage = 5, beatenActorMessage = 6, lineWidth = 26;
        // Must stay open until the serializer returns, because the messages are lazy and read from
        // this document while they are being written.
        using var people = JsonDocument.Parse(File.ReadAllText(Path.Combine(contentFolder, "world", "actors.json")));
        var root = people.RootElement;
        // The rows of the table come first, then those of rivals, then those of actors. Nothing
        // here checks that their ids differ.
        return JsonSerializer.Serialize(new
        {
            dataList = TableFile.Read(Path.Combine(contentFolder, "staging", "duel", "InGameMessage.tsv"))
                .Select(static row => new ReelMessageDataScriptableData
                {
                    messageId = int.Parse(row["messageId"]), message = SceneTexts.BreakLines(row["message"], lineWidth)
                })
                .Concat(BeatenMessages(root.GetProperty("rivals").GetProperty("members"), beatenRivalMessage, "beaten"))
                .Concat(BeatenMessages(root.GetProperty("actors"), beatenActorMessage, "lost")),
        }, AssetLibrary.Json);

        // The ids of rivals and actors stay apart while a person's id is below 1000: rival 1001
        // would get 60010, which is also the id for actor 1. A person without the named line makes
        // the lookup throw.
        static IEnumerable<ReelMessageDataScriptableData> BeatenMessages(JsonElement people,
            int number, string lineName) =>
                from person in people.EnumerateArray()
                let text = person.GetProperty("lines").GetProperty(lineName).GetString()!
                select new ReelMessageDataScriptableData
                {
                    // A duel's messages have ids such as 50170: message 5 of person 17.
                    messageId = number * 10000 + person.GetProperty("id").GetInt32() * 10,
                    message = SceneTexts.BreakLines(text, lineWidth)
                };
    }

    /// <param name="createRow">Makes the row of a text, given the text's number, from 1, and the text.</param>
    static string SerializeNumbered<TItem, T>(List<TItem> texts, Func<int, TItem, T> createRow) =>
        JsonSerializer.Serialize(new
        {
            dataList = texts.Select((text, i) => createRow(i + 1, text))
        }, AssetLibrary.Json);

    /// <summary>Returns the asset of a table. Cells become numbers if all cells of their column are numbers.</summary>
    static string SerializeTable(string file)
    {
        // The first line holds the names of the columns. Later lines need at least as many cells,
        // or indexing throws; cells beyond the headings are left out.
        string[][] lines = [.. File.ReadLines(file).Select(static line => line.Split('\t'))];
        // A single cell that isn't an integer, even an empty one, makes its whole column text, so
        // a column has one type throughout.
        bool[] areNumbers =
            [.. lines[0].Select((_, column) => lines.Skip(1).All(row => int.TryParse(row[column], out int _)))];
        // The names become the keys of a row, so a heading that occurs twice throws.
        var rows = lines.Skip(1)
            .Select(row => lines[0].Select((name, column) => (name, Value: Cell(name, row[column], areNumbers[column])))
                .ToDictionary(static cell => cell.name, static cell => cell.Value));
        // The heading "fontSize" marks a table of labels, whose rows go under another key.
        string listName = lines[0].Contains("fontSize") ? "labelList" : "dataList";
        return JsonSerializer.Serialize(new Dictionary<string, object> { [listName] = rows }, AssetLibrary.Json);
    }

    /// <summary>
    /// Returns object so that the serializer goes by the type of the value itself and writes
    /// numbers and booleans without quotes.
    /// </summary>
    static object Cell(string column, string text, bool isNumber)
    {
        // Comes before the test for numbers, or a column of 0 and 1 would become integers. Any
        // other text, "True" included, gives false.
        if (column == "streaming") return text is "1" or "true";
        return isNumber ? int.Parse(text) : text;
    }
}
