namespace Quorel.Ui.Core;

/// <summary>A waiting sign that blocks touches while it is on.</summary>
public abstract class WaitingOverlay<T>(string path) : Overlay<T>(path), ISingletonAsset where T : WaitingOverlay<T>
{
    /// <summary>Whether the overlay has been on for long enough that its sign is visible.</summary>
    public static bool IsSeen => IsOn && Sign!.Object.Get<LateSign>() is { IsSeen: true };

    public static void On()
    {
        AppScreenCollider.BlockTouches();
        Sign?.On();
    }

    public static void Off()
    {
        AppScreenCollider.UnblockTouches();
        Sign?.Off(count: 1);
    }

    /// <summary>Releases all holds of this overlay. Holds of others that block touches stay.</summary>
    public static void Clear()
    {
        int holdCount = Sign?.Count ?? 0;
        AppScreenCollider.UnblockTouches(holdCount);
        Sign?.Off(holdCount);
    }
}
