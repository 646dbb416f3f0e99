using System.Collections.Concurrent;
using System.Reflection;

namespace Quorel.Net;

/// <summary>
/// Merges tables from answers into the player's data and the master data, by their names. A carried table replaces the
/// kept one; null says that nothing has changed, an empty table that nothing is left.
/// </summary>
static class TableMerge
{
    static readonly ConcurrentDictionary<(Type From, Type To), (FieldInfo From, FieldInfo To)[]> s_tables = new();

    /// <summary>Takes over the tables of a record, and reports their names to <paramref name="onReplaced"/>.</summary>
    public static void Merge(object from, object to, Action<string>? onReplaced = null,
        IReadOnlySet<string>? exceptTables = null)
    {
        foreach (var (source, target) in s_tables.GetOrAdd((from.GetType(), to.GetType()), FindTableFields))
        {
            if (source.GetValue(from) is not { } table || exceptTables?.Contains(source.Name) == true) continue;
            target.SetValue(to, table);
            onReplaced?.Invoke(source.Name);
        }
    }

    /// <summary>Throws if a row of a table is null, because the code that looks rows up doesn't expect that.</summary>
    public static void Check(object from, Type to)
    {
        foreach (var (source, _) in s_tables.GetOrAdd((from.GetType(), to), FindTableFields))
            if (source.GetValue(from) is object?[] rows && Array.IndexOf(rows, null) >= 0)
                throw new WireException($"{source.Name} has an empty place");
    }

    /// <summary>Copies all fields that aren't tables.</summary>
    public static void CopyValues<T>(T from, T to)
    {
        foreach (var field in typeof(T).GetFields())
            if (!IsTable(field.FieldType)) field.SetValue(to, field.GetValue(from));
    }

    static (FieldInfo, FieldInfo)[] FindTableFields((Type From, Type To) pair) =>
        [.. from source in pair.From.GetFields()
            where IsTable(source.FieldType)
            let target = pair.To.GetField(source.Name)
            where target?.FieldType == source.FieldType
            select (source, target)];

    static bool IsTable(Type type) => typeof(IMessage).IsAssignableFrom(type.GetElementType() ?? type);
}
