namespace Quorel.Data;

// Link skills, which several cards of a unit have together and none has alone.
public static partial class SysUser
{
    const int MinSeasonSet = 3;

    public enum LinkSkillType { Normal, Event }

    /// <summary>A character that a link asks for, and the section of its card; 0 for any.</summary>
    public readonly record struct linkSkillChr(int chrId, int sectionId);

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
        var result = new List<SkillParamator>();
        var cards = cardIdList.Select(SysMaster.GetCardObject).OfType<MCardObject>()
            .Select(static card => (card.chara_id, card.section_id)).ToList();
        foreach (var data in skillLinkDataList ?? [])
        {
            if (!string.IsNullOrEmpty(data.mOpDateTime)
                && SysRequest.StringToDate(data.mOpDateTime) > SysRequest.LastRequestDate())
                continue;
            if (!LinkSkillRules.IsComplete(
                data.Targets.Select(static target => (target.chrId, target.sectionId)), cards))
                continue;
            if (SysMaster.GetSkillLinkObject(data.mSkillLinkID) is not { } row)
            {
                App.Assert("マスターのリンクスキルが設定されていません");
                continue;
            }
            var skill = new SkillParamator(LinkSkillType.Normal, eventType: 0, row.skill_link_id,
                data.mSkillLinkGroupID, row.skill_link_name_id, row.skill_link_explanation_id,
                data.mSection, data.mComedy, data.mAction, data.mSerious, ed_date: null);
            int sameGroupIndex = result.FindIndex(one => one.skillLinkGroupId == skill.skillLinkGroupId);
            if (sameGroupIndex >= 0)
            {
                var otherSkill = result[sameGroupIndex];
                if (otherSkill.comedy >= skill.comedy && otherSkill.action >= skill.action
                    && otherSkill.serious >= skill.serious)
                    continue;
                result.RemoveAt(sameGroupIndex);
            }
            result.Add(skill);
        }
        return result;
    }

    public static List<SkillParamator> getEventLinkSkillParamator(List<int> cardIdList,
        List<SkillEventDataSet.SkillEventData>? skillEventDataList, int? programId)
    {
        var result = new List<SkillParamator>();
        var groups = cardIdList.Select(SysMaster.GetCardObject).OfType<MCardObject>()
            .Select(static card => card.bloom_group_id).ToList();
        foreach (var data in skillEventDataList ?? [])
        {
            if (SysMaster.GetSkillLinkSpecialObject(data.mSkillEventID) is not { } row
                || (programId ?? row.program_id) != row.program_id)
                continue;
            var targets = data.Targets.ToList();
            foreach (int group in groups) targets.Remove(group);
            if (targets.Count > 0) continue;
            int type = SysMaster.GetEventObject(row.program_id)?.event_type ?? 0;
            result.Add(new(LinkSkillType.Event, type, row.skill_link_special_id, skillLinkGroupId: null,
                row.skill_link_special_name_id, row.skill_link_special_explanation_id,
                skillLinkSection: 0, data.mComedy, data.mAction, data.mSerious, row.ed_date));
        }
        return result;
    }

    public static List<BoostCardParamator> GetBoostCardObjectList(int unitNo) =>
        GetBoostCardObjectList(unitNo, SysMaster.GetBoostCardObjectList());

    public static List<BoostCardParamator> GetBoostCardObjectList(int unitNo, List<MEventBoostCardObject>? boostList)
    {
        var result = new List<BoostCardParamator>();
        var groups = new HashSet<int>();
        foreach (int card_id in CardsOf(unitNo))
        {
            if (SysMaster.GetBoostCardObject(boostList, card_id) is not { } boost
                || SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Performance, [boost]).Count == 0) continue;
            result.Add(new(boost));
            if (boost.set_flag == 1) groups.Add(GroupOf(card_id));
        }
        if (groups.Count >= MinSeasonSet)
            foreach (var boostCard in result)
                boostCard.effSeason = groups.Contains(GroupOf(boostCard.boostObject.card_id));
        return result;

        static int GroupOf(int card_id) => SysMaster.GetCardObject(card_id)?.bloom_group_id ?? 0;
    }
}
