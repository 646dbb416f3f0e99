using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>
/// Synthesises held tones of instruments that aren't recorded. Each tone mixes two waves, a soft and a loud one: the
/// more force, the more of the loud one.
/// </summary>
sealed partial class Studio
{
    readonly Dictionary<(string Instrument, double Hertz, int LoudnessIndex), float[]> m_waves = [];

    /// <summary>Returns one period of an instrument's wave at a pitch, played softly (0) or loudly (1).</summary>
    float[] GetInstrumentWave(string name, double hz, int loudnessIndex)
    {
        if (m_waves.TryGetValue((name, hz, loudnessIndex), out var wave)) return wave;
        var instrument = orchestra.Instruments[name];
        var harmonics = new Complex[CountHarmonics(hz, highestHertz: 14000, maxCount: 80)];
        for (int i = 0; i < harmonics.Length; i++)
        {
            int harmonic = i + 1;
            double decibels = -instrument.OvertoneSlopes![loudnessIndex] * Math.Log2(harmonic);
            if (harmonic % 2 == 0) decibels += instrument.EvenHarmonicLevel * Math.Exp(-harmonic * hz / 2500);
            foreach (var louderRange in instrument.LouderRanges)
            {
                var (middleHertz, extraDecibels, widthInOctaves) = (louderRange[0], louderRange[1], louderRange[2]);
                double distanceInOctaves = Math.Log2(harmonic * hz / middleHertz);
                decibels += extraDecibels * Math.Exp(-Math.Pow(distanceInOctaves / widthInOctaves, 2));
            }
            double cutoffFactor = 1 + Math.Pow(harmonic * hz / instrument.CutoffHertz, 4);
            harmonics[i] = Signal.DecibelsToGain(decibels) / cutoffFactor;
        }
        return m_waves[(name, hz, loudnessIndex)] = CreateWave(harmonics);
    }

    /// <summary>
    /// How loud each musician of a section is. Players of equal loudness would cancel each other out at times.
    /// </summary>
    static readonly float[] s_musicianGains = [0.24f, 0.95f, 0.19f, 0.15f];

    /// <summary>By which share a cent raises a frequency.</summary>
    const double GrowthPerCent = 0.000578;

    /// <param name="seed">Makes this note differ from its neighbours: where it is fullest, how it drifts and
    /// sways.</param>
    float[] RenderHeld(string name, double hz, double force, double seconds, double? slideFrom, int seed)
    {
        var instrument = orchestra.Instruments[name];
        double release = instrument.ReleaseSeconds ?? 0;
        var sound = new float[ToSamples(seconds + release)];
        var (softWave, loudWave) = (GetInstrumentWave(name, hz, loudnessIndex: 0),
            GetInstrumentWave(name, hz, loudnessIndex: 1));
        double slideCents = slideFrom is { } slidePitch ? 1200 * Math.Log2(Signal.PitchToHertz(slidePitch) / hz) : 0;
        var (vibratoSpeed, vibratoDepth, vibratoDelay) =
            (instrument.Vibrato[0], instrument.Vibrato[1], instrument.Vibrato[2]);
        // Chance makes each note a little different.
        vibratoSpeed *= 0.92 + 0.16 * Signal.RandomFromSeeds(seed, 1);
        vibratoDepth *= 0.7 + 0.7 * Signal.RandomFromSeeds(seed, 2);
        vibratoDelay *= 0.6 + 0.8 * Signal.RandomFromSeeds(seed, 3);
        var (levels, brightnesses) = ShapeHeldNote(instrument, force, seconds, sound.Length, seed);
        for (int musicianIndex = 0; musicianIndex < instrument.DetuningsInCents.Length; musicianIndex++)
        {
            double cyclesPerSample = hz * Math.Pow(2, instrument.DetuningsInCents[musicianIndex] / 1200) / sampleRate;
            double phase = musicianIndex * 0.05; // no two musicians of a section begin in step
            float musicianGain = instrument.DetuningsInCents.Length == 1 ? 1 : s_musicianGains[musicianIndex];
            for (int blockStart = 0, step = 0; blockStart < sound.Length; blockStart += BlockLength, step++)
            {
                double time = blockStart / (double)sampleRate, cents = -instrument.ScoopCents * Math.Exp(-time / 0.03);
                double restOfSlide = 1 - time / SlideSeconds;
                if (slideCents != 0 && time < SlideSeconds) cents += slideCents * restOfSlide * restOfSlide;
                // Each musician of a section has a vibrato of another speed, which grows with the length of the note.
                if (vibratoDepth != 0 && time > vibratoDelay)
                {
                    double vibratoPhase = (6.28 + 0.3 * musicianIndex) * vibratoSpeed * time + 2 * musicianIndex;
                    double vibratoGrowth = Math.Min(1.3, (time - vibratoDelay) * 2.2);
                    cents += vibratoDepth * Math.Sin(vibratoPhase) * vibratoGrowth;
                }
                double phaseStep = cyclesPerSample * (1 + cents * GrowthPerCent);
                float brightness = brightnesses[step];
                float level = levels[step] * musicianGain;
                float levelChange = (levels[step + 1] - levels[step]) * musicianGain / BlockLength;
                for (int i = blockStart, end = Math.Min(blockStart + BlockLength, sound.Length); i < end; i++)
                {
                    phase += phaseStep;
                    var (softValue, loudValue) = ReadWaves(softWave, loudWave, phase);
                    sound[i] += (softValue + brightness * (loudValue - softValue)) * level;
                    level += levelChange;
                }
            }
        }
        if (instrument.Breath is [var breathHertz, var breathWidth, var breathDecibels])
            AddBreath(sound, GetFilteredNoise(breathHertz, breathWidth), Signal.DecibelsToGain(breathDecibels));
        Signal.Fade(sound, ToSamples(Math.Min(instrument.Attack, seconds * 0.7)), ToSamples(release));
        return sound;
    }

