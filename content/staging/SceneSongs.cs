namespace Quorel.Content.Staging;

/// <summary>The lines that are sung during a scene, in seconds of the scene.</summary>
public sealed class SceneSongs
{
    const double GapSeconds = 0.2;

    public SceneSongs(SceneVocabulary company, StagedScene scene)
    {
        var music = scene.Cues.Where(static cue => cue.Who == "music").OrderBy(static cue => cue.Time).ToList();
        for (int i = 0; i < music.Count; i++)
        {
            if (music[i].What == "off") continue;
            string[] words = music[i].What.Split(' ');
            double begin = music[i].Time - company.SongBook.StartOf(words[0], words.ElementAtOrDefault(1) ?? ""),
                until = i + 1 < music.Count ? music[i + 1].Time : scene.LastPicture;
            Lines.AddRange(company.SongBook.LinesOf(words[0])
                .Select(line => new SongBook.Line(begin + line.From, Math.Min(until, begin + line.To), line.Words))
                .Where(line => line.From >= music[i].Time && line.From < until));
        }
        // One line has left before the next one comes.
        for (int i = 0; i + 1 < Lines.Count; i++)
            Lines[i] = Lines[i] with { To = Math.Min(Lines[i].To, Lines[i + 1].From - GapSeconds) };
        Words = [.. Lines.Select(static line => line.Words).Distinct()];
    }

    public List<SongBook.Line> Lines { get; } = [];

    /// <summary>The text of each line once. The game numbers the texts from 1.</summary>
    public List<string> Words { get; }
}
