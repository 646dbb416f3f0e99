namespace Quorel.Ui.People;

// What they do by themselves, and what fingers do to them.
public sealed partial class LivingFigure
{
    /// <summary>
    /// Seconds in which they shift their weight; until they do what only they do, and until they do it again; and after
    /// which they forget taps.
    /// </summary>
    const float ShiftTime = 0.9f, Peace = 15, Habit = 30, Forgets = 8;

    /// <summary>How much smaller they are a step further back.</summary>
    const float OneStep = 0.03f;

    /// <summary>When the nose meets the glass.</summary>
    const float Glass = 0.72f;

    static readonly string[] s_asides = ["left", "right", "up", "down"];

    /// <summary>Seconds since they are there.</summary>
    float m_time;

    /// <summary>
    /// Seconds until they shift their weight, look about, and do what only they do. Several who are shown at once don't
    /// do it together.
    /// </summary>
    float m_toShift = Between(5, 9), m_toLook = Between(3, 6), m_toHabit = Peace;

    /// <summary>Whether they stand on their other leg, and how far their weight has gone there, from 0 to 1.</summary>
    bool m_shifted;
    float m_shift;

    /// <summary>For how long they still look aside, since when, and how far the face has followed the eyes.</summary>
    float m_lookFor, m_lookSince, m_turnX, m_turnY;

    /// <summary>Something has changed there.</summary>
    SceneObject? m_noticed;

    /// <summary>How long ago the last tap was, and how far it drove them back.</summary>
    float m_sinceTap = Forgets, m_away;

    /// <summary>Runs when the nose meets the glass.</summary>
    Action? m_knocked;

    Motion<Limb>? m_breathe, m_stance, m_speak, m_march;

    /// <summary>They move to the music: so high, and seconds for two beats.</summary>
    public (float High, float Seconds) Beat
    {
        get => m_beat;
        set
        {
            m_beat = value;
            foreach (var other in Followers) other.m_beat = value;
        }
    }

    (float High, float Seconds) m_beat;

    /// <summary>How many taps there were lately.</summary>
    public int Taps { get; private set; }

    void Calm()
    {
        (m_move, m_then, m_own, m_worn, Taps, m_away) = (null, null, null, default, 0, 0);
        Array.Clear(m_before);
        (m_toHabit, m_lookFor, m_shut) = (Peace, 0, 0);
        Speak(0, Syllable, null);
        (m_way, m_shownEyes) = ("you", "");
    }

    void Live(float step)
    {
        m_time += step;
        m_shift = Math.Clamp(m_shift + (m_shifted ? step : -step) / ShiftTime, 0, 1);
        if (Passed(ref m_toShift, step, 7, 13)) m_shifted = !m_shifted;
        if ((m_sinceTap += step) >= Forgets) Taps = 0;
        float away = Taps is > 5 and < 10 ? (Taps - 5) * OneStep : 0;
        m_away += Math.Clamp(away - m_away, -step * 0.2f, step * 0.2f);

        m_lookFor -= step;
        if (m_lookFor <= 0 && m_way != "you") m_way = "you";
        if (Passed(ref m_toLook, step, 5, 9) && m_move == null) LookAbout();
        // The eyes go first.
        bool turned = m_lookFor > 0 && m_lookSince + 0.06f < m_time;
        Follow(ref m_turnX, turned ? m_way switch { "left" => -5, "right" => 5, _ => 0 } : 0, step);
        Follow(ref m_turnY, turned ? m_way switch { "up" => 5, "down" => -4, _ => 0 } : 0, step);

        if (m_move != null || IsSpeaking || Beat.High > 0) m_toHabit = Math.Max(m_toHabit, Peace);
        else if ((m_toHabit -= step) <= 0)
        {
            m_toHabit = Habit;
            if (Book.Habits.GetValueOrDefault(m_who) is { } habit) Play(habit);
        }

        static void Follow(ref float value, float to, float step) => value += (to - value) * Math.Min(1, step * 14);
    }

