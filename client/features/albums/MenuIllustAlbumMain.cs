using Comm.Core.Api.GenericObjects.Master;
using Quorel.Ui.List;
using Words = Quorel.Text.FixedStringAppStringIllust.ID;

namespace Quorel.Features.Albums;

/// <summary>A wall of pictures for each part of the main story, and one for all other stories.</summary>
public sealed class MenuIllustAlbumMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Illust";

    /// <summary>What the tables call the four tabs.</summary>
    static readonly int[] s_tabs = [1, 2, 3, 10];

    [Authored] CommonTab m_tab = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_blank = null!;

    /// <summary>New ones that were looked at.</summary>
    readonly List<int> m_seen = [];

    public static MenuIllustAlbumMain Instance { get; private set; } = null!;

    public static string PictureOf(int id, bool large)
    {
        string family = large ? "StoryIllust01" : "StoryIllust02", name = SysMaster.GetIllustAlbumObject(id)?.file_name is { Length: > 0 } file ? file
            : $"{id:000}";
        return $"Img/{family}/{family}_{name}.png";
    }

    public static bool IsOwned(int id) => SysUser.Instance.u_illust_album?.Any(row => row.illust_album_id == id) == true;
    public bool IsNew(int id) => !m_seen.Contains(id) && SysUser.Instance.u_illust_album?.FirstOrDefault(row => row.illust_album_id == id)?.new_flag > 0;

    public void Init()
    {
        Instance = this;
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Il_Title01), Text(Words.Il_Title01_FlowText01), Text(Words.Il_Title01_FlowText02),
            Text(Words.Il_Title01_FlowText03));
        for (int i = 0; i < s_tabs.Length; i++)
        {
            int tab = i;
            m_tab.SetActive(i, Of(tab).Any());
            m_tab.SetDelegate(i, _ => Fill(tab));
        }
        m_tab.Reposition();
        Before = Report;
        int first = Math.Max(0, Array.FindIndex([0, 1, 2, 3], static tab => Of(tab).Any(static row => IsOwned(row.illust_album_id))));
        m_tab.SelectOneButton(first);
        Fill(first);
    }

    static IEnumerable<MIllustAlbumObject> Of(int tab) => (SysMaster.Instance.m_illust_album ?? []).Where(row => row.tab_id == s_tabs[tab]);

    void Fill(int tab)
    {
        m_list.OnStart(MenuIllustAlbumItemMain.Path, [.. Of(tab).Select(static row => row.illust_album_id)], AppSceneMenuIllustAlbum.TagName);
        m_blank.Text = Of(tab).Any(static row => IsOwned(row.illust_album_id)) ? "" : Text(Words.Il_Blank_Text01);
        ShowNews();
    }

    void ShowNews()
    {
        for (int i = 0; i < s_tabs.Length; i++)
        {
            int news = Of(i).Count(row => IsNew(row.illust_album_id));
            m_tab.PopSetActive(i, news > 0);
            m_tab.PopSetNum(i, news);
        }
    }

    public void Look(int id) => SysDownload.Then(this, AppSceneMenuIllustAlbum.TagName, [PictureOf(id, large: true)], () =>
    {
        MenuIllustAlbumZoom.Open(PictureOf(id, large: true));
        if (!IsNew(id)) return;
        m_seen.Add(id);
        m_list.OnRefresh();
        ShowNews();
    });

    void Report(Action then)
    {
        if (m_seen.Count == 0) then();
        else SysRequestIllustAlbum.IllustAlbumRead(m_seen, SysRequest.Then(then));
    }

    static string Text(Words id) => SysString.GetIllust(id) ?? "";
}

/// <summary>A framed picture, or a cloth with a name below it.</summary>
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
        m_title.Shrink();
        m_img.Texture = owned ? AppResourceManager.Load<Texture>(MenuIllustAlbumMain.PictureOf(id, large: false), AppSceneMenuIllustAlbum.TagName) : null;
        TouchEvents.Of(m_frame).Click = owned ? _ => MenuIllustAlbumMain.Instance.Look(id) : null;
    }

    public override void OutsideCallBack(int id) { }
}

/// <summary>One picture over the whole screen, until it is tapped.</summary>
public sealed class MenuIllustAlbumZoom : CommonAnimatorObject
{
    public const string Path = "Prefab/UI/Menu/Menu_Illust_Zoom";

    [Authored] Picture m_img = null!;
    [Authored] TouchArea m_ground = null!;

    public static void Open(string picture)
    {
        var zoom = AppUIManager.CreateInstance(Path, App.UI.Fore, AppSceneMenuIllustAlbum.TagName).First<MenuIllustAlbumZoom>()!;
        zoom.m_img.Texture = AppResourceManager.Load<Texture>(picture, AppSceneMenuIllustAlbum.TagName);
        TouchEvents.Of(zoom.m_ground).Click = _ => Close();
        AppAndroidBackManager.Cover(zoom.Object, Close);
        zoom.In(null, true);

        void Close() => zoom.Out(() => zoom.Object.Discard(), true);
    }
}
