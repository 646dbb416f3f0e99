namespace Quorel.Features.Growth;

/// <summary>
/// The background of the level-up animation: the quay, which passes while the actor walks, the lamps above it and the
/// boats on the water.
/// </summary>
public sealed class MemberStagingLevelUpBg : Component
{
    public const string RoadOn = "Road_On", RoadStart = "Road_Start", RoadLoop = "Road_Loop", RoadStop = "Road_Stop";
    public const string BgOn = "Bg_On", On = "On", LampsOff = "Off", LampsIn = "In";

    /// <summary>The width of a stone in the quay's wall, in units of the interface.</summary>
    public const float StoneWidth = 160;

    /// <summary>How far the actor walks along the quay when the most cards are used up.</summary>
    public const float LongestWalk = 12 * StoneWidth;

    /// <summary>How far the scenery slides to the left during the longest walk.</summary>
    const float MaxSlide = 130;

    [Authored, Plays(RoadOn, RoadStart, RoadLoop, RoadStop)] Animator m_ctrlRoad = null!;
    [Authored, Plays(BgOn, "Bg_Loop_01", "Bg_Loop_02", "Bg_Loop_03", "Bg_Loop_04", On)] Animator m_ctrlBg = null!;
    [Authored, Plays(LampsOff, LampsIn)] Animator m_ctrlLamps = null!;
    [Authored] Scenery m_place = null!;

    /// <summary>The paper boats into which used-up cards fold: one for each group of five cards.</summary>
    [Authored] SceneObject[] m_boat = [];
    float m_lastRoadPosition;

    public Animator ctrlRoad => m_ctrlRoad;
    public Animator ctrlBg => m_ctrlBg;
    public Animator ctrlLamps => m_ctrlLamps;

    public int BoatCount
    {
        set
        {
            for (int i = 0; i < m_boat.Length; i++) m_boat[i].Active = i < value;
        }
    }

    protected override void Made() => m_place.PassedDistance = -MaxSlide / 2;

    protected override void AfterTick(float step)
    {
        // A looped clip moves the road by the length of one stone, and then puts it back to 0.
        float roadPosition = -m_ctrlRoad.Object.Position.X;
        float walkedDistance = (roadPosition - m_lastRoadPosition + StoneWidth) % StoneWidth;
        m_lastRoadPosition = roadPosition;
        float shareOfLongestWalk = walkedDistance / LongestWalk;
        m_place.PassedDistance += shareOfLongestWalk * MaxSlide;
        // The lamps slide with the scenery.
        m_ctrlLamps.Object.Position = new(-m_place.PassedDistance, 0, 0);
    }
}
