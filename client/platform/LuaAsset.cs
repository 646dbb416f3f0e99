namespace Quorel.Platform;

/// <summary>Names a script.</summary>
[Authored]
public sealed class LuaAsset
{
    public const string LuaExtension = ".lua";

    public string path = "";
    public SceneObject? Asset { get; set; }
}
