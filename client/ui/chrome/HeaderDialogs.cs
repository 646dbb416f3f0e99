using Quorel.Features.Shop;

namespace Quorel.Ui.Chrome;

/// <summary>What opens when a counter of the home page is tapped.</summary>
static class HeaderDialogs
{
    public static void Exp() =>
        Open(static closed => UIDialogManager.CreateGetEXP(closed, App.UI.Front, AppTag.Dynamic));
    public static void Lp() =>
        Open(static closed => UIDialogManager.CreateRecoverLP(closed, App.UI.Front, AppTag.Dynamic));
    public static void Sp() =>
        Open(static closed => UIDialogManager.CreateRecoverSP(closed, App.UI.Front, AppTag.Dynamic));

    /// <summary>Pearls are sold on every screen, so the pictures of the packs may not have come with it.</summary>
    /// <param name="closed">When the player has bought, or hasn't.</param>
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
