namespace Quorel.Ui.Core;

/// <summary>An indicator that keeps touches away.</summary>
public abstract class WaitingOverlay<T>(string path) : Overlay<T>(path), ISingletonAsset where T : WaitingOverlay<T>
{
    /// <summary>It has been on for so long that its sign is there.</summary>
    public static bool IsSeen => IsOn && Sign!.Object.Get<LateSign>() is { IsSeen: true };

    public static void On()
    {
        AppScreenCollider.On();
        Sign?.On();
    }

    public static void Off()
    {
        AppScreenCollider.Off(1);
        Sign?.Off(1);
    }

    /// <summary>Drops all its holds. What others hold on the screen stays.</summary>
    public static void Clear()
    {
        int count = Sign?.Count ?? 0;
        AppScreenCollider.Off(count);
        Sign?.Off(count);
    }
}
