using System.Globalization;
using Quorel.Features.Shop;
using Quorel.Ui.List;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using ItemListType = Quorel.Features.Menu.AppSceneItemList.ItemListType;
using Words = Quorel.Text.FixedStringAppStringItemList.ID;

namespace Quorel.Features.Menu;

/// <summary>The page of the player's things: his purse, what he can use here, and what serves elsewhere.</summary>
public sealed class ItemListMain : SingletonComponent<ItemListMain>
{
    public const string Path = "Prefab/UI/Menu/Menu_ItemList";

    /// <summary>What Hester says on this page.</summary>
    const int Cue = 3;
    const int Cheers = 97, CheersText = 8009;

    [Authored] GuidedPage m_page = null!;
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_blank = null!;

    ItemListType? m_open;

    public bool IsPurse => m_open == ItemListType.Param;

    /// <summary>The cheers count for the vote that runs, or ran last; there are none before the first.</summary>
    static Comm.Core.Api.GenericObjects.Master.MEventObject? Vote =>
        (SysMaster.Instance.m_event ?? []).Where(static row => row.event_type == (int)Sys.EventType.Vote).MaxBy(static row =>
            row.event_ed_date, StringComparer.Ordinal);

    public void Init(ItemListType first)
    {
        StaticMenu.Instance?.SetTitleBarText(Text(Words.It_Title01), Text(Words.It_Title01_FlowText01), Text(Words.It_Title01_FlowText02),
            Text(Words.It_Title01_FlowText03));
        m_page.Show(Text(Words.It_ManagerText));
        for (int i = 0; i < m_tab.Button.Length; i++)
        {
            var list = (ItemListType)i;
            m_tab.SetDelegate(i, _ => Open(list));
        }
        m_tab.SelectOneButton((int)first);
        Open(first);
    }

    public void Start() => m_page.In(() => m_page.Say(Cue));

    void Open(ItemListType list)
    {
        if (list == m_open) return;
        m_open = list;
        Fill(true);
    }

    void Fill(bool fromTop)
    {
        // The lists' order is that of the categories.
        int[] things = m_open == ItemListType.Param ? Vote == null ? [1, 2, 3] : [1, 2, 3, Cheers]
            : [.. (SysUser.Instance.u_item ?? []).Where(row =>
                row.num > 0 && SysMaster.GetItemObject(row.item_id)?.item_category == (int)m_open!).Select(static row => row.item_id).Order()];
        if (fromTop) m_list.OnStart(ItemListItem.Path, things, AppSceneItemList.TagName);
        else m_list.OnChange(things);
        m_blank.Text = things.Length > 0 ? "" : Text(Words.It_BlankText01);
    }

    /// <summary>A currency's name, what it is for, how many there are and when it ends.</summary>
    public static (string? Name, string? Text, long Count, string? End) Currency(int id) => id == Cheers
        ? (SysString.GetCommon(Common.YellPt_01), SysString.GetItemText(CheersText), Vote is { } vote ? SysUser.GetVoteEventPoint(vote.event_id)
            : 0, Vote?.event_ed_date)
        : (SysString.GetItemName(id), SysString.GetItemDetail(id), id switch { 1 => SysUser.DiamondCount, 2 => SysUser.CoinCount, _ => SysUser.FriendPt },
            null);

    public void Use(int item)
    {
        var recovery = UIDialogRecoverManager.Of(AppSceneItemList.TagName);
        recovery.OnRefreshCallBack = () => Fill(false);
        recovery.PressUseItem(item, 1);
    }

    public void Go(ScreenType screen) => m_page.Leave(screen);

    static string Text(Words id) => SysString.GetItemList(id) ?? "";
}

/// <summary>A thing, or a currency.</summary>
public sealed class ItemListItem : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_ItemList_Item";
    const int Pearls = 1;

    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_text = null!, m_count = null!, m_limit = null!;
    [Authored] CommonButton m_btn = null!;

    public override void InsideCallBack(int id)
    {
        m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(id),
            AppSceneItemList.TagName) ?? AppResourceManager.Load<Texture>(SysPath.GetItem01_Default(), AppSceneItemList.TagName);
        if (ItemListMain.Instance!.IsPurse) ShowCurrency(id);
        else if (SysMaster.GetItemObject(id) is { } item) ShowItem(item);
    }

    public override void OutsideCallBack(int id) { }

    void ShowCurrency(int id)
    {
        var (name, text, count, end) = ItemListMain.Currency(id);
        Show(name, text, count.ToString("#,0", CultureInfo.InvariantCulture), end);
        m_btn.Object.Active = id == Pearls;
        if (id != Pearls) return;
        m_btn.SetLabel(SysString.GetCommon(Common.Confirm) ?? "");
        m_btn.SetDelegate(static _ => UIDialogManager.CreateConfirmJewel(App.UI.Front, AppSceneItemList.TagName, null).InOnce());
    }

    void ShowItem(Comm.Core.Api.GenericObjects.Master.MItemObject item)
    {
        var own = SysUser.GetItemObject(item.item_id);
        Show(SysString.GetItemName(item.item_id), SysString.GetItemDetail(item.item_id), $"{own?.num ?? 0} / {item.num_max_limit}", item.limit_flag == 1
            ? own?.consume_date : null);
        var category = (Sys.ItemCategory)item.item_category;
        var place = item.transition_link is > 0 and { } link ? AppScreen.GetScreen((ulong)link) : ScreenType.None_Top;
        m_btn.Object.Active = category == Sys.ItemCategory.Consume || place != ScreenType.None_Top;
        m_btn.SetLabel(SysString.GetCommon(category switch
        {
            Sys.ItemCategory.Consume => Common.Btn_Use,
            Sys.ItemCategory.Training => Common.ToParamUp,
            _ => place switch
            {
                >= ScreenType.Scout_StartDash and <= ScreenType.Scout_Top => Common.ToScout,
                ScreenType.Story_Main_Top => Common.ToStory,
                ScreenType.Menu_Exchange => Common.ToExchange,
                ScreenType.Acting_Main => Common.ToActing,
                _ => Common.Confirm,
            },
        }) ?? "");
        m_btn.SetDelegate(_ =>
        {
            if (category == Sys.ItemCategory.Consume) ItemListMain.Instance!.Use(item.item_id);
            else ItemListMain.Instance!.Go(place);
        });
    }

    void Show(string? name, string? text, string count, string? end)
    {
        (m_name.Text, m_text.Text, m_count.Text) = (name ?? "", text?.Replace('\n', ' ') ?? "", count);
        m_limit.Text = end == null ? ""
            : string.Format(SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Recov_Until) ?? "{0}", end[..Math.Min(end.Length, 16)].Replace('-', '/'));
    }
}
