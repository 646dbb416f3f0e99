using System.Text.Json;
using Quorel.Content.Templates.Title;
using Quorel.Content.Tool;
using Quorel.Engine.Assets;
using Quorel.Features.Tutorial;
using static Quorel.Core.AppScreen;

namespace Quorel.Content.Data;

/// <summary>
/// Packs the tutorial: what the guide says, where she points, on which screen a step that was broken off goes on, and
/// the pages of help.
/// </summary>
public static class TutorialJobs
{
    public static IEnumerable<Job> All(string content)
    {
        yield return CreateAssetJob(TutorialMainInfoAsset.AssetPath, new TutorialMainInfoAsset
        {
            cursors = [.. GuidingLight.All.Select(static light => light.Data)],
            navis = [.. ReadRows(content, "navis").GroupBy(static row => (Step: row[0], Group: row[1]))
                .Select(static said => new TutorialMainInfoAsset.NaviData(int.Parse(said.Key.Step),
                    int.Parse(said.Key.Group),
                    [.. said.Select(static row => new TutorialMainInfoAsset.Navi(int.Parse(row[2]),
                        int.Parse(row[3]), UnescapeLines(row[4])))]))],
            scenes = [.. ReadRows(content, "scenes")
                .Select(static row => new TutorialMainInfoAsset.SceneData(int.Parse(row[0]),
                    ScreenIds[(int)Enum.Parse<ScreenType>(row[1])]))],
        });
        yield return CreateAssetJob(TutorialSubInfoAsset.AssetPath, new TutorialSubInfoAsset
        {
            guides = [.. ReadRows(content, "guides").GroupBy(static row => row[0])
                .Select(static pages => new TutorialSubInfoAsset.GuideData(int.Parse(pages.Key), "",
                    [.. pages.Select(static row => new TutorialSubInfoAsset.Guide(row[2], UnescapeLines(row[3])))]))],
        });
    }

    /// <summary>The cells of a table below `data/Tutorial`, without its heading.</summary>
    public static string[][] ReadRows(string content, string table) =>
        [.. File.ReadLines(Path.Combine(content, "data", "Tutorial", table + ".tsv")).Skip(1)
            .Select(static line => line.Split('\t'))];

    static string UnescapeLines(string cell) => cell.Replace("\\n", "\n");

    static Job CreateAssetJob(string path, object asset)
    {
        string text = JsonSerializer.Serialize(asset, asset.GetType(), AssetLibrary.Json);
        return new(path, [], text, file => File.WriteAllText(file, text));
    }
}
