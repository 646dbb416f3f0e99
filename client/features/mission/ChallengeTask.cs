namespace Quorel.Features.Mission;

/// <summary>A mission and how far the player is with it; all kinds are alike here.</summary>
/// <param name="MaxCount">The count that finishes the mission.</param>
/// <param name="Link">The number of the screen where the mission is done.</param>
public sealed record ChallengeTask(ChallengeType Kind, int Id, int? TextId, int Type, int? MaxCount, long? Link,
    ItemEventInfoRootObject? Reward, int Count, bool IsClear, bool IsReceived)
{
    const int AllTasksType = (int)AppSceneChallenge.DailyType.Clear,
        LoginType = (int)AppSceneChallenge.WeeklyType.Login;

    /// <summary>The count that finishes a weekly mission without a number of its own, which counts days.</summary>
    const int MaxWeekDay = 7;

    /// <summary>The play in which the mission is done; 0 when any will do.</summary>
    public int ProgramId { get; init; }

    public bool HasWaitingReward => IsClear && !IsReceived;
    public ItemEventInfoObject[] Rewards => Reward?.item_event_info ?? [];
    public string Text => SysString.Fill(SysString.GetD_Challenge(TextId ?? 0), MaxCount);

    /// <summary>The screen on which the mission is done; null when there is no particular one.</summary>
    public ScreenType? TargetScreen
    {
        get
        {
            bool countsMissions = Type == AllTasksType;
            bool countsLogins = Kind == ChallengeType.Weekly && Type == LoginType;
            return !countsMissions && !countsLogins && Link is { } link && AppScreen.IsScreen((ulong)link)
                ? AppScreen.GetScreen((ulong)link)
                : null;
        }
    }

    public static List<ChallengeTask> All(ChallengeType challengeType)
    {
        var master = SysMaster.Instance;
        List<ChallengeTask> tasks = challengeType switch
        {
            ChallengeType.Daily => [.. from row in master.m_task_daily ?? []
                let progress = SysUser.GetTaskDailyObject(row.task_daily_id)
                select new ChallengeTask(challengeType, row.task_daily_id, row.task_explanation_id, row.task_type,
                    row.max_clear_count, row.transition_link, row.reward,
                    progress?.clear_count ?? 0, progress?.clear_flag == 1, progress?.receipt_flag == 1)],
            ChallengeType.Weekly => [.. from row in master.m_task_weekly ?? []
                let progress = SysUser.GetTaskWeeklyObject(row.task_weekly_id)
                select new ChallengeTask(challengeType, row.task_weekly_id, row.task_explanation_id, row.task_type,
                    row.max_clear_count ?? MaxWeekDay, row.transition_link, row.reward,
                    progress?.clear_count ?? 0, progress?.clear_flag == 1, progress?.receipt_flag == 1)],
            ChallengeType.Limited => [.. from row in SysMaster.LimitedTasks
                let progress = SysUser.GetTaskLimitedObject(row.task_limited_id)
                select new ChallengeTask(challengeType, row.task_limited_id, row.task_explanation_id, row.task_type,
                    row.max_clear_count, row.transition_link, row.reward,
                    progress?.clear_count ?? 0, progress?.clear_flag == 1, progress?.receipt_flag == 1)
                    {
                        ProgramId = row.option_id
                    }],
            _ => [],
        };
        var countedTasks = tasks.FindAll(static task => task.Type != AllTasksType);
        int doneCount = countedTasks.Count(static task => task.IsClear);
        return [.. tasks.Select(task => task.Type == AllTasksType && challengeType != ChallengeType.Weekly
            ? task with { MaxCount = countedTasks.Count, Count = doneCount }
            : task)];
    }

    public static ChallengeTask? Find(ChallengeType kind, int id) => All(kind).Find(one => one.Id == id);
}
