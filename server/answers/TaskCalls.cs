namespace Quorel.Server.Answers;

/// <summary>Answers the calls that collect rewards for missions. The rewards go to the present box.</summary>
static class TaskCalls
{
    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.TaskDaily, static (visit, request) => new Api.Task.Daily.Response.Main
        {
            task_daily_achievement = visit.PayMissions(MissionList.Daily, (request.task_daily_id_list ?? []).Contains)
        });
        calls.Handle(Calls.TaskWeekly, static (visit, request) => new Api.Task.Weekly.Response.Main
        {
            task_weekly_achievement = visit.PayMissions(MissionList.Weekly,
                (request.task_weekly_id_list ?? []).Contains)
        });
        calls.Handle(Calls.TaskLimited, static (visit, request) => new Api.Task.Limited.Response.Main
        {
            task_limited_achievement = visit.PayMissions(MissionList.Limited,
                (request.task_limited_id_list ?? []).Contains)
        });
        // The call pays every finished mission of the beginners' board, and the whole board of nine as soon as it is
        // complete.
        calls.Handle(Calls.TaskRookie, static visit => new Api.Task.Rookie.Response.Main
        {
            task_rookie_achievement = visit.PayMissions(MissionList.Newcomer,
                isWanted: static id => id != MissionList.AllNewcomerMissionsId),
            task_rookie_all_achievement = visit.PayMissions(MissionList.Newcomer,
                isWanted: static id => id == MissionList.AllNewcomerMissionsId, textSource: "first_nine_all")
        });
    }
}
