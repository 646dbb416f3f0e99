using System.Collections.Concurrent;
using System.Reflection;

namespace Quorel.Server;

public sealed partial class WorldTables
{
    static readonly FieldInfo[] s_tableFields =
        [.. typeof(MasterObject).GetFields().Where(field => field.FieldType.IsArray)];

    /// <summary>
    /// The title screen of the first of April, where five actors fail to call out the name of the game.
    /// </summary>
    static readonly MTitleBackgroundObject[] s_aprilFoolsTitle =
        [new() { title_background_id = 1, prefab_id = 1, queue_sheet_name = "10", voice_name = "0,1,2,3,4" }];

    sealed record UnavailableRowsOfTime(DateTime Time, HashSet<(string Table, int Id)> Rows);

    readonly ConcurrentDictionary<string, MasterObject> m_tablesByUnavailableRows = new();

    /// <summary>
    /// The last result of <see cref="UnavailableRows"/>. One call asks for many rows at the same moment.
    /// </summary>
    UnavailableRowsOfTime? m_lastUnavailableRows;

    /// <summary>Whether a row is available at that time. Rows that the calendar doesn't name always are.</summary>
    public bool IsAvailable(string table, int id, DateTime now) => !UnavailableRows(now).Contains((table, id));

    /// <summary>
    /// The tables at a time, as far as they differ from the client's master file. Rows outside their dates are left
    /// out, and with an event all that belongs to it. The file has all rows, with the dates as they are written.
    /// </summary>
    public MasterObject TablesAt(DateTime now)
    {
        var unavailableRows = UnavailableRows(now);
        var tables = m_tablesByUnavailableRows.GetOrAdd(string.Join(' ', unavailableRows.Order()),
            _ => CreateTables(unavailableRows));
        var currentTables = new MasterObject { basic_revision = Revision };
        var nowText = ServerDate.Text(now);
        foreach (var field in s_tableFields) field.SetValue(currentTables, field.GetValue(tables));
        currentTables.m_event = CopyAndChange(tables.m_event!, row =>
            row.event_ed_flag = ServerDate.HasCome(row.event_ed_date, nowText) ? 1 : 0);
        var runningStoryIds = currentTables.m_event.Where(static row => row.event_ed_flag == 0)
            .Select(static row => row.event_story_id).ToHashSet();
        // Once an event has ended, its story is opened with items, the bookmarks.
        currentTables.m_story_event = CopyAndChange(tables.m_story_event ?? Master.m_story_event!, story =>
            story.bookmark_open_flag |= runningStoryIds.Contains(story.event_story_id) ? 0 : 1);
        // An event's bonuses for its favoured cards end with the event. Only outings can be played longer.
        var boostIds = currentTables.m_event
            .Where(static row => row.event_ed_flag == 0 || row.event_type == (int)Sys.EventType.Outing)
            .Select(static row => row.event_boost_id).ToHashSet();
        currentTables.m_event_boost_card =
            [.. Master.m_event_boost_card!.Where(row => boostIds.Contains(row.event_boost_id))];
        currentTables.m_task_limited_term = m_data.m_task_limited_term!
            .FirstOrDefault(term => !unavailableRows.Contains(
            ("m_task_limited_term", term.event_id ?? 0))) ?? new();
        currentTables.m_title_background = now is { Month: 4, Day: 1 } ? s_aprilFoolsTitle : Master.m_title_background;
        return currentTables;
    }

    HashSet<(string Table, int Id)> UnavailableRows(DateTime now)
    {
        if (m_lastUnavailableRows is { } lastResult && lastResult.Time == now) return lastResult.Rows;
        var nowText = ServerDate.Text(now);
        HashSet<(string Table, int Id)> unavailableRows =
            [.. m_data.Availabilities.Where(availability => !ServerDate.HasCome(availability.from_date, nowText)
            || ServerDate.IsPast(availability.until_date, nowText))
            .Select(availability => (availability.table!, availability.id))];
        m_lastUnavailableRows = new(now, unavailableRows);
        return unavailableRows;
    }

    MasterObject CreateTables(HashSet<(string Table, int Id)> unavailableRows)
    {
        bool IsEventUnavailable(MEventObject eventRow) => unavailableRows.Contains(("m_event", eventRow.event_id));
        var unavailablePrograms = Master.m_event!.Where(IsEventUnavailable).Select(static row => row.program_id ?? 0)
            .Except(Master.m_event!.Where(row => !IsEventUnavailable(row)).Select(static row => row.program_id ?? 0))
            .ToHashSet();

        // Stories from the lessons of a past event can still be read, and their list names the play.
        var programsWithReadableStories = Master.m_event!
            .Where(row => !unavailableRows.Contains(("m_story_event", row.event_story_id ?? 0)))
            .Select(static row => row.program_id ?? 0).ToHashSet();
        bool StaysReadable(string table, int program) =>
            table is nameof(MasterObject.m_program) or nameof(MasterObject.m_story_program_lesson_episode)
                && programsWithReadableStories.Contains(program);

        bool IsUnavailable(string table, object row)
        {
            var fields = row.GetType().GetFields();
            return fields.Where(static field => field.FieldType == typeof(int)).Any(field =>
            {
                int id = (int)field.GetValue(row)!;
                bool isOwnId = field == fields[0];
                if (isOwnId && unavailableRows.Contains((table, id))) return true;
                return field.Name switch
                {
                    "event_id" => unavailableRows.Contains(("m_event", id)),
                    "program_id" => unavailablePrograms.Contains(id) && !StaysReadable(table, id),
                    "event_story_id" => unavailableRows.Contains(("m_story_event", id)),
                    "scout_id" => unavailableRows.Contains(("m_scout", id)),
                    _ => false,
                };
            });
        }

        var tables = new MasterObject();
        foreach (var field in s_tableFields)
        {
            var rows = (object[])field.GetValue(Master)!;
            var keptRows = rows.Where(row => !IsUnavailable(field.Name, row)).ToArray();
            bool isCalendarMoved = CalendarRound > 0 || FirstDay != WorldData.CalendarStart;
            bool hasMovedDates = isCalendarMoved && s_datedTables.Contains(field);
            bool isUnchanged = keptRows.Length == rows.Length && !hasMovedDates;
            if (isUnchanged && field.Name != nameof(MasterObject.m_event)) continue;
            var table = Array.CreateInstance(field.FieldType.GetElementType()!, keptRows.Length);
            keptRows.CopyTo(table, 0);
            field.SetValue(tables, table);
        }
        tables.m_program = CopyAndChange(tables.m_program ?? Master.m_program!,
            play => play.show_flag = unavailablePrograms.Contains(play.program_id) ? 0 : play.show_flag);
        return tables;
    }

    /// <summary>Copies the rows and changes the copies: the served tables stay as they were written.</summary>
    static T[] CopyAndChange<T>(T[] rows, Action<T> change) where T : class, IMessage, new()
    {
        T[] copies = [.. rows.Select(Wire.Copy)];
        Array.ForEach(copies, change);
        return copies;
    }
}
