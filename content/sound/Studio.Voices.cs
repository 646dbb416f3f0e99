using System.Collections.Concurrent;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Quorel.Content.Sound;

/// <summary>Spoken and sung lines: a written line becomes babble, one small sound for each syllable, in the melody that its marks ask for.</summary>
sealed partial class Studio
{
    /// <summary>For all studios: the same people speak in every story.</summary>
    static readonly ConcurrentDictionary<(double, double, char, double, int), float[]> s_throats = [];

    /// <summary>Room for the longest line, silent between two of them.</summary>
    float[]? m_speech;

    /// <summary>What is heard when somebody says this: one voice, a crowd, or the shoes of somebody who holds up a sign.</summary>
    public float[] Say(string who, string text)
    {
        var person = orchestra.People[who];
        if (person.Pitch == 0) return Layers(orchestra.Effects["squeak"].Layers).Middle();
        if (person.Crowd == 0) return Speak(person, text, 1);
        var sound = new float[Samples(20)];
        for (int i = 0; i < person.Crowd; i++)
        {
            // Several people of different size, nearly together.
            var one = person with { Bright = 0.85 + 0.4 * Signal.Chance(i, 1), Pace = person.Pace * (0.92 + 0.16 * Signal.Chance(i, 2)) };
            Signal.Add(sound, Samples(0.12 * Signal.Chance(i, 3)), Speak(one, text, Math.Pow(2, 1.5 * Signal.Chance(i, 1) - 0.75)),
                1 / MathF.Sqrt(person.Crowd));
        }
        return Signal.Trim(sound);
    }

    /// <summary>A spoken line at the loudness of speech.</summary>
    public float[] Line(string who, string text)
    {
        var sound = Say(who, text);
        Level(new(sound, sound), -19);
        return sound;
    }

    float[] Speak(Voice person, string text, double pitch)
    {
        // Even the quickest stay as slow as people who talk fast: six or seven syllables a second.
        double now = 0.02, beat = 0.15 / Math.Clamp(person.Pace, 0.65, 1.25);
        int said = Samples(0.4); // three dots alone are a short silence
        var room = m_speech ??= new float[Samples(40)];
        var sentences = Sentence().Matches(text.ToLowerInvariant())
            .Select(match => (Words: Word().Matches(match.Groups[1].Value).Select(word => Syllables(word.Value)).ToList(),
                Mark: match.Groups[2].Value)).ToList();
        bool isLong = sentences.Sum(one => one.Words.Sum(word => word.Length)) > 15;
        foreach (var (words, marks) in sentences)
        {
            var mark = marks switch { "..." => marks, "" => ".", _ => marks[^1] is ';' or ':' ? "," : marks[^1..] };
            if (mark == ".") mark = person.End ?? mark;
            double? before = null;
            var line = words.SelectMany(word => (isLong ? word[..1] : word).Select((part, i) => (Part: part, First: i == 0))).ToList();
            for (int i = 0; i < line.Count; i++)
            {
                var (part, first) = line[i];
                double place = i / (double)line.Count, length = beat * (first ? 1.1 : 0.9);
                double tone = person.Lilt * (0.2 - 1.5 * place + (first && part.Length > 1 ? 0.8 : 0) + Signal.Chance(text.Length, i)) + (mark == "!" ? 2
                    : 0);
                double[] bend = [-0.6, 0.4, 0];
                if (i == line.Count - 1)
                {
                    bend = [.. orchestra.Endings[mark].Select(step => step * (0.6 + Math.Abs(person.Lilt) / 5))];
                    length *= person.Last;
                }
                // The voice glides over from the last syllable.
                double[] steps = [.. bend.Select(step => tone + step)];
                if (before is { } last) steps[0] = (steps[0] + last) / 2;
                before = steps[^1];
                double[] hz = [.. steps.Select(step => person.Pitch * pitch * Math.Pow(2, (person.Shift + step) / 12))];
                // Lips or tongue close for a moment before p, t, k, b, d and g.
                double sounding = length * (1 - person.Clip);
                if (i < line.Count - 1 && Stops.Contains(line[i + 1].Part[0])) sounding = Math.Max(0.04, Math.Min(sounding, length - 0.075));
                var syllable = Utter(person, part, hz, sounding);
                Signal.Add(room, Samples(now), syllable, Signal.Gain(-4 * place - (first ? 0 : 2) + (mark == "!" ? 2 : 0)));
                said = Math.Max(said, Samples(now) + syllable.Length);
                now += length;
            }
            now += beat * person.Rest * (mark == "," ? 0.6 : 1.5);
        }
        var sound = room[..Math.Min(room.Length, said + Samples(0.02))];
        Array.Clear(room, 0, sound.Length);
        return person.Speaker is { } speaker ? Band(sound, [speaker], 1.6) : sound;
    }

