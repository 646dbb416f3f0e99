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
    IEnumerable<(Dictionary<Setting, short> Outer, Dictionary<Setting, short> Inner)> FindZones(int bank, int program,
        int key, int velocity)
    {
        // The last header only says where the zones of the one before it end.
        int at = 0, lastHeader = m_chunks["phdr"].Length - ProgramHeader.Size;
        while (at < lastHeader
            && (ReadWord("phdr", at + ProgramHeader.Number) != program
                || ReadWord("phdr", at + ProgramHeader.Bank) != bank))
            at += ProgramHeader.Size;
        if (at >= lastHeader) yield break;
        int firstZone = at + ProgramHeader.FirstZone;
        foreach (var outer in ReadZones("pbag", "pgen", ReadWord("phdr", firstZone),
            ReadWord("phdr", firstZone + ProgramHeader.Size), Setting.Instrument, key, velocity))
        {
            int firstInnerZone = outer[Setting.Instrument] * InstrumentHeader.Size + InstrumentHeader.FirstZone;
            foreach (var inner in ReadZones("ibag", "igen", ReadWord("inst", firstInnerZone),
                ReadWord("inst", firstInnerZone + InstrumentHeader.Size), Setting.Sample, key, velocity))
                yield return (outer, inner);
        }
    }

    /// <summary>Returns the zones for a key and a velocity, each with the settings that all zones share.</summary>
    /// <param name="target">The setting by which a zone names what it plays. Only the shared settings lack it.</param>
    IEnumerable<Dictionary<Setting, short>> ReadZones(string bags, string settings, int from, int to, Setting target,
        int key, int velocity)
    {
        Dictionary<Setting, short> common = [];
        for (int bag = from; bag < to; bag++)
        {
            var zone = new Dictionary<Setting, short>(common);
            for (int i = ReadWord(bags, bag * 4); i < ReadWord(bags, bag * 4 + 4); i++)
                zone[(Setting)ReadWord(settings, i * 4)] = (short)ReadWord(settings, i * 4 + 2);
            if (!zone.ContainsKey(target))
            {
                if (bag == from) common = zone;
                continue;
            }
            if (Within(zone, Setting.Keys, key) && Within(zone, Setting.Velocities, velocity)) yield return zone;
        }

        static bool Within(Dictionary<Setting, short> zone, Setting setting, int value) =>
            !zone.TryGetValue(setting, out short range) || value >= (range & 255) && value <= (ushort)range >> 8;
    }

    Take? Read(Dictionary<Setting, short> outer, Dictionary<Setting, short> inner, int key)
    {
        byte[] headers = m_chunks["shdr"];
        int at = inner[Setting.Sample] * SampleHeader.Size, start = ReadNumber(SampleHeader.Start),
            end = ReadNumber(SampleHeader.End);
        if (ReadWord("shdr", at + SampleHeader.Type) == RightEar || end == start) return null;
        int root = inner.GetValueOrDefault(Setting.RootKey, (short)-1) is >= 0 and var given
            ? given
            : headers[at + SampleHeader.RootKey];
        double cents = Sum(Setting.Semitones) * 100 + Sum(Setting.Cents)
            + (sbyte)headers[at + SampleHeader.PitchCorrection];
        return new(start + inner.GetValueOrDefault(Setting.StartOffset),
            end + inner.GetValueOrDefault(Setting.EndOffset),
            ReadNumber(SampleHeader.LoopStart) + inner.GetValueOrDefault(Setting.LoopStartOffset),
            ReadNumber(SampleHeader.LoopEnd) + inner.GetValueOrDefault(Setting.LoopEndOffset),
            ReadNumber(SampleHeader.Rate),
            RootKey: root - cents / 100,
            Loops: (inner.GetValueOrDefault(Setting.LoopMode) & 1) == 1,
            Attack: ReadSeconds(Setting.Attack),
            Hold: ReadSeconds(Setting.Hold),
            Decay: ReadSeconds(Setting.Decay) * Math.Pow(2, Sum(Setting.DecayByKey) * (60 - key) / 1200.0),
            Sustain: Sum(Setting.Sustain) / 10.0,
            Release: ReadSeconds(Setting.Release),
            CutoffHertz: 8.176 * Math.Pow(2, Sum(Setting.Cutoff, 13500) / 1200.0),
            Level: -0.4 * Sum(Setting.Attenuation) / 10.0);

        int ReadNumber(int offset) => BitConverter.ToInt32(headers, at + offset);
        int Sum(Setting setting, short defaultValue = 0) =>
            inner.GetValueOrDefault(setting, defaultValue) + outer.GetValueOrDefault(setting);
        double ReadSeconds(Setting setting) => Math.Pow(2, Sum(setting, -12000) / 1200.0);
    }
}
