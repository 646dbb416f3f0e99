namespace Quorel.Assets;

/// <summary>The name of an owner: what was made or loaded under it goes when it is released.</summary>
public readonly record struct Tag(string Name)
{
    public override string ToString() => Name;
}
