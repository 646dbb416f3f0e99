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
/// locked, busy, in bloom or trained, the last copy of a rare or grown card, or copies with which such a card could
/// still bloom.
/// </summary>
public static class LevelUpRecommended
{
    static readonly SortType[] s_keys = [SortType.Rarity, SortType.CardLevel, SortType.Total, SortType.CardId];
    static readonly OrderType[] s_orders =
        [OrderType.Descending, OrderType.Ascending, OrderType.Ascending, OrderType.Ascending];

    public static List<SelectCardData> SelectRecommended(UCardObject card,
        IReadOnlyList<RarityButtonType> rarities, MemberButtonType memberType)
    {
        int attribute = SysMaster.GetCardObject(card.card_id)?.attr_type ?? 0;
        // A card at its top level gains nothing from cards of rarity N.
        bool canUseNormalCards = card.card_level < SysMaster.GetCardMaxLevel(card.card_id);
        bool isEachRarityChosen = rarities.Contains(RarityButtonType.All);
        List<SelectRarity> allowedRarities = [.. ((SelectRarity[])[SelectRarity.SR, SelectRarity.R, SelectRarity.N])
            .Where(rarity => isEachRarityChosen || rarities.Contains((RarityButtonType)rarity))
            .Where(rarity => canUseNormalCards || rarity != SelectRarity.N)];
        return [.. (memberType switch
        {
            MemberButtonType.ExpOthers => FindCoaches(MaterialCardType.Exp),
            MemberButtonType.SkillOthers => FindCoaches(MaterialCardType.Skill),
            _ => FindMembers(),
        }).Take(LevelUpSelectData.MaxSelect)];

        IEnumerable<SelectCardData> FindCoaches(MaterialCardType type)
        {
            return FindIds(hasSameAttribute: true).Concat(FindIds(hasSameAttribute: false))
                .Select(static id => new SelectCardData(uCardObj: null, id));

            IEnumerable<int> FindIds(bool hasSameAttribute) => allowedRarities.SelectMany(rarity =>
                MemberCardDataManager.MaterialRecommeded(attribute, type, rarity, hasSameAttribute));
        }

        IEnumerable<SelectCardData> FindMembers()
        {
            var allCards = MemberCardDataManager.Instance!.memberCardDataList;
            HashSet<long> neededCardNumbers = [.. allCards.Where(static ownCard => !ownCard.IsUntouchedCommonCard)
                .GroupBy(static ownCard => ownCard.BloomGroupId).SelectMany(FindNeededCopies)
                .Select(static ownCard => ownCard.CardNo)];
            var untrainedCards = FilterData.Of(FilterType.NonBlooming, FilterType.NonSpecialTraining);
            return allCards.Sort(s_orders, s_keys, untrainedCards, boostCards: null)
                .Where(candidate => candidate.CardNo != card.card_no && !neededCardNumbers.Contains(candidate.CardNo))
                .Where(candidate => !candidate.grayedOutData.levelUpPertner
                    && allowedRarities.Contains((SelectRarity)candidate.Rarity))
                .OrderBy(candidate => candidate.mCardData.attr_type != attribute)
                .Select(static candidate => new SelectCardData(candidate.uCardObj, candidate.CardId));
        }

        // Returns the copies of a card that the player needs: the one with the most blooms, and one more for each bloom
        // that is still ahead.
        static IEnumerable<MemberCardData> FindNeededCopies(IGrouping<int, MemberCardData> copies)
        {
            int highestBloom = copies.Max(static copy => copy.Bloom);
            int bloomsLeft = SysMaster.Instance.m_card!.Count(card => card.bloom_group_id == copies.Key
                && card.bloom > highestBloom);
            int neededCount = 1 + bloomsLeft;
            return copies.OrderByDescending(static copy => copy.Bloom)
                .ThenByDescending(static copy => copy.CardLevel).Take(neededCount);
        }
    }
}
