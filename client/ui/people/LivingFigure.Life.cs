namespace Quorel.Ui.People;

// What a figure does by itself, and how it answers to fingers.
public sealed partial class LivingFigure
{
    /// <summary>
    /// The seconds in which a figure shifts its weight, until it does its habit for the first time and again, and after
    /// which taps are forgotten.
    /// </summary>
    const float ShiftTime = 0.9f, Peace = 15, Habit = 30, Forgets = 8;

    /// <summary>How much smaller a figure is for each step that it has gone back.</summary>
    const float OneStep = 0.03f;

    /// <summary>The second of a move at which the figure's nose meets the screen.</summary>
    const float Glass = 0.72f;

    static readonly string[] s_asides = ["left", "right", "up", "down"];

    /// <summary>Seconds since the figure appeared.</summary>
    float m_time;

    /// <summary>
    /// Seconds until the figure shifts its weight, looks about, and does its habit. The first two are random, so that
    /// several figures on one page don't move together.
    /// </summary>
    float m_toShift = Between(5, 9), m_toLook = Between(3, 6), m_toHabit = Peace;

    /// <summary>
    /// Whether the figure stands on its other leg, and how far its weight has gone there, from 0 to 1.
    /// </summary>
    bool m_shifted;
    float m_shift;

    /// <summary>
    /// The seconds for which the figure still looks aside, the time when that began, and how far the face has followed
    /// the eyes.
    /// </summary>
    float m_lookFor, m_lookSince, m_turnX, m_turnY;

    /// <summary>A thing that has changed, at which the figure will look next; null without one.</summary>
    SceneObject? m_noticed;

    /// <summary>The seconds since the last tap, and how far taps have driven the figure back.</summary>
    float m_sinceTap = Forgets, m_away;

    /// <summary>Called when the figure's nose meets the screen.</summary>
    Action? m_knocked;

    Motion<Limb>? m_breathe, m_stance, m_speak, m_march;

    /// <summary>
    /// How the figure moves to music: how high, and the seconds for two beats. A height of 0 is for no music.
    /// </summary>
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

    /// <summary>The number of taps in a row, up to 10; 0 after a while without taps.</summary>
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
        // The eyes move first, and the face follows.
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

    /// <summary>Lets the figure look "left", "right", "up", "down" or at "you" for some seconds.</summary>
    public void LookTo(string way, float seconds)
    {
        foreach (var other in Followers) other.LookTo(way, seconds);
        if (m_way != way || m_lookFor <= 0) m_lookSince = m_time;
        (m_way, m_lookFor) = (way, seconds);
    }

    /// <summary>Tells the figure that a thing has changed. The figure looks there when it looks about next.</summary>
    public void Notice(SceneObject thing) => m_noticed = thing;

    void LookAbout()
    {
        if (m_noticed.Live() is { ActiveInScene: true } thing) LookAt(thing.ScenePlace, 1);
        else LookTo(s_asides[Random.Shared.Next(s_asides.Length)], 1);
        m_noticed = null;
    }

    /// <summary>Where the nose is, from the neck.</summary>
    static readonly Vector3 s_nose = new(0, 45, 0);

    public Vector3 Nose => m_face.ToScenePoint(s_nose);

    /// <summary>
    /// Lets the figure look towards a point of the scene, or at the player when the point is near its nose.
    /// </summary>
    public void LookAt(Vector3 point, float seconds)
    {
        var way = m_head.FromScene(point) - s_nose;
        LookTo(way.Length() < 170
            ? "you"
            : MathF.Abs(way.X) > 0.6f * MathF.Abs(way.Y) ? way.X < 0 ? "left" : "right"
            : way.Y > 0 ? "up"
            : "down", seconds);
    }

    /// <summary>Plays the answer to a finger that comes down on the figure.</summary>
    public void Touched()
    {
        if (m_move == null) Play("touch");
    }

    /// <summary>Plays the answer to a tap. Each tap in a row has another answer.</summary>
    /// <param name="side">-1 for a finger at the left.</param>
    /// <param name="knocked">Called when the figure's nose meets the screen.</param>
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
