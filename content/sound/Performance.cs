using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>
/// Plays a score: turns its bars into notes in seconds. All sections start on a whole sample, so that repeats are
/// alike.
/// </summary>
sealed partial class Performance
{
    readonly Score m_score;
    readonly Orchestra m_orchestra;
    readonly int m_rate;

    public Performance(Orchestra orchestra, Score score, int rate, IEnumerable<string> order)
    {
        (m_orchestra, m_score, m_rate) = (orchestra, score, rate);
        Notes = [.. score.Players.Select(_ => new List<Note>())];
        foreach (var name in order)
            Starts.Add(Math.Round((Starts[^1] + Play(score.Sections[name], Starts[^1])) * rate) / rate);
    }

    /// <summary>The notes of each player, in the order of the score's players.</summary>
    public List<Note>[] Notes { get; }

    /// <summary>When each section starts, in seconds, and at last when the piece ends.</summary>
    public List<double> Starts { get; } = [0.05];

    double Play(Section section, double start)
    {
        double[] meters = [.. section.Line("time", m_score.Heading("time")).Split(' ').Select(meter => meter.Split('/'))
            .Select(meter => 4 * double.Parse(meter[0]) / double.Parse(meter[1]))];
        double[] lengths =
            [.. Enumerable.Range(0, Bars.Read(section.Lines["chords"]).Count).Select(i => meters[i % meters.Length])];
        double end = lengths.Sum();
        double[] clock = Clock(Numbers(section.Line("tempo", m_score.Heading("tempo"))), end),
            loud = Numbers(section.Line("loud", "0"));
        var harmony = Bars.Steps(section.Lines["chords"], lengths)
            .Select(step => (End: step.At + step.Span, Chord: Chords.Read(step.Word, section.Up))).ToList();

        for (int number = 0; number < m_score.Players.Count; number++)
        {
            var player = m_score.Players[number];
            var syllables = Syllable().Matches(section.Line(player.Name + ":", ""))
                .Select(match => match.Value.ToLowerInvariant()).GetEnumerator();
            double loose = IsKit(player) ? m_score.Loose / 2 : m_score.Loose;
            foreach (var note in Phrased([.. Line(player, Bars.Steps(section.Line(player.Name, "."), lengths), harmony,
                section.Up)]))
            {
                int moment = (int)Math.Round(note.At * 24);
                double beat = note.At - BarOf(note.At, lengths), until = Math.Min(note.At + note.Span, end);
                // Each note strays a little, and each player wanders slowly ahead of the others and behind them.
                double late = loose
                    * (Signal.Chance(number, moment) - 0.5 + 0.9 * Math.Sin(0.37 * note.At + 2.4 * number))
                    - player.Early;
                double at = Math.Round((When(clock, note.At) + note.After + late / 1000) * m_rate) / m_rate;
                Notes[number].Add(note with
                {
                    At = Math.Max(0, start + at),
                    Span = When(clock, until) - When(clock, note.At),
                    Loud = Signal.Along(loud, (int)(100 * note.At / end) / 100.0),
                    // First beats are stronger, notes between beats are weaker, and no two strokes are alike.
                    Force = note.Force + (beat < 0.01 ? 0.08 : 0) - (beat % 1 > 0.01 ? 0.06 : 0)
                        + 0.16 * (Signal.Chance(number, moment, 1) - 0.5),
                    Seed = moment * 64 + number,
                    Syllable = player.Who.Length == 0 ? "" : syllables.MoveNext() ? syllables.Current : "u",
                });
            }
        }
        return clock[^1];
    }

