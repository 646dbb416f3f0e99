using Quorel.Engine.Widgets;

namespace Quorel.Engine.Touching;

/// <summary>
/// Finds the objects that fingers touch, and calls their handlers. A touch goes to the camera drawn last, there to the
/// panel and widget drawn last. An object that a finger pressed hears that finger until it leaves.
/// </summary>
public sealed class TouchSystem
{
    /// <summary>
    /// Window pixels, at the design height of 640, that a finger may move before it drags or its click counts as moved.
    /// </summary>
    const float DragDistance = 8, ClickDistance = 12;

    /// <summary>How far from a camera objects are felt, in the scene's units.</summary>
    const float MaxTouchDepth = 1000;

    /// <summary>The difference in depth up to which two areas count as equally far, in the scene's units.</summary>
    const float DepthTolerance = 0.00001f;

    readonly Scene m_scene = Scene.Current;
    readonly List<TouchArea> m_areas = [], m_disabledAreas = [];
    readonly Dictionary<int, Finger> m_fingers = [];
    readonly QuickTapGuard m_quickTapGuard = new();
    SceneObject? m_hoveredObject;

    public TouchSystem() => m_scene.AddFrameAction(FramePart.Touches, Update);

    public static TouchSystem Instance => Scene.Current.GetService<TouchSystem>();

    /// <summary>The finger whose events run now, or that was heard last.</summary>
    public Finger CurrentFinger { get; private set; } = new();

    /// <summary>
    /// The only button that leads on from a new page. It accepts every tap, even one that came so early that it may
    /// have been meant for what lay in the button's place before.
    /// </summary>
    public SceneObject? NextButton { get; set; }

    /// <summary>The object that gets the touches where no other object lies.</summary>
    public SceneObject? FallbackObject { get; set; }

    /// <summary>Whether several fingers may touch objects at once. Otherwise only the first one does.</summary>
    public bool AllowsManyFingers { get; set; }

    /// <summary>The object that typed letters go to.</summary>
    public SceneObject? SelectedObject { get; private set; }

    // These five events are raised for every touched object, before the object's own handlers.
    public event Action<SceneObject, bool>? Pressed;
    public event Action<SceneObject>? DragStarted;
    public event Action<SceneObject, Vector2>? Dragged;
    public event Action<SceneObject, SceneObject?>? DraggedOver;
    public event Action<SceneObject>? DragEnded;

    internal void Add(TouchArea area) => m_areas.Add(area);
    internal void Remove(TouchArea area) => m_areas.Remove(area);

    /// <summary>
    /// Notes whether a button is disabled. A tap on a disabled button shakes it, and goes to the object behind it.
    /// </summary>
    internal void SetDisabled(TouchArea area, bool isDisabled)
    {
        if (isDisabled) m_disabledAreas.Add(area);
        else m_disabledAreas.Remove(area);
    }

    float PixelScale => Math.Max(m_scene.Painter.Size.Y / UiRoot.DesignHeight, 0.1f);

    public void Select(SceneObject? thing)
    {
        if (thing == SelectedObject) return;
        var previousObject = SelectedObject.LiveOrNull();
        SelectedObject = thing;
        if (previousObject != null)
            CallHandlers(previousObject, static e => e.Select, false, static (r, on) => r.OnSelect(on));
        if (thing != null) CallHandlers(thing, static e => e.Select, true, static (r, on) => r.OnSelect(on));
    }

    void Update()
    {
        var touches = m_scene.Touches;
        NoteObjectAtLastTap();
        foreach (var touch in touches.Fingers) UpdateFinger(touch);
        UpdateHover(touches);
        if (SelectedObject.LiveOrNull() is not { } selectedObject) return;
        for (var key = Key.Escape; key <= Key.Paste; key++)
            for (int i = touches.CountPresses(key); i > 0 && selectedObject == SelectedObject; i--)
                CallHandlers(selectedObject, static e => e.KeyDown, key, static (r, key) => r.OnKey(key));
        if (touches.IsPressed(Key.Enter)) CallHandlers(selectedObject, static e => e.Submit, static r => r.OnSubmit());
    }

    void UpdateFinger(in Touch touch)
    {
        if (!m_fingers.TryGetValue(touch.Id, out var finger))
            m_fingers[touch.Id] = finger = new Finger { Id = touch.Id };
        if (!finger.IsDown && (touch.Phase == TouchPhase.Held || (!AllowsManyFingers && IsOtherFingerDown(touch.Id))))
            return;
        CurrentFinger = finger;
        finger.Delta = touch.Phase == TouchPhase.Began ? Vector2.Zero : touch.Place - finger.Position;
        finger.Position = touch.Place;
        finger.HoveredObject = FindTouched(touch.Place, out var camera) ?? FallbackObject.LiveOrNull();
        if (!finger.IsDown)
        {
            finger.Camera = camera ?? Camera.Main;
            StartTouch(finger);
        }
        UpdateDrag(finger);
        if (touch.Phase == TouchPhase.Ended) EndTouch(finger);
    }

