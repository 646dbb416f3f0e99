namespace Quorel.Features.Growth;

/// <summary>The rays, paper and ribbon of a level-up with great success.</summary>
public sealed class MemberStagingLevelUpExcellent : Component
{
    public const string Off = "Off", In = "In", On = "On";

    [Authored, Plays(Off, In, On)] Animator m_ctrlExcellent = null!;
    [Authored] Label m_labelExp = null!;

    public Animator ctrlExcellent => m_ctrlExcellent;

    protected override void Made() =>
        m_labelExp.Text = Mb_Show_GreatExp.Text(SysMaster.CardRules.selftraining!.exp!.result_bonus!.great);
}
