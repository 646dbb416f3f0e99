using Quorel.Engine.Layout;

namespace Quorel.Ui.List;

// The window: the rectangle between two corner anchors, which are placed after the list was made.
public abstract partial class UIScrollViewCameraBase
{
    void startInit_TLBR(Action OnInited)
    {
        if (m_panelWidget.Object.Get<EdgeAnchors>() is { Bottom.To: not null } edges) waitStrech(edges, () => update_TLBR(OnInited));
        else update_TLBR(OnInited);
    }

    /// <summary>Waits until what the window's height hangs on has its place.</summary>
    void waitStrech(EdgeAnchors edges, Action OnStrech)
    {
        AfterStart([edges.Top.To?.Get<UIAnchor>(), edges.Bottom.To?.Get<UIAnchor>()], () =>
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
        (viewport.sourceCamera, viewport.topLeft, viewport.bottomRight) = (Camera.Of(m_topLeft!.Object.Layer), m_topLeft.Object, m_bottomRight!.Object);
        viewport.Init();
    }

    void initCameraBounds()
    {
        var size = m_panelWidget.Object.SceneSize;
        Vector2 from = m_topLeft!.pixelOffset, to = m_bottomRight!.pixelOffset;
        m_cameraBounds = new(size.X * (to.X - from.X + m_panelWidget.Width), size.Y * (from.Y - to.Y + m_panelWidget.Height));
        m_isCameraBoundsSet = true;
        OnSetCameraBounds?.Invoke();
        m_createWhenKnown?.Invoke();
        m_createWhenKnown = null;
    }
}
