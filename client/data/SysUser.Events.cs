namespace Quorel.Data;

// Points, capsule boxes and votes of events.
public static partial class SysUser
{
    const int MinDraws = 2, MaxDraws = 10;

    /// <summary>The capsule boxes that must be empty before the others open.</summary>
    const int BoxCount = 3;

    static UEventObject? PointsOf(int event_id) => FindInOrder(User.u_event, event_id, static row => row.event_id);

    public static long GetEventPoint(int event_id) => PointsOf(event_id)?.event_point ?? 0;
    public static long GetRemainingEventPoint(int event_id) => PointsOf(event_id)?.remaining_event_point ?? 0;

    /// <summary>Returns a play's event. All encores share one play, which belongs to the chosen encore.</summary>
    public static MEventObject? EventOf(int program_id) =>
        SysMaster.GetEventObject(program_id) is { } eventRow && Sys.IsRevivalEvent(eventRow.event_type)
            ? SysMaster.GetEventObjectPassEventId(User.u_event_revival_select?.event_id ?? 0)
            : SysMaster.GetEventObject(program_id);

    /// <summary>Returns an event's reward as this player would get it now.</summary>
    /// <param name="earlierEpisodes">The number of the event's episodes that the player gets before this
    /// reward.</param>
    public static ItemEventInfoObject? GetActualReward(
        ItemEventInfoObject? reward, MEventObject? eventRow, int earlierEpisodes = 0)
    {
        if (reward == null) return null;
        if (reward.type == (int)Sys.ItemType.EventStory)
            reward = new() { type = reward.type, num = reward.num, option_id = eventRow?.event_story_id };
        return OwnedRewards.ReplaceIfOwned(reward, User, Master, earlierEpisodes);
    }

    public static long GetPetitEventPoint() =>
        SysMaster.GetPetitEventObject() is { } petit ? GetEventObject(petit.event_id)?.event_point ?? 0 : 0;
    public static long GetVoteEventPoint(int event_id) =>
        FindInOrder(User.u_cheer_point, event_id, static row => row.event_id)?.cheer_point ?? 0;

    /// <summary>
    /// Returns the set of capsules in a box now: the second one, once the first sets of all boxes are empty.
    /// </summary>
    public static Sys.PebbponType GetEventPebbponType(int eventId, Sys.PebbponBox pebbponBox)
    {
        if (pebbponBox is < Sys.PebbponBox.Red or > Sys.PebbponBox.Yellow) return Sys.PebbponType.None;
        bool areFirstSetsEmpty = BoxCompleteCheck(eventId, Sys.PebbponType.BoxA)
            && BoxCompleteCheck(eventId, Sys.PebbponType.BoxB) && BoxCompleteCheck(eventId, Sys.PebbponType.BoxC);
        return (Sys.PebbponType)((int)pebbponBox + (areFirstSetsEmpty ? BoxCount : 0));
    }

    public static bool BoxCompleteCheck(int eventId, Sys.PebbponType pebbponType)
    {
        var rows = (User.u_event_pebbpon ?? [])
            .Where(row => row.event_id == eventId && row.pebbpon_type == (int)pebbponType).ToList();
        return rows.Count > 0 && rows.TrueForAll(static row => row.complete_flag != 0);
    }

    public static List<UEventPebbponObject>? GetEventPebbponObjectList(int eventId, Sys.PebbponBox pebbponBox)
    {
        int type = (int)GetEventPebbponType(eventId, pebbponBox);
        return User.u_event_pebbpon is { Length: > 0 } rows
            ? [.. rows.Where(row => row.event_id == eventId && row.pebbpon_type == type)]
            : null;
    }

    public static List<UEventPebbponSheetObject>? GetEventPebbponSheetObjectList(int eventId, Sys.PebbponBox pebbponBox)
    {
        int type = (int)GetEventPebbponType(eventId, pebbponBox);
        return User.u_event_pebbpon_sheet is { Length: > 0 } rows
            ? [.. rows.Where(row => row.event_id == eventId && row.pebbpon_type == type)]
            : null;
    }

