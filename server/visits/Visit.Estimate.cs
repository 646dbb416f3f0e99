/*
 * Works out a show's points on the server from stored cards and game tables. GetShowUnit turns a
 * deck into five performers and FindGuest supplies a sixth; both return null when that fails, and
 * this has to be handled before Estimate, which needs all six. Estimate then collects the parts of
 * the result: card values, season matches, leader and guest skills, link skills and support from
 * other cards. It returns them side by side in a CalculationValue and doesn't combine them here.
 * The methods read the player's tables and the world's data and change neither.
 */
namespace Quorel.Server.Visits;

/// <summary>Computes what a unit earns in a show, to check the points that the client has sent.</summary>
public sealed partial class Visit
{
    /// <summary>
    /// Compared with whole entries of a skill value's comma-separated target list, so "1,3" matches
    /// and "10" doesn't.
    /// </summary>
    const string PointsTarget = "1";

    /// <summary>The number of cards in a unit, for lessons as for shows.</summary>
    const int UnitSize = 5;

    /// <summary>A card in a show, the player's own or a guest's.</summary>
    /// <param name="No">The number of the player's own card, 0 for a guest.</param>
    public sealed record Performer(long No, MCardObject Card, int Level, int Training, int StarLevel);

    /// <summary>What the points of a show depend on, besides the cards.</summary>
    public sealed record ShowContext(int Program, int Attribute, int Team, MEventObject? Event)
    {
        /// <summary>
        /// Without an event the pattern doesn't match, so this and the two properties below are
        /// false.
        /// </summary>
        public bool IsDuel => Event is { event_type: (int)Sys.EventType.Etude };
        public bool IsVote => Event is { event_type: (int)Sys.EventType.Vote };
        public bool IsCamp => Event is { event_type: (int)Sys.EventType.Camp };
    }

    /// <summary>
    /// Null when the deck has no row, or when an empty place or a card that isn't found leaves
    /// fewer than five. The order of the deck is kept, because Estimate takes the first performer
    /// as the leader.
    /// </summary>
    public Performer[]? GetShowUnit(int deck)
    {
        if (User.u_deck_performance?.FirstOrDefault(row => row.deck_no == deck) is not { } unit) return null;
        var cards = unit.Cards.OfType<long>().Select(Card).OfType<UCardObject>().ToList();
        return cards.Count == UnitSize ? [.. cards.Select(ToPerformer)] : null;
    }

    Performer ToPerformer(UCardObject card) =>
        new(card.card_no, World.Card(card.card_id)!, card.card_level, card.specialtraining, card.star_level);

    /// <summary>
    /// The guest, whom the player chose among his friends and neighbours, or at the camp the card in training.
    /// </summary>
    public Performer? FindGuest(uint? neighbourId, int cardId, ShowContext showContext)
    {
        // A neighbour id of null or 0 means that no neighbour was chosen, which leaves the camp
        // card as the one possible guest.
        if (neighbourId is { } id and > 0)
        {
            if (Neighbours.Find(World, id) is not { } neighbour) return null;
            // The caller names just the card; its level, training and star level come from the
            // neighbour's profile, and a card outside that unit gives no guest.
            var guestCard = Neighbours.CreateProfile(World, neighbour, Now).deck_performance!
                .FirstOrDefault(row => row.card_id == cardId);
            return guestCard is null
                ? null
                : new(No: 0, World.Card(guestCard.card_id)!, guestCard.card_level,
                    guestCard.specialtraining, guestCard.star_level);
        }
        if (!showContext.IsCamp) return null;
        // IsCamp is true only with an event, so Event can't be null here.
        var campCard = User.u_event_training_card?.FirstOrDefault(row => row.event_id == showContext.Event!.event_id
            && row.card_id == cardId);
        return campCard is null
            ? null
            : new(No: 0, World.Card(campCard.card_id)!, campCard.card_level,
                campCard.specialtraining, campCard.star_level);
    }

