namespace Quorel.Rules;

/// <summary>
/// The types of missions in each table: what they count, from type 1 on, and the type that asks for all other missions
/// of the table.
/// </summary>
public static class MissionTypes
{
    public static readonly Dictionary<string, (Deed?[] Deeds, int WholeListMissionType)> All = new()
    {
        ["m_task_daily"] = ([Deed.Lessons, Deed.Shows, Deed.Shifts], WholeListMissionType: 255),
        ["m_task_weekly"] = ([Deed.Days, Deed.Lessons, Deed.Shows, Deed.Shifts], WholeListMissionType: 255),
        ["m_task_limited"] = ([null, Deed.Lessons, Deed.Shows, Deed.Shifts, Deed.Flowers], WholeListMissionType: 255),
        ["m_task_rookie"] = ([Deed.Shows, Deed.FriendsAsked, Deed.FriendDraws, Deed.Lessons, Deed.Rank, Deed.Episodes,
            Deed.CardLevel, Deed.PlaysWatched, null, null, Deed.TransferCode], WholeListMissionType: 10),
    };
}
