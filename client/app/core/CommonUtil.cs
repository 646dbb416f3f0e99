/*
 * Small helpers for lists and optional numbers, none of which keeps state.
 */
namespace Quorel.Core;

public static class CommonUtil
{
    /// <summary>
    /// Needs at least one element: for an empty list Next(0) gives 0, and reading index 0 throws.
    /// </summary>
    public static T GetRandom<T>(IReadOnlyList<T> list) => list[Random.Shared.Next(list.Count)];

    [ForPatches] public static void For<T>(IEnumerable<T> list, Action<T> action)
    {
        foreach (var item in list) action(item);
    }

    [ForPatches] public static int GetValue(int? optionalInt) => optionalInt ?? 0;

    /// <summary>Returns the largest number, but never less than 0.</summary>
    [ForPatches] public static int GetMax(IEnumerable<int> list) => list.Append(0).Max();
}
