using Quorel.Features.Member;
using SelectCardData = Quorel.Features.Member.LevelUpSelectData.SelectCardData;

namespace Quorel.Features.Growth;

/// <summary>
/// Shows what the chosen cards would do for the card that is levelled up. The server computes it by the same rules.
/// </summary>
public sealed class MemberLevelUpInfo : Component
{
    [Authored] UICard m_card = null!;
    [Authored]
    Label m_labelName = null!, m_labelLv = null!, m_labelLvAfter = null!, m_labelExp = null!, m_labelRest = null!,
        m_labelCoinNum = null!, m_labelRestCoin = null!;

    /// <summary>
    /// The progress to the next level: the present one, and the one that the chosen cards would bring.
    /// </summary>
    [Authored] Sprite m_gauge = null!, m_gaugeAfter = null!;
    [Authored] StarSkill m_starSkill = null!;

    UCardObject m_uCardObj = null!;
    double m_skillPerMagnification;

    /// <summary>What the chosen cards would bring.</summary>
    public LevelUpTotalStatus Result { get; private set; } = null!;

    /// <summary>Returns the card's levels before the level-up, for the animation that follows.</summary>
    public ProductionData GetProductionData() =>
        new(m_uCardObj.card_level, m_uCardObj.card_exp, m_uCardObj.star_level, m_uCardObj.star_exp);

    public void Init(UCardObject card)
    {
        m_skillPerMagnification = CampaignPop.GetStarSkillFactor();
        BaseCardUpdate(card);
        LongTapHelper.Get(m_card.Object).OnLongTap = () => MemberDialogManager.Instance!.ProfileDialogOpen(m_uCardObj);
    }

    public void BaseCardUpdate(UCardObject card)
    {
        m_uCardObj = card;
        m_card.Init(card, MemberManager.TagName);
        m_labelName.Text = SysString.GetCardNameFull_oneLine(card.card_id);
        m_starSkill.Init(card);
    }

    /// <summary>
    /// Shows what the chosen cards would bring, and returns whether the top levels are reached and whether coins are
    /// short.
    /// </summary>
    public LevelUpSelectData.GrayedOutFlagCategory SetInfo(IReadOnlyList<SelectCardData> chosenCards)
    {
        Result = ComputeGain(chosenCards);
        var gain = Result;
        var ownCard = m_uCardObj;
        int maxLevel = SysMaster.GetCardMaxLevel(ownCard.card_id);
        int level = ownCard.card_level + gain.Levels;
        int coinsLeft = MemberManager.Instance!.PossessionCoin - gain.Coins;
        uint exp = ownCard.card_exp + (uint)gain.Exp;
        m_labelLv.Text = $"{ownCard.card_level} →";
        m_labelLvAfter.Text = $"{MemberColour.ForChange(gain.Levels > 0)}{level}{MemberColour.Plain}/{maxLevel}";
        Rolling.Of(m_labelExp, MemberColour.ForChange(gain.Exp > 0) + "{0:+#,0;;–}").Follow(gain.Exp);
        m_labelRest.Text = Mb_InfoSet04.Text(SysMaster.GetCardNextLevelExp(ownCard.card_id, level, exp));
        m_gauge.Filled = ownCard.card_level >= maxLevel ? 1 : SysUser.CardNextLevelGauge(ownCard,
            addLevel: 0, addTotalExp: 0);
        // At the top level the gauge is full if the chosen cards lead there, and empty if the card was there before.
        if (level >= maxLevel) m_gaugeAfter.Filled = gain.Levels > 0 ? 1 : 0;
        else m_gaugeAfter.Filled = SysUser.CardNextLevelGauge(ownCard, gain.Levels, (uint)gain.Exp);
        // With a new level, the whole gauge shows what would be gained, so the present progress is hidden.
        m_gauge.Object.Active = gain.Levels == 0;

        m_starSkill.Show(gain);
        Rolling.Of(m_labelCoinNum).Follow(gain.Coins);
        Rolling.Of(m_labelRestCoin, MemberColour.ForAmount(isTooSmall: coinsLeft < 0) + "{0:N0}").Follow(coinsLeft);
        return new(gain.IsLevelMax, gain.IsStarLevelMax, coinsLeft < 0);
    }

