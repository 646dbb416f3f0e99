/*
 * Writes the next MessagePack value as JSON, choosing the form by its first byte without consuming
 * it, and calls itself for what maps and arrays contain.
 */
using System.Globalization;
using System.Text.Json;

namespace Quorel.Messages;

public ref partial struct Unpacker
{
    internal void WriteTo(Utf8JsonWriter json)
    {
        switch (Peek())
        {
            case >= Code.ShortMap and <= Code.LastShortMap or Code.Map16 or Code.Map32:
                json.WriteStartObject();
                for (int itemsLeft = ReadMapHeader(); itemsLeft > 0; itemsLeft--)
                {
                    // JSON keys must be texts, so the number 12 becomes "12", which the packer
                    // turns back into a number.
                    if (IsText(Peek())) json.WritePropertyName(ReadTextBytes());
                    else json.WritePropertyName(ReadInt64().ToString(CultureInfo.InvariantCulture));
                    WriteTo(json);
                }
                json.WriteEndObject();
                break;
            case >= Code.ShortArray and <= Code.LastShortArray or Code.Array16 or Code.Array32:
                json.WriteStartArray();
                for (int itemsLeft = ReadArrayHeader(); itemsLeft > 0; itemsLeft--) WriteTo(json);
                json.WriteEndArray();
                break;
            case var code when IsText(code): json.WriteStringValue(ReadTextBytes()); break;
            default:
                // Whatever is neither nil nor a number, such as a boolean or plain bytes, makes
                // ReadInt64 throw. A fraction is cut: 2.9 is written as 2.
                if (TryReadNil()) json.WriteNullValue(); else json.WriteNumberValue(ReadInt64());
                break;
        }
    }

    static bool IsText(byte code) =>
        code is >= Code.ShortText and <= Code.LastShortText or Code.Str8 or Code.Str16 or Code.Str32;
}
