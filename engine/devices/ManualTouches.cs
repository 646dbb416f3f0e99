namespace Quorel.Engine.Devices;

/// <summary>One finger and a keyboard moved by code, for tests and plays.</summary>
public sealed class ManualTouches : ITouches
{
    readonly Touch[] m_finger = new Touch[1];
    readonly Queue<(Vector2 Place, TouchPhase Phase)> m_steps = [];
    readonly List<Key> m_nextKeys = [], m_keys = [];
    string m_nextTyped = "", m_typed = "";
    float m_nextWheel;
    bool m_isDown;

    public ReadOnlySpan<Touch> Fingers => m_finger.AsSpan(0, m_isDown ? 1 : 0);
    public Vector2? Pointer => m_finger[0].Place;
    public float Wheel { get; private set; }
    public ReadOnlySpan<char> Typed => m_typed;

    /// <summary>Whether moves are still to come.</summary>
    public bool Busy => m_steps.Count > 0 || m_nextKeys.Count > 0 || m_nextTyped.Length > 0 || m_nextWheel != 0;

    public void Press(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Began));
    public void Move(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Held));
    public void Release(Vector2 place) => m_steps.Enqueue((place, TouchPhase.Ended));
    public void Hit(Key key) => m_nextKeys.Add(key);

    /// <summary>Turns the wheel where the finger was last; up is positive.</summary>
    public void TurnWheel(float distance) => m_nextWheel += distance;
    public void Type(string text) => m_nextTyped += text;
    public int CountPresses(Key key)
    {
        int presses = 0;
        foreach (var one in m_keys) if (one == key) presses++;
        return presses;
    }

    public void Read()
    {
        if (m_steps.TryDequeue(out var step)) (m_finger[0], m_isDown) = (new(0, step.Place, step.Phase), true);
        else if (m_finger[0].Phase == TouchPhase.Ended) m_isDown = false;
        else m_finger[0] = m_finger[0] with { Phase = TouchPhase.Held };
        m_keys.Clear();
        m_keys.AddRange(m_nextKeys);
        m_nextKeys.Clear();
        (m_typed, m_nextTyped, Wheel, m_nextWheel) = (m_nextTyped, "", m_nextWheel, 0);
    }
}
