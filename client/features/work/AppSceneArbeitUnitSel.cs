/*
 * Prepares the screen for choosing two actors and a place. DownloadResource fetches the files and
 * those of the help pages, Init sets the title bar and music and creates Main, and UpdateStart
 * starts Main with the help pages. The data manager added in onAwake has to be there before Init
 * fills it.
 */
namespace Quorel.Features.Work;

/// <summary>The screen on which the player sends two actors to work, with the places that are ready.</summary>
[ScreenOf(AppSceneType.SceneType.ArbeitUnitSel)]
public sealed class AppSceneArbeitUnitSel()
    : AppScene<AppSceneArbeitUnitSel>(TagName, Texts.ArbeitUnitSel,
        Texts.ArbeitMain, Texts.D_ArbeitSpot, Texts.D_Item, Texts.D_ItemText, Texts.Event)
{
    public static readonly Tag TagName = new("ArbeitUnitSel");

    public ArbeitUnitSelMain Main { get; private set; } = null!;
    public ArbeitUnitSelTutorialSub TutorialSub { get; } = new(TagName);

    public static void Open() => AppSceneManager.Next(ScreenType.Arbeit_Top);

    protected override void onAwake()
    {
        Object.Add<ArbeitUnitSelManager>();
        Object.Add<ArbeitUnitSelDataManager>();
        Object.Add<ArbeitUnitSelItemManager>();
    }

    public override IEnumerator DownloadResource()
    {
        SysDownload.Download(ArbeitUnitSelDataManager.DownloadList(), TagName);
        SysDownload.DialogMemberChange(TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
        TutorialSub.DownloadResource();
    }

    public override IEnumerator Init()
    {
        AppUICollider.BlockTouches();
        var menu = StaticMenu.Instance;
        menu?.SetTitleBarText(Ar_Title01.Text(), Ar_Title01_FlowText01.Text(),
            Ar_Title01_FlowText02.Text(), Ar_Title01_FlowText03.Text());
        // Main doesn't exist yet at this point. The handler reads the property only when it is
        // called, and passes menu.Finish on to UIOut.
        menu?.SetBeginDelegate(() => Main.UIOut(menu.Finish));
        AppBgmManager.Instance?.PlayStart(AppBgmManager.TownMusic, ignoresJukebox: true);
        Main = AppUIManager.CreateInstance<ArbeitUnitSelMain>(ArbeitUnitSelData.PathMain, App.UI.Main, TagName);
        yield return null;
        ArbeitUnitSelDataManager.Instance!.Create();
        Main.Create();
    }

    public override void UpdateStart() => Main.onStart(TutorialSub);

    public override void UnloadResource()
    {
        // Going on to the shift leaves Main as it is, while a change to any other screen resets
        // it. Main is still null if the scene is unloaded before Init has created it.
        if (AppSceneManager.NextScreen != ScreenType.Arbeit_Game) Main?.Reset();
        base.UnloadResource();
    }
}
