namespace Quorel.Content.Staging;

/// <summary>The lines that are sung during a scene, in seconds of the scene.</summary>
public sealed class SceneSongs
{
    const double Leaves = 0.2;

    public SceneSongs(Company company, StagedScene scene)
    {
        var music = scene.Cues.Where(static cue => cue.Who == "music").OrderBy(static cue => cue.At).ToList();
        for (int i = 0; i < music.Count; i++)
        {
            if (music[i].What == "off") continue;
            string[] words = music[i].What.Split(' ');
            double begin = music[i].At - company.SongBook.StartOf(words[0], words.ElementAtOrDefault(1) ?? ""),
                until = i + 1 < music.Count ? music[i + 1].At : scene.LastPicture;
            Lines.AddRange(company.SongBook.WordsOf(words[0])
                .Select(line => new SongBook.Line(begin + line.From, Math.Min(until, begin + line.To), line.Words))
                .Where(line => line.From >= music[i].At && line.From < until));
        }
        // One line has left before the next one comes.
        for (int i = 0; i + 1 < Lines.Count; i++)
            Lines[i] = Lines[i] with { To = Math.Min(Lines[i].To, Lines[i + 1].From - Leaves) };
        Words = [.. Lines.Select(static line => line.Words).Distinct()];
    }

    public List<SongBook.Line> Lines { get; } = [];

    /// <summary>The text of each line once. The game numbers the texts from 1.</summary>
    public List<string> Words { get; }
}
