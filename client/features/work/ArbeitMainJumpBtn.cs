namespace Quorel.Features.Work;

/// <summary>All places in a row: a tap goes there at once. The lit one is on top of the town, and a clock lies on those that rest.</summary>
public sealed class ArbeitMainJumpBtn : CommonAnimatorObject
{
    [Authored] public sealed class Jump
    {
        public CommonButton m_btnJump = null!;
        public Sprite m_base = null!, m_icon = null!;
        public SceneObject m_rest = null!;
    }

    [Authored] Jump[] m_jump = [];

    IReadOnlyList<ArbeitDataSpot.SpotData> m_spots = [];

    public void Regist(IReadOnlyList<ArbeitDataSpot.SpotData> spots, Action<int> jump)
    {
        m_spots = spots;
        for (int i = 0; i < m_jump.Length; i++)
        {
            m_jump[i].m_btnJump.Object.Active = i < spots.Count && spots[i].IsOpen;
            if (i >= spots.Count) continue;
            int spot = spots[i].SpotId;
            m_jump[i].m_btnJump.SetDelegate(_ => jump(spot));
        }
    }

    /// <param name="spotId">On top now; 0 while the town stands between two.</param>
    public void Control(int spotId)
    {
        for (int i = 0; i < m_jump.Length && i < m_spots.Count; i++)
        {
            bool ready = m_spots[i].IsReady, here = m_spots[i].SpotId == spotId;
            m_jump[i].m_base.Name = here ? "BtnRound_Lamp" : "BtnRound_Paper";
            m_jump[i].m_btnJump.EnableCollider(!here);
            m_jump[i].m_icon.Alpha = ready ? 1 : 0.45f;
            m_jump[i].m_rest.Active = !ready;
        }
    }
}
