namespace Quorel.Features.Work;

/// <summary>A place on the town's rim, with its passers-by and a mark that calls.</summary>
public sealed class ArbeitMapAreaMain : Component
{
    [Authored, Plays("Mob_In", "Mob_Out", "Mob_On", "Mob_Off")] Animator m_mob = null!;
    [Authored, Plays("In", "Out", "On", "Off")] Animator m_mark = null!;

    /// <param name="state">"In", "Out", "On" or "Off".</param>
    public void Mob(string state) => m_mob.Play("Mob_" + state, 0);
    public void Mark(string state) => m_mark.Play(state, 0);
}