    /// <summary>
    /// Returns how loud and how bright a held note is, with one value for every <see cref="BlockLength"/> samples.
    /// The note swells, sinks and drifts a little, and where it's louder, it's also brighter.
    /// </summary>
    (float[] Levels, float[] Brightnesses) ShapeHeldNote(Instrument instrument,
        double force, double seconds, int length, int seed)
    {
        var levels = new float[length / BlockLength + 2];
        var brightnesses = new float[levels.Length];
        double swellDecibels = instrument.Swell * Math.Min(1, seconds / 0.6);
        double peakProgress = 0.3 + 0.4 * Signal.RandomFromSeeds(seed, 4);
        const double driftShare = 0.2; // how much the loudness wavers, compared with the swell
        double driftDecibels = instrument.Swell * driftShare;
        double slowDriftSpeed = 5 + 4 * Signal.RandomFromSeeds(seed, 5);
        double fastDriftSpeed = 13 + 9 * Signal.RandomFromSeeds(seed, 6);
        double phase = 6.28 * Signal.RandomFromSeeds(seed, 7);
        for (int i = 0; i < levels.Length; i++)
        {
            double time = i * BlockLength / (double)sampleRate, progress = Math.Min(1, time / seconds);
            double swelling = progress < peakProgress
                ? 0.4 + 0.6 * progress / peakProgress
                : (1 - progress) / (1 - peakProgress);
            double drift = Math.Sin(slowDriftSpeed * time + phase) + 0.6 * Math.Sin(fastDriftSpeed * time + 2 * phase);
            double easedSwelling = swelling * (2 - swelling);
            double decibels = swellDecibels * (easedSwelling - 0.7) + driftDecibels * drift;
            levels[i] = Signal.DecibelsToGain(decibels);
            double fadedBrightness = instrument.FadingBrightness * (1 - Math.Exp(-time / 0.15));
            double brightness = force * (1 - fadedBrightness) * (1 + instrument.BrightnessPerDecibel * decibels);
            brightnesses[i] = (float)Math.Clamp(brightness, 0, 1);
        }
        return (levels, brightnesses);
    }

    static void AddBreath(float[] sound, float[] breathNoise, float gain)
    {
        for (int at = 0; at < sound.Length; at += breathNoise.Length) Signal.Add(sound, at, breathNoise, gain);
    }
}
