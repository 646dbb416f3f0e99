using System.Security.Cryptography;

namespace Quorel.Platform;

/// <summary>
/// Files with code from the content server. They are read only with the signature of the content's makers, whose key
/// was delivered.
/// </summary>
static class DownloadedCode
{
    public const string KeyName = "code.key";

    /// <param name="name">As the manifest spells it.</param>
    /// <returns>Null for a file that isn't there or that somebody else has made.</returns>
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