    static bool Passed(ref float left, float step, float least, float most)
    {
        if ((left -= step) > 0) return false;
        left = Between(least, most);
        return true;
    }

    static float Between(float least, float most) => least + Random.Shared.NextSingle() * (most - least);

    void AddLife(Span<float> pose)
    {
        m_breathe ??= Book.Find("breathe");
        m_stance ??= Book.Find("shift");
        if (m_move == null || !Array.Exists(m_move.Tracks, static track => track.Joint == Limb.Chest))
            Add(m_breathe, pose, m_time);
        Add(m_stance, pose, m_shift * ShiftTime);
        if (IsSpeaking) Add(m_speak ??= Book.Find("speak"), pose, m_spoken);
        if (Beat.High > 0)
        {
            float y = pose[(int)Limb.Y];
            Add(m_march ??= Book.Find("beat"), pose, m_time % Beat.Seconds / Beat.Seconds);
            pose[(int)Limb.Y] = y + (pose[(int)Limb.Y] - y) * Beat.High;
        }
        pose[(int)Limb.FaceX] += m_turnX;
        pose[(int)Limb.FaceY] += m_turnY;
        pose[(int)Limb.Size] -= m_away;
    }

    /// <summary>Looks somewhere for a while: "left", "right", "up", "down", "you".</summary>
    public void LookTo(string way, float seconds)
    {
        foreach (var other in Followers) other.LookTo(way, seconds);
        if (m_way != way || m_lookFor <= 0) m_lookSince = m_time;
        (m_way, m_lookFor) = (way, seconds);
    }

    /// <summary>Something has changed there: they will look at it when they look about next.</summary>
    public void Notice(SceneObject thing) => m_noticed = thing;

    void LookAbout()
    {
        if (m_noticed.Live() is { ActiveInScene: true } thing) LookAt(thing.ScenePlace, 1);
        else LookTo(s_asides[Random.Shared.Next(s_asides.Length)], 1);
        m_noticed = null;
    }

    /// <summary>From the neck.</summary>
    static readonly Vector3 s_nose = new(0, 45, 0);

    public Vector3 Nose => m_face.ToScenePoint(s_nose);

    /// <summary>Looks towards a point of the scene; whoever is pointed at looks back.</summary>
    public void LookAt(Vector3 point, float seconds)
    {
        var way = m_head.FromScene(point) - s_nose;
        LookTo(way.Length() < 170
            ? "you"
            : MathF.Abs(way.X) > 0.6f * MathF.Abs(way.Y) ? way.X < 0 ? "left" : "right"
            : way.Y > 0 ? "up"
            : "down", seconds);
    }

    /// <summary>A finger comes down.</summary>
    public void Touched()
    {
        if (m_move == null) Play("touch");
    }

    /// <summary>Each tap is answered in another way, until nobody has tapped for a while.</summary>
    /// <param name="side">-1 for a finger at the left.</param>
    /// <param name="knocked">Runs when the nose meets the glass.</param>
    public void Tapped(float side, Action? knocked = null)
    {
        (m_sinceTap, m_lookFor, m_toHabit) = (0, 0, Peace);
        Taps = Taps >= 10 ? 1 : Taps + 1;
        foreach (var other in Followers) (other.m_sinceTap, other.m_lookFor, other.Taps) = (0, 0, Taps);
        switch (Taps)
        {
            case 2: Play("tap-2", side: side < 0 ? 1 : -1); break;
            case 5:
                Play("tap-5");
                m_worn.Face = Book.Tickled.GetValueOrDefault(m_who);
                foreach (var other in Followers) other.m_worn.Face = m_worn.Face;
                break;
            case > 5 and < 10: Play("back"); break;
            case 10:
                Play("tap-10");
                m_knocked = knocked;
                break;
            default: Play("tap-1", strength: Taps switch { 3 => 0.6f, 4 => 0.3f, _ => 1 }); break;
        }
    }
}
