namespace Quorel.Ui.List;

// The list's window: the rectangle between two corner anchors, which get their places after the list was made.
public abstract partial class UIScrollViewCameraBase
{
    UiRoot? m_root;

    /// <summary>The window's size in units of the interface.</summary>
    Vector2 m_windowSize;
    float m_startRoom;
    bool m_isReshaped;

    /// <summary>
    /// Whether the list was sent to its start while it still had the measures of another window, as happens in a dialog
    /// that opens after the window has changed.
    /// </summary>
    bool m_isSentToStart;

    void startInit_TLBR(Action OnInited)
    {
        if (m_panelWidget.Object.Get<EdgeAnchors>() is { Bottom.To: not null } edges)
            waitStrech(edges, () => update_TLBR(OnInited));
        else update_TLBR(OnInited);
    }

    /// <summary>Waits until the anchors that hold the window's edges have their places.</summary>
    void waitStrech(EdgeAnchors edges, Action OnStrech)
    {
        AfterStart([edges.Top.To?.Get<UIAnchor>(), edges.Bottom.To?.Get<UIAnchor>(), edges.Left.To?.Get<UIAnchor>(),
            edges.Right.To?.Get<UIAnchor>()], () =>
            {
                edges.Always = false;
                edges.Follow();
                OnStrech();
            }, once: true);
    }

    void update_TLBR(Action OnInited) => AfterStart([m_topLeft, m_bottomRight], () =>
    {
        m_topLeft!.OnUpdate();
        m_bottomRight!.OnUpdate();
        OnInited();
    });

    static void AfterStart(UIAnchor?[] anchors, Action then, bool once = false)
    {
        int waiting = 0;
        foreach (var anchor in anchors)
        {
            if (anchor == null) continue;
            if (once) anchor.runOnlyOnce = true;
            if (anchor.Started) continue;
            waiting++;
            anchor.OnStarted += () => { if (--waiting == 0) then(); };
        }
        if (waiting == 0) then();
    }

    void initViewPort()
    {
        var viewport = Object.GetOrAdd<UIViewport>();
        (viewport.sourceCamera, viewport.topLeft, viewport.bottomRight) = (Camera.Of(m_topLeft!.Object.Layer),
            m_topLeft.Object, m_bottomRight!.Object);
        viewport.Init();
    }

    void initCameraBounds()
    {
        measureWindow();
        m_isCameraBoundsSet = true;
        OnSetCameraBounds?.Invoke();
        m_createWhenKnown?.Invoke();
        m_createWhenKnown = null;
    }

    void measureWindow()
    {
        Vector2 from = m_topLeft!.pixelOffset, to = m_bottomRight!.pixelOffset;
        m_windowSize = new(to.X - from.X + m_panelWidget.Width, from.Y - to.Y + m_panelWidget.Height);
        m_startRoom = m_draggableCamera.StartRoom;
    }

    void followShape()
    {
        m_root = m_panelWidget.Object.Above<UiRoot>();
        if (m_root != null) m_root.Resized += noteShape;
    }

    void noteShape()
    {
        m_isReshaped = true;
        // A movement that goes on would end where the list was before the change.
        m_draggableCamera.StopCamera();
    }

    protected override void Gone()
    {
        if (m_root != null) m_root.Resized -= noteShape;
    }

    // Fits the list to a screen of another shape, once the anchors that hold its window have their places there.
    protected override void AfterTick(float step)
    {
        if (!m_isReshaped || !m_isCameraBoundsSet) return;
        m_isReshaped = false;
        m_panelWidget.Object.Get<EdgeAnchors>()?.Follow();
        m_topLeft!.OnUpdate();
        m_bottomRight!.OnUpdate();
        var (before, room) = (m_windowSize, m_startRoom);
        measureWindow();
        Object.Get<UIViewport>()?.Init();
        if (IsRecycling) standAgain(before.Y);
        if (!m_isCentering) KeepStart((m_windowSize - before) / 2 - new Vector2(m_startRoom - room, 0));
        bool reset = ResetPos;
        (ResetPos, m_isSentToStart) = (m_isSentToStart, false);
        refresh(0);
        ResetPos = reset;
    }

    /// <summary>Keeps the first visible entry at the window's start, unless the list ends too early for that.</summary>
    void KeepStart(Vector2 grown)
    {
        var way = IsSideScroll ? new Vector3(grown.X, 0, 0) : new(0, -grown.Y, 0);
        Object.Place += IsReverse ? -way : way;
        m_draggableCamera.SetBounds();
        m_draggableCamera.ConstrainToBounds(true);
    }
}
