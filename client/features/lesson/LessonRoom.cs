namespace Quorel.Features.Lesson;

/// <summary>
/// The rehearsal room. One wall is loose: with each lamp of steam it hangs a little higher, and at full steam it goes up. Behind it is the sea, and
/// the room has left. When the steam is out it is home again.
/// </summary>
public sealed class LessonRoom : Component
{
    /// <summary>Units from the lower edge of the sheets up to where the wall ends, and pixels for each.</summary>
    const float Floor = 230, Scale = 1.25f, LowerEdge = -360;
    const float Up = 720, Rising = 0.45f, Falling = 0.35f, Passing = 3.5f, FromSide = 1150, SkyWay = 260, RollTime = 2.4f, Roll = 0.8f;

    /// <summary>How the wall hangs with so many lamps: units above the floor, and degrees askew.</summary>
    static readonly (float High, float Askew)[] s_hangs = [(0, 0), (4, 0), (10, 0), (18, 0.5f), (30, -1.6f)];

    [Authored] Scenery m_stage = null!;
    [Authored] SceneObject m_wall = null!, m_boards = null!, m_sky = null!, m_passing = null!, m_crew = null!, m_glow = null!;
    [Authored] public Picture[] m_wallSheet = [];
    [Authored] Picture[] m_mate = [];
    [Authored] Sprite m_thing = null!;

    float m_high, m_askew, m_shake, m_passed = Passing, m_skyNow, m_skyGoal, m_way = -1, m_time;
    int m_lamps;

    /// <summary>The wall is up.</summary>
    public bool AtSea { get; private set; }

    public void Show(string place, string tagName)
    {
        m_stage.Show(place, tagName);
        // What hangs below the floor isn't hauled up with the wall.
        foreach (var sheet in m_wallSheet)
        {
            if (sheet.Texture is not { } texture) continue;
            float cut = Floor * Scale;
            sheet.Part = new(texture, new(0, cut, texture.Width, texture.Height - cut), new(0.5f));
            sheet.Height = texture.Height / Scale - Floor;
            sheet.Object.Place = new(0, LowerEdge + Floor + sheet.Height / 2, 0);
        }
    }

    /// <summary>So many lamps are lit, from 0 to 5.</summary>
    public void Hang(int lamps) => m_lamps = Math.Min(lamps, s_hangs.Length - 1);

    /// <summary>Something heavy was written.</summary>
    public void Shake()
    {
        if (m_lamps >= 2 && !AtSea) m_shake = 0.25f;
    }

    /// <param name="atOnce">The lesson goes on out there.</param>
    public void Leave(bool atOnce = false)
    {
        AtSea = true;
        if (atOnce) m_high = Up;
    }

    public void ComeHome()
    {
        (AtSea, m_lamps, m_skyGoal) = (false, 0, 0);
        m_passed = Passing;
    }

    /// <summary>Something goes by behind whoever is on.</summary>
    /// <param name="turn">Which of the five strong turns.</param>
    /// <param name="others">The rest of the cast: they're in the same boat.</param>
    public void Pass(int turn, IEnumerable<Texture?> others)
    {
        m_thing.Name = turn switch { 1 => "Sea_Light", 2 => "Sea_Boat", 3 => Random.Shared.Next(6) == 0 ? "Sea_Piano" : "Sea_Pebblo", 4 => "Sea_Kiosk", _ =>
            "" };
        m_thing.Fit();
        m_thing.Object.Place = new(0, m_thing.Height / 2, 0);
        m_crew.Active = turn == 2;
        var mates = others.GetEnumerator();
        foreach (var mate in m_mate)
            if (turn == 2 && mates.MoveNext() && mates.Current is { } picture)
            {
                // Down to the waist: the boat has the rest.
                mate.Part = new(picture, new(0, picture.Height * 0.3f, picture.Width, picture.Height * 0.7f), new(0.5f));
                mate.Object.Active = true;
            }
            else mate.Object.Active = false;
        // Half-way the room goes about, and everything passes the other way.
        m_way = turn < 3 ? -1 : 1;
        m_skyGoal = turn switch { 1 => -SkyWay / 2, 2 or 3 => -SkyWay, 4 => -SkyWay / 2, _ => 0 };
        m_passed = m_thing.Name == "" ? Passing : 0;
    }

    protected override void Tick(float step)
    {
        m_time += step;
        var (high, askew) = AtSea ? (Up, 0) : s_hangs[m_lamps];
        float speed = AtSea ? Up / Rising : m_high > 60 ? Up / Falling : 40;
        m_high += Math.Clamp(high - m_high, -speed * step, speed * step);
        m_askew += Math.Clamp(askew - m_askew, -step * 4, step * 4);
        m_shake = Math.Max(0, m_shake - step);
        float wind = m_high > 0 && !AtSea ? MathF.Sin(m_time * 2.1f) * m_high * 0.06f : 0;
        m_wall.Place = new(MathF.Sin(m_time * 70) * m_shake * 16, m_high + wind, 0);
        m_wall.TurnDegrees = new(0, 0, m_askew + wind * 0.1f);

        float roll = AtSea ? MathF.Sin(m_time * MathF.Tau / RollTime) * Roll : 0;
        m_boards.TurnDegrees = new(0, 0, roll);
        m_glow.Active = AtSea || m_lamps >= 2;
        m_skyNow += Math.Clamp(m_skyGoal - m_skyNow, -step * SkyWay / 4, step * SkyWay / 4);
        m_sky.Place = new(m_skyNow, 0, 0);

        m_passing.Active = m_passed < Passing;
        if (!m_passing.Active) return;
        m_passed += step;
        float part = m_passed / Passing;
        m_passing.Place = new(m_way * (part * 2 - 1) * FromSide, LowerEdge + Floor + 8 + MathF.Sin(m_time * 2) * 5, 0);
    }
}
