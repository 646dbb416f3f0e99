namespace Quorel.Features.Story.Select.Panels;

/// <summary>A list of episodes, beside the picture that they belong to.</summary>
public abstract class StoryPanel02Base : StoryPanel01Base
{
    [Authored] protected Picture m_texture = null!;
    [Authored] protected Label m_blankText = null!;

    /// <summary>The name of the act, the actor or the event, and how many of the episodes have been read.</summary>
    [Authored] protected Label m_title = null!, m_read = null!;

    int m_episodeCount;

    public void SetActiveBlankText(bool enable)
    {
        m_blankText.Object.Active = enable;
        if (enable) m_blankText.Text = BlankText(m_episodeCount);
    }

    /// <param name="episodeCount">The number of episodes when nothing is filtered.</param>
    protected static string BlankText(int episodeCount) => (episodeCount > 0 ? St_BlankText02 : St_BlankText01).Text();

    public void SetTexture(Texture? texture) => m_texture.Texture = texture;

    protected void SetHeading(Texture? texture, string title, int readCount, int episodeCount)
    {
        m_episodeCount = episodeCount;
        SetTexture(texture);
        m_title.Text = title;
        m_read.Text = $"{readCount}/{episodeCount}";
    }
}
