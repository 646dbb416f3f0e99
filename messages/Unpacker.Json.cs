using System.Globalization;
using System.Text.Json;

namespace Quorel.Messages;

public ref partial struct Unpacker
{
    internal void WriteTo(Utf8JsonWriter json)
    {
        switch (Peek())
        {
            case >= 0x80 and <= 0x8F or Code.Map16 or Code.Map32:
                json.WriteStartObject();
                for (int left = ReadMapHeader(); left > 0; left--)
                {
                    if (IsText(Peek())) json.WritePropertyName(ReadTextBytes());
                    else json.WritePropertyName(ReadInt64().ToString(CultureInfo.InvariantCulture));
                    WriteTo(json);
                }
                json.WriteEndObject();
                break;
            case >= 0x90 and <= 0x9F or Code.Array16 or Code.Array32:
                json.WriteStartArray();
                for (int left = ReadArrayHeader(); left > 0; left--) WriteTo(json);
                json.WriteEndArray();
                break;
            case var code when IsText(code): json.WriteStringValue(ReadTextBytes()); break;
            default:
                if (TryReadNil()) json.WriteNullValue(); else json.WriteNumberValue(ReadInt64());
                break;
        }
    }

    static bool IsText(byte code) => code is >= 0xA0 and <= 0xBF or Code.Str8 or Code.Str16 or Code.Str32;
}
