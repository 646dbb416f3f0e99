using Comm.Core.Api.Shop.Support.Response.ConsumeList;
using Comm.Core.Api.Shop.Support.Response.GetList;

namespace Quorel.Features.Shop;

/// <summary>The history of the player's pearls: which were bought, and what pearls were spent on.</summary>
public sealed class ShopBopJewel : Component
{
    public const string Path = "Prefab/UI/Shop/DialogContL_JewelBop_Scroll";

    [Authored] CommonDialogTabButton m_tabGet = null!, m_tabUse = null!;
    [Authored] SceneObject m_get = null!, m_use = null!;
    [Authored] Label m_blank = null!;

    GetListObject[] m_gained = [];
    ConsumeListObject[] m_spent = [];

    public void Init(Api.Shop.Support.Response.Main answer)
    {
        (m_gained, m_spent) = (answer.get_list ?? [], answer.consume_list ?? []);
        m_get.FindFirst<UIScrollViewCamera>()!
            .OnStart(ShopBopJewelItem01.Path, m_gained.Length, AppSceneShop.TagName,
                (index, row) => row.Get<ShopBopJewelItem01>()!
                    .SetParam(m_gained[index].in_date, m_gained[index].price, m_gained[index].num), null);
        m_use.FindFirst<UIScrollViewCamera>()!
            .OnStart(ShopBopJewelItem02.Path, m_spent.Length, AppSceneShop.TagName,
                (index, row) => row.Get<ShopBopJewelItem02>()!
                    .SetParam(m_spent[index].in_date, m_spent[index].consume_message_id, m_spent[index].option_name_id,
                        m_spent[index].num), null);
        m_tabGet.SetDelegate(_ => Show(showsSpent: false));
        m_tabUse.SetDelegate(_ => Show(showsSpent: true));
        Show(showsSpent: false);
    }

    void Show(bool showsSpent)
    {
        (m_get.Active, m_use.Active) = (!showsSpent, showsSpent);
        m_tabGet.EnableTabColor(!showsSpent);
        m_tabUse.EnableTabColor(showsSpent);
        m_blank.Text = (showsSpent ? m_spent.Length : m_gained.Length) == 0 ? Sp_BlankText02.Text() : "";
    }
}

/// <summary>A row for pearls that came: when, for how much, and how many.</summary>
public sealed class ShopBopJewelItem01 : UIScrollViewItem
{
    public const string Path = "Prefab/UI/Shop/DialogContL_JewelBop_Item01";

    [Authored] Label m_labelDate = null!, m_labelMoney = null!, m_labelCount = null!;

    /// <param name="price">In cents; 0 for pearls that were given.</param>
    public void SetParam(string? date, uint price, uint num)
    {
        (m_labelDate.Text, m_labelCount.Text) = (FormatDay(date), $"{num:#,0}");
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

    public void SetParam(string? date, int consume_message_id, int? option_name_id, uint num) =>
        (m_labelDate.Text, m_labelUseReason.Text, m_labelCount.Text) =
            (ShopBopJewelItem01.FormatDay(date), UseReason(consume_message_id, option_name_id), $"{num:#,0}");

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
        var (paid, free) = (SysUser.User.u_status?.diamond_purchase ?? 0, SysUser.User.u_status?.diamond_free ?? 0);
        m_labelTotalNum.Text = $"{paid + free:#,0}";
        (m_labelPayNum.Text, m_labelFreeNum.Text) = ($"{paid:#,0}", $"{free:#,0}");
    }
}
