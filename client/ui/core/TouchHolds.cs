namespace Quorel.Ui.Core;

/// <summary>An invisible overlay that blocks touches.</summary>
public abstract class TouchHolds<T>() : Overlay<T>("Prefab/UI/Dialog/Collider") where T : TouchHolds<T>
{
    public static void BlockTouches() => Sign?.On();
    public static void ReleaseTouches(int count = 1) => Sign?.Off(count);
    public static void ReleaseAllTouches() => Sign?.ForceOff();
}
