namespace Quorel.Features.Member;

/// <summary>One of the player's cards, with what it may not be used for.</summary>
public sealed class MemberCardData
{
    /// <summary>What the card can't be used for: each member is true when that use is refused.</summary>
    public sealed class GrayedOutData
    {
        public bool levelUpBase, levelUpPertner, paramUp, evolutionBase, evolutionPertner, sale, listStorage;
    }

    public UCardObject uCardObj { get; private set; } = null!;
    public MCardObject mCardData { get; private set; } = null!;
    public MCharaObject mCharaData { get; private set; } = null!;

    /// <summary>The highest level of the card's star skill; 0 without one.</summary>
    public int StarLevelMax { get; private set; }
    public GrayedOutData grayedOutData { get; set; } = new();

    public MemberCardData(UCardObject card) => ConvertMemberCardData(card);

    public long CardNo => uCardObj.card_no;
    public int CardLevel => uCardObj.card_level;
    public int StarLevel => uCardObj.star_level;
    public int Specialtraining => uCardObj.specialtraining;

    /// <summary>1 when the player has locked the card.</summary>
    public int Favorite => uCardObj.favorite_flag;
    public int CardId => mCardData.card_id;
    public Sys.Rarity Rarity => (Sys.Rarity)mCardData.rarity;
    public int Bloom => mCardData.bloom;
    public int BloomGroupId => mCardData.bloom_group_id;
    public Sys.CharaType CharaType => (Sys.CharaType)mCharaData.chara_type;
    public int LevelMax => SysMaster.GetCardMaxLevel(CardId);

    /// <summary>
    /// Whether the card is a common one on which nothing was spent. The player soon gets such a card again.
    /// </summary>
    public bool IsUntouchedCommonCard => Rarity == Sys.Rarity.N && CardLevel == 1 && Bloom == 0 && Specialtraining == 0;

    public MemberCardData ConvertMemberCardData(UCardObject card)
    {
        uCardObj = card;
        mCardData = SysMaster.GetCardObject(card.card_id)!;
        mCharaData = SysMaster.GetCharaObject(mCardData)!;
        StarLevelMax = MemberManager.StarSkillLevelMax(mCardData.skill_star_id);
        return this;
    }
}
