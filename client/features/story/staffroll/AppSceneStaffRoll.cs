using System.Collections;

namespace Quorel.Features.Story;

/// <summary>After the last episode of a part everybody is thanked. What came with it goes on to the list of stories.</summary>
[ScreenOf(AppSceneType.SceneType.StaffRoll)]
public sealed class AppSceneStaffRoll() : AppScene<AppSceneStaffRoll>(TagName)
{
    public const string TagName = "StaffRoll", PathSea = "Prefab/UI/StaffRoll/StaffRoll02_Sea";

    /// <summary>"Leave a Light On".</summary>
    public const int Song = 6;

    StaffRollMain m_main = null!;
    int m_section = 1;
    (string, object?)[] m_args = [];

    public static string PathMain(int section) => $"Prefab/UI/StaffRoll/StaffRoll{section:00}";
    static string AssetOf(int section) => $"DataAsset/StaffRoll/Staffroll_{section:00}.asset";

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        m_args = [.. (args ?? []).Select(static one => (one.Key, one.Value))];
        m_section = Math.Clamp(args?.GetValueOrDefault("sectionId") as int? ?? 1, 1, 2);
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download([PathMain(m_section), AssetOf(m_section)], TagName);
        if (m_section == 2) SysDownload.Download(PathSea, TagName);
        AppBgmManager.Instance?.MusicDownload();
        SysDownload.Download(SysSound.GetMusic(Song), TagName);
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppIdleTimerDisabled.On();
        AppBgmManager.Instance?.PlayStop();
        m_main = AppUIManager.CreateInstance(PathMain(m_section), App.UI.Main, TagName).First<StaffRollMain>()!;
        yield break;
    }

    public override void UpdateStart() => m_main.Begin(AppResourceManager.Load<StaffRollDataAsset>(AssetOf(m_section), TagName) ?? new(), () => AppSceneManager.Next(ScreenType.Story_Main_Top, m_args));

    public override void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        base.UnloadResource();
    }
}