    /// <summary>
    /// Lets each phrase grow towards its highest note and sink to its end. A phrase ends at a rest of a beat, or after
    /// sixteen beats.
    /// </summary>
    static List<Note> Phrased(List<Note> notes)
    {
        for (int start = 0, end; start < notes.Count; start = end)
        {
            int top = start;
            for (end = start + 1; end < notes.Count && notes[end].At - notes[end - 1].At - notes[end - 1].Span < 0.99
                && notes[end].At - notes[start].At < 16; end++)
                if (notes[end].Pitch > notes[top].Pitch) top = end;
            double first = notes[start].At, peak = notes[top].At, last = notes[end - 1].At;
            for (int i = start; i < end && last > first; i++)
            {
                double at = notes[i].At,
                    height = at <= peak
                        ? (peak == first ? 1 : (at - first) / (peak - first))
                        : (last - at) / (last - peak);
                notes[i] = notes[i] with { Force = notes[i].Force + 0.12 * (height - 0.5) };
            }
        }
        return notes;
    }

    /// <summary>Turns the words of a player's line into notes, numbered tones, whole chords or drums.</summary>
    IEnumerable<Note> Line(Musician player, List<Step> steps, List<(double End, Chord Chord)> harmony, int up)
    {
        bool drums = IsKit(player);
        int[]? last = null;
        double before = 0;
        foreach (var (at, span, word) in steps)
        {
            var (until, chord) = harmony.First(item => item.End > at + 0.001);
            var plain = word.Trim('!', '\'', '?', '~');
            int slash = plain.LastIndexOf('/');
            var (grace, sound) = slash < 0 ? ("", plain) : (plain[..slash], plain[(slash + 1)..]);
            double length = player.Pedal ? Math.Max(span, until - at) : span,
                force = 0.6 + (word.Contains('!') ? 0.25 : 0) - (word.Contains('?') ? 0.2 : 0);
            if (word.Contains('\'')) length = span / 2;
            double? slide = word.Contains('~') ? before : null;
            if (drums)
            {
                foreach (var letter in sound.Split('+')) yield return new(at, length, 0, letter, force, null, 0);
                continue;
            }
            int[] pitches = sound == "*"
                ? last = Chords.Voicing(chord, player.From, last)
                : [.. sound.Split('+')
                    .Select(one => int.TryParse(one, out int degree)
                        ? Chords.Degree(chord, player.From, degree)
                        : Chords.Pitch(one) + up)];
            if (grace != "") yield return new(at, 0.12, Chords.Pitch(grace) + up, null, 0.5, slide, 0);
            double strum = m_orchestra.Instruments[player.Instrument].Strum;
            for (int i = 0; i < pitches.Length; i++) // strummed down on the beat, up between
                yield return new(at, length, pitches[at % 1 < 0.01 ? i : ^(i + 1)], null, force, slide,
                    i * strum + (grace != "" ? 0.07 : 0));
            before = pitches[0];
        }
    }

    bool IsKit(Musician player) => m_orchestra.Instruments[player.Instrument].Kit != null;

    static double[] Numbers(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(double.Parse)];

    static double BarOf(double at, double[] lengths)
    {
        double start = 0;
        foreach (double length in lengths)
        {
            if (start + length > at + 0.001) break;
            start += length;
        }
        return start;
    }

    /// <summary>Returns the seconds since a section's start for every 24th of a quarter note.</summary>
    static double[] Clock(double[] tempo, double quarters)
    {
        var clock = new double[(int)(quarters * 24) + 1];
        for (int i = 1; i < clock.Length; i++)
            clock[i] = clock[i - 1] + 60 / Signal.Along(tempo, (i - 1) / Math.Max(1.0, clock.Length - 2)) / 24;
        return clock;
    }

    double When(double[] clock, double at)
    {
        at += Math.Min(at % 1, 1 - at % 1) * (m_score.Swing - 1);
        // The tempo isn't steady: each phrase begins slowly, is faster in its middle and slows down at its end, where
        // all players are on time again.
        double way = at * 24 / (clock.Length - 1), phrases = Math.Max(1, Math.Round((clock.Length - 1) / 24.0 / 16));
        return Signal.Along(clock, Math.Clamp(way, 0, 1)) + 0.02 * Math.Sin(2 * Math.PI * way * phrases);
    }

    [GeneratedRegex(@"[^\s|-]+")]
    private static partial Regex Syllable();
}
