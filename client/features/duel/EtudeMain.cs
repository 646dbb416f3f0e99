using System.Collections;

namespace Quorel.Features.Duel;

/// <summary>
/// Names, gauges and the way out of a duel. Theirs grows from the middle to the right until it is full. Ours grows to the left: up to the flag it wins, beyond it every
/// star is a bonus.
/// </summary>
public sealed class EtudeMain : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain", BonusPath = "Prefab/UI/EtudeMain/EtudeMain_Bonus";
    const string Last = "Max";

    /// <summary>Seconds. Ours takes always as long; the more stars, the more of it belongs to the part beyond the flag.</summary>
    const float Pause = 1, Theirs = 2, Ours = 5.5f, Beyond = 2, BeyondForStar = 0.5f;

    /// <summary>Bonuses by how many stars there are; each is larger than the one before.</summary>
    static readonly string[][] s_bonuses = [[], ["05"], ["03", "06"], ["02", "05", "07"]];

    [Authored, Plays("Off", "In", "On")] Animator m_frame = null!;
    [Authored, Plays("Off", "In", "On", "Out")] Animator m_skipPlace = null!;
    [Authored] CommonButton m_skip = null!;
    [Authored] TouchArea m_tapArea = null!;
    [Authored] Label m_quorelName = null!, m_rivalName = null!;
    [Authored] Sprite m_fillRival = null!, m_fillWon = null!, m_fillBeyond = null!;
    [Authored, Plays("Off", "On")] Animator m_mark = null!;
    [Authored, Plays("Off", "Loop")] Animator m_glint = null!;
    [Authored, Plays("Off", "In", "On")] Animator m_posy = null!;
    [Authored, Plays("Off", "In", "On")] Animator[] m_star = [];
    [Authored] SceneObject m_leadIcon = null!, m_guestIcon = null!, m_linkBalloon = null!;

    DuelScore m_score = null!;
    int m_lit;

    /// <summary>The first star has startled the rivals.</summary>
    Action m_startled = null!;

    /// <summary>What balloons hang on.</summary>
    public SceneObject LinkBalloon => m_linkBalloon;

    /// <summary>Nobody watches, and the gauges wait.</summary>
    public bool IsAway { get; set; }

    public static IEnumerable<string> Bonuses => [.. s_bonuses.SelectMany(static all => all).Distinct().Append(Last).Select(static name => BonusPath + name)];

    public void OnInit(DuelScore score, string quorelName, string rivalName, Action startled, Action skip, Action tap)
    {
        (m_score, m_startled) = (score, startled);
        (m_quorelName.Text, m_rivalName.Text) = (quorelName, rivalName);
        (m_fillRival.Filled, m_fillWon.Filled, m_fillBeyond.Filled) = (0, 0, 0);
        m_skip.SetDelegate(_ => skip());
        TouchEvents.Of(m_tapArea).Click = _ => tap();
        SetActiveIcon(false, false);
        // It runs only as far as the gauge.
        m_glint.Object.Parent!.Size = new(score.Beyond, 1, 1);
        // Each star stands where its points are.
        float mark = m_mark.Object.Place.X, end = mark - m_fillBeyond.Width;
        for (int i = 0; i < m_star.Length; i++)
        {
            var star = m_star[i].Object;
            star.Active = i < score.Stars.Length;
            if (star.Active) star.Place = star.Place with { X = float.Lerp(mark, end, score.PlaceOf(score.Stars[i])) };
        }
    }

    public void In(bool atOnce)
    {
        m_frame.Restart(atOnce ? "On" : "In");
        m_skipPlace.Restart(atOnce ? "On" : "In");
    }

    public void SkipButtonOff() => m_skipPlace.Restart("Out");

    /// <summary>Whose ad-lib has added to the gauge.</summary>
    public void SetActiveIcon(bool lead, bool guest) => (m_leadIcon.Active, m_guestIcon.Active) = (lead, guest);

    public IEnumerator SetGaugeEnemy()
    {
        yield return Hold(Pause);
        yield return Fill(m_fillRival, 1, Theirs);
    }

    public IEnumerator SetGaugeMySelf()
    {
        yield return Hold(Pause);
        bool beyond = m_score.Beyond > 0;
        float last = beyond ? Beyond + BeyondForStar * m_score.Lit : 0;
        yield return Fill(m_fillWon, m_score.Won, Ours - last);
        if (m_score.Won >= 1) m_mark.Restart("On");
        if (!beyond) yield break;
        m_glint.Restart("Loop");
        yield return Fill(m_fillBeyond, m_score.Beyond, last, () => Light("In"));
        if (m_score.Beyond < 1) yield break;
        m_posy.Restart("In");
        Show(Last);
    }

    /// <summary>Theirs is full at once.</summary>
    public void SetTapSkipGuage() => m_fillRival.Filled = 1;

    /// <summary>Everything as it will be, without a word.</summary>
    public void SetSkipGuage()
    {
        (m_fillRival.Filled, m_fillWon.Filled, m_fillBeyond.Filled) = (1, m_score.Won, m_score.Beyond);
        if (m_score.Won >= 1) m_mark.Restart("On");
        if (m_score.Beyond <= 0) return;
        m_glint.Restart("Loop");
        Light("On");
        if (m_score.Beyond >= 1) m_posy.Restart("On");
    }

    /// <summary>Lights the stars that the gauge has reached.</summary>
    void Light(string state)
    {
        for (; m_lit < m_score.Lit && m_score.PlaceOf(m_score.Stars[m_lit]) <= m_fillBeyond.Filled; m_lit++)
        {
            m_star[m_lit].Restart(state);
            if (state != "In") continue;
            if (m_lit == 0) m_startled();
            Show(s_bonuses[m_score.Stars.Length][m_lit]);
        }
    }

    static void Show(string bonus) =>
        AppUIManager.CreateInstance(BonusPath + bonus, App.UI.Main, AppSceneEtudeMain.TagName).First<Animator>()!.Restart("InOut");

    IEnumerator Fill(Sprite gauge, float to, float seconds, Action? moved = null)
    {
        float time = 0;
        for (int frame = 0; time < seconds; frame++)
        {
            if (!IsAway)
            {
                if (frame % 2 == 0) AppSceneEtudeMain.PlaySe(5, -10);
                time = Math.Min(time + AppTime.deltaTime, seconds);
                gauge.Filled = time < seconds ? to * time / seconds : to;
                moved?.Invoke();
            }
            yield return null;
        }
    }

    IEnumerator Hold(float seconds)
    {
        for (float time = 0; time < seconds; time += IsAway ? 0 : AppTime.deltaTime) yield return null;
    }
}
