/*
 * Checks the tables by reflection, with rules read from lists instead of code for each table. The
 * constructor gathers the tables by name and the rules for columns, and the checks then only read
 * them. CheckOrder, CheckLinks, CheckNeeded, CheckMissions and CheckScreens can be called in any
 * order, and each yields its faults as texts while the caller reads. HasRow tells whether a number
 * stands in a table, for several of these checks and for RewardChecks.
 */
using System.Collections;
using System.Reflection;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Core;
using Quorel.Features.Home;
using Quorel.Rules;
using Quorel.Ui.Widgets;

namespace Quorel.Content.World;

/// <summary>Checks what holds for every table, by the lists in world/check/.</summary>
sealed class TableChecks
{
    /// <summary>
    /// Holds only arrays whose names start with "m_". A table that is null in its owner is absent,
    /// and asking HasRow for it throws.
    /// </summary>
    readonly Dictionary<string, Array> m_tables = [];
    readonly TableReader m_checkLists;
    readonly WorldTexts m_texts;
    /// <summary>
    /// For each column, the groups of texts of which one must hold its number, and the table that
    /// must have its row. Either may be empty, and then isn't checked.
    /// </summary>
    readonly Dictionary<string, (string[] Texts, string Table)> m_columns;

    public TableChecks(WorldSource world, WorldTexts texts, string contentFolder)
    {
        m_texts = texts;
        m_checkLists = new(Path.Combine(contentFolder, "world", "check"));
        // The master comes last, so its table stays where both owners have one of the same name.
        foreach (var owner in (object[])[world.Data, world.Master])
            foreach (var field in owner.GetType().GetFields()
                .Where(field => field.Name.StartsWith("m_") && field.FieldType.IsArray))
                if (field.GetValue(owner) is Array rows) m_tables[field.Name] = rows;
        m_columns = m_checkLists.ReadCells("columns")
            .ToDictionary(row => row["column"],
                row => (row["texts"].Split(' ', StringSplitOptions.RemoveEmptyEntries), row["table"]));
    }

