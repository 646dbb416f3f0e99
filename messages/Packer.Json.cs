/*
 * Turns a parsed JSON tree into packed bytes by walking it recursively: an object or array writes
 * its count first, then packs its children through the same method.
 */
using System.Globalization;
using System.Text.Json;

namespace Quorel.Messages;

public ref partial struct Packer
{
    /// <summary>Packs a value from JSON. Keys that are numbers become numbers: no member is called by one.</summary>
    internal void Put(JsonElement value)
    {
        switch (value.ValueKind)
        {
            case JsonValueKind.Object:
                PutHeader((uint)value.GetPropertyCount(), Code.ShortMap, Code.MaxShortCount, Code.Map16);
                foreach (var member in value.EnumerateObject())
                {
                    // "12" is packed as the number 12 and "-5" as -5, while "1.5" or a number
                    // beyond an int stays a text.
                    if (int.TryParse(member.Name, NumberStyles.AllowLeadingSign,
                        CultureInfo.InvariantCulture, out int number))
                        Put(number);
                    else Put(member.Name);
                    Put(member.Value);
                }
                break;
            case JsonValueKind.Array:
                PutHeader((uint)value.GetArrayLength(), Code.ShortArray, Code.MaxShortCount, Code.Array16);
                foreach (var element in value.EnumerateArray()) Put(element);
                break;
            case JsonValueKind.String: Put(value.GetString()); break;
            // Only numbers that fit a long match here; 1.5 falls through to the default and
            // throws, as do true and false.
            case JsonValueKind.Number when value.TryGetInt64(out long whole): Put(whole); break;
            case JsonValueKind.Null: PutNil(); break;
            default: throw new WireException($"{value} has no place in a record");
        }
    }
}
