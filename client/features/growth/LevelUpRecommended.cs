using Quorel.Features.Member;
using static Quorel.Features.Cards.SortFilterCommon;
using MaterialCardType = Quorel.Features.Member.MemberCardDataManager.MaterialCardType;
using MemberButtonType = Quorel.Features.Growth.MemberLevelUpRecommended.MemberButtonType;
using RarityButtonType = Quorel.Features.Growth.MemberLevelUpRecommended.RarityButtonType;
using SelectCardData = Quorel.Features.Member.LevelUpSelectData.SelectCardData;
using SelectRarity = Quorel.Features.Member.MemberCardDataManager.SelectRarity;

namespace Quorel.Features.Growth;

/// <summary>
/// Chooses the cards that the player can best spare for a level-up: same attribute first. It never takes cards that are
/// locked, busy, in bloom or trained, the last one of a rare or risen card, or those that could still make that one
/// bloom.
/// </summary>
public static class LevelUpRecommended
{
    static readonly SortType[] s_keys = [SortType.Rarity, SortType.CardLevel, SortType.Total, SortType.CardId];
    static readonly OrderType[] s_orders =
        [OrderType.Descending, OrderType.Ascending, OrderType.Ascending, OrderType.Ascending];

    public static List<SelectCardData> SelectRecommended(UCardObject card, IReadOnlyList<RarityButtonType> rarities,
        MemberButtonType memberType)
    {
        int attribute = SysMaster.GetCardObject(card.card_id)?.attr_type ?? 0;
        // A card at its top level gains nothing from plain ones.
        bool canUsePlain = card.card_level < SysMaster.GetCardMaxLevel(card.card_id);
        List<SelectRarity> allowedRarities = [.. ((SelectRarity[])[SelectRarity.SR, SelectRarity.R, SelectRarity.N])
            .Where(rarity => (canUsePlain || rarity != SelectRarity.N)
                && (rarities.Contains(RarityButtonType.All) || rarities.Contains((RarityButtonType)rarity)))];
        return [.. (memberType switch
        {
            MemberButtonType.ExpOthers => FindCoaches(MaterialCardType.Exp),
            MemberButtonType.SkillOthers => FindCoaches(MaterialCardType.Skill),
            _ => FindMembers(),
        }).Take(LevelUpSelectData.MaxSelect)];

        IEnumerable<SelectCardData> FindCoaches(MaterialCardType type) =>
            ((bool[])[true, false])
                .SelectMany(hasSameAttribute => allowedRarities.SelectMany(rarity => MemberCardDataManager.MaterialRecommeded(attribute,
                    type, rarity, hasSameAttribute))).Select(static id => new SelectCardData(null, id));

        IEnumerable<SelectCardData> FindMembers()
        {
            var allCards = MemberCardDataManager.Instance!.memberCardDataList;
            HashSet<long> neededCardNumbers = [.. allCards.Where(static one => !one.IsPlain)
                .GroupBy(static one => one.BloomGroupId)
                .SelectMany(static same => same.OrderByDescending(static one => one.Bloom)
                    .ThenByDescending(static one => one.CardLevel)
                    .Take(1 + SysMaster.Instance.m_card!.Count(card => card.bloom_group_id == same.Key
                        && card.bloom > same.Max(static one => one.Bloom))))
                .Select(static one => one.CardNo)];
            return allCards.Sort(s_orders, s_keys, FilterData.Of(FilterType.NonBlooming, FilterType.NonSpecialTraining),
                null)
                .Where(candidate => candidate.CardNo != card.card_no && !neededCardNumbers.Contains(candidate.CardNo)
                    && !candidate.grayedOutData.levelUpPertner && allowedRarities.Contains((SelectRarity)candidate.Rarity))
                .OrderBy(candidate => candidate.mCardData.attr_type != attribute)
                .Select(static candidate => new SelectCardData(candidate.uCardObj, candidate.CardId));
        }
    }
}
