using Quorel.Features.Shop;

namespace Quorel.Ui.Chrome;

/// <summary>Opens the dialogs of the home page's counters.</summary>
static class HeaderDialogs
{
    public static void Exp() =>
        Open(static closed => UIDialogManager.CreateGetEXP(closed, App.UI.Front, AppTag.Dynamic));
    public static void Lp() =>
        Open(static closed => UIDialogManager.CreateRecoverLP(closed, App.UI.Front, AppTag.Dynamic));
    public static void Sp() =>
        Open(static closed => UIDialogManager.CreateRecoverSP(closed, App.UI.Front, AppTag.Dynamic));

    /// <summary>
    /// Opens the shop for pearls. Since it opens on every screen, the pictures of the packs are downloaded first.
    /// </summary>
    /// <param name="closed">Called when the shop has closed, whether the player has bought anything or not.</param>
    public static void Jewel(Action? closed = null)
    {
        SysDownload.CreateBuy(AppTag.Dynamic);
        StaticMenu.Instance!.Run(Wait());

        IEnumerator Wait()
        {
            while (AppResourceManager.IsDownload) yield return null;
            UIDialogManager.CreateBuy(closed, App.UI.Front, AppTag.Dynamic).InOnce();
        }
    }

    static void Open(Func<Action, UIDialogRecoverBase> create)
    {
        UIDialogRecoverBase dialog = null!;
        dialog = create(() => dialog.Object.Discard());
        dialog.In();
    }
}
