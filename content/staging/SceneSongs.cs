namespace Quorel.Content.Staging;

/// <summary>The lines that are sung during a scene, in seconds of the scene.</summary>
public sealed class SceneSongs
{
    const double GapSeconds = 0.2;

    public SceneSongs(SceneVocabulary vocabulary, StagedScene scene)
    {
        var music = scene.Cues.Where(static cue => cue.Who == "music").OrderBy(static cue => cue.Time).ToList();
        for (int i = 0; i < music.Count; i++)
        {
            if (music[i].Action == "off") continue;
            string[] songAndSection = music[i].Action.Split(' ');
            var (song, section) = (songAndSection[0], songAndSection.ElementAtOrDefault(1) ?? "");
            // When the whole song would have begun for this section to come now.
            double songStart = music[i].Time - vocabulary.SongBook.StartOf(song, section);
            double songEnd = i + 1 < music.Count ? music[i + 1].Time : scene.FinalPoseTime;
            Lines.AddRange(vocabulary.SongBook.LinesOf(song)
                .Select(line => line with { From = songStart + line.From, To = Math.Min(songEnd, songStart + line.To) })
                .Where(line => line.From >= music[i].Time && line.From < songEnd));
        }
        // Each line of the song ends before the next one begins.
        for (int i = 0; i + 1 < Lines.Count; i++)
            Lines[i] = Lines[i] with { To = Math.Min(Lines[i].To, Lines[i + 1].From - GapSeconds) };
        Words = [.. Lines.Select(static line => line.Text).Distinct()];
    }

    public List<SongBook.SungText> Lines { get; } = [];

    /// <summary>The texts of the sung lines, each once. The game numbers them from 1.</summary>
    public List<string> Words { get; }
}
