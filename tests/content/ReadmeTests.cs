/*
 * Takes the fenced examples out of README files and tries them, and follows the links of Markdown
 * pages to files and headings. ReadExamples finds the code blocks of one language. The scene goes
 * to StagedScene, and the C# code goes through Compile, first the client's part and then the
 * content's part, which refers to the client's library. What is written for this lies in a
 * temporary folder that Dispose deletes.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using Quorel.Content.Staging;
using Quorel.Content.Tool;
using Quorel.Core;

namespace Quorel.Tests.Content;

/// <summary>Tests that the links of all pages and the examples of the README files work.</summary>
public sealed partial class ReadmeTests : IDisposable
{
    /// <summary>
    /// The examples are compiled without a project file, so the usings that a project would add by
    /// itself have to be given as a file of their own.
    /// </summary>
    const string GlobalUsings = """
        global using System; global using System.Collections.Generic; global using System.IO;
        global using System.Linq; global using System.Threading; global using System.Threading.Tasks;
        """;

    readonly string m_folder = Directory.CreateTempSubdirectory("readme").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    /// <summary>
    /// A path counts from the folder of its page and must lead to a file, as a folder doesn't pass
    /// File.Exists. The heading is compared after it is turned into an anchor: "## How to begin?"
    /// loses its signs, is trimmed and becomes "how-to-begin".
    /// </summary>
    [Fact]
    public void Every_link_leads_somewhere() =>
        Assert.Empty(
            from page in Directory.GetFiles(ProjectFolder.Root, "*.md", SearchOption.AllDirectories)
            from Match link in LinkPattern().Matches(File.ReadAllText(page))
            let file = Path.Combine(Path.GetDirectoryName(page)!, link.Groups[1].Value)
            let heading = link.Groups[2].Value
            where !File.Exists(file) || heading != "" && !File.ReadLines(file).Any(line => line.StartsWith('#')
                && NonLetterPattern().Replace(line.ToLowerInvariant(), "").Trim().Replace(' ', '-') == heading)
            select $"{page}: {link.Value}");

    [Fact]
    public void The_first_scene_has_no_fault()
    {
        string file = Path.Combine(m_folder, "scene.txt");
        // With no language the pattern takes only fences that have nothing behind the backticks.
        // First throws if the README has no such block.
        File.WriteAllText(file, ReadExamples("staging", "").First());
        Assert.Empty(new StagedScene(new(ProjectFolder.Content), file).Faults);
    }

    [Fact]
    public void The_first_screen_can_be_built()
    {
        // The example's names aren't in the lists of screens, so names of other screens stand in for them.
        string[] files = [.. ReadExamples("templates", "csharp").Concat(ReadExamples("staging", "csharp"))
            .Where(static code => code.Contains("namespace "))
            .Select(static code => code.Replace("SceneType.Greetings", "SceneType.None")
                .Replace("ScreenType.Mypage_Greetings", "ScreenType.Mypage_Top"))];
        // If a scene type of this name is ever added, this fails and tells that the replacement
        // above is no longer needed.
        Assert.DoesNotContain("Greetings", Enum.GetNames<AppSceneType.SceneType>());
        // This must come before the second call, which needs the client.dll written here.
        Compile("client", [GlobalUsings, File.ReadAllText(Path.Combine(ProjectFolder.Root, "client", "Usings.cs")),
            .. files.Where(static code => code.Contains("namespace Quorel.Features"))]);
        Compile("content", [GlobalUsings, .. files.Where(static code => code.Contains("namespace Quorel.Content"))],
            Path.Combine(m_folder, "client.dll"));
    }

    /// <summary>
    /// The lazy group ends at the nearest closing fence, so two blocks don't run together. Fences
    /// may be indented, and the language must be followed at once by the line end.
    /// </summary>
    static IEnumerable<string> ReadExamples(string folder, string language) =>
        Regex.Matches(File.ReadAllText(Path.Combine(ProjectFolder.Content, folder, "README.md")),
            $@"^ *```{language}\n(.*?)^ *```", RegexOptions.Multiline | RegexOptions.Singleline)
            .Select(static block => block.Groups[1].Value);

    /// <summary>Compiles the files with the compiler that builds the project.</summary>
    void Compile(string name, string[] files, params string[] references)
    {
        // The core library lies three folders below the root of the .NET installation, in shared,
        // the framework's name and its version.
        string dotnetFolder =
            Path.GetFullPath(Path.Combine(Path.GetDirectoryName(typeof(object).Assembly.Location)!, "..", "..", ".."));
        string responseFile = Path.Combine(m_folder, name + ".rsp");
        // The newest compiler is taken by its version, as in the alphabet 9 stands behind 10.
        string compiler = Directory.GetFiles(Path.Combine(dotnetFolder, "sdk"), "csc.dll", SearchOption.AllDirectories)
            .MaxBy(static file => Version.Parse(SdkVersionPattern().Match(file).Groups[1].Value))!;
        // These are the assemblies that the running test process was started with, so the examples
        // can use what the tests can use.
        var platformAssemblies = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator);
        for (int i = 0; i < files.Length; i++) File.WriteAllText(Path.Combine(m_folder, $"{name}{i}.cs"), files[i]);
        // A response file takes the long list of references, which could be too much for a command
        // line.
        File.WriteAllLines(responseFile,
        [
            $"-out:\"{Path.Combine(m_folder, name)}.dll\"",
            "-target:library -nullable:enable",
            "-langversion:latest -warnaserror -nowarn:CS0649,CS1701,CS1702 -nologo",
            .. platformAssemblies.Concat(references).Select(static file => $"-r:\"{file}\""),
            .. files.Select((_, i) => $"\"{Path.Combine(m_folder, $"{name}{i}.cs")}\""),
        ]);
        using var process = Process.Start(new ProcessStartInfo(Path.Combine(dotnetFolder, "dotnet"),
            [compiler, "-noconfig", "@" + responseFile])
        { RedirectStandardOutput = true })!;
        // The output is read before waiting. If it filled the pipe while nobody read, the compiler
        // and the test would wait for each other.
        string faults = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        // Any output counts as a fault, which is why -nologo is needed above. Warnings fail too,
        // through -warnaserror.
        Assert.True(faults == "", faults);
    }

    /// <summary>
    /// Group 1 is the path and group 2 the heading, which may be empty: "](guide.md#first-steps)"
    /// gives "guide.md" and "first-steps". Web links and links within the same page don't match.
    /// </summary>
    [GeneratedRegex(@"\]\((?!http)([^)#\s]+)#?([^)\s]*)\)")]
    private static partial Regex LinkPattern();

    [GeneratedRegex(@"sdk\W(\d+\.\d+\.\d+)")]
    private static partial Regex SdkVersionPattern();

    /// <summary>
    /// Letters, digits, underscores, blanks and hyphens stay, and other signs are dropped from a
    /// heading.
    /// </summary>
    [GeneratedRegex(@"[^\w\s-]")]
    private static partial Regex NonLetterPattern();
}
