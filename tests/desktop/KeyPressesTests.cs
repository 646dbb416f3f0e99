using Quorel.Desktop;
using Quorel.Engine.Devices;
using Raylib_cs;

namespace Quorel.Tests.Desktop;

public sealed class KeyPressesTests
{
    sealed class HandKeyboard : IKeyboard
    {
        readonly Queue<KeyboardKey> m_pressed = [];
        readonly HashSet<KeyboardKey> m_down = [], m_reported = [];

        public void Press(KeyboardKey key)
        {
            m_pressed.Enqueue(key);
            m_down.Add(key);
        }

        public void Release() => m_down.Clear();
        public KeyboardKey Next()
        {
            if (!m_pressed.TryDequeue(out var key)) return KeyboardKey.Null;
            m_reported.Add(key);
            return key;
        }

        public bool IsDown(KeyboardKey key) => m_down.Contains(key);
        public bool Repeats(KeyboardKey key) => m_down.Contains(key) && m_reported.Contains(key);
    }

    /// <summary>A held Enter or Escape must not answer the next question, which the player hasn't read yet.</summary>
    [Theory]
    [InlineData(KeyboardKey.Enter, Key.Enter, 1)]
    [InlineData(KeyboardKey.KpEnter, Key.Enter, 1)]
    [InlineData(KeyboardKey.Escape, Key.Escape, 1)]
    [InlineData(KeyboardKey.Tab, Key.Tab, 1)]
    [InlineData(KeyboardKey.Backspace, Key.Backspace, 5)]
    [InlineData(KeyboardKey.Left, Key.Left, 5)]
    public void A_held_key_writes_on_but_answers_once(KeyboardKey held, Key reportedKey, int times)
    {
        var keyboard = new HandKeyboard();
        var keys = new KeyPresses(keyboard);
        keyboard.Press(held);
        int presses = 0;
        for (int frame = 0; frame < 5; frame++)
        {
            keys.Read();
            presses += keys.CountOf(reportedKey);
        }
        Assert.Equal(times, presses);
    }

    /// <summary>The first key may have gone down a frame before the second one.</summary>
    [Theory]
    [InlineData(KeyboardKey.LeftControl, KeyboardKey.V, Key.Paste, 1, false, false)]
    [InlineData(KeyboardKey.LeftControl, KeyboardKey.V, Key.Paste, 1, false, true)]
    [InlineData(KeyboardKey.LeftSuper, KeyboardKey.V, Key.Paste, 1, false, false)]
    [InlineData(KeyboardKey.LeftSuper, KeyboardKey.V, Key.Paste, 1, false, true)]
    [InlineData(KeyboardKey.LeftAlt, KeyboardKey.Enter, Key.Enter, 0, true, false)]
    [InlineData(KeyboardKey.LeftAlt, KeyboardKey.Enter, Key.Enter, 0, true, true)]
    public void Two_keys_at_once_are_one_also_when_both_are_up_within_a_frame(KeyboardKey first, KeyboardKey second,
        Key reportedKey, int times, bool fillsScreen, bool isFrameBetween)
    {
        var keyboard = new HandKeyboard();
        var keys = new KeyPresses(keyboard);
        keyboard.Press(first);
        if (isFrameBetween) keys.Read();
        keyboard.Press(second);
        keyboard.Release();
        keys.Read();
        Assert.Equal((times, fillsScreen), (keys.CountOf(reportedKey), keys.TakeFullScreenRequest()));
        keyboard.Press(second);
        keys.Read();
        Assert.False(keys.TakeFullScreenRequest());
    }
}
