namespace Quorel.Assets;

/// <summary>Says who owns an object. Releasing the owner's tag ends the object.</summary>
public sealed class AppTag : Component
{
    /// <summary>Lives for the whole run; never released by name.</summary>
    public static readonly Tag Static = new("TagStatic");

    /// <summary>The overlays that are made anew after the start-up download.</summary>
    public static readonly Tag Singleton = new("TagSingleton");

    /// <summary>What belongs to the open screen without a tag of its own.</summary>
    public static readonly Tag Dynamic = new("TagDynamic");

    public Tag Tag { get; set; }

    /// <summary>Adds a tag that the manager doesn't know, even beside another one.</summary>
    public static AppTag Attach(SceneObject obj, Tag tagName)
    {
        var tag = obj.Add<AppTag>();
        tag.Tag = tagName;
        return tag;
    }

    /// <summary>The tag of the object or the nearest above it.</summary>
    public static Tag GetParentTagName(SceneObject obj) => obj.Above<AppTag>()?.Tag ?? Dynamic;

    public bool IsEqual(Tag tag) => Tag == tag;

    protected override void Made() => Enabled = false;

    protected override void Gone()
    {
        if (Tag != Static) AppTagManager.Release(this);
    }
}
