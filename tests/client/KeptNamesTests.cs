using System.Reflection;
using Quorel.Core;

namespace Quorel.Tests.Client;

public sealed class KeptNamesTests
{
    const BindingFlags AnyMember =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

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
        var type = typeof(App).Assembly.GetType(typeName);
        if (type == null) return [typeName];
        return memberNames.Where(name => !HasMember(type, name)).Select(name => $"{typeName}.{name}");
    }

    /// <summary>Whether the type has a member of this name, or inherits one, which may be static or private.</summary>
    static bool HasMember(Type? type, string name) =>
        type != null && (type.GetMember(name, AnyMember).Length > 0 || HasMember(type.BaseType, name));
}
