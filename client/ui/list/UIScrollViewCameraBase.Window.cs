namespace Quorel.Ui.List;

// The list's window: the rectangle between two corner anchors, which get their places after the list was made.
public abstract partial class UIScrollViewCameraBase
{
    UiRoot? m_root;

    /// <summary>The window's size in units of the interface.</summary>
    Vector2 m_windowSize;
    float m_startMargin;
    bool m_mustMeasureAgain;

    /// <summary>
    /// Whether the list was sent to its start while it still had the measures of another window, as happens in a dialog
    /// that opens after the window has changed.
    /// </summary>
    bool m_mustReturnToStart;

    void startInit_TLBR(Action OnInited)
    {
        if (m_panelWidget.Object.Get<EdgeAnchors>() is { Bottom.To: not null } edges)
            waitStrech(edges, () => update_TLBR(OnInited));
        else update_TLBR(OnInited);
    }

    /// <summary>Waits until the anchors that hold the window's edges have their places.</summary>
    void waitStrech(EdgeAnchors edges, Action OnStrech)
    {
        RunAfterStart([edges.Top.To?.Get<UIAnchor>(), edges.Bottom.To?.Get<UIAnchor>(),
            edges.Left.To?.Get<UIAnchor>(), edges.Right.To?.Get<UIAnchor>()], () =>
            {
                edges.Always = false; // the widget no longer follows its anchors in each frame
                edges.Follow();
                OnStrech();
            }, placesAnchorsOnce: true);
    }

    void update_TLBR(Action OnInited) => RunAfterStart([m_topLeft, m_bottomRight], () =>
    {
        m_topLeft!.Place();
        m_bottomRight!.Place();
        OnInited();
    });

    static void RunAfterStart(UIAnchor?[] anchors, Action onReady, bool placesAnchorsOnce = false)
    {
        int waitingCount = 0;
        foreach (var anchor in anchors)
        {
            if (anchor == null) continue;
            if (placesAnchorsOnce) anchor.runOnlyOnce = true;
            if (anchor.Started) continue;
            waitingCount++;
            anchor.OnStarted += () => { if (--waitingCount == 0) onReady(); };
        }
        if (waitingCount == 0) onReady();
    }

    void initViewPort()
    {
        var viewport = Object.GetOrAdd<UIViewport>();
        viewport.sourceCamera = Camera.FindForLayer(m_topLeft!.Object.Layer);
        viewport.topLeft = m_topLeft.Object;
        viewport.bottomRight = m_bottomRight!.Object;
        viewport.Init();
    }

    void initCameraBounds()
    {
        measureWindow();
        m_isCameraBoundsSet = true;
        OnSetCameraBounds?.Invoke();
        m_createWhenMeasured?.Invoke();
        m_createWhenMeasured = null;
    }

    void measureWindow()
    {
        Vector2 topLeftOffset = m_topLeft!.pixelOffset, bottomRightOffset = m_bottomRight!.pixelOffset;
        m_windowSize = new(bottomRightOffset.X - topLeftOffset.X + m_panelWidget.Width,
            topLeftOffset.Y - bottomRightOffset.Y + m_panelWidget.Height);
        m_startMargin = m_draggableCamera.RoomBeforeFirstItem;
    }

    void listenToResize()
    {
        m_root = m_panelWidget.Object.FindAbove<UiRoot>();
        if (m_root != null) m_root.Resized += onResized;
    }

    void onResized()
    {
        m_mustMeasureAgain = true;
        // A movement that goes on would end where the list was before the change.
        m_draggableCamera.StopCamera();
    }

    protected override void Gone()
    {
        if (m_root != null) m_root.Resized -= onResized;
    }

    // Fits the list to a screen of another shape, once the anchors that hold its window have their places there.
    protected override void AfterTick(float step)
    {
        if (!m_mustMeasureAgain || !m_isCameraBoundsSet) return;
        m_mustMeasureAgain = false;
        m_panelWidget.Object.Get<EdgeAnchors>()?.Follow();
        m_topLeft!.Place();
        m_bottomRight!.Place();
        var oldSize = m_windowSize;
        float oldStartMargin = m_startMargin;
        measureWindow();
        Object.Get<UIViewport>()?.Init();
        if (IsRecycling) placeVisibleItems(oldSize.Y);
        var startMarginGrowth = new Vector2(m_startMargin - oldStartMargin, 0);
        if (!m_isCentering) KeepFirstEntry((m_windowSize - oldSize) / 2 - startMarginGrowth);
        bool oldResetPos = ResetPos;
        ResetPos = m_mustReturnToStart;
        m_mustReturnToStart = false;
        refresh(pageNum: 0);
        ResetPos = oldResetPos;
    }

    /// <summary>Keeps the first visible entry at the window's start, unless the list ends too early for that.</summary>
    void KeepFirstEntry(Vector2 growth)
    {
        var movement = IsSideScroll ? new Vector3(growth.X, 0, 0) : new(0, -growth.Y, 0);
        Object.Position += IsReverse ? -movement : movement;
        m_draggableCamera.SetBounds();
        m_draggableCamera.ConstrainToBounds(isImmediate: true);
    }
}
