namespace Quorel.Assets;

/// <summary>Names the owner of an object by a tag. The object is destroyed when that tag is released.</summary>
public sealed class AppTag : Component
{
    /// <summary>The tag of what lives for the whole run. It is never released by name.</summary>
    public static readonly Tag Static = new("TagStatic");

    /// <summary>The tag of the overlays that are made anew after the start-up download.</summary>
    public static readonly Tag Singleton = new("TagSingleton");

    /// <summary>The tag of what belongs to the open screen and has no tag of its own.</summary>
    public static readonly Tag Dynamic = new("TagDynamic");

    public Tag Tag { get; set; }

    /// <summary>Gives an object one more tag. The object isn't destroyed when this tag is released.</summary>
    [ForPatches] public static AppTag Attach(SceneObject obj, Tag tagName)
    {
        var tag = obj.Add<AppTag>();
        tag.Tag = tagName;
        return tag;
    }

    /// <summary>Returns the tag of the object or of the nearest parent with one, else <see cref="Dynamic"/>.</summary>
    [ForPatches] public static Tag GetParentTagName(SceneObject obj) => obj.FindAbove<AppTag>()?.Tag ?? Dynamic;

    public bool IsEqual(Tag tag) => Tag == tag;

    protected override void Made() => Enabled = false;

    protected override void Gone()
    {
        if (Tag != Static) AppTagManager.Release(this);
    }
}
