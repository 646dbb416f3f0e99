using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>This computer, with the game's files in one folder.</summary>
public sealed class DesktopDevice : IDevice
{
    const double BatteryInterval = 10, MaxSecondsToFindProgram = 10;
    readonly Stopwatch m_batteryWatch = new();
    (BatteryState State, int Percent) m_battery = (BatteryState.Unknown, 100);

    public DesktopDevice(string folder, string packageFolder)
    {
        FileFolder = Path.Combine(folder, "files");
        CacheFolder = Path.Combine(folder, "cache");
        PackageFolder = packageFolder;
        Directory.CreateDirectory(FileFolder);
        Directory.CreateDirectory(CacheFolder);
        var idPath = Path.Combine(folder, "device");
        // A full disk may have left the file empty, and a power cut with nonsense in it.
        if (!File.Exists(idPath) || !Guid.TryParse(File.ReadAllText(idPath), out _))
            File.WriteAllText(idPath, Guid.NewGuid().ToString("N"));
        Id = File.ReadAllText(idPath).Trim();
    }

    public string FileFolder { get; }
    public string CacheFolder { get; }
    public string PackageFolder { get; }
    public string Id { get; }
    public string Model => $"Computer {RuntimeInformation.OSArchitecture}";
    public string System => RuntimeInformation.OSDescription;

    /// <summary>
    /// Whether there is a network. True unless a play changes it: the server may run on this computer, which needs no
    /// network, and one further away shows by itself that it can't be reached.
    /// </summary>
    public bool HasNetwork { get; set; } = true;
    public BatteryState Battery => ReadBattery().State;
    public int BatteryPercent => ReadBattery().Percent;

    public unsafe string Clipboard
    {
        get => Marshal.PtrToStringUTF8((nint)Raylib.GetClipboardText()) ?? "";
        set => Raylib.SetClipboardText(value);
    }

    public ScreenSides Side => ScreenSides.LandscapeLeft;
    public ScreenSides AllowedSides { get; set; } = ScreenSides.LandscapeLeft;
    public bool StaysAwake
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ScreenSaver.Suspend(value);
        }
    }

    public bool HasQuit { get; private set; }

    /// <summary>Whether notices may outlive the game. Those of a play would only surprise the tester.</summary>
    public bool NoticesOutliveGame { get; init; }

    public void Open(string address, Action? onFailure = null)
    {
        // Addresses come from the server; anything but a web page or an e-mail could start a program.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page)
            || page.Scheme is not ("http" or "https" or "mailto"))
            return;
        var (scene, startTime) = (Scene.Current, Stopwatch.GetTimestamp());
        try
        {
            if (Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true }) is not { } opener)
                return;
            opener.EnableRaisingEvents = true;
            opener.Exited += (_, _) =>
            {
                // The command that looks for a program fails at once. A program itself may end with any code, hours
                // later.
                if (opener.ExitCode != 0 && Stopwatch.GetElapsedTime(startTime).TotalSeconds < MaxSecondsToFindProgram)
                    ReportFailure();
                opener.Dispose();
            };
        }
        catch (Win32Exception) { ReportFailure(); }

        void ReportFailure()
        {
            Console.Error.WriteLine($"Nothing here opens {page}");
            if (onFailure != null) scene.RunNextFrame(onFailure);
        }
    }

    public void Vibrate() { }
    public void LeaveOutOfBackup(string path) { }

    public void Notify(string title, string text) => Start(NoticeCommand(title, text));

    /// <summary>
    /// Shows a notice at a time, by a timer of the session: nothing of the game stays behind, and the timer ends with
    /// the session.
    /// </summary>
    public void NotifyAt(DateTimeOffset time, int id, string title, string text)
    {
        if (!NoticesOutliveGame) return;
        string timeText = time.UtcDateTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        Start(
        [
            "systemd-run", "--user", "--quiet", "--collect", $"--unit={TimerPrefix}{id}",
            $"--on-calendar={timeText} UTC",
            // For systemd a single $ begins the name of a variable.
            .. NoticeCommand(title, text).Select(static word => word.Replace("$", "$$")),
        ]);
    }

    public void CancelNotices()
    {
        if (NoticesOutliveGame) Start("systemctl", "--user", "stop", $"{TimerPrefix}*.timer");
    }

    string TimerPrefix => $"quorel-{Id}-";
    static string[] NoticeCommand(string title, string text) => ["notify-send", "--app-name=Quorel", "--", title, text];

    /// <summary>
    /// Runs a command of the Linux desktop, without its errors: what this desktop can't do is no news to the player.
    /// </summary>
    static void Start(params string[] command)
    {
        const string runWithoutErrors = "exec \"$@\" 2>/dev/null";
        if (OperatingSystem.IsLinux())
            Process.Start("/bin/sh", ["-c", runWithoutErrors, "sh", .. command]).Dispose();
    }

    public void Quit() => HasQuit = true;

    public long FreeBytes(string folder) => FreeBytesIn(folder);

    public static long FreeBytesIn(string folder)
    {
        try { return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException) { return -1; }
    }

    (BatteryState State, int Percent) ReadBattery()
    {
        if (m_batteryWatch.IsRunning && m_batteryWatch.Elapsed.TotalSeconds < BatteryInterval) return m_battery;
        m_batteryWatch.Restart();
        const string supplies = "/sys/class/power_supply";
        if (!Directory.Exists(supplies)) return m_battery;
        foreach (var supply in Directory.EnumerateDirectories(supplies, "BAT*"))
        {
            if (!int.TryParse(Read("capacity"), CultureInfo.InvariantCulture, out int percent)) continue;
            var state = Read("status") switch
            {
                "Full" or "Not charging" => BatteryState.Full,
                "Charging" => BatteryState.Charging,
                "Discharging" => BatteryState.Unplugged,
                _ => BatteryState.Unknown,
            };
            return m_battery = (state, Math.Clamp(percent, 0, 100));

            string Read(string file)
            {
                try { return File.ReadAllText(Path.Combine(supply, file)).Trim(); }
                catch (IOException) { return ""; }
            }
        }
        return m_battery;
    }
}
