using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;

namespace Quorel.Content.Sound;

/// <summary>One recorded note, and how it is played. Its places count samples, its times are in seconds.</summary>
/// <param name="RootKey">The pitch at which the note was recorded.</param>
/// <param name="Loops">Whether the recording repeats while the key is held.</param>
/// <param name="Decay">The seconds in which the note would fade by 100 dB. It stops at <paramref name="Sustain"/> dB.
/// <paramref name="Release"/> is measured likewise.</param>
sealed record RecordedNote(int Start, int End, int LoopStart, int LoopEnd, int Rate, double RootKey, bool Loops,
    double Attack, double Hold, double Decay, double Sustain, double Release, double CutoffHertz, double Level)
{
    /// <summary>The samples until the note has half its loudness. Bowed notes take a quarter of a second.</summary>
    public int OnsetSamples { get; init; }
}

/// <summary>Recorded instruments: a SoundFont 2 file.</summary>
sealed partial class Recordings
{
    /// <summary>A velocity at which every instrument has a recording.</summary>
    public const int UsualVelocity = 76;
    readonly short[] m_samples = [];
    readonly Dictionary<string, byte[]> m_chunks = [];
    readonly ConcurrentDictionary<(int Bank, int Program, int Key, int Velocity), List<RecordedNote>> m_notesByKey = [];

