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
    const float HopHeight = 4, HopTime = 0.25f;

    [Authored] UICard m_card = null!;
    [Authored] Label m_labelName = null!;
    [Authored] StagingLevel m_level = null!;
    [Authored] StagingAttribute m_attribute = null!;
    [Authored] StagingStarSkill m_starSkill = null!;
    [Authored] TouchArea m_tapArea = null!;
    bool m_counts;
    float m_hop;

    public void Init(UCardObject card, ProductionData before)
    {
        m_card.Init(card, AppSceneMemberStaging.TagName);
        m_labelName.Text = SysString.GetCardNameFull_oneLine(card.card_id);
        m_level.Init(card, before);
        m_attribute.Init(card, before.Level);
        m_starSkill.Init(card, before);
        AppClickSoundEventClick.Get(m_tapArea.Object).Click += _ => RoutineAbort();
        Show();
    }

    /// <summary>Starts the count when the dialog has opened.</summary>
    public void OnInFInish() => m_counts = true;

    /// <summary>Skips to the end of the count.</summary>
    void RoutineAbort()
    {
        m_level.Fina();
        m_starSkill.Fina();
        m_tapArea.Object.Active = false;
        Show();
    }

    protected override void Tick(float step)
    {
        if (m_hop > 0) Hop(m_hop - step);
        if (!m_counts) return;
        if (m_level.LevelAnim(step) | m_starSkill.AnimStart(step))
        {
            AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName)?.playSe(LevelCue);
            Hop(HopTime);
            Show();
        }
        m_counts = !m_level.IsDone || !m_starSkill.IsDone;
        if (!m_counts) m_tapArea.Object.Active = false;
    }

    /// <summary>Shows the card and its values at the level that the count has reached.</summary>
    void Show()
    {
        m_card.ShowLevel(m_level.Level, m_level.Most);
        m_attribute.Show(m_level.Level);
    }

    /// <summary>Lets the card's picture hop; the parameter is the time left, in seconds.</summary>
    void Hop(float left)
    {
        var card = m_card.Object;
        float before = Height(m_hop);
        m_hop = Math.Max(left, 0);
        card.Place += new Vector3(0, Height(m_hop) - before, 0);

        static float Height(float left) => HopHeight * MathF.Sin(MathF.PI * left / HopTime);
    }

    /// <summary>A rising level, for a gauge that fills in a second and begins anew one level higher.</summary>
    /// <param name="at">The level to begin with. Its fraction is the progress to the next one.</param>
    internal struct Climb(float at, float end)
    {
        public float At { get; private set; } = at;
        public readonly int Level => (int)At;
        public readonly float Share => At - Level;
        public readonly bool IsDone => At >= end;

        /// <returns>Whether a new level has been reached.</returns>
        public bool Move(float way)
        {
            int level = Level;
            At = Math.Min(At + way, end);
            return Level > level;
        }
    }

    /// <summary>A part of the dialog that shows a rising level.</summary>
    public abstract class StagingClimb : Component
    {
        private protected Climb m_climb;
        protected int m_cardId, m_before, m_most;

        public bool IsDone => m_climb.IsDone;

        /// <returns>Whether a new level has been reached.</returns>
        protected bool Rise(float step)
        {
            if (IsDone) return false;
            bool rises = m_climb.Move(step);
            Show();
            return rises;
        }

        protected abstract void Show();
    }

    /// <summary>The card's level, the experience that it has gained, and what is missing to the next level.</summary>
    public sealed class StagingLevel : StagingClimb
    {
        [Authored] Label m_labelLevelNum = null!, m_labelExpNum = null!, m_expRestNum = null!;
        [Authored] Sprite m_expGauge = null!;

        public int Level => m_climb.Level;
        public int Most => m_most;

        public void Init(UCardObject card, ProductionData before)
        {
            (m_cardId, m_before, m_most) = (card.card_id, before.Level, SysMaster.GetCardMaxLevel(card.card_id));
            uint gained = card.card_exp - before.Exp;
            m_labelExpNum.Text = $"{MemberColour.Of(gained > 0)}+{gained:N0}";
            m_climb = new(LevelOf(before.Level, before.Exp), LevelOf(card.card_level, card.card_exp));
            Show();
        }

        public bool LevelAnim(float step) => Rise(step);
        public void Fina() => Rise(float.PositiveInfinity);

        /// <summary>
        /// Returns the level, with the progress to the next one as its fraction. The last level has no next one.
        /// </summary>
        float LevelOf(int level, uint exp)
        {
            if (level >= m_most) return level;
            long from = SysMaster.GetLevelTotalExp(level, m_cardId),
                to = SysMaster.GetLevelTotalExp(level + 1, m_cardId);
            return level + Math.Clamp((exp - from) / (float)(to - from), 0, 0.999f);
        }

        protected override void Show()
        {
            int more = Level - m_before;
            bool last = Level >= m_most;
            m_labelLevelNum.Text =
                $"{MemberColour.Of(more > 0)}{Level}{MemberColour.Plain}/"
                + $"{m_most}{(more > 0 ? $" {MemberColour.Changed}+{more}" : "")}";
            m_expGauge.Filled = last ? 1 : m_climb.Share;
            long next = last
                ? 0
                : SysMaster.GetLevelTotalExp(Level + 1, m_cardId) - SysMaster.GetLevelTotalExp(Level, m_cardId);
            m_expRestNum.Text = Mb_InfoSet04.Text($"{(long)Math.Round(next * (1 - m_climb.Share)):N0}");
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
            var (was, now) = (m_beforCardParam,
                SysMaster.GetCardParamator(m_card.card_id, level, m_card.specialtraining));
            Value(0, now.comedy, now.comedy - was.comedy);
            Value(1, now.action, now.action - was.action);
            Value(2, now.serious, now.serious - was.serious);
        }

        void Value(int index, int value, int more)
        {
            Rolling.Of(m_value[index]).Follow(value);
            m_more[index].Text = more > 0 ? $"+{more}" : "";
        }
    }

    /// <summary>The card's star skill. Hidden for a card without one.</summary>
    public sealed class StagingStarSkill : StagingClimb
    {
        [Authored]
        Label m_labelLeadSkillName = null!, m_labelLeadSkillLvNum = null!, m_labelLeadSkillInfo = null!,
            m_skillRestNum = null!;
        [Authored] Sprite m_skillGauge = null!;

        public void Init(UCardObject card, ProductionData before)
        {
            int? star = SysMaster.GetCardObject(card.card_id)!.skill_star_id;
            (m_cardId, m_before, m_most) = (card.card_id, before.StarLevel, MemberManager.StarSkillLevelMax(star));
            Object.Active = m_most > 0;
            if (m_most == 0) return;
            m_labelLeadSkillName.Text = SysMaster.GetSkillStarObject(star!.Value) is { } skill
                ? SysString.GetD_LeadSkill(skill.skill_star_name_id) ?? ""
                : "";
            m_climb = new(StarOf(before.StarLevel, before.StarExp), StarOf(card.star_level, card.star_exp));
            Show();
            ShowEffect();
        }

        public bool AnimStart(float step)
        {
            if (!Rise(step)) return false;
            ShowEffect();
            return true;
        }

        public void Fina() => AnimStart(float.PositiveInfinity);

        float StarOf(int level, int exp) =>
            level >= m_most
                ? level
                : level
                    + Math.Clamp(exp - (level - 1) * CardTraining.StarLevelExp, 0, CardTraining.StarLevelExp - 1)
                        / (float)CardTraining.StarLevelExp;

        protected override void Show()
        {
            int star = m_climb.Level;
            m_skillGauge.Filled = star >= m_most ? 1 : m_climb.Share;
            m_labelLeadSkillLvNum.Text =
                $"{MemberColour.Of(star > m_before)}{SysString.Level} {star}{MemberColour.Plain}/{m_most}";
            m_skillRestNum.Text = Mb_InfoSet04.Text(star >= m_most
                ? 0
                : Math.Round(CardTraining.StarLevelExp * (1 - m_climb.Share)));
        }

        void ShowEffect() =>
            m_labelLeadSkillInfo.Text = SysMaster.GetStarSkillEffectString(m_cardId, m_climb.Level,
                AppSceneMemberStaging.TagName);
    }
}
