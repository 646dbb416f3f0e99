/*
 * Joins copies of a text into one string.
 */
namespace Quorel.Core;

[ForPatches]
public static class UtilExtension
{
    /// <summary>
    /// Enumerable.Repeat throws on a negative count, so -1 counts as 0 and gives "".
    /// </summary>
    public static string Repeat(this string text, int count) =>
        string.Concat(Enumerable.Repeat(text, Math.Max(0, count)));
}
