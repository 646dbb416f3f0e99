using Quorel.Ui.People;

namespace Quorel.Features.Lesson;

/// <summary>A cloth in the lesson's result that shows a card's level and closeness, before and after.</summary>
public sealed class LessonBelt : Component
{
    /// <summary>The points of closeness in a rank. With each rank an actor has more to tell.</summary>
    const int ClosenessRank = 100;

    /// <summary>The seconds for which the actor looks at the numbers.</summary>
    const float Reading = 3;

    /// <summary>
    /// How many units longer the cloth becomes with a new level, and in how many seconds. It doesn't in upright
    /// windows, where another cloth hangs below it.
    /// </summary>
    const float Longer = 36, Unrolling = 0.3f;

    [Authored] Sprite m_base = null!, m_paper = null!, m_crest = null!, m_season = null!, m_levelGauge = null!;
    [Authored] ClosenessGauge m_closeGauge = null!;
    [Authored] LivingFigure m_figure = null!;
    [Authored]
    Label m_byname = null!, m_name = null!, m_level = null!, m_exp = null!, m_closeness = null!,
        m_gain = null!;
    [Authored] SceneObject m_sun = null!, m_closer = null!;
    [Authored, Plays("Off", "In")] Animator m_levelUp = null!;
    [Authored, Plays("Before", "Change")] Animator m_change = null!;

    /// <summary>Comedy, action, serious.</summary>
    [Authored] Label[] m_param = [];

    LessonChr m_who = null!;
    Action? m_grown, m_reached;
    int m_level0, m_level1, m_close0, m_close1, m_mostClose;
    float m_longer;
    uint m_exp1;

    public bool HasGrown => m_level1 > m_level0;

    /// <param name="grown">Called when a new level is reached.</param>
    /// <param name="reached">Called when the closeness reaches a new rank.</param>
    public void Init(LessonChr who, Tag tagName, Action grown, Action reached)
    {
        (m_who, m_grown, m_reached) = (who, grown, reached);
        var team = (Sys.TeamType)(SysMaster.GetCharaObject(who.charaID)?.team_type ?? 1);
        int season = (int)Sys.ConvertTeam(team);
        (m_base.Name, m_crest.Name) = ($"Che_Belt_{season}", $"Icon_Class0{season}");
        m_figure.Show(AppResourceManager.Load<Atlas>(who.live, tagName), who.charaID);
        m_figure.Face = "smile";
        m_figure.LookTo("down", Reading);
        (m_byname.Text, m_name.Text) = (SysString.GetCardName(who.cardID) ?? "", who.chrName);
        var badge = SeasonSprites.Of([LessonUnitSelMain.BadgeOf(who.cardID)]);
        m_season.Object.Active = badge.Season != null;
        if (badge.Season != null) m_season.Name = "Badge_Season" + badge.Season;
        m_sun.Active = m_closer.Active = false;
        m_levelUp.Play("Off");
        m_change.Play("Before");

        var card = SysUser.GetCardObject(who.cardNo);
        (m_level0, m_level1, m_exp1) = (who.chrLevel, card?.card_level ?? who.chrLevel, card?.card_exp ?? who.chrExp);
        (m_close0, m_close1, m_mostClose) = (who.crosenessValue, SysUser.GetIntimacy(who.cardID),
            SysMaster.GetIntimacyMax_01(who.cardID));
        // A card at its highest level or closeness shows "max" instead of a gain.
        string most = Lsm_Max.Text();
        m_exp.Text = m_level0 >= SysMaster.GetCardMaxLevel(who.cardID)
            ? most
            : Lsm_Card_Exp.Text(m_exp1 - who.chrExp);
        m_gain.Text = m_close0 >= m_mostClose ? most : $"+{m_close1 - m_close0}";
        Show(0);
    }

    /// <param name="part">How much of the gain has been counted, from 0 to 1.</param>
    public void Show(float part)
    {
        uint exp = m_who.chrExp + (uint)((m_exp1 - m_who.chrExp) * part);
        int level = m_level0;
        while (level < m_level1 && exp >= SysMaster.GetLevelTotalExp(level + 1, m_who.cardID)) level++;
        uint from = SysMaster.GetLevelTotalExp(level, m_who.cardID),
            to = SysMaster.GetLevelTotalExp(level + 1, m_who.cardID);
        m_levelGauge.Filled = level >= SysMaster.GetCardMaxLevel(m_who.cardID) || to <= from
            ? 1
            : Math.Clamp((exp - from) / (float)(to - from), 0, 1);
        m_level.Text = level == m_level0 ? $"Lv {level}" : Lsm_Card_Lv.Text(m_level0, $"[1D7353]{level}");
        if (level > m_level0 && !m_sun.Active)
        {
            m_sun.Active = true;
            m_levelUp.Play("In", 0);
            m_figure.Face = "laugh";
            m_figure.Play("tap-1");
            m_grown?.Invoke();
        }
        int close = m_close0 + (int)((m_close1 - m_close0) * part);
        m_closeness.Text = $"{close}/{m_mostClose}";
        m_closeGauge.Show(close, m_mostClose);
        if (part >= 1 && m_close1 > m_close0) m_figure.LookTo("you", Reading);
        if (close / ClosenessRank == m_close0 / ClosenessRank || m_closer.Active) return;
        m_closer.Active = true;
        m_reached?.Invoke();
    }

    protected override void Tick(float step)
    {
        float goal = m_sun.Active && !WindowFit.IsUpright ? Longer : 0;
        if (m_longer == goal) return;
        float more = Math.Clamp(goal - m_longer, -step * Longer / Unrolling, step * Longer / Unrolling);
        m_longer += more;
        Lengthen(m_base);
        Lengthen(m_paper);
        m_crest.Object.Place -= new Vector3(0, more, 0);

        void Lengthen(Sprite sheet)
        {
            sheet.Height += more;
            sheet.Object.Place -= new Vector3(0, more / 2, 0);
        }
    }

    /// <summary>Shows how much the new level adds to the card's values.</summary>
    public void ShowChange()
    {
        int training = SysUser.GetCardObject(m_who.cardNo)?.specialtraining ?? 0;
        var (before, after) = (SysMaster.GetCardParamator(m_who.cardID, m_level0, training),
            SysMaster.GetCardParamator(m_who.cardID, m_level1, training));
        int[] gains = [after.comedy - before.comedy, after.action - before.action, after.serious - before.serious];
        for (int i = 0; i < m_param.Length; i++) m_param[i].Text = $"+{gains[i]}";
        m_change.Play("Change", 0);
    }
}
