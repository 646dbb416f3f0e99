namespace Quorel.Core;

public sealed partial class App
{
    /// <summary>Stands before the messages of the publisher's SDK bridge.</summary>
    public const string LOG_TAG = "[ovo] ";
    public const string LogTitle = "[Quorel]";

    /// <summary>Plain messages are written while this is above 0.</summary>
    public static int LogLevel = 1;

    /// <summary>Where messages go; standard error unless someone listens.</summary>
    public static TextWriter Logger { get; set; } = Console.Error;

    public static void Log(string text)
    {
        if (LogLevel > 0) Logger.WriteLine($"{LogTitle} {text}");
    }

    public static void LogWarning(string text) => Logger.WriteLine($"{LogTitle} warning: {text}");
    public static void LogException(Exception exception) => Logger.WriteLine($"{LogTitle} {exception}");
}
