using Quorel.Features.Cutscene.Tables;
using Type = Quorel.Features.Theater.Show.PerformanceDownloadType;

namespace Quorel.Features.Theater.Show;

/// <summary>Downloads a play: its music while it is cast, and all other files before it begins.</summary>
public sealed class PerformanceDownloadManager(PerformanceData data, Tag tagName)
{
    /// <summary>The number of files that are requested in one frame.</summary>
    const int Step = 10;

    /// <param name="finish">Called with the name of the music's cue sheet, which may be empty. Not called if there is
    /// no such play.</param>
    public IEnumerator BGM(Action<string> finish)
    {
        for (var master = CreateMaster(); master.MoveNext();) yield return null;
        if (data.Asset is not { } asset) yield break;
        if (asset.bgmList is [var song, ..])
        {
            AskForSheet(song.downloadPath, song.streaming);
            finish(song.cueSheetName);
        }
        else finish("");
    }

    /// <param name="finish">Called when all files are there. A dialog offers to try failed files again. Not called if
    /// there is no such play.</param>
    public IEnumerator All(Action finish)
    {
        AppLoading.On();
        var requests = new List<AppResourceManager.Request?>();
        foreach (string path in PerformanceData.Templates) requests.Add(Ask(path));
        foreach (var one in data.Unit) requests.Add(Ask(one.Picture));
        yield return null;
        for (var master = CreateMaster(); master.MoveNext();) yield return null;

        int asked = 0;
        var rows = (data.Asset?.placeList ?? [])
            .SelectMany(static group => group.dataList.Select(row => (group.type, row.resourcePath))).ToList();
        foreach (var (_, path) in rows)
        {
            requests.Add(Ask(path));
            if (++asked % Step == 0) yield return null;
        }
        while (requests.Exists(IsComing)) yield return null;

        // Some of the files are tables that name further files.
        foreach (var (type, path) in rows)
        {
            requests.AddRange(NamedBy(type, path));
            if (++asked % Step == 0) yield return null;
        }
        while (requests.Exists(IsComing)) yield return null;
        AppLoading.Off();
        App.Assert(data.Asset != null, $"There is no play {data.TheaterId}");
        if (data.Asset != null) finish();
    }

    IEnumerator CreateMaster()
    {
        var request = Ask(data.GetPathMaster());
        while (IsComing(request)) yield return null;
        data.LoadAsset();
    }

    /// <summary>Whether a file is still on its way. A request that was given up isn't.</summary>
    static bool IsComing(AppResourceManager.Request? request) => request is { IsDone: false };

    List<AppResourceManager.Request?> NamedBy(Type type, string path) => type switch
    {
        Type.ReelSoundFile => [.. Rows<ReelSoundAsset, ReelSoundScriptableData>(path)
            .SelectMany(row => AskForSheet("Sound/" + row.cueSheet, row.streaming))],
        Type.ReelVoiceFile => [.. Rows<ReelVoiceAsset, ReelVoiceScriptableData>(path)
            .Where(row => row.charaNumber > 0 && row.charaNumber <= data.Unit.Count)
            .Select(row => (Sheet: string.Format(System.Globalization.CultureInfo.InvariantCulture, row.cueSheet,
                data.GetCharaIds()[row.charaNumber - 1]), row.streaming)).Distinct()
            .SelectMany(one => AskForSheet("Sound/" + one.Sheet, one.streaming))],
        Type.ReelMessageInfoFile =>
            [.. Rows<ReelMessageInfoAsset, ReelMessageInfoScriptableData>(path).Select(row => Ask(row.filePath))],
        Type.ReelEmoIconFile =>
            [.. Rows<ReelEmoIconAsset, ReelEmoIconScriptableData>(path).Select(row => Ask(row.filePath))],
        Type.ReelShowLabelInfoFile =>
            [.. Rows<ReelShowLabelInfoAsset, ReelShowLabelInfoLabel>(path).Select(row => Ask(row.filePath))],
        _ => [],
    };

    IEnumerable<TRow> Rows<TTable, TRow>(string path) where TTable : class, ICutsceneRows<TRow> =>
        AppResourceManager.Load<TTable>(path, tagName)?.Filled ?? [];

    AppResourceManager.Request? Ask(string path) => AppResourceManager.Download(path, tagName);
    List<AppResourceManager.Request?> AskForSheet(string path, bool streaming) =>
        streaming ? [Ask(path + ".bank"), Ask(path + ".stream")] : [Ask(path + ".bank")];
}
