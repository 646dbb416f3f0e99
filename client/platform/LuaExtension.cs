/*
 * Finds a script's function by its path, and writes an object as text in the form of a Lua table.
 * ToLuaStr hands each public field and static property to Write, which puts down simple values
 * itself and calls ToLuaStr again for nested objects. The indent they pass on sets the layout and
 * also measures the depth at which this recursion ends.
 */
using System.Reflection;
using System.Text;
using Quorel.Engine.Scripts;

namespace Quorel.Platform;

/// <summary>Helpers for scripts and their authors.</summary>
public static class LuaExtension
{
    /// <summary>
    /// Counted in units of indent: an object in a field adds one, an object in a list two. The
    /// limit also ends the recursion when objects refer to each other in a circle.
    /// </summary>
    const int MaxDepth = 5;

    /// <param name="path">The path of the function, with dots for tables within tables.</param>
    public static ScriptFunction? GetLuaFunc(ScriptTable table, string path) => table.At(path) as ScriptFunction;

    /// <summary>An object's fields as a Lua table, to be read in a log.</summary>
    public static string ToLuaStr(object value, int indent = 0)
    {
        // Callers append a comma and a line break. That comma falls into the Lua comment, so the
        // text brings its own.
        if (indent > MaxDepth) return Indent(indent + 2) + "nil, -- too deep";
        var text = new StringBuilder(Indent(indent)).Append("{\n");
        foreach (var field in value.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            Write(text, field.Name, field.GetValue(value), indent, escapesBreaks: false);
        var staticProperties = value.GetType().GetProperties(BindingFlags.Public | BindingFlags.Static);
        if (staticProperties.Length > 0)
        {
            text.Append(Indent(indent + 1)).Append("-- properties\n");
            foreach (var property in staticProperties)
                Write(text, property.Name, property.GetValue(null), indent, escapesBreaks: true);
            text.Append(Indent(indent + 1)).Append("-- end properties\n");
        }
        return text.Append(Indent(indent)).Append('}').ToString();
    }

    static void Write(StringBuilder text, string name, object? value, int indent, bool escapesBreaks)
    {
        if (value == null) return;
        text.Append(Indent(indent + 1)).Append(name).Append(" = ");
        switch (value)
        {
            case Enum choice: text.Append(Convert.ToInt64(choice, CultureInfo.InvariantCulture)).Append(",\n"); break;
            // A bool is a primitive too, so this case must come before the general one, which
            // would write "True".
            case bool flag: text.Append(flag ? '1' : '0').Append(",\n"); break;
            case string words: text.Append(Quoted(words, escapesBreaks)).Append(",\n"); break;
            case var number when number.GetType().IsPrimitive: text.Append(ToPlainText(number)).Append(",\n"); break;
            case IList list:
                text.Append("{\n");
                // Null entries are left out. An enum appears here by its name, though as a field
                // it is written as a number.
                foreach (var entry in list)
                    if (entry is string words)
                        text.Append(Indent(indent + 2)).Append(Quoted(words, escapesBreaks)).Append(",\n");
                    else if (entry is ValueType)
                        text.Append(Indent(indent + 2)).Append(ToPlainText(entry)).Append(",\n");
                    else if (entry != null) text.Append(ToLuaStr(entry, indent + 2)).Append(",\n");
                text.Append(Indent(indent + 1)).Append("},\n");
                break;
            default: text.Append('\n').Append(ToLuaStr(value, indent + 1)).Append(",\n"); break;
        }
    }

    static string Indent(int units) => new(' ', units * 4);
    /// <summary>
    /// The invariant culture keeps 1.5 as "1.5"; a decimal comma would read as a separator in a
    /// table.
    /// </summary>
    static string ToPlainText(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    static string Quoted(string words, bool escapesBreaks)
    {
        words = words.Replace("\"", "\\\"");
        return $"\"{(escapesBreaks ? words.Replace("\r", "\\r").Replace("\n", "\\n") : words)}\"";
    }
}
