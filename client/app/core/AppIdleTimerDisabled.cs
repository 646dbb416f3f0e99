namespace Quorel.Core;

/// <summary>Keeps the screen from going dark while the player doesn't touch it. The last call decides.</summary>
public static class AppIdleTimerDisabled
{
    public static void On() => Scene.Current.Device.StaysAwake = true;
    public static void Off() => Scene.Current.Device.StaysAwake = false;
}
