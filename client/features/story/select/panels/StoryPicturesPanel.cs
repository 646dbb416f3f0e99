namespace Quorel.Features.Story;

/// <summary>Pictures beside each other, and in high windows also below each other.</summary>
public abstract class StoryPicturesPanel : StoryPanel01Base
{
    /// <summary>So many fit beside each other.</summary>
    protected const int Fitting = 3;

    int m_shown;
    float m_height;

    protected void Arrange(int shown)
    {
        (m_shown, m_height) = (shown, m_scrollViewCamera.WindowHeight);
        var grid = m_scrollViewCamera.m_grid!;
        int rows = Math.Max((int)(m_height / grid.CellHeight), 1);
        grid.PerLine = rows == 1 ? 0 : Math.Max((shown + rows - 1) / rows, Fitting);
        if (shown <= Fitting * rows) m_scrollViewCamera.DisabledDraggableCamera();
        else m_scrollViewCamera.EnabledDraggableCamera();
        Reposition();
    }

    protected override void Tick(float step)
    {
        if (m_shown > 0 && m_scrollViewCamera.WindowHeight != m_height) Arrange(m_shown);
    }
}
