namespace Quorel.Features.Home;

// The part of the home page's screen that finds and loads the newest page of the company's diary.
public sealed partial class AppSceneMypage
{
    public enum BlogType { EventNotice = 1, EventReflection, MainStory, Free }

    /// <summary>What the blog's button does.</summary>
    public enum BlogOpenType { None, NewOpen, ReadedOpen, ReadMainStory, ClearMissionRookie, Close }

    public const string MypageMain_SAVEDATA_BLODID = "MypageMain_SAVEDATA_BLODID",
        BLOG_ASSET_PATH = "DataAsset/Mypage/Blog/MypageBlog_{0:000}.asset",
        BLOG_IMG_PATH = "Img/BlogImg/BlogImg_{0:000}.png", BLOG_ICON_PATH = "Img/BlogIcon/BlogIcon_{0:000}.png",
        BLOG_PATH = "Prefab/UI/Dialog/Blog", BLOG_ITEM_TITLE_PATH = "Prefab/UI/Dialog/Blog_Item_Title",
        BLOG_ITEM_TEXT_PATH = "Prefab/UI/Dialog/Blog_Item_Text", BLOG_ITEM_IMG_PATH = "Prefab/UI/Dialog/Blog_Item_Img",
        BLOG_ZOOM_PATH = "Prefab/UI/Dialog/Blog_Zoom";

    BlogOpenType m_blogOpenType;
    bool m_isBlogRequested;

    public static MBlogObject? NewestBlog => SysMaster.Instance.m_blog?.LastOrDefault();
    public MypageBlogDataAsset? BlogAsset { get; private set; }

    /// <summary>
    /// The episode that the player must read before the diary opens, such as "2_5" for act 2, episode 5.
    /// </summary>
    public string readBlogMainStoryActEpisodeId { get; private set; } = "";

    /// <summary>
    /// Returns what the blog's button does. This is found out once for each visit, so that the button doesn't change
    /// while the player is there.
    /// </summary>
    public BlogOpenType GetBlogOpenType()
    {
        if (m_blogOpenType != BlogOpenType.None) return m_blogOpenType;
        m_blogOpenType = OpenTypeOf(NewestBlog, out string episode);
        readBlogMainStoryActEpisodeId = episode;
        return m_blogOpenType;
    }

    /// <param name="requiredEpisode">The episode that must be read first, or empty.</param>
    public static BlogOpenType OpenTypeOf(MBlogObject? blog, out string requiredEpisode)
    {
        requiredEpisode = "";
        if (blog == null || AppUser.Date > SysRequest.StringToDate(blog.ed_date!)) return BlogOpenType.Close;
        bool isNew = blog.blog_id > AppSaveDataManager.GetInt(MypageMain_SAVEDATA_BLODID, 0);
        int act = blog.option_id1 ?? 0, episode = blog.option_id2 ?? 0;
        switch ((BlogType)blog.blog_type)
        {
            case BlogType.EventNotice when !TaskRookieAllClear(): return BlogOpenType.ClearMissionRookie;
            case BlogType.EventReflection // looks back on an event
                when SysUser.GetStoryEventEpisodeObject(act, episode) == null // the player missed the episode
                && SysMaster.Instance.m_event?.LastOrDefault() is { event_ed_flag: 1 }:
                return BlogOpenType.Close;
            case BlogType.MainStory when isNew:
                int actWithoutPrologue = act - 1;
                requiredEpisode = $"{actWithoutPrologue}_{episode}";
                if (SysUser.GetStoryEpisodeObject(act, episode) is not { read_flag: 1 })
                    return BlogOpenType.ReadMainStory;
                break;
        }
        return isNew ? BlogOpenType.NewOpen : BlogOpenType.ReadedOpen;
    }

    void DownloadBlog()
    {
        if (GetBlogOpenType() == BlogOpenType.Close) return;
        foreach (string path in (string[])[BLOG_PATH, BLOG_ITEM_TITLE_PATH,
            BLOG_ITEM_TEXT_PATH, BLOG_ITEM_IMG_PATH, BLOG_ZOOM_PATH])
            SysDownload.Download(path, TagName);
        SysDownload.DownloadAll(TagName, string.Format(BLOG_ASSET_PATH, NewestBlog!.blog_id),
            string.Format(BLOG_ICON_PATH, NewestBlog.chara_id));
    }

    /// <summary>Loads the texts of the diary's page, and downloads the pictures that the texts name.</summary>
    /// <returns>True while the pictures are on their way.</returns>
    bool mypageBlogAssetLoad()
    {
        if (GetBlogOpenType() == BlogOpenType.Close) return false;
        BlogAsset ??= AppResourceManager.Load<MypageBlogDataAsset>(
            string.Format(BLOG_ASSET_PATH, NewestBlog!.blog_id), TagName);
        if (BlogAsset == null)
        {
            // A diary page whose words are missing isn't offered.
            App.LogError($"blog {NewestBlog!.blog_id} has no words");
            m_blogOpenType = BlogOpenType.Close;
            return false;
        }
        if (!m_isBlogRequested)
            SysDownload.Download(BlogAsset.GetParagraphs().Where(static paragraph => !paragraph.hide)
                .Select(static paragraph => string.Format(BLOG_IMG_PATH, paragraph.number)), TagName);
        m_isBlogRequested = true;
        return AppResourceManager.IsDownload;
    }
}
