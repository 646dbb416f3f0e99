using System.Globalization;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using CardRules = Comm.Core.Api.Info.Low.Response.Card.CardObject;

namespace Quorel.Rules;

/// <summary>A card that is given away so that another one grows.</summary>
/// <param name="Kind">The <see cref="Sys.CharaType"/> of its character.</param>
/// <param name="Exp">The card's own experience; null for a card of which only a count is kept.</param>
public readonly record struct PartnerCardData(MCardObject Card, int Kind, uint? Exp)
{
    public bool IsLevelCoach => Kind == (int)Sys.CharaType.ExpOthers;

    public bool IsSkillCoach => Kind == (int)Sys.CharaType.SkillOthers;
}

/// <summary>What a level-up costs and brings.</summary>
public sealed record LevelUpTotalStatus(int Levels, int Exp, int Coins,
    int StarLevels, int StarExp, bool IsLevelMax, bool IsStarLevelMax);

/// <summary>Computes what a card gains when other cards are given away for it.</summary>
public static class CardTraining
{
    public const int StarLevelMax = 10, StarLevelExp = 100;

    /// <summary>The most cards that one level-up takes.</summary>
    public const int MaxMaterials = 20;

    public const int MaxOfAKind = 999;

    /// <param name="starMax">The highest level of the card's lead skill, 0 without one.</param>
    /// <param name="starExpFactor">More than 1 while a campaign runs.</param>
    public static LevelUpTotalStatus ComputeLevelUp(CardRules rules, MCardObject card, UCardObject ownCard,
        IEnumerable<PartnerCardData> materials, int starMax, double starExpFactor)
    {
        // Client and server may have the cards in different orders, so both compute with the same one.
        var entries = materials.Select(material => (Material: material, StarWorth: StarCoefficient(rules, material),
            Exp: ExpOf(rules, card, material))).OrderByDescending(static entry => entry.StarWorth)
            .ThenByDescending(static entry => entry.Exp).ToList();
        var (starLevels, starExp, isStarMax) =
            ComputeStarExp(ownCard, entries.Select(entry => entry.StarWorth), starMax, starExpFactor);

        int level = ownCard.card_level;
        int maxLevel = CardGrowth.MaxLevel(rules, card);
        int coins = 0;
        long exp = ownCard.card_exp;
        long maxExp = CardGrowth.TotalExp(rules, card, maxLevel);
        double coinsPerExp = ParseNumber(rules.selftraining!.coin_coefficient!.coefficient!);
        foreach (var (material, _, cardExp) in entries)
        {
            double expCoins = 0;
            if (level < maxLevel)
            {
                // Experience beyond the last level is neither gained nor paid for.
                long excessExp = Math.Max(0, exp + (int)cardExp - maxExp);
                exp += (int)cardExp - excessExp;
                expCoins = cardExp * coinsPerExp - excessExp * coinsPerExp;
                while (level < maxLevel && exp >= CardGrowth.TotalExp(rules, card, level + 1)) level++;
            }
            coins += ownCard.card_level * FixedCoins(rules, material) + (int)expCoins;
        }
        return new(level - ownCard.card_level, (int)(exp - ownCard.card_exp), coins, starLevels, starExp,
            level >= maxLevel, isStarMax);
    }

    static (int Levels, int Exp, bool Capped) ComputeStarExp(UCardObject ownCard, IEnumerable<double> materialWorths,
        int maxLevel, double campaignFactor)
    {
        if (ownCard.star_level == 0 || ownCard.star_level >= maxLevel) return (Levels: 0, Exp: 0, Capped: true);
        int progress = ownCard.star_exp - (ownCard.star_level - 1) * StarLevelExp;
        int gainedLevels = 0;
        int exp = 0;
        foreach (double materialWorth in materialWorths)
        {
            int starLevel = ownCard.star_level + gainedLevels;
            int cardExp = (int)((StarLevelMax + 1 - starLevel) * materialWorth * campaignFactor);
            progress += cardExp;
            exp += cardExp;
            for (; progress >= StarLevelExp; progress -= StarLevelExp)
            {
                gainedLevels++;
                if (ownCard.star_level + gainedLevels < maxLevel) continue;
                // Experience beyond the last level is lost.
                int expToLastLevel = (maxLevel - 1) * StarLevelExp - ownCard.star_exp;
                return (gainedLevels, expToLastLevel, Capped: true);
            }
        }
        return (gainedLevels, exp, Capped: false);
    }

    static double ExpOf(CardRules rules, MCardObject card, PartnerCardData material)
    {
        var (table, rarity) = (rules.selftraining!.exp!, material.Card.rarity);
        double exp = material.IsLevelCoach
            ? table.exclusive![rarity] // for coaches
            : table.basic_val![rarity];
        // A trained card passes on a part of its own experience, if that is more.
        if (!material.IsLevelCoach && material.Exp is { } ownExp && ownExp > exp)
            exp = Math.Max(exp, (int)(ownExp * ParseNumber(table.carry_exp_coefficient![rarity])));
        return material.Card.attr_type == card.attr_type ? exp * ParseNumber(table.attr_bonus!) : exp;
    }

    static int FixedCoins(CardRules rules, PartnerCardData material)
    {
        var table = rules.selftraining!.coin_coefficient!;
        bool isCoach = material.IsLevelCoach || material.IsSkillCoach;
        return (isCoach ? table.exclusive! : table.card!).GetValueOrDefault(material.Card.rarity);
    }

    static double StarCoefficient(CardRules rules, PartnerCardData material)
    {
        var table = rules.selftraining!.skill_exp!;
        bool isSkillCoach = material.IsSkillCoach;
        return (isSkillCoach ? table.exclusive! : table.rarity_coefficient!).GetValueOrDefault(material.Card.rarity);
    }

    /// <summary>The coins that the player gets for selling a card.</summary>
    public static int SalePrice(CardRules rules, MCardObject card, int kind, int level) =>
        kind == (int)Sys.CharaType.SellOthers
            ? rules.sales!.exclusive!.GetValueOrDefault(card.rarity) // for cards that can only be sold
            : rules.sales!.basic_val!.GetValueOrDefault(card.rarity)
                + rules.sales.level_coefficient!.GetValueOrDefault(card.rarity) * level;

    /// <summary>Reads a decimal number, which records carry as text.</summary>
    public static double ParseNumber(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
