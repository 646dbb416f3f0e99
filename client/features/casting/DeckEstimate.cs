/*
 * Works out what one unit and its guest would earn, and writes the result into the DeckInfo and
 * the show data that the caller passes in. EstimatePoints is the way in: it finds supporters and
 * link skills, turns every card into one value for the show's attribute, and then takes either the
 * duel path or the show path. Both paths build a ShowEstimate.CalculationValue and spread its
 * points over the boosts. The per-unit details go to Etude.DeckPoint or Digest.DeckPoint under the
 * unit's number, where a start of the duel reads them later.
 */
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
    public sealed record Skills(SkillStarDataSet Star, SkillAdlibDataSet Adlib,
        SkillLinkDataSet Link, SkillEventDataSet Event);

    /// <summary>
    /// Fills in the unit's supporters, its link skills and its points for each boost. Without a guest or with an empty
    /// place, the points are 0.
    /// </summary>
    public static void EstimatePoints(DigestData.Info info,
        DigestData.DeckInfo deck, DigestData.GuestInfo? guest, Skills skills)
    {
        var basicInfo = info.BasicInfo;
        // Empty places stay in this array as null but are dropped from the list of cards below.
        // Comparing the two lengths therefore shows whether the unit is complete.
        long?[] castCardNumbers = deck.deckInfo.Cards;
        var cards = castCardNumbers.OfType<long>().Select(GetCardObject).OfType<UCardObject>().ToList();
        // Supporters and link skills are set before the early return, so they are up to date even
        // for an incomplete unit. Link skills need the guest's card too, hence the empty list
        // without one.
        deck.supporCardtList = FindSupporters(basicInfo.attrType, castCardNumbers);
        deck.skillLinlList = guest == null
            ? []
            : FindLinkSkills(info, [.. cards.Select(static card => card.card_id), guest.cardId], skills);
        // The index is the boost, so the array is as long as the table of factors. A fresh array
        // of zeros also clears earlier points in case the method returns below.
        deck.PointsByBoost = new long[ShowEstimate.PointFactorsBySp.Count];
        deck.Estimate = default;
        if (guest == null || cards.Count < castCardNumbers.Length) return;

        // The unit's cards come first, in the order of their places, and the guest comes last. The
        // cut that yields the actors' points further down relies on this order.
        double[] cardValues = [.. cards.Select(card => GetCardValue(basicInfo.attrType, card, boostingShow: info)),
            GetCardValue(basicInfo.attrType, guest.cardId, guest.cardLevel, guest.specialtraining, boostingShow: info)];
        // Starts at 1, so a unit without link skills is left unchanged; factors of 1.1 and 1.2
        // give 1.32. FindLinkSkills drops factors of 0, which would otherwise wipe out the whole
        // product.
        double linkFactor = deck.skillLinlList.Aggregate(1.0,
            (product, linkSkill) => product * FactorOf(linkSkill, basicInfo.attrType));
        // Supporters count without the event's boost, the same value by which FindSupporters ranks
        // them.
        double supportValue = deck.supporCardtList.Sum(cardNo =>
            GetCardValue(basicInfo.attrType, GetCardObject(cardNo)!, boostingShow: null));
        // A duel counts neither troupe members nor star skills. The ad-libs of the first card and
        // of the guest take their place.
        if (basicInfo.IsEventEtude)
        {
            var leadAdlib = FindAdlib(cards[0].card_id, GetAdlibSkillLevel(cards[0].specialtraining));
            var guestAdlib = FindAdlib(guest.cardId, guest.adlibSkillLevel);
            deck.Estimate = new(cardValues.Sum(), CardsOfSeasonCount: 0,
                leadAdlib.Factor, guestAdlib.Factor, linkFactor, supportValue);
            // The chances are still open here, so the points without ad-libs are kept apart from
            // what each ad-lib would add. PointsByBoost holds only the former until the duel
            // starts and the draw is made.
            var (points, leadBonus, guestBonus) = deck.Estimate.DuelPoints;
            info.Etude.DeckPoint[deck.deckNo] = new(leadAdlib.Chance, guestAdlib.Chance, MultiplyByBoosts(points),
                MultiplyByBoosts(leadBonus), MultiplyByBoosts(guestBonus));
            deck.PointsByBoost = MultiplyByBoosts(points);
            return;
        }
        // The guest counts like the unit's own cards. A card whose character isn't found is tested
        // as troupe 0, and in a vote event no card counts.
        int matchingCount = basicInfo.IsEventVote
            ? 0
            : cards.Select(static card => card.card_id).Append(guest.cardId)
                .Count(id => ShowEstimate.IsOfTeam(
                    SysMaster.GetCharaObjectFromCardID(id)?.team_type ?? 0, info.Digest.teamType));
        // The first card leads the unit, and its star skill works only if it suits the show's
        // attribute. A guest from the camp is exempt from that test.
        double leadFactor = GetStarFactor(cards[0].card_id, cards[0].star_level, suitsEverywhere: false);
        double guestFactor = GetStarFactor(guest.cardId, guest.starSkillLevel,
            suitsEverywhere: guest.guestType == Sys.DigestGuestType.CampMember);
        deck.Estimate = new(cardValues.Sum(), matchingCount, leadFactor, guestFactor, linkFactor, supportValue);
        deck.PointsByBoost = MultiplyByBoosts(deck.Estimate.ShowPoints);
        // Cuts off the guest at the end of the values. The unit is complete at this point, so
        // exactly its own cards remain, each still at the index of its place.
        double[] actorPoints = [.. cardValues[..castCardNumbers.Length]
            .Select(value => value * deck.Estimate.TeamFactor * deck.Estimate.SkillFactor)];
        // The outer index is the boost and the inner one the place in the unit.
        info.Digest.DeckPoint[deck.deckNo] =
            [.. ShowEstimate.PointFactorsBySp.Select(boost => actorPoints.Select(points => points * boost).ToArray())];

        static long[] MultiplyByBoosts(long points) =>
            [.. ShowEstimate.PointFactorsBySp.Select(boost => points * boost)];

        // Looks up the card's star skill, tests its attribute and then finds the effect for the
        // level. If any step fails, the result is the neutral factor 1, not 0.
        double GetStarFactor(int cardId, int level, bool suitsEverywhere)
        {
            const double factorWithoutEffect = 1;
            int? skillId = SysMaster.GetCardObject(cardId)?.skill_star_id;
            if (skills.Star.skillStarDataList.Find(starSkill => starSkill.mSkillStartID == skillId) is not { } skill)
                return factorWithoutEffect;
            if (!suitsEverywhere && !SuitsAttribute(skill.mComedy, skill.mAction, skill.mSerious))
                return factorWithoutEffect;
            var effect = skills.Star.skillStarEffectDataList.Find(levelEffect =>
                levelEffect.mEffectTypeId == skill.mEffectType && levelEffect.mSkillLevel == level);
            // The target types are a comma-separated list, so whole entries are compared: "1,3"
            // contains the wanted type, "12" doesn't. A missing effect yields false, which is why
            // the effect can be read without a check in the next line.
            bool raisesPoints = effect?.mTargetType?.Split(',').Contains(PointsTarget) == true;
            return raisesPoints ? effect!.mEffectValue : factorWithoutEffect;
        }

        (double Chance, double Factor) FindAdlib(int cardId, int level)
        {
            // Without a suitable ad-lib the chance is 0, and a draw against 0 per cent can't
            // succeed.
            if (SysMaster.GetAdlibSkillSet(cardId, level, skills.Adlib) is not { } skill
                || !SuitsAttribute(skill.isEffect_co, skill.isEffect_ac, skill.isEffect_sr))
                return (Chance: 0, Factor: 0);
            return (skill.rateNum, skill.effectValue);
        }

        bool SuitsAttribute(bool comedy, bool action, bool serious) => basicInfo.attrType switch
        {
            Sys.AttrType.Comedy => comedy,
            Sys.AttrType.Action => action,
            Sys.AttrType.Serious => serious,
            _ => false,
        };
    }

    /// <param name="boostingShow">The show whose event favours cards; null leaves the event out.</param>
    static int GetCardValue(Sys.AttrType attribute, int cardId,
        int cardLevel, int specialTraining, DigestData.Info? boostingShow)
    {
        // A null boost means that no event is taken into account, as for supporters. Otherwise the
        // coefficient comes from the card's entry in the event's list of favoured cards.
        double? boost = boostingShow == null
            ? null
            : SysMaster.GetBoostCoefficient(SysMaster.GetBoostCardObject(boostingShow.EventInfo.boostCardList, cardId));
        return GetAttributeValue(attribute, SysMaster.GetCardParamator(cardId, cardLevel, specialTraining, boost));
    }

    static int GetCardValue(Sys.AttrType attribute, UCardObject card, DigestData.Info? boostingShow) =>
        GetCardValue(attribute, card.card_id, card.card_level, card.specialtraining, boostingShow);

    public static int GetAttributeValue(Sys.AttrType attribute, SysMaster.CardParamator values) => attribute switch
    {
        Sys.AttrType.Comedy => values.comedy,
        Sys.AttrType.Action => values.action,
        Sys.AttrType.Serious => values.serious,
        _ => 0,
    };

    /// <summary>
    /// An attribute other than the three gives 0, and FindLinkSkills then discards every link
    /// skill.
    /// </summary>
    public static double FactorOf(SkillParamator linkSkill, Sys.AttrType attribute) => attribute switch
    {
        Sys.AttrType.Comedy => linkSkill.comedy,
        Sys.AttrType.Action => linkSkill.action,
        Sys.AttrType.Serious => linkSkill.serious,
        _ => 0,
    };

    /// <summary>
    /// The numbers of the player's strongest cards that aren't in the unit, as many as support a show.
    /// </summary>
    static List<long> FindSupporters(Sys.AttrType attribute, long?[] unitCardNumbers) =>
        [.. (User.u_card ?? [])
            .Where(card => !unitCardNumbers.Contains(card.card_no)
                && !SysMaster.CharaType_Material.Contains(
                    (Sys.CharaType)(SysMaster.GetCharaObjectFromCardID(card.card_id)?.chara_type ?? 0)))
            .OrderByDescending(card => GetCardValue(attribute, card, boostingShow: null))
            .ThenByDescending(static card => SysMaster.GetCardObject(card.card_id)?.rarity)
            .ThenByDescending(static card => card.card_no).Take(ShowEstimate.SupportingCardCount)
            .Select(static card => card.card_no)];

    /// <summary>The strongest link skills of these cards. In a camp, the event's own link skills come first.</summary>
    static List<SkillParamator> FindLinkSkills(DigestData.Info info, List<int> cardIds, Skills skills) =>
        [.. GetLinkSkillParamator(cardIds, skills.Link.skillLinkDataList, skills.Event.skillEventDataList,
            info.BasicInfo.programId).Where(linkSkill => FactorOf(linkSkill, info.BasicInfo.attrType) > 0)
            .OrderByDescending(linkSkill =>
                info.BasicInfo.IsEventCamp && linkSkill.linkSkillType == LinkSkillType.Event)
            .ThenByDescending(linkSkill => FactorOf(linkSkill, info.BasicInfo.attrType))
            .Take(ShowEstimate.LinkSkillCount)];
}
