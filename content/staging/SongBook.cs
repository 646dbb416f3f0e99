using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Quorel.Content.Sound;

namespace Quorel.Content.Staging;

/// <summary>When the sections of the songs begin, and which words are sung at which second.</summary>
public sealed partial class SongBook(string content)
{
    /// <summary>The seconds up to which songs that loop are followed. No play lasts longer.</summary>
    const double MaxSeconds = 240;

    /// <summary>A line of words with its start and end, in seconds of the song.</summary>
    public readonly record struct Line(double From, double To, string Words);

    sealed record Song(List<(string Name, double From)> Sections, List<Line> Lines);

    readonly Lazy<Orchestra> m_orchestra = new(() => new(content));
    /// <summary>Thread-safe: plays are written at the same time, and several ask for the same song.</summary>
    readonly ConcurrentDictionary<string, Lazy<Song>> m_songs = [];

    public double StartOf(string song, string section) =>
        section == "" ? 0 : GetSong(song).Sections.Find(one => one.Name == section).From;
    public IReadOnlyList<Line> LinesOf(string song) => GetSong(song).Lines;

    Song GetSong(string name) => m_songs.GetOrAdd(name, one => new(() => LoadSong(one))).Value;

    Song LoadSong(string name)
    {
        var score = m_orchestra.Value.ReadScore(name);
        List<string> order = [.. score.Form];
        if (score.LoopSection is { } loop)
            while (Perform(order).Starts[^1] < MaxSeconds) order.AddRange(score.Form.SkipWhile(one => one != loop));
        var performance = Perform(order);
        var starts = performance.Starts;
        var words = new List<(double Number, Line Word)>();
        int singer = score.Players.FindIndex(static player => player.Singers.Length > 0);
        // A line of a waltz has four bars, others have two. Words that begin on the last beat belong to the next line.
        double beat = 60 / double.Parse(score.GetHeading("tempo").Split(' ')[0]),
            lineSeconds = (score.GetHeading("time").StartsWith("3/4", StringComparison.Ordinal) ? 12 : 8) * beat;
        bool isJoined = false;
        for (int i = 0; singer >= 0 && i < order.Count; i++)
        {
            var notes = performance.Notes[singer].Where(note => note.Start >= starts[i] - 0.05
                && note.Start < starts[i + 1] - 0.05);
            // "re- turns": what ends with a dash goes on with the next syllable.
            foreach (var (note, syllable) in notes.Zip(Syllable()
                .Matches(score.Sections[order[i]].GetLine(score.Players[singer].Name + ":", ""))))
            {
                string text = syllable.Groups[1].Value;
                double lineStart = Math.Floor((note.Start - starts[i] + 1.1 * beat) / lineSeconds);
                lineStart = lineStart * lineSeconds > starts[i + 1] - starts[i] - beat
                    ? starts[i + 1]
                    : starts[i] + lineStart * lineSeconds;
                if (isJoined)
                    words[^1] = (words[^1].Number,
                        words[^1].Word with { To = note.Start + note.Duration, Words = words[^1].Word.Words + text });
                else words.Add((Math.Round(lineStart, 1), new(note.Start, note.Start + note.Duration, text)));
                isJoined = syllable.Groups[2].Success;
            }
        }
        return new([.. order.Select((one, i) => (one, starts[i]))],
            [.. words.GroupBy(static word => word.Number, static word => word.Word).Select(Join)]);

        Performance Perform(List<string> sections) => new(m_orchestra.Value, score, SoundFile.MusicRate, sections);

        static Line Join(IEnumerable<Line> words)
        {
            string text = string.Join(' ', words.Select(static word => word.Words));
            return new(words.First().From, words.Last().To, char.ToUpperInvariant(text[0]) + text[1..]);
        }
    }

    [GeneratedRegex(@"([^\s|-]+)(-)?")]
    private static partial Regex Syllable();
}
