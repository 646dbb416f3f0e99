using System.Text;

namespace Quorel.Core;

/// <summary>Keeps the text of a crash on the device until the server has it.</summary>
public sealed class AppErrorReportManager : SingletonComponent<AppErrorReportManager>
{
    public const string StorageName = "SystemDump/", FileName = "reportdump.dump", PathFile = StorageName + FileName;

    /// <summary>Stands in front of the report when the game went on after the fault.</summary>
    const string HarmlessMark = "NotPro ";

    bool m_send, m_isCriticalWritten, m_isFaultWritten;

    /// <summary>Whether a report waits to be sent.</summary>
    public static bool IsSend => Instance is { m_send: false } && new AppFileInfo(PathFile).Exists;

    /// <param name="isCritical">Whether nothing may replace this report for the rest of the run.</param>
    public static void Write(string text, bool isCritical) => Instance?.write(text, isCritical);

    /// <summary>
    /// Keeps a fault after which the game goes on: the first of a run, since others often follow from it, and some come
    /// in every frame.
    /// </summary>
    public static void Write(Exception fault)
    {
        if (Instance is not { m_isFaultWritten: false } reportManager) return;
        reportManager.m_isFaultWritten = true;
        reportManager.write(fault.ToString(), isCritical: false);
    }

    /// <summary>Returns the text of the stored report, or null when there is none.</summary>
    public static string? Read()
    {
        if (new AppFileInfo(PathFile).Read()?.ToArray() is not { Length: > 0 } bytes) return null;
        Masked.ToggleMask(bytes);
        return Encoding.UTF8.GetString(bytes);
    }

    /// <summary>Deletes the report. Called when the server has it.</summary>
    public static void Delete()
    {
        var file = new AppFileInfo(PathFile);
        if (Instance is not { } reportManager || !file.Exists) return;
        file.Delete();
        reportManager.m_send = true; // no report waits any more
    }

    protected override void onAwake() => new AppDirectoryInfo(StorageName).Create();

    void write(string text, bool isCritical)
    {
        if (m_isCriticalWritten) return;
        m_isCriticalWritten = isCritical;
        string date = Scene.Current.Clock.Now.ToString("yy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);
        byte[] bytes = Encoding.UTF8.GetBytes(
            $"{(isCritical ? "" : HarmlessMark)}{date} {App.Version} {AppResourceManager.Version} {text}");
        Masked.ToggleMask(bytes);
        new AppFileInfo(PathFile).Write(bytes);
    }
}
