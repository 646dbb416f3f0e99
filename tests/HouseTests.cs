/*
 * Checks that the namespace of each source file ends with the name of its folder, so that a class
 * can be found from its namespace.
 */
using System.Text.RegularExpressions;
using Quorel.Content.Tool;

namespace Quorel.Tests;

public sealed partial class HouseTests
{
    /// <summary>A name that a patch or a script knows the class by, and rules that belong to both sides.</summary>
    static readonly string[] s_named = ["TesselLib.DelegateMethodType", "Quorel.Core"];

    [Fact]
    public void Whoever_knows_the_namespace_finds_the_folder()
    {
        string[] projects = ["client", "content", "desktop", "engine", "rules", "server", "tests"];
        // Only the innermost folder counts, in upper or lower case: Quorel.Tests fits tests/A.cs.
        // A file without a namespace gives an empty group and passes.
        var elsewhere = projects.SelectMany(static project => Directory.EnumerateFiles(Path.Combine(ProjectFolder.Root,
            project), "*.cs", SearchOption.AllDirectories)).Where(static file => !file.Contains("/obj/"))
            .Select(static file => (File: file, Space: Space().Match(File.ReadAllText(file)).Groups[1].Value))
            .Where(static one => one.Space != "" && !s_named.Contains(one.Space)
                && !one.Space.EndsWith(Path.GetFileName(Path.GetDirectoryName(one.File))!,
                    StringComparison.OrdinalIgnoreCase));
        Assert.Empty(elsewhere);
    }

    /// <summary>
    /// Multiline lets ^ match at the start of a later line, as usings come before the namespace.
    /// </summary>
    [GeneratedRegex(@"^namespace ([\w.]+)", RegexOptions.Multiline)]
    private static partial Regex Space();
}
