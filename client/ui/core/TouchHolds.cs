namespace Quorel.Ui.Core;

/// <summary>An invisible overlay that blocks touches.</summary>
public abstract class TouchHolds<T>() : Overlay<T>("Prefab/UI/Dialog/Collider") where T : TouchHolds<T>
{
    public static void On() => Sign?.On();
    public static void Off(int count = 1) => Sign?.Off(count);
    public static void ForceOff() => Sign?.ForceOff();
}
