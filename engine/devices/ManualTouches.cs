/*
 * Simulates a player's input in two stages: what is waiting, filled by Press, Type, Hit and the
 * like, and what the current frame reports. Read moves input from the first stage to the second.
 * Press, Move and Release queued together therefore take three Reads, while keys, letters and
 * wheel all arrive with the first.
 */
namespace Quorel.Engine.Devices;

/// <summary>One finger and a keyboard moved by code, for tests and plays.</summary>
public sealed class ManualTouches : ITouches
{
    readonly Touch[] m_finger = new Touch[1];
    readonly Queue<(Vector2 Place, TouchPhase Phase)> m_steps = [];
    readonly List<Key> m_nextKeys = [], m_pressedKeys = [];
    string m_nextLetters = "", m_typedLetters = "";
    /// <summary>
    /// Turns add up until the next Read, so 2 and then -2 cancel out and no longer count as a move
    /// left.
    /// </summary>
    float m_nextWheel;
    bool m_isDown;

    public ReadOnlySpan<Touch> Fingers => m_finger.AsSpan(0, m_isDown ? 1 : 0);
    /// <summary>
    /// Keeps the last place after the finger is lifted, and is (0, 0) rather than null before the
    /// first step.
    /// </summary>
    public Vector2? Pointer => m_finger[0].Place;
    public float Wheel { get; private set; }
    public ReadOnlySpan<char> TypedLetters => m_typedLetters;

    /// <summary>Whether moves are still to come.</summary>
    public bool HasMovesLeft =>
        m_steps.Count > 0 || m_nextKeys.Count > 0 || m_nextLetters.Length > 0 || m_nextWheel != 0;

    public void Press(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Began));
    public void Move(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Held));
    public void Release(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Ended));
    public void Hit(Key key) => m_nextKeys.Add(key);

    /// <summary>Turns the wheel where the finger was last; up is positive.</summary>
    public void TurnWheel(float distance) => m_nextWheel += distance;
    public void Type(string text) => m_nextLetters += text;
    public int CountPresses(Key key)
    {
        int presses = 0;
        foreach (var pressedKey in m_pressedKeys) if (pressedKey == key) presses++;
        return presses;
    }

    public void Read()
    {
        // Without a waiting step the last one lives on: a lone Press shows as Began, then Held in
        // each later frame, while a Release shows Ended once and then no finger.
        if (m_steps.TryDequeue(out var step))
        {
            m_finger[0] = new(Id: 0, step.Place, step.Phase);
            m_isDown = true;
        }
        else if (m_finger[0].Phase == TouchPhase.Ended) m_isDown = false;
        else m_finger[0] = m_finger[0] with { Phase = TouchPhase.Held };
        m_pressedKeys.Clear();
        m_pressedKeys.AddRange(m_nextKeys);
        m_nextKeys.Clear();
        m_typedLetters = m_nextLetters;
        m_nextLetters = "";
        Wheel = m_nextWheel;
        m_nextWheel = 0;
    }
}
