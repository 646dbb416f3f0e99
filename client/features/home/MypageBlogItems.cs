/*
 * Fills the parts of a diary page and shows its pictures at full size. The title and text items
 * only copy strings into their labels. A picture item loads its texture by number and, at the
 * first tap, creates its own full-size view, which loads the same texture through
 * MypageBlogImg.TextureOf. The view is then kept: In activates and plays it, and a tap or a key
 * leads to Out, which deactivates it at the end.
 */
namespace Quorel.Features.Home;

public sealed class MypageBlogTitle : Component
{
    [Authored] Label m_title = null!, m_name = null!;

    public void Show(string title, string name)
    {
        m_title.Text = title;
        m_name.Text = name;
    }
}

public sealed class MypageBlogText : Component
{
    [Authored] Label m_text = null!;

    public void Show(string text) => m_text.Text = text;
}

/// <summary>A picture in the diary; a tap opens it at full size.</summary>
public sealed class MypageBlogImg : Component
{
    [Authored] Picture m_img = null!;
    [Authored] TouchArea m_touch = null!;
    MypageBlogZoom? m_blogZoom;
    int m_textureNumber;

    /// <summary>
    /// Call this once for a picture: a second call would add another click handler, and an existing
    /// full-size view would keep its old texture.
    /// </summary>
    public void Initialize(int textureNumber)
    {
        m_textureNumber = textureNumber;
        m_img.Texture = TextureOf(textureNumber);
        AppClickSoundEventClick.Get(m_touch.Object).Click += _ =>
        {
            if (m_blogZoom == null)
            {
                m_blogZoom = AppUIManager.CreateInstance<MypageBlogZoom>(AppSceneMypage.BLOG_ZOOM_PATH,
                    App.UI.Fore, AppSceneMypage.TagName);
                m_blogZoom.Initialize(m_textureNumber);
            }
            m_blogZoom.In();
        };
    }

    public static Texture? TextureOf(int number) =>
        AppResourceManager.Load<Texture>(string.Format(AppSceneMypage.BLOG_IMG_PATH, number), AppSceneMypage.TagName);
}

/// <summary>A picture of the diary at full size. It lies over everything until it is tapped.</summary>
public sealed class MypageBlogZoom : Component
{
    [Authored, Plays("In", "Out")] Animator m_zoomAnimation = null!;
    [Authored] Picture m_img = null!;
    [Authored] TouchArea m_touch = null!;

    public void Initialize(int textureNumber)
    {
        m_img.Texture = MypageBlogImg.TextureOf(textureNumber);
        AppClickSoundEventClick.Get(m_touch.Object).Click += _ => Out();
        AppAndroidBackManager.HandleKeysWhileActive(Object, onBack: Out, onEnter: Out);
    }

    public void In()
    {
        Object.Active = true;
        Play("In", onPlayed: null);
    }

    void Out() => Play("Out", () => Object.Active = false);

    /// <summary>
    /// Touches stay blocked while the animation runs, so a tap can't start Out before In has ended.
    /// </summary>
    void Play(string state, Action? onPlayed)
    {
        AppUICollider.BlockTouches();
        m_zoomAnimation.Restart(state, () =>
        {
            AppUICollider.UnblockTouches();
            onPlayed?.Invoke();
        });
    }
}
