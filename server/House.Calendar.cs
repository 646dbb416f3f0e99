using System.Collections.Concurrent;
using System.Reflection;

namespace Quorel.Server;

public sealed partial class House
{
    static readonly FieldInfo[] s_tables =
        [.. typeof(MasterObject).GetFields().Where(field => field.FieldType.IsArray)];

    /// <summary>
    /// The title screen of the first of April, where five actors fail to call out the name of the game.
    /// </summary>
    static readonly MTitleBackgroundObject[] s_fools =
        [new() { title_background_id = 1, prefab_id = 1, queue_sheet_name = "10", voice_name = "0,1,2,3,4" }];

    readonly ConcurrentDictionary<string, MasterObject> m_seasons = new();

    /// <summary>The last result of <see cref="Away"/>. One call asks for many rows at the same moment.</summary>
    Tuple<DateTime, HashSet<(string, int)>>? m_away;

    /// <summary>Whether a row is available at that time. Rows that the calendar doesn't name always are.</summary>
    public bool IsOut(string table, int id, DateTime now) => !Away(now).Contains((table, id));

    /// <summary>
    /// The tables that differ from the client's master file at that time: rows outside their dates are left out, and
    /// with an event all that belongs to it. That file has all tables, with the dates as they are written.
    /// </summary>
    public MasterObject Season(DateTime now)
    {
        var away = Away(now);
        var season = m_seasons.GetOrAdd(string.Join(' ', away.Order()), _ => Cut(away));
        var (today, text) = (new MasterObject { basic_revision = Revision }, ServerDate.Text(now));
        foreach (var field in s_tables) field.SetValue(today, field.GetValue(season));
        today.m_event = Changed(season.m_event!, one =>
            one.event_ed_flag = ServerDate.HasCome(one.event_ed_date, text) ? 1 : 0);
        var running = today.m_event.Where(static one => one.event_ed_flag == 0)
            .Select(static one => one.event_story_id).ToHashSet();
        // The story of an event that has ended is opened with bookmarks.
        today.m_story_event = Changed(season.m_story_event ?? Master.m_story_event!, story =>
            story.bookmark_open_flag |= running.Contains(story.event_story_id) ? 0 : 1);
        // An event's bonuses for its favoured cards end with the event. Only outings can be played longer.
        var favours = today.m_event
            .Where(static one => one.event_ed_flag == 0 || one.event_type == (int)Sys.EventType.Outing)
            .Select(static one => one.event_boost_id).ToHashSet();
        today.m_event_boost_card =
            [.. Master.m_event_boost_card!.Where(row => favours.Contains(row.event_boost_id))];
        today.m_task_limited_term = m_data.m_task_limited_term!.FirstOrDefault(term => !away.Contains(
            ("m_task_limited_term", term.event_id ?? 0))) ?? new();
        today.m_title_background = now is { Month: 4, Day: 1 } ? s_fools : Master.m_title_background;
        return today;
    }

    HashSet<(string Table, int Id)> Away(DateTime now)
    {
        if (m_away is { } last && last.Item1 == now) return last.Item2;
        var text = ServerDate.Text(now);
        HashSet<(string, int)> away = [.. m_data.s_window!.Where(window => !ServerDate.HasCome(window.from_date, text)
            || ServerDate.IsPast(window.until_date, text)).Select(window => (window.table!, window.id))];
        m_away = new(now, away);
        return away;
    }

    MasterObject Cut(HashSet<(string Table, int Id)> away)
    {
        var events = Master.m_event!.ToLookup(one => away.Contains(("m_event", one.event_id)));
        var programs = events[true].Select(one => one.program_id ?? 0)
            .Except(events[false].Select(one => one.program_id ?? 0)).ToHashSet();

        // Stories from the lessons of a past event can still be read, and their list names the play.
        var told = Master.m_event!.Where(one => !away.Contains(("m_story_event", one.event_story_id ?? 0)))
            .Select(static one => one.program_id ?? 0).ToHashSet();
        bool Stays(string table, int program) => told.Contains(program)
            && table is nameof(MasterObject.m_program) or nameof(MasterObject.m_story_program_lesson_episode);

        bool IsAway(string table, object row) =>
            row.GetType().GetFields().Select((field, place) => (field, place))
                .Any(column => column.field.FieldType == typeof(int) && (int)column.field.GetValue(row)! is var id
                    && (column.place == 0 && away.Contains((table, id)) || column.field.Name switch
                    {
                        "event_id" => away.Contains(("m_event", id)),
                        "program_id" => programs.Contains(id) && !Stays(table, id),
                        "event_story_id" => away.Contains(("m_story_event", id)),
                        "scout_id" => away.Contains(("m_scout", id)),
                        _ => false,
                    }));

        var season = new MasterObject();
        foreach (var field in s_tables)
        {
            var rows = (object[])field.GetValue(Master)!;
            var left = rows.Where(row => !IsAway(field.Name, row)).ToArray();
            bool isMoved = (Round > 0 || FirstDay != WorldData.Start) && s_dated.Contains(field);
            if (left.Length == rows.Length && field.Name != "m_event" && !isMoved) continue;
            var table = Array.CreateInstance(field.FieldType.GetElementType()!, left.Length);
            left.CopyTo(table, 0);
            field.SetValue(season, table);
        }
        season.m_program = Changed(season.m_program ?? Master.m_program!,
            play => play.show_flag = programs.Contains(play.program_id) ? 0 : play.show_flag);
        return season;
    }

    /// <summary>Copies the rows and changes the copies: those of the house stay as they were written.</summary>
    static T[] Changed<T>(T[] rows, Action<T> change) where T : class, IMessage, new()
    {
        T[] copies = [.. rows.Select(Wire.Copy)];
        Array.ForEach(copies, change);
        return copies;
    }
}
