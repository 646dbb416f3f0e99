/*
 * Passes values between screens through one AppValue, which lives as long as this manager's
 * instance. Every static method goes through Values, so calls made before the manager exists throw
 * instead of being ignored.
 */
namespace Quorel.Core;

/// <summary>Values that screens leave for each other within one run of the program.</summary>
public sealed class AppGlobalManager : SingletonComponent<AppGlobalManager>
{
    /// <summary>
    /// A plain AppValue, not an AppSaveData, so it lacks GetMemory and nothing here writes it to a
    /// file.
    /// </summary>
    readonly AppValue m_value = new();

    static AppValue Values =>
        Instance?.m_value
            ?? throw new InvalidOperationException("The global values are there once the application template is on");

    /// <summary>Deletes all values. Called when another player begins.</summary>
    public static void Clear() => Values.Clear();

    /// <summary>
    /// Ints, floats and strings have tables of their own in AppValue, so a value must be read and
    /// deleted with the methods of the type it was set with.
    /// </summary>
    public static void SetInt(string key, int value) => Values.SetInt(key, value);
    [ForPatches] public static void SetFloat(string key, float value) => Values.SetFloat(key, value);
    [ForPatches] public static void SetString(string key, string? value) => Values.SetString(key, value);
    public static void SetObject(string key, object? value) => Values.SetObject(key, value);
    public static int GetInt(string key, int defaultValue) => Values.GetInt(key, defaultValue);
    [ForPatches] public static float GetFloat(string key, float defaultValue) => Values.GetFloat(key, defaultValue);
    [ForPatches]
    public static string? GetString(string key, string? defaultValue) => Values.GetString(key, defaultValue);
    /// <summary>
    /// The result is untyped: the reading screen must cast it to the type that the writing screen
    /// stored.
    /// </summary>
    public static object? GetObject(string key, object? defaultValue) => Values.GetObject(key, defaultValue);
    [ForPatches] public static bool IsInt(string key) => Values.IsInt(key);
    [ForPatches] public static bool IsFloat(string key) => Values.IsFloat(key);
    [ForPatches] public static bool IsString(string key) => Values.IsString(key);
    [ForPatches] public static bool IsObject(string key) => Values.IsObject(key);
    public static void DeleteInt(string key) => Values.DeleteInt(key);
    [ForPatches] public static void DeleteFloat(string key) => Values.DeleteFloat(key);
    [ForPatches] public static void DeleteString(string key) => Values.DeleteString(key);
    public static void DeleteObject(string key) => Values.DeleteObject(key);
}
