namespace Quorel.Features.Work;

/// <summary>A place on the town's rim, with its passers-by and a mark that calls.</summary>
public sealed class ArbeitMapAreaMain : Component
{
    [Authored, Plays("Mob_In", "Mob_Out", "Mob_On", "Mob_Off")] Animator m_mob = null!;
    [Authored, Plays("In", "Out", "On", "Off")] Animator m_mark = null!;

    public void Mob(bool there) => m_mob.Play(there ? "Mob_In" : "Mob_Out", 0);

    /// <param name="open">Somebody may work there.</param>
    public void MarkOnOff(bool open) => m_mark.Play(open ? "On" : "Off", 0);
    public void Mark(bool there) => m_mark.Play(there ? "In" : "Out", 0);
}
