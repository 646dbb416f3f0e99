/*
 * Holds a colour as four bytes; A is 255 when left out.
 */
namespace Quorel.Engine;
public readonly record struct Colour(byte R, byte G, byte B, byte A = 255) { public static readonly Colour White = new(255, 255, 255); }
