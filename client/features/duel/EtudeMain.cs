using Quorel.Features.Duel.Widgets;

namespace Quorel.Features.Duel;

/// <summary>
/// Names, gauges and the way out of a duel. Theirs grows from the middle to the right until it is full. Ours grows to
/// the left: up to the flag it wins, beyond it every star is a bonus.
/// </summary>
public sealed class EtudeMain : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain", BonusPath = "Prefab/UI/EtudeMain/EtudeMain_Bonus";
    public const int MostStars = 3;
    const string Last = "Max";

    /// <summary>
    /// Seconds. Ours takes always as long; the more stars, the more of it belongs to the part beyond the flag.
    /// </summary>
    const float Pause = 1, Theirs = 2, Ours = 5.5f, Beyond = 2, BeyondForStar = 0.5f;

    /// <summary>Bonuses by how many stars there are; each is larger than the one before.</summary>
    static readonly string[][] s_bonuses = [[], ["05"], ["03", "06"], ["02", "05", "07"]];

    [Authored] EtudeCtrlGauge m_ctrlGauge = null!;
    [Authored] EtudeCtrlBtnSet m_ctrlBtnSet = null!;
    [Authored] EtudeCtrlPlate m_plateQuorel = null!, m_plateEnemy = null!;
    [Authored] EtudeTapArea m_tapArea = null!;
    [Authored] SceneObject m_linkBalloon = null!;

    DuelScore m_score = null!;
    int m_overActStep;
    SceneObject? m_bonus;

    /// <summary>The first star has startled the rivals.</summary>
    Action m_startled = null!;

    /// <summary>What balloons hang on.</summary>
    public SceneObject LinkBalloon => m_linkBalloon;

    /// <summary>Nobody watches, and the gauges wait.</summary>
    public bool IsAway { get; set; }

    public static IEnumerable<string> Bonuses =>
        [.. s_bonuses.SelectMany(static all => all).Distinct().Append(Last).Select(static name => BonusPath + name)];

    public void OnInit(DuelScore score, string quorelName, string rivalName, Action startled, Action skip, Action tap)
    {
        (m_score, m_startled) = (score, startled);
        m_plateQuorel.OnInit(quorelName);
        m_plateEnemy.OnInit(rivalName);
        m_ctrlGauge.OnInit(score);
        m_ctrlBtnSet.SetClick(skip);
        m_tapArea.SetClick(tap);
    }

    public void In()
    {
        m_ctrlGauge.In();
        m_plateQuorel.In();
        m_plateEnemy.In();
        m_ctrlBtnSet.In();
    }

    /// <summary>For a player who hurries, everything is there at once.</summary>
    public void On()
    {
        m_ctrlGauge.On();
        m_plateQuorel.On();
        m_plateEnemy.On();
        m_ctrlBtnSet.On();
    }

    public void SkipButtonOff() => m_ctrlBtnSet.Out();

    /// <summary>Whose ad-lib has added to the gauge.</summary>
    public void SetActiveIcon(bool lead, bool guest) => m_ctrlGauge.SetActiveIcon(lead, guest);

    public IEnumerator SetGaugeEnemy()
    {
        yield return Hold(Pause);
        yield return Fill(m_ctrlGauge.SetGaugeEnemy, 1, Theirs);
    }

    public IEnumerator SetGaugeMySelf()
    {
        yield return Hold(Pause);
        bool beyond = m_score.Beyond > 0;
        float last = beyond ? Beyond + BeyondForStar * m_score.Lit : 0;
        yield return Fill(m_ctrlGauge.SetGaugeMySelf01, m_score.Won, Ours - last);
        if (m_score.Won >= 1) m_ctrlGauge.AnimationGaugeWin();
        if (!beyond) yield break;
        m_ctrlGauge.AnimationQuorelGauge();
        yield return Fill(filled =>
        {
            m_ctrlGauge.SetGaugeMySelf02(filled);
            gaugeStep(filled, true);
        }, m_score.Beyond, last);
        if (m_score.Beyond < 1) yield break;
        m_ctrlGauge.AnimationGaugeFullIn();
        Show(Last);
    }

    /// <summary>Theirs is full at once.</summary>
    public void SetTapSkipGuage() => m_ctrlGauge.SetGaugeEnemy(1);

    /// <summary>Everything as it will be, without a word.</summary>
    public void SetSkipGuage()
    {
        m_ctrlGauge.SetGaugeEnemy(1);
        m_ctrlGauge.SetGaugeMySelf01(m_score.Won);
        m_ctrlGauge.SetGaugeMySelf02(m_score.Beyond);
        if (m_score.Won >= 1) m_ctrlGauge.AnimationGaugeWin();
        if (m_score.Beyond <= 0) return;
        m_ctrlGauge.AnimationQuorelGauge();
        gaugeStep(m_score.Beyond, false);
        if (m_score.Beyond >= 1) m_ctrlGauge.AnimationGaugeFullOn();
    }

    /// <summary>Lights the stars that the gauge has reached.</summary>
    /// <param name="watched">Each one is a bonus, and the first startles the rivals.</param>
    void gaugeStep(float filled, bool watched)
    {
        for (; m_overActStep < m_score.Lit && m_score.PlaceOf(m_score.Stars[m_overActStep]) <= filled; m_overActStep++)
        {
            if (!watched)
            {
                m_ctrlGauge.AnimationGaugeStepOn(m_overActStep);
                continue;
            }
            m_ctrlGauge.AnimationGaugeStepIn(m_overActStep);
            if (m_overActStep == 0) m_startled();
            Show(s_bonuses[m_score.Stars.Length][m_overActStep]);
        }
    }

    /// <summary>One at a time: a second star may come within the same second.</summary>
    void Show(string bonus)
    {
        m_bonus.Live()?.Discard();
        m_bonus = AppUIManager.CreateInstance(BonusPath + bonus, App.UI.Main, AppSceneEtudeMain.TagName);
        m_bonus.First<EtudeMainBonus>()!.In();
    }

    IEnumerator Fill(Action<float> set, float to, float seconds)
    {
        float time = 0;
        for (int frame = 0; time < seconds && to > 0; frame++)
        {
            if (!IsAway)
            {
                if (frame % 2 == 0) AppSceneEtudeMain.PlaySe(5, -10);
                time = Math.Min(time + AppTime.deltaTime, seconds);
                set(time < seconds ? to * time / seconds : to);
            }
            yield return null;
        }
    }

    IEnumerator Hold(float seconds)
    {
        for (float time = 0; time < seconds; time += IsAway ? 0 : AppTime.deltaTime) yield return null;
    }
}
