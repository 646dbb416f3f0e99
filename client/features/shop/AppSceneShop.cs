namespace Quorel.Features.Shop;

/// <summary>The kiosk: pearls, things to eat, chairs, and what became of the pearls.</summary>
[ScreenOf(AppSceneType.SceneType.Shop)]
public sealed class AppSceneShop() : AppScene<AppSceneShop>(TagName, Texts.Shop, Texts.D_Scout, Texts.D_VoiceText)
{
    public const string TagName = "Shop";
    const string Place = "kiosk";

    ShopMain m_shopMain = null!;

    public override IEnumerator DownloadResource()
    {
        GuidedPage.Download(ShopMain.Path, Place, TagName);
        SysDownload.Several(TagName, ShopExtendConfirm.Path, ShopExtendResult.Path, ShopBopJewel.Path,
            ShopBopJewelItem01.Path, ShopBopJewelItem02.Path, UIDialogConfirmJewelMain.Path);
        SysDownload.DialogLPSPEXP(TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield return null;
    }

    public override IEnumerator Init()
    {
        AppBgmManager.Instance?.PlayStart(AppBgmManager.BgmType.Cue11);
        m_shopMain = GuidedPage.Open<ShopMain>(ShopMain.Path, Place, TagName, ScreenType.Menu_Top);
        m_shopMain.Init();
        yield break;
    }

    public override void UpdateStart() => m_shopMain.Start();

    /// <summary>Something was bought, here or elsewhere.</summary>
    public static void ResetPop() => Instance?.m_shopMain?.ResetPop();
}
