using System.Text;
using Quorel.Content.Tool;
using SQLitePCL;
using TesselLib;

namespace Quorel.Content.Text;

/// <summary>Packs the tables of texts into the strings database, and the lists of banned words and allowed letters.</summary>
public static class TextJobs
{
    /// <summary>Where texts stand as tables with the columns number, name and text; the file's name is the category.</summary>
    static readonly string[] s_folders = ["texts", "world/texts"];

    public static IEnumerable<Job> All(string content)
    {
        string[] tables = [.. s_folders.SelectMany(folder => Directory.GetFiles(Path.Combine(content, folder), "*.tsv")).Order(StringComparer.Ordinal)];
        // The delivered copies serve until the first download; from then on the downloaded ones do.
        foreach (string folder in (string[])["resource/string/", "package/AssetBundle/string/"])
        {
            yield return new(folder + "strings.sqlite3", tables, "1", path => WriteDatabase(path, tables));
            foreach (string list in (string[])["wordfilter", "wordfilterout"])
            {
                string words = Path.Combine(content, "texts", list + ".txt");
                yield return new($"{folder}{list}.bin", [words], "1", path => File.Copy(words, path, overwrite: true));
            }
        }
    }

    static void WriteDatabase(string path, IEnumerable<string> tables)
    {
        Batteries_V2.Init();
        File.Delete(path);
        Check(raw.sqlite3_open(path, out var database), database);
        Check(raw.sqlite3_exec(database,
            "PRAGMA journal_mode = OFF; BEGIN; CREATE TABLE strings (id INTEGER NOT NULL, jpn TEXT, category TEXT NOT NULL, PRIMARY KEY (category, id)) WITHOUT ROWID"), database);
        Check(raw.sqlite3_prepare_v2(database, "INSERT INTO strings VALUES (?, ?, ?)", out var insert), database);
        foreach (string table in tables)
            foreach (var row in File.ReadLines(table, Encoding.UTF8).Skip(1).Where(line => line.Length > 0).Select(line => line.Split('\t')))
            {
                raw.sqlite3_bind_int(insert, 1, int.Parse(row[0]));
                // What nobody has written yet shows its name.
                raw.sqlite3_bind_text(insert, 2, StringScrambler.Scramble((row.Length > 2 ? row[2] : row[1]).Replace("\\n", "\n")));
                raw.sqlite3_bind_text(insert, 3, Path.GetFileNameWithoutExtension(table));
                if (raw.sqlite3_step(insert) != raw.SQLITE_DONE)
                    throw new InvalidDataException($"{Path.GetFileName(table)}, number {row[0]}: {raw.sqlite3_errmsg(database).utf8_to_string()}");
                raw.sqlite3_reset(insert);
            }
        insert.Dispose();
        Check(raw.sqlite3_exec(database, "COMMIT"), database);
        Check(raw.sqlite3_close(database), database);
    }

    static void Check(int code, sqlite3 database)
    {
        if (code != raw.SQLITE_OK) throw new InvalidDataException(raw.sqlite3_errmsg(database).utf8_to_string());
    }
}
