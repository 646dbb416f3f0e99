using System.Collections.Concurrent;

namespace Quorel.Content.Sound;

/// <summary>Plays notes of recorded instruments. Held notes swell and sink, and a slide bends one note.</summary>
sealed partial class Studio
{
    /// <summary>How loud each key of an instrument is by itself, by force, length and rate, for all studios.</summary>
    static readonly ConcurrentDictionary<(Instrument, int, int, double, int), double> s_keyLoudness = [];

    /// <param name="seed">Makes this note differ from its neighbours.</param>
    float[] RenderRecorded(Instrument instrument, double pitch,
        double force, double seconds, double? slideFrom, int seed)
    {
        var (bank, program) = instrument.FindPreset(pitch);
        double slideSemitones = slideFrom is { } slidePitch ? slidePitch - pitch : 0;
        double detuning = 0.06 * (Signal.RandomFromSeeds(seed, 8) - 0.5);
        var sound = new float[ToSamples(seconds + Math.Min(instrument.ReleaseSeconds ?? 1.5, 2))];
        var levels = instrument.IsHeld ? ShapeHeldNote(instrument, force, seconds, sound.Length, seed).Levels : null;
        var samples = orchestra.Recordings.Value.Samples;
        const float sampleRange = 32768;
        int nearestKey = (int)Math.Round(pitch), velocity = Math.Clamp((int)(force * 127), 1, 127);
        foreach (var recordedNote in orchestra.Recordings.Value.Find(bank, program, nearestKey, velocity))
        {
            // A bowed note takes a quarter of a second to sound fully, so a short note skips a part of its beginning.
            bool isBowed = recordedNote.OnsetSamples > recordedNote.Rate / 100;
            double skippedShare = Math.Clamp(1.1 - seconds * 0.8, 0.6, 0.85);
            double position = recordedNote.Start + (isBowed ? recordedNote.OnsetSamples * skippedShare : 0);
            // The curve between two samples needs the one after them, too.
            double endPosition = recordedNote.Loops ? double.PositiveInfinity : recordedNote.End - 3;
            var filter = new MovingFilter();
            for (int start = 0, step = 0; start < sound.Length && position < endPosition;
                start += BlockLength, step++)
            {
                double time = start / (double)sampleRate;
                bool isSliding = slideSemitones != 0 && time < SlideSeconds;
                double restOfSlide = 1 - time / SlideSeconds;
                double bend = isSliding ? slideSemitones * restOfSlide * restOfSlide : 0;
                double positionStep = Math.Pow(2,
                    (pitch + detuning + bend - recordedNote.RootKey) / 12) * recordedNote.Rate / sampleRate;
                double decaySeconds = Math.Max(0, time - recordedNote.Attack - recordedNote.Hold);
                const double decibelsInDecay = 100;
                double decayDecibels =
                    Math.Min(recordedNote.Sustain, decaySeconds * decibelsInDecay / recordedNote.Decay);
                float fadeIn = (float)Math.Min(1, (time + 0.0005) / recordedNote.Attack);
                float swell = levels?[step] ?? 1;
                float level = Signal.DecibelsToGain(recordedNote.Level - decayDecibels) * swell * fadeIn / sampleRange;
                // Notes that are played softly are also darker, so the filter takes more of their treble.
                double forceCutoffHertz = 9000 * Math.Pow(2, 6 * (force - 0.8));
                double cutoffHertz = Math.Min(recordedNote.CutoffHertz, forceCutoffHertz) * Math.Sqrt(swell);
                filter.Tune(Math.Min(cutoffHertz, sampleRate * 0.41), width: 1.414, sampleRate);
                int end = Math.Min(start + BlockLength, sound.Length);
                for (int i = start; i < end && position < endPosition; i++)
                {
                    sound[i] += (float)filter.Split(Interpolate(samples, position)).Low * level;
                    position += positionStep;
                    if (recordedNote.Loops && position >= recordedNote.LoopEnd)
                        position -= recordedNote.LoopEnd - recordedNote.LoopStart;
                }
            }
        }
        if (instrument.IsHeld) Signal.Fade(sound, ToSamples(Math.Min(0.012, instrument.Attack)), 0);
        int releaseStart = ToSamples(seconds);
        for (int i = releaseStart; i < sound.Length; i++)
        {
            float releaseProgress = 1 - (sound.Length - i) / (float)(sound.Length - releaseStart);
            sound[i] *= MathF.Pow(MathF.Cos(MathF.PI / 2 * releaseProgress), 2);
        }
        return sound;
    }

    /// <summary>Returns the gain, up to 8 dB, that makes a key as loud as its neighbours.</summary>
    double MeasureKeyCorrection(Instrument instrument, double pitch, double force, double seconds)
    {
        // Loudness is measured once for each key and each eighth of the full force, and kept.
        int key = (int)Math.Round(pitch), forceStep = (int)Math.Round(force * 8);
        // Bowed notes sound fully only after a while, so long ones are measured longer.
        double measuredSeconds = seconds switch { < 0.4 => 0.3, < 0.8 => 0.6, _ => 1.2 };
        const double inaudible = -60;
        double[] nearKeysLoudness =
            [.. Enumerable.Range(key - 6, 13).Select(GetKeyLoudness).Where(static loudness => loudness > inaudible)];
        return nearKeysLoudness.Length == 0 || GetKeyLoudness(key) <= inaudible
            ? 0
            : nearKeysLoudness.Average() - GetKeyLoudness(key);

        double GetKeyLoudness(int otherKey) => s_keyLoudness.GetOrAdd(
            (instrument, otherKey, forceStep, measuredSeconds, sampleRate), _ =>
            {
                double steppedForce = forceStep / 8.0;
                var note = RenderRecorded(
                    instrument, otherKey, steppedForce, measuredSeconds, slideFrom: null, seed: 0);
                return MeasureLoudness(new Stereo(note, note), byLoudestPart: true);
            });
    }

    /// <summary>Returns the value between two samples, on a curve through the four nearest ones.</summary>
    static double Interpolate(ReadOnlySpan<short> samples, double position)
    {
        int index = Math.Max(1, (int)position);
        double fraction = position - index;
        double before = samples[index - 1], left = samples[index];
        double right = samples[index + 1], after = samples[index + 2];
        double slope = right - before, bend = 3 * (left - right) + after - before;
        double curvature = 2 * before - 5 * left + 4 * right - after + fraction * bend;
        return left + 0.5 * fraction * (slope + fraction * curvature);
    }
}
