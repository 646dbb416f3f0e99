/*
 * Draws an atlas sprite over a base picture, or alone when there is none, through a material on
 * the object's Picture. The property setters store their value and pass it on through
 * UpdateMaterial, which does nothing while the Picture or its material is missing. Values set
 * before Made are therefore kept, and Made applies them once it has prepared both. UpdateMaterial
 * also moves the linked object to the sprite's centre.
 */
namespace Quorel.Core;

/// <summary>
/// Lays a sprite of an atlas over a picture where its paddings place it, such as an expression over a face.
/// </summary>
public sealed class SpriteDecal : Component
{
    public const string ShaderName = "Sprites/SpriteDecal";
    const string SpriteObjectName = "sprite";

    [Authored] Texture? m_texture;
    [Authored] Atlas? m_atlas;
    [Authored] string m_spriteName = "";

    /// <summary>An object that is moved to the sprite's place.</summary>
    [Authored] SceneObject? m_spriteLink;

    SpriteRecord? m_sprite;
    Picture? m_spriteRenderer;

    public Atlas? Atlas
    {
        get => m_atlas;
        set
        {
            if (m_atlas == value) return;
            // Drops the sprite found in the old atlas; the name stays and is looked up in the new
            // one.
            m_sprite = null;
            m_atlas = value;
            UpdateMaterial();
        }
    }

    public string SpriteName
    {
        get => m_spriteName;
        set
        {
            m_sprite = null;
            m_spriteName = value;
            UpdateMaterial();
        }
    }

    /// <summary>The sprite of the name, or the atlas's first one while no name is given.</summary>
    public SpriteRecord? SpriteData
    {
        // A found sprite is kept until a setter clears it, while a failed search is repeated at
        // the next read.
        get => m_sprite ??= m_spriteName != "" ? m_atlas?.Find(m_spriteName) : m_atlas?.Sprites.FirstOrDefault();
        set
        {
            // Null keeps the name of the sprite found last, which is then searched again; if none
            // was found, the name becomes empty and the atlas's first sprite is used.
            m_spriteName = (value ?? m_sprite)?.Name ?? "";
            m_sprite = value;
            UpdateMaterial();
        }
    }

    /// <summary>The picture under the sprite. When null, the sprite is shown alone.</summary>
    public Texture? Texture
    {
        get => m_texture;
        set
        {
            m_texture = value;
            UpdateMaterial();
        }
    }

    public SceneObject? SpriteLink
    {
        get => m_spriteLink;
        set
        {
            m_spriteLink = value;
            UpdateMaterial();
        }
    }

    protected override void Made()
    {
        m_spriteRenderer = Object.GetOrAdd<Picture>();
        if (m_spriteRenderer.Material?.Shader != ShaderName) m_spriteRenderer.Material = new(ShaderName);
        UpdateMaterial();
    }

    protected override void Gone() => m_spriteRenderer!.Material = null;

    void UpdateMaterial()
    {
        if (m_spriteRenderer is not { Material: { } material } renderer) return;
        material.Set("_NormalAtlas", m_texture == null ? 1 : 0);
        if (m_texture != null) renderer.Part = new(m_texture) { Name = SpriteObjectName };
        if (m_atlas?.Texture is { } atlas && SpriteData is { } sprite)
        {
            material.Set("_DecalTex", atlas);
            // Turns a distance from the top into one from the bottom: in an atlas 256 high, a
            // sprite with Y 10 and height 40 starts at 206.
            float spriteBottom = atlas.Height - sprite.Y - sprite.Height;
            var spriteInAtlas = new Vector4(sprite.X / atlas.Width, spriteBottom / atlas.Height,
                sprite.Width / atlas.Width, sprite.Height / atlas.Height);
            material.Set("_DecalCell", spriteInAtlas);
            var baseTexture = m_texture ?? atlas;
            Vector2 halfSize = new(sprite.Width / 2, sprite.Height / 2);
            // The centre is measured from the middle of the base picture, using the right and
            // bottom paddings: width 200, padding 20 and sprite width 60 give 100 - 20 - 30 = 50.
            float centreX = baseTexture.Width / 2f - sprite.Pad.Right - halfSize.X;
            float centreY = -(baseTexture.Height / 2f - sprite.Pad.Bottom - halfSize.Y);
            material.Set("_DecalPos", new Vector4(centreX, centreY, halfSize.X, halfSize.Y));
            if (m_spriteLink.IsLive())
            {
                // The offset is scaled like this object, so that the link stays on the sprite when
                // the figure is resized.
                var offset = new Vector3(centreX * Object.Scale.X, centreY * Object.Scale.Y, 0);
                m_spriteLink.Position = Object.Position + offset;
            }
            if (m_texture == null)
            {
                var pixels = new Area(sprite.X, spriteBottom, sprite.Width, sprite.Height);
                renderer.Part = new(atlas, pixels, Pivot: new(0.5f), SpriteObjectName);
            }
        }
        renderer.FitToTexture();
    }
}
