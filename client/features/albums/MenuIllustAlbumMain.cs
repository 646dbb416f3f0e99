/*
 * Shows the pictures of the chosen tab and keeps track of which new ones the player has opened.
 * Init hands FillList to the tabs, which call it at once for the first tab and again on each
 * change. Opening a picture large adds its id to m_seenIds, and leaving the page sends those ids
 * to the server.
 */
namespace Quorel.Features.Albums;

/// <summary>The page with the pictures of the stories, by tabs.</summary>
public sealed class MenuIllustAlbumMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Illust";

    [Authored] MenuIllustAlbumTab m_tab = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_blank = null!;

    /// <summary>The ids of the new pictures that the player has looked at.</summary>
    readonly List<int> m_seenIds = [];

    public static MenuIllustAlbumMain Instance => GetOpenPage<MenuIllustAlbumMain>();

    public static string PictureOf(int id, bool large)
    {
        string folder = large ? "StoryIllust01" : "StoryIllust02";
        // Without a file name in the table, the id padded to three digits is used: id 7, small,
        // gives Img/StoryIllust02/StoryIllust02_007.png.
        string fileName = SysMaster.GetIllustAlbumObject(id)?.file_name is { Length: > 0 } file ? file : $"{id:000}";
        return $"Img/{folder}/{folder}_{fileName}.png";
    }

    public static bool IsOwned(int id) =>
        SysUser.Instance.u_illust_album?.Any(row => row.illust_album_id == id) == true;
    /// <summary>
    /// The data rows are never changed here, so m_seenIds overrides a new_flag that is still set.
    /// </summary>
    public bool IsNew(int id) =>
        !m_seenIds.Contains(id)
            && SysUser.Instance.u_illust_album?.FirstOrDefault(row => row.illust_album_id == id)?.new_flag > 0;

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Il_Title01.Text(), Il_Title01_FlowText01.Text(),
            Il_Title01_FlowText02.Text(), Il_Title01_FlowText03.Text());
        BeforeLeave = ReportSeenPictures;
        m_tab.Init(FillList);
    }

    void FillList(int tab)
    {
        var pictures = MenuIllustAlbumTab.PartList(tab);
        m_list.Fill(MenuIllustAlbumItemMain.Path, pictures, AppSceneMenuIllustAlbum.TagName);
        m_blank.Object.Active = !pictures.Exists(IsOwned);
        m_tab.ShowNewMarks(IsNew);
    }

    /// <summary>
    /// The large file is fetched on demand, as the scene downloads only the small ones in advance.
    /// </summary>
    public void ShowLargePicture(int id) =>
        SysDownload.DownloadThen(this, AppSceneMenuIllustAlbum.TagName, [PictureOf(id, large: true)], () =>
        {
            MenuIllustAlbumZoom.Open(PictureOf(id, large: true));
            if (!IsNew(id)) return;
            // Must come before the refresh and the tab marks, because both ask IsNew, which reads
            // this list.
            m_seenIds.Add(id);
            m_list.OnRefresh(); // the picture loses its "new"
            m_tab.ShowNewMarks(IsNew);
        });

    void ReportSeenPictures(Action onReported)
    {
        if (m_seenIds.Count == 0) onReported();
        else SysRequestIllustAlbum.IllustAlbumRead(m_seenIds, SysRequest.OnSuccess(onReported));
    }
}
