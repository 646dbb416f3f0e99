/*
 * Runs the credits as a screen of their own. FromNext reads the section from the arguments and
 * keeps them all, DownloadResource fetches the prefab, the data asset and what that asset lists,
 * Init creates the main script and gives it the asset, and UpdateStart sets it going. Each step
 * relies on the one before, and the section in SceneData selects the paths throughout.
 */
namespace Quorel.Features.Story.Staffroll;

/// <summary>
/// Shows the credits after the last episode of a part of the story. The rewards of that episode are handed on to the
/// list of stories.
/// </summary>
[ScreenOf(AppSceneType.SceneType.StaffRoll)]
public sealed class AppSceneStaffRoll() : AppScene<AppSceneStaffRoll>(TagName, Texts.Dialog)
{
    /// <param name="args">All arguments of the screen, which are handed on to the next one.</param>
    public sealed record StaffRollSceneData(int sectionId, (string, object?)[] args);

    public static readonly Tag TagName = new("StaffRoll");
    public const string PathSea = "Prefab/UI/StaffRoll/StaffRoll02_Sea";

    /// <summary>The number of the song "Leave a Light On".</summary>
    public const int SongId = 6;
    const int LastSection = 2;

    public StaffRollMain MainScript { get; private set; } = null!;
    public StaffRollSceneData SceneData { get; private set; } = new(sectionId: 1, []);

    /// <summary>
    /// Section 2 gives StaffRoll02.
    /// </summary>
    public static string PathMain(int section) => $"Prefab/UI/StaffRoll/StaffRoll{section:00}";
    public static string GetPathAsset(int section) => $"DataAsset/StaffRoll/Staffroll_{section:00}.asset";

    /// <summary>
    /// Falls back to an empty asset when loading fails, so users of its lists needn't check for
    /// null.
    /// </summary>
    StaffRollDataAsset Asset =>
        AppResourceManager.Load<StaffRollDataAsset>(GetPathAsset(SceneData.sectionId), TagName) ?? new();

    /// <summary>
    /// A missing or non-integer section becomes 1, and others are forced into 1 to 2, so 7 gives 2.
    /// Null arguments give an empty array.
    /// </summary>
    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        SceneData = new(Math.Clamp(args?.GetValueOrDefault("sectionId") as int? ?? 1, 1, LastSection),
            [.. (args ?? []).Select(static one => (one.Key, one.Value))]);

    /// <summary>
    /// Only FromNext fills SceneData, so the other ways in raise an assertion.
    /// </summary>
    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定");
    public override void FromBack(int shownId) => App.Assert("FromBackが未設定");

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download([PathMain(SceneData.sectionId)], TagName);
        // The asset must have arrived before its lists can say what else to download.
        var request = AppResourceManager.Download(GetPathAsset(SceneData.sectionId), TagName);
        while (request is { IsDone: false }) yield return null;
        var asset = Asset;
        SysDownload.Download(
            [.. asset.templateList.Select(static row => row.resourcePath).Where(static path => path != "")], TagName);
        foreach (var song in asset.bgmList)
        {
            SysDownload.Download($"Sound/{song.path}.bank", TagName);
            // A streamed song needs this second file besides its bank.
            if (song.streaming) SysDownload.Download($"Sound/{song.path}.stream", TagName);
        }
    }

    public override IEnumerator Init()
    {
        // Stays on until UnloadResource turns it off, so the two calls must remain a pair.
        AppIdleTimerDisabled.On();
        AppBgmManager.Instance?.PlayStop();
        MainScript = AppUIManager.CreateInstance<StaffRollMain>(PathMain(SceneData.sectionId), App.UI.Main, TagName);
        MainScript.onAwake(Asset);
        yield break;
    }

    public override void UpdateStart() => MainScript.onStart();

    public override void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        base.UnloadResource();
    }
}
