using System.Text;
using Microsoft.Data.Sqlite;
using Quorel.Content.Tool;
using TesselLib;

namespace Quorel.Content.Text;

/// <summary>
/// Packs the tables of texts into the strings database, and the lists of banned words and allowed letters.
/// </summary>
public static class TextJobs
{
    /// <summary>
    /// The folders with tables of texts, whose columns are number, name and text; a file's name is the category.
    /// </summary>
    static readonly string[] s_folders = ["texts", "world/texts"];

    public static IEnumerable<Job> All(string contentFolder)
    {
        string[] tables =
        [
            .. s_folders.SelectMany(folder => Directory.GetFiles(Path.Combine(contentFolder, folder), "*.tsv"))
                .Order(StringComparer.Ordinal)
        ];
        // The files that come with the program serve until the first download, and the downloaded ones after it.
        foreach (string folder in (string[])["resource/string/", "package/AssetBundle/string/"])
        {
            yield return new(folder + "strings.sqlite3", tables,
                Settings: "version 1", path => WriteDatabase(path, tables));
            foreach (string listName in (string[])["wordfilter", "wordfilterout"])
            {
                string wordsPath = Path.Combine(contentFolder, "texts", listName + ".txt");
                yield return new($"{folder}{listName}.bin", [wordsPath], Settings: "version 1",
                    path => File.Copy(wordsPath, path, overwrite: true));
            }
        }
    }

    static void WriteDatabase(string path, IEnumerable<string> tables)
    {
        File.Delete(path);
        using var database = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path, Pooling = false
        }.ToString());
        database.Open();
        using var create = database.CreateCommand();
        create.CommandText = """
            PRAGMA journal_mode = OFF;
            CREATE TABLE strings (id INTEGER NOT NULL, jpn TEXT, category TEXT NOT NULL,
                PRIMARY KEY (category, id)) WITHOUT ROWID
            """;
        create.ExecuteNonQuery();
        using var transaction = database.BeginTransaction();
        using var insertCommand = database.CreateCommand();
        insertCommand.CommandText = "INSERT INTO strings VALUES (@id, @text, @category)";
        var (id, text, category) = (insertCommand.Parameters.Add("@id", SqliteType.Integer),
            insertCommand.Parameters.Add("@text", SqliteType.Text),
            insertCommand.Parameters.Add("@category", SqliteType.Text));
        foreach (string table in tables)
            foreach (var row in File.ReadLines(table, Encoding.UTF8).Skip(1).Where(line => line.Length > 0)
                .Select(line => line.Split('\t')))
            {
                id.Value = int.Parse(row[0]);
                // A text that nobody has written yet shows its name.
                string shownText = row.Length > 2 ? row[2] : row[1];
                text.Value = StringScrambler.Scramble(shownText.Replace("\\n", "\n"));
                category.Value = Path.GetFileNameWithoutExtension(table);
                try { insertCommand.ExecuteNonQuery(); }
                catch (SqliteException e)
                {
                    throw new InvalidDataException($"{Path.GetFileName(table)}, number {row[0]}: {e.Message}");
                }
            }
        transaction.Commit();
    }
}
