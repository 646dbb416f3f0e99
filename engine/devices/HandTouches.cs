/*
 * Plays back finger moves, key hits, letters and wheel turns that code has queued, as if a player
 * had made them. The input methods only store what is to come; the current frame's state changes
 * in Read alone. Read takes one finger step per call, but hands over all waiting keys, letters and
 * wheel movement at once.
 */
namespace Quorel.Engine.Devices;

/// <summary>One finger and a keyboard moved by code, for tests and plays.</summary>
public sealed class HandTouches : ITouches
{
    readonly Touch[] m_finger = new Touch[1];
    readonly Queue<(Vector2 Place, TouchPhase Phase)> m_steps = [];
    readonly List<Key> m_next = [], m_keys = [];
    string m_nextTyped = "", m_typed = "";
    float m_nextWheel;
    bool m_down;

    /// <summary>
    /// An ended touch is still listed for the frame of its release, and drops out at the next Read
    /// unless a new step is waiting.
    /// </summary>
    public ReadOnlySpan<Touch> Fingers => m_finger.AsSpan(0, m_down ? 1 : 0);
    public Vector2? Pointer => m_finger[0].Place;
    public float Wheel { get; private set; }
    public ReadOnlySpan<char> Typed => m_typed;

    /// <summary>Whether moves are still to come.</summary>
    public bool Busy => m_steps.Count > 0 || m_next.Count > 0 || m_nextTyped.Length > 0 || m_nextWheel != 0;

    public void Press(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Began));
    public void Move(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Held));
    public void Release(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Ended));
    public void Hit(Key key) => m_next.Add(key);

    /// <summary>Turns the wheel where the finger was last; up is positive.</summary>
    public void Turn(float way) => m_nextWheel += way;
    public void Type(string text) => m_nextTyped += text;
    public int Presses(Key key)
    {
        int presses = 0;
        foreach (var one in m_keys) if (one == key) presses++;
        return presses;
    }

    public void Read()
    {
        if (m_steps.TryDequeue(out var step)) (m_finger[0], m_down) = (new(0, step.Place, step.Phase), true);
        else if (m_finger[0].Phase == TouchPhase.Ended) m_down = false;
        else m_finger[0] = m_finger[0] with { Phase = TouchPhase.Held };
        m_keys.Clear();
        // The hits are copied, so clearing m_next afterwards leaves this frame's keys whole.
        m_keys.AddRange(m_next);
        m_next.Clear();
        (m_typed, m_nextTyped, Wheel, m_nextWheel) = (m_nextTyped, "", m_nextWheel, 0);
    }
}
