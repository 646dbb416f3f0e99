namespace Quorel.Ui.List;

/// <summary>
/// A long list, whose own camera looks at the items through a window of the screen and is moved over them. In plain
/// lists the items are objects that the caller made; in recycling lists a few objects show the entries in view.
/// </summary>
public abstract partial class UIScrollViewCameraBase : Component
{
    public const string LayerName = "MainScrollView";

    /// <summary>How far a list moves when a finger moves by 1, with arrows and without.</summary>
    public const float ArrowScrollViewScale = 1.5f, ScrollViewScale = 1;
    public const float SpringPower = 15;

    /// <summary>Whether items outside the window are switched off.</summary>
    [Authored] public bool m_dontShowOutsideObj;

    /// <summary>Whether the nearest item moves to the window's centre when the finger lets go.</summary>
    [Authored] public bool m_isCentering;
    [Authored] public Table? m_table;
    [Authored] public Grid? m_grid;
    [Authored] public UIAnchor? m_topLeft, m_bottomRight;
    [Authored] public Arrow? m_arrowMin, m_arrowMax;

    static int s_listCount;
    protected UIDraggableCamera m_draggableCamera = null!;
    protected SceneObject m_linkItem = null!;
    protected Widget m_panelWidget = null!;

    /// <summary>The window's size in the scene.</summary>
    protected Vector2 m_cameraBounds => m_windowSize * m_panelWidget.Object.SceneScale.AsVector2();
    protected Area m_allBounds => m_draggableCamera.Bounds;

    /// <summary>Whether everything fits into the window, so that there is no far end to start at.</summary>
    bool IsAllInWindow => m_allBounds.Height < m_cameraBounds.Y;
    protected int m_pageNum_normal = 1;

    /// <summary>The number of the open page, or of the item at the start of the window; 1 for the first.</summary>
    protected ref int OpenPageNumber => ref m_pageNum_normal;

    /// <summary>
    /// Whether the list has moved to the place where it opens. Until then the handlers for items that come into view or
    /// leave it aren't called.
    /// </summary>
    protected bool m_isCameraStart;
    protected bool m_isCameraBoundsSet;
    protected readonly Procedure m_proc = new();

    /// <summary>
    /// The object that shows that there is a page before or behind, and the touch area that leads there.
    /// </summary>
    [Authored]
    public sealed class Arrow
    {
        public SceneObject? sprite;
        public TouchArea? collision;

        public void Enable(bool enable)
        {
            if (collision != null) collision.Enabled = enable;
            if (sprite != null) sprite.Active = enable;
        }
    }

    /// <summary>
    /// Called for every item inside or outside the window, each time that the list checks its window.
    /// </summary>
    public event Action<SceneObject>? OnInside, OnOutside;

    /// <summary>Called once, when the window's size is known.</summary>
    public event Action? OnSetCameraBounds;

    /// <summary>Whether the list starts at its far end.</summary>
    [Authored] public bool IsReverse { get; set; }

    /// <summary>Whether a refresh takes the camera to where the list starts.</summary>
    public bool ResetPos { get; set; }
    public SceneObject LinkItem => m_linkItem;

    /// <summary>The window's size in units of the interface.</summary>
    public Vector2 Window =>
        m_topLeft!.Object.Parent!.Get<Widget>() is { } window ? new(window.Width, window.Height) : default;

    /// <summary>
    /// The point of the scene at the lower edge of the last row while the list isn't scrolled; null until the rows have
    /// been measured.
    /// </summary>
    public Vector3? End
    {
        get
        {
            if (m_allBounds.Height == 0) return null;
            var window = m_panelWidget.Object;
            float rowsHeight = m_allBounds.Height / window.SceneScale.Y;
            float lowerEdge = m_panelWidget.Area.Top + m_draggableCamera.endRoom - rowsHeight;
            return window.ToScenePoint(new(0, lowerEdge, 0));
        }
    }

    /// <summary>
    /// The distance from one row to the next, or from column to column in horizontal lists. Where the rows differ, the
    /// distance of usual rows.
    /// </summary>
    public float RowDistance
    {
        get
        {
            const float usualRowHeight = 96;
            if (m_grid == null) return usualRowHeight * m_linkItem.Scale.Y;
            return (IsSideScroll ? m_grid.CellWidth : m_grid.CellHeight) * m_linkItem.Scale.Y;
        }
    }

    public bool IsSideScroll => m_draggableCamera.scale.X > 0;
    public bool IsArrow =>
        m_arrowMin is { sprite: not null, collision: not null }
            && m_arrowMax is { sprite: not null, collision: not null };
    public float Camera_L => Object.ScenePosition.X - m_cameraBounds.X / 2;
    public float Camera_R => Object.ScenePosition.X + m_cameraBounds.X / 2;
    public float Camera_T => Object.ScenePosition.Y + m_cameraBounds.Y / 2;
    public float Camera_B => Object.ScenePosition.Y - m_cameraBounds.Y / 2;

