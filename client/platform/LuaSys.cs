using Quorel.Engine.Scripts;

namespace Quorel.Platform;

/// <summary>Runs downloaded scripts, in the one script environment of the program.</summary>
public sealed partial class LuaSys : Component
{
    static readonly Tag TagName = new("DownloadShortTop");
    const string ObjectName = "Global", PasswordName = "scripts.key";

    static LuaSys? mInstance;
    static SceneObject? mG;

    public static SceneObject Global =>
        mG.LiveOrNull() ?? (mG = Scene.Current.Find(ObjectName) ?? new SceneObject(ObjectName));
    public static LuaSys Instance => mInstance.LiveOrNull() ?? (mInstance = Global.GetOrAdd<LuaSys>());

    public ScriptEnvironment luaEnv { get; } = new();
    public static ScriptEnvironment GlobalEnv => Instance.luaEnv;

    /// <summary>The password of the stored scripts, which was delivered with the program.</summary>
    static string LuaPassword =>
        File.Exists(AppPath.Root + PasswordName) ? File.ReadAllText(AppPath.Root + PasswordName).Trim() : "";

    protected override void Made()
    {
        luaEnv.Loader = LuaLoader;
        ExposeGame(luaEnv);
    }

    protected override void Gone() => luaEnv.Dispose();

    /// <summary>Runs a script, in an environment of its own when it belongs to a behaviour.</summary>
    /// <returns>The table that it returns; null when there is no such script, or no table.</returns>
    /// <exception cref="ScriptException">The script has failed.</exception>
    public static ScriptTable? GetLuaTable(string path, ScriptBehaviour? behaviour = null, string? name = null)
    {
        ScriptTable? environment = null;
        if (behaviour != null)
        {
            environment = GlobalEnv.NewEnvironment();
            environment["mono"] = behaviour; // the name by which scripts know their component
            foreach (var injection in behaviour.injections)
                if (injection.obj is { } sceneObject) environment[sceneObject.Name] = sceneObject;
        }
        if (LuaLoader(path) is not { } text) return null;
        // A byte order mark isn't part of the script, so spaces take its place.
        const byte FirstByteOfByteOrderMark = 0xEF;
        const int ByteOrderMarkLength = 3;
        if (text is [FirstByteOfByteOrderMark, ..])
            text.AsSpan(0, Math.Min(ByteOrderMarkLength, text.Length)).Fill((byte)' ');
        return GlobalEnv.Run(text, name ?? path, environment) is [ScriptTable table, ..] ? table : null;
    }

    /// <summary>The text of a script that lies on the device, by its path or as a module's name with dots.</summary>
    public static byte[]? LuaLoader(string name)
    {
        if (name.EndsWith(LuaAsset.LuaExtension, StringComparison.Ordinal))
            name = name[..^LuaAsset.LuaExtension.Length];
        string? storedName = null;
        AppResourceManager.Download(name.Replace('.', '/') + LuaAsset.LuaExtension, TagName, path => storedName = path);
        return storedName != null && DownloadedCode.Read(storedName) is { } code
            ? Xxtea.Decrypt(code, LuaPassword)
            : null;
    }

    /// <summary>The paths in the table that a list script returns, in order.</summary>
    public static IReadOnlyList<string> ReadList(string path) =>
        GetLuaTable(path) is { } list
            ? [.. list.Entries.Where(entry => entry.Key is long).Select(entry => entry.Value).OfType<string>()]
            : [];
}
