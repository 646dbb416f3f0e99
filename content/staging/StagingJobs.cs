using System.Text.Json;
using Quorel.Content.Tool;
using Quorel.Engine.Assets;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Duel;
using Quorel.Ui.People;

namespace Quorel.Content.Staging;

/// <summary>Packs what stages need besides sequences: the moves, and the tables with numbered rows.</summary>
public static class StagingJobs
{
    public const string Files = "DataAsset/Performance/ReelFiles/";

    /// <summary>The table of voices in plays. The first table of voices belongs to duels.</summary>
    public const string StageVoicesPath = Files + "CRI/Voice/Voice_002.asset";

    /// <summary>Tables of rows, each with the name that the game has for it.</summary>
    static readonly (string File, string Path)[] s_tables =
    [
        ("plays/tables/MessageInfo_001", Files + "MessageInfo/MessageInfo_001"),
        ("plays/tables/EmoIcon_001", Files + "EmoIcon/EmoIcon_001"),
        ("plays/tables/ShowLabelInfo_001", Files + "ShowLabelInfo/ShowLabelInfo_001"),
        ("duel/Voice_001", Files + "CRI/Voice/Voice_001"),
        ("digest/sounds", "DataAsset/EtudeBattle/Se"),
        ("duel/WinMessage", "DataAsset/EtudeBattle/WinMessage"), ("digest/sounds", "DataAsset/Digest/DigestMasterSe"),
        ("digest/DigestMasterVoice", "DataAsset/Digest/DigestMasterVoice"),
        ("rewards/ScoutSound", "DataAsset/Scout/ScoutSound"),
    ];

    public static IEnumerable<Job> All(string content)
    {
        yield return Text(MoveBook.Path, JsonSerializer.Serialize(MoveFile.Small(content), AssetLibrary.Json));
        yield return Text(LivingBook.Path, JsonSerializer.Serialize(MoveFile.Large(content), AssetLibrary.Json));
        foreach (var (file, path) in s_tables)
            yield return Text(path + ".asset", Rows(Path.Combine(content, "staging", file + ".tsv")));

        yield return Text("DataAsset/EtudeBattle/InGameMessage.asset", InDuels(content));
        yield return Text(EtudeDataSet.PathOf(301),
            AroundDuels(Path.Combine(content, "staging", "duel", "EtudeBattle_301.tsv")));
        var lines = new StageVoices(content).Lines;
        string voices = Numbered(Enumerable.Range(1, 6)
            .SelectMany(slot => lines.Select((line, i) => (slot, i, line.Cue))).ToList(),
            static (_, one) => new ReelVoiceScriptableData
            {
                id = one.slot * StageVoices.Slot + one.i + 1, charaNumber = one.slot, playType = "VOICE",
                cueSheet = "Sound008/Sound008_011_{0:000}", cueName = one.Cue
            });
        foreach (string path in (string[])[StageVoicesPath, "DataAsset/OutingMain/Table/Voice_001.asset"])
            yield return Text(path, voices);

        var company = new Company(content);
        foreach (var scene in StagedScene.All(company).Where(static scene => scene.Kind.IsTold))
        {
            if (scene.Faults.Count > 0) continue;
            var (texts, sounds, name) = (new SceneTexts(scene), new SceneSounds(company, scene),
                $"{scene.Folder}_{scene.Name}");
            if (scene.Kind.IsTimeline)
                foreach (var sequence in SequenceList.Of(scene))
                {
                    string timeline = "Timeline_" + sequence.Path[(sequence.Path.LastIndexOf('/') + 1)..],
                        folder = sequence.Path.Split('/')[^2];
                    var writer = new TimelineWriter(timeline, sequence.To - sequence.From);
                    SequenceTemplates.Write(writer, company, sequence, texts, sounds);
                    yield return Text($"DataAsset/OutingMain/TimelineCustomAsset/{folder}/{timeline}.asset",
                        writer.ToJson());
                }
            if (texts.Messages.Count > 0)
                yield return Text($"{Files}MessageData/{name}.asset",
                    Numbered(texts.Messages,
                        static (id, text) => new ReelMessageDataScriptableData
                        {
                            messageId = id, message = SceneTexts.Lines(text)
                        }));
            if (texts.Narrations.Count > 0)
                yield return Text($"{Files}Narration/{name}.asset",
                    Numbered(texts.Narrations,
                        static (id, text) => new ReelNarrationScriptableData { narrationId = id, body = text }));
            if (texts.Labels.Count > 0) yield return Text($"{Files}ShowLabelData/{name}.asset",
                Numbered(texts.Labels, static (id, text) => new ReelShowLabelData { id = id, text = text }));
            if (scene.Kind.IsPerformance && new SceneSongs(company, scene).Words is { Count: > 0 } words)
                yield return Text($"{Files}SongWords/{name}.asset",
                    Numbered(words,
                        static (id, text) => new ReelSongWordsScriptableData { wordsId = id, words = text }));
            yield return Text($"{Files}CRI/Sound/{name}.asset",
                Numbered(sounds.Table, (id, sound) => Row(company, id, sound)));
            if (scene.Kind.IsPerformance)
                yield return Text($"DataAsset/Performance/Master/performance_{int.Parse(scene.Name[^1..]):000}.asset",
                    JsonSerializer.Serialize(PlayManifest.Of(company, scene, texts), AssetLibrary.Json));
        }
    }

