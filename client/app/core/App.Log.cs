namespace Quorel.Core;

public sealed partial class App
{
    /// <summary>The beginning of the messages of the publisher's SDK bridge.</summary>
    public const string LOG_TAG = "[ovo] ";
    public const string LogTitle = "[Quorel]";

    /// <summary>Plain messages are written while this is above 0.</summary>
    public static int LogLevel = 1;

    /// <summary>The writer that gets all messages: standard error by default.</summary>
    public static TextWriter Logger { get; set; } = Console.Error;

    public static void Log(string text)
    {
        if (LogLevel > 0) Logger.WriteLine($"{LogTitle} {text}");
    }

    /// <summary>Does nothing: released builds keep quiet about formatted messages.</summary>
    [ForPatches] public static void Log(string format, params object?[] arguments) { }

    public static void LogWarning(string text) => Logger.WriteLine($"{LogTitle} warning: {text}");

    /// <summary>
    /// Called with errors that only developers can do something about. Null while players play; tests and plays fail
    /// with the text.
    /// </summary>
    public static Action<string>? ErrorListener { get; set; }

    public static void LogError(string text) => ErrorListener?.Invoke(text);
    [ForPatches] public static void LogError(string format, params object?[] arguments) =>
        ErrorListener?.Invoke(string.Format(CultureInfo.InvariantCulture, format, arguments));

    /// <summary>Reports an error to developers when a condition doesn't hold. The program goes on.</summary>
    public static void Assert(bool condition, string text)
    {
        if (!condition) LogError(text);
    }

    public static void Assert(string text) => Assert(false, text);

    /// <summary>Leaves a report for the next start and stops the game for good.</summary>
    public static void LogFatal(string text)
    {
        AppErrorReportManager.Write(text, isCritical: true);
        LogError(text);
        Fatal();
    }

    [ForPatches] public static void AssertFatal(bool condition, string text)
    {
        if (!condition) LogFatal(text);
    }

    public static void AssertFatal(string text) => LogFatal(text);
    public static void LogException(Exception exception) => Logger.WriteLine($"{LogTitle} {exception}");
}
