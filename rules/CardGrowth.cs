using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using CardRules = Comm.Core.Api.Info.Low.Response.Card.CardObject;

namespace Quorel.Rules;

/// <summary>How well a card acts in each of the three genres.</summary>
public readonly record struct CardValues(int Comedy, int Action, int Serious);

/// <summary>How cards grow, by the tables that the server hands out.</summary>
public static class CardGrowth
{
    /// <param name="trainingStage">How far special training has brought the card, from 0.</param>
    /// <param name="boost">The factor of a card that an event favours.</param>
    public static CardValues ComputeValues(CardRules rules,
        MCardObject card, int level, int trainingStage, double? boost = null)
    {
        double growth = rules.param!.levelup_param_add![card.rarity];
        int trainingBonus = rules.specialtraining!.add_parameter![card.rarity] * trainingStage;
        int valueSum = card.comedy + card.action + card.serious;
        return new(ComputeValue(card.comedy), ComputeValue(card.action), ComputeValue(card.serious));

        int ComputeValue(int baseValue)
        {
            int growthPerLevel = (int)(baseValue * growth / valueSum);
            int value = baseValue + trainingBonus + (level - 1) * growthPerLevel;
            return boost is { } factor ? (int)(value * factor) : value;
        }
    }

    public static int MaxLevel(CardRules rules, MCardObject card) =>
        rules.param!.level_max![card.rarity] + (card.bloom == 0 ? 0 : rules.bloom!.add_level![card.bloom]);

    /// <summary>The experience from level 1 to a level.</summary>
    public static int TotalExp(CardRules rules, MCardObject card, int level)
    {
        var table = rules.param!.levelup_exp!;
        int steps = Math.Max(level - 1, 0);
        int levelSum = steps * (level + 2) / 2; // 2 + 3 + ... + level
        return steps * table.basic_val![card.rarity] + levelSum * table.level_coefficient![card.rarity];
    }

    /// <summary>What is still missing to the next level; nothing at the last one.</summary>
    public static uint NextLevelExp(CardRules rules, MCardObject card, int level, uint exp) =>
        level >= MaxLevel(rules, card) ? 0 : (uint)Math.Max(0, TotalExp(rules, card, level + 1) - (long)exp);

    /// <summary>The level and experience after a gain. At the last level nothing more is gained.</summary>
    public static (int Level, uint Exp) AddExp(CardRules rules, MCardObject card, int level, uint exp, int gain)
    {
        int maxLevel = MaxLevel(rules, card);
        if (level >= maxLevel) return (level, exp);
        long totalExp = Math.Min(exp + (long)gain, TotalExp(rules, card, maxLevel));
        while (level < maxLevel && totalExp >= TotalExp(rules, card, level + 1)) level++;
        return (level, (uint)totalExp);
    }

    /// <summary>Coins for a stage of bloom, from 1.</summary>
    public static int BloomPrice(CardRules rules, MCardObject card, int bloomStage) =>
        rules.bloom!.consume_coin![card.rarity][bloomStage];

    /// <summary>Coins for a stage of training, from 1.</summary>
    public static int TrainingPrice(CardRules rules, MCardObject card, int trainingStage) =>
        rules.specialtraining!.consume_coin![card.rarity][trainingStage];

    /// <summary>The items that a stage of training uses up; null for a stage that the card doesn't have.</summary>
    public static ItemEventInfoRootObject? TrainingItems(MCardObject card, int trainingStage) => trainingStage switch
    {
        1 => card.specialtraining1,
        2 => card.specialtraining2,
        3 => card.specialtraining3,
        _ => null,
    };
}
