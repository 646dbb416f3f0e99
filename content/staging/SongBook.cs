using System.Text.RegularExpressions;
using Quorel.Content.Sound;

namespace Quorel.Content.Staging;

/// <summary>When the sections of the songs begin, and which words are sung at which second.</summary>
public sealed partial class SongBook(string content)
{
    /// <summary>Letters in a line, and a rest after which a new one begins.</summary>
    const int Width = 46;
    const double Rest = 0.7;

    /// <summary>No play lasts longer; songs that go round are followed so far.</summary>
    const double Longest = 240;

    /// <summary>In seconds of the song.</summary>
    public readonly record struct Line(double From, double To, string Words);

    sealed record Song(List<(string Name, double From)> Sections, List<Line> Lines);

    readonly Lazy<Orchestra> m_orchestra = new(() => new(content));
    readonly Dictionary<string, Song> m_songs = [];

    public double StartOf(string song, string section) => section == "" ? 0 : Read(song).Sections.Find(one => one.Name == section).From;
    public IReadOnlyList<Line> WordsOf(string song) => Read(song).Lines;

    Song Read(string name)
    {
        if (m_songs.TryGetValue(name, out var song)) return song;
        var score = m_orchestra.Value.Score(name);
        List<string> order = [.. score.Form];
        if (score.Loop is { } loop)
            while (new Performance(m_orchestra.Value, score, SoundFile.MusicRate, order).Starts[^1] < Longest) order.AddRange(score.Form.SkipWhile(one =>
                one != loop));
        var performance = new Performance(m_orchestra.Value, score, SoundFile.MusicRate, order);
        var words = new List<Line>();
        int singer = score.Players.FindIndex(static player => player.Who.Length > 0);
        bool joined = false;
        for (int i = 0; singer >= 0 && i < order.Count; i++)
        {
            var notes = performance.Notes[singer].Where(note => note.At >= performance.Starts[i] - 0.05 && note.At < performance.Starts[i + 1] - 0.05);
            // "re- turns": what ends with a line goes on with the next syllable.
            foreach (var (note, syllable) in notes.Zip(Syllable().Matches(score.Sections[order[i]].Line(score.Players[singer].Name + ":", ""))))
            {
                string text = syllable.Groups[1].Value;
                if (joined) words[^1] = words[^1] with { To = note.At + note.Span, Words = words[^1].Words + text };
                else words.Add(new(note.At, note.At + note.Span, text));
                joined = syllable.Groups[2].Success;
            }
        }
        return m_songs[name] = new([.. order.Select((one, i) => (one, performance.Starts[i]))], [.. Lines(words)]);
    }

    /// <summary>A line ends with a rest, before a capital, or where it would get too long.</summary>
    static IEnumerable<Line> Lines(List<Line> words)
    {
        for (int i = 0; i < words.Count;)
        {
            int count = 1;
            while (i + count < words.Count && words[i + count].From - words[i + count - 1].To < Rest && !Begins(words[i + count].Words)) count++;
            string phrase = string.Join(' ', words.Skip(i).Take(count).Select(static word => word.Words));
            foreach (string line in TextLines.Break(char.ToUpperInvariant(phrase[0]) + phrase[1..], Width))
            {
                int length = line.Count(static letter => letter == ' ') + 1;
                yield return new(words[i].From, words[i + length - 1].To, line);
                i += length;
            }
        }

        static bool Begins(string word) => char.IsUpper(word[0]) && word[0] != 'I';
    }

    [GeneratedRegex(@"([^\s|-]+)(-)?")]
    private static partial Regex Syllable();
}
