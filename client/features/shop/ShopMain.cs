namespace Quorel.Features.Shop;

/// <summary>The shop's page: six signs, which say what the player has and open dialogs.</summary>
public sealed class ShopMain : GuidedPage
{
    public const string Path = "Prefab/UI/Shop/Shop";

    [Authored]
    TouchArea m_buy = null!, m_limit = null!, m_lp = null!, m_sp = null!, m_pearls = null!, m_history = null!;
    [Authored]
    Label m_buyText = null!, m_limitText = null!, m_lpText = null!, m_spText = null!, m_pearlsText = null!,
        m_saleText = null!;
    [Authored] SceneObject m_sale = null!;

    (int Lp, int Sp, int CardCountMax, int DiamondCount) m_shownValues;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Sp_Title01.Text(), Sp_Title01_FlowText01.Text(),
            Sp_Title01_FlowText02.Text(), Sp_Title01_FlowText03.Text());
        Show(Sp_ManagerText.Text());
        var packs = InAppPurchaseManager.Instance!.FindOffers();
        m_buyText.Text = packs.Count == 0
            ? ""
            : Sp_Range.Text(packs.Min(static pack => pack.num), packs.Max(static pack => pack.num));
        ResetPop();
        SetPressAction(m_buy, static () => HeaderDialogs.OpenPearlShop());
        SetPressAction(m_lp, HeaderDialogs.OpenLpRecovery);
        SetPressAction(m_sp, HeaderDialogs.OpenSpRecovery);
        SetPressAction(m_limit, ShopDialogManager.InExtendConfirm);
        SetPressAction(m_pearls, ShopDialogManager.InConfirmJewel); // how many of them were bought
        SetPressAction(m_history, ShopDialogManager.InBopJewel);
    }

    protected override int? GreetingCueNumber => 4;

    /// <summary>Shows the mark for gifts as long as there are any.</summary>
    public void ResetPop()
    {
        var campaign = SysMaster.Instance.m_campaign?.FirstOrDefault(static row =>
            row.campaign_target == (int)Sys.CampaignTarget.Menu);
        // The gifts that come with the first packs of pearls end when the player has them all.
        const Common firstPackGifts = Common.Sale_Cp04;
        bool endsWithLastGift = campaign?.campaign_detail_name_id == (int)firstPackGifts;
        m_sale.Active = campaign != null && !(endsWithLastGift && SysUser.IsAllGetProductBonusObject());
        m_saleText.Text = SysString.GetCommon(campaign?.campaign_detail_name_id ?? 0) ?? "";
    }

    /// <summary>Updates the six signs of the shop as soon as a number on them has changed.</summary>
    protected override void Tick(float step)
    {
        var currentValues = (AppUser.Lp, AppUser.Sp, SysUser.CardCountMax, SysUser.DiamondCount);
        if (currentValues == m_shownValues) return;
        m_shownValues = currentValues;
        m_lpText.Text = $"{currentValues.Lp}/{AppUser.LpMax}";
        m_spText.Text = $"{currentValues.Sp}/{AppUser.SpMax}";
        // The number of chairs, which are room for cards, and the most that there can be.
        m_limitText.Text = $"{currentValues.CardCountMax}/{Sys.CardListCountMax}";
        m_pearlsText.Text = $"{currentValues.DiamondCount:#,0}";
    }

    static void SetPressAction(TouchArea sign, Action onOpen)
    {
        sign.Object.GetOrAdd<RowPressMotion>(); // makes the sign look pressed
        TouchEvents.Of(sign).Click = _ => onOpen();
    }
}
