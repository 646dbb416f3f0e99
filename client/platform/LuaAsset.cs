namespace Quorel.Platform;

/// <summary>A reference to a script, by its path.</summary>
[Authored]
public sealed class LuaAsset
{
    public const string LuaExtension = ".lua";

    public string path = "";
    public SceneObject? Asset { get; set; }
}
