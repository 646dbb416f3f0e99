namespace Quorel.Server.Answers;

/// <summary>Rewards for missions. They go to the presents.</summary>
static class TaskCalls
{
    const int WholeBoard = 10;

    public static void Add(CallTable calls)
    {
        calls.On(Calls.TaskDaily, (visit, request) =>
        {
            var done = (visit.User.u_task_daily ?? [])
                .Where(row => row is { clear_flag: 1, receipt_flag: 0 }
                    && request.task_daily_id_list!.Contains(row.task_daily_id)).ToList();
            foreach (var row in done) row.receipt_flag = 1;
            return new Api.Task.Daily.Response.Main
            {
                task_daily_achievement = visit.PayMissions("mission_daily",
                    done.Select(row =>
                        visit.House.Master.m_task_daily!
                            .First(task => task.task_daily_id == row.task_daily_id).reward!))
            };
        });
        calls.On(Calls.TaskWeekly, (visit, request) =>
        {
            var done = (visit.User.u_task_weekly ?? [])
                .Where(row => row is { clear_flag: 1, receipt_flag: 0 }
                    && request.task_weekly_id_list!.Contains(row.task_weekly_id)).ToList();
            foreach (var row in done) row.receipt_flag = 1;
            return new Api.Task.Weekly.Response.Main
            {
                task_weekly_achievement = visit.PayMissions("mission_weekly",
                    done.Select(row =>
                        visit.House.Master.m_task_weekly!
                            .First(task => task.task_weekly_id == row.task_weekly_id).reward!))
            };
        });
        calls.On(Calls.TaskLimited, (visit, request) =>
        {
            var done = (visit.User.u_task_limited ?? [])
                .Where(row => row is { clear_flag: 1, receipt_flag: 0 }
                    && request.task_limited_id_list!.Contains(row.task_limited_id)).ToList();
            foreach (var row in done) row.receipt_flag = 1;
            return new Api.Task.Limited.Response.Main
            {
                task_limited_achievement = visit.PayMissions("mission_limited",
                    done.Select(row =>
                        visit.House.Master.m_task_limited!
                            .First(task => task.task_limited_id == row.task_limited_id).reward!))
            };
        });
        calls.On(Calls.TaskRookie, Board);
    }

    /// <summary>Pays every finished panel, and the whole board once, in the visit that completes it.</summary>
    static Answer<Api.Task.Rookie.Response.Main> Board(Visit visit)
    {
        var done = (visit.User.u_task_rookie ?? []).Where(row => row is { clear_flag: 1, receipt_flag: 0 }).ToList();
        foreach (var row in done) row.receipt_flag = 1;
        ItemEventInfoRootObject? Pay(string from, Func<UTaskRookieObject, bool> which)
        {
            var rewards = done.Where(which).SelectMany(row =>
                visit.House.Master.m_task_rookie!.First(task => task.task_rookie_id == row.task_rookie_id).reward!
                    .item_event_info!).ToList();
            return rewards.Count == 0 ? null : visit.Give(rewards, visit.Label(from), asPresent: true);
        }
        return new Api.Task.Rookie.Response.Main
        {
            task_rookie_achievement = Pay("first_nine", row => row.task_rookie_id != WholeBoard),
            task_rookie_all_achievement = Pay("first_nine_all", row => row.task_rookie_id == WholeBoard)
        };
    }
}
