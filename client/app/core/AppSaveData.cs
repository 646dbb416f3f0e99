using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Quorel.Core;

/// <summary>
/// The settings as they lie in a file: tag, version, hash of all that follows, count of saves, then the three tables.
/// </summary>
public sealed class AppSaveData : AppValue
{
    public enum Error { None, Size, Value, HashSize, Hash }

    public const string CodeName = "TeslOvo";

    /// <summary>The number of saves. Of several files the one with the highest count is the newest.</summary>
    public uint saveCount;

    public byte[] GetMemory()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(Encoding.UTF8.GetBytes(CodeName));
        writer.Write(App.SavedataVersion);
        writer.Write((ushort)SHA256.HashSizeInBytes);
        int hashPosition = (int)stream.Length;
        int bodyPosition = hashPosition + SHA256.HashSizeInBytes;
        writer.Write(new byte[SHA256.HashSizeInBytes]);
        writer.Write(saveCount);
        Write(writer, m_ints, static (writer, value) => WriteNumber(writer, value));
        Write(writer, m_floats, static (writer, value) => WriteNumber(writer, BitConverter.SingleToInt32Bits(value)));
        Write(writer, m_strings, static (writer, value) =>
        {
            var bytes = Encoding.UTF8.GetBytes(value ?? "");
            writer.Write(checked((ushort)bytes.Length));
            WriteMasked(writer, bytes);
        });
        writer.Flush();
        byte[] memory = stream.ToArray();
        SHA256.HashData(memory.AsSpan(bodyPosition), memory.AsSpan(hashPosition, SHA256.HashSizeInBytes));
        return memory;
    }

    /// <summary>Reads the settings from a file's bytes. Returns false when they are cut off or changed.</summary>
    public bool SetMemory(byte[] memory) => Read(memory) == Error.None;

    /// <summary>Fills the data from a file's bytes and tells what is wrong with them.</summary>
    public Error Read(byte[] memory)
    {
        var reader = new Reader(memory);
        // Skips the game's code name and the version of the file: they don't change how it is read.
        reader.Take(CodeName.Length);
        reader.ReadUInt16();
        reader.CheckHash();
        saveCount = reader.ReadUInt32();
        Read(ref reader, m_ints, static (ref Reader reader) => reader.ReadNumber());
        Read(ref reader, m_floats, static (ref Reader reader) => BitConverter.Int32BitsToSingle(reader.ReadNumber()));
        Read(ref reader, m_strings, static (ref Reader reader) => reader.ReadText(reader.ReadUInt16()));
        return reader.Error;
    }

    static void Write<T>(BinaryWriter writer, Dictionary<string, T> table, Action<BinaryWriter, T> writeValue)
    {
        writer.Write(checked((ushort)table.Count));
        foreach (var (key, value) in table)
        {
            var bytes = Encoding.UTF8.GetBytes(key);
            writer.Write(checked((byte)bytes.Length));
            WriteMasked(writer, bytes);
            writeValue(writer, value);
        }
    }

    static void WriteNumber(BinaryWriter writer, int value)
    {
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
        WriteMasked(writer, bytes);
    }

    static void WriteMasked(BinaryWriter writer, Span<byte> bytes)
    {
        Masked.ToggleMask(bytes);
        writer.Write(bytes);
    }

    delegate T ReadValue<T>(ref Reader reader);

    static void Read<T>(ref Reader reader, Dictionary<string, T> table, ReadValue<T> readValue)
    {
        table.Clear();
        for (int count = reader.ReadUInt16(); count > 0 && reader.Error == Error.None; count--)
            table[reader.ReadText(reader.ReadByte())] = readValue(ref reader);
    }

    /// <summary>Reads the values of a settings file. After the first error all values are empty.</summary>
    public ref struct Reader(byte[] buf)
    {
        static readonly UTF8Encoding s_strictUtf8 = new(
            encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);
        ReadOnlySpan<byte> m_unread = buf;

        public Error Error { get; private set; }

        public ReadOnlySpan<byte> Take(int size)
        {
            if (Error == Error.None && size > m_unread.Length) Error = Error.Size;
            if (Error != Error.None) return default;
            var takenBytes = m_unread[..size];
            m_unread = m_unread[size..];
            return takenBytes;
        }

        public byte ReadByte() => Take(1) is [var value] ? value : (byte)0;
        public ushort ReadUInt16() =>
            Take(2) is { Length: 2 } bytes ? BinaryPrimitives.ReadUInt16LittleEndian(bytes) : (ushort)0;
        public uint ReadUInt32() => Take(4) is { Length: 4 } bytes ? BinaryPrimitives.ReadUInt32LittleEndian(bytes) : 0;

        // Numbers lie in the settings file masked: the highest byte first and every bit turned.
        public int ReadNumber() => Take(4) is { Length: 4 } bytes ? ~BinaryPrimitives.ReadInt32BigEndian(bytes) : 0;

        public string ReadText(int size)
        {
            var bytes = Take(size).ToArray();
            Masked.ToggleMask(bytes);
            try { return s_strictUtf8.GetString(bytes); }
            catch (DecoderFallbackException)
            {
                Error = Error.Value;
                return "";
            }
        }

        /// <summary>Takes the next hash from the file, and compares it with that of all bytes behind it.</summary>
        public void CheckHash()
        {
            var hash = Take(ReadUInt16());
            if (Error != Error.None) return;
            if (hash.Length != SHA256.HashSizeInBytes) Error = Error.HashSize;
            else if (!SHA256.HashData(m_unread).AsSpan().SequenceEqual(hash)) Error = Error.Hash;
        }
    }
}
