using System.Diagnostics;

namespace TesselLib;

/// <summary>The library's messages to developers. Only a build that defines TESSEL_LOG writes them.</summary>
public static class Sys
{
    const string LogSymbol = "TESSEL_LOG";

    [Conditional(LogSymbol)]
    public static void Assert(bool condition, string message)
    {
        if (!condition) App.LogWarning(message);
    }

    [Conditional(LogSymbol)] public static void Log(object message) => App.Log($"{message}");
    [Conditional(LogSymbol), ForPatches]
    public static void Log(object message, object context) =>
        App.Log($"{message} ({context})");
    [Conditional(LogSymbol)] public static void LogError(object message) => App.LogWarning($"{message}");
    [Conditional(LogSymbol), ForPatches]
    public static void LogError(object message, object context) =>
        App.LogWarning($"{message} ({context})");
    [Conditional(LogSymbol)] public static void LogWarning(object message) => App.LogWarning($"{message}");
    [Conditional(LogSymbol), ForPatches]
    public static void LogWarning(object message, object context) =>
        App.LogWarning($"{message} ({context})");
}
