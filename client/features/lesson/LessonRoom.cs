namespace Quorel.Features.Lesson;

/// <summary>
/// The rehearsal room. One of its walls hangs a little higher with each lit lamp of the steam gauge. At full steam the
/// wall goes up, and the room is at sea until the steam is out.
/// </summary>
public sealed class LessonRoom : Component
{
    /// <summary>The height at which the wall ends, from the lower edge of the room's pictures.</summary>
    public const float Floor = 230;

    /// <summary>How high above the floor the wall hangs at sea, out of sight.</summary>
    const float RaisedWallHeight = 720;

    /// <summary>The seconds in which the wall goes up, and in which it comes down.</summary>
    const float RiseDuration = 0.45f, FallDuration = 0.35f;

    /// <summary>How fast the wall moves when another lamp is lit: in units a second, and in degrees a second.</summary>
    const float WallSpeed = 40, WallTurnSpeed = 4;

    /// <summary>How the hanging wall sways up and down: a higher wall sways further, up to a limit.</summary>
    const float SwaySpeed = 2.1f, SwayPerHeight = 0.06f, MaxSwayingHeight = 30;

    /// <summary>The degrees by which the wall tilts for each unit that it sways up.</summary>
    const float TiltPerSway = 0.1f;

    const float ShakeDuration = 0.25f;

    /// <summary>How the wall shakes to both sides. The width shrinks with the time that is left.</summary>
    const float ShakeSpeed = 70, ShakeWidthPerSecond = 16;

    /// <summary>How far the sky slides to the left at sea, and the seconds that it takes at least.</summary>
    const float SkyDistance = 260, SkyDuration = 4;

    /// <summary>How the room rolls at sea: the seconds in which it rolls to both sides, and the degrees.</summary>
    const float RollPeriod = 2.4f, RollDegrees = 0.8f;

    /// <summary>The two ends of the window sill, at one of which the boot stands.</summary>
    const float RightEndOfSill = -195, LeftEndOfSill = -467;

    /// <summary>In upright windows the notebook covers the water, so the bay comes up with the wall.</summary>
    const float BayRiseInUprightWindows = 200;

    /// <summary>
    /// How the wall hangs for each number of lit lamps, from 0: units above the floor, and degrees askew.
    /// </summary>
    static readonly (float Height, float Degrees)[] s_wallPositionsByLamps =
        [(0, 0), (4, 0), (10, 0), (18, 0.5f), (30, -1.6f)];
    /// <summary>
    /// The number of lit lamps from which on the wall shakes and light shines below the wall, and from which on steam
    /// comes from between the boards.
    /// </summary>
    const int LampsForShaking = 2, LampsForSteam = 3;

    [Authored] Scenery m_stage = null!;
    [Authored] SceneObject m_wall = null!, m_boards = null!, m_sky = null!;

    /// <summary>A boot on the window sill, which changes its place while the room is at sea.</summary>
    [Authored] SceneObject m_boot = null!;

    /// <summary>Lamplight below the wall, and steam from between the boards.</summary>
    [Authored] SceneObject m_glow = null!;
    [Authored] Particles m_steamBetweenBoards = null!;

    /// <summary>
    /// The places for what passes the room at sea. One thing may still be in sight when the next comes.
    /// </summary>
    [Authored] LessonPasser[] m_passing = [];

    /// <summary>A second picture of the sky, at the right of the first one: the sky slides to the left.</summary>
    [Authored] Picture m_further = null!;

    float m_time, m_skyX, m_skyTargetX;

    /// <summary>How the wall hangs now, and how high it hung when it last began to go up.</summary>
    float m_wallHeight, m_wallDegrees, m_heightBeforeRise;

    /// <summary>The seconds since the wall last began to go up to sea, or to come down again.</summary>
    float m_wallMoveTime = FallDuration;

    /// <summary>The seconds for which the wall still shakes.</summary>
    float m_shakeTimeLeft;
    int m_litLampCount, m_nextFloatIndex;

    /// <summary>Whether steam is full, so that the wall is up and the sea is seen behind it.</summary>
    public bool IsSeaShown { get; private set; }

    public void Show(string place, Tag tagName)
    {
        m_stage.Show(place, tagName);
        m_further.Texture = AppResourceManager.Load<Texture>(Scenery.PathOf(place, "sky"), tagName);
        m_boot.Position = m_boot.Position with { X = RightEndOfSill };
    }

    /// <summary>Hangs the wall higher the more lamps of the steam gauge are lit, from 0 to 5.</summary>
    public void RaiseWall(int litLampCount)
    {
        m_litLampCount = Math.Min(litLampCount, s_wallPositionsByLamps.Length - 1);
        if (m_litLampCount >= LampsForSteam) m_steamBetweenBoards.Play();
        else m_steamBetweenBoards.Stop();
    }

