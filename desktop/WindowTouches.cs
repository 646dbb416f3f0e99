using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>The mouse's left button as finger 0, and the keyboard.</summary>
public sealed class WindowTouches : ITouches
{
    readonly Touch[] m_finger = new Touch[1];
    readonly char[] m_typedLetters = new char[64];
    readonly KeyPresses m_keys = new(new Keyboard());
    readonly ClickCount m_clickCount = new();
    int m_typedCount;

    /// <summary>
    /// Clicks that the game hasn't heard of yet; -1 when the game heard of a click before it was counted.
    /// </summary>
    int m_unreportedClicks;
    bool m_wasDown, m_hasFinger;

    /// <summary>
    /// The places of the click that the game sees now and of the one that it sees next; null where the mouse's own
    /// place counts. After a short click the mouse may be elsewhere already.
    /// </summary>
    Vector2? m_clickPosition, m_nextClickPosition;
    double m_lastUseTime;

    /// <summary>Seconds since the player used the mouse or a key.</summary>
    public double IdleSeconds => Time.RealNow - m_lastUseTime;

    public ReadOnlySpan<Touch> Fingers => m_finger.AsSpan(0, m_hasFinger ? 1 : 0);
    public Vector2? Pointer { get; private set; }
    public float Wheel { get; private set; }
    public void SetPointer(bool isOverButton) =>
        Raylib.SetMouseCursor(isOverButton ? MouseCursor.PointingHand : MouseCursor.Default);
    public ReadOnlySpan<char> TypedLetters => m_typedLetters.AsSpan(0, m_typedCount);
    public int CountPresses(Key key) => m_keys.CountOf(key);

    /// <inheritdoc cref="KeyPresses.TakeFullScreenRequest"/>
    public bool TakeFullScreenRequest() => m_keys.TakeFullScreenRequest();

    public void Read()
    {
        var oldPointer = Pointer;
        ReadMouse();
        m_keys.Read();
        ReadLetters();
        if (Pointer != oldPointer || m_hasFinger || Wheel != 0 || m_typedCount > 0 || m_keys.HasAny)
            m_lastUseTime = Time.RealNow;
    }

    void ReadMouse()
    {
        // The library scales the mouse by the size that was asked for the window. The window may be smaller.
        Raylib.SetMouseScale(1, 1);
        // On macOS, and only there, the mouse's position isn't in pixels when the screen is dense.
        var pixelsPerMouseUnit = !OperatingSystem.IsMacOS() ? Vector2.One
            : new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight())
                / new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var mousePosition = FlipY(Raylib.GetMousePosition());
        Pointer = Raylib.IsCursorOnScreen() ? mousePosition : null;
        Wheel = Raylib.GetMouseWheelMove();

        bool isHeld = Raylib.IsMouseButtonDown(MouseButton.Left);
        // At most one click is kept for the next frame: later ones would hit what has come in its place.
        m_unreportedClicks = Math.Min(m_unreportedClicks + m_clickCount.Read(out var clickPosition), 1);
        if (Pointer == null && !isHeld) m_unreportedClicks = 0;
        if (m_unreportedClicks <= 0) m_nextClickPosition = null;
        else if (clickPosition is { } screenPosition)
            m_nextClickPosition = FlipY(screenPosition - Raylib.GetWindowPosition());
        // A click that was over within a frame takes two frames, one down and one up.
        bool isClickWaiting = m_unreportedClicks > 0;
        bool isDown = m_wasDown ? isHeld && !isClickWaiting : isHeld || isClickWaiting;
        bool isPressBeginning = isDown && !m_wasDown;
        if (isPressBeginning)
        {
            m_unreportedClicks = Math.Max(m_unreportedClicks - 1, -1); // -1 until this press is counted as a click
            m_clickPosition = m_nextClickPosition ?? mousePosition;
            m_nextClickPosition = null;
        }
        else if (isHeld) m_clickPosition = null;
        m_hasFinger = isDown || m_wasDown;
        m_finger[0] = new(Id: 0, m_clickPosition ?? mousePosition, FindPhase());
        m_wasDown = isDown;

        TouchPhase FindPhase()
        {
            if (!isDown) return TouchPhase.Ended;
            return isPressBeginning ? TouchPhase.Began : TouchPhase.Held;
        }

        Vector2 FlipY(Vector2 point) =>
            new(point.X * pixelsPerMouseUnit.X, Raylib.GetRenderHeight() - point.Y * pixelsPerMouseUnit.Y);
    }

    void ReadLetters()
    {
        m_typedCount = 0;
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (m_typedCount < m_typedLetters.Length - 1 && System.Text.Rune.TryCreate(letter, out var rune))
                m_typedCount += rune.EncodeToUtf16(m_typedLetters.AsSpan(m_typedCount));
    }

    sealed class Keyboard : IKeyboard
    {
        public KeyboardKey Next() => (KeyboardKey)Raylib.GetKeyPressed();
        public bool IsDown(KeyboardKey key) => Raylib.IsKeyDown(key);
        public bool Repeats(KeyboardKey key) => Raylib.IsKeyPressedRepeat(key);
    }
}
