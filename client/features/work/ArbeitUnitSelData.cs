using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Quorel.Features.Work;

/// <summary>The places of an area that the player knows, who can work there, and which pairs have done so.</summary>
public sealed class ArbeitUnitSelData
{
    /// <summary>The icon of a place: "Sc_Place1".</summary>
    public const string PlaceIcon = "Sc_Place";

    /// <param name="IsNew">Nobody has worked there yet.</param>
    /// <param name="EnableTime">Until then it rests.</param>
    /// <param name="Finds">What may be found there beside the coins.</param>
    public sealed record SpotData(int AreaId, int SpotId, string SpotName, bool IsNew, DateTime EnableTime, ItemEventInfoObject[] Finds);

    readonly ArbeitTalkMasterDataAsset m_pairs;

    public IReadOnlyList<SpotData> Spots { get; }
    public IReadOnlyList<string> Campaigns { get; }

    public ArbeitUnitSelData(int areaId, string tagName)
    {
        m_pairs = AppResourceManager.Load<ArbeitTalkMasterDataAsset>(ArbeitTalkMasterDataAsset.AssetPath, tagName) ?? new();
        Spots = [.. from own in SysUser.User.u_workspot ?? []
                    where own.workarea_id == areaId
                    let place = Place(own)
                    where place != null
                    select new SpotData(areaId, own.workspot_id, WorkText.NameOfPlace(place.workspot_name_id), own.new_flag > 0, EndOfRest(own), FindsOf(place))];
        Campaigns = [.. SysMaster.GetCampaignInfoArbeit().Where(static row => row.campaign_detail_name_id != null)
            .Select(static row => WorkText.Of((FixedStringAppStringArbeitUnitSel.ID)row.campaign_detail_name_id!))];
    }

    public static MWorkspotObject? Place(UWorkspotObject own) =>
        Array.Find(SysMaster.Instance.m_workspot ?? [], row => (row.workarea_id, row.workspot_id) == (own.workarea_id, own.workspot_id));

    /// <summary>A place that never rested is ready now.</summary>
    public static DateTime EndOfRest(UWorkspotObject? own) => own?.limited_date is { Length: > 1 } date ? SysRequest.StringToDate(date) : AppUser.Date;

    /// <summary>Coins are paid everywhere.</summary>
    public static ItemEventInfoObject[] FindsOf(MWorkspotObject place) =>
        [.. (place.random_reward_item?.item_event_info ?? []).Where(static thing => thing.type != (int)Sys.ItemType.Coin)];

    /// <summary>How the two get on.</summary>
    public string GetRelationText(int one, int other) => m_pairs.Find(one, other)?.relation ?? "";

    /// <summary>The two have worked there together. Nobody, whose number is 0, never has.</summary>
    public static bool IsClearPair(int areaId, int spotId, int one, int other)
    {
        if (one < 1 || other < 1) return false;
        long both = 1L << (one - 1) % 64 | 1L << (other - 1) % 64;
        return Array.Exists(SysUser.User.u_workspot_chara ?? [], row => (row.workarea_id, row.workspot_id) == (areaId, spotId) && (row.workspot_chara_bit & both) == both);
    }

    public static List<MCharaObject> GetMasterTypeMain() =>
        [.. (SysMaster.Instance.m_chara ?? []).Where(static row => row.chara_type == (int)Sys.CharaType.Main).OrderBy(static row => row.chara_id)];

    /// <summary>Those whom the player has.</summary>
    public static List<MCharaObject> GetUserTypeMain() =>
        [.. (SysUser.User.u_chara ?? []).Select(static row => SysMaster.GetCharaObject(row.chara_id)).OfType<MCharaObject>().Where(static row => row.chara_type == (int)Sys.CharaType.Main)];

    public static string GetTalkCompIconPath(int charaId) => SysPath.GetCardIcon(charaId, 1);
}
