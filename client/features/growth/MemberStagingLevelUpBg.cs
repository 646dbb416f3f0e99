namespace Quorel.Features.Growth;

/// <summary>The quay, which passes while somebody walks, the lamps above it and the boats on the water.</summary>
public sealed class MemberStagingLevelUpBg : Component
{
    public const string RoadOn = "Road_On", RoadStart = "Road_Start", RoadLoop = "Road_Loop", RoadStop = "Road_Stop";
    public const string BgOn = "Bg_On", On = "On", LampsOff = "Off", LampsIn = "In";

    /// <summary>One stone of the wall, and how far the longest walk goes.</summary>
    public const float Stone = 160, LongestWalk = 12 * Stone;

    /// <summary>In that time the scenery has only so much room to slide.</summary>
    const float Room = 130;

    [Authored, Plays(RoadOn, RoadStart, RoadLoop, RoadStop)] Animator m_ctrlRoad = null!;
    [Authored, Plays(BgOn, "Bg_Loop_01", "Bg_Loop_02", "Bg_Loop_03", "Bg_Loop_04", On)] Animator m_ctrlBg = null!;
    [Authored, Plays(LampsOff, LampsIn)] Animator m_ctrlLamps = null!;
    [Authored] Scenery m_place = null!;

    /// <summary>One for each group of cards.</summary>
    [Authored] SceneObject[] m_boat = [];
    float m_road;

    public Animator ctrlRoad => m_ctrlRoad;
    public Animator ctrlBg => m_ctrlBg;
    public Animator ctrlLamps => m_ctrlLamps;

    public int Boats
    {
        set
        {
            for (int i = 0; i < m_boat.Length; i++) m_boat[i].Active = i < value;
        }
    }

    protected override void Made() => m_place.Passed = -Room / 2;

    protected override void AfterTick(float step)
    {
        // Each stone passes from 0 to its length, and then it's the next one's turn.
        float road = -m_ctrlRoad.Object.Place.X, passed = (road - m_road + Stone) % Stone;
        m_road = road;
        m_place.Passed += passed / LongestWalk * Room;
        m_ctrlLamps.Object.Place = new(-m_place.Passed, 0, 0);
    }
}
