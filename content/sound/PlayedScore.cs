using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>
/// Plays a score: turns its bars into notes in seconds. All sections start on a whole sample, so that repeats are
/// alike.
/// </summary>
sealed partial class PlayedScore
{
    /// <summary>The steps of a quarter note in which tempo and chance are counted.</summary>
    const int TicksPerBeat = 24;

    /// <summary>The beats after which a phrase ends at the latest.</summary>
    const int BeatsPerPhrase = 16;
    readonly Score m_score;
    readonly Orchestra m_orchestra;
    readonly int m_sampleRate;

    public PlayedScore(Orchestra orchestra, Score score, int sampleRate, IEnumerable<string> sectionNames)
    {
        (m_orchestra, m_score, m_sampleRate) = (orchestra, score, sampleRate);
        Notes = [.. score.Musicians.Select(_ => new List<Note>())];
        foreach (var name in sectionNames)
            SectionStarts.Add(Math.Round((SectionStarts[^1] + PlaySection(score.Sections[name], SectionStarts[^1]))
                * sampleRate) / sampleRate);
    }

    /// <summary>The notes of each musician, in the order of the score's musicians.</summary>
    public List<Note>[] Notes { get; }

    /// <summary>The start of each section in seconds, followed by the end of the piece.</summary>
    public List<double> SectionStarts { get; } = [0.05];

    double PlaySection(Section section, double start)
    {
        double[] meters = [.. section.GetLine("time", m_score.GetHeading("time")).Split(' ')
            .Select(meter => meter.Split('/'))
            .Select(meter => 4 * double.Parse(meter[0]) / double.Parse(meter[1]))];
        double[] barLengths =
            [.. Enumerable.Range(0, Bars.Read(section.Lines["chords"]).Count).Select(i => meters[i % meters.Length])];
        double end = barLengths.Sum();
        double[] tempi = ParseNumbers(section.GetLine("tempo", m_score.GetHeading("tempo")));
        double[] secondsByTick = CreateSecondsByTick(tempi, end);
        double[] volumes = ParseNumbers(section.GetLine("loud", "0"));
        var harmony = Bars.ReadTimedWords(section.Lines["chords"], barLengths)
            .Select(word => (End: word.Start + word.Duration, Chord: Chords.Read(word.Text, section.Transposition)))
            .ToList();

        for (int musicianIndex = 0; musicianIndex < m_score.Musicians.Count; musicianIndex++)
        {
            var musician = m_score.Musicians[musicianIndex];
            var syllables = SyllablePattern().Matches(section.GetLine(musician.Name + ":", ""))
                .Select(match => match.Value.ToLowerInvariant()).GetEnumerator();
            double timingSpreadMilliseconds = m_score.TimingSpreadMilliseconds;
            if (IsDrummer(musician)) timingSpreadMilliseconds /= 2;
            var words = Bars.ReadTimedWords(section.GetLine(musician.Name, "."), barLengths);
            foreach (var note in ShapePhrases([.. ReadNotes(musician, words, harmony, section.Transposition)]))
            {
                int startTick = (int)Math.Round(note.Start * TicksPerBeat);
                double beatInBar = note.Start - FindBarStart(note.Start, barLengths);
                double noteEnd = Math.Min(note.Start + note.Duration, end);
                // Each note strays a little, and each musician wanders slowly ahead of the others and behind them.
                double slowDrift = 0.9 * Math.Sin(0.37 * note.Start + 2.4 * musicianIndex);
                double drift = Signal.RandomFromSeeds(musicianIndex, startTick) - 0.5 + slowDrift;
                double lateMilliseconds = timingSpreadMilliseconds * drift - musician.EarlyMilliseconds;
                double noteStart = FindSeconds(secondsByTick, note.Start) + note.Delay + lateMilliseconds / 1000;
                noteStart = Math.Round(noteStart * m_sampleRate) / m_sampleRate;
                // First beats are stronger, notes between beats are weaker, and no two strokes are alike.
                bool isFirstBeat = beatInBar < 0.01, isBetweenBeats = beatInBar % 1 > 0.01;
                double accent = (isFirstBeat ? 0.08 : 0) - (isBetweenBeats ? 0.06 : 0);
                double randomForce = Signal.RandomFromSeeds(musicianIndex, startTick, 1) - 0.5;
                double sectionProgress = (int)(100 * note.Start / end) / 100.0; // in whole hundredths
                string syllable = "";
                if (musician.Singers.Length > 0) syllable = syllables.MoveNext() ? syllables.Current : "u";
                Notes[musicianIndex].Add(note with
                {
                    Start = Math.Max(0, start + noteStart),
                    Duration = FindSeconds(secondsByTick, noteEnd) - FindSeconds(secondsByTick, note.Start),
                    SectionVolume = Signal.Interpolate(volumes, sectionProgress),
                    Force = note.Force + accent + 0.16 * randomForce,
                    Seed = startTick * 64 + musicianIndex,
                    Syllable = syllable,
                });
            }
        }
        return secondsByTick[^1];
    }

