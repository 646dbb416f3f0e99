using Quorel.Ui.List;
using System.Globalization;
using TesselLib;
using Words = Quorel.Text.FixedStringAppStringShop.ID;

namespace Quorel.Features.Shop;

/// <summary>Which pearls were bought, and what all of them went into.</summary>
public sealed class ShopBopJewel : Component
{
    public const string Path = "Prefab/UI/Shop/DialogContL_JewelBop_Scroll";

    static readonly FixedStringAppCategory.ID[] s_reasons =
        [FixedStringAppCategory.ID.Shop, FixedStringAppCategory.ID.D_Item, FixedStringAppCategory.ID.D_VoiceText, FixedStringAppCategory.ID.D_FirstName];

    [Authored] CommonDialogTabButton m_tabGet = null!, m_tabUse = null!;
    [Authored] UIScrollViewCamera m_list = null!;
    [Authored] Label m_blank = null!;

    List<(string Date, string What, uint Num)> m_rows = [];

    public void Init()
    {
        m_list.OnStart(ShopBopJewelItem01.Path, 0, AppSceneShop.TagName, (index, row) =>
            row.Get<ShopBopJewelItem01>()!.Show(m_rows[index].Date, m_rows[index].What, m_rows[index].Num), null);
        m_tabGet.SetDelegate(_ => Show(used: false));
        m_tabUse.SetDelegate(_ => Show(used: true));
        Show(used: false);
    }

    void Show(bool used)
    {
        var answer = ApiCommManager.Instance!.DataStoreReader.ShopSupport?.body;
        m_rows = used ? [.. (answer?.consume_list ?? []).Select(static row =>
            (row.in_date ?? "", Reason(row.consume_message_id, row.option_name_id), row.num))]
            : [.. (answer?.get_list ?? []).Select(static row => (row.in_date ?? "", row.price == 0 ? SysString.GetShop(Words.Sp_Log_Free) ?? ""
                : string.Format(SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Price) ?? "{0}",
                    (row.price / 100m).ToString("0.00", CultureInfo.InvariantCulture)), row.num))];
        m_tabGet.EnableTabColor(!used);
        m_tabUse.EnableTabColor(used);
        m_blank.Text = m_rows.Count == 0 ? SysString.GetShop(Words.Sp_BlankText02) ?? "" : "";
        m_list.OnFilter(m_rows.Count, true);
    }

    /// <summary>A draw is named in a text of its own; all else is known by its number, wherever that text stands.</summary>
    static string Reason(int message, int? option)
    {
        if (option is { } text) return string.Format(SysString.GetShop(text) ?? "{0}", SysString.GetD_Scout(message));
        var texts = FixedStringManager.Instance!;
        foreach (var category in s_reasons)
            if (texts.Has(category, message)) return texts.GetString(category, message)!.Replace('\n', ' ');
        return "";
    }
}

/// <summary>When, for what, and how many.</summary>
public sealed class ShopBopJewelItem01 : UIScrollViewItem
{
    public const string Path = "Prefab/UI/Shop/DialogContL_JewelBop_Item01";

    [Authored] Label m_labelDate = null!, m_labelWhat = null!, m_labelCount = null!;

    public void Show(string date, string what, uint count) =>
        (m_labelDate.Text, m_labelWhat.Text, m_labelCount.Text) =
            (SysRequest.StringToDate(date).ToString("dd/MM/yyyy", CultureInfo.InvariantCulture), what, $"{count:#,0}");
}

/// <summary>All pearls that the player has, the bought ones apart.</summary>
public sealed class UIDialogConfirmJewelMain : Component
{
    public const string Path = "Prefab/UI/Dialog/DialogContM_ConfirmJewel";

    [Authored] Label m_labelTotalNum = null!, m_labelPayNum = null!, m_labelFreeNum = null!;

    public void Refresh()
    {
        var (paid, free) = (SysUser.User.u_status?.diamond_purchase ?? 0, SysUser.User.u_status?.diamond_free ?? 0);
        (m_labelTotalNum.Text, m_labelPayNum.Text, m_labelFreeNum.Text) = ($"{paid + free:#,0}", $"{paid:#,0}", $"{free:#,0}");
    }
}
