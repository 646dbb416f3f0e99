using CardRulesObject = Comm.Core.Api.Info.Low.Response.Card.CardObject;
using SeasonBadge = Quorel.Ui.Cards.UICardIcon.SeasonBadge;

namespace Quorel.Data;

// The values of cards at a level, and the experience that the next level needs.
public static partial class SysMaster
{
    /// <summary>What cards of each rarity can reach, and what it takes.</summary>
    public static CardRulesObject CardRules => lowData.card!;

    public sealed record CardParamator(int comedy, int action, int serious)
    {
        public int Total => comedy + action + serious;
    }

    /// <param name="specialtraining">The stage of special training, from 0.</param>
    /// <param name="parameter_coefficient">The factor of a card that an event favours.</param>
    public static CardParamator GetCardParamator(int card_id, int card_level,
        int specialtraining, double? parameter_coefficient = null) =>
            GetCardParamator(GetCardObject(card_id)!, card_level, specialtraining, parameter_coefficient);

    /// <inheritdoc cref="GetCardParamator(int, int, int, double?)"/>
    public static CardParamator GetCardParamator(MCardObject card, int card_level,
        int specialtraining, double? parameter_coefficient = null)
    {
        var cardValues =
            CardGrowth.ComputeValues(CardRules, card, card_level, specialtraining, parameter_coefficient);
        return new(cardValues.Comedy, cardValues.Action, cardValues.Serious);
    }

    /// <summary>Returns the card one stage of bloom later; null in the last stage, and for chorus cards.</summary>
    public static MCardObject? GetNextBloom(MCardObject card) =>
        Array.Find(Instance.m_card ?? [],
            one => one.bloom_group_id == card.bloom_group_id && one.bloom == card.bloom + 1);

    public static int GetCardMaxLevel(int card_id) => GetCardMaxLevel(GetCardObject(card_id)!);
    public static int GetCardMaxLevel(MCardObject card) => CardGrowth.MaxLevel(CardRules, card);
    public static uint GetLevelTotalExp(int cardlevel, int card_id) =>
        (uint)CardGrowth.TotalExp(CardRules, GetCardObject(card_id)!, cardlevel);

    public static uint GetCardNextLevelExp(int card_id, int currentLevel, uint currentCardExp) =>
        CardGrowth.NextLevelExp(CardRules, GetCardObject(card_id)!, currentLevel, currentCardExp);

    public static int GetIntimacyMax_01(int card_id) => GetIntimacyMax_02(GetCardObject(card_id)!.rarity);
    public static int GetIntimacyMax_02(int rarity) => CardRules.param!.intimacy_max![rarity]; // _01 takes a card

    /// <summary>Returns a favoured card's factor, or null when there is none or its text is no number.</summary>
    public static double? GetBoostCoefficient(MEventBoostCardObject? boost) =>
        double.TryParse(boost?.parameter_coefficient, CultureInfo.InvariantCulture, out double factor) ? factor : null;

    /// <summary>Returns the ways in which events favour the card.</summary>
    public static List<SeasonBadge> GetSeasonBadgeList(List<MEventBoostCardObject>? boostList, int card_id) =>
        GetBoostCardObjectList(boostList, card_id).ConvertAll(static boost => (SeasonBadge)boost.boost_type);
}
