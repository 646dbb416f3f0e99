namespace Quorel.Features.Story.Select.Panels;

/// <summary>Pictures beside each other, and in high windows also below each other.</summary>
public abstract class StoryPicturesPanel : StoryPanel01Base
{
    /// <summary>The numbers of the acts or events, in the order of their pictures.</summary>
    protected readonly List<int> m_shown = [];
    Vector2 m_window;
    int m_fitting;

    /// <summary>The picture that stands first. Kept while the window is large enough for all pictures.</summary>
    int m_first = 1;

    Vector2 Room =>
        m_scrollViewCamera.Window - new Vector2(m_scrollViewCamera.Object.Get<UIDraggableCamera>()!.StartRoom, 0);

    /// <summary>The first picture, or the one with new episodes if that lies outside the window.</summary>
    public override int PageOf(int troupe) =>
        m_shown.FindIndex(HasNew) is var place && place >= m_fitting ? place + 1 : 1;

    protected abstract bool HasNew(int id);

    protected override void Begin() => m_scrollViewCamera.Object.Get<UIDraggableCamera>()!.OnCameraDrag += () =>
        m_first = m_scrollViewCamera.FirstPage;

    public override void Refresh(int pageNum) => base.Refresh(m_first = pageNum);

    protected void Arrange()
    {
        m_window = Room;
        var grid = m_scrollViewCamera.m_grid!;
        int rows = Math.Max((int)(m_window.Y / grid.CellHeight), 1),
            fitting = Math.Max((int)(m_window.X / grid.CellWidth), 1);
        // When not all pictures fit, the rest lies to the right.
        grid.ByColumn = m_shown.Count > fitting * rows;
        grid.PerLine = grid.ByColumn ? rows : fitting;
        m_fitting = fitting * rows;
        if (!grid.ByColumn) m_scrollViewCamera.DisabledDraggableCamera();
        else m_scrollViewCamera.EnabledDraggableCamera();
        Reposition();
        m_first = 1;
    }

    protected override void Tick(float step)
    {
        if (m_shown.Count == 0 || Room == m_window) return;
        int first = m_first;
        Arrange();
        Refresh(first);
    }
}
