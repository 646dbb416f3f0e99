namespace Quorel.Features.Jukebox;

/// <summary>The screen of the jukebox: the player's songs, and the three of them that play on the home page.</summary>
[ScreenOf(AppSceneType.SceneType.MenuJukebox)]
public sealed class AppSceneMenuJukebox()
    : AppScene<AppSceneMenuJukebox>(TagName, Texts.Jukebox, Texts.D_Music, Texts.D_MusicSummary, Texts.D_MusicDetail)
{
    public static readonly Tag TagName = new("Jukebox");
    const string SceneryName = "kiosk";

    /// <summary>The picture for songs without a sleeve of their own, and for free places.</summary>
    static string PlainSleeve => SysPath.GetJacket(jacketID: 0);

    MenuJukeboxMain m_main = null!;
    TutorialSubManager? m_help;

    /// <summary>Returns the picture of a song's sleeve; the plain one for 0, which is a free place.</summary>
    public static Texture? GetJacketTextue(int musicId) =>
        AppResourceManager.Load<Texture>(SysPath.GetJacket(Math.Max(0, musicId)), TagName)
            ?? AppResourceManager.Load<Texture>(PlainSleeve, TagName);

    protected override void onAwake() =>
        m_help = TutorialSubManager.CreateIfUnseen(TutorialSubDef.ScreenType.Jukebox, TagName);

    public override IEnumerator DownloadResource()
    {
        MenuJukeboxDataManager.ConsistencyJukeBoxSaveData();
        GuidedPage.Download(MenuJukeboxMain.Path, SceneryName, TagName);
        SysDownload.DownloadAll(TagName, MenuJukeboxItemMain.Path, DialogContLSetMusicMain.Path,
            DialogContWMusicListScrollMain.Path, DialogContWMusicListItemMain.Path,
            DialogContWMusicInfoMain.Path, PlainSleeve);
        SysDownload.Download(
            (SysUser.Instance.u_music ?? []).Select(static row => SysPath.GetJacket(row.music_id)), TagName);
        m_help?.DownloadResource();
        yield break;
    }

    public override IEnumerator Init()
    {
        m_help?.Init();
        AppBgmManager.Instance?.KeepPlaying();
        m_main = ScreenPage.Open<MenuJukeboxMain>(MenuJukeboxMain.Path, SceneryName, TagName, ScreenType.Menu_Top);
        m_main.Init();
        yield break;
    }

    public override void UpdateStart() => m_main.In(() =>
    {
        if (m_help == null) m_main.Greet();
        else m_help.In(m_main.Greet, reportsAsSeen: true);
    });
}
