using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>The mouse's left button as finger 0, and the keyboard.</summary>
public sealed class WindowTouches : ITouches
{
    static readonly KeyboardKey[] s_keys =
    [
        KeyboardKey.Escape, KeyboardKey.Enter, KeyboardKey.Backspace, KeyboardKey.Delete, KeyboardKey.Left,
        KeyboardKey.Right, KeyboardKey.Home, KeyboardKey.End, KeyboardKey.Tab,
    ];

    readonly Touch[] m_finger = new Touch[1];
    readonly char[] m_typed = new char[64];
    readonly int[] m_presses = new int[s_keys.Length + 1];
    readonly ClickCount m_counted = new();
    int m_typedCount;

    /// <summary>Clicks that nobody has been told of yet; -1 when one was told before it was counted.</summary>
    int m_clicks;
    bool m_down, m_seen, m_fillsScreen;

    /// <summary>
    /// Where the finger came down, until the mouse is seen to be held; and where it will, for a click of which nobody
    /// has been told yet. The mouse may be elsewhere by then.
    /// </summary>
    Vector2? m_clicked, m_next;
    double m_lastUsed;

    /// <summary>Seconds since anybody touched the mouse or a key.</summary>
    public double Idle => Time.Real - m_lastUsed;

    public ReadOnlySpan<Touch> Fingers => m_finger.AsSpan(0, m_seen ? 1 : 0);
    public Vector2? Pointer { get; private set; }
    public float Wheel { get; private set; }
    public void Point(bool atButton) =>
        Raylib.SetMouseCursor(atButton ? MouseCursor.PointingHand : MouseCursor.Default);
    public ReadOnlySpan<char> Typed => m_typed.AsSpan(0, m_typedCount);
    public int Presses(Key key) => m_presses[(int)key];

    /// <summary>Whether F11 was pressed since the last call.</summary>
    public bool TakeFillsScreen()
    {
        bool asked = m_fillsScreen;
        m_fillsScreen = false;
        return asked;
    }

    public void Read()
    {
        var before = Pointer;
        ReadMouse();
        ReadKeys();
        if (Pointer != before || m_seen || Wheel != 0 || m_typedCount > 0 || m_presses.AsSpan().ContainsAnyExcept(0))
            m_lastUsed = Time.Real;
    }

    void ReadMouse()
    {
        // The mouse counts in the window's own units, which differ from pixels on dense screens.
        var scale = new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight())
            / new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var place = Upwards(Raylib.GetMousePosition());
        Pointer = Raylib.IsCursorOnScreen() ? place : null;
        Wheel = Raylib.GetMouseWheelMove();

        bool held = Raylib.IsMouseButtonDown(MouseButton.Left);
        // One at most is kept for the next frame: later ones would hit what has come in its place.
        m_clicks = Math.Min(m_clicks + m_counted.Read(out var at), 1);
        if (Pointer == null && !held) m_clicks = 0;
        if (m_clicks <= 0) m_next = null;
        else if (at is { } screen) m_next = Upwards(screen - Raylib.GetWindowPosition());
        // A click that was over within a frame takes two of them, one down and one up.
        bool down = m_down ? held && m_clicks <= 0 : held || m_clicks > 0, begins = down && !m_down;
        if (begins) (m_clicks, m_clicked, m_next) = (Math.Max(m_clicks - 1, -1), m_next ?? place, null);
        else if (held) m_clicked = null;
        m_seen = down || m_down;
        m_finger[0] = new(0, m_clicked ?? place,
            !down ? TouchPhase.Ended : m_down ? TouchPhase.Held : TouchPhase.Began);
        m_down = down;

        Vector2 Upwards(Vector2 point) => new(point.X * scale.X, Raylib.GetRenderHeight() - point.Y * scale.Y);
    }

    void ReadKeys()
    {
        // A key that writes goes on while it is held. One that answers counts once: the next question is another one.
        for (int i = 0; i < s_keys.Length; i++)
            m_presses[i] = (Key)i is >= Key.Backspace and <= Key.Right && Raylib.IsKeyPressedRepeat(s_keys[i]) ? 1 : 0;
        m_presses[(int)Key.Paste] = 0;
        // The queue also holds keys that went down and up between two frames.
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            if (key == (int)KeyboardKey.KpEnter) key = (int)KeyboardKey.Enter;
            if (key == (int)KeyboardKey.V
                && (Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl)))
                m_presses[(int)Key.Paste]++;
            if (key == (int)KeyboardKey.F11) m_fillsScreen = !m_fillsScreen;
            int known = Array.IndexOf(s_keys, (KeyboardKey)key);
            if (known >= 0) m_presses[known]++;
        }
        m_typedCount = 0;
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (m_typedCount < m_typed.Length - 1 && System.Text.Rune.TryCreate(letter, out var rune))
                m_typedCount += rune.EncodeToUtf16(m_typed.AsSpan(m_typedCount));
    }
}
