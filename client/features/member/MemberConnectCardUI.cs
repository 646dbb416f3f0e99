namespace Quorel.Features.Member;

/// <summary>The button that leads back from the enlarged line-up. It can be hidden.</summary>
public sealed class MemberConnectCardUI : Component
{
    [Authored, Plays("In", "Out")] Animator m_ctrlUi = null!;
    [Authored] TouchArea m_btnBack = null!;
    bool m_activeFlag, m_isMoving;

    protected override void Made() => AppClickSoundEventClose.Get(m_btnBack.Object).Click += _ => Leave();

    public void Toggle()
    {
        if (m_isMoving) return;
        m_isMoving = true;
        AppUICollider.BlockTouches();
        m_btnBack.Enabled = m_activeFlag = !m_activeFlag;
        m_ctrlUi.Restart(m_activeFlag ? "In" : "Out", () =>
        {
            m_isMoving = false;
            AppUICollider.UnblockTouches();
        });
    }

    /// <summary>Leads back, when the player has pressed the device's back key.</summary>
    public void Back()
    {
        AppBasicCueSheet.ClosePlay();
        Leave();
    }

    void Leave()
    {
        if (m_isMoving) return;
        AppUICollider.BlockTouches();
        AppSceneMember.JumpUnitFavoriteScreen();
    }
}
