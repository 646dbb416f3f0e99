namespace Quorel.Features.Present;

/// <summary>Everything that waits for the player, and what he has received so far.</summary>
[ScreenOf(AppSceneType.SceneType.Present)]
public sealed class AppScenePresent()
    : AppScene<AppScenePresent>(TagName, Texts.Present, Texts.D_Music, Texts.Event, Texts.D_Event)
{
    public const string TagName = "Present";
    const string Place = "lost-property";

    readonly PresentData m_data = new();
    PresentMain? m_main;

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(PresentMain.Path, Place, TagName);
        SysDownload.Several(TagName, PresentItemMain.Path, UIDialogPresentListFilterBtnItem.Path,
            UIDialogPresentHistoryFilterBtnItem.Path, Mission.UIDialogReceiveMany.Path);
        AppBgmManager.Instance?.MusicDownload();
        for (var box = m_data.UpdateBox(); box.MoveNext();) yield return null;
    }

    public override IEnumerator Init()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        m_main = GuidedPage.Open<PresentMain>(PresentMain.Path, Place, TagName, ScreenType.Mypage_Top);
        m_main.Init(m_data);
        yield break;
    }

    public override void UpdateStart() => m_main?.Start();
}
