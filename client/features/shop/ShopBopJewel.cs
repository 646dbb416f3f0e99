using Comm.Core.Api.Shop.Support.Response.ConsumeList;
using Comm.Core.Api.Shop.Support.Response.GetList;

namespace Quorel.Features.Shop;

/// <summary>The history of the player's pearls: which were bought, and what pearls were spent on.</summary>
public sealed class ShopBopJewel : Component
{
    public const string Path = "Prefab/UI/Shop/DialogContL_JewelBop_Scroll";

    [Authored] CommonDialogTabButton m_tabGained = null!, m_tabSpent = null!;
    [Authored] SceneObject m_gainedList = null!, m_spentList = null!;
    [Authored] Label m_blank = null!;

    GetListObject[] m_gainedPearls = [];
    ConsumeListObject[] m_spentPearls = [];

    public void Init(Api.Shop.Support.Response.Main answer)
    {
        m_gainedPearls = answer.get_list ?? [];
        m_spentPearls = answer.consume_list ?? [];
        m_gainedList.FindFirst<UIScrollViewCamera>()!
            .OnStart(ShopBopJewelItem01.Path, m_gainedPearls.Length, AppSceneShop.TagName,
                (index, row) => row.Get<ShopBopJewelItem01>()!
                    .SetParam(m_gainedPearls[index].in_date, m_gainedPearls[index].price, m_gainedPearls[index].num),
                    outsideCallBack: null);
        m_spentList.FindFirst<UIScrollViewCamera>()!
            .OnStart(ShopBopJewelItem02.Path, m_spentPearls.Length, AppSceneShop.TagName,
                (index, row) => row.Get<ShopBopJewelItem02>()!
                    .SetParam(m_spentPearls[index].in_date, m_spentPearls[index].consume_message_id,
                        m_spentPearls[index].option_name_id, m_spentPearls[index].num), outsideCallBack: null);
        m_tabGained.SetDelegate(_ => Show(showsSpent: false));
        m_tabSpent.SetDelegate(_ => Show(showsSpent: true));
        Show(showsSpent: false);
    }

    void Show(bool showsSpent)
    {
        m_gainedList.Active = !showsSpent;
        m_spentList.Active = showsSpent;
        m_tabGained.EnableTabColor(!showsSpent);
        m_tabSpent.EnableTabColor(showsSpent);
        m_blank.Text = (showsSpent ? m_spentPearls.Length : m_gainedPearls.Length) == 0 ? Sp_BlankText02.Text() : "";
    }
}

/// <summary>A row for pearls that came: when, for how much, and how many.</summary>
public sealed class ShopBopJewelItem01 : UIScrollViewItem
{
    public const string Path = "Prefab/UI/Shop/DialogContL_JewelBop_Item01";

    [Authored] Label m_labelDate = null!, m_labelMoney = null!, m_labelCount = null!;

    /// <param name="price">The price in cents; 0 for pearls that were given.</param>
    public void SetParam(string? date, uint price, uint num)
    {
        m_labelDate.Text = FormatDay(date);
        m_labelCount.Text = $"{num:#,0}";
        m_labelMoney.Text = price == 0
            ? Sp_Log_Free.Text()
            : Notice.Di_Price.Text((price / 100m).ToString("0.00", CultureInfo.InvariantCulture));
    }

    internal static string FormatDay(string? date) => SysString.FormatDay(SysRequest.StringToDate(date ?? ""));
}

/// <summary>A row for pearls that were spent: when, on what, and how many.</summary>
public sealed class ShopBopJewelItem02 : UIScrollViewItem
{
    public const string Path = "Prefab/UI/Shop/DialogContL_JewelBop_Item02";

    static readonly FixedStringAppCategory.ID[] s_reasons = [Texts.Shop,
        Texts.D_Item, Texts.D_VoiceText, Texts.D_FirstName];

    [Authored] Label m_labelDate = null!, m_labelUseReason = null!, m_labelCount = null!;

    public void SetParam(string? date, int consume_message_id, int? option_name_id, uint num)
    {
        m_labelDate.Text = ShopBopJewelItem01.FormatDay(date);
        m_labelUseReason.Text = UseReason(consume_message_id, option_name_id);
        m_labelCount.Text = $"{num:#,0}";
    }

    /// <summary>
    /// What pearls were spent on. With an option, the message is the name of a draw; otherwise it is the number of a
    /// text in one of several categories.
    /// </summary>
    static string UseReason(int message, int? option)
    {
        if (option is { } text) return string.Format(SysString.GetShop(text) ?? "{0}", SysString.GetD_Scout(message));
        var texts = FixedStringManager.Instance!;
        foreach (var category in s_reasons)
            if (texts.Has(category, message)) return texts.GetString(category, message)!.Replace('\n', ' ');
        return "";
    }
}

/// <summary>A dialog with all pearls that the player has, and how many of them were bought.</summary>
public sealed class UIDialogConfirmJewel : UIDialog
{
    public void Refresh() => ui!.FindFirst<UIDialogConfirmJewelMain>()!.Refresh();
}

public sealed class UIDialogConfirmJewelMain : Component
{
    public const string Path = "Prefab/UI/Dialog/DialogContM_ConfirmJewel";

    [Authored] Label m_labelTotalNum = null!, m_labelPayNum = null!, m_labelFreeNum = null!;

    public void Refresh()
    {
        int paidPearls = SysUser.User.u_status?.diamond_purchase ?? 0;
        int freePearls = SysUser.User.u_status?.diamond_free ?? 0;
        m_labelTotalNum.Text = $"{paidPearls + freePearls:#,0}";
        m_labelPayNum.Text = $"{paidPearls:#,0}";
        m_labelFreeNum.Text = $"{freePearls:#,0}";
    }
}
