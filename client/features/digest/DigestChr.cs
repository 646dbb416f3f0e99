namespace Quorel.Features.Digest;

/// <summary>An actor's large picture on a cloth in the colours of the actor's troupe.</summary>
public sealed class DigestChr : Component
{
    [Authored] Picture m_imgChr = null!;
    [Authored] Sprite m_cloth = null!, m_edge = null!;
    [Authored] DigestChrName m_words = null!;

    /// <summary>
    /// The colours of the cloth behind the actor, and of its edge: for spring, summer, autumn and winter, and last for
    /// other troupes.
    /// </summary>
    [Authored] public Colour[] m_pale = [], m_deep = [];

    public void OnAwake(int card_id, string roleName, string? line)
    {
        var chara = SysMaster.GetCharaObjectFromCardID(card_id);
        var (clothColours, edgeColours) = (m_pale, m_deep); // of the cloth behind the actor
        int team = chara?.team_type ?? 0;
        bool isOfSeason = team is >= (int)Sys.TeamType.Spring and <= (int)Sys.TeamType.Winter;
        int indexForOtherTroupes = clothColours.Length - 1;
        int troupeIndex = isOfSeason ? team - (int)Sys.TeamType.Spring : indexForOtherTroupes;
        m_cloth.Tint = clothColours[troupeIndex];
        m_edge.Tint = edgeColours[troupeIndex];
        SetTexture(card_id);
        m_words.OnAwake(SysString.GetCharaFullName(chara?.chara_id ?? 0), roleName, line);
    }

    public void SetTexture(int card_id) =>
        m_imgChr.Texture = AppResourceManager.Load<Texture>(SysPath.GetCard20(card_id), AppSceneDigestMain.TagName);
}
