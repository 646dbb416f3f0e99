namespace Quorel.Features.Work;

/// <summary>
/// The places where the player can send actors to work, the actors who can work, and which pairs have worked where.
/// </summary>
public sealed class ArbeitUnitSelData
{
    /// <summary>The beginning of the icon names of places. The place's number follows, as in "Sc_Place1".</summary>
    public const string PlaceIcon = "Sc_Place";

    const string Folder = "Prefab/UI/ArbeitUnitSel/", Dialog = Folder + "DialogContW_";
    public const string PathMain = Folder + "ArbeitUnitSel", PathSpotItem = Folder + "ArbeitUnitSel_SpotList_Item",
        PathTalkCompItem = Dialog + "TalkComp_Item", PathTalkCompScroll = Dialog + "TalkComp_Scroll",
        PathTalkCompFilterBtn = Dialog + "FilterBtn_ChrName";

    /// <summary>The files that the page needs for every player.</summary>
    public static readonly string[] Paths = [PathMain, PathSpotItem, AppSceneArbeit.Path.AssetTalkMaster,
        PathTalkCompItem, PathTalkCompScroll, PathTalkCompFilterBtn];

    /// <param name="clearFlg">Whether a pair has worked at the place before.</param>
    /// <param name="enableTime">The time until which the place rests.</param>
    /// <param name="itemList">What may be found at the place beside the coins.</param>
    public sealed record SpotData(int areaId, int spotId, string spotName,
        bool clearFlg, DateTime enableTime, ItemEventInfoObject[] itemList);

    readonly ArbeitTalkMasterDataAsset m_relationList;
    readonly List<SpotData> m_spots;

    /// <summary>The texts about today's extra coins and finds.</summary>
    public IReadOnlyList<string> CampaignList { get; }

    public ArbeitUnitSelData(Tag tagName)
    {
        m_relationList = AppResourceManager.Load<ArbeitTalkMasterDataAsset>(
            AppSceneArbeit.Path.AssetTalkMaster, tagName) ?? new();
        m_spots = [.. from userSpot in SysUser.User.u_workspot ?? []
                      let place = FindPlace(userSpot)
                      where place != null
                      select new SpotData(userSpot.workarea_id, userSpot.workspot_id,
                          ((FixedStringAppStringD_ArbeitSpot.ID)place.workspot_name_id).Text(),
                          clearFlg: userSpot.new_flag < 1, EndOfRest(userSpot), GetPossibleItems(place))];
        CampaignList = [.. SysMaster.GetCampaignInfoArbeit().Where(static row => row.campaign_detail_name_id != null)
            .Select(static row => ((FixedStringAppStringArbeitUnitSel.ID)row.campaign_detail_name_id!).Text())];
    }

    public List<SpotData> GetSpotList(int areaId) => m_spots.FindAll(spot => spot.areaId == areaId);
    public int SpotCount(int areaId) => m_spots.Count(spot => spot.areaId == areaId);
    public SpotData? GetSpotDataFromIdx(int areaId, int idx) => GetSpotList(areaId).ElementAtOrDefault(idx);

    public static MWorkspotObject? FindPlace(UWorkspotObject userSpot) =>
        Array.Find(SysMaster.Instance.m_workspot ?? [],
            row => (row.workarea_id, row.workspot_id) == (userSpot.workarea_id, userSpot.workspot_id));

    /// <summary>The time until which a place rests, which is now for a place that has never rested.</summary>
    public static DateTime EndOfRest(UWorkspotObject? userSpot) =>
        userSpot?.limited_date is { Length: > 1 } date ? SysRequest.StringToDate(date) : AppUser.Date;

    /// <summary>What may be found at a place, without the coins, which are paid everywhere.</summary>
    public static ItemEventInfoObject[] GetPossibleItems(MWorkspotObject place) =>
        [.. (place.random_reward_item?.item_event_info ?? [])
            .Where(static item => item.type != (int)Sys.ItemType.Coin)];

    /// <summary>The text about the relation of two actors; empty if there is none.</summary>
    public string GetRelationText(int firstCharaId, int secondCharaId) =>
        m_relationList.Find(firstCharaId, secondCharaId)?.relation ?? "";

    /// <summary>Whether two actors have worked together at a place. False if an id is 0, for an empty slot.</summary>
    public static bool IsClearPair(int areaId, int spotId, int firstCharaId, int secondCharaId)
    {
        if (firstCharaId < 1 || secondCharaId < 1) return false;
        long firstBit = 1L << (firstCharaId - 1) % 64, secondBit = 1L << (secondCharaId - 1) % 64;
        long pairMask = firstBit | secondBit;
        return Array.Exists(SysUser.User.u_workspot_chara ?? [],
            row => (row.workarea_id, row.workspot_id) == (areaId, spotId)
                && (row.workspot_chara_bit & pairMask) == pairMask);
    }

    /// <summary>All actors who can work, ordered by their ids.</summary>
    public static List<MCharaObject> AllActors =>
        [.. (SysMaster.Instance.m_chara ?? []).Where(static row => row.chara_type == (int)Sys.CharaType.Main)
            .OrderBy(static row => row.chara_id)];

    /// <summary>The actors who can work and whom the player has.</summary>
    public static List<MCharaObject> ActorsOfPlayer =>
        [.. (SysUser.User.u_chara ?? []).Select(static row => SysMaster.GetCharaObject(row.chara_id))
            .OfType<MCharaObject>().Where(static row => row.chara_type == (int)Sys.CharaType.Main)];

    [ForPatches] public static List<MCharaObject> GetMasterTypeMain() => AllActors;
    [ForPatches] public static List<MCharaObject> GetUserTypeMain() => ActorsOfPlayer;

    public static IEnumerable<string> GetPathItemIcons() =>
        (SysUser.User.u_workspot ?? []).Select(FindPlace).OfType<MWorkspotObject>().SelectMany(GetPossibleItems)
            .Select(static item => SysPath.GetIcon(item.type, item.option_id)).Distinct();
    public static IEnumerable<string> GetPathTalkCompIcons() =>
        ActorsOfPlayer.Select(static chara => GetTalkCompIconPath(chara.chara_id));
    public static string GetTalkCompIconPath(int charaId) => SysPath.GetCardIcon(charaId, variationID: 1);
}
