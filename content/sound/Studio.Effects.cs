/*
 * Builds effects and drum strokes from recipes of layers. RenderEffect mixes the layers through
 * RenderLayers, then adds echo, closes the loop and sets the loudness, in this order, as each step
 * changes what the next one works on. RenderLayers places the repetitions of each layer in time
 * and between the ears, and RenderLayer makes their sound. Drums take the same path: RenderDrum
 * passes force and variant through two fields, which the layer methods read, and keeps the
 * finished stroke in a cache.
 */
using System.Numerics;

namespace Quorel.Content.Sound;

/// <summary>Renders effects and drums from layers of bells, tones, noise, notes and speech.</summary>
sealed partial class Studio
{
    /// <summary>
    /// The loudness of each kind of effect in LUFS, and how much of the hall's echo is heard with it, in dB. Touches
    /// are close by and weather is outside, so they have no echo.
    /// </summary>
    static readonly Dictionary<string, (double Loudness, double? EchoLevel)> s_kinds = new()
    {
        ["touch"] = (-30, null), ["answer"] = (-24, -15), ["moment"] = (-18, -10), ["scene"] = (-22, -13),
        ["weather"] = (-30, null),
    };

    /// <summary>
    /// Strokes before the instrument's level and the exact force are applied. It's a plain
    /// dictionary, so one studio mustn't render drums on several threads at once.
    /// </summary>
    readonly Dictionary<(string Instrument, string DrumLetter, int Variant, double Force), float[]> m_drums = [];

    /// <summary>Renders an effect, and tells whether it loops.</summary>
    public (Stereo Sound, bool Loops) RenderEffect(string name)
    {
        var recipe = orchestra.Effects[name];
        var effectKind = s_kinds[recipe.Kind];
        var sound = RenderLayers(recipe.Layers);
        // A level in the recipe goes before that of the kind, so even a "touch" can have an echo
        // if its recipe asks for one.
        if ((recipe.EchoLevel ?? effectKind.EchoLevel) is { } echoLevel)
        {
            // RenderEcho returns only as many samples as it gets, so silence is appended first to
            // give the echo room to fade.
            int echoLength = ToSamples(1.2);
            sound = sound.CopyPart(start: 0, sound.Length + echoLength);
            sound.Add(RenderEcho(sound), Signal.DecibelsToGain(echoLevel));
        }
        if (recipe.LoopSeconds is { } loopSeconds)
        {
            // What sounds beyond the end of a loop is blended into its start.
            int loopEnd = ToSamples(loopSeconds), blendLength = ToSamples(1);
            // Cuts a longer sound and pads a shorter one, so that the blend can read a full second
            // beyond the loop's end.
            sound = sound.CopyPart(start: 0, loopEnd + blendLength);
            foreach (var channel in new[] { sound.Left, sound.Right })
                for (int i = 0; i < blendLength; i++)
                {
                    // At i = 0 the sample is wholly the one at loopEnd, which continues the loop's
                    // last sample, so the jump back isn't heard. Halfway both gains are 0.71;
                    // their squares add up to 1, which keeps the power of unrelated sounds steady.
                    float progress = i / (float)blendLength;
                    float startGain = MathF.Sqrt(progress), endGain = MathF.Sqrt(1 - progress);
                    channel[i] = channel[i] * startGain + channel[loopEnd + i] * endGain;
                }
            sound = sound.CopyPart(start: 0, loopEnd);
        }
        // Comes last because echo and blend change the loudness. A single effect is judged by its
        // loudest 0.4 seconds, a loop by its whole length.
        SetLoudness(sound, effectKind.Loudness, byLoudestPart: recipe.LoopSeconds == null);
        return (sound, recipe.LoopSeconds != null);
    }

