using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>The mouse's left button as finger 0, and the keyboard.</summary>
public sealed class WindowTouches : ITouches
{
    readonly Touch[] m_finger = new Touch[1];
    readonly char[] m_typed = new char[64];
    readonly KeyPresses m_keys = new(new Keyboard());
    readonly ClickCount m_counted = new();
    int m_typedCount;

    /// <summary>
    /// Clicks that the game hasn't heard of yet; -1 when the game heard of a click before it was counted.
    /// </summary>
    int m_clicks;
    bool m_down, m_seen;

    /// <summary>
    /// Where the finger came down, until the mouse is seen to be held, and where the next one will, for a click of
    /// which the game hasn't heard yet. The mouse may be elsewhere by then.
    /// </summary>
    Vector2? m_clicked, m_next;
    double m_lastUsed;

    /// <summary>Seconds since the player used the mouse or a key.</summary>
    public double Idle => Time.Real - m_lastUsed;

    public ReadOnlySpan<Touch> Fingers => m_finger.AsSpan(0, m_seen ? 1 : 0);
    public Vector2? Pointer { get; private set; }
    public float Wheel { get; private set; }
    public void Point(bool atButton) =>
        Raylib.SetMouseCursor(atButton ? MouseCursor.PointingHand : MouseCursor.Default);
    public ReadOnlySpan<char> Typed => m_typed.AsSpan(0, m_typedCount);
    public int Presses(Key key) => m_keys.Of(key);

    /// <inheritdoc cref="KeyPresses.TakeFillsScreen"/>
    public bool TakeFillsScreen() => m_keys.TakeFillsScreen();

    public void Read()
    {
        var before = Pointer;
        ReadMouse();
        m_keys.Read();
        ReadLetters();
        if (Pointer != before || m_seen || Wheel != 0 || m_typedCount > 0 || m_keys.HasAny)
            m_lastUsed = Time.Real;
    }

    void ReadMouse()
    {
        // The library scales the mouse by the size that was asked for the window. The window may be smaller.
        Raylib.SetMouseScale(1, 1);
        // Only on macOS the mouse doesn't count in pixels, where the screen is dense.
        var scale = !OperatingSystem.IsMacOS() ? Vector2.One
            : new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight())
                / new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var place = Upwards(Raylib.GetMousePosition());
        Pointer = Raylib.IsCursorOnScreen() ? place : null;
        Wheel = Raylib.GetMouseWheelMove();

        bool held = Raylib.IsMouseButtonDown(MouseButton.Left);
        // At most one click is kept for the next frame: later ones would hit what has come in its place.
        m_clicks = Math.Min(m_clicks + m_counted.Read(out var at), 1);
        if (Pointer == null && !held) m_clicks = 0;
        if (m_clicks <= 0) m_next = null;
        else if (at is { } screen) m_next = Upwards(screen - Raylib.GetWindowPosition());
        // A click that was over within a frame takes two frames, one down and one up.
        bool down = m_down ? held && m_clicks <= 0 : held || m_clicks > 0, begins = down && !m_down;
        if (begins) (m_clicks, m_clicked, m_next) = (Math.Max(m_clicks - 1, -1), m_next ?? place, null);
        else if (held) m_clicked = null;
        m_seen = down || m_down;
        m_finger[0] = new(0, m_clicked ?? place,
            !down ? TouchPhase.Ended : m_down ? TouchPhase.Held : TouchPhase.Began);
        m_down = down;

        Vector2 Upwards(Vector2 point) => new(point.X * scale.X, Raylib.GetRenderHeight() - point.Y * scale.Y);
    }

    void ReadLetters()
    {
        m_typedCount = 0;
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (m_typedCount < m_typed.Length - 1 && System.Text.Rune.TryCreate(letter, out var rune))
                m_typedCount += rune.EncodeToUtf16(m_typed.AsSpan(m_typedCount));
    }

    sealed class Keyboard : IKeyboard
    {
        public KeyboardKey Next() => (KeyboardKey)Raylib.GetKeyPressed();
        public bool IsDown(KeyboardKey key) => Raylib.IsKeyDown(key);
        public bool Repeats(KeyboardKey key) => Raylib.IsKeyPressedRepeat(key);
    }
}
