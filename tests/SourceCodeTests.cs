using System.Text.RegularExpressions;
using Quorel.Content.Tool;

namespace Quorel.Tests;

public sealed partial class SourceCodeTests
{
    /// <summary>
    /// Namespaces that may differ from their folder: patches and scripts name a class in the first one, and the second
    /// one also holds the rules that client and server share.
    /// </summary>
    static readonly string[] s_namespaceExceptions = ["TesselLib.DelegateMethodType", "Quorel.Core"];

    [Fact]
    public void Whoever_knows_the_namespace_finds_the_folder()
    {
        Assert.Empty(
            from file in FindSourceFiles()
            let namespaceName = NamespacePattern().Match(File.ReadAllText(file)).Groups[1].Value
            where namespaceName != "" && !s_namespaceExceptions.Contains(namespaceName)
                && !namespaceName.EndsWith(Path.GetFileName(Path.GetDirectoryName(file))!,
                    StringComparison.OrdinalIgnoreCase)
            select $"{file}: {namespaceName}");
    }

    [Fact]
    public void Lines_end_where_an_editor_shows_their_end() =>
        Assert.Empty(
            from file in FindSourceFiles()
            from line in File.ReadLines(file)
            where line.Length > 120 || line.EndsWith(' ')
            select $"{file}: {line}");

    /// <summary>
    /// Players with a mouse try its wheel on everything that can be dragged. The exceptions: long taps only watch a
    /// drag, a list handles the wheel over its bar itself, and a ticket is torn by hand.
    /// </summary>
    [Fact]
    public void What_can_be_dragged_hears_the_wheel() =>
        Assert.Equal(["LongTapHelper.cs", "ScrollBar.cs", "StoryContinueMain.cs"],
            from file in FindSourceFiles()
            where !file.Contains("/tests/")
            let code = File.ReadAllText(file)
            where code.Contains(".Drag += ") && !code.Contains(".Scroll += ")
            orderby Path.GetFileName(file)
            select Path.GetFileName(file));

    /// <summary>The player can't judge a price without reading what it buys.</summary>
    [Fact]
    public void Questions_with_a_price_name_what_it_buys() =>
        Assert.Empty(
            from file in Directory.EnumerateFiles(Path.Combine(ProjectFolder.Content, "texts"), "*.tsv")
            from line in File.ReadLines(file)
            let price = line.IndexOf("\\nCost: {", StringComparison.Ordinal)
            where price > 0 && !line[..price].Contains('{')
            select line);

    /// <summary>A rule that is in the table but never read by the code has no effect.</summary>
    [Fact]
    public void All_rules_are_kept()
    {
        string code = ReadAllCode();
        Assert.Empty(
            from line in File.ReadLines(Path.Combine(ProjectFolder.Content, "world", "tables", "s_rule.tsv")).Skip(1)
            let name = line.Split('\t')[0]
            where !code.Contains($"\"{name}\"")
            select name);
    }

    /// <summary>
    /// A text that no code uses is often left over from a feature that was lost. Texts that came with the system have
    /// other numbers and may be unused.
    /// </summary>
    [Fact]
    public void All_texts_of_our_own_have_a_place()
    {
        string code = ReadAllCode();
        const string prefixOfFooterTexts = "Ft_";
        Assert.Empty(
            from file in Directory.EnumerateFiles(Path.Combine(ProjectFolder.Content, "texts"), "*.tsv")
            from line in File.ReadLines(file).Skip(1)
            let row = line.Split('\t')
            let name = row[1]
            where IsOurOwn(textNumber: int.Parse(row[0]))
            // Of numbered texts the code names only the first, and the footer builds its names: $"Ft_{type}".
            let nameWithoutNumber = name.TrimEnd([.. "0123456789"])
            where !code.Contains(nameWithoutNumber) && !name.StartsWith(prefixOfFooterTexts)
            select $"{Path.GetFileName(file)}: {name}");

        static bool IsOurOwn(int textNumber) => textNumber is >= 20_000 and not (> 100_000 and <= 100_033);
    }

    static string ReadAllCode() => string.Concat(FindSourceFiles().Select(File.ReadAllText));

    static IEnumerable<string> FindSourceFiles() =>
        from project in (string[])["client", "content", "desktop", "engine", "rules", "server", "tests"]
        from file in Directory.EnumerateFiles(Path.Combine(ProjectFolder.Root, project),
            "*.cs", SearchOption.AllDirectories)
        where !file.Contains("/obj/")
        select file;

    [GeneratedRegex(@"^namespace ([\w.]+)", RegexOptions.Multiline)]
    private static partial Regex NamespacePattern();
}
