using static Quorel.Data.SysUser;

namespace Quorel.Features.Casting;

/// <summary>
/// Estimates the points that a unit earns. The server computes them by the same rules and refuses any other number.
/// </summary>
public static class DeckEstimate
{
    /// <summary>The target type of star skills that raise the points.</summary>
    const string PointsTarget = "1";

    /// <summary>What the four kinds of skills do at each level.</summary>
    public sealed record Skills(SkillStarDataSet Star, SkillAdlibDataSet Adlib, SkillLinkDataSet Link,
        SkillEventDataSet Event);

    /// <summary>
    /// Fills in the unit's supporters, its link skills and its points for each boost. Without a guest or with an empty
    /// place, the points are 0.
    /// </summary>
    public static void maybePtCalculation(DigestData.Info info, DigestData.DeckInfo deck, DigestData.GuestInfo? guest,
        Skills skills)
    {
        var (basic, row) = (info.BasicInfo, deck.deckInfo);
        long?[] places = row.Cards;
        var cards = places.OfType<long>().Select(GetCardObject).OfType<Comm.Core.Api.GenericObjects.User.UCardObject>()
            .ToList();
        deck.supporCardtList = FindSupporters(basic.attrType, places);
        deck.skillLinlList = guest == null
            ? []
            : FindLinkSkills(info, [.. cards.Select(static card => card.card_id), guest.cardId], skills);
        (deck.satisfyPoint, deck.Estimate) = (new long[ShowEstimate.BoostFactors.Count], default);
        if (guest == null || cards.Count < places.Length) return;

        double[] values = [.. cards.Select(card => GetCardValue(basic.attrType, card.card_id, card.card_level,
            card.specialtraining, boostedBy: info)),
            GetCardValue(basic.attrType, guest.cardId, guest.cardLevel, guest.specialtraining, boostedBy: info)];
        double linkFactor = deck.skillLinlList.Aggregate(1.0,
            (product, link) => product * FactorOf(link, basic.attrType));
        double supportValue = deck.supporCardtList.Sum(no =>
            GetCardValue(basic.attrType, GetCardObject(no)!, boostedBy: null));
        if (basic.IsEventEtude)
        {
            var (leadAdlib, guestAdlib) = (AdlibOf(cards[0].card_id, GetAdlibSkillLevel(cards[0].specialtraining)),
                AdlibOf(guest.cardId, guest.adlibSkillLevel));
            deck.Estimate = new(values.Sum(), 0, leadAdlib.Factor, guestAdlib.Factor, linkFactor, supportValue);
            var (points, leadBonus, guestBonus) = deck.Estimate.DuelPoints;
            info.Etude.DeckPoint[deck.deckNo] = new(leadAdlib.Rate, guestAdlib.Rate, MultiplyByBoosts(points),
                MultiplyByBoosts(leadBonus), MultiplyByBoosts(guestBonus));
            deck.satisfyPoint = MultiplyByBoosts(points);
            return;
        }
        int matchingCount = basic.IsEventVote
            ? 0
            : cards.Select(static card => card.card_id).Append(guest.cardId)
                .Count(id => ShowEstimate.IsOfTeam(SysMaster.GetCharaObjectFromCardID(id)?.team_type ?? 0,
                    info.Digest.teamType));
        deck.Estimate = new(values.Sum(), matchingCount, GetStarFactor(cards[0].card_id, cards[0].star_level, false),
            GetStarFactor(guest.cardId, guest.starSkillLevel, guest.guestType == Sys.DigestGuestType.CampMember),
            linkFactor, supportValue);
        deck.satisfyPoint = MultiplyByBoosts(deck.Estimate.ShowPoints);
        info.Digest.DeckPoint[deck.deckNo] = [.. ShowEstimate.BoostFactors.Select(boost => values[..places.Length]
            .Select(value => value * deck.Estimate.TeamFactor * deck.Estimate.SkillFactor * boost).ToArray())];

        static long[] MultiplyByBoosts(long points) => [.. ShowEstimate.BoostFactors.Select(boost => points * boost)];

        double GetStarFactor(int card, int level, bool suitsEverywhere)
        {
            if (skills.Star.skillStarDataList
                .Find(one => one.mSkillStartID == SysMaster.GetCardObject(card)?.skill_star_id)
                is not { } skill)
                return 1;
            if (!suitsEverywhere && !SuitsAttribute(skill.mComedy, skill.mAction, skill.mSerious)) return 1;
            var effect = skills.Star.skillStarEffectDataList.Find(one => one.mEffectTypeId == skill.mEffectType
                && one.mSkillLevel == level);
            return effect?.mTargetType?.Split(',').Contains(PointsTarget) == true ? effect.mEffectValue : 1;
        }

        (double Rate, double Factor) AdlibOf(int card, int level) =>
            SysMaster.GetAdlibSkillSet(card, level, skills.Adlib) is { } skill
                && SuitsAttribute(skill.isEffect_co, skill.isEffect_ac, skill.isEffect_sr)
                ? (skill.rateNum, skill.effectValue)
                : default;

        bool SuitsAttribute(bool comedy, bool action, bool serious) => basic.attrType switch
        {
            Sys.AttrType.Comedy => comedy,
            Sys.AttrType.Action => action,
            Sys.AttrType.Serious => serious,
            _ => false,
        };
    }