    /// <summary>
    /// Returns the candidates that really help the card, in their order and up to the most that can be chosen.
    /// </summary>
    /// <param name="isSkillRecommended">Whether only the star skill counts.</param>
    public List<SelectCardData> SetInfoRecommended(IReadOnlyList<SelectCardData> candidates, bool isSkillRecommended)
    {
        var helpfulCards = new List<SelectCardData>();
        var gain = ComputeGain(helpfulCards);
        foreach (var candidate in candidates)
        {
            if (helpfulCards.Count == LevelUpSelectData.MaxSelect || gain is { IsLevelMax: true, IsStarLevelMax: true }
                || isSkillRecommended && gain.IsStarLevelMax)
                break;
            // Plain cards hardly help a skill.
            if (gain.IsLevelMax && SysMaster.GetCardObject(candidate.cardId)?.rarity == (int)Sys.Rarity.N) continue;
            helpfulCards.Add(candidate);
            gain = ComputeGain(helpfulCards);
        }
        return helpfulCards;
    }

    LevelUpTotalStatus ComputeGain(IEnumerable<SelectCardData> chosenCards)
    {
        var usedUpCards = chosenCards.Select(static chosenCard =>
        {
            var card = SysMaster.GetCardObject(chosenCard.cardId)!;
            return new PartnerCardData(
                card, SysMaster.GetCharaObject(card)?.chara_type ?? 0, chosenCard.uCardObj?.card_exp);
        });
        return CardTraining.ComputeLevelUp(SysMaster.CardRules, SysMaster.GetCardObject(m_uCardObj.card_id)!,
            m_uCardObj, usedUpCards, m_starSkill.LevelMax, m_skillPerMagnification);
    }

    public sealed record ProductionData(int Level, uint Exp, int StarLevel, int StarExp);

    /// <summary>The star skill of the card, and how far it would come. Hidden for cards without one.</summary>
    public sealed class StarSkill : Component
    {
        [Authored] Label m_starSkillName = null!, m_starSkillLvNum = null!, m_starSkillRest = null!;
        [Authored] Sprite m_starSkillGauge = null!;
        UCardObject m_uCardData = null!;

        /// <summary>The highest level of the star skill; 0 for a card without one.</summary>
        public int LevelMax { get; private set; }

        public void Init(UCardObject card)
        {
            m_uCardData = card;
            int? starSkillId = SysMaster.GetCardObject(card.card_id)?.skill_star_id;
            LevelMax = MemberManager.StarSkillLevelMax(starSkillId);
            Object.Active = card.star_level != 0 && LevelMax != 0;
            m_starSkillName.Text = starSkillId is { } id && SysMaster.GetSkillStarObject(id) is { } skill
                ? SysString.GetD_LeadSkill(skill.skill_star_name_id) ?? ""
                : "";
        }

        public void Show(LevelUpTotalStatus total)
        {
            int starLevel = m_uCardData.star_level + total.StarLevels;
            int levelExp = (m_uCardData.star_exp + total.StarExp) % CardTraining.StarLevelExp;
            m_starSkillLvNum.Text =
                $"{SysString.Level} {m_uCardData.star_level} → "
                + $"{MemberColour.ForChange(total.StarLevels > 0)}{starLevel}";
            m_starSkillRest.Text = Mb_InfoSet04.Text(starLevel >= LevelMax ? 0 : CardTraining.StarLevelExp - levelExp);
            m_starSkillGauge.Filled = starLevel >= LevelMax ? 1 : levelExp / (float)CardTraining.StarLevelExp;
        }
    }
}
