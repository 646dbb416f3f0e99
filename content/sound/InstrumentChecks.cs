using Quorel.Content.Tool;

namespace Quorel.Content.Sound;

/// <summary>Plays every key of the recorded instruments and measures pitch, loudness and length.</summary>
static class InstrumentChecks
{
    const int SampleRate = SoundFile.MusicSampleRate;
    const int MaxCentsOff = 20;

    /// <summary>How long a key is held: longer than any recording, so that one without a loop is noticed.</summary>
    const double HeldSeconds = 4;

    /// <summary>By how many dB a key may differ from the key below it.</summary>
    const double MaxLoudnessJump = 4;

    /// <summary>By how many dB a held note may fade.</summary>
    const double MaxFade = 15;

    public static Check Keys(string contentFolder) =>
        new("instruments are in tune, their keys equally loud, and what is held lasts",
            () => Faults(new Orchestra(contentFolder)));

    static IEnumerable<string> Faults(Orchestra orchestra) =>
        orchestra.NotesWithRecording.Where(note => orchestra.Instruments[note.Instrument].RecordedPresets != null)
            .GroupBy(static note => note.Instrument).ToArray()
            .AsParallel().AsOrdered().SelectMany(notes => Faults(orchestra, notes.Key, [.. notes]));

    static IEnumerable<string> Faults(Orchestra orchestra, string name,
        (string Instrument, int Bank, int Program, int Key)[] notes)
    {
        var studio = new Studio(orchestra, SampleRate);
        double? previousLoudness = null;
        RecordedNote? previousNote = null;
        foreach (var (_, bank, program, key) in notes)
        {
            var recordedNote = orchestra.Recordings.Value.Find(bank,
                program, key, Recordings.UsualVelocity).FirstOrDefault();
            if (recordedNote == null) continue;
            var note = studio.RenderTone(name, key, force: 0.6, HeldSeconds);
            string keyName = $"{name} at {key}";

            // All keys of one recording are equally in tune, so only the first one is measured.
            if (recordedNote.Start != previousNote?.Start
                && MeasureCentsOff() is var cents && Math.Abs(cents) > MaxCentsOff)
                yield return $"{keyName} is {cents:0} cents out of tune: "
                    + "`band`, as the README in sound/ tells, mends it";
            previousNote = recordedNote;

            double loudness = MeasureLoudness(startSeconds: 0, endSeconds: 1.2);
            if (Math.Abs(loudness - previousLoudness ?? 0) > MaxLoudnessJump)
                yield return $"{keyName} is {loudness - previousLoudness:0.0} dB louder than the key below it";
            previousLoudness = loudness;

            double fadedDecibels = loudness - MeasureLoudness(HeldSeconds - 0.5, HeldSeconds);
            if (orchestra.Instruments[name].IsHeld && fadedDecibels > MaxFade)
                yield return $"{keyName} has faded by {fadedDecibels:0} dB after {HeldSeconds} s, though it is held";

            double MeasureCentsOff() =>
                Pitch.MeasureCentsOff(note.AsSpan(SampleRate / 50, (int)(SampleRate * Pitch.MeasuredSeconds)),
                    SampleRate, Signal.PitchToHertz(key));

            double MeasureLoudness(double startSeconds, double endSeconds)
            {
                var part = note[(int)(startSeconds * SampleRate)..(int)(endSeconds * SampleRate)];
                return studio.MeasureLoudness(new(part, part)).Loudest;
            }
        }
    }
}