    /// <param name="boostedBy">The show whose event favours cards; null leaves the event out.</param>
    static int GetCardValue(Sys.AttrType attribute, int card, int level, int training, DigestData.Info? boostedBy) =>
        GetAttributeValue(attribute,
            SysMaster.GetCardParamator(card, level, training,
                boostedBy == null
                    ? null
                    : SysMaster.GetBoostCoefficient(SysMaster.GetBoostCardObject(boostedBy.EventInfo.boostCardList,
                        card))));

    static int GetCardValue(Sys.AttrType attribute, Comm.Core.Api.GenericObjects.User.UCardObject card,
        DigestData.Info? boostedBy) =>
        GetCardValue(attribute, card.card_id, card.card_level, card.specialtraining, boostedBy);

    public static int GetAttributeValue(Sys.AttrType attribute, SysMaster.CardParamator values) => attribute switch
    {
        Sys.AttrType.Comedy => values.comedy,
        Sys.AttrType.Action => values.action,
        Sys.AttrType.Serious => values.serious,
        _ => 0,
    };

    public static double FactorOf(SkillParamator link, Sys.AttrType attribute) => attribute switch
    {
        Sys.AttrType.Comedy => link.comedy,
        Sys.AttrType.Action => link.action,
        Sys.AttrType.Serious => link.serious,
        _ => 0,
    };

    /// <summary>The numbers of the player's strongest cards that aren't in the unit.</summary>
    static List<long> FindSupporters(Sys.AttrType attribute, long?[] onStage) =>
        [.. (User.u_card ?? [])
            .Where(card => !onStage.Contains(card.card_no)
                && !SysMaster.CharaType_Material.Contains(
                    (Sys.CharaType)(SysMaster.GetCharaObjectFromCardID(card.card_id)?.chara_type ?? 0)))
            .OrderByDescending(card => GetCardValue(attribute, card, null))
            .ThenByDescending(static card => SysMaster.GetCardObject(card.card_id)?.rarity)
            .ThenByDescending(static card => card.card_no).Take(ShowEstimate.SupporterCount)
            .Select(static card => card.card_no)];

    /// <summary>The strongest links. In a camp those of the event come first.</summary>
    static List<SkillParamator> FindLinkSkills(DigestData.Info info, List<int> cards, Skills skills) =>
        [.. GetLinkSkillParamator(cards, skills.Link.skillLinkDataList, skills.Event.skillEventDataList,
            info.BasicInfo.programId).Where(link => FactorOf(link, info.BasicInfo.attrType) > 0)
            .OrderByDescending(link => info.BasicInfo.IsEventCamp && link.linkSkillType == LinkSkillType.Event)
            .ThenByDescending(link => FactorOf(link, info.BasicInfo.attrType)).Take(ShowEstimate.LinkSkillCount)];
}
