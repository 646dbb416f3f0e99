/*
 * Stores a movie as a signature, a fixed head, a table of picture ends, the sound as a wave file
 * and then the pictures back to back. Write and Open must agree on this order and on the width of
 * each field. Open checks the head and hands the open file to the constructor, which takes the
 * position behind the sound as the start of the pictures. ReadPicture then fetches single pictures
 * from the file, which must stay open until Dispose.
 */
using System.Text;
using Quorel.Engine.Sound;

namespace Quorel.Engine.Movies;

/// <summary>
/// A movie: JPEG or WebP pictures of one size, one after another, and one sound. The head lists where each picture
/// ends, so that any of them can be read.
/// </summary>
public sealed class MovieFile : IDisposable
{
    static readonly byte[] s_signature = "QMOVI1"u8.ToArray();
    readonly FileStream m_file;
    /// <summary>
    /// Counted from the first picture's first byte: pictures of 10, 20 and 5 bytes give 10, 30 and
    /// 35.
    /// </summary>
    readonly long[] m_pictureEnds;
    readonly long m_picturesStart;

    MovieFile(FileStream file, int width, int height, float rate, long[] pictureEnds, Wave sound)
    {
        (m_file, Width, Height, Rate, m_pictureEnds, Sound, m_picturesStart) =
            (file, width, height, rate, pictureEnds, sound, file.Position);
        // Open refuses ends that fall, so the last one is the greatest and this one check covers
        // all pictures.
        if (m_picturesStart + (pictureEnds.Length == 0 ? 0 : pictureEnds[^1]) > file.Length)
            throw new InvalidDataException($"{file.Name} is cut off");
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Pictures a second.</summary>
    public float Rate { get; }
    public int Count => m_pictureEnds.Length;
    public Wave Sound { get; }

    public byte[] ReadPicture(int number)
    {
        long start = number == 0 ? 0 : m_pictureEnds[number - 1];
        var bytes = new byte[m_pictureEnds[number] - start];
        // Reads at a given offset instead of moving the file's position, as MoviePlayer calls this
        // from another thread.
        RandomAccess.Read(m_file.SafeFileHandle, bytes, m_picturesStart + start);
        return bytes;
    }

    /// <exception cref="InvalidDataException">The file is no movie.</exception>
    public static MovieFile Open(string path)
    {
        var file = File.OpenRead(path);
        try
        {
            using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
            if (!reader.ReadBytes(s_signature.Length).AsSpan().SequenceEqual(s_signature))
                throw new InvalidDataException($"{path} is no movie");
            int width = reader.ReadUInt16(), height = reader.ReadUInt16();
            float rate = reader.ReadSingle();
            int pictureCount = reader.ReadInt32(), soundLength = reader.ReadInt32();
            // Written as !(rate > 0) to refuse NaN too. The count is held against the file's
            // length before it sizes an array.
            if (width == 0 || height == 0 || !(rate > 0) || pictureCount < 0
                || pictureCount > file.Length / sizeof(long) || soundLength < 0 || soundLength > file.Length)
                throw new InvalidDataException($"{path} is damaged");
            var pictureEnds = new long[pictureCount];
            // Equal neighbours pass as an empty picture; a falling end would give ReadPicture a
            // negative length.
            for (int i = 0; i < pictureCount; i++)
                if ((pictureEnds[i] = reader.ReadInt64()) < (i == 0 ? 0 : pictureEnds[i - 1]))
                    throw new InvalidDataException($"{path} is damaged");
            return WaveFile.Read(reader.ReadBytes(soundLength)) is [var sound]
                ? new(file, width, height, rate, pictureEnds, sound)
                : throw new InvalidDataException($"{path} has no sound");
        }
        catch (Exception e)
        {
            // Only a failure closes the file here, one in the constructor included; otherwise the
            // new MovieFile owns it.
            file.Dispose();
            if (e is EndOfStreamException) throw new InvalidDataException($"{path} is cut off");
            throw;
        }
    }

    public static void Write(Stream output, int width, int height, float rate,
        IReadOnlyList<byte[]> pictures, Wave sound)
    {
        using var writer = new BinaryWriter(output, Encoding.UTF8, leaveOpen: true);
        // The sound is built in memory first because its length goes into the head before it.
        using var soundFile = new MemoryStream();
        WaveFile.Write(soundFile, [sound]);
        writer.Write(s_signature);
        writer.Write((ushort)width);
        writer.Write((ushort)height);
        writer.Write(rate);
        writer.Write(pictures.Count);
        writer.Write((int)soundFile.Length);
        long pictureEnd = 0;
        foreach (var picture in pictures) writer.Write(pictureEnd += picture.Length);
        writer.Write(soundFile.ToArray());
        foreach (var picture in pictures) writer.Write(picture);
    }

    public void Dispose() => m_file.Dispose();
}
