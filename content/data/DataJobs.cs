using Quorel.Content.Tool;

namespace Quorel.Content.Data;

/// <summary>Records that the client loads by path: `data/Download/DownloadInfo.json` becomes "DataAsset/Download/DownloadInfo.asset".</summary>
public static class DataJobs
{
    public static IEnumerable<Job> All(string content)
    {
        string folder = Path.Combine(content, "data");
        foreach (string file in Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories))
            yield return new("DataAsset/" + Path.ChangeExtension(Path.GetRelativePath(folder, file), ".asset").Replace('\\', '/'), [file], "1",
                path => File.Copy(file, path, overwrite: true));
    }
}
