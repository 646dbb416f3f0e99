namespace Quorel.Features.Digest;

/// <summary>The whole company, large, at the end.</summary>
public sealed class DigestCAllChr : Component
{
    [Authored] Picture[] m_large = [];

    public void OnAwake(int[] cards)
    {
        for (int i = 0; i < m_large.Length; i++)
            m_large[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetCard20(cards[i]),
                AppSceneDigestMain.TagName);
    }
}
