using System.Text;

namespace Quorel.Engine.Sound;

/// <summary>
/// Named cues and their sounds: short ones lie in the bank, long ones in stream files that cues of several banks may
/// share.
/// </summary>
public sealed class CueSheet
{
    static readonly byte[] s_signature = "QBANK1"u8.ToArray();
    readonly Dictionary<string, Cue> m_cuesByName = [];
    readonly Wave[] m_waves;
    readonly string[] m_streams;

    CueSheet(IReadOnlyList<Cue> cues, string[] streams, Wave[] waves)
    {
        (Cues, m_streams, m_waves) = (cues, streams, waves);
        foreach (var cue in cues) m_cuesByName[cue.Name] = cue;
    }

    public IReadOnlyList<Cue> Cues { get; }
    public Cue? Find(string name) => m_cuesByName.GetValueOrDefault(name);

    /// <summary>The cue's sound; a long one is read from its file here.</summary>
    public Wave WaveOf(Cue cue) => cue.StreamNumber == 0
        ? m_waves[cue.SoundIndex]
        : WaveFile.Read(m_streams[cue.StreamNumber - 1], cue.SoundIndex);

    /// <param name="streamPath">The sheet's own stream file. The bank names others, relative to its folder.</param>
    public static CueSheet Read(string bankPath, string streamPath)
    {
        var bytes = File.ReadAllBytes(bankPath);
        using var stream = new MemoryStream(bytes);
        using var reader = new BinaryReader(stream, Encoding.UTF8);
        try
        {
            if (!reader.ReadBytes(s_signature.Length).AsSpan().SequenceEqual(s_signature))
                throw new InvalidDataException($"{bankPath} isn't a sound bank");
            var streams = new string[reader.ReadByte()];
            for (int i = 0; i < streams.Length; i++)
            {
                var name = reader.ReadString();
                streams[i] = name == "" ? streamPath : Path.Combine(Path.GetDirectoryName(bankPath)!, name);
            }
            var cues = new Cue[reader.ReadUInt16()];
            for (int i = 0; i < cues.Length; i++)
                cues[i] = new(reader.ReadString(), (CueKind)reader.ReadByte(), reader.ReadByte(), reader.ReadUInt16(),
                    reader.ReadInt32(), reader.ReadInt32(), reader.ReadBoolean(), reader.ReadSingle());
            var waves = WaveFile.Read(bytes.AsMemory((int)stream.Position));
            foreach (var cue in cues)
            {
                // The waves of file 0 are those of the bank itself; the other files are only read when they are played.
                bool hasWave =
                    cue.StreamNumber == 0 ? cue.SoundIndex < waves.Length : cue.StreamNumber <= streams.Length;
                if (!hasWave || cue.Start < 0 || cue.End < 0)
                    throw new InvalidDataException($"{bankPath} has no sound for {cue.Name}");
            }
            return new(cues, streams, waves);
        }
        catch (EndOfStreamException) { throw new InvalidDataException($"{bankPath} is cut off"); }
    }

    /// <param name="streams">Stream files that the cues use, from the bank's folder; "" is the sheet's own.</param>
    public static void Write(Stream target, IReadOnlyList<Cue> cues,
        IReadOnlyList<string> streams, IReadOnlyList<Wave> waves)
    {
        using var writer = new BinaryWriter(target, Encoding.UTF8, leaveOpen: true);
        writer.Write(s_signature);
        writer.Write((byte)streams.Count);
        foreach (var stream in streams) writer.Write(stream);
        writer.Write((ushort)cues.Count);
        foreach (var cue in cues)
        {
            writer.Write(cue.Name);
            writer.Write((byte)cue.Kind);
            writer.Write((byte)cue.StreamNumber);
            writer.Write((ushort)cue.SoundIndex);
            writer.Write(cue.Start);
            writer.Write(cue.End);
            writer.Write(cue.Loops);
            writer.Write(cue.Fade);
        }
        writer.Flush();
        WaveFile.Write(target, waves);
    }
}
