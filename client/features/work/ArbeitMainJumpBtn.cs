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

    static ArbeitDataSpot Spots => ArbeitDataManager.Instance!.Spot;

    /// <summary>Only open places have one.</summary>
    public void SetActives()
    {
        for (int i = 0; i < m_jump.Length; i++) m_jump[i].m_btnJump.Object.Active = Spots.GetSpotDataForIdx(i) is { openFlg: true };
    }

    public void Regist(Action<int> btnResult)
    {
        for (int i = 0; i < m_jump.Length; i++)
            if (Spots.GetSpotDataForIdx(i) is { } spot) m_jump[i].m_btnJump.SetDelegate(_ => btnResult(spot.spotId));
    }

    /// <param name="spotId">On top now; 0 while the town stands between two.</param>
    public void Control(int spotId)
    {
        for (int i = 0; i < m_jump.Length; i++)
        {
            if (Spots.GetSpotDataForIdx(i) is not { } spot) continue;
            bool ready = Spots.IsEnable(spot.spotId), here = spot.spotId == spotId;
            m_jump[i].m_base.Name = here ? "BtnRound_Lamp" : "BtnRound_Paper";
            m_jump[i].m_btnJump.EnableCollider(!here);
            m_jump[i].m_icon.Alpha = ready ? 1 : 0.45f;
            m_jump[i].m_rest.Active = !ready;
        }
    }
}
