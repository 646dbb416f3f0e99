namespace Quorel.Features.Cards;

/// <summary>
/// The data that the detail dialog shows of a card: one of the player's, one of the album, or another player's.
/// </summary>
sealed record CardView(int cardID, int cardLevel, int numCo, int numAc, int numSr, int numIntimacy,
    int numSpecialTraining, int numStarSkillLevel, int numAdlibSkillLevel)
{
    /// <summary>Whether a gauge shows how far the card is on the way to its next level.</summary>
    public bool HasExp { get; init; }

    /// <summary>Whether the card is locked. Null hides the lock.</summary>
    public bool? isLock { get; init; }
    public UCardObject? u_card { get; init; }

    /// <summary>The factor with which an event raises the card's values, or null.</summary>
    public double? parameter_coefficient { get; init; }
    public IReadOnlyList<UICardIcon.SeasonBadge>? seasonBadges { get; init; }
    public bool isMyCard { get; init; } = true;
    public Action<string?>? onSuccessLock { get; init; }

    public static CardView FromOwnCard(UCardObject card, double? favourFactor)
    {
        var cardValues = SysMaster.GetCardParamator(card.card_id, card.card_level, card.specialtraining, favourFactor);
        return new(card.card_id, card.card_level, cardValues.comedy, cardValues.action, cardValues.serious,
            SysUser.GetIntimacy(card.card_id), card.specialtraining, card.star_level,
            SysUser.GetAdlibSkillLevel(card.specialtraining))
        {
            HasExp = true, isLock = card.favorite_flag == 1, u_card = card, parameter_coefficient = favourFactor
        };
    }

    /// <summary>Returns a card of the album, with the values of a new one.</summary>
    public static CardView FromAlbumCard(int cardID)
    {
        var card = SysMaster.GetCardObject(cardID)!;
        return new(cardID, cardLevel: 1, card.comedy, card.action, card.serious, SysUser.GetIntimacy(cardID),
            numSpecialTraining: 0, numStarSkillLevel: 1, numAdlibSkillLevel: 1)
        {
            HasExp = true
        };
    }

    public static CardView FromOtherPlayersCard(int cardID, int level, int intimacy, int specialTraining,
        int starSkillLevel, int adlibSkillLevel, double? favourFactor)
    {
        var cardValues = SysMaster.GetCardParamator(cardID, level, specialTraining, favourFactor);
        return new(cardID, level, cardValues.comedy, cardValues.action, cardValues.serious, intimacy, specialTraining,
            starSkillLevel, adlibSkillLevel)
        { parameter_coefficient = favourFactor, isMyCard = false };
    }
}
