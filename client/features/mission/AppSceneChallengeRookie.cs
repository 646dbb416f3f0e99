namespace Quorel.Features.Mission;

/// <summary>The first nine things to do in the game, on a board that notices what was done.</summary>
[ScreenOf(AppSceneType.SceneType.ChallengeRookie)]
public sealed class AppSceneChallengeRookie()
    : AppScene<AppSceneChallengeRookie>(TagName, Texts.Rookie, Texts.D_RookieText)
{
    public static readonly Tag TagName = new("ChallengeRookie");

    ChallengeRookieMain m_rookie = null!;

    /// <summary>Help that is due.</summary>
    public TutorialSubManager? subTutorial { get; private set; }

    public override IEnumerator DownloadResource()
    {
        subTutorial = TutorialSubManager.Due(TutorialSubDef.ScreenType.Rookie, TagName);
        subTutorial?.DownloadResource();
        GuidedPage.Download(ChallengeRookieMain.Path, "", TagName);
        SysDownload.Several(TagName, ChallengeRookiePanelMain.Path, UIDialogReceiveMany.Path,
            ChallengeRookieMain.PathPanelMain);
        SysDownload.Download(ChallengeRookieMain.Crab, TagName);
        foreach (var task in SysMaster.Instance.m_task_rookie ?? [])
            SysDownload.Download(task.reward?.item_event_info, TagName);
        SysDownload.Download(SysSound.GetChallengeRookieSe(), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        subTutorial?.Init();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        m_rookie = ScreenPage.Open<ChallengeRookieMain>(ChallengeRookieMain.Path, "", TagName, ScreenType.Mypage_Top);
        m_rookie.Init();
        yield break;
    }

    public override void UpdateStart() => m_rookie.Request();
}
