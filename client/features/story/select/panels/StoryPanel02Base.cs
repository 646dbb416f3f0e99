namespace Quorel.Features.Story.Select.Panels;

/// <summary>A list of episodes, beside the picture that they belong to.</summary>
public abstract class StoryPanel02Base : StoryPanel01Base
{
    [Authored] protected Picture m_texture = null!;
    [Authored] protected SceneObject m_blankText = null!;

    /// <summary>Whose episodes they are, and how many of them have been read.</summary>
    [Authored] protected Label m_title = null!, m_read = null!;

    public void SetActiveBlankText(bool enable) => m_blankText.Active = enable;
    public void SetTexture(Texture? texture) => m_texture.Texture = texture;

    protected void SetHead(Texture? texture, string title, int read, int all)
    {
        SetTexture(texture);
        (m_title.Text, m_read.Text) = (title, $"{read}/{all}");
    }
}
