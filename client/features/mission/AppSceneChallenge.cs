namespace Quorel.Features.Mission;

/// <summary>
/// The screen of the missions: those of the day, those of the week, and limited ones, which stay for a while.
/// </summary>
[ScreenOf(AppSceneType.SceneType.Challenge)]
public sealed class AppSceneChallenge()
    : AppScene<AppSceneChallenge>(TagName, Texts.Challenge, Texts.Mypage, Texts.D_Challenge)
{
    public enum ChallengeType { None = -1, Daily, Weekly, Limited, Max }

    /// <summary>
    /// What a mission asks for. All missions lead to the screen on which they are done, except those that count days or
    /// other missions.
    /// </summary>
    public enum DailyType { Lesson = 1, Digest, Arbeit, Clear = 255 }
    public enum WeeklyType { Login = 1, Lesson, Digest, Arbeit }
    public enum LimitedType { Login = 1, Lesson, Digest, Arbeit, Flower, Clear = 255 }

    public static readonly Tag TagName = new("Challenge");
    const string SceneryName = "ferry-hall";

    ChallengeMain m_challengeMain = null!;

    /// <summary>The help that the player hasn't seen yet; null when there is none.</summary>
    public TutorialSubManager? SubTutorial { get; private set; }

    /// <summary>The event of the limited missions; null when they belong to none.</summary>
    public int? EventID { get; private set; }

    /// <summary>The actor who presents the limited missions; null when there is none.</summary>
    public int? CharaID { get; private set; }

    /// <summary>The path of the picture of the actor who presents the limited missions; empty for none.</summary>
    public string PathChara { get; private set; } = "";

    /// <summary>The text with which the limited missions are presented; null when there is none.</summary>
    public int? StringID { get; private set; }
    public int WelcomeTextId => StringID ?? 0;

    /// <summary>When the limited missions end; null when there are none.</summary>
    public DateTime? EndDate { get; private set; }

    protected override void onAwake()
    {
        if (SysMaster.Instance.m_task_limited_term is not { ed_date: { Length: > 0 } endText } limitedTime) return;
        EventID = limitedTime.event_id;
        StringID = limitedTime.task_serif_id;
        EndDate = SysRequest.StringToDate(endText);
        if (limitedTime is not { pre_filename: { } presenterId, post_filename: { } pictureNumber }) return;
        CharaID = presenterId;
        PathChara = SysPath.GetCard20(presenterId, pictureNumber);
    }

    public override IEnumerator DownloadResource()
    {
        SubTutorial = TutorialSubManager.CreateIfUnseen(TutorialSubDef.ScreenType.Challenge, TagName);
        SubTutorial?.DownloadResource();
        GuidedPage.Download(ChallengeMain.Path, SceneryName, TagName);
        SysDownload.DownloadAll(TagName, ChallengeItemMain.Path, ChallengeDialogInfo.Path, UIDialogReceiveMany.Path);
        for (var challengeType = ChallengeType.Daily; challengeType < ChallengeType.Max; challengeType++)
            foreach (var task in ChallengeTask.All(challengeType)) SysDownload.Download(task.Rewards, TagName);
        if (CharaID is { } presenterId)
        {
            SysDownload.Download(PathChara, TagName);
            SysDownload.Download(SysSound.GetChallengeVoice(presenterId), TagName);
        }
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        SubTutorial?.Init();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        m_challengeMain = ScreenPage.Open<ChallengeMain>(ChallengeMain.Path,
            SceneryName, TagName, ScreenType.Mypage_Top);
        m_challengeMain.OnAwake(ChallengeType.Daily);
        yield break;
    }

    public override void UpdateStart() => m_challengeMain.OnStart();

    /// <summary>Updates the page, after something was received.</summary>
    public static void Refresh() => Instance?.m_challengeMain.Refresh();

    /// <summary>Lets the page leave, and then calls <c>finishDel</c>.</summary>
    public static void EndScreen(Action finishDel) => Instance?.m_challengeMain.EndScreen(finishDel);
}
