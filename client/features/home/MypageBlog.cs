/*
 * Builds the diary page from the scene's NewestBlog and BlogAsset, then opens and closes it by
 * animation. Initialize must run only after the scene has loaded the asset, since blogSetting
 * takes both values as present. In and Out each block touches while their animation runs, and its
 * end releases them.
 */
namespace Quorel.Features.Home;

/// <summary>
/// A page of the diary: who writes, until when the page can be read, then words and pictures one below the other.
/// </summary>
public sealed class MypageBlog : Component
{
    [Authored, Plays("In", "Out")] Animator m_dialogAnimation = null!;
    [Authored] Picture m_blogIcon = null!;
    [Authored] Label m_dialogLimit = null!;
    [Authored] TouchArea m_dialogBtn = null!;
    [Authored] UIScrollViewCamera m_scrollView = null!;
    [Authored] SceneObject m_linkItem = null!;

    /// <summary>Takes the taps that would reach the page behind.</summary>
    [Authored] SceneObject m_dialogFilter = null!;

    public void Initialize(Action onClosed)
    {
        AppClickSoundEventClose.Get(m_dialogBtn.Object).Click += _ => Close();
        AppAndroidBackManager.HandleKeysWhileActive(Object, onBack: Close, onEnter: Close);
        blogSetting();

        // The owner hears of the closing as it begins, not when the animation has ended.
        void Close()
        {
            onClosed();
            Out();
        }
    }

    public void In()
    {
        Object.Active = m_dialogFilter.Active = true;
        AppUICollider.BlockTouches();
        m_dialogAnimation.Restart("In", static () => AppUICollider.UnblockTouches());
    }

    void Out()
    {
        AppUICollider.BlockTouches();
        // The page and its filter stay active until the animation ends; switched off earlier, the
        // page would vanish at once.
        m_dialogAnimation.Restart("Out", () =>
        {
            AppUICollider.UnblockTouches();
            Object.Active = m_dialogFilter.Active = false;
        });
    }

    void blogSetting()
    {
        var blog = AppSceneMypage.NewestBlog!;
        var diaryPage = AppSceneMypage.Instance!.BlogAsset!;
        m_blogIcon.Texture = AppResourceManager.Load<Texture>(
            string.Format(AppSceneMypage.BLOG_ICON_PATH, blog.chara_id), AppSceneMypage.TagName);
        m_dialogLimit.Text = SysRequest.ReadEndDate(blog.ed_date) is { } endDate ? Mp_Dialog_Text08.Text(endDate) : "";
        if (diaryPage.argDataList.Count > 0)
            CreateItem<MypageBlogTitle>(AppSceneMypage.BLOG_ITEM_TITLE_PATH)
                .Show(diaryPage.Title, SysString.GetCharaFullName(blog.chara_id));
        foreach (var paragraph in diaryPage.GetParagraphs())
        {
            CreateItem<MypageBlogText>(AppSceneMypage.BLOG_ITEM_TEXT_PATH).Show(paragraph.text);
            // A hidden paragraph still shows its words but ends the page: if the second of three
            // is hidden, the page holds text 1, picture 1 and text 2. The scene requests no
            // picture for a hidden paragraph, so none is created here.
            if (paragraph.hide) break;
            CreateItem<MypageBlogImg>(AppSceneMypage.BLOG_ITEM_IMG_PATH).Initialize(paragraph.number);
        }
        // Runs after the last item is added, so that the layout takes in all of them.
        m_scrollView.RepositionNow();
    }

    T CreateItem<T>(string path) where T : Component =>
        AppUIManager.CreateInstance<T>(path, m_linkItem, AppSceneMypage.TagName);
}
