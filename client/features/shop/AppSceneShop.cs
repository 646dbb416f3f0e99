namespace Quorel.Features.Shop;

/// <summary>
/// The shop, a kiosk. It sells pearls, food and chairs, which are room for cards, and lists what became of the pearls.
/// </summary>
[ScreenOf(AppSceneType.SceneType.Shop)]
public sealed class AppSceneShop()
    : PageScene<AppSceneShop, ShopMain>(ShopMain.Path, SceneryName, ScreenType.Menu_Top, TagName, Texts.Shop,
        Texts.D_Scout, Texts.D_VoiceText)
{
    public static readonly Tag TagName = new("Shop");
    const string SceneryName = "kiosk";

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(ShopMain.Path, SceneryName, TagName);
        SysDownload.DownloadAll(TagName, ShopExtendConfirm.Path, ShopExtendResult.Path, ShopBopJewel.Path,
            ShopBopJewelItem01.Path, ShopBopJewelItem02.Path, UIDialogConfirmJewelMain.Path);
        SysDownload.DialogLPSPEXP(TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    /// <summary>The back button leads to the menu, also when another screen has opened the shop.</summary>
    public override IEnumerator Init()
    {
        StaticMenu.Instance?.AddBack(screenType: ScreenType.Menu_Top);
        return base.Init();
    }

    protected override void Fill()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        Page.Init();
    }

    /// <summary>Refreshes the mark for gifts, after something was bought in the shop or elsewhere.</summary>
    public static void ResetPop() => Instance?.Page?.ResetPop();
}