    public ShowEstimate.CalculationValue Estimate(ShowContext showContext, Performer[] unit,
        Performer guest, bool isGuestFromCamp, out List<int> eventLinkSkills)
    {
        // The guest counts like a sixth card for values, season matches and link skills, but isn't
        // in the unit whose cards are left out of the support.
        Performer[] cast = [.. unit, guest];
        double ComputeValue(Performer performer, bool withEventBonus)
        {
            // A null factor stands for no bonus, either because the caller wants none or because
            // the event doesn't boost this card.
            double? bonusFactor = withEventBonus && FindBoost(showContext, performer.Card) is { } eventBonus
                ? CardTraining.ParseNumber(eventBonus.parameter_coefficient!)
                : null;
            var cardValues = CardGrowth.ComputeValues(
                World.GameRules.card!, performer.Card, performer.Level, performer.Training, bonusFactor);
            return GetAttributeValue(showContext.Attribute, cardValues);
        }
        // Duels and votes have no season cards; in other shows the count runs from 0 to 6, guest
        // included.
        int cardsOfSeasonCount = showContext.IsDuel || showContext.IsVote
            ? 0
            : cast.Count(performer => ShowEstimate.IsOfTeam(World.Chara(performer.Card).team_type, showContext.Team));
        // The neutral value differs: an ad-lib skill that doesn't apply gives 0, a lead skill
        // gives 1. A guest from the camp uses the lead skill whatever the show's attribute.
        var (leaderFactor, guestFactor) = showContext.IsDuel
            ? (AdLibFactor(showContext, unit[0]), AdLibFactor(showContext, guest))
            : (LeadSkillFactor(showContext, unit[0], worksForAnyAttribute: false),
                LeadSkillFactor(showContext, guest, worksForAnyAttribute: isGuestFromCamp));
        // The list is made once, as both the ids and the product below read it.
        var linkSkills = FindLinkSkills(showContext, cast).ToList();
        eventLinkSkills = [.. linkSkills.Where(link => link.IsEvent).Select(link => link.Id)];

        // The best cards outside the unit help, too.
        var cardsOutsideUnit = User.u_card!.Where(card => !unit.Any(performer => performer.No == card.card_no)
            && !IsMaterial(World.Card(card.card_id)!)).Select(ToPerformer);
        // Supporting cards count without the event bonus, even if the event boosts them.
        double supportValue = cardsOutsideUnit.Select(performer => ComputeValue(performer, withEventBonus: false))
            .OrderDescending().Take(ShowEstimate.SupportingCardCount).Sum();
        double castValue = cast.Sum(performer => ComputeValue(performer, withEventBonus: true));
        // Factors multiply, so 1.1 and 1.2 give 1.32, and no link skill leaves 1.
        double linkFactor = linkSkills.Aggregate(1.0, (factor, link) => factor * link.Factor);
        return new(castValue, cardsOfSeasonCount, leaderFactor, guestFactor, linkFactor, supportValue);
    }

    static double GetAttributeValue(int attribute, CardValues cardValues) => attribute switch
    {
        (int)Sys.AttrType.Comedy => cardValues.Comedy,
        (int)Sys.AttrType.Action => cardValues.Action,
        (int)Sys.AttrType.Serious => cardValues.Serious,
        _ => 0
    };

    public MEventBoostCardObject? FindBoost(ShowContext showContext, MCardObject card) =>
        showContext.Event is null
            ? null
            : World.Master.m_event_boost_card!.FirstOrDefault(row => (row.event_boost_id, row.card_id)
                == (showContext.Event.event_boost_id, card.card_id));

    double LeadSkillFactor(ShowContext showContext, Performer performer, bool worksForAnyAttribute)
    {
        // A card without a lead skill, or with one missing from the table, leaves the points as
        // they are.
        if (performer.Card.skill_star_id is not { } id
            || World.Data.asset_skill!.FirstOrDefault(row => (row.set, row.id) == ("star", id)) is not { } skill)
            return 1;
        if (!worksForAnyAttribute && !WorksFor(skill, showContext.Attribute)) return 1;
        // The star level picks the strength of a lead skill, while ad-lib skills go by training.
        var value = World.Data.asset_skill_value!.FirstOrDefault(row => row.set == "star"
            && row.type == skill.effect && row.level == performer.StarLevel);
        return value?.target?.Split(',').Contains(PointsTarget) == true ? CardTraining.ParseNumber(value.value!) : 1;
    }

