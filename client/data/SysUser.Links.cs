/*
 * Works out which link skills a set of cards sets off, and which of a unit's cards an event
 * favours. A unit number first becomes card ids through CardsOf. GetLinkSkillParamator then joins
 * the event links, which ask for bloom groups, with the normal links, which ask for characters and
 * sections, event links first. Both kinds end up as SkillParamator records. GetBoostCardObjectList
 * collects the favoured cards in a first pass and marks the season set in a second, since the
 * set's size is known only after the first.
 */
namespace Quorel.Data;

// Link skills, which several cards of a unit have together and none has alone.
public static partial class SysUser
{
    /// <summary>
    /// Counts different bloom groups, not cards.
    /// </summary>
    const int MinCardsOfSeasonSet = 3;

    /// <summary>
    /// Tells which master table skillLinkId belongs to: skill links for Normal, special skill links
    /// for Event.
    /// </summary>
    public enum LinkSkillType { Normal, Event }

    /// <summary>A character that a link asks for, and the section of its card; 0 for any.</summary>
    public readonly record struct linkSkillChr(int chrId, int sectionId);

    /// <summary>
    /// Some values depend on the kind. Normal links have eventType 0 and no ed_date; event links
    /// have no group and section 0.
    /// </summary>
    public sealed record SkillParamator(LinkSkillType linkSkillType, int eventType, int skillLinkId,
        int? skillLinkGroupId, int skillLinkName_id, int skillLinkExplanation_id, int skillLinkSection, double comedy,
        double action, double serious, string? ed_date);

    /// <summary>A card of a unit that an event favours.</summary>
    public sealed class BoostCardParamator(MEventBoostCardObject boostObject)
    {
        public readonly MEventBoostCardObject boostObject = boostObject;

        /// <summary>Whether three cards of the season are in the unit, which favours each of them more.</summary>
        public bool effSeason;
    }

    /// <summary>
    /// Drops empty slots and cards that the player's table does not hold, so the list can be
    /// shorter than the unit and its indexes are not slot numbers. An unknown unit gives an empty
    /// list.
    /// </summary>
    static List<int> CardsOf(int unitNo) =>
        [.. (GetUnitArray(Sys.UnitType.Performance, unitNo) ?? []).OfType<long>().Select(GetCardObject)
            .OfType<Comm.Core.Api.GenericObjects.User.UCardObject>().Select(static card => card.card_id)];

    public static List<SkillParamator> GetLinkSkillParamator(int unitNo,
        List<SkillLinkDataSet.SkillLinkData>? skillLinkDataList,
        List<SkillEventDataSet.SkillEventData>? skillEventDataList) =>
            GetLinkSkillParamator(CardsOf(unitNo), skillLinkDataList, skillEventDataList, programId: null);

    /// <param name="programId">The program whose event links count, or null for all programs.</param>
    public static List<SkillParamator> GetLinkSkillParamator(List<int> cardIdList,
        List<SkillLinkDataSet.SkillLinkData>? skillLinkDataList,
        List<SkillEventDataSet.SkillEventData>? skillEventDataList, int? programId) =>
            [.. getEventLinkSkillParamator(cardIdList, skillEventDataList, programId),
                .. getLinkSkillParamator(cardIdList, skillLinkDataList)];

