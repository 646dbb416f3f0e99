/*
 * Write puts the full class name under "is" before the object's own members; Read finds the class
 * by that name and deserializes the object as it.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorel.Engine.Timelines;

/// <summary>Lets JSON say of which class an object is: {"is":"Quorel.Engine.Timelines.AnimationTrack", ...}.</summary>
public sealed class TypeNames<T> : JsonConverter<T> where T : class
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        using var json = JsonDocument.ParseValue(ref reader);
        string name = json.RootElement.GetProperty("is").GetString()!;
        // The name has no assembly, so the loaded ones are asked in turn until one knows it.
        var namedType = AppDomain.CurrentDomain.GetAssemblies().Where(static assembly => !assembly.IsDynamic)
            .Select(assembly => assembly.GetType(name)).FirstOrDefault(static candidate => candidate != null);
        // A class that isn't a T is refused before an object is made.
        return namedType != null && typeof(T).IsAssignableFrom(namedType) ? (T)json.Deserialize(namedType, options)!
            : throw new InvalidDataException($"This program has no {typeof(T).Name} called {name}");
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteString("is", value.GetType().FullName);
        // Serialized as T, the value would come back to this converter without end.
        foreach (var member in JsonSerializer.SerializeToElement(value, value.GetType(), options).EnumerateObject())
            member.WriteTo(writer);
        writer.WriteEndObject();
    }
}
