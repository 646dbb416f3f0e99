namespace Quorel.Features.Work;

/// <summary>The two actors who work, the left one first.</summary>
public sealed partial class ArbeitDataChara
{
    readonly int m_areaId;
    readonly Tag m_tagName;

    public int[] CardIds { get; }
    public int[] CharaIds { get; }

    public TalkData Talk { get; }

    public ArbeitDataChara(long[] cardNumbers, int areaId, Tag tagName)
    {
        m_areaId = areaId;
        m_tagName = tagName;
        CardIds = [.. cardNumbers.Select(static number => SysUser.GetCardObject(number)?.card_id ?? 0)];
        CharaIds = [.. CardIds.Select(static card => SysMaster.GetCardObject(card)?.chara_id ?? 0)];
        Talk = new(CharaIds,
            AppResourceManager.Load<ArbeitTalkMasterDataAsset>(AppSceneArbeit.Path.AssetTalkMaster, tagName)
                ?.Find(CharaIds[0], CharaIds[1]));
    }

    /// <summary>
    /// Chooses what the pair says at a place. If the pair has no talk for this place, the previous talk stays.
    /// </summary>
    public void Change(int spotId)
    {
        var placeTalks = AppResourceManager.Load<ArbeitSpotTalkDataAsset>(
            AppSceneArbeit.Path.GetTalkArea(m_areaId), m_tagName)?.talkList ?? [];
        if (Array.Find(placeTalks, place => place.spotId == spotId)?.dataList
            .FirstOrDefault(talk => talk.pairId == Talk.PairId) is { } talk)
            Talk.Set(talk);
    }

    public IEnumerable<string> DownloadPaths() =>
        CardIds.SelectMany(static (card, i) => (string[])[SysPath.GetSdChr(card), AppSceneArbeit.Path.GetSdChr(i + 1)]);
}
