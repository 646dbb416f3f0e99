namespace Quorel.Ui.Core;

/// <summary>Reports all touches to a screen, wherever they land, and recognises flicks.</summary>
public sealed class TouchManager : SingletonComponent<TouchManager>
{
    public enum SwipeDir { None, Up, Down, Left, Right }

    /// <summary>A movement of the finger in window pixels. It always starts where the whole drag began.</summary>
    public sealed record SwipeInfo(SwipeDir dir, Vector2 startPos, Vector2 vec2, float length, float time);

    /// <param name="currentPos">The finger's place, in window pixels.</param>
    /// <param name="swipe">While dragging the last step, for a flick the whole movement; otherwise null.</param>
    public sealed record TouchData(Vector2 currentPos, SwipeInfo? swipe, Camera? camera);

    public delegate void BoolDelegate(TouchData touch, SceneObject touchedObject, bool state);
    public delegate void VoidDelegate(TouchData touch, SceneObject touchedObject);
    public delegate void VectorDelegate(TouchData touch, SceneObject touchedObject, Vector2 delta);
    public delegate void ObjectDelegate(TouchData touch, SceneObject touchedObject, SceneObject? objectBelow);

    /// <summary>The pixels that a finger must move in its last step for a flick.</summary>
    const float MinFlickLength = 7;

    public BoolDelegate? OnPress;
    public VoidDelegate? OnDragStart, OnDragEnd, OnFlick;
    public VectorDelegate? OnDrag;
    public ObjectDelegate? OnDragOver;

    float m_pressTime;
    Vector2 m_startPos, m_vecPos, m_deltaPos;

    static TouchSystem Touches => TouchSystem.Instance;

    /// <summary>Removes all handlers except the one for flicks.</summary>
    [ForPatches]
    public void Reset() => (OnPress, OnDragStart, OnDrag, OnDragOver, OnDragEnd) = (null, null, null, null, null);

    /// <summary>
    /// The direction of a movement: left or right only when it goes further to the side than up or down.
    /// </summary>
    public static SwipeDir getSwipeDir(Vector2 movement)
    {
        if (MathF.Abs(movement.X) > MathF.Abs(movement.Y)) return movement.X >= 0 ? SwipeDir.Right : SwipeDir.Left;
        return movement.Y >= 0 ? SwipeDir.Up : SwipeDir.Down;
    }

    protected override void onAwake()
    {
        Touches.Pressed += Press;
        Touches.DragStarted += DragStart;
        Touches.Dragged += Drag;
        Touches.DraggedOver += DragOver;
        Touches.DragEnded += DragEnd;
        Touches.FallbackObject = Object.FindAbove<UiRoot>()?.Object ?? Object;
    }

    protected override void onDestroy()
    {
        Touches.Pressed -= Press;
        Touches.DragStarted -= DragStart;
        Touches.Dragged -= Drag;
        Touches.DraggedOver -= DragOver;
        Touches.DragEnded -= DragEnd;
    }

    void Press(SceneObject touchedObject, bool isDown) => OnPress?.Invoke(Data(), touchedObject, isDown);

    void DragStart(SceneObject touchedObject)
    {
        m_pressTime = AppTime.realtimeSinceStartup;
        m_startPos = Touches.CurrentFinger.Position;
        m_vecPos = default;
        OnDragStart?.Invoke(Data(), touchedObject);
    }

    void Drag(SceneObject touchedObject, Vector2 delta)
    {
        m_vecPos += delta;
        m_deltaPos = delta;
        OnDrag?.Invoke(Data(CreateSwipeInfo(delta)), touchedObject, delta);
    }

    void DragOver(SceneObject touchedObject, SceneObject? objectBelow) =>
        OnDragOver?.Invoke(Data(), touchedObject, objectBelow);

    void DragEnd(SceneObject touchedObject)
    {
        OnDragEnd?.Invoke(Data(), touchedObject);
        if (m_vecPos != default && m_deltaPos.Length() > MinFlickLength)
            OnFlick?.Invoke(Data(CreateSwipeInfo(m_vecPos)), touchedObject);
        m_startPos = m_vecPos = m_deltaPos = default;
    }

    static TouchData Data(SwipeInfo? swipe = null) =>
        new(Touches.CurrentFinger.Position, swipe, Touches.CurrentFinger.Camera);

    /// <summary>
    /// Describes a movement. The direction is always that of the last step, even for the whole movement.
    /// </summary>
    SwipeInfo CreateSwipeInfo(Vector2 movement) =>
        new(getSwipeDir(m_deltaPos), m_startPos, movement, movement.Length(),
            AppTime.realtimeSinceStartup - m_pressTime);
}
