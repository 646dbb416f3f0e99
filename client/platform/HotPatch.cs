using System.Diagnostics;
using System.Reflection;
using System.Security.Cryptography;
using HarmonyLib;

namespace Quorel.Platform;

/// <summary>
/// Replaces methods of the program by those of a patch: an assembly whose classes say with Harmony's attributes what
/// they replace. A newer patch takes the place of the older one.
/// </summary>
public static class HotPatch
{
    const string PatchId = "quorel.patch", ShippedPatchName = "patch.dll";
    static byte[]? s_appliedHash;

    /// <summary>
    /// Sets up the patching library. While it does so, the library closes one of its files twice, and the second time
    /// may hit a file that another thread has just opened. So this is called first, while there is no other thread.
    /// </summary>
    public static void Prepare() => AccessTools.Identifiable(((Action)DoNothing).Method); // any call will do

    /// <summary>Replaces an unused method, so that the library is compiled before the first real patch.</summary>
    public static void WarmUp()
    {
        var unusedMethod = ((Action)DoNothing).Method;
        var harmony = new Harmony(PatchId + ".warm"); // an id of its own, so that no real patch is undone
        harmony.Patch(unusedMethod, new(unusedMethod));
        harmony.UnpatchAll(harmony.Id);
    }

    static void DoNothing() { }

    /// <summary>Applies the patch that came with the program, if any.</summary>
    public static void ApplyShippedPatch()
    {
        if (File.Exists(AppPath.Root + ShippedPatchName))
            Apply(File.ReadAllBytes(AppPath.Root + ShippedPatchName), ShippedPatchName);
    }

    /// <summary>Applies a downloaded patch, if its signature is good.</summary>
    /// <param name="name">The file's name as the manifest spells it.</param>
    public static void ApplyDownloaded(string name)
    {
        if (DownloadedCode.Read(name) is not { } code) return;
        Apply(code, name);
        // These two lines in the log, a frame apart, show that the game still runs after the patch.
        Scene.Current.RunNextFrame(static () =>
        {
            App.Log("first frame after the patch");
            Scene.Current.RunNextFrame(static () => App.Log("second frame after the patch"));
        });
    }

    public static void Apply(byte[] code, string name)
    {
        var hash = SHA256.HashData(code);
        // With every return to the start of the game the same patch comes again, and is in force already.
        if (s_appliedHash.AsSpan().SequenceEqual(hash)) return;
        var watch = Stopwatch.StartNew();
        try
        {
            var assembly = Assembly.Load(code);
            Remove();
            new Harmony(PatchId).PatchAll(assembly);
            s_appliedHash = hash;
            App.Log($"{name} applied in {watch.ElapsedMilliseconds} ms");
        }
        catch (Exception e) when (e is BadImageFormatException or HarmonyException
            or FileLoadException or ReflectionTypeLoadException)
        {
            // A patch for another version: the game goes on as it was delivered.
            Remove();
            App.LogException(e);
        }
    }

    /// <summary>Restores the replaced methods.</summary>
    public static void Remove()
    {
        new Harmony(PatchId).UnpatchAll(PatchId);
        s_appliedHash = null;
    }
}
