using Quorel.Features.Shop;

namespace Quorel.Ui.Chrome;

/// <summary>What opens when a counter of the home page is tapped.</summary>
static class HeaderDialogs
{
    // The shop, with its ways to fill these up, isn't built yet.
    public static void Exp() => NotYet.Tell();
    public static void Sp() => NotYet.Tell();
    public static void Jewel() => NotYet.Tell();

    public static void Lp()
    {
        UIDialogRecoverLP dialog = null!;
        dialog = UIDialogManager.CreateRecoverLP(() => dialog.Object.Discard(), App.UI.Front, AppTag.Dynamic);
        dialog.In();
    }
}
