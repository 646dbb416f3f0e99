namespace Quorel.Features.Work;

/// <summary>A place on the town's rim, with passers-by and a mark for places where there is work.</summary>
public sealed class ArbeitMapAreaMain : Component
{
    [Authored, Plays("Mob_In", "Mob_Out", "Mob_On", "Mob_Off")] Animator m_mob = null!;
    [Authored, Plays("In", "Out", "On", "Off")] Animator m_mark = null!;
    [Authored] Label m_closed = null!;
    bool? m_isMarked;

    /// <param name="state">"In", "Out", "On" or "Off".</param>
    public void Mob(string state) => m_mob.Play("Mob_" + state, startProgress: 0);

    /// <summary>Closes the place for players below this rank.</summary>
    public void CloseBelowRank(int rank) => m_closed.Text = Arm_Closed.Text(rank);

    /// <summary>Shows that a closed place is closed, but only while the place is on top of the town.</summary>
    public void UpdateClosedSign(bool isInFront) => m_closed.Object.Parent!.Active = isInFront && m_closed.Text != "";

    /// <summary>Shows whether the player can work here now. The first call has no animation.</summary>
    public void Mark(bool isReady)
    {
        if (m_isMarked == isReady) return;
        var mark = AnimatorHelper.Get(m_mark);
        mark.Stop();
        bool isFirstCall = m_isMarked == null;
        if (isFirstCall) mark.Play(isReady ? "On" : "Off");
        else if (isReady) mark.Play("In", static mark => mark.Get<AnimatorHelper>()!.Play("On"));
        else mark.Play("Out");
        m_isMarked = isReady;
    }
}
