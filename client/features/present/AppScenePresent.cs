/*
 * Loads what the present screen needs, then hands its data to the page. The box is requested
 * during the download step and kept in one PresentData, which the page goes on reading and
 * changing. Fill depends on that answer, as Page.Init draws the list at once.
 */
namespace Quorel.Features.Present;

/// <summary>The screen with the presents that wait for the player, and those received so far.</summary>
[ScreenOf(AppSceneType.SceneType.Present)]
public sealed class AppScenePresent()
    : PageScene<AppScenePresent, PresentMain>(PresentMain.Path, SceneryName, ScreenType.Mypage_Top, TagName,
        Texts.Present, Texts.D_Music, Texts.Event, Texts.D_Event)
{
    public static readonly Tag TagName = new("Present");
    const string SceneryName = "lost-property";

    readonly PresentData m_presents = new();

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(PresentMain.Path, SceneryName, TagName);
        SysDownload.DownloadAll(TagName, PresentItemMain.Path,
            PresentItemMain.PathReceived, UIDialogPresentListFilterBtnItem.Path,
            UIDialogPresentHistoryFilterBtnItem.Path, Mission.UIDialogReceiveMany.Path);
        AppBgmManager.Instance?.MusicDownload();
        // Drives the request by hand, one step per frame, until the server's answer has been
        // stored.
        for (var box = m_presents.UpdateBox(); box.MoveNext();) yield return null;
    }

    protected override void Fill()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        Page.Init(m_presents);
    }

    public override void UpdateStart() => Page.Start();
}
