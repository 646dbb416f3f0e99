using System.Runtime.InteropServices;
using System.Text;

namespace Quorel.Content.Sound;

// A whole SoundFont is as large as the rest of the game, so the game comes only with the recordings that are played.
sealed partial class Recordings
{
    /// <summary>The length to which a recording without a loop is cut.</summary>
    const int LongestSeconds = 3;

    /// <summary>The type of a sample that is the right half of a stereo pair.</summary>
    const int RightEar = 2;

    /// <summary>The bank of drum kits, and where a sample's header has its pitch correction in cents.</summary>
    const int Drums = 128, Correction = 41;

    /// <summary>The silence behind each recording, in samples. Players of SoundFonts may read into it.</summary>
    const int Behind = 46;
    static readonly string[] s_settings = ["phdr", "pbag", "pmod", "pgen", "inst", "ibag", "imod", "igen", "shdr"];

    /// <summary>Writes a file with the same instruments, but only the recordings that these keys play.</summary>
    /// <returns>The number of recordings in the new file.</returns>
    public int Cut(IEnumerable<(int Bank, int Program, int Key)> keys, string path)
    {
        var played = new Dictionary<int, (Take Take, bool IsDrum)>();
        foreach (var (bank, program, key) in keys.Distinct())
            for (int velocity = 1; velocity < 128; velocity++)
                foreach (var (outer, inner) in Notes(bank, program, key, velocity))
                    if (Read(outer, inner, key) is { } take
                        && !(played.TryGetValue(inner[53], out var before) && before.Take.Loops))
                        played[inner[53]] = (take, bank == Drums);

        var kept = new List<short>();
        byte[] heads = [.. m_lists["shdr"]];
        for (int number = 0; number < heads.Length / 46 - 1; number++)
        {
            var places = MemoryMarshal.Cast<byte, int>(heads.AsSpan(number * 46 + 20, 20));
            int start = places[0], end = !played.TryGetValue(number, out var one) ? start
                : Math.Min(places[1], one.Take.Loops ? places[3] + 8 : start + LongestSeconds * places[4]);
            for (int i = 3; i >= 0; i--) places[i] += kept.Count - start;
            places[1] = kept.Count + end - start;
            if (end == start) continue;
            if (!one.IsDrum) heads[number * 46 + Correction] -= (byte)Astray(one.Take);
            kept.AddRange(m_samples.AsSpan(start, end - start));
            kept.AddRange(new short[Behind]);
        }

        var about = m_lists.Where(list => !s_settings.Contains(list.Key)).Select(list => Part(list.Key, list.Value));
        var settings = s_settings.Select(name => Part(name, name == "shdr" ? heads : m_lists[name]));
        File.WriteAllBytes(path, Part("RIFF", [.. "sfbk"u8,
            .. Part("LIST", [.. "INFO"u8, .. about.SelectMany(part => part)]),
            .. Part("LIST", [.. "sdta"u8, .. Part("smpl", MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(kept)))]),
            .. Part("LIST", [.. "pdta"u8, .. settings.SelectMany(part => part)])]));
        return played.Count;

        static byte[] Part(string name, ReadOnlySpan<byte> data) =>
            [.. Encoding.ASCII.GetBytes(name), .. BitConverter.GetBytes(data.Length), .. data,
                .. new byte[data.Length % 2]];
    }

    /// <summary>Returns by how many cents a recording is higher than the file says; 0 if that can't be heard.</summary>
    int Astray(Take take)
    {
        const int heard = 10;
        var sound = new float[(int)(take.Rate * Pitch.Heard)];
        for (int i = 0, at = take.Start + Late(take); i < sound.Length && at < take.End; i++)
        {
            sound[i] = m_samples[at++];
            if (take.Loops && at >= take.LoopEnd) at = take.LoopStart;
        }
        int cents = (int)Math.Round(Pitch.Astray(sound, take.Rate, Signal.Hertz(take.Key)));
        return Math.Abs(cents) < heard ? 0 : cents;
    }
}
