/*
 * Wraps a JSON object's fields in a dictionary that is filled before construction and not changed
 * afterwards, so each variant is a new instance and earlier ones stay as they were. Reading by
 * name goes through Find, on which the indexer and the typed getters build.
 */
using System.Text.Json;

namespace Quorel.Content.Pictures.People;

/// <summary>The fields of a JSON object, of which later objects replace some.</summary>
public sealed class Traits
{
    readonly Dictionary<string, JsonElement> m_fields;

    Traits(Dictionary<string, JsonElement> fields) => m_fields = fields;

    public static Traits Of(JsonElement? element) => new Traits([]).With(element);

    public Traits With(JsonElement? element)
    {
        // Null, or JSON that isn't an object, changes nothing, so Of(null) gives an object without
        // fields.
        if (element is not { ValueKind: JsonValueKind.Object } json) return this;
        var fields = new Dictionary<string, JsonElement>(m_fields);
        // Fields are replaced whole, not merged: {"a":{"x":1}} followed by {"a":{"y":2}} leaves
        // only y in a.
        foreach (var field in json.EnumerateObject()) fields[field.Name] = field.Value;
        return new(fields);
    }

    public Traits With(string name, JsonElement value) => new(new(m_fields) { [name] = value });

    public Traits Without(string name) => new(m_fields.Where(field => field.Key != name).ToDictionary());

    public Traits WithOnly(string[] names) => new(m_fields.Where(field => names.Contains(field.Key)).ToDictionary());

    public IEnumerable<string> Names => m_fields.Keys;

    /// <summary>Whether a field has this name; its value may be null.</summary>
    public bool Has(string name) => m_fields.ContainsKey(name);

    /// <summary>
    /// A JSON null counts as missing here, so a later object can bring back a getter's default by
    /// setting the field to null.
    /// </summary>
    public JsonElement? Find(string name) =>
        m_fields.TryGetValue(name, out var value) && value.ValueKind != JsonValueKind.Null ? value : null;

    public JsonElement this[string name] => Find(name) ?? throw new KeyNotFoundException($"'{name}' is missing.");

    public JsonElement ToJson() => JsonSerializer.SerializeToElement(m_fields);

    public string Text(string name, string defaultValue = "") => Find(name)?.GetString() ?? defaultValue;

    public float Number(string name, float defaultValue = 0) => Find(name)?.GetSingle() ?? defaultValue;

    public string[] List(string name) =>
        Find(name) is { } list ? [.. list.EnumerateArray().Select(item => item.GetString()!)] : [];
}
