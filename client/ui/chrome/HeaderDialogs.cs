using Quorel.Features.Shop;

namespace Quorel.Ui.Chrome;

/// <summary>What opens when a counter of the home page is tapped.</summary>
static class HeaderDialogs
{
    public static void Exp() => Open(static closed => UIDialogManager.CreateGetEXP(closed, App.UI.Front, AppTag.Dynamic));
    public static void Lp() => Open(static closed => UIDialogManager.CreateRecoverLP(closed, App.UI.Front, AppTag.Dynamic));
    public static void Sp() => Open(static closed => UIDialogManager.CreateRecoverSP(closed, App.UI.Front, AppTag.Dynamic));

    // The shop, where jewels are sold, isn't built yet.
    public static void Jewel() => NotYet.Tell();

    static void Open(Func<Action, UIDialogRecoverBase> create)
    {
        UIDialogRecoverBase dialog = null!;
        dialog = create(() => dialog.Object.Discard());
        dialog.In();
    }
}
