using Quorel.Features.Cutscene.Tables;
using Type = Quorel.Features.Theater.Show.PerformanceDownloadType;

namespace Quorel.Features.Theater.Show;

/// <summary>Downloads a play: its music while it is cast, and all other files before it begins.</summary>
public sealed class PerformanceDownloadManager(PerformanceData performance, Tag tagName)
{
    /// <summary>The number of files that are requested in one frame.</summary>
    const int RequestsPerFrame = 10;

    /// <param name="finish">Called with the name of the music's cue sheet, which may be empty. Not called if there is
    /// no such play.</param>
    public IEnumerator BGM(Action<string> finish)
    {
        for (var steps = CreateMaster(); steps.MoveNext();) yield return null;
        if (performance.Asset is not { } asset) yield break;
        if (asset.bgmList is [var song, ..])
        {
            RequestSheet(song.downloadPath, song.streaming);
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
        foreach (string path in PerformanceData.Templates) requests.Add(RequestFile(path));
        foreach (var member in performance.Unit) requests.Add(RequestFile(member.Picture));
        yield return null;
        for (var steps = CreateMaster(); steps.MoveNext();) yield return null;

        int requestCount = 0;
        var rows = (performance.Asset?.placeList ?? [])
            .SelectMany(static group => group.dataList.Select(row => (group.type, row.resourcePath))).ToList();
        foreach (var (_, path) in rows)
        {
            requests.Add(RequestFile(path));
            if (++requestCount % RequestsPerFrame == 0) yield return null;
        }
        while (requests.Exists(IsPending)) yield return null;

        // Some of the files are tables that name further files.
        foreach (var (tableType, path) in rows)
        {
            requests.AddRange(RequestNamedFiles(tableType, path));
            if (++requestCount % RequestsPerFrame == 0) yield return null;
        }
        while (requests.Exists(IsPending)) yield return null;
        AppLoading.Off();
        App.Assert(performance.Asset != null, $"There is no play {performance.TheaterId}");
        if (performance.Asset != null) finish();
    }

    IEnumerator CreateMaster()
    {
        var request = RequestFile(performance.GetPathMaster());
        while (IsPending(request)) yield return null;
        performance.LoadAsset();
    }

    /// <summary>Whether a file is still on its way. A request that was given up isn't.</summary>
    static bool IsPending(AppResourceManager.Request? request) => request is { IsDone: false };

    /// <summary>The voice of the actor who plays a row's figure.</summary>
    string GetVoiceSheet(ReelVoiceScriptableData row)
    {
        int actorId = performance.GetCharaIds()[row.charaNumber - 1];
        return string.Format(System.Globalization.CultureInfo.InvariantCulture, row.cueSheet, actorId);
    }

    List<AppResourceManager.Request?> RequestNamedFiles(Type tableType, string path) => tableType switch
    {
        Type.ReelSoundFile => [.. LoadRows<ReelSoundAsset, ReelSoundScriptableData>(path)
            .SelectMany(row => RequestSheet("Sound/" + row.cueSheet, row.streaming))],
        Type.ReelVoiceFile => [.. LoadRows<ReelVoiceAsset, ReelVoiceScriptableData>(path)
            .Where(row => row.charaNumber > 0 && row.charaNumber <= performance.Unit.Count)
            .Select(row => (Sheet: GetVoiceSheet(row), row.streaming)).Distinct()
            .SelectMany(soundSheet => RequestSheet("Sound/" + soundSheet.Sheet, soundSheet.streaming))],
        Type.ReelMessageInfoFile =>
            [.. LoadRows<ReelMessageInfoAsset, ReelMessageInfoScriptableData>(path)
                .Select(row => RequestFile(row.filePath))],
        Type.ReelEmoIconFile =>
            [.. LoadRows<ReelEmoIconAsset, ReelEmoIconScriptableData>(path).Select(row => RequestFile(row.filePath))],
        Type.ReelShowLabelInfoFile =>
            [.. LoadRows<ReelShowLabelInfoAsset, ReelShowLabelInfoLabel>(path)
                .Select(row => RequestFile(row.filePath))],
        _ => [],
    };

    IEnumerable<TRow> LoadRows<TTable, TRow>(string path) where TTable : class, ICutsceneRows<TRow> =>
        AppResourceManager.Load<TTable>(path, tagName)?.FilledRows ?? [];

    AppResourceManager.Request? RequestFile(string path) => AppResourceManager.Download(path, tagName);
    List<AppResourceManager.Request?> RequestSheet(string path, bool isStreamed) =>
        isStreamed ? [RequestFile(path + ".bank"), RequestFile(path + ".stream")] : [RequestFile(path + ".bank")];
}
