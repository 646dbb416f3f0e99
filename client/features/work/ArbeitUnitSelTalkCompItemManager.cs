namespace Quorel.Features.Work;

/// <summary>Lists the actors with whom an actor can work, and counts the talks that the player has heard.</summary>
public sealed class ArbeitUnitSelTalkCompItemManager(CommonCamScrollView talkList)
{
    List<ArbeitUnitSelData.SpotData> m_spots = [];

    /// <summary>The number of talks that the player has heard, and of all talks: "12/1140".</summary>
    public string CompAllNum { get; private set; } = "";

    /// <summary>
    /// The number of the chosen actor's talks that the player has heard, and of all talks of this actor: "3/92".
    /// </summary>
    public string CompCharaNum { get; private set; } = "";

    public void Change(int areaId, int charaId, bool isAscending)
    {
        m_spots = ArbeitUnitSelDataManager.Instance!.Data.GetSpotList(areaId);
        var ownCharas = ArbeitUnitSelData.ActorsOfPlayer;
        int charaCount = ArbeitUnitSelData.AllActors.Count;
        int placeCount = ArbeitDataSpot.Places(areaId).Count();
        int heardTalksOfActor = ownCharas.Sum(partner => CountHeard(charaId, partner));
        int talksOfActor = placeCount * (charaCount - 1);
        CompCharaNum = $"{heardTalksOfActor}/{talksOfActor}";
        int heardCount = ownCharas.Sum(chara => ownCharas.Where(partner => partner.chara_id > chara.chara_id)
            .Sum(partner => CountHeard(chara.chara_id, partner)));
        int pairCount = charaCount * (charaCount - 1) / 2;
        int talkCount = placeCount * pairCount;
        CompAllNum = $"{heardCount:#,0}/{talkCount:#,0}";
        var partners = ownCharas.Where(chara => chara.chara_id != charaId).Select(static chara => chara.chara_id);
        talkList.OnStart(ArbeitUnitSelData.PathTalkCompItem,
            [.. isAscending ? partners : partners.Reverse()], AppSceneArbeitUnitSel.TagName);
    }

    int CountHeard(int charaId, MCharaObject partner)
    {
        int partnerId = partner.chara_id;
        if (partnerId == charaId) return 0;
        return m_spots.Count(spot => ArbeitUnitSelData.IsClearPair(spot.areaId, spot.spotId, charaId, partnerId));
    }
}
