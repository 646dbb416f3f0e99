/*
 * Gives other code three animators and the actor's figure to drive, and starts no animation
 * itself. The constants are the state names that a caller passes to these animators.
 */
using Quorel.Ui.People;

namespace Quorel.Features.Growth;

/// <summary>The actor who walks along the quay in the level-up animation, and the audience in front.</summary>
public sealed class MemberStagingLevelUpMain : Component
{
    public const string ActorHidden = "All_01_Off", ActorComesUp = "All_01_In", ActorInView = "All_01_On",
        ActorStops = "All_02_In", SpectatorsWave = "All_02_On", ActorLeaps = "All_02_Leap";
    public const string StandsStill = "Walk_Off", Walks = "Walk_Loop", NoWind = "Dashline_Off",
        WindBlows = "Dashline_In", WindDies = "Dashline_Out";

    /// <summary>
    /// The states fall into three separate sets: those beginning with All_ are for this animator,
    /// Dashline_ for the wind and Walk_ for the steps.
    /// </summary>
    [Authored, Plays(ActorHidden, ActorComesUp, ActorInView, ActorStops, SpectatorsWave, ActorLeaps)]
    Animator m_ctrlAll = null!;
    [Authored, Plays(NoWind, WindBlows, WindDies)] Animator m_ctrlDashline = null!;
    [Authored, Plays(StandsStill, Walks)] Animator m_ctrlWalk = null!;
    [Authored] LivingFigure m_imgChr = null!;

    public Animator ctrlAll => m_ctrlAll;
    public Animator ctrlDashline => m_ctrlDashline;
    public Animator ctrlWalk => m_ctrlWalk;
    public LivingFigure img_Chr => m_imgChr;
}
