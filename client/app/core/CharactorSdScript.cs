namespace Quorel.Core;

/// <summary>
/// The parts of a small figure. They lie in the same places on every actor's sheet, so with another sheet the figure is
/// another actor.
/// </summary>
public sealed class CharactorSdScript : Component
{
    [Authored]
    public SceneObject? ctrlAngleObj, ctrlTopObj, ctrlActObj, linkEmoObj, linkEff01Obj, linkEff02Obj,
        ctrlPelvis;
    [Authored] public Animator? ChrSdAnimator, ctrlAngleAnimator, ctrlTopAnimator, ctrlActAnimator, ctrlFaceAnimator;

    List<Sprite> m_spriteRenderers = [];
    Texture? m_texture;

    public void SetTexture(Texture? texture)
    {
        m_texture = texture;
        if (texture == null || m_spriteRenderers.Find(static sprite => sprite.Atlas != null)?.Atlas is not { } oldAtlas)
            return;
        var sheet = new Atlas(texture, oldAtlas.PixelsPerUnit, oldAtlas.Sprites);
        foreach (var sprite in m_spriteRenderers) sprite.Atlas = sheet;
    }

    /// <summary>Returns the figure's sheet, or null before <see cref="SetTexture"/>.</summary>
    public Texture? GetTexture() => m_texture;

    /// <summary>
    /// Finds the figure's sprites, and gives them the texture that may have been set while the figure was inactive.
    /// </summary>
    protected override void Made()
    {
        m_spriteRenderers = ctrlAngleObj?.FindAll<Sprite>() ?? [];
        SetTexture(m_texture);
    }
}
