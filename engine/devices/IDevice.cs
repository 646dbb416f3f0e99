namespace Quorel.Engine.Devices;

/// <summary>Sides of the device that may be up.</summary>
[Flags]
public enum ScreenSides { LandscapeLeft = 1, LandscapeRight = 2, Portrait = 4, PortraitUpsideDown = 8 }

public enum BatteryState { Full, Charging, Unplugged, Unknown }

/// <summary>Facts and services of the machine that the game runs on.</summary>
public interface IDevice
{
    /// <summary>Where the game keeps its files, without a last "/".</summary>
    string FileFolder { get; }

    /// <summary>For files that may vanish, without a last "/".</summary>
    string CacheFolder { get; }

    /// <summary>What was delivered with the program, without a last "/".</summary>
    string PackageFolder { get; }

    /// <summary>Stays the same for this device.</summary>
    string Id { get; }
    string Model { get; }

    /// <summary>Name and version of the operating system.</summary>
    string System { get; }
    bool HasNetwork { get; }
    BatteryState Battery { get; }

    /// <summary>0 to 100.</summary>
    int BatteryPercent { get; }
    string Clipboard { get; set; }

    /// <summary>The side that is up now.</summary>
    ScreenSides Side { get; }

    /// <summary>The sides that the screen may turn to.</summary>
    ScreenSides AllowedSides { get; set; }

    /// <summary>The screen doesn't go dark by itself.</summary>
    bool StaysAwake { get; set; }

    /// <summary>Shows an address outside the game.</summary>
    /// <param name="failed">Hears in one of the next frames that nothing here opens it.</param>
    void Open(string address, Action? failed = null);
    void Vibrate();

    /// <summary>Marks a file or folder for the machine's backups, where they know such a mark.</summary>
    void LeaveOutOfBackup(string path);

    /// <summary>A notice outside the game, where the machine shows such.</summary>
    void Notify(string title, string text);

    /// <summary>The same at a later time, when the game may have gone; not every machine can.</summary>
    /// <param name="id">Each has its own.</param>
    void NotifyAt(DateTimeOffset time, int id, string title, string text);

    /// <summary>Takes back all that are still to come.</summary>
    void CancelNotices();
    void Quit();

    /// <summary>Free bytes where the folder lies; -1 when unknown.</summary>
    long FreeBytes(string folder);
}
