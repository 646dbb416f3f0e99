/*
 * Turns rules written as text into the fields of an object by reflection. Fill walks along the
 * dotted name of each member, creates records on the way and lets ParseValue build the value,
 * which calls itself for lists, maps and records. The type of the field, not the text, decides how
 * a value is read. At the end FindMembers lists what the "card" part needs, and Fill reports what
 * no rule named.
 */
using System.Text.RegularExpressions;

namespace Quorel.Content.World;

/// <summary>
/// Reads the rules that stand beside the tables, member by member: a plain value, "1=30 2=40" for each rarity,
/// "1=(1=500 2=1000)" one inside another, "3=(60 200)" a list, "4:1:3" a record.
/// </summary>
public static partial class CardRules
{
    public static void Fill(object target, IEnumerable<(string Member, string Value)> rules, Action<string> reportFault)
    {
        var readMembers = new HashSet<string>();
        foreach (var (member, value) in rules)
        {
            readMembers.Add(member);
            object record = target;
            string[] path = member.Split('.');
            foreach (string memberName in path[..^1])
            {
                if (record.GetType().GetField(memberName) is not { } nestedField)
                {
                    reportFault($"{member}: there is no {memberName}");
                    break;
                }
                // The first rule for a nested record creates it and later ones find it, so
                // "card.a" and "card.b" fill the same object.
                if (nestedField.GetValue(record) is null)
                    nestedField.SetValue(record, Activator.CreateInstance(nestedField.FieldType));
                record = nestedField.GetValue(record)!;
            }
            if (record.GetType().GetField(path[^1]) is { } field)
                field.SetValue(record, ParseValue(field.FieldType, value));
            else reportFault($"{member}: there is no {path[^1]}");
        }
        // Only the part "card" must be complete.
        var cardMembers = FindMembers(target.GetType().GetField("card")!.FieldType, "card");
        foreach (string missingMember in cardMembers.Except(readMembers)) reportFault($"{missingMember} is missing");
    }

    static object ParseValue(Type valueType, string text)
    {
        if (valueType == typeof(string)) return text;
        // Entries are separated by spaces: "60 200" becomes two elements.
        if (valueType.IsArray)
        {
            var entries = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var list = Array.CreateInstance(valueType.GetElementType()!, entries.Length);
            for (int i = 0; i < entries.Length; i++)
                list.SetValue(ParseValue(valueType.GetElementType()!, entries[i]), i);
            return list;
        }
        // Generic types are read as maps with whole numbers as keys. In "1=(1=500 2=1000)" the
        // value loses its brackets, and the inner map is then read the same way.
        if (valueType.IsGenericType)
        {
            var map = (System.Collections.IDictionary)Activator.CreateInstance(valueType)!;
            foreach (Match entry in EntryPattern().Matches(text))
                map[int.Parse(entry.Groups["key"].Value)] = ParseValue(valueType.GetGenericArguments()[1],
                    entry.Groups["value"].Value.Trim('(', ')'));
            return map;
        }
        if (valueType.IsPrimitive) return Convert.ChangeType(text, valueType);
        var record = Activator.CreateInstance(valueType)!;
        // Parts go to fields by position, so "4:1:3" depends on the order in which the fields are
        // declared.
        foreach (var (field, part) in valueType.GetFields().Zip(text.Split(':')))
            field.SetValue(record, ParseValue(field.FieldType, part));
        return record;
    }

    /// <summary>
    /// Maps, plain values and strings end a path; other types are searched further, which gives
    /// names like those in the rules.
    /// </summary>
    static IEnumerable<string> FindMembers(Type type, string path) =>
        type.GetFields()
            .SelectMany(field => field.FieldType is { IsGenericType: true } or { IsPrimitive: true }
                || field.FieldType == typeof(string)
                ? [$"{path}.{field.Name}"]
                : FindMembers(field.FieldType, $"{path}.{field.Name}"));

    /// <summary>
    /// A value in brackets may contain spaces and ends at the first closing bracket; any other
    /// value ends at a space.
    /// </summary>
    [GeneratedRegex(@"(?<key>\d+)=(?<value>\([^)]*\)|[^ ]+)")]
    private static partial Regex EntryPattern();
}
