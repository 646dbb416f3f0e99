/*
 * Stores sounds as a signature, a two-byte count, one 21-byte entry for each sound and then the
 * data of the sounds in the same order, with little-endian numbers. No offsets are kept: a sound's
 * data begins where the lengths before it add up to, so entries and data must stay in the same
 * order. Both readers pass a Take function to ReadHead, which parses the list. Each Take goes on
 * where the last one ended, so the list has to be read before any data.
 */
using System.Buffers.Binary;

namespace Quorel.Engine.Sound;

/// <summary>
/// Reads and writes sounds behind a list of their formats and lengths: whole stream files, and the last part of a bank.
/// </summary>
public static class WaveFile
{
    static readonly byte[] s_signature = "QWAVE2"u8.ToArray();

    /// <summary>The bytes of one sound's entry in the list, and where its values stand behind the rate.</summary>
    const int EntryLength = 21, ChannelsPosition = 4, FramesPosition = 5, LoopStartPosition = 9, LoopEndPosition = 13,
        DataLengthPosition = 17;

    /// <summary>The bytes before the list: the signature and the number of sounds.</summary>
    static readonly int s_listStart = s_signature.Length + sizeof(ushort);

    public static void Write(Stream target, IReadOnlyList<Wave> waves)
    {
        // With three sounds the head has 8 + 3 * 21 = 71 bytes, and the first sound's data follows
        // at position 71.
        var head = new byte[s_listStart + waves.Count * EntryLength];
        s_signature.CopyTo(head, 0);
        BinaryPrimitives.WriteUInt16LittleEndian(head.AsSpan(s_signature.Length), (ushort)waves.Count);
        for (int i = 0; i < waves.Count; i++)
        {
            var entry = head.AsSpan(s_listStart + i * EntryLength, EntryLength);
            BinaryPrimitives.WriteInt32LittleEndian(entry, waves[i].Rate);
            entry[ChannelsPosition] = (byte)waves[i].Channels;
            BinaryPrimitives.WriteInt32LittleEndian(entry[FramesPosition..], waves[i].Frames);
            BinaryPrimitives.WriteInt32LittleEndian(entry[LoopStartPosition..], waves[i].LoopStart);
            BinaryPrimitives.WriteInt32LittleEndian(entry[LoopEndPosition..], waves[i].LoopEnd);
            BinaryPrimitives.WriteInt32LittleEndian(entry[DataLengthPosition..], waves[i].Data.Length);
        }
        target.Write(head);
        foreach (var wave in waves) target.Write(wave.Data.Span);
    }

    /// <summary>Reads all sounds of a bank's last part, without copying.</summary>
    public static Wave[] Read(ReadOnlyMemory<byte> file)
    {
        // ReadHead is done before the first entry becomes a wave, so Take then stands at the first
        // sound's data. Bytes behind the last sound are ignored.
        return [.. ReadHead(Take).Select(entry => entry.CreateWave(Take(entry.Length)))];

        // Shortens the captured parameter with each call. The parts are slices of the caller's
        // memory.
        ReadOnlyMemory<byte> Take(int length)
        {
            if (length < 0 || length > file.Length) throw new InvalidDataException("The sounds are cut off");
            var part = file[..length];
            file = file[length..];
            return part;
        }
    }

    /// <summary>Reads one sound of a stream file.</summary>
    public static Wave Read(string path, int soundNumber)
    {
        using var file = File.OpenRead(path);
        var entries = ReadHead(Take);
        if (soundNumber >= entries.Length) throw new InvalidDataException($"{path} has no sound number {soundNumber}");
        // The stream stands behind the list here. With lengths 100, 50 and 70, sound 2 begins 150
        // bytes further on. A position past the end of the file raises no error yet, but leaves
        // Take a negative rest, so that it throws.
        for (int i = 0; i < soundNumber; i++) file.Position += entries[i].Length;
        return entries[soundNumber].CreateWave(Take(entries[soundNumber].Length));

        ReadOnlyMemory<byte> Take(int length)
        {
            if (length < 0 || length > file.Length - file.Position)
                throw new InvalidDataException($"{path} is cut off");
            // The array needn't be cleared, as ReadExactly fills it or throws.
            byte[] bytes = GC.AllocateUninitializedArray<byte>(length);
            file.ReadExactly(bytes);
            return bytes;
        }
    }

    /// <summary>
    /// Leaves the source directly behind the list. A source shorter than the signature already
    /// fails in take.
    /// </summary>
    static Entry[] ReadHead(Func<int, ReadOnlyMemory<byte>> take)
    {
        if (!take(s_signature.Length).Span.SequenceEqual(s_signature))
            throw new InvalidDataException("This isn't a file of sounds");
        var entries = new Entry[BinaryPrimitives.ReadUInt16LittleEndian(take(2).Span)];
        for (int i = 0; i < entries.Length; i++)
        {
            var entry = take(EntryLength).Span;
            entries[i] = new(
                Rate: BinaryPrimitives.ReadInt32LittleEndian(entry),
                Channels: entry[ChannelsPosition],
                Frames: BinaryPrimitives.ReadInt32LittleEndian(entry[FramesPosition..]),
                LoopStart: BinaryPrimitives.ReadInt32LittleEndian(entry[LoopStartPosition..]),
                LoopEnd: BinaryPrimitives.ReadInt32LittleEndian(entry[LoopEndPosition..]),
                Length: BinaryPrimitives.ReadInt32LittleEndian(entry[DataLengthPosition..]));
        }
        return entries;
    }

    readonly record struct Entry(int Rate, int Channels, int Frames, int LoopStart, int LoopEnd, int Length)
    {
        public Wave CreateWave(ReadOnlyMemory<byte> data) => new(Rate, Channels, Frames, LoopStart, LoopEnd, data);
    }
}