    /// <summary>
    /// Checks that no two rows have the same key, and that rows stand in the order that the game's binary searches
    /// need.
    /// </summary>
    public IEnumerable<string> CheckOrder()
    {
        var lists = m_checkLists.ReadCells("tables").ToDictionary(row => row["table"]);
        foreach (var (table, rows) in m_tables)
        {
            if (rows.Length == 0 && table != "m_title_background") yield return $"{table}: no rows";
            // A table needs no entry in the list: its first field is then its key, and no column
            // has to ascend.
            var listRules = lists.GetValueOrDefault(table);
            var key = FindFields(rows,
                listRules?["key"] is { Length: > 0 } columns
                    ? columns
                    : rows.GetType().GetElementType()!.GetFields()[0].Name);
            // A key of several columns is compared as joined text, so two rows with 3 and 7 in the
            // key columns both become "3 7".
            foreach (var equalRows in rows.Cast<object>()
                .GroupBy(row => string.Join(' ', key.Select(field => field.GetValue(row))))
                .Where(group => group.Count() > 1))
                yield return $"{table}: {equalRows.Count()} rows {equalRows.Key}";

            // A "~" before a column allows equal neighbours. Rows without a value don't count.
            foreach (var column in (listRules?["ascending"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                // The numbers 1 2 2 5 pass with "~" and fail without it. Comparing neighbours is
                // enough to prove the order of the whole column.
                bool allowsEqual = column[0] == '~';
                var numbers = NumbersIn(rows, FindFields(rows, column.TrimStart('~'))[0]).ToList();
                if (numbers.Zip(numbers.Skip(1))
                    .Any(pair => pair.First > pair.Second || pair.First == pair.Second && !allowsEqual))
                    yield return $"{table}: {column} does not ascend";
                // In an ascending column the first number is the least, so it alone is tested.
                if (numbers.Count > 0 && numbers[0] <= 0 && column != "exp")
                    yield return $"{table}: {column} must be above 0";
            }
        }
    }

    /// <summary>Checks that every text and every row exists whose number stands in another row.</summary>
    public IEnumerable<string> CheckLinks() =>
        m_tables.SelectMany(table => table.Value.Cast<object>().SelectMany(row => CheckLinks(table.Key, row, row)));

    /// <summary>
    /// Calls itself for records inside a row. The outer row is passed on unchanged, so that a fault
    /// deep inside still names the row of the table.
    /// </summary>
    IEnumerable<string> CheckLinks(string table, object row, object record)
    {
        foreach (var field in record.GetType().GetFields())
        {
            var cellValue = field.GetValue(record);
            // Wraps a single value so that one loop serves arrays and plain cells. Rewards are
            // skipped because their ids depend on their type, which RewardChecks takes into
            // account.
            var entries = cellValue switch
            {
                Array array => array,
                null or ItemEventInfoRootObject => Array.Empty<object>(),
                _ => new[] { cellValue },
            };
            // Some columns have another name for the number of an actor.
            var column = field.Name switch
            {
                "pre_filename" or "pre_filename1" or "pre_filename2" => "chara_id",
                var name => name
            };
            foreach (var entry in entries)
            {
                if (entry is string or int or uint or long)
                {
                    if (FindFault(table, row, column, entry) is { } fault) yield return $"{table} {IdOf(row)}: {fault}";
                }
                else
                {
                    foreach (var fault in CheckLinks(table, row, entry!)) yield return fault;
                }
            }
        }
    }

    string? FindFault(string table, object row, string column, object cellValue)
    {
        // Columns without a rule pass, and so does text, since only numbers are links.
        if (!m_columns.TryGetValue(column, out var columnRule) || cellValue is string) return null;
        int id = Convert.ToInt32(cellValue);
        // One group of texts with the number is enough. A missing text returns at once, so a cell
        // gives at most one fault.
        if (columnRule.Texts.Length > 0 && !columnRule.Texts.Any(texts => m_texts[texts].ContainsKey(id)))
            return $"{column}: no text {id} in {string.Join(" or ", columnRule.Texts)}";
        // A small event has a program number, but there is no program, or play, of that number.
        if (columnRule.Table == "" || columnRule.Table == table
            || row is MEventObject { event_type: (int)Sys.EventType.Petit } && column == "program_id")
            return null;
        return HasRow(columnRule.Table, column: null, id) ? null : $"{column}: no {id} in {columnRule.Table}";
    }

    /// <summary>Checks that the tables hold all that the features need at the least.</summary>
    public IEnumerable<string> CheckNeeded()
    {
        foreach (var row in m_checkLists.ReadCells("needed"))
        {
            // All missing values of an entry go into one text: if "1-3 7" is needed and 1, 2 and 7
            // exist, it names only 3.
            var missingValues = ParseRanges(row["values"])
                .Where(value => !HasRow(row["table"], row["column"], value)).ToList();
            if (missingValues.Count > 0)
                yield return $"{row["table"]}: {row["column"]}: none with {string.Join(' ', missingValues)}";
        }
    }

    /// <summary>
    /// Checks that the game counts what each mission asks for. No player could complete a mission otherwise.
    /// </summary>
    public IEnumerable<string> CheckMissions() =>
        from list in MissionTypes.All
        from object row in m_tables[list.Key]
        let type = (int)(GetValue(row, "task_type") ?? GetValue(row, "task_rookie_type"))!
        where type != list.Value.WholeListMissionType && list.Value.Deeds.ElementAtOrDefault(type - 1) == null
        select $"{list.Key} {IdOf(row)}: nothing counts type {type}";

    /// <summary>
    /// Checks that banners, missions and items open screens that exist, with an event or a draw that exists.
    /// </summary>
    public IEnumerable<string> CheckScreens()
    {
        foreach (var (table, rows) in m_tables)
            foreach (var row in rows)
            {
                // GetValue returns null for a table without this column, and null doesn't match
                // the type pattern, so such tables and empty cells pass.
                if (GetValue(row, "transition_link") is long link && !AppScreen.IsScreen((ulong)link))
                    yield return $"{table} {IdOf(row)}: there is no screen {link}";
                if (GetValue(row, "transition_type") is (int)BannerDownloadBase.TransitionType.ParamScene
                    && !LeadsToScreen(GetValue(row, "url") as string))
                    yield return $"{table} {IdOf(row)}: leads nowhere: {GetValue(row, "url")}";
            }
    }

    /// <summary>
    /// The address must have exactly these three parts in this order, as in
    /// "screen_id=5&amp;type=2&amp;param=17"; null or anything else leads nowhere. A screen_id that
    /// is no number throws. RouteOf must then find a route, and each argument named like a column
    /// with a rule must have its row.
    /// </summary>
    bool LeadsToScreen(string? url) =>
        (url ?? "").Split('&').Select(part => part.Split('=')).ToArray()
            is [["screen_id", var screen], ["type", var type], ["param", var number]]
            && AppSceneMypage.RouteOf(ulong.Parse(screen), type, number, out var screenArguments) != null
            && screenArguments.All(argument => !m_columns.TryGetValue(argument.Key, out var column)
                || HasRow(column.Table, column: null, (int)argument.Value!));

    /// <summary>
    /// Without a column the table's first field is searched. Each call goes through the rows until
    /// it finds the number.
    /// </summary>
    public bool HasRow(string table, string? column, long id)
    {
        var field = column is null
            ? m_tables[table].GetType().GetElementType()!.GetFields()[0]
            : FindFields(m_tables[table], column)[0];
        return NumbersIn(m_tables[table], field).Contains(id);
    }

    /// <summary>
    /// Converting to long lets columns of different integer types be compared alike. Null cells are
    /// dropped, so they never match and never break an order.
    /// </summary>
    static IEnumerable<long> NumbersIn(IEnumerable rows, FieldInfo field) =>
        rows.Cast<object>().Select(field.GetValue).Where(value => value is not null).Select(Convert.ToInt64);

    /// <summary>
    /// Keeps the order of the names. An unknown column leaves a null in the result, which fails
    /// only where it is used.
    /// </summary>
    static FieldInfo[] FindFields(Array rows, string columns) =>
        columns.Split(' ').Select(column => rows.GetType().GetElementType()!.GetField(column)!).ToArray();

    /// <summary>
    /// Returns null for an unknown column, so callers can ask the rows of any table.
    /// </summary>
    static object? GetValue(object row, string column) => row.GetType().GetField(column)?.GetValue(row);

    static string IdOf(object row) => row.GetType().GetFields()[0].GetValue(row)!.ToString()!;

    /// <summary>Reads numbers and ranges: "1-3 7" is 1, 2, 3 and 7.</summary>
    static IEnumerable<long> ParseRanges(string text)
    {
        foreach (string range in text.Split(' '))
        {
            // A single number is both first and last, so "7" gives just 7. A range written
            // backwards, such as "5-3", gives nothing.
            long[] firstAndLast = [.. range.Split('-').Select(long.Parse)];
            for (long number = firstAndLast[0]; number <= firstAndLast[^1]; number++) yield return number;
        }
    }
}
