using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>Renders effects and drums from layers of bells, tones, noise, notes and speech.</summary>
sealed partial class Studio
{
    /// <summary>
    /// The loudness of each kind of effect in LUFS, and how much of the hall's echo is heard with it, in dB. Touches
    /// are close by and weather is outside, so they have no echo.
    /// </summary>
    static readonly Dictionary<string, (double Loudness, double? Room)> s_kinds = new()
    {
        ["touch"] = (-30, null), ["answer"] = (-24, -15), ["moment"] = (-18, -10), ["scene"] = (-22, -13),
        ["weather"] = (-30, null),
    };

    readonly Dictionary<(string, string, int, double), float[]> m_drums = [];

    /// <summary>Renders an effect, and tells whether it loops.</summary>
    public (Stereo Sound, bool Loops) Effect(string name)
    {
        var recipe = orchestra.Effects[name];
        var kind = s_kinds[recipe.Kind];
        var sound = Layers(recipe.Layers);
        if ((recipe.Room ?? kind.Room) is { } room)
        {
            sound = sound.Part(0, sound.Length + Samples(1.2));
            sound.Add(Room(sound), Signal.Gain(room));
        }
        if (recipe.Loop is { } loop)
        {
            // What sounds beyond the end of a loop is blended into its start.
            int end = Samples(loop), blend = Samples(1);
            sound = sound.Part(0, end + blend);
            foreach (var side in new[] { sound.Left, sound.Right })
                for (int i = 0; i < blend; i++)
                    side[i] = side[i] * MathF.Sqrt(i / (float)blend) + side[end + i] * MathF.Sqrt(1 - i / (float)blend);
            sound = sound.Part(0, end);
        }
        Level(sound, kind.Loudness, loudest: recipe.Loop == null);
        return (sound, recipe.Loop != null);
    }

    /// <summary>Mixes the layers of an effect. A layer that repeats and varies is made in up to nine pitches.</summary>
    Stereo Layers(Layer[] recipe)
    {
        var parts = new List<(int At, float[] Sound, double Side, float Gain)>();
        for (int n = 0; n < recipe.Length; n++)
        {
            var one = recipe[n];
            int sizes = one.Vary > 0 ? Math.Min(one.Times, 9) : 1;
            var kinds = new float[sizes][];
            for (int size = 0; size < sizes; size++)
                kinds[size] = Once(one, Math.Pow(2, ((Signal.Chance(n, size) - 0.5) * one.Vary + 0.25 * m_stroke) / 12),
                    size + 1 + 16 * m_stroke + 64 * n);
            if (one is { Noise: not null, Times: 1, Wide: > 0 }) // wind and water are at both ears, and never the same
            {
                parts.Add((Samples(one.At), Once(one, 1, 64 * n + 32), one.Place - one.Wide,
                    Signal.Gain(one.Level - 3)));
                parts.Add((Samples(one.At), Once(one, 1, 64 * n + 33), one.Place + one.Wide,
                    Signal.Gain(one.Level - 3)));
                continue;
            }
            for (int i = 0; i < one.Times; i++)
            {
                double loud = Signal.Along(one.Course, one.Times > 1 ? i / (one.Times - 1.0) : 0) + one.Level
                    - one.Uneven * Signal.Chance(n, i, 3);
                parts.Add((Samples(one.At + i * one.Every + one.Over * Signal.Chance(n, i, 1)),
                    kinds[(int)(Signal.Chance(n, i, 4) * sizes)],
                    one.Place + one.Wide * (2 * Signal.Chance(n, i, 2) - 1), Signal.Gain(loud)));
            }
        }
        var sound = new Stereo(parts.Max(part => part.At + part.Sound.Length));
        foreach (var part in parts) sound.Add(part.At, part.Sound, part.Side, part.Gain);
        return sound;
    }

    float[] Once(Layer one, double pitch, int seed)
    {
        int count = Samples(one.Seconds);
        bool fades = one.Tone != null || one.Noise != null;
        var sound = one switch
        {
            { Ring: { } ring } =>
                Ring([.. ring.Select(mode => new Mode(mode[0] * pitch, Signal.Gain(mode[1]), mode[2]))], one.Seconds),
            { Tone: { } tone } => Glide(tone, pitch, one.Edge, count),
            { Noise: { } noise } => Band(Signal.Noise(count, seed), [.. noise.Select(hz => hz * pitch)], one.Width),
            { Struck: { } struck } => Record(new() { Recorded = [[struck[0], struck[1], 127]], Release = 0.02 },
                struck[2], m_force, one.Seconds, null, seed),
            { Notes: { } notes } => Notes(one.On!, notes, one.Seconds),
            _ => Say(one.Who!, one.Say!),
        };
        double[] loud = one.Loud ?? (fades ? [0, -60] : [0]);
        if (loud is not [0])
            for (int i = 0; i < sound.Length; i++)
                sound[i] *= Signal.Gain(Signal.Along(loud, i / (double)sound.Length));
        Signal.Swell(sound, Math.Min(Samples(one.Attack), sound.Length / 2), Samples(0.002));
        return sound;
    }

    float[] Glide(double[] hz, double pitch, double? edge, int count)
    {
        var turn = Turn([.. Enumerable.Range(1, edge == null ? 1 : 24)
            .Select(k => (Complex)Signal.Gain(-(edge ?? 0) * Math.Log2(k)))]);
        var sound = new float[count];
        double phase = 0;
        for (int i = 0; i < count; i++)
        {
            phase += Signal.Along(hz, i / (double)count) * pitch / rate;
            sound[i] = Look(turn, turn, phase).Item1;
        }
        return sound;
    }

    public float[] Notes(string instrument, string notes, double seconds)
    {
        var sound = new float[Samples(seconds + 2)];
        foreach (var step in Bars.Steps(notes, [seconds]))
            foreach (var note in step.Word.Trim('\'').Split('+'))
            {
                double span = step.Word.Contains('\'') ? step.Span / 2 : step.Span;
                Signal.Add(sound, Samples(step.At), note.Length == 1 ? Drum(instrument, note, 0.7)
                    : Tone(instrument, Chords.Pitch(note), 0.7, span, seed: Samples(step.At)));
            }
        return Signal.Trim(sound);
    }

    /// <summary>Returns a stroke on a drum. Each force has four variants, for different places of the skin.</summary>
    float[] Drum(string name, string letter, double force, int seed = 0)
    {
        var instrument = orchestra.Instruments[name];
        var stroke = (name, letter, (int)(Signal.Chance(seed, 9) * 4), Math.Round(force * 5) / 5);
        if (!m_drums.TryGetValue(stroke, out var drum))
        {
            (m_force, m_stroke) = (stroke.Item4, stroke.Item3);
            m_drums[stroke] = drum = Layers(instrument.Kit![letter]).Middle();
            (m_force, m_stroke) = (0.7, 0);
        }
        float gain = Signal.Gain(instrument.Level) * (float)Math.Pow(force / 0.6, 1.5);
        return [.. drum.Select(value => value * gain)];
    }

    double m_force = 0.7;
    int m_stroke;
}
