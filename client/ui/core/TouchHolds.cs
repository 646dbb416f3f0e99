namespace Quorel.Ui.Core;

/// <summary>An invisible overlay that blocks touches.</summary>
public abstract class TouchHolds<T>() : Overlay<T>("Prefab/UI/Dialog/Collider") where T : TouchHolds<T>
{
    public static void BlockTouches() => Sign?.On();
    public static void UnblockTouches(int count = 1) => Sign?.Off(count);
    public static void UnblockAllTouches() => Sign?.ForceOff();

    // The names by which patches know the three above.
    public static void On() => BlockTouches();
    public static void Off(int count = 1) => UnblockTouches(count);
    public static void ForceOff() => UnblockAllTouches();
}
