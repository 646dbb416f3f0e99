namespace Quorel.Assets;

/// <summary>Says who owns an object. Releasing the owner's tag ends the object.</summary>
public sealed class AppTag : Component
{
    /// <summary>Lives for the whole run; never released by name.</summary>
    public const string Static = "TagStatic";

    /// <summary>The overlays that are made anew after the start-up download.</summary>
    public const string Singleton = "TagSingleton";

    /// <summary>What belongs to the open screen without a tag of its own.</summary>
    public const string Dynamic = "TagDynamic";

    public string Tag { get; set; } = "";

    /// <summary>Adds a tag that the manager doesn't know, even beside another one.</summary>
    public static AppTag Attach(SceneObject obj, string tagName)
    {
        var tag = obj.Add<AppTag>();
        tag.Tag = tagName;
        return tag;
    }

    /// <summary>The tag of the object or the nearest above it.</summary>
    public static string GetParentTagName(SceneObject obj) => obj.Above<AppTag>()?.Tag ?? Dynamic;

    public bool IsEqual(string tag) => Tag == tag;

    protected override void Made() => Enabled = false;

    protected override void Gone()
    {
        if (Tag != Static) AppTagManager.Release(this);
    }
}
