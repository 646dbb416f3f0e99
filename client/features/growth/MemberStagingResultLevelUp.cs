using Quorel.Features.Member;
using ProductionData = Quorel.Features.Growth.MemberLevelUpInfo.ProductionData;

namespace Quorel.Features.Growth;

/// <summary>
/// The content of the dialog after a level-up. It counts from the old level to the new one, a level a second, and the
/// card's values follow. A tap skips to the end.
/// </summary>
public sealed class MemberStagingResultLevelUp : Component
{
    const string LevelCue = "3";
    const float HopHeight = 4, HopDuration = 0.25f;

    [Authored] UICard m_card = null!;
    [Authored] Label m_labelName = null!;
    [Authored] StagingLevel m_level = null!;
    [Authored] StagingAttribute m_attribute = null!;
    [Authored] StagingStarSkill m_starSkill = null!;
    [Authored] TouchArea m_tapArea = null!;
    bool m_isCounting;
    float m_hopTimeLeft;

    public void Init(UCardObject card, ProductionData levelsBefore)
    {
        m_card.Init(card, AppSceneMemberStaging.TagName);
        m_labelName.Text = SysString.GetCardNameFull_oneLine(card.card_id);
        m_level.Init(card, levelsBefore);
        m_attribute.Init(card, levelsBefore.Level); // comedy, action and serious
        m_starSkill.Init(card, levelsBefore);
        AppClickSoundEventClick.Get(m_tapArea.Object).Click += _ => RoutineAbort();
        Show();
    }

    /// <summary>Starts the count when the dialog has opened.</summary>
    public void OnInFInish() => m_isCounting = true;

    /// <summary>Skips to the end of the count.</summary>
    void RoutineAbort()
    {
        m_level.Fina(); // counts at once to the end
        m_starSkill.Fina();
        m_tapArea.Object.Active = false;
        Show();
    }