    public static List<SkillParamator> getLinkSkillParamator(List<int> cardIdList,
        List<SkillLinkDataSet.SkillLinkData>? skillLinkDataList)
    {
        var linkSkills = new List<SkillParamator>();
        // Ids without a master row drop out here and cannot satisfy a link.
        var cards = cardIdList.Select(SysMaster.GetCardObject).OfType<MCardObject>()
            .Select(static card => (card.chara_id, card.section_id)).ToList();
        foreach (var linkSkill in skillLinkDataList ?? [])
        {
            // An empty opening date means no waiting time. Otherwise the link counts from that
            // date on, measured by the date of the last request.
            if (!string.IsNullOrEmpty(linkSkill.mOpDateTime)
                && SysRequest.StringToDate(linkSkill.mOpDateTime) > SysRequest.LastRequestDate())
                continue;
            if (!LinkSkillRules.HasAllCharacters(
                linkSkill.Targets.Select(static target => (target.chrId, target.sectionId)), cards))
                continue;
            if (SysMaster.GetSkillLinkObject(linkSkill.mSkillLinkID) is not { } row)
            {
                App.Assert("マスターのリンクスキルが設定されていません"); // the skill has no row
                continue;
            }
            var skill = new SkillParamator(LinkSkillType.Normal, eventType: 0, row.skill_link_id,
                linkSkill.mSkillLinkGroupID, row.skill_link_name_id, row.skill_link_explanation_id,
                linkSkill.mSection, linkSkill.mComedy, linkSkill.mAction, linkSkill.mSerious, ed_date: null);
            // The result holds one skill per link group. A later skill loses if the earlier one is
            // at least as high in all three values, so equal skills keep the earlier. Otherwise it
            // replaces it, even if just one value is higher: 12/5/5 displaces 10/10/10.
            int sameGroupIndex = linkSkills.FindIndex(one => one.skillLinkGroupId == skill.skillLinkGroupId);
            if (sameGroupIndex >= 0)
            {
                var otherSkill = linkSkills[sameGroupIndex];
                if (otherSkill.comedy >= skill.comedy && otherSkill.action >= skill.action
                    && otherSkill.serious >= skill.serious)
                    continue;
                // The old skill goes and the new one joins at the end, so the result need not
                // follow the order of the data.
                linkSkills.RemoveAt(sameGroupIndex);
            }
            linkSkills.Add(skill);
        }
        return linkSkills;
    }

    public static List<SkillParamator> getEventLinkSkillParamator(List<int> cardIdList,
        List<SkillEventDataSet.SkillEventData>? skillEventDataList, int? programId)
    {
        var eventSkills = new List<SkillParamator>();
        var groups = cardIdList.Select(SysMaster.GetCardObject).OfType<MCardObject>()
            .Select(static card => card.bloom_group_id).ToList();
        foreach (var eventSkill in skillEventDataList ?? [])
        {
            // With a null programId the row's program is compared with itself, so links of any
            // program pass.
            if (SysMaster.GetSkillLinkSpecialObject(eventSkill.mSkillEventID) is not { } row
                || (programId ?? row.program_id) != row.program_id)
                continue;
            // Works on a copy, as matching uses the list up. Remove takes out one entry per card,
            // so a group listed twice needs two cards: targets 5, 5, 7 with groups 5, 7 leave one
            // 5, and the link fails. Cards that match nothing do no harm.
            var targets = eventSkill.Targets.ToList();
            foreach (int group in groups) targets.Remove(group);
            if (targets.Count > 0) continue;
            int eventType = SysMaster.GetEventObject(row.program_id)?.event_type ?? 0;
            eventSkills.Add(new(LinkSkillType.Event, eventType, row.skill_link_special_id, skillLinkGroupId: null,
                row.skill_link_special_name_id, row.skill_link_special_explanation_id,
                skillLinkSection: 0, eventSkill.mComedy, eventSkill.mAction, eventSkill.mSerious, row.ed_date));
        }
        return eventSkills;
    }

    [ForPatches] public static List<BoostCardParamator> GetBoostCardObjectList(int unitNo) =>
        GetBoostCardObjectList(unitNo, SysMaster.GetBoostCardObjectList());

    public static List<BoostCardParamator> GetBoostCardObjectList(int unitNo, List<MEventBoostCardObject>? boostList)
    {
        var boostCards = new List<BoostCardParamator>();
        var bloomGroupsInSeasonSet = new HashSet<int>();
        foreach (int card_id in CardsOf(unitNo))
        {
            // The one boost goes through the list filter alone; an empty result means that it does
            // not apply to performance units.
            if (SysMaster.GetBoostCardObject(boostList, card_id) is not { } boost
                || SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Performance, [boost]).Count == 0) continue;
            boostCards.Add(new(boost));
            bool countsForSeasonSet = boost.set_flag == 1;
            // The set ignores repeats. Cards of groups 4, 4 and 9 count as two, so the season
            // effect stays off.
            if (countsForSeasonSet) bloomGroupsInSeasonSet.Add(BloomGroupOf(card_id));
        }
        if (bloomGroupsInSeasonSet.Count >= MinCardsOfSeasonSet)
            foreach (var boostCard in boostCards)
                boostCard.effSeason = bloomGroupsInSeasonSet.Contains(BloomGroupOf(boostCard.boostObject.card_id));
        return boostCards;

        static int BloomGroupOf(int card_id) => SysMaster.GetCardObject(card_id)?.bloom_group_id ?? 0;
    }
}
