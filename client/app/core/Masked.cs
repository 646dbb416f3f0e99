namespace Quorel.Core;

/// <summary>The form in which kept texts and values lie on the disk: last byte first, every bit turned.</summary>
public static class Masked
{
    /// <summary>Masks plain bytes, and brings masked bytes back.</summary>
    public static void ToggleMask(Span<byte> bytes)
    {
        bytes.Reverse();
        foreach (ref byte value in bytes) value = (byte)~value;
    }
}
