using System.Reflection;

namespace Quorel.Server;

// The calendar is written for some weeks and then goes round. Each round is a house of its own, with later dates.
public sealed partial class House
{
    /// <summary>Whole weeks, so that weekdays keep their acts.</summary>
    const int RoundDays = 35;

    /// <summary>Voices greet on real feasts, which stay where they are.</summary>
    static readonly FieldInfo[] s_dated = [.. typeof(MasterObject).GetFields().Concat(typeof(WorldData).GetFields())
        .Where(field => field.Name != nameof(MasterObject.m_voice) && field.FieldType.IsArray
            && DatesOf(field.FieldType.GetElementType()!).Length > 0)];

    readonly HashSet<(string Table, int Id)> m_moved = [];

    /// <summary>How often the calendar has gone round.</summary>
    public int Round { get; }

    /// <summary>The house as it is at that time. It goes round in the morning, when everybody comes in anew.</summary>
    public House At(DateTime now) => In(RoundOf(now));

    int RoundOf(DateTime time) => Math.Max(0, (time - DayStart - WorldData.Start).Days / RoundDays);

    /// <summary>
    /// From when on an event can be played. Two have begun before the first player comes; when they come again, nobody
    /// is there before their round.
    /// </summary>
    public DateTime Opens(MEventObject one)
    {
        var (opens, round) = (ServerDate.Read(one.pre_op_date!), RoundOf(ServerDate.Read(one.event_ed_date!)));
        var morning = WorldData.Start.AddDays(round * RoundDays) + DayStart;
        return round > 0 && opens < morning ? morning : opens;
    }

    public House In(int round) =>
        round == Round
            ? this
            : s_houses.GetOrAdd($"{m_key} {round}", _ => new(() => new(m_packed, m_key, round))).Value;

    /// <summary>Whether something comes again in each round, as events and their draws do.</summary>
    public bool ComesAgain(string table, int id) => m_moved.Contains((table, id));

    /// <summary>Moves all that ends within a round. What only begins has come to stay.</summary>
    void MoveDates()
    {
        foreach (var table in s_dated)
        {
            var rows = (object[]?)table.GetValue(table.DeclaringType == typeof(WorldData) ? m_data : Master) ?? [];
            var dates = DatesOf(table.FieldType.GetElementType()!);
            foreach (object row in rows.Where(row => row is not WindowRow && Ends(row, dates)))
            {
                Move(row, dates);
                m_moved.Add((table.Name, Convert.ToInt32(row.GetType().GetFields()[0].GetValue(row))));
            }
        }
        foreach (var window in m_data.s_window!)
        {
            if (window.until_date is null && !m_moved.Contains((window.table!, window.id))) continue;
            Move(window, DatesOf(typeof(WindowRow)));
            m_moved.Add((window.table!, window.id));
        }
    }

    static bool Ends(object row, FieldInfo[] dates) =>
        dates.Any(date => date.Name.EndsWith("ed_date") && date.GetValue(row) is string end
            && string.CompareOrdinal(end, WorldData.NeverEnds) < 0);

    void Move(object row, FieldInfo[] dates)
    {
        foreach (var date in dates)
            if (date.GetValue(row) is string text)
                date.SetValue(row, ServerDate.Text(ServerDate.Read(text).AddDays(Round * RoundDays)));
    }

    static FieldInfo[] DatesOf(Type row) =>
        [.. row.GetFields().Where(field => field.FieldType == typeof(string) && field.Name.EndsWith("_date"))];
}
