using System.Collections.Concurrent;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>
/// Spoken and sung lines: a written line becomes babble, one small sound for each syllable, in the melody that its
/// marks ask for.
/// </summary>
sealed partial class Studio
{
    /// <summary>The waves of voices by softness, pitch and sample rate. All studios share them.</summary>
    static readonly ConcurrentDictionary<(double, double, int), float[]> s_voiceWaves = [];

    /// <summary>A buffer for the longest line, which is silent again after each line.</summary>
    float[]? m_speechBuffer;

    /// <summary>Renders what a person says: in one voice, as a crowd, or as squeaks when they hold up a sign.</summary>
    public float[] Say(string name, string text)
    {
        var person = orchestra.People[name];
        if (person.Pitch == 0) return RenderLayers(orchestra.Effects["squeak"].Layers).MixToMono();
        if (person.Crowd == 0) return Speak(person, text, 1);
        var sound = new float[ToSamples(20)];
        for (int i = 0; i < person.Crowd; i++)
        {
            // A crowd is several people of different size who speak nearly together.
            var member = person with
            {
                Bright = 0.85 + 0.4 * Signal.SeededRandom(i, 1),
                Pace = person.Pace * (0.92 + 0.16 * Signal.SeededRandom(i, 2))
            };
            Signal.Add(sound, ToSamples(0.12 * Signal.SeededRandom(i, 3)),
                Speak(member, text, Math.Pow(2, 1.5 * Signal.SeededRandom(i, 1) - 0.75)), 1 / MathF.Sqrt(person.Crowd));
        }
        return Signal.Trim(sound);
    }

    /// <summary>Renders a spoken line at the loudness of speech.</summary>
    public float[] RenderLine(string name, string text)
    {
        var sound = Say(name, text);
        SetLoudness(new(sound, sound), -19);
        return sound;
    }

    float[] Speak(Voice person, string text, double pitch)
    {
        // The quickest voices say six or seven syllables a second, like people who talk fast.
        double time = 0.02, syllableSeconds = 0.15 / Math.Clamp(person.Pace, 0.65, 1.25);
        int endSample = ToSamples(0.4); // three dots alone are a short silence
        var buffer = m_speechBuffer ??= new float[ToSamples(40)];
        var sentences = Sentence().Matches(text.ToLowerInvariant())
            .Select(match => (Words: Word().Matches(match.Groups[1].Value)
                .Select(word => (Parts: SplitSyllables(word.Value), Light: s_unstressedWords.Contains(word.Value))).ToList(),
                Mark: match.Groups[2].Value)).ToList();
        bool isLong = sentences.Sum(sentence => sentence.Words.Sum(word => word.Parts.Length)) > 15;
        int melody = text.Sum(letter => letter);
        foreach (var (words, marks) in sentences)
        {
            var mark = marks switch { "..." => marks, "" => ".", _ => marks[^1] is ';' or ':' ? "," : marks[^1..] };
            if (mark == ".") mark = person.End ?? mark;
            double? lastSemitones = null;
            var line = words.SelectMany(word => (isLong ? word.Parts[..1] : word.Parts)
                .Select((part, i) => (Part: part, First: i == 0 && !word.Light, word.Light))).ToList();
            for (int i = 0; i < line.Count; i++)
            {
                var (part, isStressed, isLight) = line[i];
                // Small words are short, and the first syllables of other words are long.
                double progress = i / (double)line.Count,
                    length = syllableSeconds * (isLight ? 0.68 : isStressed ? 1.28 : 0.88)
                        * (0.88 + 0.24 * Signal.SeededRandom(melody, i, 1));
                double tone = person.Lilt
                    * (-0.3 - 1.5 * progress + (isStressed && part.Length > 1 ? 0.8 : 0)
                        + Signal.SeededRandom(melody, i))
                    + (mark == "!" ? 1 : 0);
                double[] bend = [-0.6, 0.4, 0];
                if (i == line.Count - 1)
                {
                    bend = [.. orchestra.EndingMelodies[mark].Select(step => step * (0.6 + Math.Abs(person.Lilt) / 5))];
                    length *= person.Last;
                }
                // The pitch glides over from the syllable before.
                double[] semitones = [.. bend.Select(step => tone + step)];
                if (lastSemitones is { } previousEnd) semitones[0] = (semitones[0] + previousEnd) / 2;
                lastSemitones = semitones[^1];
                double[] hz =
                    [.. semitones.Select(step => person.Pitch * pitch * Math.Pow(2, (person.Shift + step) / 12))];
                // Lips or tongue close for a moment before p, t, k, b, d and g.
                double voicedSeconds = length * (1 - person.Clip);
                if (i < line.Count - 1 && StopConsonants.Contains(line[i + 1].Part[0]))
                    voicedSeconds = Math.Max(0.04, Math.Min(voicedSeconds, length - 0.075));
                var syllable = RenderSyllable(person, part, hz, voicedSeconds,
                    i < line.Count - 1 ? line[i + 1].Part[0] : ' ');
                Signal.Add(buffer, ToSamples(time), syllable,
                    Signal.DecibelsToGain(-4 * progress - (isStressed ? 0 : 2) + (mark == "!" ? 2 : 0)));
                endSample = Math.Max(endSample, ToSamples(time) + syllable.Length);
                time += length;
            }
            time += syllableSeconds * person.Rest * (mark == "," ? 0.6 : 1.5);
        }
        var sound = buffer[..Math.Min(buffer.Length, endSample + ToSamples(0.02))];
        Array.Clear(buffer, 0, sound.Length);
        return person.Speaker is { } speaker ? FilterBand(sound, [speaker], 1.6) : sound;
    }

