using System.Collections.Concurrent;

namespace Quorel.Content.Sound;

/// <summary>Plays notes of recorded instruments. Held notes swell and sink, and a slide bends one note.</summary>
sealed partial class Studio
{
    /// <summary>How loud each key of an instrument is by itself, by force, length and rate, for all studios.</summary>
    static readonly ConcurrentDictionary<(Instrument, int, int, double, int), double> s_loud = [];

    /// <param name="seed">Makes this note differ from its neighbours.</param>
    float[] Record(Instrument instrument, double pitch, double force, double seconds, double? slide, int seed)
    {
        var preset = instrument.Recorded!.First(one => pitch <= one[2]);
        double way = slide is { } from ? from - pitch : 0, astray = 0.06 * (Signal.Chance(seed, 8) - 0.5);
        var sound = new float[Samples(seconds + Math.Min(instrument.Release ?? 1.5, 2))];
        var levels = instrument.Held ? Breathe(instrument, force, seconds, sound.Length, seed).Levels : null;
        var recorded = orchestra.Recordings.Value.Samples;
        foreach (var take in orchestra.Recordings.Value.Find((int)preset[0], (int)preset[1], (int)Math.Round(pitch),
            Math.Clamp((int)(force * 127), 1, 127)))
        {
            // A bowed note takes a quarter of a second to sound fully, so a short note skips a part of that.
            double at = take.Start
                + (take.Late > take.Rate / 100 ? take.Late * Math.Clamp(1.1 - seconds * 0.8, 0.6, 0.85) : 0), low = 0,
                mid = 0;
            for (int start = 0, step = 0; start < sound.Length && (take.Loops || at < take.End - 3);
                start += Control, step++)
            {
                double t = start / (double)rate, bend = way != 0 && t < 0.1 ? way * (1 - t / 0.1) * (1 - t / 0.1) : 0;
                double turn = Math.Pow(2, (pitch + astray + bend - take.Key) / 12) * take.Rate / rate;
                float swell = levels?[step] ?? 1,
                    level = Signal.Gain(take.Level
                        - Math.Min(take.Sustain, Math.Max(0, t - take.Attack - take.Hold) * 100 / take.Decay)) * swell
                        * (float)Math.Min(1, (t + 0.0005) / take.Attack) / 32768;
                // Soft notes are also darker.
                double g = Math.Tan(Math.PI
                    * Math.Min(Math.Min(take.Dark, 9000 * Math.Pow(2, 6 * (force - 0.8))) * Math.Sqrt(swell),
                        rate * 0.41) / rate);
                double a = 1 / (1 + g * (g + 1.414));
                for (int i = start, end = Math.Min(start + Control, sound.Length);
                    i < end && (take.Loops || at < take.End - 3); i++)
                {
                    double x = Between(recorded, at) - low, now = a * mid + g * a * x,
                        deep = low + g * a * mid + g * g * a * x;
                    (mid, low) = (2 * now - mid, 2 * deep - low);
                    sound[i] += (float)deep * level;
                    at += turn;
                    if (take.Loops && at >= take.LoopEnd) at -= take.LoopEnd - take.LoopStart;
                }
            }
        }
        if (instrument.Held) Signal.Swell(sound, Samples(Math.Min(0.012, instrument.Attack)), 0);
        for (int i = Samples(seconds), last = sound.Length - i; i < sound.Length; i++)
            sound[i] *= MathF.Pow(MathF.Cos(MathF.PI / 2 * (1 - (sound.Length - i) / (float)last)), 2);
        return sound;
    }

    /// <summary>Returns the gain, up to 8 dB, that makes a key as loud as its neighbours.</summary>
    double Even(Instrument instrument, double pitch, double force, double seconds)
    {
        int key = (int)Math.Round(pitch), touch = (int)Math.Round(force * 8);
        double length = seconds < 0.4 ? 0.3 : seconds < 0.8 ? 0.6 : 1.2; // bows are late
        var near = Enumerable.Range(key - 6, 13).Select(Loud).Where(static loud => loud > -60).ToArray();
        return near.Length == 0 || Loud(key) <= -60 ? 0 : near.Average() - Loud(key);

        double Loud(int one) => s_loud.GetOrAdd((instrument, one, touch, length, rate),
            _ =>
            {
                var note = Record(instrument, one, touch / 8.0, length, null, 0);
                return Loudness(new Stereo(note, note), loudest: true);
            });
    }

    /// <summary>Returns the value between two samples, on a curve through the four nearest ones.</summary>
    static double Between(ReadOnlySpan<short> samples, double at)
    {
        int whole = Math.Max(1, (int)at);
        double part = at - whole, a = samples[whole - 1], b = samples[whole], c = samples[whole + 1],
            d = samples[whole + 2];
        return b + 0.5 * part * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)));
    }
}
