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
    static readonly ConcurrentDictionary<(double Softness, double Hertz, int SampleRate), float[]> s_voiceWaves = [];

    /// <summary>A buffer for the longest line, which is silent again after each line.</summary>
    float[]? m_speechBuffer;

    /// <summary>Renders what a person says: in one voice, as a crowd, or as squeaks when they hold up a sign.</summary>
    public float[] Say(string name, string text)
    {
        var person = orchestra.People[name];
        bool holdsUpSigns = person.Hertz == 0;
        if (holdsUpSigns) return RenderLayers(orchestra.Effects["squeak"].Layers).MixToMono();
        if (person.CrowdSize == 0) return Speak(person, text, pitchFactor: 1);
        const int maxCrowdSeconds = 20;
        var sound = new float[ToSamples(maxCrowdSeconds)];
        for (int i = 0; i < person.CrowdSize; i++)
        {
            // A crowd is several people of different size who speak nearly together.
            var member = person with
            {
                Brightness = 0.85 + 0.4 * Signal.RandomFromSeeds(i, 1),
                Pace = person.Pace * (0.92 + 0.16 * Signal.RandomFromSeeds(i, 2))
            };
            double delay = 0.12 * Signal.RandomFromSeeds(i, 3);
            double octavesHigher = 1.5 * Signal.RandomFromSeeds(i, 1) - 0.75;
            Signal.Add(sound, ToSamples(delay), Speak(member, text, pitchFactor: Math.Pow(2, octavesHigher)),
                1 / MathF.Sqrt(person.CrowdSize));
        }
        return Signal.Trim(sound);
    }

    /// <summary>The loudness of speech in LUFS.</summary>
    const double SpeechLoudness = -19;

    /// <summary>Renders a spoken line at the loudness of speech.</summary>
    public float[] RenderLine(string name, string text)
    {
        var sound = Say(name, text);
        SetLoudness(new(sound, sound), SpeechLoudness);
        return sound;
    }

    float[] Speak(Voice person, string text, double pitchFactor)
    {
        const double closedMouthSeconds = 0.075, leastVoicedSeconds = 0.04;
        // The quickest voices say six or seven syllables a second, like people who talk fast.
        double time = 0.02, pace = Math.Clamp(person.Pace, 0.65, 1.25), syllableSeconds = 0.15 / pace;
        int endSample = ToSamples(0.4); // three dots alone are a short silence
        const int maxSpeechSeconds = 40;
        var buffer = m_speechBuffer ??= new float[ToSamples(maxSpeechSeconds)];
        var sentences = SentencePattern().Matches(text.ToLowerInvariant())
            .Select(match => (Words: SplitWords(match.Groups[1].Value), Mark: match.Groups[2].Value)).ToList();
        bool saysOnlyFirstSyllables = sentences.Sum(sentence => sentence.Words.Sum(word => word.Syllables.Length)) > 15;
        int textSeed = text.Sum(letter => letter);
        foreach (var (words, marks) in sentences)
        {
            string mark = GetEnding(marks);
            if (mark == ".") mark = person.UsualEnding ?? mark;
            double? lastSemitone = null;
            var line = words.SelectMany(word => (saysOnlyFirstSyllables ? word.Syllables[..1] : word.Syllables)
                .Select((part, i) => (Part: part, IsStressed: i == 0 && !word.IsWeakWord, word.IsWeakWord))).ToList();
            for (int i = 0; i < line.Count; i++)
            {
                var (part, isStressed, isWeakWord) = line[i];
                // Words like "the" are spoken quickly, and the first syllables of all others slowly.
                double progress = i / (double)line.Count;
                double lengthFactor = isWeakWord ? 0.68 : isStressed ? 1.28 : 0.88;
                double length = syllableSeconds * lengthFactor * (0.88 + 0.24 * Signal.RandomFromSeeds(textSeed, i, 1));
                double stressRise = isStressed && part.Length > 1 ? 0.8 : 0, exclamationRise = mark == "!" ? 1 : 0;
                double randomRise = Signal.RandomFromSeeds(textSeed, i);
                double basePitch =
                    person.PitchFall * (-0.3 - 1.5 * progress + stressRise + randomRise) + exclamationRise;
                double[] syllableMelody = [-0.6, 0.4, 0]; // in semitones from the base pitch
                if (i == line.Count - 1)
                {
                    double melodyStrength = 0.6 + Math.Abs(person.PitchFall) / 5;
                    syllableMelody = [.. orchestra.EndingMelodies[mark].Select(step => step * melodyStrength)];
                    length *= person.LastSyllableFactor;
                }
                // The pitch glides over from the syllable before.
                double[] semitones = [.. syllableMelody.Select(step => basePitch + step)];
                if (lastSemitone is { } previousSemitone) semitones[0] = (semitones[0] + previousSemitone) / 2;
                lastSemitone = semitones[^1];
                double[] hz = [.. semitones.Select(
                    step => person.Hertz * pitchFactor * Math.Pow(2, (person.SemitoneShift + step) / 12))];
                // Lips or tongue close for a moment before p, t, k, b, d and g.
                double voicedSeconds = length * (1 - person.GapShare);
                char nextLetter = i < line.Count - 1 ? line[i + 1].Part[0] : ' ';
                if (StopConsonants.Contains(nextLetter))
                    voicedSeconds = Math.Max(leastVoicedSeconds, Math.Min(voicedSeconds, length - closedMouthSeconds));
                var syllable = RenderSyllable(person, part, hz, voicedSeconds, nextLetter);
                int unstressedDecibels = isStressed ? 0 : 2, exclamationDecibels = mark == "!" ? 2 : 0;
                double decibels = -4 * progress - unstressedDecibels + exclamationDecibels;
                Signal.Add(buffer, ToSamples(time), syllable, Signal.DecibelsToGain(decibels));
                endSample = Math.Max(endSample, ToSamples(time) + syllable.Length);
                time += length;
            }
            double syllablesOfPause = mark == "," ? 0.6 : 1.5;
            time += syllableSeconds * person.PauseFactor * syllablesOfPause;
        }
        var sound = buffer[..Math.Min(buffer.Length, endSample + ToSamples(0.02))];
        Array.Clear(buffer, 0, sound.Length);
        return person.LoudspeakerHertz is { } speaker ? FilterBand(sound, [speaker], relativeWidth: 1.6) : sound;
    }

    static List<(string[] Syllables, bool IsWeakWord)> SplitWords(string sentence) =>
        [.. WordPattern().Matches(sentence).Select(static word =>
                (SplitSyllables(word.Value), s_unstressedWords.Contains(word.Value)))];

    /// <summary>Returns which of a sentence's last punctuation marks decides on its melody.</summary>
    static string GetEnding(string marks)
    {
        if (marks == "") return ".";
        if (marks == "...") return marks;
        return marks[^1] is ';' or ':' ? "," : marks[^1..];
    }

    /// <summary>Sings a note of a song. Low voices sing an octave lower, and choirs aren't exactly together.</summary>
    float[] Sing(string singerName, Note note, int singerIndex)
    {
        var person = orchestra.People[singerName];
        const double lowVoiceHertz = 160;
        bool isLowVoice = person.Hertz < lowVoiceHertz;
        double detuning = 0.3 * (Signal.RandomFromSeeds(singerIndex, (int)note.Pitch) - 0.5);
        double pitch = note.Pitch - (isLowVoice ? 12 : 0) + detuning;
        const double maxBreathDecibels = -26;
        person = person with
        {
            VibratoDepth = 0.011,
            Roughness = 0,
            Breath = Math.Min(person.Breath, maxBreathDecibels),
            Softness = person.Softness * 0.8
        };
        double startHertz = Signal.PitchToHertz(pitch - 0.3); // singers slide into a note from just below
        double[] hz = [startHertz, .. Enumerable.Repeat(Signal.PitchToHertz(pitch), 7)];
        double sungSeconds = note.Duration * 0.95;
        double delaySeconds = 0.035 * Signal.RandomFromSeeds(singerIndex, note.Seed);
        var voice = RenderSyllable(person, note.Syllable, hz, sungSeconds);
        var sound = new float[voice.Length + ToSamples(delaySeconds)];
        // Open vowels are louder by nature, and singers even that out.
        float power = 0;
        foreach (float sample in voice) power += sample * sample;
        float vowelBalance = MathF.Sqrt((float)(sungSeconds * sampleRate) / (power + 1));
        Signal.Add(sound, sound.Length - voice.Length, voice,
            Signal.DecibelsToGain(-20) * ForceToGain(note.Force) * vowelBalance);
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
        char vowel = vowelIndex < 0 ? 'i' : ToVowel(text[vowelIndex]);
        bool hasSecondVowel = vowelIndex >= 0 && vowelIndex + 1 < text.Length
            && "aeiouyw".Contains(text[vowelIndex + 1]);
        char secondVowel = hasSecondVowel ? ToVowel(text[vowelIndex + 1]) : vowel;
        char finalLetter = text.Length > 1 && !IsVowel(text[^1]) ? text[^1] : nextLetter;
        // The mouth's resonances at the first consonant, at the vowels and at the next sound.
        double[] firstHertz = GetConsonantResonances(text[0], vowel);
        double[] vowelHertz = orchestra.Vowels[vowel], secondVowelHertz = orchestra.Vowels[secondVowel];
        double[] finalHertz = GetConsonantResonances(finalLetter, secondVowel);
        double mouthOpenTime = Math.Min(0.07, seconds * 0.4);
        double mouthClosingTime = Math.Max(seconds * 0.65, seconds - 0.07);
        double secondVowelTime = Math.Max(seconds * 0.4, mouthClosingTime - 0.15);

        double voiceSeconds = seconds + 0.04;
        var voice = new float[ToSamples(voiceSeconds)];
        var source = GetVoiceWave(person, hz[0]);
        // Each syllable has its own breath, and each turn of the voice is a little longer or shorter, weaker or
        // stronger than the last.
        var breathNoise = GetFilteredNoise(hz: 2500, relativeWidth: 2, seconds: 0.5);
        int syllableSeed = (int)(hz[0] * 7 + hz[^1] * 13) + text.Length;
        int breathStart = (int)(Signal.RandomFromSeeds(syllableSeed) * breathNoise.Length);
        int vibrationIndex = -1;
        double phase = 0, pitchShake = 0;
        float strength = 1, breathGain = Signal.DecibelsToGain(person.Breath);
        // Each resonance of the mouth mixes its input with its own last two outputs, so that it rings on.
        Span<double> inputShares = stackalloc double[ResonanceCount];
        Span<double> lastOutputShares = stackalloc double[ResonanceCount];
        Span<double> olderOutputShares = stackalloc double[ResonanceCount];
        Span<double> lastOutputs = stackalloc double[ResonanceCount], olderOutputs = stackalloc double[ResonanceCount];
        lastOutputs.Clear();
        olderOutputs.Clear();
        for (int blockStart = 0; blockStart < voice.Length; blockStart += BlockLength)
        {
            double time = blockStart / (double)sampleRate, vibrato = 0;
            if (person.VibratoDepth != 0)
            {
                double vibratoSpeed = 32 + person.Hertz % 7, vibratoFadeIn = Math.Clamp(time * 4 - 0.6, 0, 1);
                vibrato = person.VibratoDepth * Math.Sin(vibratoSpeed * time) * vibratoFadeIn;
            }
            if ((int)phase != vibrationIndex)
            {
                vibrationIndex = (int)phase;
                double flutter = Math.Sin(80 * time + syllableSeed) + Math.Sin(45 * time + syllableSeed)
                    + Math.Sin(29 * time);
                double randomPitch = Signal.RandomFromSeeds(syllableSeed, vibrationIndex) - 0.5;
                double randomStrength = Signal.RandomFromSeeds(syllableSeed, vibrationIndex, 1) - 0.5;
                double pitchShakeRange = 0.018 + 0.06 * person.Roughness;
                double strengthShakeRange = 0.11 + 1.6 * person.Roughness;
                pitchShake = pitchShakeRange * randomPitch + 0.004 * flutter;
                strength = 1 + (float)(strengthShakeRange * randomStrength);
            }
            double pitchHertz = Signal.Interpolate(hz, blockStart / (double)voice.Length);
            double phaseStep = pitchHertz * (1 + vibrato + pitchShake) / sampleRate;
            double secondVowelSeconds = Math.Max(0.03, mouthClosingTime - secondVowelTime);
            double mouthOpening = Ease(time / mouthOpenTime);
            double secondVowelShare = Ease((time - secondVowelTime) / secondVowelSeconds);
            double mouthClosing = 0.7 * Ease((time - mouthClosingTime) / (voiceSeconds - mouthClosingTime));
            for (int resonance = 0; resonance < ResonanceCount; resonance++)
            {
                // The two highest resonances don't move.
                int steadyHertz = 500 + 1000 * resonance;
                double resonanceHertz = resonance > 3
                    ? steadyHertz
                    : firstHertz[resonance] + mouthOpening * (vowelHertz[resonance] - firstHertz[resonance])
                        + secondVowelShare * (secondVowelHertz[resonance] - vowelHertz[resonance])
                        + mouthClosing * (finalHertz[resonance] - secondVowelHertz[resonance]);
                resonanceHertz = Math.Min(resonanceHertz * person.Brightness, sampleRate * 0.45);
                double damping = Math.Exp(-Math.PI * s_resonanceWidths[resonance] / sampleRate);
                lastOutputShares[resonance] = 2 * damping * Math.Cos(2 * Math.PI * resonanceHertz / sampleRate);
                olderOutputShares[resonance] = -damping * damping;
                inputShares[resonance] = 1 - lastOutputShares[resonance] - olderOutputShares[resonance];
            }
            for (int i = blockStart, end = Math.Min(blockStart + BlockLength, voice.Length); i < end; i++)
            {
                phase += phaseStep;
                // Each vibration of the voice lets out a puff of breath while the throat is open.
                double throatOpenness = phase - Math.Floor(phase);
                float breath = breathNoise[(breathStart + i) % breathNoise.Length] * breathGain;
                double sample = ReadWave(source, phase) * strength + breath * (0.4 + 1.2 * throatOpenness);
                for (int resonance = 0; resonance < ResonanceCount; resonance++)
                {
                    sample = inputShares[resonance] * sample
                        + lastOutputShares[resonance] * lastOutputs[resonance]
                        + olderOutputShares[resonance] * olderOutputs[resonance];
                    (olderOutputs[resonance], lastOutputs[resonance]) = (lastOutputs[resonance], sample);
                }
                voice[i] = (float)sample;
            }
        }
        Signal.Fade(voice, ToSamples(0.015), ToSamples(0.04));

        int firstHissLength = ToSamples(FirstConsonantSeconds);
        bool endsWithHiss = text.Length > 1 && !IsVowel(text[^1]) && orchestra.Hisses.ContainsKey(text[^1]);
        int lastHissLength = endsWithHiss ? ToSamples(0.06) : 0;
        var sound = new float[firstHissLength + voice.Length + lastHissLength];
        voice.CopyTo(sound, firstHissLength);
        AddHiss(text[0], firstHissLength, extraDecibels: 0);
        if (endsWithHiss) AddHiss(text[^1], sound.Length, extraDecibels: -6);
        return sound;

        // Adds the noise of a consonant, if there is one, so that the noise stops at the given sample.
        void AddHiss(char letter, int end, double extraDecibels)
        {
            if (orchestra.Hisses.GetValueOrDefault(letter) is not [var hissHertz, var hissSeconds, var hissDecibels])
                return;
            int hissLength = ToSamples(hissSeconds);
            var noiseLoop = GetFilteredNoise(hissHertz, relativeWidth: 0.6, seconds: 0.5);
            int startIndex = (int)(Signal.RandomFromSeeds(syllableSeed, end) * (noiseLoop.Length - hissLength));
            var hiss = noiseLoop[startIndex..(startIndex + hissLength)];
            for (int i = 0; i < hiss.Length; i++)
            {
                float swell = MathF.Sqrt(MathF.Sin(MathF.PI * i / hiss.Length));
                hiss[i] *= swell;
            }
            Signal.Add(sound, end - hiss.Length, hiss, Signal.DecibelsToGain(hissDecibels + extraDecibels));
        }
    }

    /// <summary>Returns how far a movement is that starts and ends softly.</summary>
    static double Ease(double progress)
    {
        progress = Math.Clamp(progress, 0, 1);
        return progress * progress * (3 - 2 * progress);
    }

    /// <summary>Returns the vowel that a letter sounds like.</summary>
    static char ToVowel(char letter) => letter switch { 'y' => 'i', 'w' => 'u', _ => letter };

    /// <summary>Returns the mouth's resonances at a consonant, made by the lips, the teeth or the palate.</summary>
    double[] GetConsonantResonances(char letter, char vowel) => letter switch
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
        const double leastDifference = 6; // pitches nearer to each other share a wave
        hz = Math.Round(hz / leastDifference) * leastDifference;
        if (s_voiceWaves.TryGetValue((person.Softness, hz, sampleRate), out var wave)) return wave;
        var harmonics = new Complex[CountHarmonics(hz, highestHertz: 9000, maxCount: 60)];
        for (int i = 0; i < harmonics.Length; i++)
        {
            double frequency = (i + 1) * hz;
            // Harmonics are equally loud up to 250 hz and sink above; the lips raise the high ones a little again.
            double throatGain = Math.Pow(1 + Math.Pow(frequency / 250, 2), -person.Softness * 0.7);
            double lipsGain = Math.Sqrt((1 + Math.Pow(frequency / 2000, 2)) / (1 + Math.Pow(frequency / 6500, 2)));
            harmonics[i] = throatGain * lipsGain;
        }
        return s_voiceWaves[(person.Softness, hz, sampleRate)] = CreateWave(harmonics);
    }

    /// <summary>The seconds before a syllable's voice, in which its first consonant is heard.</summary>
    const double FirstConsonantSeconds = 0.06;
    const int ResonanceCount = 6;
    static readonly double[] s_resonanceWidths = [90, 120, 180, 260, 400, 600];

    static string[] SplitSyllables(string word)
    {
        string spokenWord = SilentEPattern().Replace(word, "");
        string[] syllables = [.. SyllablePattern().Matches(spokenWord).Select(static match => match.Value)];
        return syllables.Length > 0 ? syllables : [word];
    }

    [GeneratedRegex("([^.,;:!?]+)([.,;:!?]*)")] private static partial Regex SentencePattern();
    [GeneratedRegex("[a-z0-9']+")] private static partial Regex WordPattern();
    [GeneratedRegex("[^aeiouy]*[aeiouy]+([^aeiouy]+$)?")] private static partial Regex SyllablePattern();
    [GeneratedRegex("(?<=[aeiouy][^aeiouyl])e$")] private static partial Regex SilentEPattern();
}
