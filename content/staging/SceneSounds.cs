using Quorel.Content.Tool;

namespace Quorel.Content.Staging;

/// <summary>The numbers of a scene's sounds and songs in the table from which the game plays them.</summary>
public sealed class SceneSounds
{
    const string CardDrawEffectSheet = "12 9 1", CardDrawSongSheet = "12 9 2";
    readonly Dictionary<string, int> m_ids = [];

    public SceneSounds(SceneVocabulary vocabulary, StagedScene scene)
    {
        // Scenes without a cue sheet of their own use the one on which every effect has its name.
        if (scene.Kind.HasOwnCueSheet)
        {
            var soundNamesByCue = ReadCueSheet(vocabulary, CardDrawEffectSheet);
            // "also 12 9 2 CUE SONG" puts a song on the sheet of the draw's songs, under the name of a cue.
            foreach (string[] line in File.ReadLines(Path.Combine(vocabulary.Folder, "sound", "music.txt"))
                .Select(static line => line.Split(' ')))
                if (line is ["also", .. var sheet, var cue, var song] && string.Join(' ', sheet) == CardDrawSongSheet)
                    soundNamesByCue[cue] = song;
            foreach (var row in TableFile.Read(Path.Combine(vocabulary.Folder, "staging", "rewards", "ScoutSound.tsv")))
                m_ids.TryAdd(soundNamesByCue.GetValueOrDefault(row["cueName"], row["cueName"]), int.Parse(row["id"]));
            return;
        }
        Table = [.. TableFile.Read(Path.Combine(vocabulary.Folder, "staging", "digest", "sounds.tsv"))
            .Select(static row => row["cueName"])];
        for (int i = 0; i < Table.Count; i++) m_ids.TryAdd(Table[i], i + 1);
        if (!scene.Kind.PlaysPartsInOrder) return;
        foreach (string name in scene.Cues
            .Where(static cue => cue.Who is "sound" or "music" && cue.Action != "off")
            .Select(static cue => SoundNameOf(cue.Action)))
            if (m_ids.TryAdd(name, Table.Count + 1)) Table.Add(name);
    }

    /// <summary>The names of the sounds and songs, in the order of the table's rows.</summary>
    public List<string> Table { get; } = [];

    /// <summary>Returns the number of a sound or song, or 0 if the table doesn't have it.</summary>
    public int FindNumber(string name) => m_ids.GetValueOrDefault(SoundNameOf(name));

    /// <summary>Returns the sound that a cue starts or ends: "sea" for "sea" and for "sea off".</summary>
    public static string SoundNameOf(string action) =>
        action.EndsWith(" off", StringComparison.Ordinal) ? action[..^4] : action;

    static Dictionary<string, string> ReadCueSheet(SceneVocabulary vocabulary, string sheetNumbers)
    {
        string heading = $"[{sheetNumbers}]";
        return File.ReadLines(Path.Combine(vocabulary.Folder, "sound", "sheets.txt"))
            .SkipWhile(line => !line.StartsWith(heading)).Skip(1).TakeWhile(static line => !line.StartsWith('['))
            .Select(static line => line.Split(' ')).Where(static cells => cells.Length == 2)
            .ToDictionary(static cells => cells[0], static cells => cells[1]);
    }
}
