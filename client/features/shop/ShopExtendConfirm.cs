using Words = Quorel.Text.FixedStringAppStringShop.ID;

namespace Quorel.Features.Shop;

/// <summary>How many chairs to add, and what remains of the pearls.</summary>
public sealed class ShopExtendConfirm : Component
{
    public const string Path = "Prefab/UI/Shop/DialogContM_ExtendCaseSetup";

    /// <summary>Chairs come in fives, a pearl each.</summary>
    const int Step = 5;

    [Authored] Label m_num = null!, m_chairsBefore = null!, m_chairsAfter = null!, m_pearlsBefore = null!, m_pearlsAfter = null!;
    [Authored] CommonButton m_minus = null!, m_plus = null!;

    public int ExtendCount { get; private set; } = Step;

    static int Most => Math.Min(SysUser.DiamondCount, Sys.CardListCountMax - SysUser.CardCountMax) / Step * Step;

    public static void Open()
    {
        if (SysUser.CardCountMax + Step > Sys.CardListCountMax) Tell(Words.Sp_Dialog_Title12, Words.Sp_Dialog_Text14);
        else if (SysUser.DiamondCount < Step) ShopDialogs.LackPearls(AppSceneShop.TagName);
        else
        {
            UIDialog dialog = null!;
            ShopExtendConfirm chairs = null!;
            dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Info, SysString.GetShop(Words.Sp_Dialog_Title10), Path, UIDialog.Button.L_Ne_Po, SysString.Cancel, _ => dialog.Out(),
                SysString.OK, _ => SysRequestShop.Cardmax(chairs.ExtendCount, SysRequest.Then(() =>
                {
                    StaticMenu.Instance?.Refresh();
                    dialog.Out(_ => ShopExtendResult.Open(chairs.ExtendCount));
                })), App.UI.Front, AppSceneShop.TagName);
            chairs = dialog.ui!.First<ShopExtendConfirm>()!;
            chairs.Init();
            dialog.InOnce();
        }
    }

    static void Tell(Words title, Words text)
    {
        UIDialogSimple dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, SysString.GetShop(title), SysString.GetShop(text), _ => dialog.Out(), App.UI.Front, AppSceneShop.TagName);
        dialog.InOnce();
    }

    void Init()
    {
        (m_chairsBefore.Text, m_pearlsBefore.Text) = ($"{SysUser.CardCountMax} →", $"{SysUser.DiamondCount:#,0} →");
        m_minus.SetDelegate(_ => Add(-Step));
        m_plus.SetDelegate(_ => Add(Step));
        Rolling.Of(m_chairsAfter).Set(SysUser.CardCountMax);
        Rolling.Of(m_pearlsAfter).Set(SysUser.DiamondCount);
        Add(0);
    }

    void Add(int more)
    {
        ExtendCount = Math.Clamp(ExtendCount + more, Step, Most);
        m_num.Text = $"{ExtendCount}";
        if (ExtendCount > Step) m_minus.Enable(); else m_minus.Disable();
        if (ExtendCount < Most) m_plus.Enable(); else m_plus.Disable();
        Rolling.Of(m_chairsAfter).To(SysUser.CardCountMax + ExtendCount, 0.3f);
        Rolling.Of(m_pearlsAfter).To(SysUser.DiamondCount - ExtendCount, 0.3f);
    }
}

/// <summary>Tells what was added, and what is left of the pearls.</summary>
public sealed class ShopExtendResult : Component
{
    public const string Path = "Prefab/UI/Shop/DialogContM_ExtendCase";

    [Authored] Label m_text = null!, m_chairsBefore = null!, m_chairsAfter = null!, m_pearlsBefore = null!, m_pearlsAfter = null!;

    public static void Open(int added)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Info, SysString.GetShop(Words.Sp_Dialog_Title11), Path, UIDialog.Button.S_Mi, SysString.Close, _ => dialog.Out(), App.UI.Fore, AppSceneShop.TagName);
        var result = dialog.ui!.First<ShopExtendResult>()!;
        result.m_text.Text = SysString.GetShop(Words.Sp_Dialog_Text13) ?? "";
        (result.m_chairsBefore.Text, result.m_chairsAfter.Text) = ($"{SysUser.CardCountMax - added} →", $"{SysUser.CardCountMax}");
        (result.m_pearlsBefore.Text, result.m_pearlsAfter.Text) = ($"{SysUser.DiamondCount + added:#,0} →", $"{SysUser.DiamondCount:#,0}");
        dialog.InOnce();
    }
}
