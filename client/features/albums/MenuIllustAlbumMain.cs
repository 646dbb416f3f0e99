namespace Quorel.Features.Albums;

/// <summary>The page with the pictures of the stories, by tabs.</summary>
public sealed class MenuIllustAlbumMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Illust";

    [Authored] MenuIllustAlbumTab m_tab = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_blank = null!;

    /// <summary>The ids of the new pictures that the player has looked at.</summary>
    readonly List<int> m_seen = [];

    public static MenuIllustAlbumMain Instance => GetOpenPage<MenuIllustAlbumMain>();

    public static string PictureOf(int id, bool large)
    {
        string family = large ? "StoryIllust01" : "StoryIllust02",
            name = SysMaster.GetIllustAlbumObject(id)?.file_name is { Length: > 0 } file ? file : $"{id:000}";
        return $"Img/{family}/{family}_{name}.png";
    }

    public static bool IsOwned(int id) =>
        SysUser.Instance.u_illust_album?.Any(row => row.illust_album_id == id) == true;
    public bool IsNew(int id) =>
        !m_seen.Contains(id)
            && SysUser.Instance.u_illust_album?.FirstOrDefault(row => row.illust_album_id == id)?.new_flag > 0;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Il_Title01.Text(), Il_Title01_FlowText01.Text(),
            Il_Title01_FlowText02.Text(), Il_Title01_FlowText03.Text());
        BeforeLeave = ReportSeenPictures;
        m_tab.Init(Fill);
    }

    void Fill(int tab)
    {
        var pictures = MenuIllustAlbumTab.PartList(tab);
        m_list.OnStart(MenuIllustAlbumItemMain.Path, pictures, AppSceneMenuIllustAlbum.TagName);
        m_blank.Object.Active = !pictures.Exists(IsOwned);
        m_tab.ShowNews(IsNew);
    }

    public void Look(int id) =>
        SysDownload.DownloadThen(this, AppSceneMenuIllustAlbum.TagName, [PictureOf(id, large: true)], () =>
        {
            MenuIllustAlbumZoom.Open(PictureOf(id, large: true));
            if (!IsNew(id)) return;
            m_seen.Add(id);
            m_list.OnRefresh();
            m_tab.ShowNews(IsNew);
        });

    void ReportSeenPictures(Action then)
    {
        if (m_seen.Count == 0) then();
        else SysRequestIllustAlbum.IllustAlbumRead(m_seen, SysRequest.Then(then));
    }
}

/// <summary>
/// The tabs of the pictures: one for each year of the main story, and one for all other stories, as far as there are
/// pictures of them.
/// </summary>
public sealed class MenuIllustAlbumTab : CommonTab
{
    /// <summary>The numbers of the tabs in the tables.</summary>
    enum TabId { FirstPart = 1, SecondPart, ThirdPart, OtherPart = 10 }

    static readonly TabId[] s_tabs = Enum.GetValues<TabId>();

    public static List<int> PartList(int tab) =>
        [.. (SysMaster.Instance.m_illust_album ?? []).Where(row => row.tab_id == (int)s_tabs[tab])
            .Select(static row => row.illust_album_id)];

    /// <param name="show">Called to show a tab, beginning with the first that has a picture of the player.</param>
    public void Init(Action<int> show)
    {
        for (int i = 0; i < s_tabs.Length; i++)
        {
            int tab = i;
            SetActive(i, PartList(tab).Count > 0);
            SetDelegate(i, state =>
            {
                if (state != CommonTabButton.State.On) show(tab);
            });
        }
        Reposition();
        int first = Math.Max(0,
            Array.FindIndex([0, 1, 2, 3], static tab => PartList(tab).Exists(MenuIllustAlbumMain.IsOwned)));
        SelectOneButton(first);
        show(first);
    }

    public void ShowNews(Func<int, bool> isNew)
    {
        for (int i = 0; i < s_tabs.Length; i++)
        {
            int news = PartList(i).Count(isNew);
            PopSetActive(i, news > 0);
            PopSetNum(i, news);
        }
    }
}

/// <summary>A framed picture with its name. A cloth hides a picture that the player doesn't have.</summary>
public sealed class MenuIllustAlbumItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/Menu_Illust_Item";

    [Authored] Picture m_img = null!;
    [Authored] SceneObject m_cloth = null!, m_new = null!;
    [Authored] Label m_title = null!;
    [Authored] TouchArea m_frame = null!;

    public override void InsideCallBack(int id)
    {
        bool owned = MenuIllustAlbumMain.IsOwned(id);
        m_cloth.Active = !owned;
        m_new.Active = MenuIllustAlbumMain.Instance.IsNew(id);
        m_title.Text = SysString.GetD_StoryIllust(SysMaster.GetIllustAlbumObject(id)?.illust_title_id ?? 0) ?? "";
        m_title.ShrinkToFit();
        m_img.Texture = owned
            ? AppResourceManager.Load<Texture>(MenuIllustAlbumMain.PictureOf(id, large: false),
                AppSceneMenuIllustAlbum.TagName)
            : null;
        TouchEvents.Of(m_frame).Click = owned ? _ => MenuIllustAlbumMain.Instance.Look(id) : null;
    }
}

/// <summary>One picture over the whole screen, until it is tapped.</summary>
public sealed class MenuIllustAlbumZoom : CommonAnimatorObject
{
    public const string Path = "Prefab/UI/Menu/Menu_Illust_Zoom";

    [Authored] Picture m_img = null!;
    [Authored] TouchArea m_ground = null!;

    public static void Open(string picture)
    {
        var zoom = AppUIManager.CreateInstance<MenuIllustAlbumZoom>(Path, App.UI.Fore, AppSceneMenuIllustAlbum.TagName);
        zoom.m_img.Texture = AppResourceManager.Load<Texture>(picture, AppSceneMenuIllustAlbum.TagName);
        AppClickSoundEventClick.Get(zoom.m_ground.Object).Click += _ => Close();
        AppAndroidBackManager.RegisterCover(zoom.Object, Close);
        zoom.In(null, true);

        void Close() => zoom.Out(() => zoom.Object.Discard(), true);
    }
}
