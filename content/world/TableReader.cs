/*
 * Reads tab-separated tables from one folder and puts their cells, by reflection, into public
 * fields of the same name. Fill looks for a table for each public field of its target; ReadLines
 * splits the file, ReadRows makes a record of each row, and ParseValue turns a cell into the type
 * of its field, with ParseEntry for the entries of lists. A bad cell, row or column is added to
 * one list that grows over all calls, and reading goes on, so callers look at Faults afterwards.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Rules.World;

namespace Quorel.Content.World;

/// <summary>
/// Turns tab-separated tables into records: a column fills the field of its name. Faults are gathered, with file and
/// line.
/// </summary>
public sealed partial class TableReader(string folder)
{
    readonly List<string> m_faults = [];

    public IReadOnlyList<string> Faults => m_faults;

    /// <summary>Fills every field of <paramref name="target"/> for which there is a table of its name.</summary>
    public void Fill(object target)
    {
        foreach (var field in target.GetType().GetFields())
        {
            var recordType = field.FieldType.IsArray ? field.FieldType.GetElementType()! : field.FieldType;
            // A field without a table keeps the value it had, and that is no fault.
            if (!File.Exists(PathOf(field.Name))) continue;
            var rows = ReadRows(field.Name, recordType);
            if (field.FieldType.IsArray) field.SetValue(target, rows);
            // A table for a single record may have several rows. The server then chooses the one of the day itself.
            else if (rows.Length == 1) field.SetValue(target, rows.GetValue(0));
        }
    }

    /// <summary>Returns the rows of a table, with their cells by column name.</summary>
    public IEnumerable<Dictionary<string, string>> ReadCells(string table)
    {
        // ReadLines runs at the call, so its faults are there before the result is enumerated; the
        // dictionaries are made anew with each enumeration.
        var (columnNames, rows) = ReadLines(table);
        return rows.Select(row => columnNames.Zip(row).ToDictionary(cell => cell.First, cell => cell.Second));
    }

    Array ReadRows(string table, Type recordType)
    {
        var (columnNames, rows) = ReadLines(table);
        // Stays parallel to the head, with null for an unknown column, so that one index finds
        // both a cell and its field.
        var fields = columnNames.Select(column => recordType.GetField(column)).ToArray();
        foreach (var (column, field) in columnNames.Zip(fields))
            if (field is null) m_faults.Add($"{table}: there is no column {column}");
        foreach (var missingField in recordType.GetFields().Where(field => !columnNames.Contains(field.Name)))
            m_faults.Add($"{table}: the column {missingField.Name} is missing");

        // Needs the element type of the field: reflection refuses an object[] for an array of
        // records.
        var records = Array.CreateInstance(recordType, rows.Count);
        for (int i = 0; i < rows.Count; i++)
        {
            var row = Activator.CreateInstance(recordType)!;
            for (int column = 0; column < fields.Length; column++)
            {
                if (fields[column] is not { } field) continue;
                var location = $"{table}:{i + 2} {field.Name}";
                field.SetValue(row, ParseValue(field.FieldType, field.Name, rows[i][column],
                    fault => m_faults.Add($"{location}: {fault}")));
            }
            records.SetValue(row, i);
        }
        return records;
    }

    (string[] Head, List<string[]> Rows) ReadLines(string table)
    {
        var lines = File.ReadAllLines(PathOf(table)).Select(line => line.Split('\t')).ToList();
        // A row of another length is reported and left out below, so ReadRows can index each row
        // by any column of the head. With 3 cells in the head and 2 in the file's fifth line, i is
        // 4 and the fault says "5: 2 cells, not 3".
        for (int i = 1; i < lines.Count; i++)
            if (lines[i].Length != lines[0].Length)
                m_faults.Add($"{table}:{i + 1}: {lines[i].Length} cells, not {lines[0].Length}");
        return (lines[0], lines.Skip(1).Where(line => line.Length == lines[0].Length).ToList());
    }

    string PathOf(string table) => Path.Combine(folder, table + ".tsv");

    static object? ParseValue(Type type, string column, string cell, Action<string> reportFault)
    {
        // Comes before the test for plain strings, which would return the cell as it stands. Plain
        // strings in a list arrive with an empty column name, so they are never read as dates.
        if (type == typeof(string) && column.EndsWith("_date")) return ParseDate(cell, reportFault);
        if (type == typeof(string)) return cell == "" ? null : cell;
        if (type == typeof(ItemEventInfoRootObject)) return Rewards.Read(cell, reportFault);
        if (type.IsArray)
        {
            var entries = cell.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(entry => ParseEntry(type.GetElementType()!, entry, reportFault)).ToArray();
            var list = Array.CreateInstance(type.GetElementType()!, entries.Length);
            entries.CopyTo(list, 0);
            return list;
        }
        // Convert can't convert to a nullable type, so the type inside it is used. An empty cell
        // is null for int? but a fault for int.
        var numberType = Nullable.GetUnderlyingType(type) ?? type;
        if (cell == "" && numberType != type) return null;
        try { return Convert.ChangeType(cell, numberType, CultureInfo.InvariantCulture); }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            reportFault($"\"{cell}\" is no {numberType.Name}");
            return Activator.CreateInstance(numberType);
        }
    }

    /// <summary>Reads one entry of a list: a plain value, or a record whose parts are joined by colons.</summary>
    static object? ParseEntry(Type type, string entry, Action<string> reportFault)
    {
        if (type == typeof(string) || type.IsPrimitive) return ParseValue(type, column: "", entry, reportFault);
        var recordType = Activator.CreateInstance(type);
        // Parts go to fields by position, in the order that GetFields gives. Zip ends with the
        // shorter side: for three fields, "7:2" is reported, sets two and leaves the third at its
        // default.
        var (fields, parts) = (type.GetFields(), entry.Split(':'));
        if (parts.Length != fields.Length) reportFault($"\"{entry}\" needs {fields.Length} parts");
        foreach (var (field, part) in fields.Zip(parts))
            field.SetValue(recordType, ParseValue(field.FieldType, field.Name, part, reportFault));
        return recordType;
    }

    /// <summary>Returns "-10d" or "+30d 12:00" as a date in the form that the wire has.</summary>
    static string? ParseDate(string cell, Action<string> reportFault)
    {
        if (cell == "") return null;
        // The pattern would match this cell too and count 3650 days, so it is caught first.
        if (cell == "+3650d") return WorldData.NeverEnds;
        var match = DateOffsetPattern().Match(cell);
        if (!match.Success)
        {
            reportFault($"no date: \"{cell}\"");
            return null;
        }
        var time = match.Groups["time"] is { Success: true } timeText
            ? TimeSpan.ParseExact(timeText.Value, @"hh\:mm", CultureInfo.InvariantCulture)
            : default;
        // "+30d 12:00" is 30 days and 12 hours after CalendarStart; without a time, only the days
        // are added.
        return (WorldData.CalendarStart.AddDays(int.Parse(match.Groups["days"].Value)) + time)
            .ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"^(?<days>[+-]\d+)d( (?<time>([01]\d|2[0-3]):[0-5]\d))?$")]
    private static partial Regex DateOffsetPattern();
}
