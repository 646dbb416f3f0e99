using Quorel.Features.Shop;

namespace Quorel.Ui.Chrome;

/// <summary>Opens the dialogs of the home page's counters.</summary>
static class HeaderDialogs
{
    public static void OpenExpItems() =>
        Open(static onClosed => UIDialogManager.CreateGetEXP(onClosed, App.UI.Front, AppTag.Dynamic));
    public static void OpenLpRecovery() =>
        Open(static onClosed => UIDialogManager.CreateRecoverLP(onClosed, App.UI.Front, AppTag.Dynamic));
    public static void OpenSpRecovery() =>
        Open(static onClosed => UIDialogManager.CreateRecoverSP(onClosed, App.UI.Front, AppTag.Dynamic));

    /// <summary>
    /// Opens the shop for pearls. Since it opens on every screen, the pictures of the packs are downloaded first.
    /// </summary>
    /// <param name="onClosed">Called when the shop has closed, whether the player has bought anything or not.</param>
    public static void OpenPearlShop(Action? onClosed = null)
    {
        SysDownload.CreateBuy(AppTag.Dynamic);
        StaticMenu.Instance!.Run(OpenWhenLoaded());

        IEnumerator OpenWhenLoaded()
        {
            while (AppResourceManager.IsDownload) yield return null;
            UIDialogManager.CreateBuy(onClosed, App.UI.Front, AppTag.Dynamic).InOnce();
        }
    }

    static void Open(Func<Action, UIDialogRecoverBase> create)
    {
        UIDialogRecoverBase dialog = null!;
        dialog = create(() => dialog.Object.Discard());
        dialog.In();
    }
}
