using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;

namespace Quorel.Content.Sound;

/// <summary>One recorded note, and how it is played. Places in samples, times in seconds.</summary>
/// <param name="RootKey">The pitch at which the note was recorded.</param>
/// <param name="Loops">Whether the recording repeats while the key is held.</param>
/// <param name="Decay">The seconds in which the note would fade by 100 dB. It stops at <paramref name="Sustain"/> dB.
/// <paramref name="Release"/> is measured likewise.</param>
sealed record Take(int Start, int End, int LoopStart, int LoopEnd, int Rate, double RootKey, bool Loops,
    double Attack, double Hold, double Decay, double Sustain, double Release, double CutoffHertz, double Level)
{
    /// <summary>The samples until the note has half its loudness. Bowed notes take a quarter of a second.</summary>
    public int OnsetSamples { get; init; }
}

/// <summary>Recorded instruments: a SoundFont 2 file.</summary>
sealed partial class Recordings
{
    readonly short[] m_samples = [];
    readonly Dictionary<string, byte[]> m_chunks = [];
    readonly ConcurrentDictionary<(int, int, int, int), List<Take>> m_found = [];

    public Recordings(string path)
    {
        using var file = new BinaryReader(File.OpenRead(path));
        file.BaseStream.Position = 12;
        while (file.BaseStream.Position < file.BaseStream.Length)
        {
            var (name, size) = (Encoding.ASCII.GetString(file.ReadBytes(4)), file.ReadUInt32());
            if (name == "LIST") { file.BaseStream.Position += 4; continue; }
            if (name == "smpl")
            {
                m_samples = new short[size / 2];
                file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(m_samples.AsSpan()));
            }
            else m_chunks[name] = file.ReadBytes((int)size);
            if (size % 2 == 1) file.BaseStream.Position++;
        }
    }

    public ReadOnlySpan<short> Samples => m_samples;

    /// <summary>Returns when a recording first reaches half the peak of its first half second, in samples.</summary>
    int MeasureOnset(Take take)
    {
        int step = take.Rate / 200, count = Math.Min(take.End - take.Start, take.Rate / 2) / step;
        var loudness = new double[Math.Max(1, count)];
        for (int i = 0; i < count; i++)
            foreach (short value in m_samples.AsSpan(take.Start + i * step, step))
                loudness[i] += Math.Abs((double)value);
        return Array.FindIndex(loudness, one => one >= loudness.Max() / 2) * step;
    }

    int ReadWord(string chunk, int offset) => BitConverter.ToUInt16(m_chunks[chunk], offset);

    /// <summary>Finds the recordings that sound when a key is struck; of a stereo pair only the left one.</summary>
    public List<Take> Find(int bank, int program, int key, int velocity) =>
        m_found.GetOrAdd((bank, program, key, velocity), _ => Look(bank, program, key, velocity));

    List<Take> Look(int bank, int program, int key, int velocity)
    {
        var found = new List<Take>();
        foreach (var (outer, inner) in FindZones(bank, program, key, velocity))
            if (Read(outer, inner, key) is { } take) found.Add(take with { OnsetSamples = MeasureOnset(take) });
        return found.Count > 0 || key == 0 ? found : Look(bank, program, key - 1, velocity); // a gap in the recordings
    }

    /// <summary>Returns the settings of each recording that a key plays: the program's and the instrument's.</summary>
    IEnumerable<(Dictionary<int, short> Outer, Dictionary<int, short> Inner)> FindZones(int bank, int program, int key,
        int velocity)
    {
        int at = 0;
        while (at < m_chunks["phdr"].Length - 38
            && (ReadWord("phdr", at + 20) != program || ReadWord("phdr", at + 22) != bank))
            at += 38;
        if (at >= m_chunks["phdr"].Length - 38) yield break;
        foreach (var outer in ReadZones("pbag", "pgen", ReadWord("phdr", at + 24), ReadWord("phdr", at + 62), 41, key,
            velocity))
            foreach (var inner in ReadZones("ibag", "igen", ReadWord("inst", outer[41] * 22 + 20),
                ReadWord("inst", outer[41] * 22 + 42), 53, key, velocity))
                yield return (outer, inner);
    }

    /// <summary>Returns the zones for a key and a velocity, each with the settings that all zones share.</summary>
    IEnumerable<Dictionary<int, short>> ReadZones(string bags, string settings, int from, int to, int targetSetting,
        int key,
        int velocity)
    {
        Dictionary<int, short> common = [];
        for (int bag = from; bag < to; bag++)
        {
            var zone = new Dictionary<int, short>(common);
            for (int i = ReadWord(bags, bag * 4); i < ReadWord(bags, bag * 4 + 4); i++)
                zone[ReadWord(settings, i * 4)] = (short)ReadWord(settings, i * 4 + 2);
            if (!zone.ContainsKey(targetSetting)) { if (bag == from) common = zone; continue; }
            if (Within(zone, 43, key) && Within(zone, 44, velocity)) yield return zone;
        }

        static bool Within(Dictionary<int, short> zone, int setting, int value) =>
            !zone.TryGetValue(setting, out short range) || value >= (range & 255) && value <= (ushort)range >> 8;
    }

    Take? Read(Dictionary<int, short> outer, Dictionary<int, short> inner, int key)
    {
        int at = inner[53] * 46;
        int SumSetting(int setting, int defaultValue) =>
            inner.GetValueOrDefault(setting, (short)defaultValue) + outer.GetValueOrDefault(setting);
        int ReadHeaderNumber(int offset) => BitConverter.ToInt32(m_chunks["shdr"], at + offset);
        if (ReadWord("shdr", at + 44) == RightEar || ReadHeaderNumber(24) == ReadHeaderNumber(20)) return null;
        double ReadSeconds(int setting) => Math.Pow(2, SumSetting(setting, -12000) / 1200.0);
        int root = inner.GetValueOrDefault(58, (short)-1) is >= 0 and var given ? given : m_chunks["shdr"][at + 40];
        double cents = SumSetting(51, 0) * 100 + SumSetting(52, 0) + (sbyte)m_chunks["shdr"][at + 41];
        return new(ReadHeaderNumber(20) + inner.GetValueOrDefault(0), ReadHeaderNumber(24) + inner.GetValueOrDefault(1),
            ReadHeaderNumber(28) + inner.GetValueOrDefault(2), ReadHeaderNumber(32) + inner.GetValueOrDefault(3),
            ReadHeaderNumber(36), root - cents / 100, (inner.GetValueOrDefault(54) & 1) == 1, ReadSeconds(34),
            ReadSeconds(35),
            ReadSeconds(36) * Math.Pow(2, SumSetting(40, 0) * (60 - key) / 1200.0), SumSetting(37, 0) / 10.0,
            ReadSeconds(38),
            8.176 * Math.Pow(2, SumSetting(8, 13500) / 1200.0), -0.4 * SumSetting(48, 0) / 10.0);
    }
}
