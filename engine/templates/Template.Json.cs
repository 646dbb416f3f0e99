/*
 * Converts a template to and from JSON text. Parse flattens the tree into a list of nodes in which
 * a parent comes before its children, then reads the component types of the whole tree, and only
 * then the member values, since a reference may lead to a node further on. ToJson walks the same
 * list recursively and leaves out what the reader fills in by itself. Both directions choose the
 * form of a value by the declared type of its member, so a change to one side needs its
 * counterpart on the other.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using System.Text.Json;
using Quorel.Engine.Assets;
using Quorel.Engine.Motion;

namespace Quorel.Engine.Templates;

// Reads and writes templates as JSON text:
// {"name":"Row","off":true,"layer":2,"place":[0,8,0],"turn":[0,0,90],"size":[1,1,1],
//  "parts":[{"is":"Quorel.Engine.Widgets.Label","Text":"Hi"}],"children":[...]}
// Objects and components are named by their path below the topmost object, "Window/Title"; that object itself is ".".
// "Row[1]" is the second child of that name, "Window#1" the second fitting component there. Assets are named by their
// path in the library.
public sealed partial class Template
{
    /// <summary>
    /// Names that weren't found are kept too, as null. A component from an assembly that is loaded
    /// after such a lookup therefore stays unknown.
    /// </summary>
    static readonly ConcurrentDictionary<string, Type?> s_typesByName = [];

    public static Template Parse(string json, AssetLibrary library) => Parse(Encoding.UTF8.GetBytes(json), library);

    /// <summary>Reads a template. Assets may be loaded later; each copy takes those that are loaded by then.</summary>
    public static Template Parse(ReadOnlyMemory<byte> json, AssetLibrary library)
    {
        // The elements are views into this document and can't be read once it is disposed of, so
        // every value must be taken out before the method returns.
        using var document = JsonDocument.Parse(json);
        var nodes = new List<Node>();
        var elements = new List<JsonElement>();
        ReadNode(document.RootElement, parent: -1, nodes, elements);
        // The constructor needs only names and parents to build the paths. The template's array
        // holds the same Node objects as the list, so parts set below through the list are seen by
        // the template.
        var template = new Template([.. nodes]);
        // All types are read first, as a reference is looked up by the type of its member.
        for (int i = 0; i < nodes.Count; i++)
            if (elements[i].TryGetProperty("parts", out var parts))
                nodes[i].Parts = [.. parts.EnumerateArray().Select(part => ReadType(part, template.Name))];
        // A Part can't be changed, so each is replaced by a copy with its members. Its type stays
        // the same meanwhile, which lets ReadReference search parts whose members are still empty.
        for (int i = 0; i < nodes.Count; i++)
            for (int j = 0; j < nodes[i].Parts.Length; j++)
                nodes[i].Parts[j] = nodes[i].Parts[j] with
                {
                    Members = template.ReadMembers(elements[i].GetProperty("parts")[j],
                        nodes[i].Parts[j].Type, library),
                };
        return template;
    }

    /// <summary>
    /// Adds a node and then its descendants, depth first, keeping both lists in step: elements[i]
    /// is the JSON of nodes[i]. Parents thus get lower indices than their children, which the path
    /// building, MakeCopy and Write rely on.
    /// </summary>
    static void ReadNode(JsonElement json, int parent, List<Node> nodes, List<JsonElement> elements)
    {
        int nodeIndex = nodes.Count;
        elements.Add(json);
        // Only the name is required; without it GetProperty throws. "off" counts by being there,
        // whatever its value, so "off":false also switches the object off.
        nodes.Add(new(json.GetProperty("name").GetString()!, parent, !json.TryGetProperty("off", out _),
            json.TryGetProperty("layer", out var layer) ? layer.GetInt32() : 0,
            json.TryGetProperty("place", out var place) ? ReadVector(place) : Vector3.Zero,
            json.TryGetProperty("turn", out var turn) ? Angles.FromDegrees(ReadVector(turn)) : Quaternion.Identity,
            json.TryGetProperty("size", out var size) ? ReadVector(size) : Vector3.One));
        if (!json.TryGetProperty("children", out var children)) return;
        foreach (var child in children.EnumerateArray()) ReadNode(child, nodeIndex, nodes, elements);
    }

    /// <summary>
    /// Reads only the type and whether the component is enabled. Members stay empty until Parse
    /// fills them in its second pass.
    /// </summary>
    static Part ReadType(JsonElement json, string template)
    {
        string name = json.GetProperty("is").GetString()!;
        // Names carry no assembly, so the loaded assemblies are searched in turn and the first
        // that has the type wins.
        var type = s_typesByName.GetOrAdd(name,
            static name => AppDomain.CurrentDomain.GetAssemblies().Where(assembly => !assembly.IsDynamic)
                .Select(assembly => assembly.GetType(name)).FirstOrDefault(type => type != null));
        if (type == null || !typeof(Component).IsAssignableFrom(type))
            throw new InvalidDataException(
                $"Template {template} uses the component {name}, which this program doesn't have");
        return new(type, Constructor(type), Enabled: !json.TryGetProperty("off", out _), Members: []);
    }

    (AuthoredMember, TemplateValue)[] ReadMembers(JsonElement json, Type type, AssetLibrary library)
    {
        var members = new List<(AuthoredMember, TemplateValue)>();
        foreach (var property in json.EnumerateObject())
        {
            // These two keys belong to the component itself. Records are read by this method as
            // well, so the names are reserved there too.
            bool isMember = property.Name is not ("is" or "off");
            if (!isMember) continue;
            var member = AuthoredMembers.Of(type, property.Name)
                ?? throw new InvalidDataException(
                    $"Template {Name} sets {type.Name}.{property.Name}, which isn't authored there");
            members.Add((member, ReadValue(property.Value, member.Type, library)));
        }
        return [.. members];
    }

    /// <summary>
    /// The type decides what a text means: "Window/Title" is plain text for a string member, a
    /// place in the tree for a scene type, and otherwise, past the cases above the last, a path in
    /// the library. Lists and records call back into this method, so references may stand at any
    /// depth.
    /// </summary>
    TemplateValue ReadValue(JsonElement json, Type type, AssetLibrary library)
    {
        if (json.ValueKind == JsonValueKind.Null) return new ConstantValue(null);
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return new ConstantValue(json.GetString());
        if (type == typeof(bool)) return new ConstantValue(json.GetBoolean());
        if (type.IsEnum) return new ConstantValue(Enum.Parse(type, json.GetString()!));
        // JSON numbers pass through double and are then converted: for an int 2.5 becomes 2, as
        // halves go to the even number, and 300 for a byte throws an OverflowException.
        if (type.IsPrimitive)
            return new ConstantValue(Convert.ChangeType(json.GetDouble(), type, CultureInfo.InvariantCulture));
        if (type == typeof(Colour)) return new ConstantValue(Colour.Parse(json.GetString()));
        if (type == typeof(Vector2)) return new ConstantValue(new Vector2(json[0].GetSingle(), json[1].GetSingle()));
        if (type == typeof(Vector3)) return new ConstantValue(ReadVector(json));
        if (type == typeof(Vector4)) return new ConstantValue(new Vector4(ReadVector(json), json[3].GetSingle()));
        if (ListValue.ItemTypeOf(type) is { } itemType)
            return new ListValue(type, [.. json.EnumerateArray().Select(item => ReadValue(item, itemType, library))]);
        if (AuthoredMembers.IsRecord(type)) return new RecordValue(type, ReadMembers(json, type, library));
        // The object is made once, here, and the constant hands the same instance to each copy.
        if (json.ValueKind == JsonValueKind.Object)
            return new ConstantValue(type == typeof(Material)
                ? ReadMaterial(json, library)
                : json.Deserialize(type, AssetLibrary.Json));
        // References into the tree are resolved now, so a wrong one fails while parsing. An asset
        // is read only when a copy is made.
        return Binder.IsSceneType(type)
            ? ReadReference(json.GetString()!, type)
            : new AssetValue(library.ReferenceTo(json.GetString()!), type);
    }

    // Reads a material: {"shader":"Decal","_Cutoff":[1,0,0,0],"_Mask":"Img/Mask.png"}
    static Material ReadMaterial(JsonElement json, AssetLibrary library)
    {
        // The form of a property tells its kind: an array is a value of four numbers, anything
        // else but the shader is the path of a texture, which is fetched at once and not per copy.
        var material = new Material(json.GetProperty("shader").GetString()!);
        foreach (var property in json.EnumerateObject())
            if (property.Value.ValueKind == JsonValueKind.Array) material.Set(property.Name,
                new Vector4(ReadVector(property.Value), property.Value[3].GetSingle()));
            else if (property.Name != "shader")
                material.Set(property.Name, library.Get<Texture>(property.Value.GetString()!));
        return material;
    }

    /// <summary>
    /// Reads the first three numbers and ignores more, which lets the readers of four numbers use
    /// it too. A shorter array throws.
    /// </summary>
    static Vector3 ReadVector(JsonElement json) => new(json[0].GetSingle(), json[1].GetSingle(), json[2].GetSingle());

    /// <summary>
    /// With the components Label, Image, Label on Window, "Window#1" for a Label gives the third:
    /// the first fits and lowers the count from 1 to 0, Image is passed over, and the next that
    /// fits is taken at 0.
    /// </summary>
    TemplateValue ReadReference(string path, Type type)
    {
        int numberMarkIndex = path.LastIndexOf('#');
        int earlierComponentsOfType =
            numberMarkIndex < 0 ? 0 : int.Parse(path.AsSpan(numberMarkIndex + 1), CultureInfo.InvariantCulture);
        string objectPath = numberMarkIndex < 0 ? path : path[..numberMarkIndex];
        // Paths must match exactly, including a "[1]" that the constructor added. An unknown path
        // gives -1, which skips the search and ends in the exception.
        int nodeIndex = Array.IndexOf(m_paths, objectPath);
        if (nodeIndex >= 0 && type == typeof(SceneObject)) return new ObjectValue(nodeIndex);
        // The count drops only at components that fit, as && stops before it at the others.
        // Derived classes fit as well.
        for (int i = 0; nodeIndex >= 0 && i < m_nodes[nodeIndex].Parts.Length; i++)
            if (type.IsAssignableFrom(m_nodes[nodeIndex].Parts[i].Type) && earlierComponentsOfType-- == 0)
                return new ComponentValue(nodeIndex, i);
        throw new InvalidDataException($"Template {Name} has no {type.Name} at {path}");
    }

    /// <summary>
    /// Gives the text that <see cref="Parse(string, AssetLibrary)"/> reads. Assets must be in the library, which knows
    /// their paths.
    /// </summary>
    public string ToJson(AssetLibrary library)
    {
        using var stream = new MemoryStream();
        // The inner block disposes of the writer, and so flushes it, before the stream is read;
        // otherwise the end of the text could be missing. The encoder keeps letters such as
        // Japanese ones readable instead of escaping them.
        using (var json = new Utf8JsonWriter(stream,
            new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
            Write(json, nodeIndex: 0, library);
        return Encoding.UTF8.GetString(stream.ToArray());
    }

    /// <summary>
    /// Writes a node with its whole subtree. What equals the defaults in ReadNode is left out, so
    /// the two must agree on them.
    /// </summary>
    void Write(Utf8JsonWriter json, int nodeIndex, AssetLibrary library)
    {
        var node = m_nodes[nodeIndex];
        json.WriteStartObject();
        json.WriteString("name", node.Name);
        if (!node.Active) json.WriteBoolean("off", true);
        if (node.Layer != 0) json.WriteNumber("layer", node.Layer);
        if (node.Position != Vector3.Zero)
            WriteNumbers(json, "place", node.Position.X, node.Position.Y, node.Position.Z);
        if (node.Rotation != Quaternion.Identity && Angles.ToDegrees(node.Rotation) is var turn)
            WriteNumbers(json, "turn", turn.X, turn.Y, turn.Z);
        if (node.Scale != Vector3.One) WriteNumbers(json, "size", node.Scale.X, node.Scale.Y, node.Scale.Z);
        if (node.Parts.Length > 0)
        {
            json.WriteStartArray("parts");
            foreach (var part in node.Parts)
            {
                json.WriteStartObject();
                json.WriteString("is", part.Type.FullName);
                if (!part.Enabled) json.WriteBoolean("off", true);
                WriteMembers(json, part.Members, library, m_paths[nodeIndex]);
                json.WriteEndObject();
            }
            json.WriteEndArray();
        }
        bool hasChildren = false;
        // Children come after their parent, so the search starts behind it. Deeper descendants are
        // skipped here and written by the recursive call. Keeping the order of siblings also keeps
        // numbered paths such as "Row[1]" valid.
        for (int i = nodeIndex + 1; i < m_nodes.Length; i++)
        {
            if (m_nodes[i].Parent != nodeIndex) continue;
            if (!hasChildren) json.WriteStartArray("children");
            hasChildren = true;
            Write(json, i, library);
        }
        if (hasChildren) json.WriteEndArray();
        json.WriteEndObject();
    }

    /// <summary>
    /// The path only serves error messages and grows with each record, as in "Window/Title: Style:
    /// Size".
    /// </summary>
    void WriteMembers(Utf8JsonWriter json, (AuthoredMember Member, TemplateValue Value)[] members,
        AssetLibrary library, string path)
    {
        foreach (var (member, value) in members)
        {
            json.WritePropertyName(member.Name);
            Write(json, value, member.Type, library, $"{path}: {member.Name}");
        }
    }

    void Write(Utf8JsonWriter json, TemplateValue value, Type type, AssetLibrary library, string path)
    {
        switch (value)
        {
            case ObjectValue reference: json.WriteStringValue(m_paths[reference.ObjectIndex]); break;
            case ComponentValue reference:
                var parts = m_nodes[reference.ObjectIndex].Parts;
                // Counts by the member's type, just as ReadReference does. With Image, Label,
                // Label and the last one meant, a Label member gives "#1" but a Component member
                // "#2".
                int earlierComponentsOfType =
                    parts.Take(reference.ComponentIndex).Count(part => type.IsAssignableFrom(part.Type));
                string componentMark = earlierComponentsOfType == 0 ? "" : $"#{earlierComponentsOfType}";
                json.WriteStringValue(m_paths[reference.ObjectIndex] + componentMark);
                break;
            case AssetValue asset: json.WriteStringValue(asset.Path); break;
            case ListValue list:
                json.WriteStartArray();
                foreach (var item in list.Items) Write(json, item, ListValue.ItemTypeOf(type)!, library, path);
                json.WriteEndArray();
                break;
            case RecordValue record:
                json.WriteStartObject();
                WriteMembers(json, record.Members, library, path);
                json.WriteEndObject();
                break;
            case ConstantValue { Value: var constantValue }: WritePlain(json, constantValue, library, path); break;
        }
    }

    /// <summary>
    /// The order of cases matters: strings, booleans, enums, floats and doubles are IConvertible
    /// too, and must be caught before the case that turns what is left into a whole number.
    /// </summary>
    void WritePlain(Utf8JsonWriter json, object? value, AssetLibrary library, string path)
    {
        switch (value)
        {
            case null: json.WriteNullValue(); break;
            case string text: json.WriteStringValue(text); break;
            case bool isTrue: json.WriteBooleanValue(isTrue); break;
            case Enum or Colour: json.WriteStringValue(value.ToString()); break;
            // Written as a float, 0.1f stays 0.1; widened to double it would become
            // 0.10000000149011612.
            case float number: json.WriteNumberValue(number); break;
            case double number: json.WriteNumberValue(number); break;
            case IConvertible number:
                json.WriteNumberValue(Convert.ToInt64(number, CultureInfo.InvariantCulture));
                break;
            case Vector2 v: WriteNumbers(json, name: null, v.X, v.Y); break;
            case Vector3 v: WriteNumbers(json, name: null, v.X, v.Y, v.Z); break;
            case Vector4 v: WriteNumbers(json, name: null, v.X, v.Y, v.Z, v.W); break;
            // Template.Of turns references within the tree into indices, so an object that arrives
            // here as a constant has no path to be written.
            case SceneObject or Component:
                throw new InvalidDataException($"{Name}, {path} refers to {value}, which lies outside the template");
            // Written out in full, in the form ReadMaterial takes. Textures go through the last
            // case and need a path in the library; empty ones are left out.
            case Material material:
                json.WriteStartObject();
                json.WriteString("shader", material.Shader);
                foreach (var (name, v) in material.Values) WriteNumbers(json, name, v.X, v.Y, v.Z, v.W);
                foreach (var (name, texture) in material.Textures)
                    if (texture != null) { json.WritePropertyName(name); WritePlain(json, texture, library, path); }
                json.WriteEndObject();
                break;
            // A set without a path is written in place as an object; one with a path falls through
            // to the default. ReadValue tells the two apart by whether it meets an object or a
            // text.
            case StateSet states when library.PathOf(states) == null:
                JsonSerializer.Serialize(json, states, AssetLibrary.Json);
                break;
            default:
                json.WriteStringValue(library.PathOf(value)
                    ?? throw new InvalidDataException(
                        $"{Name}, {path} is a {value.GetType().Name} that has no path in the library"));
                break;
        }
    }

    /// <summary>
    /// With a name it writes a property, "place":[0,8,0]; with null just the array, for a list item
    /// or after a property name that is already written.
    /// </summary>
    static void WriteNumbers(Utf8JsonWriter json, string? name, params ReadOnlySpan<float> numbers)
    {
        if (name != null) json.WriteStartArray(name);
        else json.WriteStartArray();
        foreach (float number in numbers) json.WriteNumberValue(number);
        json.WriteEndArray();
    }
}
