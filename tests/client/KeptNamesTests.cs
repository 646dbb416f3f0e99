using System.Reflection;
using Quorel.Core;

namespace Quorel.Tests.Client;

public sealed class KeptNamesTests
{
    const BindingFlags AnyMember =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    static readonly Assembly s_client = typeof(App).Assembly, s_rules = typeof(Sys).Assembly;

    /// <summary>The names that the client's <c>extension</c> blocks add, by the type to which they add them.</summary>
    static readonly ILookup<Type, string> s_addedNames = FindAddedNames().ToLookup(
        static added => added.Type, static added => added.Name);

    [Fact]
    public void What_patches_and_scripts_know_by_name_keeps_it()
    {
        // Each line has the name of a type, and after it those of some members.
        var lines = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "client/kept-names.txt"))
            .Where(static line => !line.StartsWith('#')).Select(static line => line.Split(' '));
        Assert.Empty(lines.SelectMany(static names => FindMissing(names[0], names[1..])));
    }

    static IEnumerable<string> FindMissing(string typeName, string[] memberNames)
    {
        var type = s_client.GetType(typeName) ?? s_rules.GetType(typeName);
        if (type == null) return [typeName];
        return memberNames.Where(name => !HasMember(type, name)).Select(name => $"{typeName}.{name}");
    }

    /// <summary>
    /// Whether the type has a member of this name, which may be static, private, inherited or added by an extension.
    /// </summary>
    static bool HasMember(Type? type, string name) => type != null
        && (type.GetMember(name, AnyMember).Length > 0 || s_addedNames[type].Contains(name)
            || HasMember(type.BaseType, name));

    static IEnumerable<(Type Type, string Name)> FindAddedNames() =>
        // The compiler keeps the members of a block in a nested type, and in another one within that what they extend.
        from marker in s_client.GetTypes()
        let extendedType = marker.GetMethod("<Extension>$", AnyMember)?.GetParameters()[0].ParameterType
        where extendedType != null
        from member in marker.DeclaringType!.GetMembers(AnyMember)
        select (extendedType, member.Name);
}