    /// <summary>
    /// Taps what lies over the whole window, as on a page that waits for a tap anywhere. Where there is more to choose
    /// from, nothing happens.
    /// </summary>
    public void TapWhatCoversWindow()
    {
        const int unusedFingerId = -1;
        Vector2 middle = m_scene.Painter.Size / 2;
        if (IsOtherFingerDown(unusedFingerId)) return;
        if (FindTouched(middle, out _) is not { } page || !CoversWindow(page)) return;
        UpdateFinger(new(unusedFingerId, middle, TouchPhase.Began));
        UpdateFinger(new(unusedFingerId, middle, TouchPhase.Ended));
    }

    /// <summary>Whether the object lies over the whole window.</summary>
    bool CoversWindow(SceneObject thing)
    {
        const float offsetShare = 0.3f;
        var size = m_scene.Painter.Size;
        ReadOnlySpan<Vector2> offsets =
            [default, new(-offsetShare, 0), new(offsetShare, 0), new(0, -offsetShare), new(0, offsetShare)];
        foreach (var offset in offsets)
            if (FindTouched(size / 2 + offset * size, out _) != thing) return false;
        return true;
    }

    bool IsOtherFingerDown(int id)
    {
        foreach (var finger in m_fingers.Values) if (finger.Id != id && finger.IsDown) return true;
        return false;
    }

    void StartTouch(Finger finger)
    {
        finger.IsDown = true;
        finger.IsDragging = false;
        finger.TotalDelta = Vector2.Zero;
        finger.ClickRule = ClickRule.Always;
        finger.PressedObject = finger.HoveredObject;
        finger.IsTapTooSoon = IsTapTooSoonFor(finger.Position, finger.HoveredObject);
        finger.IsMeantForPreviousObject = finger.IsTapTooSoon && DecidesSomething(finger.HoveredObject);
        if (finger.IsMeantForPreviousObject) m_quickTapGuard.NoteTapTime();
        // The tap that opened a text field may have been one of several quick taps, and the others must not close the
        // field.
        if (SelectedObject != null && SelectedObject != finger.PressedObject && !finger.IsTapTooSoon) Select(null);
        if (m_disabledAreas.Count > 0)
        {
            var frontObject = FindTouched(finger.Position, out _, includesDisabled: true);
            if (frontObject != finger.PressedObject) frontObject?.Get<PressMotion>()?.ShakeFace();
        }
        if (finger.PressedObject is not { } thing) return;
        Pressed?.Invoke(thing, true);
        CallHandlers(thing, static e => e.Press, true, static (r, down) => r.OnPress(down));
    }

    void UpdateDrag(Finger finger)
    {
        if (finger.Delta == Vector2.Zero) return;
        finger.TotalDelta += finger.Delta;
        if (finger.PressedObject.LiveOrNull() is not { } thing) return;
        if (!finger.IsDragging)
        {
            if (finger.TotalDelta.Length() < DragDistance * PixelScale) return;
            finger.IsDragging = true;
            DragStarted?.Invoke(thing);
            CallHandlers(thing, static e => e.DragStart, static r => r.OnDragStart());
        }
        Dragged?.Invoke(thing, finger.Delta);
        CallHandlers(thing, static e => e.Drag, finger.Delta, static (r, distance) => r.OnDrag(distance));
        if (finger.HoveredObject == finger.DragTarget) return;
        if (finger.DragTarget.LiveOrNull() is { } previousObject)
            CallHandlers(previousObject, static e => e.DragOut, thing, static (r, dragged) => r.OnDragOut(dragged!));
        finger.DragTarget = finger.HoveredObject;
        DraggedOver?.Invoke(thing, finger.HoveredObject);
        if (finger.HoveredObject is { } hoveredObject)
            CallHandlers(hoveredObject, static e => e.DragOver, thing, static (r, dragged) => r.OnDragOver(dragged!));
    }

