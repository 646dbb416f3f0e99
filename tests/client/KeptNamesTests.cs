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
        var missingNames = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "client/kept-names.txt"))
            .Where(static line => !line.StartsWith('#')).Select(static line => line.Split(' '))
            .SelectMany(static names => typeof(App).Assembly.GetType(names[0]) is { } type
                ? names.Skip(1).Where(name => type.GetMember(name, AnyMember).Length == 0)
                    .Select(name => $"{names[0]}.{name}")
                : [names[0]]);
        Assert.Empty(missingNames);
    }
}
