using System.Collections;

namespace Quorel.Features.Present;

/// <summary>Everything that waits for the player, and what he has received so far.</summary>
[ScreenOf(AppSceneType.SceneType.Present)]
public sealed class AppScenePresent()
    : AppScene<AppScenePresent>(TagName, FixedStringAppCategory.ID.Present, FixedStringAppCategory.ID.D_Music, FixedStringAppCategory.ID.Event,
        FixedStringAppCategory.ID.D_Event)
{
    public const string TagName = "Present";
    const string Place = "lost-property";

    PresentMain? m_main;

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(PresentMain.Path, Place, TagName);
        SysDownload.Download(TagName, PresentItemMain.Path, Mission.UIDialogReceiveMany.Path);
        AppBgmManager.Instance?.MusicDownload();
        // Whatever the answer is, the change of screens goes on; a refusal leads back to the title by itself.
        enStatusCode? answer = null;
        SysRequestBox.List(status => answer = status);
        while (answer == null) yield return null;
        if (answer != enStatusCode.OK) SysRequest.Then(null)(answer.Value);
        foreach (var present in PresentData.Box()) SysDownload.Download(SysPath.GetIcon(present.Type, present.Id), TagName);
    }

    public override IEnumerator Init()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        m_main = GuidedPage.Open(PresentMain.Path, Place, TagName, ScreenType.Mypage_Top).Object.First<PresentMain>()!;
        m_main.Init();
        yield break;
    }

    public override void UpdateStart() => m_main?.Start();
}
