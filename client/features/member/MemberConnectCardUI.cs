namespace Quorel.Features.Member;

/// <summary>The button that leads back from the enlarged line-up. It can be hidden.</summary>
public sealed class MemberConnectCardUI : Component
{
    [Authored, Plays("In", "Out")] Animator m_ctrlUi = null!;
    [Authored] TouchArea m_btnBack = null!;
    bool m_activeFlag, m_isMoving;
    bool AreButtonsShown { get => m_activeFlag; set => m_activeFlag = value; }

    protected override void Made() => AppClickSoundEventClose.Get(m_btnBack.Object).Click += _ => Leave();

    public void Toggle()
    {
        if (m_isMoving) return;
        m_isMoving = true;
        AppUICollider.BlockTouches();
        AreButtonsShown = !AreButtonsShown;
        m_btnBack.Enabled = AreButtonsShown;
        m_ctrlUi.Restart(AreButtonsShown ? "In" : "Out", () =>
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
