using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Notice = Quorel.Text.FixedStringAppStringDialog.ID;
using Words = Quorel.Text.FixedStringAppStringShop.ID;

namespace Quorel.Features.Shop;

/// <summary>Six signs: each says what the player has, and opens a dialog.</summary>
public sealed class ShopMain : Component
{
    public const string Path = "Prefab/UI/Shop/Shop";
    const string Tag = AppSceneShop.TagName;
    const int Cue = 4;

    [Authored] GuidedPage m_page = null!;
    [Authored] TouchArea m_buy = null!, m_limit = null!, m_lp = null!, m_sp = null!, m_confirm = null!, m_history = null!;
    [Authored] Label m_buyText = null!, m_limitText = null!, m_lpText = null!, m_spText = null!, m_confirmText = null!;
    [Authored] SceneObject m_sale = null!;

    (int, int, int, int, int) m_shown;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Sp_Title01), Text(Words.Sp_Title01_FlowText01), Text(Words.Sp_Title01_FlowText02), Text(Words.Sp_Title01_FlowText03));
        m_page.Show(Text(Words.Sp_ManagerText));
        var packs = InAppPurchaseManager.Instance!.Offers();
        m_buyText.Text = packs.Count == 0 ? "" : string.Format(Text(Words.Sp_Range), packs.Min(static pack => pack.num), packs.Max(static pack => pack.num));
        var campaign = SysMaster.Instance.m_campaign?.FirstOrDefault(static row => row.campaign_target == (int)Sys.CampaignTarget.Menu);
        m_sale.Active = campaign != null && !SysUser.IsAllGetProductBonusObject();
        Press(m_buy, static () => HeaderDialogs.Jewel());
        Press(m_lp, HeaderDialogs.Lp);
        Press(m_sp, HeaderDialogs.Sp);
        Press(m_limit, ShopExtendConfirm.Open);
        Press(m_confirm, () => UIDialogManager.CreateConfirmJewel(App.UI.Front, Tag, null).InOnce());
        Press(m_history, () => SysRequestShop.Support(SysRequest.Then(ShopBopJewel.Open)));
    }

    public void Start() => m_page.In(() => m_page.Say(Cue));

    /// <summary>Whatever is bought or eaten shows at once.</summary>
    protected override void Tick(float step)
    {
        var now = (AppUser.Lp, AppUser.Sp, SysUser.CardCount, SysUser.CardCountMax, SysUser.DiamondCount);
        if (now == m_shown) return;
        m_shown = now;
        (m_lpText.Text, m_spText.Text) = ($"{now.Lp} / {AppUser.LpMax}", $"{now.Sp} / {AppUser.SpMax}");
        (m_limitText.Text, m_confirmText.Text) = ($"{now.CardCount} / {now.CardCountMax}", $"{now.DiamondCount:#,0}");
    }

    static void Press(TouchArea sign, Action open)
    {
        sign.Object.GetOrAdd<RowTouch>();
        TouchEvents.Of(sign).Click = _ => open();
    }

    static string Text(Words id) => SysString.GetShop(id) ?? "";
}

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
                    dialog.Out(static _ => Tell(Words.Sp_Dialog_Title11, Words.Sp_Dialog_Text13));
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