    double AdLibFactor(ShowContext showContext, Performer performer)
    {
        if (performer.Card.skill_adlib_id is not { } id
            || World.Data.asset_skill!.FirstOrDefault(row => (row.set, row.id) == ("adlib", id)) is not { } skill
            || !WorksFor(skill, showContext.Attribute))
            return 0;
        // Training counts from 0 and skill levels from 1, so an untrained card reads level 1.
        int skillLevel = performer.Training + 1;
        var skillValue = World.Data.asset_skill_value!.FirstOrDefault(row => row.set == "adlib"
            && row.type == skill.effect && row.level == skillLevel);
        return skillValue == null ? 0 : CardTraining.ParseNumber(skillValue.value!);
    }

    static bool WorksFor(Rules.World.SkillRow skill, int attribute) =>
        (Sys.AttrType)attribute switch
        {
            Sys.AttrType.Comedy => skill.comedy == 1,
            Sys.AttrType.Action => skill.action == 1,
            Sys.AttrType.Serious => skill.serious == 1,
            _ => false
        };

    /// <summary>
    /// The link skills that count: the strongest of each group, event ones first at the camp, three in all.
    /// </summary>
    IEnumerable<(bool IsEvent, int Id, double Factor)> FindLinkSkills(ShowContext showContext, Performer[] cast)
    {
        // Event skills link groups of cards, in which acts don't matter; all others link characters.
        var characters = cast.Select(performer => (performer.Card.chara_id, performer.Card.section_id)).ToList();
        // Act 0 gives the groups the same shape as the characters, so one check serves both kinds
        // of skill.
        var bloomGroups = cast.Select(performer => (performer.Card.bloom_group_id, section_id: 0)).ToList();
        var activeSkills = new List<(bool IsEvent, int Id, int? Group, double[] Factors)>();
        foreach (var skill in World.Data.asset_skill_link!)
        {
            bool isEvent = skill.set == "event";
            if (isEvent)
            {
                var eventSkill = World.Master.m_skill_link_special!
                    .FirstOrDefault(row => row.skill_link_special_id == skill.id);
                // An event skill counts in its own play alone; one without a row gives null here
                // and is skipped too.
                if (eventSkill?.program_id != showContext.Program) continue;
            }
            if (!HasCome(skill.op_date)) continue;
            // A target is a character or a group of cards, written as ID or ID:ACT.
            var targets = (skill.targets ?? []).Select(target => target.Split(':').Select(int.Parse).ToArray())
                .Select(idAndAct => (idAndAct[0], idAndAct.ElementAtOrDefault(1)));
            // "12:3" has become (12, 3), and "12" has become (12, 0), as a missing act reads as 0.
            if (!LinkSkillRules.HasAllCharacters(targets, isEvent ? bloomGroups : characters)) continue;
            double[] factors = [CardTraining.ParseNumber(skill.comedy!), CardTraining.ParseNumber(skill.action!),
                CardTraining.ParseNumber(skill.serious!)];
            // Event skills stay outside the groups: they neither replace another skill nor get
            // replaced.
            int sameGroupIndex = isEvent
                ? -1
                : activeSkills.FindIndex(other => !other.IsEvent && other.Group == skill.group);
            if (sameGroupIndex >= 0)
            {
                var otherFactors = activeSkills[sameGroupIndex].Factors;
                // One higher factor of the three is enough: (1.1, 1.3, 1) replaces (1.2, 1, 1).
                // With equal factors the earlier skill stays.
                bool isStronger = otherFactors.Zip(factors).Any(pair => pair.First < pair.Second);
                if (!isStronger) continue;
                activeSkills.RemoveAt(sameGroupIndex);
            }
            activeSkills.Add((isEvent, skill.id, skill.group, factors));
        }
        // Attributes 1 to 3 index the factors in the order comedy, action, serious. A factor of 0
        // is dropped, since it would turn the whole product in Estimate to 0. At the camp an event
        // skill of 1.1 precedes another of 1.5; elsewhere the factor alone decides.
        return activeSkills.Select(skill => (skill.IsEvent, skill.Id, Factor: skill.Factors[showContext.Attribute - 1]))
            .Where(skill => skill.Factor > 0)
            .OrderByDescending(skill => showContext.IsCamp && skill.IsEvent)
            .ThenByDescending(skill => skill.Factor)
            .Take(ShowEstimate.LinkSkillCount);
    }
}