    /// <summary>Sings a note of a song. Low voices sing an octave lower, and choirs aren't exactly together.</summary>
    float[] Sing(string singerName, Note note, int singerIndex)
    {
        var person = orchestra.People[singerName];
        double pitch = note.Pitch - (person.Pitch < 160 ? 12 : 0)
            + 0.3 * (Signal.SeededRandom(singerIndex, (int)note.Pitch) - 0.5);
        person = person with
        {
            Sway = 0.011,
            Rough = 0,
            Breath = Math.Min(person.Breath, -26),
            Soft = person.Soft * 0.8
        };
        double[] hz = [Signal.PitchToHertz(pitch - 0.3), .. Enumerable.Repeat(Signal.PitchToHertz(pitch), 7)];
        var voice = RenderSyllable(person, note.Syllable, hz, note.Duration * 0.95);
        var sound = new float[voice.Length + ToSamples(0.035 * Signal.SeededRandom(singerIndex, note.Seed))];
        // Open vowels are louder by nature, and singers even that out.
        float power = 0;
        foreach (float value in voice) power += value * value;
        Signal.Add(sound, sound.Length - voice.Length, voice,
            Signal.DecibelsToGain(-20) * (float)Math.Pow(note.Force / 0.6, 1.5)
                * MathF.Sqrt((float)(note.Duration * 0.95 * rate) / (power + 1)));
        return sound;
    }

