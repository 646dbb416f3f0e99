namespace Quorel.Features.Duel.Widgets;

/// <summary>
/// Both gauges of a duel in their frame. The rivals' grows from the middle to the right. The player's grows to the
/// left, in one part up to the flag and another one beyond it, where the stars are.
/// </summary>
public sealed class EtudeCtrlGauge : Component
{
    [Authored, Plays("Off", "In", "On")] Animator m_frame = null!;
    [Authored] EtudeCtrlBordMark m_ctrlBordMark = null!;
    [Authored] EtudeCtrlFlowerL m_ctrlFlowerL = null!;
    [Authored] EtudeCtrlGaugeLine m_ctrlGaugeLine = null!;
    [Authored] EtudeCtrlQuorelGauge m_ctrlQuorelGauge = null!;
    [Authored] EtudeGauge m_gaugeEnemy = null!, m_gaugeQuorel01 = null!, m_gaugeQuorel02 = null!;
    [Authored] EtudeCtrlIcon m_ctrlIcon = null!;

    public void OnInit(DuelScore score)
    {
        SetGaugeEnemy(progress: 0);
        SetGaugeToVictory(progress: 0);
        SetBonusGauge(progress: 0);
        SetActiveIcon(hasLead: false, hasGuest: false);
        m_ctrlQuorelGauge.OnInit(score.BonusProgress);
        m_ctrlGaugeLine.OnInit(score);
    }

    public void In() => m_frame.Restart("In");
    public void On() => m_frame.Restart("On");

    /// <summary>Shows whose ad-lib has added to the gauge.</summary>
    public void SetActiveIcon(bool hasLead, bool hasGuest) => m_ctrlIcon.SetActiveIcon(hasLead, hasGuest);

    // The progress of a gauge is 0 when the gauge is empty, and 1 when it is full.
    public void SetGaugeEnemy(float progress) => m_gaugeEnemy.SetGauge(progress);
    public void SetGaugeToVictory(float progress) => SetGaugeMySelf01(progress);
    public void SetBonusGauge(float progress) => SetGaugeMySelf02(progress);
    public void SetGaugeMySelf01(float progress) => m_gaugeQuorel01.SetGauge(progress);
    public void SetGaugeMySelf02(float progress) => m_gaugeQuorel02.SetGauge(progress);

    public void AnimationGaugeWin() => m_ctrlBordMark.On();
    public void AnimationQuorelGauge() => m_ctrlQuorelGauge.In();
    public void AnimationGaugeFullIn() => m_ctrlFlowerL.In(); // the posy at the left end
    public void AnimationGaugeFullOn() => m_ctrlFlowerL.On(); // the posy at the left end
    public void AnimationGaugeStepIn(int star) => m_ctrlGaugeLine.In(star);
    public void AnimationGaugeStepOn(int star) => m_ctrlGaugeLine.On(star);
}
