using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>Tones that die away: piano, plucked strings, bars, pans.</summary>
sealed partial class Studio
{
    readonly Dictionary<(string, double, double, double), float[]> m_strikes = [];

    /// <summary>A sine, and the seconds in which it falls by 60 dB.</summary>
    readonly record struct Mode(double Hz, double Level, double Fall);

    float[] Strike(string name, double pitch, double force, double seconds)
    {
        double release = orchestra.Instruments[name].Release ?? 20; // bars and pans ring on
        double length = Math.Ceiling(2 * (seconds + release)) / 2;
        if (!m_strikes.TryGetValue((name, pitch, force, length), out var whole))
            m_strikes[(name, pitch, force, length)] = whole = Strike(orchestra.Instruments[name], Signal.Hertz(pitch), force, length);
        var sound = whole[..Math.Min(whole.Length, Samples(seconds + release))];
        for (int i = Samples(seconds); i < sound.Length; i++)
            sound[i] *= MathF.Pow(MathF.Cos(MathF.PI / 2 * Math.Min(1, (float)((i / (double)rate - seconds) / release))), 2);
        return sound;
    }

    float[] Strike(Instrument instrument, double hz, double force, double seconds)
    {
        var modes = instrument.String is { } made ? StringModes(made, instrument.Fall)
            : instrument.Modes!.Select(one => new Mode(one[0], Signal.Gain(one[1]), one[2])).ToArray();
        double shorter = Math.Pow(262 / hz, instrument.Shorter), power = 0;
        for (int i = 0; i < modes.Length; i++)
        {
            double high = modes[i].Hz * hz, dark = high / (instrument.Dark * (0.4 + force));
            modes[i] = new(high, high < Highest ? modes[i].Level / (1 + dark * dark) : 0, modes[i].Fall * shorter);
            power += modes[i].Level * modes[i].Level;
        }
        double loud = 1 / Math.Sqrt(power);
        var all = new List<Mode>();
        foreach (var mode in modes)
            if (instrument.Twin == 0) all.Add(mode with { Level = mode.Level * loud });
            else
            {
                // The neighbour string, a hair out of tune, is quieter and rings on.
                all.Add(new(mode.Hz, mode.Level * loud * 0.65, mode.Fall * 0.5));
                all.Add(new(mode.Hz * Math.Pow(2, instrument.Twin / 1200), mode.Level * loud * 0.35, mode.Fall * 1.2));
            }
        foreach (var knock in instrument.Knock) all.Add(new(knock[0], Signal.Gain(knock[1]) * force, knock[2]));
        return Ring(all, Math.Min(seconds, all.Max(mode => mode.Fall)));
    }

    static Mode[] StringModes(double[] made, double fall)
    {
        var (pluck, slope, stiff, damp) = (made[1], made[2], made[3], made[4]);
        return [.. Enumerable.Range(1, (int)made[0]).Select(k => new Mode(k * Math.Sqrt(1 + stiff * k * k),
            Math.Abs(Math.Sin(Math.PI * k * pluck)) / Math.Pow(k, slope), fall / (1 + damp * (k - 1))))];
    }

    /// <summary>Each sine is a number that turns and shrinks from sample to sample; several samples go side by side.</summary>
    float[] Ring(IReadOnlyList<Mode> modes, double seconds)
    {
        var sound = new float[Samples(seconds)];
        int lanes = Vector<float>.Count;
        Span<float> real = stackalloc float[lanes], imaginary = stackalloc float[lanes];
        foreach (var mode in modes)
        {
            if (mode.Level == 0) continue;
            var turning = new Complex(-6.9078 / mode.Fall, 2 * Math.PI * mode.Hz) / rate;
            for (int i = 0; i < lanes; i++)
            {
                var start = Complex.Exp(turning * i) * mode.Level;
                (real[i], imaginary[i]) = ((float)start.Real, (float)start.Imaginary);
            }
            var step = Complex.Exp(turning * lanes);
            var (x, y) = (new Vector<float>(real), new Vector<float>(imaginary));
            var (stepX, stepY) = (new Vector<float>((float)step.Real), new Vector<float>((float)step.Imaginary));
            int end = Math.Min(sound.Length, Samples(mode.Fall * 1.3)), at = 0;
            for (; at <= end - lanes; at += lanes)
            {
                var to = sound.AsSpan(at, lanes);
                (new Vector<float>(to) + y).CopyTo(to);
                (x, y) = (x * stepX - y * stepY, x * stepY + y * stepX);
            }
            for (int i = 0; at < end; at++, i++) sound[at] += y[i];
        }
        return sound;
    }
}