    /// <summary>Returns the row of a sound. Effects share a sheet; songs have their own or the background's.</summary>
    static ReelSoundScriptableData Row(Company company, int id, string sound)
    {
        string song = sound.Split(' ')[0];
        if (!company.Songs.ContainsKey(song))
            return new() { id = id, playType = "SE", cueSheet = "Sound010/Sound010_001_001", cueName = sound };
        int number = company.Jukebox.GetValueOrDefault(song, int.MaxValue);
        return !company.Looped.Contains(song) && number < 900
            ? new()
            {
                id = id, playType = "BGM", cueSheet = $"Sound007/Sound007_001_{number:000}",
                cueName = $"jukebox{number}_1", streaming = true
            }
            : new() { id = id, playType = "BGM", cueSheet = "Sound011/Sound011_002_001", cueName = song };
    }

    /// <summary>Returns the asset of a duel's songs and places. Rows of places have only two cells.</summary>
    static string AroundDuels(string file)
    {
        var rows = File.ReadLines(file).Skip(1).Select(static line => line.Split('\t'))
            .ToLookup(static row => row.Length == 2);
        return JsonSerializer.Serialize(new
        {
            etudeBgData = rows[true].Select(static row => new EtudeBgData(row[0], row[1])),
            etudeBgmData = rows[false].Select(static row => new EtudeBgmData(row[0], row[1], row[2], row[3])),
        }, AssetLibrary.Json);
    }

    /// <summary>Returns the messages of duels, with what each rival and each actor says when they are beaten.</summary>
    static string InDuels(string content)
    {
        const int rivalBeaten = 5, beaten = 6, width = 26;
        using var people = JsonDocument.Parse(File.ReadAllText(Path.Combine(content, "world", "actors.json")));
        var root = people.RootElement;
        return JsonSerializer.Serialize(new
        {
            dataList = File.ReadLines(Path.Combine(content, "staging", "duel", "InGameMessage.tsv")).Skip(1)
                .Select(static line => line.Split('\t'))
                .Select(static cells => new ReelMessageDataScriptableData
                {
                    messageId = int.Parse(cells[0]), message = SceneTexts.Lines(cells[1], width)
                }).Concat(Last(root.GetProperty("rivals").GetProperty("members"), rivalBeaten, "beaten"))
                .Concat(Last(root.GetProperty("actors"), beaten, "lost")),
        }, AssetLibrary.Json);

        static IEnumerable<ReelMessageDataScriptableData> Last(JsonElement people, int number, string when) =>
            people.EnumerateArray()
                .Select(one => new ReelMessageDataScriptableData
                {
                    messageId = number * 10000 + one.GetProperty("id").GetInt32() * 10,
                    message = SceneTexts.Lines(one.GetProperty("lines").GetProperty(when).GetString()!, width)
                });
    }

    static Job Text(string output, string json) => new(output, [], json, path => File.WriteAllText(path, json));

    static string Numbered<TOne, T>(List<TOne> texts, Func<int, TOne, T> row) =>
        JsonSerializer.Serialize(new
        {
            dataList = texts.Select((text, i) => row(i + 1,
        text))
        }, AssetLibrary.Json);

    /// <summary>Returns the asset of a table. Cells become numbers if all cells of their column are numbers.</summary>
    static string Rows(string file)
    {
        string[][] lines = [.. File.ReadLines(file).Select(static line => line.Split('\t'))];
        bool[] numbers =
            [.. lines[0].Select((_, column) => lines.Skip(1).All(row => int.TryParse(row[column], out int _)))];
        var rows = lines.Skip(1)
            .Select(row => lines[0].Select((name, column) => (name, Value: Cell(name, row[column], numbers[column])))
                .ToDictionary(static cell => cell.name, static cell => cell.Value));
        return JsonSerializer.Serialize(new Dictionary<string, object>
        {
            [lines[0].Contains("fontSize") ? "labelList" : "dataList"] = rows,
        },
            AssetLibrary.Json);
    }

    static object Cell(string column, string text, bool number) =>
        column == "streaming" ? text is "1" or "true" : number ? int.Parse(text) : text;
}
