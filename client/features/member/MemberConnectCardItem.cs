namespace Quorel.Features.Member;

/// <summary>One of the six favourites, at its place in the row.</summary>
public sealed class MemberConnectCardItem : Component
{
    [Authored] Picture m_texture = null!;

    public float Width => m_texture.Width;
    public float Height => m_texture.Height;

    /// <param name="cardNo">The number of the player's card; null for an empty place, where nothing shows.</param>
    public void SetTexture(long? cardNo, Tag tagName)
    {
        m_texture.Texture = AppResourceManager.Load<Texture>(PathOf(cardNo), tagName);
        m_texture.Object.Active = SysUser.GetCardObject(cardNo ?? UICard.NoNumber) != null;
    }

    /// <param name="slot">The place in the line-up, from 0.</param>
    /// <param name="perLine">The number of cards that stand side by side.</param>
    public void SetPositionX(int slot, int perLine)
    {
        int column = slot % perLine;
        int line = slot / perLine;
        int lineCount = MemberConnectCardMain.CardCount / perLine;
        float columnFromMiddle = column - (perLine - 1) / 2f;
        float lineFromMiddle = (lineCount - 1) / 2f - line;
        Object.Position = new(columnFromMiddle * Width, lineFromMiddle * Height, 0);
    }

    public static string PathOf(long? cardNo) =>
        SysPath.GetCard04(SysUser.GetCardObject(cardNo ?? UICard.NoNumber)?.card_id ?? 0);
}