    public void Refresh(bool resetPos)
    {
        ResetPos = resetPos;
        if (resetPos) OpenPageNumber = 1;
        refresh(pageNum: 0);
    }

    public void Refresh(int pageNum) => refresh(pageNum);

    /// <summary>Lays grid and table out at once.</summary>
    public void Reposition()
    {
        m_grid?.Arrange();
        m_table?.Arrange();
    }

    /// <summary>Lays grid and table out before the next picture.</summary>
    public void RepositionNow()
    {
        m_grid?.ArrangeSoon();
        m_table?.ArrangeSoon();
    }

    public void EnabledDraggableCamera() => m_draggableCamera.CanMove = true;
    public void DisabledDraggableCamera() => m_draggableCamera.CanMove = false;

    protected void onAwake()
    {
        ResetPos = true;
        App.Assert(!TouchSystem.Instance.AllowsManyFingers, "スクロールビューが存在するシーンではマルチタップを非有効にしてください.");
        m_draggableCamera = Object.Get<UIDraggableCamera>()!;
        m_linkItem = m_draggableCamera.rootForBounds!;
        m_panelWidget = m_topLeft!.Object.Parent!.Get<Widget>()!;
        MoveToOwnPlace();
        m_draggableCamera.SetupForQuorel();
        m_draggableCamera.OnCameraDrag += onSpring;
        m_draggableCamera.OnSpring += onSpring;
        startInit_TLBR(() =>
        {
            initViewPort();
            initCameraBounds();
        });
    }

    /// <summary>
    /// Moves the list to a place of its own. All lists lie on one layer, and a list's camera sees whatever stands where
    /// it looks. Vertical lists lie beside each other with room for their rows below, horizontal ones below each other,
    /// further to the left.
    /// </summary>
    void MoveToOwnPlace()
    {
        const int placesPerRow = 97, firstColumn = 2;
        const float distanceBetweenLists = 2400; // in units, more than any window shows
        int placeIndex = s_listCount++ % (placesPerRow * placesPerRow);
        int column = placeIndex % placesPerRow, row = placeIndex / placesPerRow;
        const int middleRow = placesPerRow / 2;
        var placeInGrid = IsSideScroll
            ? new Vector3(-placesPerRow, column - middleRow, 0)
            : new(firstColumn + column, row - middleRow, 0);
        m_linkItem.Position += placeInGrid * distanceBetweenLists;
        Object.Position += placeInGrid * distanceBetweenLists;
    }

    protected void onStart()
    {
        // Fingers between the items move the list too.
        if (m_panelWidget.Object.Get<DragForwarder>() is { } forwarder) forwarder.Target = m_draggableCamera;
        m_linkItem.SetLayerChildren(AppUIManager.GetLayer(App.UI.MainScrollView), includeInactive: true);
        listenToResize();
        if (IsArrow) setupArrow();
        if (m_dontShowOutsideObj) setupCheckInCamera();
        if (m_isCentering) m_draggableCamera.OnEndPress += centeringPosition;
        m_draggableCamera.OnCameraStop += () =>
        {
            touchCamera();
            m_isCameraStart = true;
            checkInCamera();
        };
    }

    /// <summary>Collects the items again and brings window, arrows and camera up to date.</summary>
    /// <param name="pageNum">The page to stand at, or 0 for the present one.</param>
    protected virtual void refresh(int pageNum)
    {
        if (pageNum != 0) OpenPageNumber = pageNum;
        m_draggableCamera.StopCamera();
        if (!IsRecycling) setItemList();
        m_draggableCamera.SetBounds();
        m_mustReturnToStart |= ResetPos && m_mustMeasureAgain;
        if (ResetPos || (IsReverse && IsAllInWindow)) setCameraPosition();
        else touchCamera();
        if (IsArrow)
        {
            setArrow(OpenPageNumber);
            m_currentNearItem = nearCameraItem(includesHidden: true);
        }
        // A recycling list would stay empty until it is first moved.
        if (m_dontShowOutsideObj || IsRecycling) checkInCamera();
    }

    /// <summary>Called after every movement of the camera.</summary>
    protected virtual void onSpring()
    {
        checkInCamera();
        if (IsArrow) checkPageChange();
    }

    /// <summary>Finds out which items came into the window and which left it, and calls their handlers.</summary>
    protected void checkInCamera()
    {
        if (!IsRecycling) checkInCameraDefault();
        else if (m_virtualItemArray != null) checkInCameraRecycle();
    }

    void RaiseInside(SceneObject item) => OnInside?.Invoke(item);
    void RaiseOutside(SceneObject item) => OnOutside?.Invoke(item);
}
