namespace Quorel.Features.Scout;

/// <summary>
/// The screen of the draws that are open to the player, with a page for each draw. Its screen types differ only in the
/// page shown first.
/// </summary>
[ScreenOf(AppSceneType.SceneType.Scout)]
public sealed class AppSceneScout()
    : AppScene<AppSceneScout>(TagName, Texts.Scout, Texts.D_Scout, Texts.D_ScoutText, Texts.Tutorial)
{
    public static readonly Tag TagName = new("Scout");
    public const string MainPath = "Prefab/UI/Scout/Scout", PathBannerBlank = "Img/Banner01/Banner01_00_000.png",
        ScoutKey = "scout_id";

    const string SceneryName = "last-ferry";

    static readonly Dictionary<ScreenType, Sys.ScoutType> s_firstPages = new()
    {
        [ScreenType.Scout_StartDash] = Sys.ScoutType.StartDush, [ScreenType.Scout_Premium] = Sys.ScoutType.Premium,
        [ScreenType.Scout_Event] = Sys.ScoutType.Event,
        [ScreenType.Scout_Friend] = Sys.ScoutType.Friend, [ScreenType.Scout_Continuity] = Sys.ScoutType.Compensation,
        [ScreenType.Scout_Choice] = Sys.ScoutType.Choice,
        [ScreenType.Scout_Revival] = Sys.ScoutType.Revival,
    };

    ScoutMain m_main = null!;
    int _nextScoutId;

    /// <summary>Opens the screen at the page of this draw.</summary>
    public static void Open(int scoutId) => AppSceneManager.Next(ScreenType.Scout_Premium, (ScoutKey, scoutId));

    /// <summary>Opens the screen at the page of this draw, or refreshes the screen if it is already open.</summary>
    public static void OpenOrRefresh(int scoutId)
    {
        if (Instance is { } list) list.m_main.Refresh();
        else Open(scoutId);
    }

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        _nextScoutId = args?.GetValueOrDefault(ScoutKey) as int? ?? FindFirstScout(screen);

    /// <summary>Returns the draw that a screen type shows first; 0 for the first page.</summary>
    static int FindFirstScout(ScreenType screen)
    {
        if (!s_firstPages.TryGetValue(screen, out var type)) return 0;
        return SysMaster.Instance.m_scout?.LastOrDefault(row =>
            row.scout_type == (int)type && row.scout_id != ScoutRules.TutorialPremiumId)?.scout_id ?? 0;
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, MainPath, ScoutWidgetItem.Path, ScoutManager.ConfirmPath,
            ScoutManager.LetterPath, ScoutManager.HistoryRowPath, ScoutChoice.ListPath, ScoutChoice.RowPath,
            SysPath.Card.Prefab.Icon, PathBannerBlank);
        SysDownload.Download(Enum.GetValues<Sys.ScoutType>().Select(ScoutMain.PathOf), TagName);
        SysDownload.userSkillAsset(TagName);
        SysDownload.UserItems(TagName);
        foreach (var scout in FindOpenScouts())
        {
            SysDownload.Download((scout.card_resources ?? []).Select(static card => SysPath.GetCard02(card)), TagName);
            foreach (int? ticketId in (int?[])[scout.ticket_item_id1, scout.ticket_item_id2, scout.ticket_item_id3])
                if (ticketId is { } id) SysDownload.Download(SysPath.GetItem(id), TagName);
        }
        Scenery.Download(SceneryName, TagName);
        AppBgmManager.Instance?.MusicDownload();
        if (!AppResourceManager.IsDownload) _ = Scenery.Preload(SceneryName, TagName);
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppUICollider.BlockTouches();
        StaticMenu.Instance?.AddBack(); // the back button returns here
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        Scenery.ShowBehindScreen(SceneryName, TagName);
        m_main = AppUIManager.CreateInstance<ScoutMain>(MainPath, App.UI.Main, TagName);
        return m_main.CreatePages(FindOpenScouts());
    }

    public override void UpdateStart() => m_main.Show(_nextScoutId);

    /// <summary>
    /// The draws that are open to the player, in their order. In the tutorial a draw of its own replaces the usual one.
    /// </summary>
    static IReadOnlyList<Comm.Core.Api.GenericObjects.Master.MScoutObject> FindOpenScouts() =>
        [.. (SysMaster.Instance.m_scout ?? [])
            .Where(static row =>
            {
                bool isTutorialDraw = row.scout_id == ScoutRules.TutorialPremiumId;
                bool isPremium = row.scout_type == (int)Sys.ScoutType.Premium;
                return SysUser.TutorialClear ? !isTutorialDraw : isTutorialDraw || !isPremium;
            })
            .Where(static row => ScoutRules.IsOpen(row, SysUser.User, AppUser.Date))
            .OrderBy(static row => row.sort_no)];
}
