using System.Text;

namespace TesselLib;

/// <summary>
/// Scrambles the texts in the strings database, so that nobody reads them by accident. The content tool writes them
/// with this class, too.
/// </summary>
public static class StringScrambler
{
    /// <summary>The most letters for which the stack has room.</summary>
    const int MaxStackLength = 512;

    /// <summary>Returns how far the character codes of a scrambled text of this length are shifted.</summary>
    static int ShiftFor(int length) => length % 13 + 5;

    public static string Scramble(string text)
    {
        string coded = Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
        return string.Create(coded.Length, coded,
            static (to, coded) => ShiftLetters(coded, to, shift: -ShiftFor(coded.Length)));
    }

    /// <summary>Returns the text, or an empty one when the stored form is broken.</summary>
    public static string Unscramble(string? stored)
    {
        if (string.IsNullOrEmpty(stored)) return "";
        Span<char> coded = stored.Length <= MaxStackLength ? stackalloc char[stored.Length] : new char[stored.Length];
        ShiftLetters(stored, coded, shift: ShiftFor(stored.Length));
        Span<byte> bytes = stored.Length <= MaxStackLength ? stackalloc byte[stored.Length] : new byte[stored.Length];
        return Convert.TryFromBase64Chars(coded, bytes, out int length) ? Encoding.UTF8.GetString(bytes[..length]) : "";
    }

    static void ShiftLetters(ReadOnlySpan<char> from, Span<char> to, int shift)
    {
        for (int i = 0; i < from.Length; i++) to[i] = (char)(from[i] + shift);
    }
}
