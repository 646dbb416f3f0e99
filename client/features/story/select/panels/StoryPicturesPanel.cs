namespace Quorel.Features.Story.Select.Panels;

/// <summary>Pictures beside each other, and in high windows also below each other.</summary>
public abstract class StoryPicturesPanel : StoryPanel01Base
{
    int m_shown;
    Vector2 m_window;

    Vector2 Room =>
        m_scrollViewCamera.Window - new Vector2(m_scrollViewCamera.Object.Get<UIDraggableCamera>()!.StartRoom, 0);

    protected void Arrange(int shown)
    {
        (m_shown, m_window) = (shown, Room);
        var grid = m_scrollViewCamera.m_grid!;
        int rows = Math.Max((int)(m_window.Y / grid.CellHeight), 1),
            fitting = Math.Max((int)(m_window.X / grid.CellWidth), 1);
        // What is further on lies at the right.
        grid.ByColumn = shown > fitting * rows;
        grid.PerLine = grid.ByColumn ? rows : fitting;
        if (!grid.ByColumn) m_scrollViewCamera.DisabledDraggableCamera();
        else m_scrollViewCamera.EnabledDraggableCamera();
        Reposition();
    }

    protected override void Tick(float step)
    {
        if (m_shown > 0 && Room != m_window) Arrange(m_shown);
    }
}
