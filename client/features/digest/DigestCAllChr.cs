namespace Quorel.Features.Digest;

/// <summary>
/// The large pictures of the whole cast at the end of a show. The heads are drawn once more in front, so that no
/// neighbour hides a face.
/// </summary>
public sealed class DigestCAllChr : Component
{
    /// <summary>
    /// The area of the head in a card's picture, as shares of the picture, from its lower left corner.
    /// </summary>
    public static readonly Area HeadArea = new(0.34f, 0.6f, 0.32f, 0.4f);
    [Authored] Picture[] m_large = [], m_head = [];

    public void OnAwake(int[] cardIds)
    {
        for (int i = 0; i < m_large.Length; i++)
        {
            var picture = AppResourceManager.Load<Texture>(SysPath.GetCard20(cardIds[i]), AppSceneDigestMain.TagName);
            m_large[i].Texture = picture;
            if (picture == null) continue;
            var headArea = new Area(HeadArea.X * picture.Width, HeadArea.Y * picture.Height,
                HeadArea.Width * picture.Width, HeadArea.Height * picture.Height);
            m_head[i].Part = new(picture, headArea, new(0.5f));
        }
    }
}
