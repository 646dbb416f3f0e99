namespace Quorel.Features.Lesson;

/// <summary>
/// The rehearsal room. One of its walls hangs a little higher with each lamp of steam. At full steam the wall goes up,
/// and the room is at sea until the steam is out.
/// </summary>
public sealed class LessonRoom : Component
{
    /// <summary>The height at which the wall ends, from the lower edge of the room's pictures.</summary>
    public const float Floor = 230;
    const float Up = 720, Rising = 0.45f, Falling = 0.35f, Sagging = 40, SkyWay = 260, RollTime = 2.4f, Roll = 0.8f;

    /// <summary>The two ends of the window sill, at one of which the boot stands.</summary>
    const float Boot = -195, OtherBoot = -467;

    /// <summary>In upright windows the notebook covers the water, so the bay comes up with the wall.</summary>
    const float UprightBay = 200;

    /// <summary>How the wall hangs with so many lamps: units above the floor, and degrees askew.</summary>
    static readonly (float High, float Askew)[] s_hangs = [(0, 0), (4, 0), (10, 0), (18, 0.5f), (30, -1.6f)];

    [Authored] Scenery m_stage = null!;
    [Authored] SceneObject m_wall = null!, m_boards = null!, m_sky = null!, m_boot = null!;

    /// <summary>Lamplight below the wall, and steam from between the boards.</summary>
    [Authored] SceneObject m_glow = null!;
    [Authored] Particles m_seams = null!;

    /// <summary>
    /// The places for what passes the room at sea. One thing may still be in sight when the next comes.
    /// </summary>
    [Authored] LessonPasser[] m_passing = [];

    /// <summary>A second picture of the sky, at the right of the first one: the sky slides to the left.</summary>
    [Authored] Picture m_further = null!;

    float m_high, m_askew, m_shake, m_skyNow, m_skyGoal, m_time, m_since = Falling, m_from;
    int m_lamps, m_next;

    /// <summary>Whether the wall is up and the room at sea.</summary>
    public bool AtSea { get; private set; }

    public void Show(string place, Tag tagName)
    {
        m_stage.Show(place, tagName);
        m_further.Texture = AppResourceManager.Load<Texture>(Scenery.PathOf(place, "sky"), tagName);
        m_boot.Place = m_boot.Place with { X = Boot };
    }

    /// <summary>Hangs the wall as it is with so many lit lamps, from 0 to 5.</summary>
    public void Hang(int lamps)
    {
        m_lamps = Math.Min(lamps, s_hangs.Length - 1);
        if (m_lamps >= 3) m_seams.Play();
        else m_seams.Stop();
    }

    /// <summary>Shakes the wall, when a line was written into the notebook.</summary>
    public void Shake()
    {
        if (m_lamps >= 2 && !AtSea) m_shake = 0.25f;
    }

    /// <param name="atOnce">Whether the wall is up without a movement, because a lesson at sea goes on.</param>
    public void Leave(bool atOnce = false) => (AtSea, m_since, m_from) = (true, atOnce ? Rising : 0, m_high);

    /// <summary>Lets the wall come down again. The boot on the window sill has moved to the other end.</summary>
    public void ComeHome()
    {
        (AtSea, m_since, m_skyGoal) = (false, 0, 0);
        m_boot.Place = m_boot.Place with { X = m_boot.Place.X == Boot ? OtherBoot : Boot };
    }

    /// <summary>Lets something pass behind the actor.</summary>
    /// <param name="turn">The strong turn, from 1 to 5.</param>
    /// <param name="others">The pictures of the rest of the cast, who pass in a boat.</param>
    public void Pass(int turn, IEnumerable<Texture?> others)
    {
        m_skyGoal = turn switch { 1 => -SkyWay / 2, 2 or 3 => -SkyWay, 4 => -SkyWay / 2, _ => 0 };
        string thing = turn switch
        {
            1 => "Sea_Light",
            2 => "Sea_Boat",
            // Now and then the piano floats past instead of the seal.
            3 => Random.Shared.Next(6) == 0 ? "Sea_Piano" : "Sea_Pebblo",
            4 => "Sea_Kiosk",
            _ => "",
        };
        if (thing == "") return;
        // After the third strong turn the room has turned round, and everything passes the other way.
        m_passing[m_next].Pass(thing, turn > 3, turn == 2 ? others : []);
        m_next = (m_next + 1) % m_passing.Length;
    }

    protected override void Tick(float step)
    {
        m_time += step;
        m_since += step;
        var (high, askew) = AtSea ? (Up, 0) : s_hangs[m_lamps];
        if (AtSea) m_high = m_from + (Up - m_from) * Ease.In.At(Math.Min(1, m_since / Rising));
        else if (m_since - step < Falling) m_high = Up * (1 - Ease.In.At(Math.Min(1, m_since / Falling)));
        else m_high += Math.Clamp(high - m_high, -Sagging * step, Sagging * step);
        m_askew += Math.Clamp(askew - m_askew, -step * 4, step * 4);
        m_shake = Math.Max(0, m_shake - step);
        float wind = m_high > 0 && !AtSea ? MathF.Sin(m_time * 2.1f) * Math.Min(m_high, 30) * 0.06f : 0;
        m_wall.Place = new(MathF.Sin(m_time * 70) * m_shake * 16, m_high + wind, 0);
        m_wall.TurnDegrees = new(0, 0, m_askew + wind * 0.1f);

        m_boards.TurnDegrees = new(0, 0, AtSea ? MathF.Sin(m_time * MathF.Tau / RollTime) * Roll : 0);
        m_glow.Active = !AtSea && m_lamps >= 2;
        m_skyNow += Math.Clamp(m_skyGoal - m_skyNow, -step * SkyWay / 4, step * SkyWay / 4);
        m_sky.Place = new(m_skyNow, WindowFit.IsUpright ? UprightBay * m_high / Up : 0, 0);
    }
}
