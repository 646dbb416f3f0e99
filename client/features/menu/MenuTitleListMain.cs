using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringTitleList.ID;

namespace Quorel.Features.Menu;

/// <summary>The page of the titles: those worn at the left, all others by kind.</summary>
public sealed class MenuTitleListMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_TitleList";
    static readonly Sys.TitleType[] s_kinds = [Sys.TitleType.Main, Sys.TitleType.Event];

    [Authored] Picture m_first = null!, m_second = null!;
    [Authored] CommonTab m_tab = null!;
    [Authored] CommonButton m_owned = null!;
    [Authored] Sprite m_tick = null!;
    [Authored] Label m_count = null!, m_blank = null!;
    [Authored] CommonCamScrollView m_list = null!;

    MenuTitleListDataManager m_titles = null!;
    IReadOnlyList<MenuTitleListData> m_open = [];
    Sys.TitleType m_kind = Sys.TitleType.Main;
    bool m_ownedOnly;

    /// <summary>The page that its rows ask.</summary>
    public static MenuTitleListMain Instance { get; private set; } = null!;

    public void Init()
    {
        (Instance, m_titles) = (this, new());
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Tl_Title01), Text(Words.Tl_Title01_FlowText01), Text(Words.Tl_Title01_FlowText02),
            Text(Words.Tl_Title01_FlowText03));
        for (int i = 0; i < s_kinds.Length; i++)
        {
            var kind = s_kinds[i];
            m_tab.SetDelegate(i, _ =>
            {
                if (m_kind == kind) return;
                m_kind = kind;
                Fill();
            });
        }
        m_owned.SetDelegate(_ =>
        {
            m_ownedOnly = !m_ownedOnly;
            m_tick.Name = m_ownedOnly ? "Check_1" : "Check_0";
            Fill();
        });
        m_tab.SelectOneButton(0);
        Fill();
        Refresh();
    }

    public MenuTitleListData At(int place) => m_open[place];

    void Fill()
    {
        m_open = m_titles[m_kind];
        int[] shown = [.. Enumerable.Range(0, m_open.Count).Where(i => !m_ownedOnly || m_open[i].IsOwned)];
        m_list.OnStart(MenuTitleListItemMain.Path, shown, AppSceneMenuTitleList.TagName);
        m_count.Text = $"{m_titles.OpenCount(m_kind)} / {m_open.Count}";
        m_blank.Text = shown.Length > 0 ? "" : Text(m_kind == Sys.TitleType.Main ? Words.Tl_BlankText01 : Words.Tl_BlankText02);
    }

    /// <summary>After something was worn or received.</summary>
    public void Refresh()
    {
        m_list.OnRefresh();
        m_first.Texture = Plate(SysUser.Instance.title_id);
        m_second.Texture = SysUser.Instance.title_id2 is { } second ? Plate(second) : null;
        for (int i = 0; i < s_kinds.Length; i++)
        {
            int waiting = m_titles.RewardCount(s_kinds[i]);
            m_tab.PopSetActive(i, waiting > 0);
            m_tab.PopSetNum(i, waiting);
        }

        static Texture? Plate(int id) => AppResourceManager.Load<Texture>(SysPath.GetTitle(id), AppSceneMenuTitleList.TagName);
    }

    static string Text(Words id) => SysString.GetTitleList(id) ?? "";
}

/// <summary>A title in the list: its plate, and how one earns it.</summary>
public sealed class MenuTitleListItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_TitleList_Item";

    [Authored] Picture m_plate = null!;
    [Authored] Label m_name = null!, m_howTo = null!;
    [Authored] SceneObject m_lit = null!, m_grey = null!, m_reward = null!;
    [Authored] TouchArea m_row = null!;

    public override void InsideCallBack(int place)
    {
        var title = MenuTitleListMain.Instance.At(place);
        m_plate.Texture = AppResourceManager.Load<Texture>(title.Picture, AppSceneMenuTitleList.TagName);
        m_name.Text = title.IsOwned ? "" : title.Name;
        m_howTo.Text = title.HowTo.Replace('\n', ' ');
        m_howTo.Shrink();
        m_name.Shrink();
        m_lit.Active = title.IsFirst || title.IsSecond;
        m_grey.Active = !title.IsOwned;
        m_reward.Active = title.IsOwned && !title.IsReceived;
        TouchEvents.Of(m_row).Click = _ => MenuTitleListConfirmMain.Open(title);
    }

    public override void OutsideCallBack(int place) { }
}
