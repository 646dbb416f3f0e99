namespace Quorel.Features.Story.Select.Panels;

/// <summary>Pictures beside each other, and in high windows also below each other.</summary>
public abstract class StoryPicturesPanel : StoryPanel01Base
{
    /// <summary>The numbers of the acts or events, in the order of their pictures.</summary>
    protected readonly List<int> m_shownIds = [];
    Vector2 m_visibleSize;
    int m_fittingPictureCount;

    /// <summary>The picture that stands first. Kept while the window is large enough for all pictures.</summary>
    int m_firstItemNumber = 1;

    Vector2 VisibleSize
    {
        get
        {
            float coveredWidth = m_scrollViewCamera.Object.Get<UIDraggableCamera>()!.RoomBeforeFirstItem;
            return m_scrollViewCamera.Window - new Vector2(coveredWidth, 0);
        }
    }

    /// <summary>
    /// The number of the picture with which the list begins: the one with new episodes if that would otherwise lie
    /// outside the window, else the first one.
    /// </summary>
    public override int FirstItemFor(int troupe)
    {
        int newPictureIndex = m_shownIds.FindIndex(HasNew);
        bool liesOutside = newPictureIndex >= m_fittingPictureCount;
        return liesOutside ? newPictureIndex + 1 : 1;
    }

    protected abstract bool HasNew(int id);

    protected override void Begin()
    {
        var camera = m_scrollViewCamera.Object.Get<UIDraggableCamera>()!;
        camera.OnCameraDrag += () => m_firstItemNumber = m_scrollViewCamera.FirstPage;
    }

    public override void Refresh(int firstItemNumber) => base.Refresh(m_firstItemNumber = firstItemNumber);

    protected void ArrangePictures()
    {
        m_visibleSize = VisibleSize;
        var grid = m_scrollViewCamera.m_grid!;
        int rows = Math.Max((int)(m_visibleSize.Y / grid.CellHeight), 1);
        int columns = Math.Max((int)(m_visibleSize.X / grid.CellWidth), 1);
        m_fittingPictureCount = columns * rows;
        // When not all pictures fit, the rest lies to the right.
        bool hasRoomForAll = m_shownIds.Count <= m_fittingPictureCount;
        grid.ByColumn = !hasRoomForAll;
        grid.PerLine = hasRoomForAll ? columns : rows;
        if (hasRoomForAll) m_scrollViewCamera.DisabledDraggableCamera();
        else m_scrollViewCamera.EnabledDraggableCamera();
        Reposition();
        m_firstItemNumber = 1;
    }

    protected override void Tick(float step)
    {
        if (m_shownIds.Count == 0 || VisibleSize == m_visibleSize) return;
        int firstItemNumber = m_firstItemNumber;
        ArrangePictures();
        Refresh(firstItemNumber);
    }
}
