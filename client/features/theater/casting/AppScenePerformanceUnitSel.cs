/*
 * Prepares, shows and leaves the screen on which a play is cast. FromNext or FromBack first fills
 * SceneData with the ids of the play; DownloadResource then fetches what Init needs, and Init
 * fills the manager before it builds the page, Main. UpdateStart lets the page appear, and
 * UnloadResource stops the music and drops the sounds. Both ways out in the title bar go through
 * Leave, which plays the page's closing animation first.
 */
using Quorel.Features.Theater.Show;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting;

/// <summary>The dressing room, where the player gives out the six roles of a play.</summary>
[ScreenOf(AppSceneType.SceneType.PerformanceUnitSel)]
public sealed class AppScenePerformanceUnitSel()
    : AppScene<AppScenePerformanceUnitSel>(TagName, Texts.ShowUnitSel, Texts.D_Theater, Texts.D_TheaterTitle,
    Texts.D_CastTitle, Texts.D_CastText, Texts.Event, Texts.D_Event)
{
    const string Folder = "Prefab/UI/ShowUnitSel/", SceneryName = "dressing-room";
    public static readonly Tag TagName = new("PerformanceUnitSel");
    public const string PagePath = Folder + "ShowUnitSel", CastPath = Folder + "DialogContL_Cast_Item",
        SynopsisPath = Folder + "DialogContL_Synopsis_Item";

    /// <summary>Packs both ids of a play into the one number by which the back button finds the screen again.</summary>
    const int ProgramIdFactor = 10000;

    /// <summary>
    /// Shared by two steps: DownloadResource fetches the background with it, and Init creates the
    /// background from it.
    /// </summary>
    readonly AppPreGBg m_appPreGBg = new();
    /// <summary>
    /// The music's sheet name, which DownloadResource receives, Init plays and UnloadResource
    /// stops; empty while none has been reported.
    /// </summary>
    string m_cueSheetBgm = "";

    public PerformanceUnitSelMain Main { get; private set; } = null!;
    public PerformanceUnitSelTutorialSub TutorialSub { get; } = new(TagName);
    public PerformanceSceneData SceneData { get; private set; } = new();

    /// <summary>
    /// Passes no response, unlike OpenAfterPlay, whose response lets the page show a reward for the
    /// first performance.
    /// </summary>
    public static void Open(int program_id, int theater_id) =>
        AppSceneManager.Next(ScreenType.Acting_Performance_Top, ("program_id", program_id), ("theater_id", theater_id));

    /// <summary>Returns to the dressing room after a play, and shows what its first performance has brought.</summary>
    public static void OpenAfterPlay(PerformanceSceneData sceneData) =>
        AppSceneManager.Next(ScreenType.Acting_Performance_Top, ("program_id", sceneData.programId),
            ("theater_id", sceneData.theaterId), ("response", sceneData.response),
            ("prev_event_point", sceneData.prevEventPoint));

    protected override void onAwake() => Object.Add<PerformanceUnitSelManager>();

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        SceneData = PerformanceSceneData.Of(args);
    /// <summary>
    /// Reverses the packing in Init: program 12 and theater 345 were stored as 120345, which gives
    /// 12 by division and 345 as the remainder. This works only while theater ids stay below 10000.
    /// </summary>
    public override void FromBack(int shownId) =>
        (SceneData.programId, SceneData.theaterId) = (shownId / ProgramIdFactor, shownId % ProgramIdFactor);

    public override IEnumerator DownloadResource()
    {
        AppBgmManager.Instance?.MusicDownload();
        // Runs the nested download one step at a time and gives control back after each, so that
        // waiting doesn't block the game.
        for (var steps = m_appPreGBg.DownloadPreBg(SceneData.programId, TagName); steps.MoveNext();)
            yield return null;
        Scenery.Download(SceneryName, TagName);
        SysDownload.DownloadAll(TagName, PagePath, CastPath, SynopsisPath, SysPath.Card.Prefab.Icon);
        SysDownload.Download(SysSound.TheaterSounds, TagName);
        SysDownload.DialogMemberChangeAlbum(TagName);
        // Only positive ids name a card, so no picture is requested for empty roles.
        SysDownload.Download(PerformanceUnitSelMainSelect.UserDeck.GetDeckToList().Where(static card => card > 0)
            .Select(static card => SysPath.GetCard05(card)), TagName);
        // No cards are needed here, because only the music is fetched. The rest of the play is
        // downloaded in PerformanceUnitSelMain.performanceStart, when the cast is settled.
        var play = new PerformanceDataManager(SceneData.theaterId, cardIds: [], TagName);
        for (var steps = play.Download.BGM(sheet => m_cueSheetBgm = sheet); steps.MoveNext();) yield return null;
        TutorialSub.DownloadResource();
    }

    public override IEnumerator Init()
    {
        // For an unknown theater this ends before the page is created, so that UpdateStart finds
        // no Main and opens the other screen.
        if (SysMaster.GetProgramTheaterObject_02(SceneData.theaterId) == null) yield break;
        StaticMenu.Instance?.AddBack(SceneData.programId * ProgramIdFactor + SceneData.theaterId);
        // Touches stay blocked until the opening animation has ended in
        // PerformanceUnitSelMain.OnStart.
        AppUICollider.BlockTouches();
        SetTitleBar();
        Scenery.ShowBehindScreen(SceneryName, TagName);
        m_appPreGBg.CreateInstancePrepBg(AppPreGBg.BgType.Performance, TagName);
        yield return null;
        AppCueSheetManager.LoadSheet(SysSound.TheaterSounds);
        if (m_cueSheetBgm != "") AppBgmManager.Instance?.PlayStart(m_cueSheetBgm);
        // Has to come before Main.Create, which reads the title, ticket numbers and roles from
        // this manager.
        PerformanceUnitSelManager.Instance!.CreateMasterData(SceneData.programId, SceneData.theaterId);
        Main = AppUIManager.CreateInstance<PerformanceUnitSelMain>(PagePath, App.UI.Main, TagName);
        TutorialSub.Init();
        yield return null;
        Main.Create();
    }

    /// <summary>
    /// Starts the page. A link may lead to a play that isn't on any more: then the board with all plays opens instead.
    /// </summary>
    public override void UpdateStart()
    {
        if (Main != null) Main.OnStart(TutorialSub);
        else AppSceneManager.Next(ScreenType.Acting_Main);
    }

    public override void UnloadResource()
    {
        StaticMenu.Instance?.BgOn();
        AppBgmManager.Instance?.PlayStop(m_cueSheetBgm);
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.TheaterSounds.cueSheetName);
        base.UnloadResource();
    }

    void SetTitleBar()
    {
        // The order matters: the title comes first, then the three flow texts, as they are handed
        // to SetTitleBarText by index. Plays that belong to an event have their own set.
        Words[] words = PerformanceUnitSelManager.EventOf(SceneData.programId) != null
            ? [Sh_Title02, Sh_Title02_FlowText01, Sh_Title02_FlowText02, Sh_Title02_FlowText03]
            : [Sh_Title01, Sh_Title01_FlowText01, Sh_Title01_FlowText02, Sh_Title01_FlowText03];
        string[] texts = [.. words.Select(static word => word.Text())];
        StaticMenu.Instance?.SetTitleBarText(texts[0], texts[1], texts[2], texts[3]);
        StaticMenu.Instance?.SetBeginDelegate(() => Leave(StaticMenu.Instance.Finish)); // then opens the next screen
        StaticMenu.Instance?.SetPageTop(() => Leave(static () => AppSceneManager.Next(ScreenType.Acting_Main)));
    }

    /// <summary>
    /// Blocks touches so that nothing is tapped during the closing animation, and changes the
    /// screen only when that has ended.
    /// </summary>
    void Leave(Action onGone)
    {
        AppUICollider.BlockTouches();
        Main.UIOut(onGone);
    }
}
