using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Member;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Growth;

/// <summary>Counts from the card as it was to the card as it is: a gauge a second, and with each level the values follow. A tap shows the end.</summary>
public sealed class MemberStagingResultLevelUp : Component
{
    const string LevelCue = "3";
    const float HopHeight = 4, HopTime = 0.25f;

    [Authored] UICard m_card = null!;
    [Authored] Label m_labelName = null!, m_labelLevelNum = null!, m_labelExpNum = null!, m_expRestNum = null!;
    [Authored] Sprite m_expGauge = null!, m_skillGauge = null!;

    /// <summary>Comedy, action and serious, and by how much each has risen.</summary>
    [Authored] Label[] m_value = [], m_more = [];
    [Authored] SceneObject m_ctrlStarSkill = null!;
    [Authored] Label m_labelLeadSkillName = null!, m_labelLeadSkillLvNum = null!, m_labelLeadSkillInfo = null!;
    [Authored] TouchArea m_tapArea = null!;

    UCardObject m_uCard = null!;
    GrowthBefore m_before = null!;
    int m_starMax;

    /// <summary>Levels with the share of the next one; star levels alike.</summary>
    float m_at, m_end, m_starAt, m_starEnd;
    bool m_counts;
    float m_hop;

    public void Init(UCardObject card, GrowthBefore before)
    {
        (m_uCard, m_before) = (card, before);
        int? star = SysMaster.GetCardObject(card.card_id)!.skill_star_id;
        m_starMax = MemberManager.StarSkillLevelMax(star);
        m_ctrlStarSkill.Active = star != null && m_starMax > 0;
        m_labelLeadSkillName.Text = star is { } id && SysMaster.GetSkillStarObject(id) is { } skill ? SysString.GetD_LeadSkill(skill.skill_star_name_id) ?? ""
            : "";
        m_card.Init(card, AppSceneMemberStaging.TagName);
        m_labelName.Text = SysString.GetCardNameFull_oneLine(card.card_id);
        uint gained = card.card_exp - before.Exp;
        m_labelExpNum.Text = $"{MemberColour.Of(gained > 0)}+{gained:N0}";
        (m_at, m_end) = (LevelOf(before.Level, before.Exp), LevelOf(card.card_level, card.card_exp));
        (m_starAt, m_starEnd) = (StarOf(before.StarLevel, before.StarExp), StarOf(card.star_level, card.star_exp));
        TouchEvents.Of(m_tapArea).Click = _ => (m_at, m_starAt) = (m_end, m_starEnd);
        Show(false);
    }

    /// <summary>The dialog has come.</summary>
    public void OnInFInish() => m_counts = true;

    protected override void Tick(float step)
    {
        if (m_hop > 0) Hop(m_hop - step);
        if (!m_counts) return;
        int level = (int)m_at, star = (int)m_starAt;
        (m_at, m_starAt) = (Math.Min(m_at + step, m_end), Math.Min(m_starAt + step, m_starEnd));
        bool rises = (int)m_at > level || (int)m_starAt > star;
        if (rises)
        {
            AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName)?.playSe(LevelCue);
            Hop(HopTime);
        }
        m_counts = m_at < m_end || m_starAt < m_starEnd;
        if (!m_counts) m_tapArea.Object.Active = false;
        Show(rises);
    }

    /// <summary>The card's picture leaves the ground for a moment.</summary>
    void Hop(float left)
    {
        var card = m_card.Object;
        float before = Height(m_hop);
        m_hop = Math.Max(left, 0);
        card.Place += new Vector3(0, Height(m_hop) - before, 0);

        static float Height(float left) => HopHeight * MathF.Sin(MathF.PI * left / HopTime);
    }

    /// <summary>At the last level there is no next one.</summary>
    float LevelOf(int level, uint exp)
    {
        int id = m_uCard.card_id;
        if (level >= SysMaster.GetCardMaxLevel(id)) return level;
        long from = SysMaster.GetLevelTotalExp(level, id), to = SysMaster.GetLevelTotalExp(level + 1, id);
        return level + Math.Clamp((exp - from) / (float)(to - from), 0, 0.999f);
    }

    float StarOf(int level, int exp) =>
        level >= m_starMax ? level
            : level + Math.Clamp(exp - (level - 1) * CardTraining.StarLevelExp, 0, CardTraining.StarLevelExp - 1) / (float)CardTraining.StarLevelExp;

    void Show(bool rises)
    {
        int id = m_uCard.card_id, level = (int)m_at, most = SysMaster.GetCardMaxLevel(id), star = (int)m_starAt, more = level - m_before.Level;
        m_labelLevelNum.Text = $"{MemberColour.Of(more > 0)}{level}{MemberColour.Plain} / {most}{(more > 0 ? $"  {MemberColour.Changed}+{more}" : "")}";
        m_expGauge.Filled = level >= most ? 1 : m_at - level;
        long next = level >= most ? 0 : SysMaster.GetLevelTotalExp(level + 1, id) - SysMaster.GetLevelTotalExp(level, id);
        m_expRestNum.Text = level >= most ? ""
            : string.Format(SysString.GetMember(Words.Mb_InfoSet04) ?? "{0}", $"{(long)Math.Ceiling(next * (1 - (m_at - level))):N0}");

        SysMaster.CardParamator was = SysMaster.GetCardParamator(id, m_before.Level, m_uCard.specialtraining),
            now = SysMaster.GetCardParamator(id, level, m_uCard.specialtraining);
        (int Now, int More)[] values =
            [(now.comedy, now.comedy - was.comedy), (now.action, now.action - was.action), (now.serious, now.serious - was.serious)];
        for (int i = 0; i < values.Length; i++)
        {
            Rolling.Of(m_value[i]).Follow(values[i].Now);
            m_more[i].Text = values[i].More > 0 ? $"+{values[i].More}" : "";
        }

        m_skillGauge.Filled = star >= m_starMax ? 1 : m_starAt - star;
        m_labelLeadSkillLvNum.Text = $"{MemberColour.Of(star > m_before.StarLevel)}{SysString.Level} {star}{MemberColour.Plain} / {m_starMax}";
        if (rises || !m_counts) m_labelLeadSkillInfo.Text = m_starMax == 0 ? "" : SysMaster.GetStarSkillEffectString(id, star, AppSceneMemberStaging.TagName);
    }
}
