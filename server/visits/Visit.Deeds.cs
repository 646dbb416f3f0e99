using System.Text.RegularExpressions;

namespace Quorel.Server.Visits;

/// <summary>Missions and titles: every call says here what the player did, and nothing else counts.</summary>
public sealed partial class Visit
{
    const int WholeList = 255, WholeBoard = 10;

    static Deed? Daily(int type) => type switch { 1 => Deed.Lessons, 2 => Deed.Shows, 3 => Deed.Shifts, _ => null };

    static Deed? Weekly(int type) => type switch { 1 => Deed.Days, 2 => Deed.Lessons, 3 => Deed.Shows, 4 => Deed.Shifts,
        _ => null };

    static Deed? Limited(int type) => type == 5 ? Deed.Flowers : type == 1 ? null : Weekly(type);

    static Deed? Rookie(int type) => type switch
    {
        1 => Deed.Shows, 2 => Deed.FriendsAsked, 3 => Deed.FriendDraws, 4 => Deed.Lessons, 5 => Deed.Rank,
        6 => Deed.Episodes,
        7 => Deed.CardLevel, 8 => Deed.Plays, 11 => Deed.TransferCode, _ => null,
    };

    /// <summary>Counts what the player did, <paramref name="program"/> for missions that belong to an event.</summary>
    public void Did(Deed deed, int times = 1, int program = 0) => Count(deed, count => count + times, program);

    /// <summary>Notes the highest that the player has reached.</summary>
    public void Reached(Deed deed, int value) => Count(deed, count => Math.Max(count, value), 0);

    public long Times(Deed deed) => Player.Notes.deeds?.FirstOrDefault(note => note.deed == (int)deed)?.count ?? 0;

    void Count(Deed deed, Func<long, long> step, int program)
    {
        var note = Rows.Get(ref Player.Notes.deeds, note => note.deed == (int)deed, () => new() { deed = (int)deed });
        note.count = step(note.count);

        var master = House.Master;
        foreach (var task in master.m_task_daily!.Where(task => Daily(task.task_type) == deed))
        {
            var row = Rows.Get(ref User.u_task_daily, row => row.task_daily_id == task.task_daily_id,
                () => new() { task_daily_id = task.task_daily_id });
            if (Step(ref row.clear_count, ref row.clear_flag, step, task.max_clear_count))
                Announce.last_get_task_daily_id = task.task_daily_id;
        }
        foreach (var task in master.m_task_weekly!.Where(task => Weekly(task.task_type) == deed))
        {
            var row = Rows.Get(ref User.u_task_weekly, row => row.task_weekly_id == task.task_weekly_id,
                () => new() { task_weekly_id = task.task_weekly_id });
            if (Step(ref row.clear_count, ref row.clear_flag, step, task.max_clear_count))
                Announce.last_get_task_weekly_id = task.task_weekly_id;
        }
        foreach (var task in master.m_task_limited!.Where(task => Limited(task.task_type) == deed
            && (task.option_id == 0 || task.option_id == program)
            && House.IsOut("m_task_limited", task.task_limited_id, Now)))
        {
            var row = Rows.Get(ref User.u_task_limited, row => row.task_limited_id == task.task_limited_id,
                () => new() { task_limited_id = task.task_limited_id });
            if (Step(ref row.clear_count, ref row.clear_flag, step, task.max_clear_count))
                Announce.last_get_task_limited_id = task.task_limited_id;
        }
        foreach (var task in master.m_task_rookie!.Where(task => Rookie(task.task_rookie_type) == deed))
        {
            var row = Rows.Get(ref User.u_task_rookie, row => row.task_rookie_id == task.task_rookie_id,
                () => new() { task_rookie_id = task.task_rookie_id });
            if (Step(ref row.clear_count, ref row.clear_flag, step, task.max_clear_count))
                Announce.last_get_task_rookie_id = task.task_rookie_id;
        }
        FinishLists();
        EarnTitles(Word(deed), value => long.TryParse(value, out var needed) && Times(deed) >= needed);
    }

    static bool Step(ref int count, ref int cleared, Func<long, long> step, int? most)
    {
        if (cleared == 1) return false;
        count = (int)Math.Min(step(count), most ?? 1);
        cleared = count >= (most ?? 1) ? 1 : 0;
        return cleared == 1;
    }

    /// <summary>The missions that ask for all the others.</summary>
    void FinishLists()
    {
        var master = House.Master;
        foreach (var whole in master.m_task_daily!.Where(task => task.task_type == WholeList))
        {
            var row = Rows.Get(ref User.u_task_daily, row => row.task_daily_id == whole.task_daily_id,
                () => new() { task_daily_id = whole.task_daily_id });
            if (Step(ref row.clear_count, ref row.clear_flag,
                _ => User.u_task_daily!.Count(other => other.clear_flag == 1), master.m_task_daily!.Length - 1))
                Announce.last_get_task_daily_id = row.task_daily_id;
        }
        var limited = master.m_task_limited!.Where(task => House.IsOut("m_task_limited", task.task_limited_id, Now))
            .ToDictionary(task => task.task_limited_id);
        foreach (var whole in limited.Values.Where(task => task.task_type == WholeList))
        {
            var row = Rows.Get(ref User.u_task_limited, row => row.task_limited_id == whole.task_limited_id,
                () => new() { task_limited_id = whole.task_limited_id });
            if (Step(ref row.clear_count, ref row.clear_flag,
                _ => User.u_task_limited!.Count(other => other.clear_flag == 1
                    && limited.ContainsKey(other.task_limited_id)), limited.Count - 1))
                        Announce.last_get_task_limited_id = row.task_limited_id;
        }
        foreach (var whole in master.m_task_rookie!.Where(task => task.task_rookie_type == WholeBoard))
        {
            var row = Rows.Get(ref User.u_task_rookie, row => row.task_rookie_id == whole.task_rookie_id,
                () => new() { task_rookie_id = whole.task_rookie_id });
            Step(ref row.clear_count, ref row.clear_flag,
                _ => User.u_task_rookie!.Count(other => other.clear_flag == 1), whole.max_clear_count);
        }
    }

    /// <summary>Gives the titles of an occasion whose condition holds.</summary>
    public void EarnTitles(string when, Func<string?, bool> holds)
    {
        foreach (var title in House.Data.s_title!.Where(title => title.when == when && holds(title.value)))
            ReceiveTitle(title.title_id);
    }

    bool ReceiveTitle(int title)
    {
        if (!Rows.Ensure(ref User.u_title, row => row.title_id == title, () => new() { title_id = title }))
            return false;
        // The first day has news enough: the second one tells of its titles.
        if (Player.Notes.bonus_days > 1) Announce.last_get_title_id = title;
        return true;
    }

    static string Word(Deed deed) => Regex.Replace(deed.ToString(), "(?<=.)[A-Z]", "_$0").ToLowerInvariant();
}
