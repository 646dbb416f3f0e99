using System.Reflection;

namespace Quorel.Server;

// The calendar in the tables covers some weeks. It begins on the day of the server's first start, and then repeats.
// Each round has tables of its own, with later dates.
public sealed partial class WorldTables
{
    /// <summary>
    /// The tables whose dates move with each round of the calendar. That of voices stays: actors greet on real feasts.
    /// </summary>
    static readonly FieldInfo[] s_datedTables =
        [.. typeof(MasterObject).GetFields().Concat(typeof(WorldData).GetFields())
        .Where(field => field.Name != nameof(MasterObject.m_voice) && field.FieldType.IsArray
            && DatesOf(field.FieldType.GetElementType()!).Length > 0)];

    readonly HashSet<(string Table, int Id)> m_rowsOfEachRound = [];

    /// <summary>The day on which the calendar began.</summary>
    public DateTime FirstDay { get; }

    /// <summary>How often the calendar has repeated; 0 in the first round.</summary>
    public int CalendarRound { get; }

    /// <summary>The tables for the round of that time. A round begins in the morning, like every day.</summary>
    public WorldTables ForTime(DateTime now) => ForCalendarRound(CalendarRoundOf(now));

    int CalendarRoundOf(DateTime time) =>
        Math.Max(0, (time - DayStart - FirstDay).Days / WorldData.DaysPerCalendarRound);

    /// <summary>
    /// The time from which on an event can be played. Two events begin before the first day of the calendar; in later
    /// rounds they open with their round.
    /// </summary>
    public DateTime OpeningTime(MEventObject eventRow)
    {
        var openingTime = ServerDate.Read(eventRow.pre_op_date!);
        var calendarRound = CalendarRoundOf(ServerDate.Read(eventRow.event_ed_date!));
        var calendarRoundStart = FirstDay.AddDays(calendarRound * WorldData.DaysPerCalendarRound) + DayStart;
        return calendarRound > 0 && openingTime < calendarRoundStart ? calendarRoundStart : openingTime;
    }

    public WorldTables ForCalendarRound(int calendarRound)
    {
        if (calendarRound == CalendarRound) return this;
        return s_tablesByKey.GetOrAdd($"{m_cacheKey} {calendarRound}",
            _ => new(() => new(m_packedData, m_cacheKey, FirstDay, calendarRound))).Value;
    }

    /// <summary>Whether something comes again in each round, as events and their draws do.</summary>
    public bool ReturnsEachCalendarRound(string table, int id) => m_rowsOfEachRound.Contains((table, id));

    /// <summary>Moves the dates of rows that end within a round. Rows that only begin come once, and stay.</summary>
    void MoveDates()
    {
        foreach (var table in s_datedTables)
        {
            var rows = (object[]?)table.GetValue(table.DeclaringType == typeof(WorldData) ? m_data : Master) ?? [];
            var dateFields = DatesOf(table.FieldType.GetElementType()!);
            foreach (object row in rows.Where(row => row is not AvailabilityRow && HasEndDate(row, dateFields)))
            {
                MoveDatesOf(row, dateFields, CalendarRound);
                var idField = row.GetType().GetFields()[0];
                m_rowsOfEachRound.Add((table.Name, Convert.ToInt32(idField.GetValue(row))));
            }
        }
        foreach (var availability in m_data.Availabilities)
        {
            bool hasFixedDates = availability.until_date is null
                && !m_rowsOfEachRound.Contains((availability.table!, availability.id));
            MoveDatesOf(availability, DatesOf(typeof(AvailabilityRow)),
                calendarRound: hasFixedDates ? 0 : CalendarRound);
            if (!hasFixedDates) m_rowsOfEachRound.Add((availability.table!, availability.id));
        }
    }

    static bool HasEndDate(object row, FieldInfo[] dateFields) =>
        dateFields.Any(dateField => dateField.Name.EndsWith("ed_date")
            && dateField.GetValue(row) is string and not WorldData.NeverEnds);

    void MoveDatesOf(object row, FieldInfo[] dateFields, int calendarRound)
    {
        var calendarShift = FirstDay - WorldData.CalendarStart;
        var dateShift = calendarShift + TimeSpan.FromDays(calendarRound * WorldData.DaysPerCalendarRound);
        foreach (var dateField in dateFields)
            if (dateField.GetValue(row) is string text and not WorldData.NeverEnds)
                dateField.SetValue(row, ServerDate.Text(ServerDate.Read(text) + dateShift));
    }

    static FieldInfo[] DatesOf(Type row) =>
        [.. row.GetFields().Where(field => field.FieldType == typeof(string) && field.Name.EndsWith("_date"))];
}
