using Quorel.Ui.People;

namespace Quorel.Features.Lesson;

/// <summary>
/// A strip of cloth in a lesson's result that shows a card's level and closeness, before and after the lesson.
/// </summary>
public sealed class LessonBelt : Component
{
    /// <summary>The seconds for which the actor looks at the numbers.</summary>
    const float ReadingDuration = 3;

    /// <summary>
    /// How many units longer a card's strip becomes when the card reaches a new level. In upright windows the strip
    /// keeps its length, because another one hangs below.
    /// </summary>
    const float StripGrowth = 36;

    /// <summary>The seconds in which a card's strip becomes longer.</summary>
    const float UnrollDuration = 0.3f;

    [Authored] Sprite m_base = null!, m_paper = null!, m_crest = null!, m_season = null!, m_levelGauge = null!;
    [Authored] ClosenessGauge m_closeGauge = null!;
    [Authored] LivingFigure m_figure = null!;
    [Authored]
    Label m_byname = null!, m_name = null!, m_level = null!, m_exp = null!, m_closeness = null!, m_gain = null!;

    /// <summary>The signs of a new level, a sun, and of a new rank of closeness.</summary>
    [Authored] SceneObject m_sun = null!, m_closer = null!;
    [Authored, Plays("Off", "In")] Animator m_levelUp = null!;
    [Authored, Plays("Before", "Change")] Animator m_change = null!;

    /// <summary>How much the card's values gain by a new level.</summary>
    Animator ValueGains => m_change;

    /// <summary>The card's values for comedy, action and serious.</summary>
    [Authored] Label[] m_param = [];

    LessonChr m_person = null!;
    Action? m_onLevelUp, m_onNewCloseness;
    int m_oldLevel, m_newLevel, m_oldCloseness, m_newCloseness, m_maxCloseness;
    float m_stripGrowth;
    uint m_newExp;

    public bool HasLevelRisen => m_newLevel > m_oldLevel;

    bool IsNewLevelShown
    {
        get => m_sun.Active;
        set => m_sun.Active = value;
    }

    bool IsNewClosenessRankShown
    {
        get => m_closer.Active;
        set => m_closer.Active = value;
    }

    /// <param name="onLevelUp">Called when a new level is reached.</param>
    /// <param name="onNewCloseness">Called when the closeness reaches a new rank.</param>
    public void Init(LessonChr person, Tag tagName, Action onLevelUp, Action onNewCloseness)
    {
        m_person = person;
        m_onLevelUp = onLevelUp;
        m_onNewCloseness = onNewCloseness;
        var team = (Sys.TeamType)(SysMaster.GetCharaObject(person.charaID)?.team_type ?? 1);
        int season = (int)Sys.ConvertTeam(team);
        (m_base.Name, m_crest.Name) = ($"Che_Belt_{season}", $"Icon_Class0{season}");
        m_figure.Show(AppResourceManager.Load<Atlas>(person.figurePath, tagName), person.charaID);
        m_figure.Face = "smile";
        m_figure.LookInDirection("down", seconds: ReadingDuration);
        (m_byname.Text, m_name.Text) = (SysString.GetCardName(person.cardID) ?? "", person.chrName);
        var badge = SeasonSprites.Of([LessonUnitSelMain.BadgeOf(person.cardID)]);
        m_season.Object.Active = badge.Season != null;
        if (badge.Season != null) m_season.Name = "Badge_Season" + badge.Season;
        IsNewLevelShown = IsNewClosenessRankShown = false;
        m_levelUp.Play("Off");
        ValueGains.Play("Before");

        var card = SysUser.GetCardObject(person.cardNo);
        m_oldLevel = person.chrLevel;
        m_newLevel = card?.card_level ?? person.chrLevel;
        m_newExp = card?.card_exp ?? person.chrExp;
        m_oldCloseness = person.crosenessValue;
        m_newCloseness = SysUser.GetIntimacy(person.cardID);
        m_maxCloseness = SysMaster.GetIntimacyMax_01(person.cardID);
        // A card at its highest level or closeness shows "max" instead of a gain.
        string maxText = Lsm_Max.Text();
        m_exp.Text = m_oldLevel >= SysMaster.GetCardMaxLevel(person.cardID)
            ? maxText
            : Lsm_Card_Exp.Text(m_newExp - person.chrExp);
        m_gain.Text = m_oldCloseness >= m_maxCloseness ? maxText : $"+{m_newCloseness - m_oldCloseness}";
        Show(progress: 0);
    }

