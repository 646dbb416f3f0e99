namespace Quorel.Features.Mission;

/// <summary>
/// The screen of the beginners' tasks: the first nine things to do in the game, on a board that shows which of them are
/// done.
/// </summary>
[ScreenOf(AppSceneType.SceneType.ChallengeRookie)]
public sealed class AppSceneChallengeRookie()
    : AppScene<AppSceneChallengeRookie>(TagName, Texts.Rookie, Texts.D_RookieText)
{
    public static readonly Tag TagName = new("ChallengeRookie");

    ChallengeRookieMain m_rookie = null!;

    /// <summary>The help that the player hasn't seen yet; null when there is none.</summary>
    public TutorialSubManager? subTutorial { get; private set; }

    public override IEnumerator DownloadResource()
    {
        subTutorial = TutorialSubManager.CreateIfUnseen(TutorialSubDef.ScreenType.Rookie, TagName);
        subTutorial?.DownloadResource();
        GuidedPage.Download(ChallengeRookieMain.Path, sceneryName: "", TagName);
        SysDownload.DownloadAll(TagName, ChallengeRookiePanelMain.Path,
            UIDialogReceiveMany.Path, ChallengeRookieMain.PathPanelMain);
        SysDownload.Download(ChallengeRookieMain.CrabPictures, TagName);
        foreach (var task in SysMaster.Instance.m_task_rookie ?? [])
            SysDownload.Download(task.reward?.item_event_info, TagName);
        SysDownload.Download(SysSound.GetChallengeRookieSe(), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        subTutorial?.Init();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        m_rookie = ScreenPage.Open<ChallengeRookieMain>(ChallengeRookieMain.Path,
            sceneryName: "", TagName, ScreenType.Mypage_Top);
        m_rookie.Init();
        yield break;
    }

    public override void UpdateStart() => m_rookie.Request();
}
