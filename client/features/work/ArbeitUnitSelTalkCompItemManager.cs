namespace Quorel.Features.Work;

/// <summary>Lists whom an actor can work with, and counts the talks that were heard.</summary>
public sealed class ArbeitUnitSelTalkCompItemManager(CommonCamScrollView list)
{
    List<ArbeitUnitSelData.SpotData> m_spots = [];

    /// <summary>Heard talks of all: "12/1140".</summary>
    public string CompAllNum { get; private set; } = "";

    /// <summary>Those of the one actor.</summary>
    public string CompCharaNum { get; private set; } = "";

    public void Change(int areaId, int charaId, bool ascend)
    {
        m_spots = ArbeitUnitSelDataManager.Instance!.Data.GetSpotList(areaId);
        var own = ArbeitUnitSelData.GetUserTypeMain();
        int all = ArbeitUnitSelData.GetMasterTypeMain().Count, places = ArbeitDataSpot.Places(areaId).Count();
        CompCharaNum = $"{own.Sum(chara => Heard(charaId, chara))}/{places * (all - 1)}";
        CompAllNum = $"{own.Sum(one => own.Where(other => other.chara_id > one.chara_id)
            .Sum(other => Heard(one.chara_id, other))):#,0}/{places * all * (all - 1) / 2:#,0}";
        var partners = own.Where(chara => chara.chara_id != charaId).Select(static chara => chara.chara_id);
        list.OnStart(ArbeitUnitSelData.PathTalkCompItem, [.. ascend ? partners : partners.Reverse()],
            AppSceneArbeitUnitSel.TagName);
    }

    int Heard(int one, MCharaObject other) =>
        one == other.chara_id
            ? 0
            : m_spots.Count(spot => ArbeitUnitSelData.IsClearPair(spot.areaId, spot.spotId, one, other.chara_id));
}
