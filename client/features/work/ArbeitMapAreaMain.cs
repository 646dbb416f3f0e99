namespace Quorel.Features.Work;

/// <summary>A place on the town's rim, with passers-by and a mark for places where there is work.</summary>
public sealed class ArbeitMapAreaMain : Component
{
    [Authored, Plays("Mob_In", "Mob_Out", "Mob_On", "Mob_Off")] Animator m_mob = null!;
    [Authored, Plays("In", "Out", "On", "Off")] Animator m_mark = null!;
    [Authored] Label m_closed = null!;
    bool? m_calls;

    /// <param name="state">"In", "Out", "On" or "Off".</param>
    public void Mob(string state) => m_mob.Play("Mob_" + state, 0);

    /// <summary>Closes the place for players below this rank.</summary>
    public void Close(int rank) => m_closed.Text = Arm_Closed.Text(rank);

    /// <summary>Shows that a closed place is closed, but only while the place is on top of the town.</summary>
    public void Stand(bool inFront) => m_closed.Object.Parent!.Active = inFront && m_closed.Text != "";

    /// <summary>Shows whether the player can work here now. The first call has no animation.</summary>
    public void Mark(bool calls)
    {
        if (m_calls == calls) return;
        var mark = AnimatorHelper.Get(m_mark);
        mark.Stop();
        if (m_calls == null) mark.Play(calls ? "On" : "Off");
        else if (calls) mark.Play("In", static thing => thing.Get<AnimatorHelper>()!.Play("On"));
        else mark.Play("Out");
        m_calls = calls;
    }
}