    /// <summary>Mixes the layers of an effect. A layer that repeats and varies is made in up to nine pitches.</summary>
    Stereo RenderLayers(Layer[] recipe)
    {
        var parts = new List<(int Start, float[] Sound, double Pan, float Gain)>();
        for (int layerIndex = 0; layerIndex < recipe.Length; layerIndex++)
        {
            var layer = recipe[layerIndex];
            int layerSeed = 64 * layerIndex;
            int pitchVariantCount = layer.PitchVariation > 0 ? Math.Min(layer.Count, 9) : 1;
            var pitchVariants = new float[pitchVariantCount][];
            for (int pitchVariant = 0; pitchVariant < pitchVariantCount; pitchVariant++)
            {
                double drumSemitones = 0.25 * m_drumSpot;
                double randomPitch = Signal.RandomFromSeeds(layerIndex, pitchVariant) - 0.5;
                // The variation is the whole width: 2 semitones give from -1 to 1. Each drum
                // variant is a quarter of a semitone higher than the one before.
                double semitones = randomPitch * layer.PitchVariation + drumSemitones;
                // The terms can't overlap: pitch variants take 1 to 9, drum variants add up to 48,
                // and the next layer begins at 64.
                int seed = pitchVariant + 1 + 16 * m_drumSpot + layerSeed;
                pitchVariants[pitchVariant] = RenderLayer(layer, Math.Pow(2, semitones / 12), seed);
            }
            // Wind and water are heard by both ears, but sound a little different in each.
            if (layer is { Noise: not null, Count: 1, PanWidth: > 0 })
            {
                int start = ToSamples(layer.StartTime);
                float gainOfEach = Signal.DecibelsToGain(layer.Level - 3); // two are 3 dB louder than one
                var leftSound = RenderLayer(layer, pitch: 1, seed: layerSeed + 32);
                var rightSound = RenderLayer(layer, pitch: 1, seed: layerSeed + 33);
                parts.Add((start, leftSound, layer.Pan - layer.PanWidth, gainOfEach));
                parts.Add((start, rightSound, layer.Pan + layer.PanWidth, gainOfEach));
                continue;
            }
            for (int i = 0; i < layer.Count; i++)
            {
                double progress = layer.Count > 1 ? i / (layer.Count - 1.0) : 0;
                // The course runs over the repetitions, from the first at 0 to the last at 1. The
                // variation only lowers a level, never raises it.
                double decibels = Signal.Interpolate(layer.LevelCourse, progress)
                    + layer.Level - layer.LevelVariation * Signal.RandomFromSeeds(layerIndex, i, 3);
                double lateness = layer.ScatterSeconds * Signal.RandomFromSeeds(layerIndex, i, 1);
                double startTime = layer.StartTime + i * layer.Interval + lateness;
                double randomSide = 2 * Signal.RandomFromSeeds(layerIndex, i, 2) - 1; // from -1, left, to 1, right
                double pan = layer.Pan + layer.PanWidth * randomSide;
                // Repetitions share the rendered variants, so fifty drops need nine renderings at
                // most.
                int variantIndex = (int)(Signal.RandomFromSeeds(layerIndex, i, 4) * pitchVariantCount);
                parts.Add((ToSamples(startTime), pitchVariants[variantIndex], pan, Signal.DecibelsToGain(decibels)));
            }
        }
        // Max throws on an empty list, so a recipe needs at least one layer that sounds.
        var sound = new Stereo(parts.Max(part => part.Start + part.Sound.Length));
        foreach (var part in parts) sound.Add(part.Start, part.Sound, part.Pan, part.Gain);
        return sound;
    }

    float[] RenderLayer(Layer layer, double pitch, int seed)
    {
        int sampleCount = ToSamples(layer.Seconds);
        const int highestPitch = 127;
        bool diesAway = layer.Tone != null || layer.Noise != null;
        // The first matching arm wins, so a layer with both a tone and noise gives only the tone.
        // A layer with none of these sources must have a speaker and a text.
        var sound = layer switch
        {
            { FadingSines: { } fadingSines } => RenderSines(
                [.. fadingSines.Select(sine =>
                    new FadingSine(Hz: sine[0] * pitch, Level: Signal.DecibelsToGain(sine[1]), DecaySeconds: sine[2]))],
                layer.Seconds),
            { Tone: { } tone } => RenderGlide(tone, pitch, layer.HarmonicSlope, sampleCount),
            { Noise: { } noise } =>
                FilterBand(Signal.CreateNoise(sampleCount, seed), [.. noise.Select(hz => hz * pitch)], layer.Width),
            { RecordedDrum: [var bank, var program, var key] } => RenderRecorded(
                new() { RecordedPresets = [[bank, program, highestPitch]], ReleaseSeconds = 0.02 },
                key, m_drumForce, layer.Seconds, slideFrom: null, seed),
            { Notes: { } notes } => RenderNotes(layer.Instrument!, notes, layer.Seconds),
            _ => Say(layer.Speaker!, layer.SpokenText!),
        };
        // Without volumes of their own, tones and noise sink by 60 dB over their length; the other
        // sources keep their own course.
        double[] volumeDecibels = layer.Volumes ?? (diesAway ? [0, -60] : [0]);
        bool hasSteadyVolume = volumeDecibels is [0];
        if (!hasSteadyVolume)
            for (int i = 0; i < sound.Length; i++)
                sound[i] *= Signal.DecibelsToGain(Signal.Interpolate(volumeDecibels, i / (double)sound.Length));
        Signal.Fade(sound, Math.Min(ToSamples(layer.Attack), sound.Length / 2), ToSamples(0.002));
        return sound;
    }

