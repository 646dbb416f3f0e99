/*
 * Drives KeyPresses frame by frame with a keyboard made by hand, one call of Read for each frame,
 * and checks how many presses it counts. The keyboard keeps new presses apart from held keys,
 * because a key can go down and up again between two frames.
 */
using Quorel.Desktop;
using Quorel.Engine.Devices;
using Raylib_cs;

namespace Quorel.Tests.Desktop;

public sealed class KeyPressesTests
{
    sealed class ManualKeyboard : IKeyboard
    {
        readonly Queue<KeyboardKey> m_pressedKeys = [];
        readonly HashSet<KeyboardKey> m_heldKeys = [], m_reportedKeys = [];

        public void Press(KeyboardKey key)
        {
            m_pressedKeys.Enqueue(key);
            m_heldKeys.Add(key);
        }

        /// <summary>
        /// The queue is left alone, so Next still reports a key that is already up when the frame
        /// is read.
        /// </summary>
        public void Release() => m_heldKeys.Clear();
        public KeyboardKey Next()
        {
            if (!m_pressedKeys.TryDequeue(out var key)) return KeyboardKey.Null;
            m_reportedKeys.Add(key);
            return key;
        }

        public bool IsDown(KeyboardKey key) => m_heldKeys.Contains(key);
        /// <summary>
        /// A key repeats only once Next has reported it, so a press still in the queue isn't taken
        /// for a repeat. Here it then repeats each time it is asked about, without the delay of a
        /// real keyboard.
        /// </summary>
        public bool Repeats(KeyboardKey key) => m_heldKeys.Contains(key) && m_reportedKeys.Contains(key);
    }

    /// <summary>A held Enter or Escape must not answer the next question, which the player hasn't read yet.</summary>
    [Theory]
    [InlineData(KeyboardKey.Enter, Key.Enter, 1)]
    [InlineData(KeyboardKey.KpEnter, Key.Enter, 1)]
    [InlineData(KeyboardKey.Escape, Key.Escape, 1)]
    [InlineData(KeyboardKey.Tab, Key.Tab, 1)]
    [InlineData(KeyboardKey.Backspace, Key.Backspace, 5)]
    [InlineData(KeyboardKey.Left, Key.Left, 5)]
    public void A_held_key_writes_on_but_answers_once(KeyboardKey heldKey, Key reportedKey, int expectedPresses)
    {
        var keyboard = new ManualKeyboard();
        var keys = new KeyPresses(keyboard);
        keyboard.Press(heldKey);
        int presses = 0;
        // Over five frames Backspace counts five times, once for the press and once for each
        // further frame held, while Enter counts only in the first.
        for (int frame = 0; frame < 5; frame++)
        {
            keys.Read();
            presses += keys.CountOf(reportedKey);
        }
        Assert.Equal(expectedPresses, presses);
    }

    /// <summary>
    /// The player presses two keys and releases both within a frame, or he has pressed the first key a frame earlier.
    /// </summary>
    [Theory]
    [InlineData(KeyboardKey.LeftControl, KeyboardKey.V, Key.Paste, 1, false, false)]
    [InlineData(KeyboardKey.LeftControl, KeyboardKey.V, Key.Paste, 1, false, true)]
    [InlineData(KeyboardKey.LeftSuper, KeyboardKey.V, Key.Paste, 1, false, false)]
    [InlineData(KeyboardKey.LeftSuper, KeyboardKey.V, Key.Paste, 1, false, true)]
    [InlineData(KeyboardKey.LeftAlt, KeyboardKey.Enter, Key.Enter, 0, true, false)]
    [InlineData(KeyboardKey.LeftAlt, KeyboardKey.Enter, Key.Enter, 0, true, true)]
    public void Two_keys_at_once_are_one_also_when_both_are_up_within_a_frame(KeyboardKey firstKey,
        KeyboardKey secondKey, Key reportedKey, int expectedPresses, bool fillsScreen, bool isFrameBetween)
    {
        var keyboard = new ManualKeyboard();
        var keys = new KeyPresses(keyboard);
        keyboard.Press(firstKey);
        // With a frame between, the first key has left the queue before the second arrives.
        // Without it, both wait in the queue and neither is down when Read looks.
        if (isFrameBetween) keys.Read();
        keyboard.Press(secondKey);
        keyboard.Release();
        keys.Read();
        // Alt with Enter expects 0 here: the pair asks for the full screen and must not also
        // answer a question as Enter.
        Assert.Equal(expectedPresses, keys.CountOf(reportedKey));
        Assert.Equal(fillsScreen, keys.TakeFullScreenRequest());
        // The second key now comes alone. Enter must not switch the screen again, so neither the
        // earlier request nor the released Alt may linger.
        keyboard.Press(secondKey);
        keys.Read();
        Assert.False(keys.TakeFullScreenRequest());
    }
}
