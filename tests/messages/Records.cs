/*
 * Finds the message types by reflection and fills instances of them with random values.
 * CreateFilled walks the fields of a record and CreateValue makes a value for each, calling
 * CreateFilled again for nested records until a depth limit ends the descent. The random numbers
 * come from the caller, so a fixed seed repeats the same records.
 */
using Comm.Core.Api;
using Quorel.Messages;

namespace Quorel.Tests.Messages;

/// <summary>All records of the wire, and records filled at random.</summary>
static class Records
{
    /// <summary>
    /// Generic definitions are left out because Activator cannot create them without type
    /// arguments.
    /// </summary>
    public static readonly Type[] Types = [.. typeof(Root).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(MessageAttribute), inherit: false) && !type.IsGenericType)];

    public static IMessage CreateFilled(Type type, Random random, int depth = 0)
    {
        var record = (IMessage)Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields().Where(field => !field.IsDefined(
            typeof(UnsentAttribute), inherit: false)))
            field.SetValue(record, CreateValue(field.FieldType, random, depth));
        return record;
    }

    static object? CreateValue(Type type, Random random, int depth)
    {
        if (Nullable.GetUnderlyingType(type) is { } underlyingType)
            return random.Next(4) == 0 ? null : CreateValue(underlyingType, random, depth);
        if (type == typeof(int)) return (int)CreateNumber(random);
        if (type == typeof(uint)) return (uint)CreateNumber(random);
        if (type == typeof(long)) return CreateNumber(random);
        const int maxDepth = 3;
        // Beyond depth 3 there is nothing but numbers, which ends the recursion for records that
        // contain themselves.
        if (random.Next(5) == 0 || depth > maxDepth) return null;
        // The range ends below the surrogates, so each character is valid alone and survives
        // UTF-8. Lengths run from 0 to 2 * 199.
        if (type == typeof(string))
            return new string((char)random.Next(0x20, 0x3100), random.Next(3) * random.Next(200));
        if (type.IsArray)
        {
            // Lengths run from 0 to 3 * 7 = 21, past the 15 elements that the shortest MessagePack
            // array header can hold.
            var list = Array.CreateInstance(type.GetElementType()!, random.Next(4) * random.Next(8));
            for (int i = 0; i < list.Length; i++)
                list.SetValue(CreateValue(type.GetElementType()!, random, depth + 1), i);
            return list;
        }
        // Any other type that is not generic must be a record, and a generic one a map with int
        // keys. A new kind of field needs a branch above.
        if (!type.IsGenericType) return CreateFilled(type, random, depth + 1);
        var map = (System.Collections.IDictionary)Activator.CreateInstance(type)!;
        // A key drawn twice overwrites its value, so the map can end up smaller than the number
        // drawn.
        for (int i = random.Next(5); i > 0; i--)
            map[(int)CreateNumber(random)] = CreateValue(type.GetGenericArguments()[1], random, depth + 1);
        return map;
    }

    /// <summary>Returns a number of any length, so that every form of a number on the wire comes up.</summary>
    static long CreateNumber(Random random) => random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64);
}
