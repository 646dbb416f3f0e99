namespace Quorel.Assets;

/// <summary>The name of an owner. When the tag is released, all that was made or loaded under it goes.</summary>
public readonly record struct Tag(string Name)
{
    public override string ToString() => Name;
}
