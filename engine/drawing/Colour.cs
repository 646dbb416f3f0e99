/*
 * Holds a colour as four bytes, reads and writes it as hex text, and tints or blends it. Parse
 * relies on TryParse and turns its false into an exception. Products of two colours are cut down
 * to whole numbers, while WithAlpha and Lerp add 0.5 first and so round to the nearest.
 */
namespace Quorel.Engine.Drawing;

/// <summary>A colour with alpha, not premultiplied.</summary>
public readonly record struct Colour(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Colour White = new(255, 255, 255);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(255, 255, 255, 0);

    /// <summary>Reads a colour from "RRGGBB" or "RRGGBBAA", with or without "#".</summary>
    public static Colour Parse(ReadOnlySpan<char> hex) =>
        TryParse(hex, out var colour)
            ? colour
            : throw new FormatException($"\"{hex}\" is no colour; write RRGGBB or RRGGBBAA");

    public static bool TryParse(ReadOnlySpan<char> hex, out Colour colour)
    {
        // Set first, so that a failed read leaves White and not a half-read value.
        colour = White;
        if (hex.StartsWith("#")) hex = hex[1..];
        if (hex.Length is not (6 or 8)
            || !uint.TryParse(hex, System.Globalization.NumberStyles.AllowHexSpecifier, provider: null, out uint bits))
            return false;
        const uint opaqueAlpha = 0xFF;
        // Six digits move up to make room for alpha: FF8000 becomes FF8000FF, which is split into
        // 255, 128, 0 and 255.
        if (hex.Length == 6) bits = (bits << 8) | opaqueAlpha;
        colour = new((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits);
        return true;
    }

    public Colour WithAlpha(float alpha) => this with { A = (byte)(Math.Clamp(alpha, 0, 1) * 255 + 0.5f) };

    /// <summary>Multiplies two colours, as a tint is laid over a picture.</summary>
    public static Colour operator *(Colour a, Colour b) =>
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));

    public static Colour Lerp(Colour a, Colour b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new(Mix(a.R, b.R), Mix(a.G, b.G), Mix(a.B, b.B), Mix(a.A, b.A));
        // The difference is an int and may be negative: from 200 to 100 at 0.25 gives 175.5, cut
        // to 175.
        byte Mix(byte x, byte y) => (byte)(x + (y - x) * t + 0.5f);
    }

    /// <summary>
    /// Alpha is written even when it is 255, and TryParse reads the eight digits back to the same
    /// colour.
    /// </summary>
    public override string ToString() => $"{R:X2}{G:X2}{B:X2}{A:X2}";
}
