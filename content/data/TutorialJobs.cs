using Quorel.Content.Templates.Title;
using Quorel.Content.Tool;
using Quorel.Features.Tutorial;
using static Quorel.Core.AppScreen;

namespace Quorel.Content.Data;

/// <summary>
/// Packs the tutorial: what the guide says, where she points, on which screen a step that was broken off goes on, and
/// the pages of help.
/// </summary>
public static class TutorialJobs
{
    public static IEnumerable<Job> All(string contentFolder)
    {
        yield return Job.OfAsset(TutorialMainInfoAsset.AssetPath, new TutorialMainInfoAsset
        {
            cursors = [.. LightAndHand.All.Select(static light => light.Data)],
            navis = [.. ReadRows(contentFolder, "navis").GroupBy(static row => (Step: row["step"], Group: row["group"]))
                .Select(static lines => new TutorialMainInfoAsset.NaviData(int.Parse(lines.Key.Step),
                    int.Parse(lines.Key.Group),
                    [.. lines.Select(static row => new TutorialMainInfoAsset.Navi(int.Parse(row["face"]),
                        int.Parse(row["cue"]), UnescapeLines(row["text"])))]))],
            scenes = [.. ReadRows(contentFolder, "scenes")
                .Select(static row => new TutorialMainInfoAsset.SceneData(int.Parse(row["step"]),
                    ScreenIds[(int)Enum.Parse<ScreenType>(row["screen"])]))],
        });
        yield return Job.OfAsset(TutorialSubInfoAsset.AssetPath, new TutorialSubInfoAsset
        {
            guides = [.. ReadRows(contentFolder, "guides").GroupBy(static row => row["id"])
                .Select(static pages => new TutorialSubInfoAsset.GuideData(int.Parse(pages.Key), pathUI: "",
                    [.. pages.Select(static row =>
                        new TutorialSubInfoAsset.Guide(row["picture"], UnescapeLines(row["text"])))]))],
        });
    }

    /// <summary>Returns the rows of a table below `data/Tutorial`, with their cells by column name.</summary>
    public static List<Dictionary<string, string>> ReadRows(string contentFolder, string table) =>
        TableFile.Read(Path.Combine(contentFolder, "data", "Tutorial", table + ".tsv"));

    static string UnescapeLines(string cell) => cell.Replace("\\n", "\n");
}
