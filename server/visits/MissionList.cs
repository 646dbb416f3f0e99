namespace Quorel.Server.Visits;

/// <summary>A mission of any list.</summary>
/// <param name="RequiredCount">The count that finishes the mission; null for once.</param>
/// <param name="Program">The play in which the mission is done; 0 when any play will do.</param>
public sealed record Mission(int Id, int Type, int? RequiredCount, ItemEventInfoRootObject Reward, int Program = 0);

/// <summary>
/// What sets one list of missions apart from the others. Their common rules stand in Visit.Missions.cs.
/// </summary>
public abstract class MissionList
{
    public delegate ref TValue FieldReference<TRecord, TValue>(TRecord record);

    /// <summary>The newcomer's mission that is done when the other nine are.</summary>
    public const int AllNewcomerMissionsId = 10;

    public static readonly MissionList Daily = new ListOf<UTaskDailyObject>(static user => ref user.u_task_daily)
    {
        Table = "m_task_daily", TextSource = "mission_daily",
        Missions = static master => master.m_task_daily!.Select(static task =>
            new Mission(task.task_daily_id, task.task_type, task.max_clear_count, task.reward!)),
        AnnouncementField = static news => ref news.last_get_task_daily_id,
    };

    public static readonly MissionList Weekly = new ListOf<UTaskWeeklyObject>(static user => ref user.u_task_weekly)
    {
        Table = "m_task_weekly", TextSource = "mission_weekly",
        Missions = static master => master.m_task_weekly!.Select(static task =>
            new Mission(task.task_weekly_id, task.task_type, task.max_clear_count, task.reward!)),
        AnnouncementField = static news => ref news.last_get_task_weekly_id,
    };

    public static readonly MissionList Limited = new ListOf<UTaskLimitedObject>(static user => ref user.u_task_limited)
    {
        Table = "m_task_limited", TextSource = "mission_limited",
        Missions = static master => master.m_task_limited!.Select(static task =>
            new Mission(task.task_limited_id, task.task_type, task.max_clear_count, task.reward!, task.option_id)),
        AnnouncementField = static news => ref news.last_get_task_limited_id,
    };

    /// <summary>The beginners' board: nine missions, and one for the whole board.</summary>
    public static readonly MissionList Newcomer = new ListOf<UTaskRookieObject>(static user => ref user.u_task_rookie)
    {
        Table = "m_task_rookie", TextSource = "first_nine",
        Missions = static master => master.m_task_rookie!.Select(static task =>
            new Mission(task.task_rookie_id, task.task_rookie_type, task.max_clear_count, task.reward!)),
        AnnouncementField = static news => ref news.last_get_task_rookie_id,
    };

    public static readonly MissionList[] All = [Daily, Weekly, Limited, Newcomer];

    /// <summary>The name of the list's table, as in the calendar.</summary>
    public required string Table { get; init; }

    /// <summary>The source under which the table of labels has the texts for rewards of this list.</summary>
    public required string TextSource { get; init; }

    /// <summary>All missions of the list, also those that aren't available now.</summary>
    public required Func<MasterObject, IEnumerable<Mission>> Missions { get; init; }

    public Deed?[] Deeds => MissionTypes.All[Table].Deeds;
    public int WholeListMissionType => MissionTypes.All[Table].WholeListMissionType;

    /// <summary>The field that announces the last mission that was done.</summary>
    public required FieldReference<UMypageAnnounceObject, int?> AnnouncementField { get; init; }

    /// <summary>The player's progress. Missions that the player hasn't begun may be missing.</summary>
    public abstract IReadOnlyList<IMission> ProgressOf(UserObject user);
    public abstract IMission ProgressOf(UserObject user, int id);
    public abstract void Remove(UserObject user, Func<int, bool> isRemoved);

    sealed class ListOf<TRow>(FieldReference<UserObject, TRow[]?> rows) : MissionList
        where TRow : class, IMission, new()
    {
        public override IReadOnlyList<IMission> ProgressOf(UserObject user) => rows(user) ?? [];
        public override IMission ProgressOf(UserObject user, int id) =>
            Rows.GetOrAdd(ref rows(user), row => row.Id == id, () => new() { Id = id });
        public override void Remove(UserObject user, Func<int, bool> isRemoved) =>
            Rows.Remove(ref rows(user), row => isRemoved(row.Id));
    }
}
