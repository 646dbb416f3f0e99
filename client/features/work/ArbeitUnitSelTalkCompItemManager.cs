namespace Quorel.Features.Work;

/// <summary>Lists the actors with whom an actor can work, and counts the talks that the player has heard.</summary>
public sealed class ArbeitUnitSelTalkCompItemManager(CommonCamScrollView list)
{
    List<ArbeitUnitSelData.SpotData> m_spots = [];

    /// <summary>The number of talks that the player has heard, and of all talks: "12/1140".</summary>
    public string CompAllNum { get; private set; } = "";

    /// <summary>The same for the talks of the chosen actor.</summary>
    public string CompCharaNum { get; private set; } = "";

    public void Change(int areaId, int charaId, bool ascend)
    {
        m_spots = ArbeitUnitSelDataManager.Instance!.Data.GetSpotList(areaId);
        var ownCharas = ArbeitUnitSelData.GetUserTypeMain();
        int charaCount = ArbeitUnitSelData.GetMasterTypeMain().Count,
            placeCount = ArbeitDataSpot.Places(areaId).Count();
        CompCharaNum = $"{ownCharas.Sum(chara => CountHeard(charaId, chara))}/{placeCount * (charaCount - 1)}";
        CompAllNum = $"{ownCharas.Sum(one => ownCharas.Where(other => other.chara_id > one.chara_id)
            .Sum(other => CountHeard(one.chara_id, other))):#,0}/{placeCount * charaCount * (charaCount - 1) / 2:#,0}";
        var partners = ownCharas.Where(chara => chara.chara_id != charaId).Select(static chara => chara.chara_id);
        list.OnStart(ArbeitUnitSelData.PathTalkCompItem, [.. ascend ? partners : partners.Reverse()],
            AppSceneArbeitUnitSel.TagName);
    }

    int CountHeard(int charaId, MCharaObject partner) =>
        charaId == partner.chara_id
            ? 0
            : m_spots.Count(spot => ArbeitUnitSelData.IsClearPair(spot.areaId, spot.spotId, charaId, partner.chara_id));
}
