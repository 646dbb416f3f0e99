using System.Runtime.InteropServices;
using System.Text;

namespace Quorel.Content.Sound;

// A whole SoundFont is as large as the rest of the game: only what is played comes along.
sealed partial class Recordings
{
    /// <summary>How long a recording stays that dies away by itself.</summary>
    const int LongestSeconds = 3;

    /// <summary>Of a pair for two ears.</summary>
    const int RightEar = 2;

    /// <summary>Silence that players of such files may read behind each recording.</summary>
    const int Behind = 46;
    static readonly string[] s_settings = ["phdr", "pbag", "pmod", "pgen", "inst", "ibag", "imod", "igen", "shdr"];

    /// <summary>Writes the same instruments with only those recordings that sound when these keys are struck.</summary>
    /// <returns>How many they are.</returns>
    public int Cut(IEnumerable<(int Bank, int Program, int Key)> keys, string path)
    {
        var loops = new Dictionary<int, bool>();
        foreach (var (bank, program, key) in keys.Distinct())
            for (int velocity = 1; velocity < 128; velocity++)
                foreach (var (_, inner) in Notes(bank, program, key, velocity))
                    if (Word("shdr", inner[53] * 46 + 44) != RightEar)
                        loops[inner[53]] = loops.GetValueOrDefault(inner[53]) || (inner.GetValueOrDefault(54) & 1) == 1;

        var kept = new List<short>();
        byte[] heads = [.. m_lists["shdr"]];
        for (int number = 0; number < heads.Length / 46 - 1; number++)
        {
            var places = MemoryMarshal.Cast<byte, int>(heads.AsSpan(number * 46 + 20, 20));
            int start = places[0], end = !loops.TryGetValue(number, out bool goesOn) ? start
                : Math.Min(places[1], goesOn ? places[3] + 8 : start + LongestSeconds * places[4]);
            for (int i = 3; i >= 0; i--) places[i] += kept.Count - start;
            places[1] = kept.Count + end - start;
            if (end == start) continue;
            kept.AddRange(m_samples.AsSpan(start, end - start));
            kept.AddRange(new short[Behind]);
        }

        var about = m_lists.Where(list => !s_settings.Contains(list.Key)).Select(list => Part(list.Key, list.Value));
        var settings = s_settings.Select(name => Part(name, name == "shdr" ? heads : m_lists[name]));
        File.WriteAllBytes(path, Part("RIFF", [.. "sfbk"u8,
            .. Part("LIST", [.. "INFO"u8, .. about.SelectMany(part => part)]),
            .. Part("LIST", [.. "sdta"u8, .. Part("smpl", MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(kept)))]),
            .. Part("LIST", [.. "pdta"u8, .. settings.SelectMany(part => part)])]));
        return loops.Count;

        static byte[] Part(string name, ReadOnlySpan<byte> data) =>
            [.. Encoding.ASCII.GetBytes(name), .. BitConverter.GetBytes(data.Length), .. data,
                .. new byte[data.Length % 2]];
    }
}
