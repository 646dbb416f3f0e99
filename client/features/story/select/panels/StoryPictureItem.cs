/*
 * Gives the pictures of acts and events their common look. Subclasses call Show with counts they
 * have already made, and can call ShowNew alone when just the badge changes.
 */
namespace Quorel.Features.Story.Select.Panels;

/// <summary>An act or an event, with the picture that leads to its episodes.</summary>
public abstract class StoryPictureItem : Component
{
    [Authored] protected SceneObject m_sheet = null!;
    [Authored] protected Picture m_texture = null!;
    [Authored] protected WidgetColorContainer m_colorContainer = null!;

    /// <summary>The number of new episodes.</summary>
    [Authored] protected Label m_popNum = null!;
    [Authored] Label m_title = null!, m_read = null!;
    [Authored] Sprite m_fill = null!;
    [Authored] SceneObject m_locked = null!, m_progress = null!;

    protected void Show(string title, bool isOpen, int readCount, int episodeCount, int newCount)
    {
        m_title.Text = title;
        m_colorContainer.ApplyColor(StoryRows.GetColorIndex(isOpen));
        m_locked.Active = !isOpen;
        m_progress.Active = isOpen;
        m_read.Text = $"{readCount}/{episodeCount}";
        // The cast keeps the fraction: 3 of 12 gives 0.25, where whole numbers would give 0.
        // Without episodes the bar is empty, as 0 / 0 isn't a number.
        m_fill.Filled = episodeCount == 0 ? 0 : (float)readCount / episodeCount;
        // A count of 0 hides the badge of a locked picture.
        ShowNew(isOpen ? newCount : 0);
    }

    protected void ShowNew(int count) => StoryRows.ShowNumber(m_popNum.Object.Parent!, m_popNum, count);
}
