using Quorel.Features.Duel.Widgets;

namespace Quorel.Features.Duel;

/// <summary>
/// The names, the gauges and the skip button of a duel. The rivals' gauge grows from the middle to the right until it
/// is full, the player's to the left: at its flag the duel is won, and every star beyond the flag is a bonus.
/// </summary>
public sealed class EtudeMain : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain", BonusPath = "Prefab/UI/EtudeMain/EtudeMain_Bonus";
    public const int MostStars = 3;
    const string Last = "Max";

    /// <summary>
    /// Times in seconds. The player's gauge always takes the same time; with more stars, more of that belongs to the
    /// part beyond the flag.
    /// </summary>
    const float Pause = 1, Theirs = 2, Ours = 5.5f, Beyond = 2, BeyondForStar = 0.5f;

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
    SceneObject? m_bonus;

    /// <summary>Called when the first star startles the rivals.</summary>
    Action m_startled = null!;

    /// <summary>The object to which balloons are attached.</summary>
    public SceneObject LinkBalloon => m_linkBalloon;

    /// <summary>Whether the game is in the background; the gauges wait meanwhile.</summary>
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

    /// <summary>Shows everything at once, for a player who hurries.</summary>
    public void On()
    {
        m_ctrlGauge.On();
        m_plateQuorel.On();
        m_plateEnemy.On();
        m_ctrlBtnSet.On();
    }

    public void SkipButtonOff() => m_ctrlBtnSet.Out();

    /// <summary>Shows whose ad-lib has added to the gauge.</summary>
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

    /// <summary>Fills the rivals' gauge at once.</summary>
    public void SetTapSkipGuage() => m_ctrlGauge.SetGaugeEnemy(1);

    /// <summary>Sets all gauges to their final state, without showing the bonuses.</summary>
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
    /// <param name="watched">Whether the player watches the gauge grow: then each star shows a bonus, and the first one
    /// startles the rivals.</param>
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

    /// <summary>Shows a bonus in place of the last one, since a second star may come within the same second.</summary>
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
