namespace Quorel.Features.Digest;

/// <summary>The show's flyer, which comes down from above: a poster and the song's sleeve.</summary>
public sealed class DigestFlyer : Component
{
    [Authored] Picture m_frontPicture = null!, m_backPicture = null!;

    [Authored] Label m_name = null!;

    public void OnAwake(Texture? backPicture, Texture? frontPicture, string name)
    {
        m_backPicture.Texture = backPicture;
        m_frontPicture.Texture = frontPicture;
        m_name.Text = name;
    }
}
