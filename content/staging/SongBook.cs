using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Quorel.Content.Sound;

namespace Quorel.Content.Staging;

/// <summary>When the sections of the songs begin, and which words are sung at which second.</summary>
public sealed partial class SongBook(string contentFolder)
{
    /// <summary>The seconds up to which songs that loop are followed. No play lasts longer.</summary>
    const double MaxSeconds = 240;

    /// <summary>A line of words with its start and end, in seconds of the song.</summary>
    public readonly record struct SungText(double From, double To, string Text);

    sealed record Song(List<(string Name, double From)> Sections, List<SungText> Lines);

    readonly Lazy<Orchestra> m_orchestra = new(() => new(contentFolder));

    /// <summary>All songs that were asked for. Plays are written at the same time, on several threads.</summary>
    readonly ConcurrentDictionary<string, Lazy<Song>> m_songs = [];

    public double StartOf(string song, string section) =>
        section == "" ? 0 : GetSong(song).Sections.Find(one => one.Name == section).From;
    public IReadOnlyList<SungText> LinesOf(string song) => GetSong(song).Lines;

    Song GetSong(string name) => m_songs.GetOrAdd(name, one => new(() => LoadSong(one))).Value;

    Song LoadSong(string name)
    {
        var score = m_orchestra.Value.ReadScore(name);
        List<string> sectionNames = [.. score.SectionNames];
        if (score.LoopSection is { } loop)
            while (PlayScore(sectionNames).SectionStarts[^1] < MaxSeconds)
                sectionNames.AddRange(score.SectionNames.SkipWhile(section => section != loop));
        var playedScore = PlayScore(sectionNames);
        var sectionStarts = playedScore.SectionStarts;
        var words = new List<(double LineStart, SungText Word)>();
        int singerIndex = score.Musicians.FindIndex(static musician => musician.Singers.Length > 0);
        // A line of a waltz has four bars, others have two. Words that begin on the last beat belong to the next line,
        // even if they come a little early.
        double beatSeconds = 60 / double.Parse(score.GetHeading("tempo").Split(' ')[0]);
        bool isWaltz = score.GetHeading("time").StartsWith("3/4", StringComparison.Ordinal);
        int beatsPerLine = isWaltz ? 12 : 8;
        double lineSeconds = beatsPerLine * beatSeconds;
        bool continuesWord = false;
        for (int i = 0; singerIndex >= 0 && i < sectionNames.Count; i++)
        {
            const double earliness = 0.05; // how early the first note of a section may be
            var notes = playedScore.Notes[singerIndex].Where(note => note.Start >= sectionStarts[i] - earliness
                && note.Start < sectionStarts[i + 1] - earliness);
            // A syllable that ends with a dash and the next one are a single word: "re- turns".
            foreach (var (note, syllable) in notes.Zip(SyllablePattern()
                .Matches(score.Sections[sectionNames[i]].GetLine(score.Musicians[singerIndex].Name + ":", ""))))
            {
                string text = syllable.Groups[1].Value;
                double noteEnd = note.Start + note.Duration;
                const double upbeat = 1.1; // in beats
                double lineIndex = Math.Floor((note.Start - sectionStarts[i] + upbeat * beatSeconds) / lineSeconds);
                double sectionSeconds = sectionStarts[i + 1] - sectionStarts[i];
                bool belongsToNextSection = lineIndex * lineSeconds > sectionSeconds - beatSeconds;
                double lineStart = belongsToNextSection
                    ? sectionStarts[i + 1]
                    : sectionStarts[i] + lineIndex * lineSeconds;
                if (continuesWord)
                {
                    var word = words[^1].Word;
                    words[^1] = words[^1] with { Word = word with { To = noteEnd, Text = word.Text + text } };
                }
                else words.Add((Math.Round(lineStart, 1), new(note.Start, noteEnd, text)));
                continuesWord = syllable.Groups[2].Success;
            }
        }
        return new([.. sectionNames.Select((one, i) => (one, sectionStarts[i]))],
            [.. words.GroupBy(static word => word.LineStart, static word => word.Word).Select(Join)]);

        PlayedScore PlayScore(List<string> sections) =>
            new(m_orchestra.Value, score, SoundFile.MusicSampleRate, sections);

        static SungText Join(IEnumerable<SungText> words)
        {
            string text = string.Join(' ', words.Select(static word => word.Text));
            return new(words.First().From, words.Last().To, char.ToUpperInvariant(text[0]) + text[1..]);
        }
    }

    [GeneratedRegex(@"([^\s|-]+)(-)?")]
    private static partial Regex SyllablePattern();
}
