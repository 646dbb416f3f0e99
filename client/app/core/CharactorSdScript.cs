namespace Quorel.Core;

/// <summary>The parts of a small figure, whose pictures are all cut from one texture that can be exchanged.</summary>
public sealed class CharactorSdScript : Component
{
    [Authored] public SceneObject? ctrlAngleObj, ctrlTopObj, ctrlActObj, linkEmoObj, linkEff01Obj, linkEff02Obj, ctrlPelvis;
    [Authored] public Animator? ChrSdAnimator, ctrlAngleAnimator, ctrlTopAnimator, ctrlActAnimator, ctrlFaceAnimator;

    List<Picture> m_spriteRenderers = [];
    Texture? m_texture;

    /// <summary>Every part shows its cell of the new texture.</summary>
    public void SetTexture(Texture texture)
    {
        m_texture = texture;
        foreach (var picture in m_spriteRenderers)
            picture.Part = picture.Part is { } part ? part with { Texture = texture } : new(texture);
    }

    /// <summary>Null before <see cref="SetTexture"/>.</summary>
    public Texture? GetTexture() => m_texture;

    protected override void Made() => m_spriteRenderers = ctrlAngleObj?.All<Picture>() ?? [];
}
