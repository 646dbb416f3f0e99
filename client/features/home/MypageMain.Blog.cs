/*
 * Sets up the diary button from the state that the screen reports, and opens the diary or explains
 * why it is still closed. setBlogDelegate reads the state once and its click handler keeps it, so
 * a change shows only after another call; that call would also add a second handler.
 */
using OpenType = Quorel.Features.Home.AppSceneMypage.BlogOpenType;

namespace Quorel.Features.Home;

// The part of the home page with the button that opens the company's diary.
public sealed partial class MypageMain
{
    [Authored] TouchArea m_btnBlog = null!;
    [Authored] SceneObject m_blogDisp = null!;
    [Authored] Label m_blogWriter = null!, m_blogTitle = null!;
    MypageBlog? m_mypageBlog;

    void setBlogDelegate()
    {
        var openType = Screen.GetBlogOpenType();
        m_btnBlog.Object.Active = openType != OpenType.Close;
        // Must come before the texts are set, since they rely on NewestBlog being there.
        if (openType == OpenType.Close) return;
        m_blogDisp.Active = openType == OpenType.NewOpen;
        var buttonColours = m_btnBlog.Object.FindFirst<WidgetColorContainer>()!;
        buttonColours.ApplyColorIndex = IsClosed(openType) ? ClosedColour : OpenColour;
        m_blogWriter.Text = Mp_Blog.Text(SysString.GetCharaFirstName(AppSceneMypage.NewestBlog!.chara_id));
        m_blogTitle.Text = Screen.BlogAsset?.Title ?? "";
        m_blogTitle.ShrinkToFit();
        AppClickSoundEventClick.Get(m_btnBlog.Object).Click += _ => openBlog(openType);
    }

    static bool IsClosed(OpenType openType) => openType is OpenType.ReadMainStory or OpenType.ClearMissionRookie;

    void openBlog(OpenType openType)
    {
        if (IsClosed(openType))
        {
            MypageDialogManager.Instance!.CreateBlogConditionsDialog(openType);
            return;
        }
        // The newest entry is stored as soon as the diary opens, not when it closes.
        AppSaveDataManager.SetInt(AppSceneMypage.MypageMain_SAVEDATA_BLODID, AppSceneMypage.NewestBlog!.blog_id);
        AppSaveDataManager.Save();
        // The diary is created at the first tap and reused; its callback hides the sign for a new
        // entry.
        if (m_mypageBlog == null)
        {
            m_mypageBlog = AppUIManager.CreateInstance<MypageBlog>(AppSceneMypage.BLOG_PATH,
                App.UI.Front, AppSceneMypage.TagName);
            m_mypageBlog.Initialize(() => m_blogDisp.Active = false);
        }
        m_mypageBlog.In();
    }
}
