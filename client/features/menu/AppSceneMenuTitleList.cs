/*
 * Prepares the title list screen and, once its page is in, announces new titles. onAwake must run
 * first, because the later steps use the announcer and the optional tutorial it makes.
 * DownloadResource requests the files, Init loads the announcer's strings and opens the page, and
 * UpdateStart needs that page. UnloadResource gives back the strings that Init loaded.
 */
namespace Quorel.Features.Menu;

/// <summary>The screen with all titles, and with the coat on which the player wears two of them.</summary>
[ScreenOf(AppSceneType.SceneType.MenuTitleList)]
public sealed class AppSceneMenuTitleList()
    : AppScene<AppSceneMenuTitleList>(TagName, Texts.D_Title, Texts.D_TitleText, Texts.TitleList, Texts.D_Music,
        Texts.Event, Texts.D_Event)
{
    public static readonly Tag TagName = new("TitleList");
    const string SceneryName = "wardrobe";

    MenuTitleListMain m_main = null!;
    MenuTitleAnnounceManager m_titleAnnouncer = null!;
    TutorialSubManager? m_help;

    protected override void onAwake()
    {
        m_titleAnnouncer = Object.Add<MenuTitleAnnounceManager>();
        m_help = TutorialSubManager.CreateIfUnseen(TutorialSubDef.ScreenType.Title, TagName);
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, MenuTitleListMain.Path, MenuTitleListItemMain.Path,
            MenuTitleListConfirmMain.Path, UIDialogRewardItem.MessagePath, SysPath.GetTitle(0));
        // A player whose title list is null counts as having none, so nothing more than the
        // pictures requested above is added.
        SysDownload.Download(
            (SysUser.Instance.u_title ?? []).Select(static row => SysPath.GetTitle(row.title_id)), TagName);
        Scenery.Download(SceneryName, TagName);
        m_help?.DownloadResource();
        m_titleAnnouncer.Download(TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield break;
    }

    public override IEnumerator Init()
    {
        // Stepping the loader by hand yields one frame per step, so the page opens only after the
        // strings are there.
        for (var loading = m_titleAnnouncer.LoadString(); loading.MoveNext();) yield return null;
        m_help?.Init();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        m_main = ScreenPage.Open<MenuTitleListMain>(MenuTitleListMain.Path, SceneryName, TagName, ScreenType.Menu_Top);
        m_main.Init();
    }

    public override void UpdateStart() => m_main.In(() =>
    {
        // With a tutorial, the announcement is its finish callback, so the two don't start
        // together.
        if (m_help != null) m_help.In(finishDel: AnnounceNewTitles, reportsAsSeen: true);
        else AnnounceNewTitles();
    });

    void AnnounceNewTitles() => m_titleAnnouncer.Announce(static () => { }, openTitles: null, TagName);

    public override void UnloadResource()
    {
        base.UnloadResource();
        m_titleAnnouncer.UnLoadString();
    }
}
