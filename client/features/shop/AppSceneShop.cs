namespace Quorel.Features.Shop;

/// <summary>The kiosk: pearls, things to eat, chairs, and what became of the pearls.</summary>
[ScreenOf(AppSceneType.SceneType.Shop)]
public sealed class AppSceneShop()
    : PageScene<AppSceneShop, ShopMain>(ShopMain.Path, Place, ScreenType.Menu_Top, TagName, Texts.Shop, Texts.D_Scout,
        Texts.D_VoiceText)
{
    public static readonly Tag TagName = new("Shop");
    const string Place = "kiosk";

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(ShopMain.Path, Place, TagName);
        SysDownload.Several(TagName, ShopExtendConfirm.Path, ShopExtendResult.Path, ShopBopJewel.Path,
            ShopBopJewelItem01.Path, ShopBopJewelItem02.Path, UIDialogConfirmJewelMain.Path);
        SysDownload.DialogLPSPEXP(TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    /// <summary>Whoever was sent here from elsewhere finds the menu behind it, too.</summary>
    public override IEnumerator Init()
    {
        StaticMenu.Instance?.AddBack(0, ScreenType.Menu_Top);
        return base.Init();
    }

    protected override void Fill()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        Page.Init();
    }

    /// <summary>Something was bought, here or elsewhere.</summary>
    public static void ResetPop() => Instance?.Page?.ResetPop();
}
