using Quorel.Features.Duel.Widgets;

namespace Quorel.Features.Duel;

/// <summary>
/// The names, the gauges and the skip button of a duel. The rivals' gauge grows from the middle to the right until it
/// is full, the player's to the left: at its flag the duel is won, and every star beyond the flag is a bonus.
/// </summary>
public sealed class EtudeMain : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain", BonusPath = "Prefab/UI/EtudeMain/EtudeMain_Bonus";
    public const int MaxStars = 3;

    /// <summary>The name of the bonus for a full gauge.</summary>
    public const string FullGaugeBonus = "Max";

    /// <summary>
    /// Durations in seconds. The player's gauge always fills in the same time; with more stars, more of that time
    /// belongs to the part beyond the points that win.
    /// </summary>
    const float Pause = 1, RivalFillDuration = 2, OwnFillDuration = 5.5f, BonusFillDuration = 2, DurationPerStar = 0.5f;

    /// <summary>
    /// The names of the bonuses, by how many stars the duel has. Each bonus is larger than the one before.
    /// </summary>
    static readonly string[][] s_bonuses = [[], ["05"], ["03", "06"], ["02", "05", "07"]];

    [Authored] EtudeCtrlGauge m_ctrlGauge = null!;
    [Authored] EtudeCtrlBtnSet m_ctrlBtnSet = null!;
    [Authored] EtudeCtrlPlate m_plateQuorel = null!, m_plateEnemy = null!;
    [Authored] EtudeTapArea m_tapArea = null!;
    [Authored] SceneObject m_linkBalloon = null!;

    DuelScore m_score = null!;
    int m_overActStep;
    int ShownStarCount { get => m_overActStep; set => m_overActStep = value; }
    SceneObject? m_bonusBanner;

    /// <summary>Called when the first star startles the rivals.</summary>
    Action m_onRivalsStartled = null!;

    /// <summary>The object to which balloons are attached.</summary>
    public SceneObject LinkBalloon => m_linkBalloon;

    /// <summary>Whether the game is in the background; the gauges wait meanwhile.</summary>
    public bool IsInBackground { get; set; }

    public static IEnumerable<string> BonusPaths =>
        [.. s_bonuses.SelectMany(static names => names).Distinct().Append(FullGaugeBonus)
            .Select(static name => BonusPath + name)];

    public void OnInit(DuelScore score, string quorelName,
        string rivalName, Action onRivalsStartled, Action onSkip, Action onTap)
    {
        (m_score, m_onRivalsStartled) = (score, onRivalsStartled);
        m_plateQuorel.OnInit(quorelName);
        m_plateEnemy.OnInit(rivalName);
        m_ctrlGauge.OnInit(score);
        m_ctrlBtnSet.SetClick(onSkip);
        m_tapArea.SetClick(onTap);
    }

    public void In()
    {
        m_ctrlGauge.In();
        m_plateQuorel.In();
        m_plateEnemy.In();
        m_ctrlBtnSet.In();
    }

    /// <summary>Shows the gauges, the names and the skip button without animation, for a player who hurries.</summary>
    public void On()
    {
        m_ctrlGauge.On();
        m_plateQuorel.On();
        m_plateEnemy.On();
        m_ctrlBtnSet.On();
    }

    public void SkipButtonOff() => m_ctrlBtnSet.Out();

    /// <summary>Shows whose ad-lib has added to the gauge.</summary>
    public void SetActiveIcon(bool hasLead, bool hasGuest) => m_ctrlGauge.SetActiveIcon(hasLead, hasGuest);

    public IEnumerator SetGaugeEnemy()
    {
        yield return WaitSeconds(Pause);
        yield return FillGauge(m_ctrlGauge.SetGaugeEnemy, targetProgress: 1, RivalFillDuration);
    }

    public IEnumerator SetGaugeMySelf()
    {
        yield return WaitSeconds(Pause);
        bool hasBonus = m_score.BonusProgress > 0;
        float bonusDuration = hasBonus ? BonusFillDuration + DurationPerStar * m_score.LitStarCount : 0;
        yield return FillGauge(m_ctrlGauge.SetGaugeToVictory, m_score.WinProgress, OwnFillDuration - bonusDuration);
        if (m_score.WinProgress >= 1) m_ctrlGauge.AnimationGaugeWin();
        if (!hasBonus) yield break;
        m_ctrlGauge.AnimationQuorelGauge();
        yield return FillGauge(progress =>
        {
            m_ctrlGauge.SetBonusGauge(progress);
            gaugeStep(progress, isPlayerWatching: true);
        }, m_score.BonusProgress, bonusDuration);
        if (m_score.BonusProgress < 1) yield break;
        m_ctrlGauge.AnimationGaugeFullIn();
        ShowBonus(FullGaugeBonus);
    }

    /// <summary>Fills the rivals' gauge at once.</summary>
    public void SetTapSkipGuage() => m_ctrlGauge.SetGaugeEnemy(progress: 1);

    /// <summary>Sets all gauges to their final state, without showing the bonuses.</summary>
    public void SetSkipGuage()
    {
        m_ctrlGauge.SetGaugeEnemy(progress: 1);
        m_ctrlGauge.SetGaugeToVictory(m_score.WinProgress);
        m_ctrlGauge.SetBonusGauge(m_score.BonusProgress);
        if (m_score.WinProgress >= 1) m_ctrlGauge.AnimationGaugeWin();
        if (m_score.BonusProgress <= 0) return;
        m_ctrlGauge.AnimationQuorelGauge();
        gaugeStep(m_score.BonusProgress, isPlayerWatching: false);
        if (m_score.BonusProgress >= 1) m_ctrlGauge.AnimationGaugeFullOn();
    }

    /// <summary>Lights the stars that the gauge has reached.</summary>
    /// <param name="isPlayerWatching">Whether the player watches the gauge grow: then each star shows a bonus, and the
    /// first one startles the rivals.</param>
    void gaugeStep(float progress, bool isPlayerWatching)
    {
        for (; ShownStarCount < m_score.LitStarCount; ShownStarCount++)
        {
            bool isStarReached = m_score.GetBonusProgress(m_score.StarPoints[ShownStarCount]) <= progress;
            if (!isStarReached) return;
            if (!isPlayerWatching)
            {
                m_ctrlGauge.AnimationGaugeStepOn(ShownStarCount);
                continue;
            }
            m_ctrlGauge.AnimationGaugeStepIn(ShownStarCount);
            if (ShownStarCount == 0) m_onRivalsStartled();
            string[] bonusNames = s_bonuses[m_score.StarPoints.Length];
            ShowBonus(bonusNames[ShownStarCount]);
        }
    }

    /// <summary>Shows a bonus in place of the last one, since a second star may come within the same second.</summary>
    void ShowBonus(string bonusName)
    {
        m_bonusBanner.LiveOrNull()?.Discard();
        m_bonusBanner = AppUIManager.CreateInstance(BonusPath + bonusName, App.UI.Main, AppSceneEtudeMain.TagName);
        m_bonusBanner.FindFirst<EtudeMainBonus>()!.In();
    }

    IEnumerator FillGauge(Action<float> setProgress, float targetProgress, float seconds)
    {
        float time = 0;
        for (int frame = 0; time < seconds && targetProgress > 0; frame++)
        {
            if (!IsInBackground)
            {
                bool isSoundDue = frame % 2 == 0;
                // Numbers that count up tick with every second frame.
                if (isSoundDue) DuelSound.Count.Play(priority: -10);
                time = Math.Min(time + AppTime.deltaTime, seconds);
                setProgress(time < seconds ? targetProgress * time / seconds : targetProgress);
            }
            yield return null;
        }
    }

    /// <summary>Waits. The seconds that the game is in the background don't count.</summary>
    IEnumerator WaitSeconds(float seconds)
    {
        for (float time = 0; time < seconds; time += IsInBackground ? 0 : AppTime.deltaTime) yield return null;
    }
}