    protected override void Tick(float step)
    {
        if (m_hopTimeLeft > 0) SetHopTimeLeft(m_hopTimeLeft - step);
        if (!m_isCounting) return;
        bool hasNewLevel = m_level.LevelAnim(step);
        bool hasNewSkillLevel = m_starSkill.AnimStart(step); // raises the gauge a little
        if (hasNewLevel || hasNewSkillLevel)
        {
            AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName)?.playSe(LevelCue);
            SetHopTimeLeft(HopDuration);
            Show();
        }
        m_isCounting = !m_level.IsDone || !m_starSkill.IsDone;
        if (!m_isCounting) m_tapArea.Object.Active = false;
    }

    /// <summary>Shows the card and its values at the level that the count has reached.</summary>
    void Show()
    {
        m_card.ShowLevel(m_level.Level, m_level.MaxLevel);
        m_attribute.Show(m_level.Level);
    }

    /// <summary>Lets the card's picture hop; the parameter is the time left, in seconds.</summary>
    void SetHopTimeLeft(float timeLeft)
    {
        var card = m_card.Object;
        float oldHeight = HopHeightAt(m_hopTimeLeft);
        m_hopTimeLeft = Math.Max(timeLeft, 0);
        float heightChange = HopHeightAt(m_hopTimeLeft) - oldHeight;
        card.Position += new Vector3(0, heightChange, 0);

        static float HopHeightAt(float timeLeft) => HopHeight * MathF.Sin(MathF.PI * timeLeft / HopDuration);
    }

    /// <summary>A rising level, for a gauge that fills in a second and begins anew one level higher.</summary>
    /// <param name="start">The level to begin with. Its fraction is the progress to the next one.</param>
    internal struct RisingLevel(float start, float end)
    {
        public float Value { get; private set; } = start;
        public readonly int Level => (int)Value;
        public readonly float Fraction => Value - Level;
        public readonly bool IsDone => Value >= end;

        /// <returns>Whether a new level has been reached.</returns>
        public bool Advance(float amount)
        {
            int level = Level;
            Value = Math.Min(Value + amount, end);
            return Level > level;
        }
    }

    /// <summary>A part of the dialog that shows a rising level.</summary>
    public abstract class StagingClimb : Component
    {
        private protected RisingLevel m_risingLevel;
        protected int m_cardId, m_oldLevel, m_maxLevel;

        public bool IsDone => m_risingLevel.IsDone;

        /// <returns>Whether a new level has been reached.</returns>
        protected bool Rise(float step)
        {
            if (IsDone) return false;
            bool isNewLevel = m_risingLevel.Advance(step);
            Show();
            return isNewLevel;
        }

        protected abstract void Show();
    }

    /// <summary>The card's level, the experience that it has gained, and what is missing to the next level.</summary>
    public sealed class StagingLevel : StagingClimb
    {
        [Authored] Label m_labelLevelNum = null!, m_labelExpNum = null!, m_expRestNum = null!;
        [Authored] Sprite m_expGauge = null!;

        public int Level => m_risingLevel.Level;
        public int MaxLevel => m_maxLevel;

        public void Init(UCardObject card, ProductionData levelsBefore)
        {
            m_cardId = card.card_id;
            m_oldLevel = levelsBefore.Level;
            m_maxLevel = SysMaster.GetCardMaxLevel(card.card_id);
            uint gainedExp = card.card_exp - levelsBefore.Exp;
            m_labelExpNum.Text = $"{MemberColour.ForChange(gainedExp > 0)}+{gainedExp:N0}";
            m_risingLevel = new(LevelWithProgress(levelsBefore.Level, levelsBefore.Exp),
                LevelWithProgress(card.card_level, card.card_exp));
            Show();
        }

        public bool LevelAnim(float step) => Rise(step);
        public void Fina() => Rise(float.PositiveInfinity); // at once to the end

        /// <summary>
        /// Returns the level, with the progress to the next one as its fraction. The last level has no next one.
        /// </summary>
        float LevelWithProgress(int level, uint exp)
        {
            if (level >= m_maxLevel) return level;
            long levelExp = SysMaster.GetLevelTotalExp(level, m_cardId);
            long nextLevelExp = SysMaster.GetLevelTotalExp(level + 1, m_cardId);
            const float almostNextLevel = 0.999f;
            return level + Math.Clamp((exp - levelExp) / (float)(nextLevelExp - levelExp), 0, almostNextLevel);
        }

        protected override void Show()
        {
            int levelsGained = Level - m_oldLevel;
            bool isMaxLevel = Level >= m_maxLevel;
            string gainText = levelsGained > 0 ? $" {MemberColour.Changed}+{levelsGained}" : "";
            m_labelLevelNum.Text =
                $"{MemberColour.ForChange(levelsGained > 0)}{Level}{MemberColour.Plain}/{m_maxLevel}{gainText}";
            m_expGauge.Filled = isMaxLevel ? 1 : m_risingLevel.Fraction;
            long levelExp = isMaxLevel
                ? 0
                : SysMaster.GetLevelTotalExp(Level + 1, m_cardId) - SysMaster.GetLevelTotalExp(Level, m_cardId);
            m_expRestNum.Text = Mb_InfoSet04.Text($"{(long)Math.Round(levelExp * (1 - m_risingLevel.Fraction)):N0}");
        }
    }

    /// <summary>Comedy, action and serious, and by how much each has risen.</summary>
    public sealed class StagingAttribute : Component
    {
        [Authored] Label[] m_value = [], m_more = [];
        UCardObject m_card = null!;
        SysMaster.CardParamator m_beforCardParam = null!;

        public void Init(UCardObject card, int levelBefore)
        {
            m_card = card;
            m_beforCardParam = SysMaster.GetCardParamator(card.card_id, levelBefore, card.specialtraining);
        }

        public void Show(int level)
        {
            var valuesBefore = m_beforCardParam;
            var currentValues = SysMaster.GetCardParamator(m_card.card_id, level, m_card.specialtraining);
            ShowValue(index: 0, currentValues.comedy, currentValues.comedy - valuesBefore.comedy);
            ShowValue(index: 1, currentValues.action, currentValues.action - valuesBefore.action);
            ShowValue(index: 2, currentValues.serious, currentValues.serious - valuesBefore.serious);
        }

        void ShowValue(int index, int value, int gain)
        {
            Rolling.Of(m_value[index]).Follow(value);
            m_more[index].Text = gain > 0 ? $"+{gain}" : "";
        }
    }

    /// <summary>The card's star skill. Hidden for a card without one.</summary>
    public sealed class StagingStarSkill : StagingClimb
    {
        [Authored]
        Label m_labelLeadSkillName = null!, m_labelLeadSkillLvNum = null!, m_labelLeadSkillInfo = null!,
            m_skillRestNum = null!;
        [Authored] Sprite m_skillGauge = null!;

        public void Init(UCardObject card, ProductionData levelsBefore)
        {
            int? starSkillId = SysMaster.GetCardObject(card.card_id)!.skill_star_id;
            m_cardId = card.card_id;
            m_oldLevel = levelsBefore.StarLevel;
            m_maxLevel = MemberManager.StarSkillLevelMax(starSkillId);
            Object.Active = m_maxLevel > 0;
            if (m_maxLevel == 0) return;
            m_labelLeadSkillName.Text = SysMaster.GetSkillStarObject(starSkillId!.Value) is { } skill
                ? SysString.GetD_LeadSkill(skill.skill_star_name_id) ?? ""
                : "";
            m_risingLevel = new(LevelWithProgress(levelsBefore.StarLevel, levelsBefore.StarExp),
                LevelWithProgress(card.star_level, card.star_exp));
            Show();
            ShowEffect();
        }

        public bool AnimStart(float step)
        {
            if (!Rise(step)) return false;
            ShowEffect();
            return true;
        }

        public void Fina() => AnimStart(float.PositiveInfinity); // at once to the end

        float LevelWithProgress(int level, int exp)
        {
            if (level >= m_maxLevel) return level;
            int expInLevel = exp - (level - 1) * CardTraining.StarLevelExp;
            float levelProgress =
                Math.Clamp(expInLevel, 0, CardTraining.StarLevelExp - 1) / (float)CardTraining.StarLevelExp;
            return level + levelProgress;
        }

        protected override void Show()
        {
            int starLevel = m_risingLevel.Level;
            m_skillGauge.Filled = starLevel >= m_maxLevel ? 1 : m_risingLevel.Fraction;
            m_labelLeadSkillLvNum.Text =
                $"{MemberColour.ForChange(starLevel > m_oldLevel)}{SysString.Level} {starLevel}"
                + $"{MemberColour.Plain}/{m_maxLevel}";
            double missingExp = starLevel >= m_maxLevel
                ? 0
                : Math.Round(CardTraining.StarLevelExp * (1 - m_risingLevel.Fraction));
            m_skillRestNum.Text = Mb_InfoSet04.Text(missingExp);
        }

        void ShowEffect() =>
            m_labelLeadSkillInfo.Text = SysMaster.GetStarSkillEffectString(m_cardId,
                m_risingLevel.Level, AppSceneMemberStaging.TagName);
    }
}
