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
    const float DragWay = 8, ClickWay = 12;

    /// <summary>How far from a camera objects are felt, in the scene's units.</summary>
    const float Reach = 1000;

    readonly Scene m_scene = Scene.Current;
    readonly List<TouchArea> m_areas = [], m_sleepers = [];
    readonly Dictionary<int, Finger> m_fingers = [];
    readonly TapRhythm m_rhythm = new();
    SceneObject? m_hovered;

    public TouchSystem() => m_scene.Serve(FramePart.Touches, Step);

    public static TouchSystem Instance => Scene.Current.Service<TouchSystem>();

    /// <summary>The finger whose events run now, or that was heard last.</summary>
    public Finger Current { get; private set; } = new();

    /// <summary>
    /// The only button that leads on from a new page. It also takes taps meant for what lay there before.
    /// </summary>
    public SceneObject? WayOn { get; set; }

    /// <summary>The object that gets the touches where no other object lies.</summary>
    public SceneObject? FallThrough { get; set; }

    /// <summary>Whether several fingers may touch objects at once. Otherwise only the first one does.</summary>
    public bool ManyFingers { get; set; }

    /// <summary>The object that typed letters go to.</summary>
    public SceneObject? Selected { get; private set; }

    // Called for every touched object, before the object's own handlers.
    public event Action<SceneObject, bool>? Pressed;
    public event Action<SceneObject>? DragStarted;
    public event Action<SceneObject, Vector2>? Dragged;
    public event Action<SceneObject, SceneObject?>? DraggedOver;
    public event Action<SceneObject>? DragEnded;

    internal void Add(TouchArea area) => m_areas.Add(area);
    internal void Remove(TouchArea area) => m_areas.Remove(area);

    /// <summary>Adds or removes a button that can't be pressed. It shakes; what is behind it is touched.</summary>
    internal void Sleep(TouchArea area, bool on)
    {
        if (on) m_sleepers.Add(area);
        else m_sleepers.Remove(area);
    }

    float Scale => Math.Max(m_scene.Painter.Size.Y / 640, 0.1f);

    public void Select(SceneObject? thing)
    {
        if (thing == Selected) return;
        var before = Selected.Live();
        Selected = thing;
        if (before != null) Tell(before, static e => e.Select, false, static (r, on) => r.OnSelect(on));
        if (thing != null) Tell(thing, static e => e.Select, true, static (r, on) => r.OnSelect(on));
    }

    void Step()
    {
        var touches = m_scene.Touches;
        Watch();
        foreach (var touch in touches.Fingers) Follow(touch);
        Hover(touches);
        if (Selected.Live() is not { } selected) return;
        for (var key = Key.Escape; key <= Key.Paste; key++)
            for (int left = touches.Presses(key); left > 0 && selected == Selected; left--)
                Tell(selected, static e => e.KeyDown, key, static (r, key) => r.OnKey(key));
        if (touches.Pressed(Key.Enter)) Tell(selected, static e => e.Submit, static r => r.OnSubmit());
    }

    void Follow(in Touch touch)
    {
        if (!m_fingers.TryGetValue(touch.Id, out var finger))
            m_fingers[touch.Id] = finger = new Finger { Id = touch.Id };
        if (!finger.Down && (touch.Phase == TouchPhase.Held || (!ManyFingers && OtherDown(touch.Id)))) return;
        Current = finger;
        finger.Way = touch.Phase == TouchPhase.Began ? Vector2.Zero : touch.Place - finger.Place;
        finger.Place = touch.Place;
        finger.Over = At(touch.Place, out var camera) ?? FallThrough.Live();
        if (!finger.Down)
        {
            finger.Camera = camera ?? Camera.Main;
            ComeDown(finger);
        }
        Move(finger);
        if (touch.Phase == TouchPhase.Ended) Leave(finger);
    }

    /// <summary>
    /// Taps what lies over the whole window, as on a page that waits for a tap anywhere. Where there is more to choose
    /// from, nothing happens.
    /// </summary>
    public void TapPage()
    {
        const int noFinger = -1;
        Vector2 middle = m_scene.Painter.Size / 2;
        if (OtherDown(noFinger) || At(middle, out _) is not { } page || !IsPage(page)) return;
        Follow(new(noFinger, middle, TouchPhase.Began));
        Follow(new(noFinger, middle, TouchPhase.Ended));
    }

    /// <summary>Whether the object lies over the whole window.</summary>
    bool IsPage(SceneObject thing)
    {
        const float aside = 0.3f;
        var size = m_scene.Painter.Size;
        foreach (var way in (ReadOnlySpan<Vector2>)[default, new(-aside, 0), new(aside, 0), new(0, -aside),
            new(0, aside)])
            if (At(size / 2 + way * size, out _) != thing) return false;
        return true;
    }

    bool OtherDown(int id)
    {
        foreach (var finger in m_fingers.Values) if (finger.Id != id && finger.Down) return true;
        return false;
    }

    void ComeDown(Finger finger)
    {
        (finger.Down, finger.Dragging, finger.WholeWay, finger.Click, finger.Pressed) = (true, false, default,
            ClickRule.Always, finger.Over);
        finger.IsHasty = IsHasty(finger.Place, finger.Over);
        finger.IsLate = finger.IsHasty && IsChoice(finger.Over);
        if (finger.IsLate) m_rhythm.Beat();
        // The tap that opened a text field may have been one of several quick ones, which must not close it.
        if (Selected != null && Selected != finger.Pressed && !finger.IsHasty) Select(null);
        if (m_sleepers.Count > 0 && At(finger.Place, out _, alsoAsleep: true) is { } front && front != finger.Pressed)
            front.Get<PressMotion>()?.Refuse();
        if (finger.Pressed is not { } thing) return;
        Pressed?.Invoke(thing, true);
        Tell(thing, static e => e.Press, true, static (r, down) => r.OnPress(down));
    }

    void Move(Finger finger)
    {
        if (finger.Way == Vector2.Zero) return;
        finger.WholeWay += finger.Way;
        if (finger.Pressed.Live() is not { } thing) return;
        if (!finger.Dragging)
        {
            if (finger.WholeWay.Length() < DragWay * Scale) return;
            finger.Dragging = true;
            DragStarted?.Invoke(thing);
            Tell(thing, static e => e.DragStart, static r => r.OnDragStart());
        }
        Dragged?.Invoke(thing, finger.Way);
        Tell(thing, static e => e.Drag, finger.Way, static (r, way) => r.OnDrag(way));
        if (finger.Over == finger.DragOver) return;
        if (finger.DragOver.Live() is { } left)
            Tell(left, static e => e.DragOut, thing, static (r, dragged) => r.OnDragOut(dragged!));
        finger.DragOver = finger.Over;
        DraggedOver?.Invoke(thing, finger.Over);
        if (finger.Over is { } over)
            Tell(over, static e => e.DragOver, thing, static (r, dragged) => r.OnDragOver(dragged!));
    }

    void Leave(Finger finger)
    {
        finger.Down = false;
        var thing = finger.Pressed.Live();
        bool dragged = finger.Dragging, still = finger.WholeWay.Length() <= ClickWay * Scale;
        finger.Dragging = false;
        if (thing != null)
        {
            if (dragged)
            {
                DragEnded?.Invoke(thing);
                Tell(thing, static e => e.DragEnd, static r => r.OnDragEnd());
                if (finger.DragOver.Live() is { } under && under != thing)
                    Tell(under, static e => e.Drop, thing, static (r, dropped) => r.OnDrop(dropped!));
            }
            Pressed?.Invoke(thing, false);
            Tell(thing, static e => e.Press, false, static (r, down) => r.OnPress(down));
            if (finger.Over == thing
                && (finger.Click == ClickRule.Always || (finger.Click == ClickRule.WhenStill && still))
                && thing.ActiveInScene && !finger.IsLate)
                Click(thing, finger);
        }
        if (!still) m_rhythm.Forget();
        finger.Pressed = finger.DragOver = null;
    }

    /// <summary>Whether a tap at this place would do nothing, as it would be meant for what lay there before.</summary>
    public bool Ignores(Vector2 place)
    {
        Watch();
        return At(place, out _) is var over && IsHasty(place, over) && IsChoice(over);
    }

    bool IsHasty(Vector2 place, SceneObject? over) => m_rhythm.IsNew(over, place, ClickWay * Scale,
        over?.Get<PressMotion>() == null ? TapRhythm.Glance : TapRhythm.Reading);

    /// <summary>Forgets the last tap: the player goes on with a key, so what appears now is no surprise.</summary>
    public void TurnAway() => m_rhythm.Forget();

    void Watch()
    {
        if (m_rhythm.Spot is not { } spot) return;
        var thing = At(spot, out _) ?? FallThrough.Live();
        if (thing == null || !IsHold(thing)) m_rhythm.Watch(thing);
    }

    /// <summary>Whether the object only keeps fingers away for a moment: a page that hears no touches.</summary>
    bool IsHold(SceneObject thing) => !Hears(thing) && IsPage(thing);

    /// <summary>
    /// Whether a tap on the object decides something, as it doesn't on a page that waits for any tap.
    /// </summary>
    bool IsChoice(SceneObject? thing) => thing == null || thing != WayOn && !IsPage(thing);

    void Click(SceneObject thing, Finger finger)
    {
        if (IsHold(thing))
        {
            m_rhythm.Miss(finger.Place, ClickWay * Scale);
            return;
        }
        if (!finger.IsHasty) Select(thing);
        bool isSecond = m_rhythm.Click(thing, finger.Place);
        Tell(thing, static e => e.Click, static r => r.OnClick());
        if (isSecond && !thing.IsDiscarded) Tell(thing, static e => e.DoubleClick, static r => r.OnDoubleClick());
    }

    void Hover(ITouches touches)
    {
        if (touches.Pointer is not { } place) return;
        if (touches.Wheel == 0 && m_hovered.Live() == null && m_areas.Count == 0) return;
        var over = At(place, out _);
        if (over != m_hovered)
        {
            if (m_hovered.Live() is { } left) Tell(left, static e => e.Hover, false, static (r, on) => r.OnHover(on));
            m_hovered = over;
            touches.Point(over?.Get<PressMotion>() is { Sleeps: false });
            if (over != null) Tell(over, static e => e.Hover, true, static (r, on) => r.OnHover(on));
        }
        if (touches.Wheel == 0 || over.Live() == null) return;
        m_rhythm.Forget();
        Tell(over!, static e => e.Scroll, touches.Wheel, static (r, way) => r.OnScroll(way));
    }

    /// <summary>-1 when the latest finger is at the left of the object's origin, else 1.</summary>
    public float SideOf(SceneObject thing) =>
        Current.Camera is { } camera && camera.ScreenToScene(new(Current.Place, 0)).X < thing.ScenePlace.X ? -1 : 1;

    /// <summary>What a finger at this place of the window would touch.</summary>
    public SceneObject? At(Vector2 place, out Camera? camera) => At(place, out camera, alsoAsleep: false);

    SceneObject? At(Vector2 place, out Camera? camera, bool alsoAsleep)
    {
        var cameras = Canvas.Current.Cameras;
        for (int i = cameras.Count - 1; i >= 0; i--)
        {
            var one = cameras[i];
            if (one.Target != null || !one.PixelArea.Contains(place)) continue;
            Vector3 from = one.ScreenToScene(new(place, -Reach)), to = one.ScreenToScene(new(place, Reach));
            if (one.Perspective) from = one.Object.ScenePlace;
            TouchArea? best = null;
            (int Depth, int Panel, int Widget, float Near) rank = default;
            foreach (var area in m_areas) Consider(area);
            if (alsoAsleep) foreach (var area in m_sleepers) Consider(area);
            if (best == null) continue;
            camera = one;
            return best.Object;

            void Consider(TouchArea area)
            {
                if (!one.Sees(area.Object.Layer) || area.Hit(from, to) is not { } near) return;
                var at = Rank(area.Object, Vector3.Lerp(from, to, near), near);
                // A button may share its depth with the window below it, which was there first.
                if (at is { } own && (best == null || own.CompareTo(rank) >= 0)) (best, rank) = (area, own);
            }
        }
        camera = null;
        return null;
    }

    /// <summary>How far in front an object is drawn; null where its panel cuts it off.</summary>
    static (int, int, int, float)? Rank(SceneObject thing, Vector3 point, float near)
    {
        var panel = thing.Above<Panel>();
        if (panel != null && !panel.ShowsPoint(point)) return null;
        var widget = thing.Get<Widget>();
        return (panel?.Depth ?? int.MinValue, panel?.Serial ?? 0, widget?.Depth ?? LowestDepth(thing) ?? 0, -near);
    }

    static int? LowestDepth(SceneObject thing)
    {
        int? lowest = null;
        foreach (var child in thing.Children)
        {
            if (!child.ActiveInScene || child.Get<Panel>() != null) continue;
            int? depth = child.Get<Widget>()?.Depth ?? LowestDepth(child);
            if (depth < lowest || lowest == null) lowest = depth;
        }
        return lowest;
    }

    static bool Hears(SceneObject thing) =>
        thing.Get<TouchEvents>() != null || thing.Components.Any(static one => one is ITouchReceiver);

    static void Tell(SceneObject thing, Func<TouchEvents, Action<SceneObject?>?> handler,
        Action<ITouchReceiver> receive)
    {
        if (thing.Get<TouchEvents>() is { } events) handler(events)?.Invoke(thing);
        for (int i = 0; i < thing.Components.Count && !thing.IsDiscarded; i++)
            if (thing.Components[i] is ITouchReceiver receiver) receive(receiver);
    }

    static void Tell<T>(SceneObject thing, Func<TouchEvents, Action<SceneObject?, T>?> handler, T value,
        Action<ITouchReceiver, T> receive)
    {
        if (thing.Get<TouchEvents>() is { } events) handler(events)?.Invoke(thing, value);
        for (int i = 0; i < thing.Components.Count && !thing.IsDiscarded; i++)
            if (thing.Components[i] is ITouchReceiver receiver) receive(receiver, value);
    }
}