    float[] RenderGlide(double[] hz, double pitch, double? harmonicSlope, int sampleCount)
    {
        // The slope is in dB per octave: with 6, harmonic 2 is at -6 dB and harmonic 4 at -12.
        // Without a slope, a pure sine is left.
        var wave = CreateWave([.. Enumerable.Range(1, harmonicSlope == null ? 1 : 24)
            .Select(harmonic => (Complex)Signal.DecibelsToGain(-(harmonicSlope ?? 0) * Math.Log2(harmonic)))]);
        var sound = new float[sampleCount];
        double phase = 0;
        for (int i = 0; i < sampleCount; i++)
        {
            // The phase, in periods, is summed up step by step, so the wave stays unbroken while
            // the frequency glides.
            phase += Signal.Interpolate(hz, i / (double)sampleCount) * pitch / sampleRate;
            sound[i] = ReadWave(wave, phase);
        }
        return sound;
    }

    public float[] RenderNotes(string instrument, string notes, double seconds)
    {
        // Two more seconds let the last notes ring out; Trim shortens the result.
        var sound = new float[ToSamples(seconds + 2)];
        foreach (var word in Bars.ReadTimedWords(notes, [seconds]))
            foreach (var note in word.Text.Trim('\'').Split('+'))
            {
                const double force = 0.7;
                int start = ToSamples(word.Start);
                // An apostrophe halves the duration but not the time until the next word. Notes
                // joined by "+" start together.
                double duration = word.Text.Contains('\'') ? word.Duration / 2 : word.Duration;
                bool isDrum = note.Length == 1;
                Signal.Add(sound, start, isDrum
                    ? RenderDrum(instrument, note, force)
                    : RenderTone(instrument, Chords.ParsePitch(note), force, duration, seed: start));
            }
        return Signal.Trim(sound);
    }

    /// <summary>Returns a stroke on a drum. Each force has four variants, for different places of the skin.</summary>
    float[] RenderDrum(string name, string drumLetter, double force, int seed = 0)
    {
        var instrument = orchestra.Instruments[name];
        int drumSpot = (int)(Signal.RandomFromSeeds(seed, 9) * 4);
        // Rounding to fifths keeps the cache small: forces of 0.57 and 0.63 share the stroke made
        // for 0.6.
        var stroke = (name, drumLetter, Variant: drumSpot, Force: Math.Round(force * 5) / 5);
        if (!m_drums.TryGetValue(stroke, out var drum))
        {
            (m_drumForce, m_drumSpot) = (stroke.Force, stroke.Variant);
            m_drums[stroke] = drum = RenderLayers(instrument.Drums![drumLetter]).MixToMono();
            (m_drumForce, m_drumSpot) = (UsualDrumForce, 0);
        }
        // The exact force counts here, so strokes that share a rendering still differ in loudness.
        // The gain goes into a new array, which leaves the cached one unchanged.
        float gain = Signal.DecibelsToGain(instrument.Level) * ForceToGain(force);
        return [.. drum.Select(value => value * gain)];
    }

    const double UsualDrumForce = 0.7;

    /// <summary>The force of the stroke on a drum that is being rendered, and the number of its variant.</summary>
    double m_drumForce = UsualDrumForce;
    /// <summary>
    /// Stays 0 outside RenderDrum, so effects get neither its pitch shift nor its seeds.
    /// </summary>
    int m_drumSpot;
}