    /// <summary>Returns how many capsules the player has drawn since the box was last filled.</summary>
    public static int GetMaxGachaCount(int eventId, Sys.PebbponBox pebbponBox) =>
        GetEventPebbponSheetObjectList(eventId, pebbponBox)?.Sum(static row => row.count) ?? 0;

    /// <summary>Returns how many capsules are left in the box.</summary>
    public static int GetPlayGachaCount(int eventId, Sys.PebbponBox pebbponBox) =>
        SysMaster.GetMaxGachaCount(eventId, pebbponBox) - GetMaxGachaCount(eventId, pebbponBox);

    /// <summary>Returns the price of as many draws at once as points and capsules allow.</summary>
    public static int GetConsumePt(int eventId, int pricePerDraw, Sys.PebbponBox pebbponBox)
    {
        if (pricePerDraw == 0) return 0;
        long affordableDraws = GetRemainingEventPoint(eventId) / pricePerDraw;
        long capsulesLeft = GetPlayGachaCount(eventId, pebbponBox);
        long possibleDraws = Math.Min(affordableDraws, capsulesLeft);
        return pricePerDraw * (int)Math.Clamp(possibleDraws, MinDraws, MaxDraws);
    }

    /// <summary>Returns the price of one draw or of many. Each refill of a box may raise it.</summary>
    public static long GetEventPebbponConsumePoint(MEventPebbponObject masterObj, List<UEventPebbponObject>? userObj,
        int eventId, Sys.PebbponBox pebbponBox, bool isSingleDraw)
    {
        int pricePerDraw = masterObj.consume_once;
        if (userObj is [var boxRow, ..] && masterObj.loop_flag == 1 && boxRow.loop_count > 1)
        {
            int refillCount = boxRow.loop_count - 1;
            pricePerDraw += refillCount * masterObj.add_point;
        }
        return isSingleDraw
            ? Math.Min(pricePerDraw, Sys.PebbponOnceConsumeLimitPoint)
            : Math.Min(GetConsumePt(eventId, pricePerDraw, pebbponBox), Sys.PebbponMultiConsumeLimitPoint);
    }

    public static List<UEventCheerPlaceObject> GetEventVoteCharaList(int eventId) =>
        [.. (User.u_event_cheer_place ?? []).Where(row => row.event_id == eventId)];
    public static UEventCheerPlaceObject? GetEventVoteChara(int eventId, int charaId) =>
        GetEventVoteCharaList(eventId).Find(row => row.chara_id == charaId);

    /// <summary>Returns the character to whom the player gave most votes.</summary>
    public static MEventCheerPlaceObject? GetEventVoteFavorite(int eventId) =>
        GetEventVoteCharaList(eventId) is { Count: > 0 } votes
            ? SysMaster.GetEventVoteChara(eventId, getEventCheerFavorite(votes).chara_id)
            : null;

    /// <summary>Returns the row with most votes. Of equal rows, the one that reached its votes first.</summary>
    public static UEventCheerPlaceObject getEventCheerFavorite(List<UEventCheerPlaceObject> charas) =>
        charas.Aggregate(static (best, row) => row.cheer_point > best.cheer_point
            || (row.cheer_point == best.cheer_point
                && SysRequest.StringToDate(row.up_date!) <= SysRequest.StringToDate(best.up_date!))
            ? row
            : best);

    public static List<UOriginalEventPointRewardObject> GetOriginalEventRewardList(int original_event_id) =>
        [.. (User.u_original_event_point_reward ?? []).Where(row => row.original_event_id == original_event_id)];

    public static List<UEventOutingSpotObject> GetEventOutingSpotList(int event_id) =>
        [.. (User.u_event_outing_spot ?? []).Where(row => row.event_id == event_id)];
}
