using System.Security.Cryptography;
using Quorel.Content.Tool;

namespace Quorel.Content.Delivery;

/// <summary>
/// Signs files with code. Each machine has a key of its own, made when it packs for the first time; the client gets the
/// public half.
/// </summary>
public static class CodeKey
{
    static readonly Lazy<ECDsa> s_key = new(Load);

    public static byte[] PublicHalf => s_key.Value.ExportSubjectPublicKeyInfo();
    public static byte[] Sign(byte[] code) => s_key.Value.SignData(code, HashAlgorithmName.SHA256);
    public static bool HasSigned(byte[] code, byte[] signature) =>
        s_key.Value.VerifyData(code, signature, HashAlgorithmName.SHA256);

    /// <param name="name">The file's path below the folder of downloads.</param>
    public static bool IsCode(string name) =>
        name.EndsWith(".lua", StringComparison.Ordinal) || name.StartsWith("patch/", StringComparison.Ordinal);

    static ECDsa Load()
    {
        var path = Path.Combine(ProjectFolder.Root, ".build", "code.pem");
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        if (File.Exists(path)) key.ImportFromPem(File.ReadAllText(path));
        else
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, key.ExportPkcs8PrivateKeyPem());
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
        return key;
    }
}