    public Recordings(string path)
    {
        using var file = new BinaryReader(File.OpenRead(path));
        const int fileHeaderSize = 12, listNameSize = 4;
        file.BaseStream.Position = fileHeaderSize;
        while (file.BaseStream.Position < file.BaseStream.Length)
        {
            var (name, size) = (Encoding.ASCII.GetString(file.ReadBytes(4)), file.ReadUInt32());
            if (name == "LIST") { file.BaseStream.Position += listNameSize; continue; }
            if (name == Chunk.Samples)
            {
                m_samples = new short[size / 2];
                file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(m_samples.AsSpan()));
            }
            else m_chunks[name] = file.ReadBytes((int)size);
            bool hasFillByte = size % 2 == 1;
            if (hasFillByte) file.BaseStream.Position++;
        }
    }

    public ReadOnlySpan<short> Samples => m_samples;

    /// <summary>Returns when a recording first reaches half the peak of its first half second, in samples.</summary>
    int MeasureOnset(RecordedNote recordedNote)
    {
        int stepLength = recordedNote.Rate / 200; // 5 ms
        int stepCount = Math.Min(recordedNote.End - recordedNote.Start, recordedNote.Rate / 2) / stepLength;
        var loudness = new double[Math.Max(1, stepCount)];
        for (int i = 0; i < stepCount; i++)
            foreach (short sample in m_samples.AsSpan(recordedNote.Start + i * stepLength, stepLength))
                loudness[i] += Math.Abs((double)sample);
        return Array.FindIndex(loudness, value => value >= loudness.Max() / 2) * stepLength;
    }

    int ReadUInt16(string chunk, int offset) => BitConverter.ToUInt16(m_chunks[chunk], offset);

    /// <summary>Finds the recordings that sound when a key is struck; of a stereo pair only the left one.</summary>
    public List<RecordedNote> Find(int bank, int program, int key, int velocity) =>
        m_notesByKey.GetOrAdd((bank, program, key, velocity), _ => FindRecordedNotes(bank, program, key, velocity));

    List<RecordedNote> FindRecordedNotes(int bank, int program, int key, int velocity)
    {
        var recordedNotes = new List<RecordedNote>();
        foreach (var (programZone, instrumentZone) in FindZones(bank, program, key, velocity))
            if (ReadNote(programZone, instrumentZone, key) is { } recordedNote)
                recordedNotes.Add(recordedNote with { OnsetSamples = MeasureOnset(recordedNote) });
        bool borrowsFromKeyBelow = recordedNotes.Count == 0 && key > 0;
        return borrowsFromKeyBelow ? FindRecordedNotes(bank, program, key - 1, velocity) : recordedNotes;
    }

    /// <summary>Returns the settings of each recording that a key plays: the program's and the instrument's.</summary>
    IEnumerable<(Dictionary<Setting, short> Program, Dictionary<Setting, short> Instrument)> FindZones(int bank,
        int program, int key, int velocity)
    {
        // The last header belongs to no program. It only says where the zones of the last program end.
        int headerOffset = 0, lastHeader = m_chunks[Chunk.ProgramHeaders].Length - ProgramHeader.Size;
        while (headerOffset < lastHeader && !IsWantedProgram(headerOffset)) headerOffset += ProgramHeader.Size;
        if (headerOffset >= lastHeader) yield break;
        int zoneOffset = headerOffset + ProgramHeader.FirstZone;
        int firstZone = ReadUInt16(Chunk.ProgramHeaders, zoneOffset);
        int endZone = ReadUInt16(Chunk.ProgramHeaders, zoneOffset + ProgramHeader.Size);
        foreach (var programZone in ReadZones(Chunk.ProgramZones, Chunk.ProgramSettings,
            firstZone, endZone, Setting.Instrument, key, velocity))
        {
            zoneOffset = programZone[Setting.Instrument] * InstrumentHeader.Size + InstrumentHeader.FirstZone;
            int firstInnerZone = ReadUInt16(Chunk.InstrumentHeaders, zoneOffset);
            int endInnerZone = ReadUInt16(Chunk.InstrumentHeaders, zoneOffset + InstrumentHeader.Size);
            foreach (var instrumentZone in ReadZones(Chunk.InstrumentZones, Chunk.InstrumentSettings,
                firstInnerZone, endInnerZone, Setting.Sample, key, velocity))
                yield return (programZone, instrumentZone);
        }

        bool IsWantedProgram(int offset) => ReadUInt16(Chunk.ProgramHeaders, offset + ProgramHeader.Number) == program
            && ReadUInt16(Chunk.ProgramHeaders, offset + ProgramHeader.Bank) == bank;
    }

    /// <summary>Returns the zones for a key and a velocity, each with the settings that all zones share.</summary>
    /// <param name="contentSetting">The setting by which a zone names what it plays. Only the shared settings lack
    /// it.</param>
    IEnumerable<Dictionary<Setting, short>> ReadZones(string zoneChunk, string settingChunk, int firstZone,
        int endZone, Setting contentSetting, int key, int velocity)
    {
        Dictionary<Setting, short> commonSettings = [];
        for (int zoneIndex = firstZone; zoneIndex < endZone; zoneIndex++)
        {
            var zoneSettings = new Dictionary<Setting, short>(commonSettings);
            int firstSetting = ReadUInt16(zoneChunk, zoneIndex * 4),
                endSetting = ReadUInt16(zoneChunk, zoneIndex * 4 + 4);
            for (int i = firstSetting; i < endSetting; i++)
                zoneSettings[(Setting)ReadUInt16(settingChunk, i * 4)] = (short)ReadUInt16(settingChunk, i * 4 + 2);
            if (!zoneSettings.ContainsKey(contentSetting))
            {
                if (zoneIndex == firstZone) commonSettings = zoneSettings;
                continue;
            }
            if (IsInRange(zoneSettings, Setting.Keys, key)
                && IsInRange(zoneSettings, Setting.Velocities, velocity))
                yield return zoneSettings;
        }

        static bool IsInRange(Dictionary<Setting, short> zoneSettings, Setting setting, int value)
        {
            if (!zoneSettings.TryGetValue(setting, out short range)) return true;
            int lowest = range & 255, highest = (ushort)range >> 8;
            return value >= lowest && value <= highest;
        }
    }

    RecordedNote? ReadNote(Dictionary<Setting, short> programZone, Dictionary<Setting, short> instrumentZone, int key)
    {
        byte[] headers = m_chunks[Chunk.SampleHeaders];
        int headerOffset = instrumentZone[Setting.Sample] * SampleHeader.Size, start = ReadNumber(SampleHeader.Start),
            end = ReadNumber(SampleHeader.End);
        if (ReadUInt16(Chunk.SampleHeaders, headerOffset + SampleHeader.Type) == RightEar || end == start) return null;
        int recordedKey = instrumentZone.GetValueOrDefault(Setting.RootKey, (short)-1) is >= 0 and var ownRootKey
            ? ownRootKey
            : headers[headerOffset + SampleHeader.RootKey];
        int pitchCorrection = (sbyte)headers[headerOffset + SampleHeader.PitchCorrection];
        double cents = AddSettings(Setting.Semitones) * 100 + AddSettings(Setting.Cents) + pitchCorrection;
        double keyFactor = Math.Pow(2, AddSettings(Setting.DecayByKey) * (60 - key) / 1200.0);
        // Other programs that play such files apply only this share of an attenuation, too.
        const double lowestKeyHertz = 8.176, appliedAttenuationShare = 0.4;
        return new(start + instrumentZone.GetValueOrDefault(Setting.StartOffset),
            end + instrumentZone.GetValueOrDefault(Setting.EndOffset),
            ReadNumber(SampleHeader.LoopStart) + instrumentZone.GetValueOrDefault(Setting.LoopStartOffset),
            ReadNumber(SampleHeader.LoopEnd) + instrumentZone.GetValueOrDefault(Setting.LoopEndOffset),
            ReadNumber(SampleHeader.Rate),
            RootKey: recordedKey - cents / 100,
            Loops: (instrumentZone.GetValueOrDefault(Setting.LoopMode) & 1) == 1,
            Attack: ReadSeconds(Setting.Attack),
            Hold: ReadSeconds(Setting.Hold),
            Decay: ReadSeconds(Setting.Decay) * keyFactor,
            Sustain: AddSettings(Setting.Sustain) / 10.0,
            Release: ReadSeconds(Setting.Release),
            CutoffHertz: lowestKeyHertz * Math.Pow(2, AddSettings(Setting.Cutoff, defaultValue: 13500) / 1200.0),
            Level: -appliedAttenuationShare * AddSettings(Setting.Attenuation) / 10.0);

        int ReadNumber(int offset) => BitConverter.ToInt32(headers, headerOffset + offset);
        int AddSettings(Setting setting, short defaultValue = 0) =>
            instrumentZone.GetValueOrDefault(setting, defaultValue) + programZone.GetValueOrDefault(setting);
        // Times are written as powers of two, in steps of 1/1200: 0 is a second, 1200 two seconds.
        double ReadSeconds(Setting setting) => Math.Pow(2, AddSettings(setting, defaultValue: -12000) / 1200.0);
    }
}
