using System.Security.Cryptography;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Quorel.Content.Delivery;
using Quorel.Content.Tool;
using Quorel.Platform;

namespace Quorel.Content.Scripts;

/// <summary>Packs the code that the client downloads: scripts, and a patch of the program's methods.</summary>
public static class ScriptJobs
{
    public static IEnumerable<Job> All(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "scripts"), password = Path.Combine(folder, "scripts.key");
        yield return new("package/scripts.key", [password], Settings: "",
            path => File.Copy(password, path, overwrite: true));
        yield return new("package/code.key", [], Convert.ToHexString(CodeKey.PublicHalf),
            path => File.WriteAllBytes(path, CodeKey.PublicHalf));
        foreach (var file in Directory.GetFiles(Path.Combine(folder, "lua"), "*.lua", SearchOption.AllDirectories)
            .Order())
            yield return new("resource/" + Containers.GetRelativePath(folder, file).ToLowerInvariant(),
                [file, password], Settings: "version 1", path => File.WriteAllBytes(path,
                    Xxtea.Encrypt(File.ReadAllBytes(file), File.ReadAllText(password).Trim())));

        string[] patchFiles = [.. Directory.GetFiles(Path.Combine(folder, "patch"), "*.cs").Order()];
        // The program is an input, too: the methods that the patch replaces may have changed with it.
        if (patchFiles.Length > 0)
            yield return new("resource/patch/patch.dll", [.. patchFiles, typeof(HotPatch).Assembly.Location],
                Settings: "version 1", path => File.WriteAllBytes(path, Compile(patchFiles.Select(File.ReadAllText))));
    }

    /// <summary>Compiles a patch from sources that say with Harmony's attributes which methods they replace.</summary>
    public static byte[] Compile(IEnumerable<string> sources)
    {
        const string usings = "global using System; global using System.Collections.Generic; global using System.Linq;";
        var references = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(path => MetadataReference.CreateFromFile(path));
        string[] texts = [usings, .. sources];
        // Each patch has a name of its own, since one program may load several.
        var name = "Patch" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(texts))), 0, 8);
        var syntaxTrees = texts.Select(text => CSharpSyntaxTree.ParseText(text));
        var compilation = CSharpCompilation.Create(name, syntaxTrees, references,
            new(OutputKind.DynamicallyLinkedLibrary, optimizationLevel: OptimizationLevel.Release,
                nullableContextOptions: NullableContextOptions.Enable, deterministic: true));
        using var assembly = new MemoryStream();
        var emitResult = compilation.Emit(assembly);
        return emitResult.Success
            ? assembly.ToArray()
            : throw new InvalidDataException(string.Join('\n',
                emitResult.Diagnostics.Where(diagnostic => diagnostic.Severity == DiagnosticSeverity.Error)));
    }
}
