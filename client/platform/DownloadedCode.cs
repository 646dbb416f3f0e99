using System.Security.Cryptography;

namespace Quorel.Platform;

/// <summary>
/// Reads files with code that come from the content server, if the makers of the content have signed them. Their public
/// key was delivered with the program.
/// </summary>
static class DownloadedCode
{
    public const string KeyName = "code.key";

    /// <param name="name">The file's name as the manifest spells it.</param>
    /// <returns>Null if the file isn't there or has no good signature.</returns>
    public static byte[]? Read(string name)
    {
        var path = AppPath.Private + "Asset/resource/" + name.ToLowerInvariant();
        if (!File.Exists(path)) return null;
        var code = File.ReadAllBytes(path);
        if (IsSigned(code, AppResourceManager.AssetManager?.GetSignature(name))) return code;
        App.LogWarning($"{name} has no good signature and doesn't run");
        return null;
    }

    static bool IsSigned(byte[] code, byte[]? signature)
    {
        var path = AppPath.Root + KeyName;
        if (signature == null || !File.Exists(path)) return false;
        using var key = ECDsa.Create();
        key.ImportSubjectPublicKeyInfo(File.ReadAllBytes(path), out _);
        return key.VerifyData(code, signature, HashAlgorithmName.SHA256);
    }
}
