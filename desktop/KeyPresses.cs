using Raylib_cs;

namespace Quorel.Desktop;

/// <summary>How often the keys that the game knows were pressed in a frame.</summary>
public sealed class KeyPresses(IKeyboard keyboard)
{
    static readonly KeyboardKey[] s_keys =
    [
        KeyboardKey.Escape, KeyboardKey.Enter, KeyboardKey.Backspace, KeyboardKey.Delete, KeyboardKey.Left,
        KeyboardKey.Right, KeyboardKey.Home, KeyboardKey.End, KeyboardKey.Tab,
    ];

    readonly int[] m_presses = new int[s_keys.Length + 1];
    bool m_togglesFullScreen;

    /// <summary>Whether control and alt were held at the last frame.</summary>
    bool m_wasControlHeld, m_wasAltHeld;

    public int CountOf(Key key) => m_presses[(int)key];
    public bool HasAny => m_presses.AsSpan().ContainsAnyExcept(0);

    /// <summary>Whether F11 was pressed since the last call.</summary>
    public bool TakeFullScreenRequest()
    {
        bool isRequested = m_togglesFullScreen;
        m_togglesFullScreen = false;
        return isRequested;
    }

    public void Read()
    {
        // A key that writes repeats while it is held. A key that answers a question counts once, because the next
        // question is another one.
        for (int i = 0; i < s_keys.Length; i++)
        {
            bool isKeyForWriting = (Key)i is >= Key.Backspace and <= Key.Right;
            m_presses[i] = isKeyForWriting && keyboard.Repeats(s_keys[i]) ? 1 : 0;
        }
        m_presses[(int)Key.Paste] = 0; // no key of its own: control and V, found below
        // On a Mac the command key pastes.
        bool isControlHeld = keyboard.IsDown(KeyboardKey.LeftControl) || keyboard.IsDown(KeyboardKey.RightControl)
            || keyboard.IsDown(KeyboardKey.LeftSuper) || keyboard.IsDown(KeyboardKey.RightSuper);
        bool isAltHeld = keyboard.IsDown(KeyboardKey.LeftAlt);
        // Control and alt may be up again before a long frame ends, so their state at the last frame counts, too.
        (m_wasControlHeld, isControlHeld) = (isControlHeld, isControlHeld || m_wasControlHeld);
        (m_wasAltHeld, isAltHeld) = (isAltHeld, isAltHeld || m_wasAltHeld);
        while (keyboard.Next() is var key and not KeyboardKey.Null)
        {
            if (key == KeyboardKey.KpEnter) key = KeyboardKey.Enter;
            isControlHeld |= key is KeyboardKey.LeftControl or KeyboardKey.RightControl
                or KeyboardKey.LeftSuper or KeyboardKey.RightSuper;
            isAltHeld |= key == KeyboardKey.LeftAlt;
            // In other programs Alt+Enter fills the screen, so here it mustn't answer a question.
            if (key == KeyboardKey.Enter && isAltHeld) key = KeyboardKey.F11;
            if (key == KeyboardKey.V && isControlHeld) m_presses[(int)Key.Paste]++;
            if (key == KeyboardKey.F11) m_togglesFullScreen = !m_togglesFullScreen;
            int keyIndex = Array.IndexOf(s_keys, key);
            if (keyIndex >= 0) m_presses[keyIndex]++;
        }
    }
}
