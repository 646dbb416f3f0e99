namespace Quorel.Features.Work;

/// <summary>
/// A row of buttons with which the player jumps to a place at once. The button of the place on top of the town is lit,
/// and a clock lies on the buttons of places that rest.
/// </summary>
public sealed class ArbeitMainJumpBtn : CommonAnimatorObject
{
    [Authored]
    public sealed class Jump
    {
        public CommonButton m_btnJump = null!;
        public Sprite m_base = null!, m_icon = null!;
        public SceneObject m_rest = null!;
    }

    [Authored] Jump[] m_jump = [];
    [Authored] Sprite m_board = null!;

    const int ButtonDistance = 80;

    /// <summary>By how much the board is wider than all buttons together.</summary>
    const int BoardMargin = 24;

    static ArbeitDataSpot Spots => ArbeitDataManager.Instance!.Spot;

    /// <summary>Shows the buttons of the open places only.</summary>
    public void SetActives()
    {
        int openCount = Spots.OpenCnt();
        int openIndex = 0;
        m_board.Width = openCount * ButtonDistance + BoardMargin;
        for (int i = 0; i < m_jump.Length; i++)
        {
            var jump = m_jump[i].m_btnJump.Object.Parent!;
            jump.Active = Spots.GetSpotDataForIdx(i) is { openFlg: true };
            if (!jump.Active) continue;
            jump.Position = jump.Position with { X = (openIndex - (openCount - 1) / 2f) * ButtonDistance };
            openIndex++;
        }
    }

    public void Regist(Action<int> onJump)
    {
        for (int i = 0; i < m_jump.Length; i++)
            if (Spots.GetSpotDataForIdx(i) is { } spot) m_jump[i].m_btnJump.SetDelegate(_ => onJump(spot.spotId));
    }

    public void UnlightAll() => LightButtonOf(spotId: 0);

    /// <param name="spotId">The place that is on top of the town, or 0 while the town stands between two
    /// places.</param>
    [ForPatches] public void Control(int spotId) => LightButtonOf(spotId);

    public void LightButtonOf(int spotId)
    {
        for (int i = 0; i < m_jump.Length; i++)
        {
            if (Spots.GetSpotDataForIdx(i) is not { } spot) continue;
            bool isCurrent = spot.spotId == spotId;
            m_jump[i].m_base.Name = isCurrent ? "BtnRound_Lamp" : "BtnRound_Paper";
            m_jump[i].m_btnJump.EnableCollider(!isCurrent);
        }
    }

    /// <summary>Updates the clocks on the buttons, which go as soon as a place has rested.</summary>
    public void UpdateClocks()
    {
        for (int i = 0; i < m_jump.Length; i++)
        {
            if (Spots.GetSpotDataForIdx(i) is not { } spot) continue;
            m_jump[i].m_icon.Alpha = spot.IsReady ? 1 : 0.45f;
            m_jump[i].m_rest.Active = !spot.IsReady;
        }
    }
}