    void EndTouch(Finger finger)
    {
        finger.IsDown = false;
        var thing = finger.PressedObject.LiveOrNull();
        bool wasDragged = finger.IsDragging, hasHardlyMoved = finger.TotalDelta.Length() <= ClickDistance * PixelScale;
        finger.IsDragging = false;
        if (thing != null)
        {
            if (wasDragged)
            {
                DragEnded?.Invoke(thing);
                CallHandlers(thing, static e => e.DragEnd, static r => r.OnDragEnd());
                if (finger.DragTarget.LiveOrNull() is { } dropTarget && dropTarget != thing)
                    CallHandlers(dropTarget, static e => e.Drop, thing, static (r, dropped) => r.OnDrop(dropped!));
            }
            Pressed?.Invoke(thing, false);
            CallHandlers(thing, static e => e.Press, false, static (r, down) => r.OnPress(down));
            bool isStillEnough = finger.ClickRule == ClickRule.Always
                || finger.ClickRule == ClickRule.WhenStill && hasHardlyMoved;
            if (isStillEnough && finger.HoveredObject == thing && thing.ActiveInScene
                && !finger.IsMeantForPreviousObject)
                Click(thing, finger);
        }
        if (!hasHardlyMoved) m_quickTapGuard.ForgetLastTap();
        finger.PressedObject = finger.DragTarget = null;
    }

    /// <summary>
    /// Whether a tap at this place would do nothing, because it would be meant for an object that lay there before.
    /// </summary>
    public bool IgnoresTapAt(Vector2 position)
    {
        NoteObjectAtLastTap();
        var touchedObject = FindTouched(position, out _);
        return IsTapTooSoonFor(position, touchedObject) && DecidesSomething(touchedObject);
    }

    /// <summary>
    /// Whether a tap came too soon after the touched object had appeared there to be meant for that object.
    /// </summary>
    bool IsTapTooSoonFor(Vector2 position, SceneObject? touchedObject)
    {
        bool isButton = touchedObject?.Get<PressMotion>() != null;
        return m_quickTapGuard.HasReplacedTappedObject(touchedObject, position, ClickDistance * PixelScale,
            isButton ? QuickTapGuard.ButtonReadingDelay : QuickTapGuard.ObjectNoticeDelay);
    }

    /// <summary>
    /// Forgets the last tap. The player goes on with a key, so the next tap is meant for what it hits, and isn't
    /// ignored as hasty.
    /// </summary>
    public void ForgetLastTap() => m_quickTapGuard.ForgetLastTap();

    void NoteObjectAtLastTap()
    {
        if (m_quickTapGuard.LastTapPlace is not { } spot) return;
        var thing = FindTouched(spot, out _) ?? FallbackObject.LiveOrNull();
        if (thing == null || !OnlyKeepsFingersAway(thing)) m_quickTapGuard.NoteObjectAtTapPlace(thing);
    }

    /// <summary>Whether the object only keeps fingers away for a moment: a page that hears no touches.</summary>
    bool OnlyKeepsFingersAway(SceneObject thing) => !HasHandlers(thing) && CoversWindow(thing);

    /// <summary>
    /// Whether a tap on the object chooses one of several things. A page that waits for a tap anywhere, or that has a
    /// single button, just goes on.
    /// </summary>
    bool DecidesSomething(SceneObject? thing) => thing == null || thing != NextButton && !CoversWindow(thing);

    void Click(SceneObject thing, Finger finger)
    {
        if (OnlyKeepsFingersAway(thing))
        {
            m_quickTapGuard.NoteIgnoredTap(finger.Position, ClickDistance * PixelScale);
            return;
        }
        if (!finger.IsTapTooSoon) Select(thing);
        bool isDoubleClick = m_quickTapGuard.NoteClick(thing, finger.Position);
        CallHandlers(thing, static e => e.Click, static r => r.OnClick());
        if (isDoubleClick && !thing.IsDiscarded)
            CallHandlers(thing, static e => e.DoubleClick, static r => r.OnDoubleClick());
    }

    void UpdateHover(ITouches touches)
    {
        if (touches.Pointer is not { } position) return;
        bool isNothingTouchable = m_hoveredObject.LiveOrNull() == null && m_areas.Count == 0;
        if (touches.Wheel == 0 && isNothingTouchable) return;
        var touchedObject = FindTouched(position, out _);
        if (touchedObject != m_hoveredObject)
        {
            if (m_hoveredObject.LiveOrNull() is { } previousObject)
                CallHandlers(previousObject, static e => e.Hover, false, static (r, on) => r.OnHover(on));
            m_hoveredObject = touchedObject;
            touches.SetPointer(isOverButton: touchedObject?.Get<PressMotion>() is { IsDisabled: false });
            if (touchedObject != null)
                CallHandlers(touchedObject, static e => e.Hover, true, static (r, on) => r.OnHover(on));
        }
        if (touches.Wheel == 0 || touchedObject.LiveOrNull() == null) return;
        m_quickTapGuard.ForgetLastTap(); // the player himself moves something else to its place
        CallHandlers(touchedObject!, static e => e.Scroll, touches.Wheel, static (r, distance) => r.OnScroll(distance));
    }