    /// <summary>
    /// Renders one syllable along a curve of pitch. The voice starts after 0.06 s, behind the noise of the first
    /// consonant, if there is one. The mouth moves all the time: from the first consonant through the vowels towards
    /// the next sound.
    /// </summary>
    /// <param name="nextLetter">The first letter of the next syllable, or a blank.</param>
    float[] RenderSyllable(Voice person, string text, double[] hz, double seconds, char nextLetter = ' ')
    {
        int vowelIndex = text.AsSpan().IndexOfAny("aeiouy");
        char vowel = vowelIndex < 0 ? 'i' : ToVowel(text[vowelIndex]),
            glide = vowelIndex >= 0 && vowelIndex + 1 < text.Length && "aeiouyw".Contains(text[vowelIndex + 1])
                ? ToVowel(text[vowelIndex + 1])
                : vowel;
        char finalLetter = text.Length > 1 && !IsVowel(text[^1]) ? text[^1] : nextLetter;
        double[][] shapes =
            [GetConsonantShape(text[0], vowel), orchestra.Vowels[vowel], orchestra.Vowels[glide],
                GetConsonantShape(finalLetter, glide)];
        double openedAt = Math.Min(0.07, seconds * 0.4), closingAt = Math.Max(seconds * 0.65, seconds - 0.07),
            glidingAt = Math.Max(seconds * 0.4, closingAt - 0.15);

        var voice = new float[ToSamples(seconds + 0.04)];
        var source = GetVoiceWave(person, hz[0]);
        // Each syllable has its own breath, and each turn of the voice is a little longer or shorter, weaker or
        // stronger than the last.
        var air = GetFilteredNoise(2500, 2, 0.5);
        int seed = (int)(hz[0] * 7 + hz[^1] * 13) + text.Length, period = -1,
            airStart = (int)(Signal.SeededRandom(seed) * air.Length);
        double phase = 0, shake = 0;
        float strength = 1, breath = Signal.DecibelsToGain(person.Breath);
        Span<double> a = stackalloc double[6], b = stackalloc double[6], c = stackalloc double[6],
            lastOutputs = stackalloc double[6], olderOutputs = stackalloc double[6];
        lastOutputs.Clear();
        olderOutputs.Clear();
        for (int blockStart = 0; blockStart < voice.Length; blockStart += ControlInterval)
        {
            double time = blockStart / (double)rate,
                sway = person.Sway == 0
                    ? 0
                    : person.Sway * Math.Sin((32 + person.Pitch % 7) * time) * Math.Clamp(time * 4 - 0.6, 0, 1);
            if ((int)phase != period)
            {
                period = (int)phase;
                shake = (0.018 + 0.06 * person.Rough) * (Signal.SeededRandom(seed, period) - 0.5)
                    + 0.004 * (Math.Sin(80 * time + seed) + Math.Sin(45 * time + seed) + Math.Sin(29 * time));
                strength = 1 + (float)((0.11 + 1.6 * person.Rough) * (Signal.SeededRandom(seed, period, 1) - 0.5));
            }
            double step = Signal.Interpolate(hz, blockStart / (double)voice.Length) * (1 + sway + shake) / rate;
            double opening = Ease(time / openedAt),
                gliding = Ease((time - glidingAt) / Math.Max(0.03, closingAt - glidingAt)),
                closing = 0.7 * Ease((time - closingAt) / (seconds + 0.04 - closingAt));
            for (int k = 0; k < 6; k++)
            {
                // The two highest resonances don't move.
                double center = k > 3
                    ? 500 + 1000 * k
                    : shapes[0][k] + opening * (shapes[1][k] - shapes[0][k]) + gliding * (shapes[2][k] - shapes[1][k])
                        + closing * (shapes[3][k] - shapes[2][k]);
                double damping = Math.Exp(-Math.PI * s_resonanceWidths[k] / rate);
                b[k] = 2 * damping * Math.Cos(2 * Math.PI * Math.Min(center * person.Bright, rate * 0.45) / rate);
                c[k] = -damping * damping;
                a[k] = 1 - b[k] - c[k];
            }
            for (int i = blockStart, end = Math.Min(blockStart + ControlInterval, voice.Length); i < end; i++)
            {
                phase += step;
                // Air comes in puffs, while the throat is open.
                double openness = phase - Math.Floor(phase),
                    x = Look(source, phase) * strength
                        + air[(airStart + i) % air.Length] * breath * (0.4 + 1.2 * openness);
                for (int k = 0; k < 6; k++)
                {
                    x = a[k] * x + b[k] * lastOutputs[k] + c[k] * olderOutputs[k];
                    (olderOutputs[k], lastOutputs[k]) = (lastOutputs[k], x);
                }
                voice[i] = (float)x;
            }
        }
        Signal.Fade(voice, ToSamples(0.015), ToSamples(0.04));

        int start = ToSamples(0.06);
        bool hisses = text.Length > 1 && !IsVowel(text[^1]) && orchestra.Hisses.ContainsKey(text[^1]);
        var sound = new float[start + voice.Length + (hisses ? ToSamples(0.06) : 0)];
        voice.CopyTo(sound, start);
        AddHiss(text[0], start, 0);
        if (hisses) AddHiss(text[^1], sound.Length, -6);
        return sound;

        // Adds the noise of a consonant, if there is one, so that it stops at this end.
        void AddHiss(char letter, int end, double level)
        {
            if (!orchestra.Hisses.TryGetValue(letter, out var noise)) return;
            var noiseLoop = GetFilteredNoise(noise[0], 0.6, 0.5);
            int startIndex = (int)(Signal.SeededRandom(seed, end) * (noiseLoop.Length - ToSamples(noise[1])));
            var hiss = noiseLoop[startIndex..(startIndex + ToSamples(noise[1]))];
            for (int i = 0; i < hiss.Length; i++) hiss[i] *= MathF.Sqrt(MathF.Sin(MathF.PI * i / hiss.Length));
            Signal.Add(sound, end - hiss.Length, hiss, Signal.DecibelsToGain(noise[2] + level));
        }
    }

