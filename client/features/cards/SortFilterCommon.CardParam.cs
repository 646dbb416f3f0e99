namespace Quorel.Features.Cards;

public partial class SortFilterCommon
{
    /// <summary>
    /// The values by which a card is sorted and filtered. A card of the album isn't in the player's data, and counts as
    /// new.
    /// </summary>
    public sealed class CardParam
    {
        const int NoCardNo = -1;

        public readonly UCardObject? uCardObject;
        public readonly long cardNo;
        public readonly int charaId, cardId, rarity, intimacy, maxIntimacy, cardLevel;

        /// <summary>The card's number, which stands for the date, since numbers rise with time.</summary>
        public readonly long getDate;
        public readonly int bloomCount, specialTrainingLevel, comedy, action, serious, total, teamType, attrType;
        public readonly MEventBoostCardObject? boostObj;
        public readonly int charaType, bloomGroup, starSkillLevel, isLock, part, boostBounsPoint;

        /// <summary>Whether the player owns the card, or has only seen it with others.</summary>
        public int getType => SysUser.GetCardAlbumObject(cardId)?.get_type ?? 0;

        internal CardParam(
            UCardObject? ownCard, MCardObject card, List<MEventBoostCardObject>? boostList, bool isBoostParam)
        {
            var chara = SysMaster.GetCharaObject(card);
            uCardObject = ownCard;
            cardNo = ownCard?.card_no ?? NoCardNo;
            getDate = cardNo; // later cards have higher numbers
            charaId = card.chara_id;
            cardId = card.card_id;
            rarity = card.rarity;
            bloomCount = card.bloom;
            bloomGroup = card.bloom_group_id;
            attrType = card.attr_type;
            part = card.section_id; // the act of the story to which the card belongs
            teamType = chara?.team_type ?? 0;
            charaType = chara?.chara_type ?? 0;
            intimacy = SysUser.GetUCardIntimacyObject(bloomGroup)?.intimacy ?? 0;
            maxIntimacy = SysMaster.GetIntimacyMax_02(rarity);
            cardLevel = ownCard?.card_level ?? 1;
            starSkillLevel = ownCard?.star_level ?? 1;
            specialTrainingLevel = ownCard?.specialtraining ?? 0;
            isLock = ownCard?.favorite_flag ?? 0;
            boostObj = SysMaster.GetBoostCardObject(boostList, cardId);
            boostBounsPoint = boostObj?.bonus_event_point ?? 0;
            var cardValues = SysMaster.GetCardParamator(card, cardLevel, specialTrainingLevel,
                isBoostParam ? SysMaster.GetBoostCoefficient(boostObj) : null);
            (comedy, action, serious) = (cardValues.comedy, cardValues.action, cardValues.serious);
            total = comedy + action + serious;
        }
    }

    // The overloads of ParamSetting leave out cards that the master tables don't have.

    /// <param name="boostList">The cards that events favour.</param>
    /// <param name="isBoostParam">Whether the values of favoured cards include the favour.</param>
    public static List<CardParam> ParamSetting(IEnumerable<UCardObject> cards,
        List<MEventBoostCardObject>? boostList, bool isBoostParam) =>
        [.. from ownCard in cards
            let card = SysMaster.GetCardObject(ownCard.card_id)
            where card != null
            select new CardParam(ownCard, card, boostList, isBoostParam)];

    public static List<CardParam> ParamSetting(IEnumerable<long> cardNoList,
        List<MEventBoostCardObject>? boostList, bool isBoostParam) =>
            ParamSetting(cardNoList.Select(SysUser.GetCardObject).OfType<UCardObject>(), boostList, isBoostParam);

    public static List<CardParam> ParamSetting(IEnumerable<int> cardIdList,
        List<MEventBoostCardObject>? boostList, bool isBoostParam) =>
            [.. cardIdList.Select(SysMaster.GetCardObject).OfType<MCardObject>()
                .Select(card => new CardParam(ownCard: null, card, boostList, isBoostParam))];
}
