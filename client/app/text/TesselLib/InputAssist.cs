namespace TesselLib;

/// <summary>Tells where the first finger on the screen is, and whether the touch goes on.</summary>
public sealed class InputAssist : Component
{
    static InputAssist? m_instance;
    int m_touchingFrameCount;

    /// <summary>The finger's place in window pixels, or the origin without a finger.</summary>
    public Vector3 TouchPosition { get; private set; }

    /// <summary>The finger's place in the frame before.</summary>
    public Vector3 TouchPositionPrev { get; private set; }

    static ReadOnlySpan<Touch> Fingers => Scene.Current.Touches.Fingers;

    public static InputAssist? GetInstance() => m_instance.LiveOrNull();
    public static bool IsTouchScreen() => Fingers.Length > 0;
    public static bool IsTouchReleaseScreen() => IsTouchScreen() && Fingers[0].Phase == TouchPhase.Ended;
    [ForPatches] public static bool IsTouchScreenBegin() => IsTouchScreen() && Fingers[0].Phase == TouchPhase.Began;

    /// <summary>Returns the first finger's place. Check <see cref="IsTouchScreen"/> first.</summary>
    public static Vector3 GetTouchPosition() => new(Fingers[0].Place, 0);

    /// <summary>Returns whether the screen has been touched for two frames at least.</summary>
    [ForPatches] public bool IsContinuingTouch() => m_touchingFrameCount > 1;

    protected override void Made()
    {
        if (GetInstance() == null) m_instance = this;
    }

    protected override void Tick(float step)
    {
        TouchPositionPrev = TouchPosition;
        bool isTouched = IsTouchScreen();
        TouchPosition = isTouched ? GetTouchPosition() : Vector3.Zero;
        m_touchingFrameCount = isTouched ? m_touchingFrameCount + 1 : 0;
    }
}
