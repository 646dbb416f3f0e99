using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Quorel.Messages;

/// <summary>
/// Packs and unpacks records as MessagePack, each as a map of all its members. Cache files name the record types that
/// keep this form (<c>typesPackedAsMaps</c>); every other record is an array there, in the order of its declaration.
/// </summary>
public static class Wire
{
    public static byte[] Pack(IMessage? message, IReadOnlySet<Type>? typesPackedAsMaps = null)
    {
        var output = new ArrayBufferWriter<byte>();
        Pack(output, message, typesPackedAsMaps);
        return output.WrittenSpan.ToArray();
    }

    public static void Pack(IBufferWriter<byte> output, IMessage? message, IReadOnlySet<Type>? typesPackedAsMaps = null)
    {
        var packer = new Packer(output, typesPackedAsMaps);
        packer.Put(message);
        packer.Flush();
    }

    /// <exception cref="WireException">The data is no such record; the message names the member that
    /// failed.</exception>
    public static T Unpack<T>(ReadOnlyMemory<byte> data, IReadOnlySet<Type>? typesPackedAsMaps = null)
        where T : class, IMessage, new() =>
        new Unpacker(data, typesPackedAsMaps).ReadWhole<T>();

    /// <summary>Makes a copy of a record, with copies of all that it holds.</summary>
    public static T Copy<T>(T message) where T : class, IMessage, new() => Unpack<T>(Pack(message));

    /// <summary>Converts a packed record to JSON with the same keys, for people and tools that read text.</summary>
    public static byte[] ToJson(ReadOnlyMemory<byte> packed)
    {
        var output = new ArrayBufferWriter<byte>();
        using (var json = new Utf8JsonWriter(output,
            new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, Indented = true }))
            new Unpacker(packed).WriteTo(json);
        return output.WrittenSpan.ToArray();
    }

    /// <summary>Packs a record that is given as JSON.</summary>
    /// <exception cref="WireException">The text is no JSON, or holds a value that no record can have.</exception>
    public static byte[] FromJson(ReadOnlyMemory<byte> json)
    {
        var output = new ArrayBufferWriter<byte>();
        try
        {
            using var text = JsonDocument.Parse(json);
            var packer = new Packer(output);
            packer.Put(text.RootElement);
            packer.Flush();
        }
        // JSON with half a surrogate pair leads to an InvalidOperationException.
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            throw new WireException("the text is no JSON", e);
        }
        return output.WrittenSpan.ToArray();
    }
}

/// <summary>Data from outside that is not the record it should be.</summary>
public sealed class WireException(string message, Exception? cause = null) : Exception(message, cause)
{
    /// <summary>Whether the message already names the record.</summary>
    internal bool NamesRecord { get; init; }
}
