using System.Text;

namespace TesselLib;

[ForPatches]
public static class StringExternsion
{
    public static byte[] Utf8Bytes(this string text) => Encoding.UTF8.GetBytes(text);

    /// <summary>Returns the text's bytes in the platform's own encoding.</summary>
    public static byte[] DefaultBytes(this string text) => Encoding.Default.GetBytes(text);
}
