namespace Quorel.Features.Menu;

/// <summary>The page of the titles: those worn at the left, all others by kind.</summary>
public sealed class MenuTitleListMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_TitleList";
    static readonly Sys.TitleType[] s_kinds = [Sys.TitleType.Main, Sys.TitleType.Event];

    [Authored] MenuTitleListMainSet m_set = null!;
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonButton m_owned = null!;
    [Authored] Sprite m_tick = null!;
    [Authored] Label m_count = null!;
    [Authored] MenuTitleListMainList m_list = null!;

    MenuTitleListDataManager m_titles = null!;
    int m_kindIndex;
    bool m_showsOwnedOnly;

    /// <summary>The open page, which the dialogs about titles change.</summary>
    public static MenuTitleListMain Instance => GetOpenPage<MenuTitleListMain>();

    public void Init()
    {
        m_titles = new();
        StaticMenu.Instance?.SetTitleBarText(Tl_Title01.Text(), Tl_Title01_FlowText01.Text(),
            Tl_Title01_FlowText02.Text(), Tl_Title01_FlowText03.Text());
        m_tab.SetDelegate(kindIndex =>
        {
            m_kindIndex = kindIndex;
            FillList();
        });
        m_owned.SetDelegate(_ =>
        {
            m_showsOwnedOnly = !m_showsOwnedOnly;
            m_tick.Name = m_showsOwnedOnly ? SpriteNames.TickedBox : SpriteNames.EmptyBox;
            FillList();
        });
        m_tab.SelectOneButton(tabIndex: 0);
        FillList();
        Refresh();
    }

    void FillList()
    {
        var titles = m_titles[s_kinds[m_kindIndex]];
        var shownTitles = titles.Where(title => !m_showsOwnedOnly || title.IsOwned);
        m_list.Change(m_kindIndex, [.. shownTitles.Select(static title => title.Id)]);
        m_count.Text = $"{m_titles.OpenCount(s_kinds[m_kindIndex])}/{titles.Count}";
    }

    /// <summary>Updates the page, after a title was put on or a reward received.</summary>
    public void Refresh()
    {
        m_list.Refresh();
        m_set.Change(); // shows the titles that the player wears now
        for (int i = 0; i < s_kinds.Length; i++)
        {
            int waitingCount = m_titles.RewardCount(s_kinds[i]);
            m_tab.PopSetActive(i, waitingCount > 0);
            m_tab.PopSetNum(i, waitingCount);
        }
    }
}

/// <summary>The coat with the two titles that the player wears.</summary>
public sealed class MenuTitleListMainSet : Component
{
    [Authored] Picture m_first = null!, m_second = null!;

    public void Change()
    {
        m_first.Texture = LoadPlate(SysUser.Instance.title_id);
        m_second.Texture = SysUser.Instance.title_id2 is { } secondTitle ? LoadPlate(secondTitle) : null;

        static Texture? LoadPlate(int id) =>
            AppResourceManager.Load<Texture>(SysPath.GetTitle(id), AppSceneMenuTitleList.TagName);
    }
}

/// <summary>
/// A list of titles for each kind, of which one is visible. The other list keeps its scroll position.
/// </summary>
public sealed class MenuTitleListMainList : Component
{
    [Authored] CommonCamScrollView[] m_kind = [];
    [Authored] Label m_blank = null!;

    readonly int[]?[] m_shownTitles = new int[]?[2];

    CommonCamScrollView[] Lists => m_kind;

    public void Change(int kindIndex, int[] titles)
    {
        for (int i = 0; i < Lists.Length; i++) Lists[i].Object.Active = i == kindIndex;
        // The player can't lose titles, so a list of the same length has the same titles.
        if (m_shownTitles[kindIndex]?.Length != titles.Length)
            Lists[kindIndex].Fill(MenuTitleListItemMain.Path, titles, AppSceneMenuTitleList.TagName);
        m_shownTitles[kindIndex] = titles;
        bool showsMainTitles = kindIndex == 0;
        m_blank.Text = titles.Length > 0
            ? ""
            : SysString.GetTitleList(showsMainTitles ? Tl_BlankText01 : Tl_BlankText02) ?? "";
    }

    public void Refresh()
    {
        foreach (var list in Lists) list.OnRefresh();
    }
}

/// <summary>A title in the list: its plate, and how one earns it.</summary>
public sealed class MenuTitleListItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_TitleList_Item";

    [Authored] Picture m_plate = null!;
    [Authored] Label m_name = null!, m_howTo = null!;
    [Authored] SceneObject m_lit = null!, m_grey = null!, m_reward = null!;
    [Authored] TouchArea m_row = null!;

    public override void InsideCallBack(int id)
    {
        if (SysMaster.GetTitleObject(id) is not { } row) return;
        var title = new MenuTitleListData(row);
        m_plate.Texture = AppResourceManager.Load<Texture>(title.Picture, AppSceneMenuTitleList.TagName);
        m_name.Text = title.IsOwned ? "" : title.Name;
        m_howTo.Text = title.HowToEarn.Replace('\n', ' ');
        m_howTo.ShrinkToFit();
        m_name.ShrinkToFit();
        m_lit.Active = title.IsWornInFirstPlace || title.IsWornInSecondPlace;
        m_grey.Active = !title.IsOwned;
        m_reward.Active = title.IsOwned && !title.IsReceived;
        TouchEvents.Of(m_row).Click = _ => MenuTitleListDialogManager.Confirm(title);
    }
}
