namespace Quorel.Content.Tool;

/// <summary>Reads tables: files with tabs between the cells, whose first line names the columns.</summary>
public static class TableFile
{
    /// <summary>Returns the rows of a table, with their cells by column name.</summary>
    public static List<Dictionary<string, string>> Read(string file)
    {
        string[][] lines = [.. File.ReadLines(file).Select(static line => line.Split('\t'))];
        return [.. lines.Skip(1)
            .Select(line => lines[0].Zip(line).ToDictionary(static cell => cell.First, static cell => cell.Second))];
    }
}