    /// <param name="progress">How much of the gain has been counted, from 0 to 1.</param>
    public void Show(float progress)
    {
        uint exp = m_person.chrExp + (uint)((m_newExp - m_person.chrExp) * progress);
        int level = m_oldLevel;
        while (level < m_newLevel && exp >= SysMaster.GetLevelTotalExp(level + 1, m_person.cardID)) level++;
        uint levelStartExp = SysMaster.GetLevelTotalExp(level, m_person.cardID);
        uint nextLevelExp = SysMaster.GetLevelTotalExp(level + 1, m_person.cardID);
        bool isHighestLevel =
            level >= SysMaster.GetCardMaxLevel(m_person.cardID) || nextLevelExp <= levelStartExp;
        float levelProgress = (exp - levelStartExp) / (float)(nextLevelExp - levelStartExp);
        m_levelGauge.Filled = isHighestLevel ? 1 : Math.Clamp(levelProgress, 0, 1);
        m_level.Text = level == m_oldLevel ? $"Lv {level}" : Lsm_Card_Lv.Text(m_oldLevel, $"[1D7353]{level}");
        if (level > m_oldLevel && !IsNewLevelShown)
        {
            IsNewLevelShown = true;
            m_levelUp.Play("In", startProgress: 0);
            m_figure.Face = "laugh";
            m_figure.Play(LivingFigure.Hop);
            m_onLevelUp?.Invoke();
        }
        int closeness = m_oldCloseness + (int)((m_newCloseness - m_oldCloseness) * progress);
        m_closeness.Text = $"{closeness}/{m_maxCloseness}";
        m_closeGauge.Show(closeness, m_maxCloseness);
        if (progress >= 1 && m_newCloseness > m_oldCloseness)
            m_figure.LookInDirection("you", seconds: ReadingDuration);
        bool hasNewRank = closeness / ClosenessGauge.RankPoints != m_oldCloseness / ClosenessGauge.RankPoints;
        if (!hasNewRank || IsNewClosenessRankShown) return;
        IsNewClosenessRankShown = true;
        m_onNewCloseness?.Invoke();
    }

    protected override void Tick(float step)
    {
        float targetGrowth = IsNewLevelShown && !WindowFit.IsUpright ? StripGrowth : 0;
        if (m_stripGrowth == targetGrowth) return;
        float maxGrowthStep = step * StripGrowth / UnrollDuration;
        float growthStep = Math.Clamp(targetGrowth - m_stripGrowth, -maxGrowthStep, maxGrowthStep);
        m_stripGrowth += growthStep;
        LengthenDownwards(m_base);
        LengthenDownwards(m_paper);
        m_crest.Object.Position -= new Vector3(0, growthStep, 0); // hangs at the lower end

        void LengthenDownwards(Sprite part)
        {
            part.Height += growthStep;
            part.Object.Position -= new Vector3(0, growthStep / 2, 0);
        }
    }

    /// <summary>Shows how much the new level adds to the card's values.</summary>
    public void ShowChange()
    {
        int training = SysUser.GetCardObject(m_person.cardNo)?.specialtraining ?? 0;
        var oldValues = SysMaster.GetCardParamator(m_person.cardID, m_oldLevel, training);
        var newValues = SysMaster.GetCardParamator(m_person.cardID, m_newLevel, training);
        int[] gains =
        [
            newValues.comedy - oldValues.comedy, newValues.action - oldValues.action,
            newValues.serious - oldValues.serious,
        ];
        for (int i = 0; i < m_param.Length; i++) m_param[i].Text = $"+{gains[i]}";
        ValueGains.Play("Change", startProgress: 0);
    }
}
