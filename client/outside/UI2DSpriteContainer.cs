namespace Quorel.Outside;

/// <summary>Shows one of several named parts of a texture on its picture.</summary>
public sealed class UI2DSpriteContainer : Component
{
    /// <summary>The parts of the texture, in its pixels from the lower left.</summary>
    [Authored] public Area[] m_rectAry = [];

    /// <summary>For each part of the texture the point that lies at the place of the object.</summary>
    [Authored] public Vector2[] m_boundsAry = [];
    [Authored] public string[] m_spriteNameAry = [];

    readonly Dictionary<string, TexturePart> m_dicSprite = [];

    /// <summary>Keeps the part that the picture shows at first, so that it can be shown again.</summary>
    protected override void Begin()
    {
        if (Object.Get<Picture>()?.Part is { } part) m_dicSprite[part.Name] = part;
    }

    public void SetSprite(int index)
    {
        if (index < 0 || index >= m_rectAry.Length || Object.Get<Picture>() is not { Texture: { } texture } picture)
            return;
        string name = m_spriteNameAry[index];
        if (!m_dicSprite.TryGetValue(name, out var part))
            m_dicSprite[name] = part = new(texture, m_rectAry[index], m_boundsAry[index], name);
        picture.Part = part;
    }
}
