using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>Tones that are held: reeds, brass, bows. More force brings in more of the loud turn of the wave.</summary>
sealed partial class Studio
{
    readonly Dictionary<(string, double, int), float[]> m_turns = [];

    /// <summary>The turn of an instrument at this pitch, played softly (0) or loudly (1).</summary>
    float[] Blow(string name, double hz, int loud)
    {
        if (m_turns.TryGetValue((name, hz, loud), out var turn)) return turn;
        var instrument = orchestra.Instruments[name];
        var harmonics = new Complex[Math.Max(1, (int)Math.Min(80, Math.Min(14000, Highest) / hz))];
        for (int i = 0; i < harmonics.Length; i++)
        {
            int k = i + 1;
            double db = -instrument.Slope![loud] * Math.Log2(k);
            if (k % 2 == 0) db += instrument.Even * Math.Exp(-k * hz / 2500);
            foreach (var hump in instrument.Humps) db += hump[1] * Math.Exp(-Math.Pow(Math.Log2(k * hz / hump[0]) / hump[2], 2));
            harmonics[i] = Signal.Gain(db) / (1 + Math.Pow(k * hz / instrument.Dark, 4));
        }
        return m_turns[(name, hz, loud)] = Turn(harmonics);
    }

    float[] Hold(string name, double hz, double force, double seconds, double? slide)
    {
        var instrument = orchestra.Instruments[name];
        double release = instrument.Release ?? 0;
        var sound = new float[Samples(seconds + release)];
        var (soft, loud) = (Blow(name, hz, 0), Blow(name, hz, 1));
        var (speed, depth, wait) = (instrument.Vibrato[0], instrument.Vibrato[1], instrument.Vibrato[2]);
        double way = slide is { } from ? 1200 * Math.Log2(Signal.Hertz(from) / hz) : 0;
        float share = 1 / MathF.Sqrt(instrument.Reeds.Length);
        for (int reed = 0; reed < instrument.Reeds.Length; reed++)
        {
            double pitch = hz * Math.Pow(2, instrument.Reeds[reed] / 1200) / rate, phase = reed * 0.37;
            for (int at = 0; at < sound.Length; at += Control)
            {
                double t = at / (double)rate, cents = -instrument.Scoop * Math.Exp(-t / 0.03);
                if (way != 0 && t < 0.1) cents += way * (1 - t / 0.1) * (1 - t / 0.1);
                if (depth != 0 && t > wait) // each player of a section sways in their own time
                    cents += depth * Math.Sin((6.28 + 0.3 * reed) * speed * t + 2 * reed) * Math.Min(1, (t - wait) * 3);
                double step = pitch * (1 + cents * 0.000578);
                float bright = (float)Math.Min(1, force * (1 - instrument.Bite * (1 - Math.Exp(-t / 0.15))));
                for (int i = at, end = Math.Min(at + Control, sound.Length); i < end; i++)
                {
                    phase += step;
                    var (quiet, full) = Look(soft, loud, phase);
                    sound[i] += (quiet + bright * (full - quiet)) * share;
                }
            }
        }
        if (instrument.Breath is { } breath) AddAir(sound, Air(breath[0], breath[1]), Signal.Gain(breath[2]));
        Signal.Swell(sound, Samples(Math.Min(instrument.Attack, seconds * 0.7)), Samples(release));
        return sound;
    }

    static void AddAir(float[] to, float[] air, float gain)
    {
        for (int at = 0; at < to.Length; at += air.Length) Signal.Add(to, at, air, gain);
    }
}