    /// <summary>
    /// Lets each phrase grow towards its highest note and sink to its end. A phrase ends at a rest of a beat, or after
    /// sixteen beats.
    /// </summary>
    static List<Note> ShapePhrases(List<Note> notes)
    {
        for (int phraseStart = 0, phraseEnd; phraseStart < notes.Count; phraseStart = phraseEnd)
        {
            int peakIndex = phraseStart;
            for (phraseEnd = phraseStart + 1; BelongsToPhrase(phraseEnd, phraseStart); phraseEnd++)
                if (notes[phraseEnd].Pitch > notes[peakIndex].Pitch) peakIndex = phraseEnd;
            double firstStart = notes[phraseStart].Start;
            double peakStart = notes[peakIndex].Start;
            double lastStart = notes[phraseEnd - 1].Start;
            for (int i = phraseStart; i < phraseEnd && lastStart > firstStart; i++)
            {
                double noteStart = notes[i].Start;
                double closenessToPeak;
                if (noteStart > peakStart) closenessToPeak = (lastStart - noteStart) / (lastStart - peakStart);
                else if (peakStart == firstStart) closenessToPeak = 1;
                else closenessToPeak = (noteStart - firstStart) / (peakStart - firstStart);
                notes[i] = notes[i] with { Force = notes[i].Force + 0.12 * (closenessToPeak - 0.5) };
            }
        }
        return notes;

        bool BelongsToPhrase(int index, int phraseStart) =>
            index < notes.Count && GetRest(index) < LeastRestBetweenPhrases
                && notes[index].Start - notes[phraseStart].Start < BeatsPerPhrase;

        double GetRest(int nextIndex) =>
            notes[nextIndex].Start - notes[nextIndex - 1].Start - notes[nextIndex - 1].Duration;
    }

    /// <summary>Turns the words of a musician's line into notes, numbered tones, whole chords or drums.</summary>
    IEnumerable<Note> ReadNotes(Musician musician, List<TimedWord> words,
        List<(double End, Chord Chord)> harmony, int transposition)
    {
        bool isDrummer = IsDrummer(musician);
        int[]? lastPitches = null;
        double previousPitch = 0;
        foreach (var (start, duration, word) in words)
        {
            var (chordEnd, chord) = harmony.First(item => item.End > start + 0.001);
            var plainWord = word.Trim('!', '\'', '?', '~');
            int slash = plainWord.LastIndexOf('/');
            var (graceNote, sound) = slash < 0 ? ("", plainWord) : (plainWord[..slash], plainWord[(slash + 1)..]);
            double length = musician.UsesPedal ? Math.Max(duration, chordEnd - start) : duration;
            double force = Note.UsualForce + (word.Contains('!') ? 0.25 : 0) - (word.Contains('?') ? 0.2 : 0);
            if (word.Contains('\'')) length = duration / 2;
            double? slideFrom = word.Contains('~') ? previousPitch : null;
            if (isDrummer)
            {
                foreach (var drumLetter in sound.Split('+'))
                    yield return new(start, length, Pitch: 0, Drum: drumLetter, force, SlideFrom: null, Delay: 0);
                continue;
            }
            const string wholeChord = "*";
            int[] pitches = sound == wholeChord
                ? lastPitches = Chords.FindVoicing(chord, musician.LowestPitch, lastPitches)
                : [.. sound.Split('+')
                    .Select(tone => int.TryParse(tone, out int degree)
                        ? Chords.FindTonePitch(chord, musician.LowestPitch, degree)
                        : Chords.ParsePitch(tone) + transposition)];
            if (graceNote != "")
                yield return new(start, Duration: 0.12, Chords.ParsePitch(graceNote) + transposition,
                    Drum: null, Force: 0.5, slideFrom, Delay: 0);
            double strum = m_orchestra.Instruments[musician.Instrument].StrumDelay;
            bool isOnBeat = start % 1 < 0.01;
            double graceDelay = graceNote != "" ? 0.07 : 0;
            for (int i = 0; i < pitches.Length; i++)
            {
                // A chord is strummed from its lowest note on the beat, and from its highest between beats.
                int pitch = isOnBeat ? pitches[i] : pitches[^(i + 1)];
                yield return new(start, length, pitch, Drum: null, force, slideFrom, i * strum + graceDelay);
            }
            previousPitch = pitches[0];
        }
    }

    bool IsDrummer(Musician musician) => m_orchestra.Instruments[musician.Instrument].Drums != null;

    static double[] ParseNumbers(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(double.Parse)];

    static double FindBarStart(double position, double[] barLengths)
    {
        double start = 0;
        foreach (double length in barLengths)
        {
            if (start + length > position + 0.001) break;
            start += length;
        }
        return start;
    }

    /// <summary>Returns the seconds since a section's start for every tick.</summary>
    static double[] CreateSecondsByTick(double[] tempo, double quarters)
    {
        var secondsByTick = new double[(int)(quarters * TicksPerBeat) + 1];
        for (int i = 1; i < secondsByTick.Length; i++)
        {
            double progress = (i - 1) / Math.Max(1.0, secondsByTick.Length - 2);
            double beatsPerMinute = Signal.Interpolate(tempo, progress);
            secondsByTick[i] = secondsByTick[i - 1] + 60 / beatsPerMinute / TicksPerBeat;
        }
        return secondsByTick;
    }

    double FindSeconds(double[] secondsByTick, double beat)
    {
        double distanceFromQuarter = Math.Min(beat % 1, 1 - beat % 1);
        beat += distanceFromQuarter * (m_score.Swing - 1);
        // The tempo isn't steady: each phrase begins slowly, is faster in its middle and slows down at its end, where
        // all musicians are on time again.
        int tickCount = secondsByTick.Length - 1;
        double progress = beat * TicksPerBeat / tickCount;
        double phraseCount = Math.Max(1, Math.Round(tickCount / (double)TicksPerBeat / BeatsPerPhrase));
        return Signal.Interpolate(secondsByTick, Math.Clamp(progress, 0, 1))
            + MostSecondsLate * Math.Sin(2 * Math.PI * progress * phraseCount);
    }

    /// <summary>The beats of silence that end a phrase: one, a little less because times are rounded.</summary>
    const double LeastRestBetweenPhrases = 0.99;

    /// <summary>The most seconds by which the music is late, or early, within a phrase.</summary>
    const double MostSecondsLate = 0.02;

    [GeneratedRegex(@"[^\s|-]+")]
    private static partial Regex SyllablePattern();
}
