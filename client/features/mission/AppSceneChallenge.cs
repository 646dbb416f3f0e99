using Quorel.Features.Tutorial;
using System.Collections;

namespace Quorel.Features.Mission;

/// <summary>The missions of the day, of the week, and those that stay for a while.</summary>
[ScreenOf(AppSceneType.SceneType.Challenge)]
public sealed class AppSceneChallenge() : AppScene<AppSceneChallenge>(TagName, FixedStringAppCategory.ID.Challenge, FixedStringAppCategory.ID.Mypage, FixedStringAppCategory.ID.D_Challenge)
{
    public enum ChallengeType { None = -1, Daily, Weekly, Limited, Max }

    public const string TagName = "Challenge";
    const string Place = "ferry-hall";

    /// <summary>Help that is due.</summary>
    public TutorialSubManager? SubTutorial { get; private set; }
    public ChallengeMain Main { get; private set; } = null!;

    public override IEnumerator DownloadResource()
    {
        if (SysRequestTutorial.IsSub((int)TutorialSubDef.ScreenType.Challenge)) SubTutorial = new(TutorialSubDef.ScreenType.Challenge, TagName);
        SubTutorial?.DownloadResource();
        GuidedPage.Download(ChallengeMain.Path, Place, TagName);
        SysDownload.Download(TagName, ChallengeItemMain.Path, ChallengeDialogInfo.Path, UIDialogReceiveMany.Path);
        foreach (var kind in (ReadOnlySpan<ChallengeType>)[ChallengeType.Daily, ChallengeType.Weekly, ChallengeType.Limited])
            foreach (var task in ChallengeTask.All(kind)) SysDownload.Download(task.Rewards, TagName);
        if (ChallengeMain.Guest is { } guest)
        {
            SysDownload.Download(SysPath.GetCard20(guest.Chara, guest.Look), TagName);
            SysDownload.Download(SysSound.GetChallengeVoice(guest.Chara), TagName);
        }
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        SubTutorial?.Init();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        Main = GuidedPage.Open(ChallengeMain.Path, Place, TagName, ScreenType.Mypage_Top).Object.First<ChallengeMain>()!;
        Main.Select(ChallengeType.Daily);
        yield break;
    }

    public override void UpdateStart() => Main.Start();
}
