/*
 * Gives animated values of different types one form, so that keys, ClipTarget and MemberAccess can
 * pass, blend and compare them without knowing the member's type. The implicit conversions lead
 * into that form, and the way back to the member's type lies in MemberAccess. ClipKey adds a time
 * and an ease to such a value, and its nested converter turns keys into short JSON arrays and
 * back.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorel.Engine.Motion;

/// <summary>
/// What a clip writes: up to four numbers (colours from 0 to 1, switches 0 or 1), or a text such as a sprite's name.
/// </summary>
public readonly record struct ClipValue(Vector4 Numbers, string? Text = null)
{
    public ClipValue(float x, float y = 0, float z = 0, float w = 0) : this(new Vector4(x, y, z, w)) { }
    /// <summary>
    /// The numbers stay zero, so that equality between two texts, which compares both parts of the
    /// record, depends on the text alone.
    /// </summary>
    public ClipValue(string text) : this(Numbers: default, text) { }

    public static implicit operator ClipValue(float value) => new(value);
    public static implicit operator ClipValue(bool value) => new(value ? 1 : 0);
    public static implicit operator ClipValue(string value) => new(value);
    public static implicit operator ClipValue(Vector3 value) => new(value.X, value.Y, value.Z);
    public static implicit operator ClipValue(Colour value) =>
        new(new Vector4(value.R, value.G, value.B, value.A) / 255);
}

/// <summary>
/// A value at a time in seconds, and how it is reached from the key before. In JSON [time, numbers or text, ease].
/// </summary>
[JsonConverter(typeof(Converter))]
public readonly record struct ClipKey(float Time, ClipValue Value, Ease Ease = Ease.Linear)
{
    sealed class Converter : JsonConverter<ClipKey>
    {
        public override ClipKey Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            using var json = JsonDocument.ParseValue(ref reader);
            var keyJson = json.RootElement;
            var valueJson = keyJson[1];
            // Numbers that the JSON array leaves out stay zero: [1, 2] gives X 1 and Y 2. A fifth
            // number throws, as the vector holds four.
            var numbers = Vector4.Zero;
            if (valueJson.ValueKind == JsonValueKind.Number) numbers.X = valueJson.GetSingle();
            else if (valueJson.ValueKind == JsonValueKind.Array)
                for (int i = 0; i < valueJson.GetArrayLength(); i++) numbers[i] = valueJson[i].GetSingle();
            return new(Time: keyJson[0].GetSingle(),
                Value: new(numbers, valueJson.ValueKind == JsonValueKind.String ? valueJson.GetString() : null),
                Ease: keyJson.GetArrayLength() > 2 ? Enum.Parse<Ease>(keyJson[2].GetString()!) : Ease.Linear);
        }

        public override void Write(Utf8JsonWriter writer, ClipKey key, JsonSerializerOptions options)
        {
            var numbers = key.Value.Numbers;
            writer.WriteStartArray();
            writer.WriteNumberValue(key.Time);
            // Text is checked first, because its numbers are zero and would otherwise be written
            // as a plain 0.
            if (key.Value.Text is { } text) writer.WriteStringValue(text);
            else if (numbers is { Y: 0, Z: 0, W: 0 }) writer.WriteNumberValue(numbers.X);
            else
            {
                writer.WriteStartArray();
                for (int i = 0; i < 4; i++) writer.WriteNumberValue(numbers[i]);
                writer.WriteEndArray();
            }
            if (key.Ease != Ease.Linear) writer.WriteStringValue(key.Ease.ToString());
            writer.WriteEndArray();
        }
    }
}
