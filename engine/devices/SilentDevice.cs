using System.Collections.Concurrent;

namespace Quorel.Engine.Devices;

/// <summary>
/// A device for tests and plays: a folder on the disk, and notes of what the game asked the device to do.
/// </summary>
public sealed class SilentDevice(string folder, string packageFolder = "") : IDevice
{
    public string FileFolder { get; } = folder + "/files";
    public string CacheFolder { get; } = folder + "/cache";
    public string PackageFolder { get; } = packageFolder;
    public string Id { get; set; } = "silent";
    public string Model { get; set; } = "Silent";
    public string System { get; set; } = "Silent 1";
    public bool HasNetwork { get; set; } = true;
    public BatteryState Battery { get; set; } = BatteryState.Unplugged;
    public int BatteryPercent { get; set; } = 100;
    public string Clipboard { get; set; } = "";
    public ScreenSides Side { get; set; } = ScreenSides.LandscapeLeft;
    public ScreenSides AllowedSides { get; set; }
    public bool StaysAwake { get; set; }

    /// <summary>Addresses that were opened.</summary>
    public List<string> OpenedAddresses { get; } = [];

    /// <summary>Whether the device has programs that open web pages and e-mails.</summary>
    public bool CanOpenAddresses { get; set; } = true;

    /// <summary>Notices that were shown, as "title: text".</summary>
    public List<string> Notices { get; } = [];

    /// <summary>The times of the notices that are still to come, by their ids.</summary>
    public Dictionary<int, DateTimeOffset> PendingNotices { get; } = [];

    /// <summary>
    /// Files and folders that were kept out of backups, in the order of the calls, which may come from any thread.
    /// </summary>
    public ConcurrentQueue<string> PathsWithoutBackup { get; } = [];
    public bool HasQuit { get; set; }
    public int VibrationCount { get; private set; }

    /// <summary>What <see cref="IDevice.FreeBytes"/> answers.</summary>
    public long FreeByteCount { get; set; } = -1;

    public void Open(string address, Action? onFailed = null)
    {
        OpenedAddresses.Add(address);
        if (!CanOpenAddresses && onFailed != null) Scene.Current.RunNextFrame(onFailed);
    }

    public void Vibrate() => VibrationCount++;
    public void LeaveOutOfBackup(string path) => PathsWithoutBackup.Enqueue(path);
    public void Notify(string title, string text) => Notices.Add($"{title}: {text}");
    public void NotifyAt(DateTimeOffset time, int id, string title, string text) => PendingNotices[id] = time;
    public void CancelNotices() => PendingNotices.Clear();
    public void Quit() => HasQuit = true;
    long IDevice.FreeBytes(string folder) => FreeByteCount;
}
