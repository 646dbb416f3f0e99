using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Assets;

/// <summary>
/// A file with one asset, as it is delivered and downloaded: a signature of seven bytes, then the kind, the path, the
/// paths of the assets that it refers to, and the content. A library reads the asset when it is first asked for.
/// </summary>
public sealed class AssetContainer
{
    readonly ReadOnlyMemory<byte> m_content;
    object? m_unpacked;

    AssetContainer(string path, AssetKind kind, string[] dependencies, ReadOnlyMemory<byte> content) =>
        (Path, Kind, Dependencies, m_content) = (path, kind, dependencies, content);

    public static ReadOnlySpan<byte> Signature => "QuorelA"u8;

    /// <summary>The path of the asset in the library.</summary>
    public string Path { get; }
    public AssetKind Kind { get; }
    public IReadOnlyList<string> Dependencies { get; }

    /// <summary>Whether the picture is read when it is first drawn, and not with the asset.</summary>
    public bool ReadsPictureLazily { get; set; }

    /// <summary>Returns a container of JSON text, which needs no file.</summary>
    public static AssetContainer OfText(string path, byte[] utf8) =>
        new(path, AssetKind.Data, [], content: default) { m_unpacked = utf8 };

    /// <summary>Opens a container. Returns null when there is no such file or it is no container.</summary>
    public static AssetContainer? Open(string file)
    {
        try { return Open(File.ReadAllBytes(file)); }
        catch (IOException) { return null; }
    }

    public static AssetContainer? Open(ReadOnlyMemory<byte> file)
    {
        if (!file.Span.StartsWith(Signature)) return null;
        try
        {
            var bytes = MemoryMarshal.TryGetArray(file, out var array) ? array : new(file.ToArray());
            using var reader = new BinaryReader(new MemoryStream(bytes.Array!, bytes.Offset + Signature.Length,
                bytes.Count - Signature.Length, writable: false));
            var kind = (AssetKind)reader.ReadByte();
            string path = reader.ReadString();
            var dependencies = new string[reader.ReadUInt16()];
            for (int i = 0; i < dependencies.Length; i++) dependencies[i] = reader.ReadString();
            return new(path, kind, dependencies, file[(Signature.Length + (int)reader.BaseStream.Position)..]);
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException or DecoderFallbackException)
        {
            return null;
        }
    }

    public static byte[] Write(string path, AssetKind kind,
        IReadOnlyCollection<string> dependencies, ReadOnlySpan<byte> content)
    {
        using var file = new MemoryStream();
        using (var writer = new BinaryWriter(file, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(Signature);
            writer.Write((byte)kind);
            writer.Write(path);
            writer.Write((ushort)dependencies.Count);
            foreach (string dependency in dependencies) writer.Write(dependency);
            if (kind != AssetKind.Data) writer.Write(content);
        }
        if (kind == AssetKind.Data)
            using (var compressor = new BrotliStream(file, CompressionLevel.Optimal, leaveOpen: true))
                compressor.Write(content);
        return file.ToArray();
    }

    /// <summary>The bytes of an atlas before its record: the record's length.</summary>
    const int AtlasHeadLength = sizeof(int);

    /// <summary>
    /// Returns the content of an atlas: its record, as <see cref="Atlas.Read"/> takes it, and its picture.
    /// </summary>
    public static byte[] JoinAtlas(ReadOnlySpan<byte> record, ReadOnlySpan<byte> picture)
    {
        var atlas = new byte[AtlasHeadLength + record.Length + picture.Length];
        BinaryPrimitives.WriteInt32LittleEndian(atlas, record.Length);
        record.CopyTo(atlas.AsSpan(AtlasHeadLength));
        picture.CopyTo(atlas.AsSpan(AtlasHeadLength + record.Length));
        return atlas;
    }

    /// <summary>Does the slow part of reading ahead. Can be called from any thread.</summary>
    public void Unpack() => m_unpacked ??= Kind switch
    {
        AssetKind.Picture => ReadPicture(m_content),
        AssetKind.Atlas => ReadAtlas(),
        _ => ReadText(),
    };

    /// <summary>The picture in the container, once that is unpacked; null when there is none.</summary>
    public Texture? Picture => m_unpacked as Texture ?? (m_unpacked as Atlas)?.Texture;

    /// <summary>Returns the asset, or null when it is broken or of another type.</summary>
    public object? Read(Type type, AssetLibrary library)
    {
        if (type == typeof(object) && Path.EndsWith(".prefab", StringComparison.OrdinalIgnoreCase))
            type = typeof(Template);
        if (Kind == AssetKind.Data && (type == typeof(object) || type == typeof(Texture) || type == typeof(Atlas)))
            return null;
        Unpack();
        if (m_unpacked is not byte[] text) return type.IsInstanceOfType(m_unpacked) ? m_unpacked : null;
        if (type == typeof(Template)) return Template.Parse(text, library);
        return JsonSerializer.Deserialize(text, type, AssetLibrary.Json)
            ?? throw new InvalidDataException($"{Path} holds no {type.Name}");
    }

    Atlas? ReadAtlas()
    {
        if (m_content.Length < AtlasHeadLength) return null;
        int recordLength = BinaryPrimitives.ReadInt32LittleEndian(m_content.Span);
        if (recordLength < 0 || recordLength > m_content.Length - AtlasHeadLength) return null;
        return ReadPicture(m_content[(AtlasHeadLength + recordLength)..]) is { } picture
            ? Atlas.Read(m_content.Slice(AtlasHeadLength, recordLength), picture)
            : null;
    }

    Texture? ReadPicture(ReadOnlyMemory<byte> file) =>
        ReadsPictureLazily ? PictureFile.ReadLazily(file, Path) : PictureFile.Read(file.Span, Path);

    byte[]? ReadText()
    {
        using var decompressor = new BrotliStream(new MemoryStream(m_content.ToArray()), CompressionMode.Decompress);
        using var text = new MemoryStream();
        try { decompressor.CopyTo(text); }
        catch (Exception e) when (e is InvalidDataException or InvalidOperationException) { return null; }
        return text.ToArray();
    }
}