    /// <summary>Shakes the wall, when a line was written into the notebook.</summary>
    public void Shake()
    {
        if (m_litLampCount >= LampsForShaking && !IsSeaShown) m_shakeTimeLeft = ShakeDuration;
    }

    /// <param name="atOnce">Whether the wall is up without a movement, because a lesson at sea goes on.</param>
    public void ShowSea(bool atOnce = false)
    {
        IsSeaShown = true;
        m_wallMoveTime = atOnce ? RiseDuration : 0;
        m_heightBeforeRise = m_wallHeight;
    }

    /// <summary>Lets the wall come down again. The boot on the window sill has moved to the other end.</summary>
    public void HideSea()
    {
        IsSeaShown = false;
        m_wallMoveTime = 0;
        m_skyTargetX = 0;
        float otherEndOfSill = m_boot.Position.X == RightEndOfSill ? LeftEndOfSill : RightEndOfSill;
        m_boot.Position = m_boot.Position with { X = otherEndOfSill };
    }

    /// <summary>Lets something pass behind the actor.</summary>
    /// <param name="turn">The turn at full steam, from 1 to 5.</param>
    /// <param name="castPictures">The pictures of the rest of the cast, who pass in a boat.</param>
    public void LetFloatPast(int turn, IEnumerable<Texture?> castPictures)
    {
        // The sky slides away during the first turns at sea, and back during the last ones.
        m_skyTargetX = turn switch { 1 => -SkyDistance / 2, 2 or 3 => -SkyDistance, 4 => -SkyDistance / 2, _ => 0 };
        string spriteName = turn switch
        {
            1 => "Sea_Light", // the lighthouse
            2 => "Sea_Boat",
            // Now and then the piano floats past instead of the seal.
            3 => Random.Shared.Next(6) == 0 ? "Sea_Piano" : "Sea_Pebblo",
            4 => "Sea_Kiosk",
            _ => "",
        };
        if (spriteName == "") return;
        // After the third turn at sea the room has turned round, and everything passes the other way.
        bool isMovingRight = turn > 3;
        bool isBoat = spriteName == "Sea_Boat";
        m_passing[m_nextFloatIndex].FloatPastWindow(spriteName, isMovingRight, isBoat ? castPictures : []);
        m_nextFloatIndex = (m_nextFloatIndex + 1) % m_passing.Length;
    }

    protected override void Tick(float step)
    {
        m_time += step;
        m_wallMoveTime += step;
        var (targetHeight, targetDegrees) = IsSeaShown ? (RaisedWallHeight, 0) : s_wallPositionsByLamps[m_litLampCount];
        bool isWallFalling = !IsSeaShown && m_wallMoveTime - step < FallDuration;
        if (IsSeaShown)
        {
            float riseProgress = Ease.In.At(Math.Min(1, m_wallMoveTime / RiseDuration));
            m_wallHeight = m_heightBeforeRise + (RaisedWallHeight - m_heightBeforeRise) * riseProgress;
        }
        else if (isWallFalling)
        {
            float fallProgress = Ease.In.At(Math.Min(1, m_wallMoveTime / FallDuration));
            m_wallHeight = RaisedWallHeight * (1 - fallProgress);
        }
        else m_wallHeight += Math.Clamp(targetHeight - m_wallHeight, -WallSpeed * step, WallSpeed * step);
        float maxWallTurn = step * WallTurnSpeed;
        m_wallDegrees += Math.Clamp(targetDegrees - m_wallDegrees, -maxWallTurn, maxWallTurn);
        m_shakeTimeLeft = Math.Max(0, m_shakeTimeLeft - step);
        bool isWallSwaying = m_wallHeight > 0 && !IsSeaShown;
        float maxSway = Math.Min(m_wallHeight, MaxSwayingHeight) * SwayPerHeight;
        float wallSway = isWallSwaying ? MathF.Sin(m_time * SwaySpeed) * maxSway : 0;
        float shakeOffset = MathF.Sin(m_time * ShakeSpeed) * m_shakeTimeLeft * ShakeWidthPerSecond;
        m_wall.Position = new(shakeOffset, m_wallHeight + wallSway, 0);
        m_wall.RotationDegrees = new(0, 0, m_wallDegrees + wallSway * TiltPerSway);

        float rollDegrees = IsSeaShown ? MathF.Sin(m_time * MathF.Tau / RollPeriod) * RollDegrees : 0;
        m_boards.RotationDegrees = new(0, 0, rollDegrees); // the floor
        m_glow.Active = !IsSeaShown && m_litLampCount >= LampsForShaking;
        float maxSkyStep = step * SkyDistance / SkyDuration;
        m_skyX += Math.Clamp(m_skyTargetX - m_skyX, -maxSkyStep, maxSkyStep);
        float skyHeight = WindowFit.IsUpright ? BayRiseInUprightWindows * m_wallHeight / RaisedWallHeight : 0;
        m_sky.Position = new(m_skyX, skyHeight, 0);
    }
}
