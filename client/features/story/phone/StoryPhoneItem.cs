/*
 * Turns one StoryPost into the labels and pictures of a phone item and tells the list how much
 * height it takes. The view calls Init once on a new item, before Come and before Arrange reads
 * Height, since a message's height depends on its post. What can change later, the read mark and
 * the wave, lives in the post and not in the item, so Refresh only has to draw it again.
 */
namespace Quorel.Features.Story;

/// <summary>A message or a post.</summary>
public abstract class StoryPhoneItem : Component
{
    [Authored, Plays("In", "On")] protected Animator m_sheet = null!;
    [Authored] protected Picture? m_icon, m_picture;
    [Authored] protected Label? m_name, m_text;

    public StoryPost Post { get; private set; } = null!;
    public abstract float Height { get; }

    public virtual void Init(StoryPost post)
    {
        // Set first, because the Refresh at the end already reads it in the subclasses.
        Post = post;
        if (m_icon != null && post.Icon != "") m_icon.Texture = StoryEngine.Current.GetTexture(post.Icon);
        if (m_picture != null && post.Picture != "") m_picture.Texture = StoryEngine.Current.GetTexture(post.Picture);
        if (m_name != null) m_name.Text = post.Name;
        if (m_text != null) m_text.Text = post.Text;
        Refresh();
    }

    public void Come() => m_sheet.Play("In", 0);
    public virtual void Refresh() { }
}

/// <summary>A balloon as large as its words, or a stamp. It hangs down from its place.</summary>
public sealed class StoryZoreItem : StoryPhoneItem
{
    public const float Line = 28, Margin = 22, Edge = 248, Icon = 96, NameHeight = 24, StampSize = 148;
    const float Least = 90;

    [Authored] Sprite? m_balloon;
    [Authored] Label m_time = null!;
    [Authored] public bool m_own;

    /// <summary>
    /// Only line breaks in the text count: three lines give 3 * 28 + 22 = 106.
    /// </summary>
    float Balloon => m_balloon == null ? StampSize : Post.Text.Split('\n').Length * Line + Margin;
    public override float Height => (m_own ? 0 : NameHeight) + Balloon;

    public override void Init(StoryPost post)
    {
        // Fills the label first, since the width below is measured from its text.
        base.Init(post);
        float top = m_own ? 0 : -NameHeight;
        if (m_balloon == null || m_text == null) return;
        // Keeps one edge fixed while the width grows: the right one at 248 for an own message, the
        // left one at 96 - 248 = -152 for others.
        float width = MathF.Max(m_text.Width + 2 * Margin, Least), side = m_own ? Edge - width / 2 : Icon - Edge + width / 2;
        (m_balloon.Width, m_balloon.Height) = (width, Balloon);
        m_balloon.Object.Place = new(side, top - Balloon / 2, 0);
        m_text.Object.Place = new(side - width / 2 + Margin, top - Balloon / 2 + 1, 0);
        m_time.Object.Place = new(m_own ? side - width / 2 - 14 : side + width / 2 + 14, top - Balloon + 18, 0);
        if (m_own) return;
        m_balloon.Tint = post.Colour;
        // The weights add up to 10, so a grey of 160 gives exactly 1600 and still gets the light
        // text; anything brighter gets the dark one.
        m_text.Tint = post.Colour.R * 3 + post.Colour.G * 6 + post.Colour.B > 1600 ? Colour.Parse("2D2145") : Colour.Parse("FFFBF2");
    }

    public override void Refresh() => m_time.Text = m_own && Post.Read != "" ? $"{Post.Read}\n{Post.Row.mArg6}" : Post.Row.mArg6;
}

/// <summary>A photo in a round window, with a few words below. Whoever likes it waves, and hears the one who posted it.</summary>
public sealed class StoryDuzurItem : StoryPhoneItem
{
    [Authored] Label m_tag = null!, m_waves = null!;
    [Authored] Sprite m_hand = null!;
    [Authored] SceneObject m_card = null!;
    [Authored] TouchArea m_wave = null!;

    public override float Height => 0;

    public override void Init(StoryPost post)
    {
        base.Init(post);
        m_tag.Text = StoryTextManager.WithPlayer(post.Row.mArg7);
        TouchEvents.Of(m_wave).Click = _ =>
        {
            post.Waved = !post.Waved;
            AppBasicCueSheet.ClickPlay();
            if (post.Waved && post.Row.mVoice != "" && AppSceneStoryMain.Instance is { isStorySoundDL: not 0 }) StoryEngine.Current.soundManager.SoundPlay(post.Row, StorySetting.kSoundVoice, false);
            Refresh();
        };
    }

    public override void Refresh()
    {
        // A cell that isn't a number leaves 0, so the player's wave then shows as 1.
        int.TryParse(Post.Row.mArg3, out int waves);
        m_waves.Text = SysString.CreateSeparatedString(waves + (Post.Waved ? 1 : 0));
        m_hand.Name = Post.Waved ? "DuzurIcon01_2" : "DuzurIcon01_1";
    }

    /// <param name="away">1 for a post beside the one in the middle, whose words aren't shown.</param>
    public void Fade(float opacity, float away)
    {
        (Object.Get<Opacity>() ?? Object.Add<Opacity>()).Value = opacity;
        // The words vanish once the photo is half a place from the middle.
        m_card.Active = away < 0.5f;
    }
}
