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

    /// <summary>The folder for files that may vanish, without a last "/".</summary>
    string CacheFolder { get; }

    /// <summary>The folder of what was delivered with the program, without a last "/".</summary>
    string PackageFolder { get; }

    /// <summary>A name that stays the same for this device.</summary>
    string Id { get; }
    string Model { get; }

    /// <summary>Name and version of the operating system.</summary>
    string System { get; }
    bool HasNetwork { get; }
    BatteryState Battery { get; }

    /// <summary>The battery's charge, from 0 to 100.</summary>
    int BatteryPercent { get; }
    string Clipboard { get; set; }

    /// <summary>The side that is up now.</summary>
    ScreenSides Side { get; }

    /// <summary>The sides that the screen may turn to.</summary>
    ScreenSides AllowedSides { get; set; }

    /// <summary>Whether the screen is kept from going dark by itself.</summary>
    bool StaysAwake { get; set; }

    /// <summary>Shows an address outside the game.</summary>
    /// <param name="onFailed">Called in one of the next frames when nothing on this device opens the address.</param>
    void Open(string address, Action? onFailed = null);
    void Vibrate();

    /// <summary>Keeps a file or folder out of the machine's backups, where there is a way to do so.</summary>
    void LeaveOutOfBackup(string path);

    /// <summary>Shows a notice outside the game, where the machine can.</summary>
    void Notify(string title, string text);

    /// <summary>Shows a notice at a later time, when the game may have ended. Not every machine can.</summary>
    /// <param name="id">A number of its own for each notice.</param>
    void NotifyAt(DateTimeOffset time, int id, string title, string text);

    /// <summary>Takes back all notices that are still to come.</summary>
    void CancelNotices();
    void Quit();

    /// <summary>Returns the free bytes on the disk of a folder; -1 when unknown.</summary>
    long FreeBytes(string folder);
}
