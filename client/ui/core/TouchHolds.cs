/*
 * Counts holds on one object per subclass: touches stay blocked until the count is back at zero,
 * and without a live Sign the calls do nothing.
 */
namespace Quorel.Ui.Core;

/// <summary>An invisible overlay that blocks touches.</summary>
public abstract class TouchHolds<T>() : Overlay<T>("Prefab/UI/Dialog/Collider") where T : TouchHolds<T>
{
    public static void BlockTouches() => Sign?.On();
    public static void UnblockTouches(int count = 1) => Sign?.Off(count);
    public static void UnblockAllTouches() => Sign?.ForceOff();

    [ForPatches] public static void On() => BlockTouches();
    [ForPatches] public static void Off(int count = 1) => UnblockTouches(count);
    [ForPatches] public static void ForceOff() => UnblockAllTouches();
}
