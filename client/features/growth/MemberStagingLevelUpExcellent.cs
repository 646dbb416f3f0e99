namespace Quorel.Features.Growth;

/// <summary>Rays, paper and a ribbon, for an evening on which the seal has clapped.</summary>
public sealed class MemberStagingLevelUpExcellent : Component
{
    public const string Off = "Off", In = "In", On = "On";

    [Authored, Plays(Off, In, On)] Animator m_ctrlExcellent = null!;
    [Authored] Label m_labelExp = null!;

    public Animator ctrlExcellent => m_ctrlExcellent;

    protected override void Made() =>
        m_labelExp.Text = Mb_Show_GreatExp.Text(SysMaster.lowData.card!.selftraining!.exp!.result_bonus!.great);
}
