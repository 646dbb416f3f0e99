/*
 * Builds four JSON data assets from three tables of skills. All only describes the jobs: a table
 * is read when a job's action runs with the path to write. One table holds the rows of several
 * assets, told apart by the column "set", so each builder picks its own through Rows. The cells
 * are text, which Int, Number and IsOn convert, each with its own rule for an empty cell.
 */
using System.Globalization;
using System.Text.Json;
using Quorel.Content.Tool;
using Quorel.Data;
using Quorel.Engine.Assets;

namespace Quorel.Content.World;

/// <summary>Makes the data assets about skills out of the world's tables.</summary>
public static class SkillJobs
{
    public static IEnumerable<Job> All(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "world", "tables");
        string[] tables = ["asset_skill", "asset_skill_value", "asset_skill_link"];
        string[] files =
            [.. tables.Select(name => Path.Combine(folder, name + ".tsv")), .. WorldSource.SourceFiles(contentFolder)];
        return
        [
            CreateJob(SkillStarDataSet.Path, StarSkills), CreateJob(SkillAdlibDataSet.Path, AdlibSkills),
            CreateJob(SkillLinkDataSet.Path, Links), CreateJob(SkillEventDataSet.Path, EventLinks),
        ];

        Job CreateJob(string name, Func<TableReader, object> createAsset)
        {
            // The module's id changes when the assembly with the data set classes is built from
            // other code, so the version follows the shape of the assets.
            string version = typeof(SkillStarDataSet).Module.ModuleVersionId.ToString();
            return new($"DataAsset/{name}.asset", files, version, path =>
            {
                // Each run gets its own reader, so the jobs share no state.
                var asset = createAsset(new TableReader(folder));
                // The variable is only known as an object, so its runtime type is passed along to
                // say which class is written.
                File.WriteAllBytes(path,
                    JsonSerializer.SerializeToUtf8Bytes(asset, asset.GetType(), AssetLibrary.Json));
            });
        }
    }

    static SkillStarDataSet StarSkills(TableReader tables) => new()
    {
        skillStarDataList = [.. Rows(tables, "asset_skill", "star")
            .Select(row => new SkillStarDataSet.SkillStarData(Int(row, "id"), IsOn(row, "comedy"), IsOn(row, "action"),
                IsOn(row, "serious"), Int(row, "effect")))],
        skillStarEffectDataList = [.. Rows(tables, "asset_skill_value", "star")
            .Select(row => new SkillStarDataSet.SkillStarEffectData(Int(row, "type"), Int(row, "level"),
                Number(row, "value"), row["target"], row["text"]))],
    };

    /// <summary>
    /// Two lists come from asset_skill_value: the rows of the set "rate" hold the probabilities,
    /// and those of "adlib" the effects with their texts.
    /// </summary>
    static SkillAdlibDataSet AdlibSkills(TableReader tables) => new()
    {
        skillAdlibDataList = [.. Rows(tables, "asset_skill", "adlib")
            .Select(row => new SkillAdlibDataSet.SkillAdlibData(Int(row, "id"),
                IsOn(row, "comedy"), IsOn(row, "action"), IsOn(row, "serious"), Int(row, "effect"), Int(row, "rate")))],
        skillAdlibLevelProbabilityDataList = [.. Rows(tables, "asset_skill_value", "rate")
            .Select(row => new SkillAdlibDataSet.SkillAdlibLevelProbabilityData(Int(row, "type"),
                Int(row, "level"), Number(row, "value")))],
        skillAdlibLevelEffectDataList = [.. Rows(tables, "asset_skill_value", "adlib")
            .Select(row => new SkillAdlibDataSet.SkillAdlibLevelEffectData(Int(row, "type"), Int(row, "level"),
                row["text"], Number(row, "value")))],
    };

    static SkillLinkDataSet Links(TableReader tables) => new()
    {
        skillLinkDataList = [.. Rows(tables, "asset_skill_link", "link").Select(row =>
        {
            var linkData = new SkillLinkDataSet.SkillLinkData
            {
                mSkillLinkID = Int(row, "id"), mSkillLinkGroupID = Int(row, "group"), mSection = Int(row, "section"),
                mOpDateTime = row["op_date"],
                mComedy = Number(row, "comedy"), mAction = Number(row, "action"), mSerious = Number(row, "serious"),
            };
            // The targets go into numbered fields, which are set by name after the object is made.
            foreach (var (target, i) in Targets(row))
            {
                // "12:3 15:1" sets mTartget1 to 12, mTartget1Section to 3, mTartget2 to 15 and
                // mTartget2Section to 1. A target without a colon throws.
                var parts = target.Split(':');
                SetField(linkData, $"mTartget{i}", int.Parse(parts[0]));
                SetField(linkData, $"mTartget{i}Section", int.Parse(parts[1]));
            }
            return linkData;
        })],
    };

    static SkillEventDataSet EventLinks(TableReader tables) => new()
    {
        skillEventDataList = [.. Rows(tables, "asset_skill_link", "event").Select(row =>
        {
            var eventLinkData = new SkillEventDataSet.SkillEventData
            {
                mSkillEventID = Int(row, "id"), mComedy = Number(row, "comedy"), mAction = Number(row, "action"),
                mSerious = Number(row, "serious"),
            };
            // Here a target is a plain number without a section, so "12:3" fails to parse.
            foreach (var (target, i) in Targets(row)) SetField(eventLinkData, $"mTartget{i}", int.Parse(target));
            return eventLinkData;
        })],
    };

    /// <summary>
    /// Counts from 1, as the field names do. Repeated spaces leave no gap in the numbers, and an
    /// empty cell gives no targets.
    /// </summary>
    static IEnumerable<(string Target, int Number)> Targets(Dictionary<string, string> row) =>
        row["targets"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((target, i) => (target, i + 1));

    /// <summary>
    /// The name must match the data class letter for letter. A name that the class lacks, as with
    /// more targets than it has fields, throws.
    /// </summary>
    static void SetField(object data, string field, int value) => data.GetType().GetField(field)!.SetValue(data, value);
    static IEnumerable<Dictionary<string, string>> Rows(TableReader tables, string table, string set) =>
        tables.ReadCells(table).Where(row => row["set"] == set);
    /// <summary>
    /// An empty cell means 0; other text that is no whole number throws.
    /// </summary>
    static int Int(Dictionary<string, string> row, string column) =>
        row[column].Length == 0 ? 0 : int.Parse(row[column], CultureInfo.InvariantCulture);
    /// <summary>
    /// An empty cell throws here, unlike in Int. The invariant culture keeps the point as decimal
    /// sign on every machine.
    /// </summary>
    static double Number(Dictionary<string, string> row, string column) =>
        double.Parse(row[column], CultureInfo.InvariantCulture);
    /// <summary>
    /// Only "1" is on; an empty cell or any other text is off.
    /// </summary>
    static bool IsOn(Dictionary<string, string> row, string column) => row[column] == "1";
}
