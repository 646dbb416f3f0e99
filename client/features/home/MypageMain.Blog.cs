using OpenType = Quorel.Features.Home.AppSceneMypage.BlogOpenType;

namespace Quorel.Features.Home;

// The button that opens the company's diary.
public sealed partial class MypageMain
{
    [Authored] TouchArea m_btnBlog = null!;
    [Authored] SceneObject m_blogDisp = null!;
    [Authored] Label m_blogWriter = null!, m_blogTitle = null!;
    MypageBlog? m_mypageBlog;

    void setBlogDelegate()
    {
        var open = Page.GetBlogOpenType();
        m_btnBlog.Object.Active = open != OpenType.Close;
        if (open == OpenType.Close) return;
        m_blogDisp.Active = open == OpenType.NewOpen;
        m_btnBlog.Object.First<WidgetColorContainer>()!.ApplyColorIndex = IsClosed(open) ? 1 : 0;
        m_blogWriter.Text = Mp_Blog.Text(SysString.GetCharaFirstName(AppSceneMypage.NewestBlog!.chara_id));
        m_blogTitle.Text = Page.BlogAsset?.Title ?? "";
        m_blogTitle.Shrink();
        AppClickSoundEventClick.Get(m_btnBlog.Object).Click += _ => openBlog(open);
    }

    static bool IsClosed(OpenType open) => open is OpenType.ReadMainStory or OpenType.ClearMissionRookie;

    void openBlog(OpenType open)
    {
        if (IsClosed(open))
        {
            MypageDialogManager.Instance!.CreateBlogConditionsDialog(open);
            return;
        }
        AppSaveDataManager.SetInt(AppSceneMypage.MypageMain_SAVEDATA_BLODID, AppSceneMypage.NewestBlog!.blog_id);
        AppSaveDataManager.Save();
        if (m_mypageBlog == null)
        {
            m_mypageBlog = AppUIManager.CreateInstance<MypageBlog>(AppSceneMypage.BLOG_PATH, App.UI.Front,
                AppSceneMypage.TagName);
            m_mypageBlog.Initialize(() => m_blogDisp.Active = false);
        }
        m_mypageBlog.In();
    }
}
