using Quorel.Ui.People;

namespace Quorel.Features.Growth;

/// <summary>The actor who walks along the quay in the level-up animation, and the audience in front.</summary>
public sealed class MemberStagingLevelUpMain : Component
{
    public const string Off1 = "All_01_Off", In1 = "All_01_In", On1 = "All_01_On", In2 = "All_02_In", On2 = "All_02_On",
        Leap = "All_02_Leap";
    public const string WalkOff = "Walk_Off", WalkLoop = "Walk_Loop", DashlineOff = "Dashline_Off",
        DashlineIn = "Dashline_In", DashlineOut = "Dashline_Out";

    [Authored, Plays(Off1, In1, On1, In2, On2, Leap)] Animator m_ctrlAll = null!;
    [Authored, Plays(DashlineOff, DashlineIn, DashlineOut)] Animator m_ctrlDashline = null!;
    [Authored, Plays(WalkOff, WalkLoop)] Animator m_ctrlWalk = null!;
    [Authored] LivingFigure m_imgChr = null!;

    public Animator ctrlAll => m_ctrlAll;
    public Animator ctrlDashline => m_ctrlDashline;
    public Animator ctrlWalk => m_ctrlWalk;
    public LivingFigure img_Chr => m_imgChr;
}