    /// <summary>-1 when the latest finger is at the left of the object's origin, else 1.</summary>
    public float FingerSideOf(SceneObject thing)
    {
        if (CurrentFinger.Camera is not { } camera) return 1;
        bool isAtLeft = camera.ScreenToScene(new(CurrentFinger.Position, 0)).X < thing.ScenePosition.X;
        return isAtLeft ? -1 : 1;
    }

    /// <summary>What a finger at this place of the window would touch.</summary>
    public SceneObject? FindTouched(Vector2 position, out Camera? camera) =>
        FindTouched(position, out camera, includesDisabled: false);

    SceneObject? FindTouched(Vector2 position, out Camera? camera, bool includesDisabled)
    {
        var cameras = Canvas.Current.Cameras;
        for (int i = cameras.Count - 1; i >= 0; i--)
        {
            var candidateCamera = cameras[i];
            if (candidateCamera.DrawsIntoTexture || !candidateCamera.PixelArea.Contains(position)) continue;
            Vector3 rayStart = candidateCamera.ScreenToScene(new(position, -MaxTouchDepth)),
                rayEnd = candidateCamera.ScreenToScene(new(position, MaxTouchDepth));
            if (candidateCamera.Perspective) rayStart = candidateCamera.Object.ScenePosition;
            var rayDirection = Vector3.Normalize(rayEnd - rayStart);
            TouchArea? frontArea = null;
            (int PanelDepth, int PanelSerial, int WidgetDepth) frontRank = default;
            float frontDistance = 0;
            foreach (var area in m_areas) TakeIfInFront(area);
            if (includesDisabled) foreach (var area in m_disabledAreas) TakeIfInFront(area);
            if (frontArea == null) continue;
            camera = candidateCamera;
            return frontArea.Object;

            void TakeIfInFront(TouchArea area)
            {
                if (!candidateCamera.DrawsLayer(area.Object.Layer)
                    || area.Hit(rayStart, rayEnd) is not { } point
                    || FrontRank(area.Object, point) is not { } rank) return;
                float distance = Vector3.Dot(point, rayDirection);
                int order = frontArea == null ? 1 : rank.CompareTo(frontRank);
                // Of two areas at the same depth, such as a button and the window under it, the later one is in front.
                if (order > 0 || order == 0 && distance < frontDistance + DepthTolerance)
                    (frontArea, frontRank, frontDistance) = (area, rank, distance);
            }
        }
        camera = null;
        return null;
    }

    /// <summary>How far in front an object is drawn; null where its panel cuts it off.</summary>
    static (int PanelDepth, int PanelSerial, int WidgetDepth)? FrontRank(SceneObject thing, Vector3 point)
    {
        var panel = thing.FindAbove<Panel>();
        if (panel != null && !panel.ShowsPoint(point)) return null;
        int widgetDepth = thing.Get<Widget>()?.Depth ?? LowestDepth(thing) ?? 0;
        return (panel?.Depth ?? int.MinValue, panel?.Serial ?? 0, widgetDepth);
    }

    static int? LowestDepth(SceneObject thing)
    {
        int? lowestDepth = null;
        foreach (var child in thing.Children)
        {
            if (!child.ActiveInScene || child.Get<Panel>() != null) continue;
            int? depth = child.Get<Widget>()?.Depth ?? LowestDepth(child);
            if (depth < lowestDepth || lowestDepth == null) lowestDepth = depth;
        }
        return lowestDepth;
    }

    static bool HasHandlers(SceneObject thing) =>
        thing.Get<TouchEvents>() != null || thing.Components.Any(static component => component is ITouchReceiver);

    static void CallHandlers(SceneObject thing,
        Func<TouchEvents, Action<SceneObject?>?> handler, Action<ITouchReceiver> receive)
    {
        if (thing.Get<TouchEvents>() is { } events) handler(events)?.Invoke(thing);
        for (int i = 0; i < thing.Components.Count && !thing.IsDiscarded; i++)
            if (thing.Components[i] is ITouchReceiver receiver) receive(receiver);
    }

    static void CallHandlers<T>(SceneObject thing, Func<TouchEvents, Action<SceneObject?, T>?> handler,
        T value, Action<ITouchReceiver, T> receive)
    {
        if (thing.Get<TouchEvents>() is { } events) handler(events)?.Invoke(thing, value);
        for (int i = 0; i < thing.Components.Count && !thing.IsDiscarded; i++)
            if (thing.Components[i] is ITouchReceiver receiver) receive(receiver, value);
    }
}
