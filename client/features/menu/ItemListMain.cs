using Quorel.Features.Shop;
using ItemListType = Quorel.Features.Menu.AppSceneItemList.ItemListType;

namespace Quorel.Features.Menu;

/// <summary>
/// The page of the player's items: his currencies, what he can use here, and what is of use elsewhere.
/// </summary>
public sealed class ItemListMain : GuidedPage
{
    public const string Path = "Prefab/UI/Menu/Menu_ItemList";
    const int VoiceCueNum = 3;

    [Authored] CommonTab m_tab = null!;
    [Authored] ItemListWindow m_window = null!;

    public static ItemListMain Instance => GetOpenPage<ItemListMain>();

    public void Init(ItemListType firstList)
    {
        StaticMenu.Instance?.SetTitleBarText(It_Title01.Text(), It_Title01_FlowText01.Text(),
            It_Title01_FlowText02.Text(), It_Title01_FlowText03.Text());
        Show(It_ManagerText.Text());
        m_tab.SetDelegate(tab => m_window.OnTab((ItemListType)tab));
        m_tab.SelectOneButton((int)firstList);
        m_window.OnTab(firstList);
    }

    protected override int? GreetingCueNumber => VoiceCueNum;

    public void Use(int itemId)
    {
        var recovery = UIDialogRecoverManager.GetOrCreate(AppSceneItemList.TagName);
        recovery.OnRefreshCallBack = m_window.refresh;
        recovery.PressUseItem(itemId, usedCount: 1);
    }
}

/// <summary>The four lists, of which one is visible. Each keeps its scroll position.</summary>
public sealed class ItemListWindow : Component
{
    [Authored] ItemListBase[] m_list = [];
    [Authored] Label m_blank = null!;

    ItemListBase m_current = null!;

    public void OnTab(ItemListType type)
    {
        m_current = m_list.First(list => list.m_screenType == type);
        foreach (var list in m_list) list.Object.Active = list == m_current;
        refresh();
    }

    /// <summary>Updates the visible list, because an item may have been used up.</summary>
    public void refresh()
    {
        m_current.refresh();
        var blankText = m_current.m_screenType == ItemListType.Training ? It_BlankText02 : It_BlankText01;
        m_blank.Text = m_current.ItemIdList.Length > 0 ? "" : blankText.Text();
    }
}

/// <summary>The list of all items of one category that the player has.</summary>
public class ItemListBase : CommonCamScrollView
{
    [Authored] public ItemListType m_screenType;

    bool m_inited;

    public int[] ItemIdList { get; private set; } = [];

    protected virtual string RowPath => ItemListItem.Path;

    /// <summary>The ids of the items in the list. The list's type has the number of the item category.</summary>
    protected virtual int[] ItemIds =>
        [.. (SysUser.Instance.u_item ?? [])
            .Where(row => row.num > 0 && SysUser.IsUnexpired(row)
                && SysMaster.GetItemObject(row.item_id)?.item_category == (int)m_screenType)
            .Select(static row => row.item_id).Order()];

    public void refresh()
    {
        ItemIdList = ItemIds;
        if (m_inited) OnChange(ItemIdList);
        else OnStart(RowPath, ItemIdList, AppSceneItemList.TagName);
        m_inited = true;
    }
}

/// <summary>The list of the player's currencies. Cheers are in it as soon as there has been a vote.</summary>
public sealed class ItemListParam : ItemListBase
{
    public static readonly Sys.ItemParamCategory[] ParamCategorys = [Sys.ItemParamCategory.Diamond,
        Sys.ItemParamCategory.Coin, Sys.ItemParamCategory.friend, Sys.ItemParamCategory.Vote];

    protected override string RowPath => ItemListItem2.Path;

    protected override int[] ItemIds
    {
        get
        {
            bool hasVoteBegun = ItemListItem2.Vote != null;
            return [.. ParamCategorys.Where(category => category != Sys.ItemParamCategory.Vote || hasVoteBegun)
                .Select(static category => (int)category)];
        }
    }
}
