using Quorel.Content.Delivery;
using Quorel.Content.Tool;

namespace Quorel.Content.Data;

/// <summary>
/// Packs records that the client loads by path: `data/Download/DownloadInfo.json` becomes
/// "DataAsset/Download/DownloadInfo.asset". Records in `data/System` are the edition's own and come with the program.
/// </summary>
public static class DataJobs
{
    public static IEnumerable<Job> All(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "data");
        foreach (string file in Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories))
        {
            var name = Path.ChangeExtension(Containers.GetRelativePath(folder, file), ".asset");
            yield return new(name.StartsWith("System/") ? name : "DataAsset/" + name, [file], Settings: "version 1",
                path => File.Copy(file, path, overwrite: true));
        }
    }
}
