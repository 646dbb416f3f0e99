using System.Runtime.InteropServices;
using System.Text;

namespace Quorel.Content.Sound;

// A whole SoundFont is as large as the rest of the game, so the game comes only with the recordings that are played.
sealed partial class Recordings
{
    /// <summary>The length to which a recording without a loop is cut.</summary>
    const int MaxUnloopedSeconds = 3;

    /// <summary>The type of a sample that is the right half of a stereo pair.</summary>
    const int RightEar = 2;

    const int DrumBank = 128;

    /// <summary>The silence behind each recording, in samples. Players of SoundFonts may read into it.</summary>
    const int PaddingSamples = 46;
    static readonly string[] s_settingChunks =
    [
        Chunk.ProgramHeaders, Chunk.ProgramZones, "pmod", Chunk.ProgramSettings,
        Chunk.InstrumentHeaders, Chunk.InstrumentZones, "imod", Chunk.InstrumentSettings, Chunk.SampleHeaders
    ];

    /// <summary>Writes a file with the same instruments, but only the recordings that these keys play.</summary>
    /// <returns>The number of recordings in the new file.</returns>
    public int WriteSubset(IEnumerable<(int Bank, int Program, int Key)> keys, string path)
    {
        var playedNotes = new Dictionary<int, (RecordedNote Note, bool IsDrum)>();
        foreach (var (bank, program, key) in keys.Distinct())
            for (int velocity = 1; velocity < 128; velocity++)
                foreach (var (programZone, instrumentZone) in FindZones(bank, program, key, velocity))
                {
                    short sample = instrumentZone[Setting.Sample];
                    bool isKeptAsLoop = playedNotes.TryGetValue(sample, out var earlierNote) && earlierNote.Note.Loops;
                    if (ReadNote(programZone, instrumentZone, key) is { } recordedNote && !isKeptAsLoop)
                        playedNotes[sample] = (recordedNote, bank == DrumBank);
                }

        var keptSamples = new List<short>();
        byte[] sampleHeaders = [.. m_chunks[Chunk.SampleHeaders]];
        for (int sampleNumber = 0; sampleNumber < sampleHeaders.Length / SampleHeader.Size - 1; sampleNumber++)
        {
            int headerOffset = sampleNumber * SampleHeader.Size;
            // A header holds the recording's start and end, the start and end of its loop, and its rate.
            const int headerNumberCount = 5, samplesBehindLoop = 8;
            var header = sampleHeaders.AsSpan(headerOffset + SampleHeader.Start, headerNumberCount * sizeof(int));
            var headerNumbers = MemoryMarshal.Cast<byte, int>(header);
            int start = headerNumbers[0], end = start, loopEnd = headerNumbers[3], sampleRate = headerNumbers[4];
            ref int storedEnd = ref headerNumbers[1];
            if (playedNotes.TryGetValue(sampleNumber, out var playedNote))
            {
                int neededEnd = playedNote.Note.Loops
                    ? loopEnd + samplesBehindLoop
                    : start + MaxUnloopedSeconds * sampleRate;
                end = Math.Min(storedEnd, neededEnd);
            }
            foreach (ref int samplePosition in headerNumbers[..4]) samplePosition += keptSamples.Count - start;
            storedEnd = keptSamples.Count + end - start;
            if (end == start) continue;
            if (!playedNote.IsDrum)
                sampleHeaders[headerOffset + SampleHeader.PitchCorrection] -= (byte)MeasureCentsOff(playedNote.Note);
            keptSamples.AddRange(m_samples.AsSpan(start, end - start));
            keptSamples.AddRange(new short[PaddingSamples]);
        }

        var infoChunks = m_chunks.Where(list => !s_settingChunks.Contains(list.Key))
            .Select(list => MakeChunk(list.Key, list.Value));
        var settingChunks = s_settingChunks.Select(name =>
            MakeChunk(name, name == Chunk.SampleHeaders ? sampleHeaders : m_chunks[name]));
        File.WriteAllBytes(path, MakeChunk("RIFF", [.. "sfbk"u8,
            .. MakeChunk("LIST", [.. "INFO"u8, .. infoChunks.SelectMany(part => part)]),
            .. MakeChunk("LIST",
                [.. "sdta"u8,
                    .. MakeChunk(Chunk.Samples, MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(keptSamples)))]),
            .. MakeChunk("LIST", [.. "pdta"u8, .. settingChunks.SelectMany(part => part)])]));
        return playedNotes.Count;

        static byte[] MakeChunk(string name, ReadOnlySpan<byte> data) =>
            [.. Encoding.ASCII.GetBytes(name), .. BitConverter.GetBytes(data.Length),
                .. data, .. new byte[data.Length % 2]];
    }

    /// <summary>Returns by how many cents a recording is higher than the file says; 0 if that can't be heard.</summary>
    int MeasureCentsOff(RecordedNote recordedNote)
    {
        const int audibleCents = 10;
        var sound = new float[(int)(recordedNote.Rate * Pitch.MeasuredSeconds)];
        int onset = recordedNote.Start + MeasureOnset(recordedNote);
        for (int i = 0, at = onset; i < sound.Length && at < recordedNote.End; i++)
        {
            sound[i] = m_samples[at++];
            if (recordedNote.Loops && at >= recordedNote.LoopEnd) at = recordedNote.LoopStart;
        }
        int cents = (int)Math.Round(Pitch.MeasureCentsOff(sound,
            recordedNote.Rate, Signal.PitchToHertz(recordedNote.RootKey)));
        return Math.Abs(cents) < audibleCents ? 0 : cents;
    }
}