    /// <summary>A note of a song. Low voices take it an octave down, and nobody is quite together.</summary>
    float[] Sing(string who, Note note, int number)
    {
        var person = orchestra.People[who];
        double pitch = note.Pitch - (person.Pitch < 160 ? 12 : 0) + 0.2 * (Signal.Chance(number, (int)note.Pitch) - 0.5);
        person = person with { Sway = 0.007, Rough = 0, Breath = Math.Min(person.Breath, -26), Soft = person.Soft * 0.8 };
        double[] hz = [Signal.Hertz(pitch - 0.3), .. Enumerable.Repeat(Signal.Hertz(pitch), 7)];
        var voice = Utter(person, note.Syllable, hz, note.Span * 0.95);
        var sound = new float[voice.Length + Samples(0.009 * number)];
        Signal.Add(sound, sound.Length - voice.Length, voice, Signal.Gain(-20) * (float)Math.Pow(note.Force / 0.6, 1.5));
        return sound;
    }

    /// <summary>One syllable: its vowel, on a curve of pitch, starts after 0.06 s; its consonant comes just before that.</summary>
    float[] Utter(Voice person, string text, double[] hz, double seconds)
    {
        int vowelAt = text.AsSpan().IndexOfAny("aeiou");
        char vowel = vowelAt < 0 ? 'i' : text[vowelAt], mouth = orchestra.Mouths.GetValueOrDefault(text[0], vowel);
        var voice = new float[Samples(seconds + 0.04)];
        var (first, last) = (Throat(person, mouth, hz[0]), Throat(person, vowel, hz[^1]));
        double phase = 0;
        float opening = 1 / (float)Math.Min(0.08, seconds / 2) / rate;
        for (int at = 0; at < voice.Length; at += Control)
        {
            double t = at / (double)rate, sway = person.Sway == 0 ? 0 : person.Sway * Math.Sin((32 + person.Pitch % 7) * t) * Math.Clamp(t * 4 - 0.6, 0, 1);
            double step = Signal.Along(hz, at / (double)voice.Length) * (1 + sway) / rate;
            for (int i = at, end = Math.Min(at + Control, voice.Length); i < end; i++)
            {
                phase += step;
                var (before, after) = Look(first, last, phase);
                voice[i] = before + MathF.Min(i * opening, 1) * (after - before);
                if (person.Rough > 0) voice[i] *= (float)(1 + person.Rough * Math.Sin(Math.PI * phase));
            }
        }
        AddAir(voice, Air(Math.Round(orchestra.Vowels[vowel][1] * person.Bright / 100) * 100, 0.5, 0.5), Signal.Gain(person.Breath));
        Signal.Swell(voice, Samples(0.015), Samples(0.04));

        int start = Samples(0.06);
        bool closes = text.Length > 1 && !IsVowel(text[^1]) && orchestra.Hisses.ContainsKey(text[^1]);
        var sound = new float[start + voice.Length + (closes ? Samples(0.06) : 0)];
        voice.CopyTo(sound, start);
        Hiss(text[0], start, 0);
        if (closes) Hiss(text[^1], sound.Length, -6);
        return sound;

        // A consonant that is a noise, and ends there.
        void Hiss(char letter, int end, double level)
        {
            if (!orchestra.Hisses.TryGetValue(letter, out var noise)) return;
            var hiss = Air(noise[0], 0.6, 0.5)[..Samples(noise[1])];
            for (int i = 0; i < hiss.Length; i++) hiss[i] *= MathF.Sqrt(MathF.Sin(MathF.PI * i / hiss.Length));
            Signal.Add(sound, end - hiss.Length, hiss, Signal.Gain(noise[2] + level));
        }
    }

    const string Stops = "ptkbdgqc";
    static bool IsVowel(char letter) => "aeiouy".Contains(letter);

    /// <summary>A turn of the voice, shaped by the four resonances of the throat; a short throat has them higher.</summary>
    float[] Throat(Voice person, char vowel, double hz)
    {
        hz = Math.Round(hz / 6) * 6;
        if (s_throats.TryGetValue((person.Bright, person.Soft, vowel, hz, rate), out var turn)) return turn;
        var harmonics = new Complex[Math.Max(1, (int)Math.Min(60, Math.Min(9000, Highest) / hz))];
        for (int i = 0; i < harmonics.Length; i++)
        {
            double at = (i + 1) * hz;
            // Even up to 250 hz, then less; the lips give some of it back.
            harmonics[i] = Math.Pow(1 + Math.Pow(at / 250, 2), -person.Soft / 2) * Math.Sqrt((1 + Math.Pow(at / 900, 2)) / (1 + Math.Pow(at / 6500, 2)));
            for (int k = 0; k < 4; k++)
            {
                double center = orchestra.Vowels[vowel][k] * person.Bright;
                harmonics[i] *= center * center / new Complex(center * center - at * at, at * s_widths[k]);
            }
        }
        return s_throats[(person.Bright, person.Soft, vowel, hz, rate)] = Turn(harmonics);
    }

    static readonly double[] s_widths = [90, 120, 180, 260];

    static string[] Syllables(string word)
    {
        var found = Syllable().Matches(SilentE().Replace(word, "")).Select(match => match.Value).ToArray();
        return found.Length > 0 ? found : [word];
    }

    [GeneratedRegex("([^.,;:!?]+)([.,;:!?]*)")] private static partial Regex Sentence();
    [GeneratedRegex("[a-z0-9']+")] private static partial Regex Word();
    [GeneratedRegex("[^aeiouy]*[aeiouy]+([^aeiouy]+$)?")] private static partial Regex Syllable();
    [GeneratedRegex("(?<=[aeiouy][^aeiouyl])e$")] private static partial Regex SilentE();
}