    static double Ease(double way) => way <= 0 ? 0 : way >= 1 ? 1 : way * way * (3 - 2 * way);
    static char ToVowel(char letter) => letter switch { 'y' => 'i', 'w' => 'u', _ => letter };

    /// <summary>Returns the mouth's resonances at a consonant, made by the lips, the teeth or the palate.</summary>
    double[] GetConsonantShape(char letter, char vowel) => letter switch
    {
        'p' or 'b' or 'm' or 'f' or 'v' => [260, 900, 2200, 3300],
        't' or 'd' or 'n' or 's' or 'z' or 'j' or 'x' => [300, 1750, 2650, 3500],
        'k' or 'g' or 'c' or 'q' => [280, vowel is 'o' or 'u' ? 1100 : 2150, 2450, 3400],
        'r' => [380, 1200, 1650, 3200],
        'l' => [360, 1150, 2800, 3500],
        'w' => [300, 700, 2200, 3300],
        'y' => [270, 2250, 3000, 3600],
        _ => orchestra.Vowels[vowel],
    };

    /// <summary>Words that are spoken without stress.</summary>
    static readonly HashSet<string> s_unstressedWords =
    [
        .. ("a an the of to in on at is it its i and or but we you he she they my your our be for as so was are if "
            + "by from with "
            + "me us him her them that this there than can will would have has had do").Split(' '),
    ];

    const string StopConsonants = "ptkbdgqc";
    static bool IsVowel(char letter) => "aeiouy".Contains(letter);

    /// <summary>Returns one period of a voice's wave, before the mouth shapes it.</summary>
    float[] GetVoiceWave(Voice person, double hz)
    {
        hz = Math.Round(hz / 6) * 6;
        if (s_voiceWaves.TryGetValue((person.Soft, hz, rate), out var wave)) return wave;
        var harmonics = new Complex[Math.Max(1, (int)Math.Min(60, Math.Min(9000, MaxHertz) / hz))];
        for (int i = 0; i < harmonics.Length; i++)
        {
            double frequency = (i + 1) * hz;
            // Harmonics are equally loud up to 250 hz and sink above; the lips raise the high ones a little again.
            harmonics[i] = Math.Pow(1 + Math.Pow(frequency / 250, 2), -person.Soft * 0.7)
                * Math.Sqrt((1 + Math.Pow(frequency / 2000, 2)) / (1 + Math.Pow(frequency / 6500, 2)));
        }
        return s_voiceWaves[(person.Soft, hz, rate)] = CreateWave(harmonics);
    }

    static readonly double[] s_resonanceWidths = [90, 120, 180, 260, 400, 600];

    static string[] SplitSyllables(string word)
    {
        var syllables = Syllable().Matches(SilentE().Replace(word, "")).Select(match => match.Value).ToArray();
        return syllables.Length > 0 ? syllables : [word];
    }

    [GeneratedRegex("([^.,;:!?]+)([.,;:!?]*)")] private static partial Regex Sentence();
    [GeneratedRegex("[a-z0-9']+")] private static partial Regex Word();
    [GeneratedRegex("[^aeiouy]*[aeiouy]+([^aeiouy]+$)?")] private static partial Regex Syllable();
    [GeneratedRegex("(?<=[aeiouy][^aeiouyl])e$")] private static partial Regex SilentE();
}
