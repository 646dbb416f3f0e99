namespace Quorel.Ui.Cards;

// Calls that set the icon's usual marks and switch them on. Further marks are switched on afterwards.
public sealed partial class UICardIcon
{
    /// <summary>Shows a card with its troupe, attribute and bloom. An id below 1 shows an empty place.</summary>
    public void Show(int cardID, Tag tagName, bool isLoadAsync = true)
    {
        DisableAll();
        SetTexture(cardID, isLoadAsync, tagName);
        if (SysMaster.GetCardObject(cardID) is not { } card) return;
        SetClass((Sys.TeamType)(SysMaster.GetCharaObject(card)?.team_type ?? 0));
        EnableClass(true);
        SetGroup((Sys.AttrType)card.attr_type);
        EnableGroup(true);
        SetRarity((Sys.Rarity)card.rarity, card.bloom);
        EnableRarity(true);
    }

    /// <summary>
    /// As <see cref="Show(int, Tag, bool)"/>, with the level of the player's card. Null shows an empty place.
    /// </summary>
    public void Show(UCardObject? card, Tag tagName, bool isLoadAsync = true)
    {
        Show(card?.card_id ?? NoNumber, tagName, isLoadAsync);
        if (card != null) ShowLevel(card.card_level, SysMaster.GetCardMaxLevel(card.card_id));
    }

    public void ShowLevel(int level, int maxLevel)
    {
        SetLevel(level);
        EnableLevelMax(level >= maxLevel);
        EnableLevel(true);
    }

    public void ShowRibbon(Ribbon ribbon)
    {
        EnableRibbon(ribbon != Ribbon.None);
        if (ribbon != Ribbon.None) SetRibbon(ribbon);
    }

    /// <param name="isEffect">Whether the badge appears with an effect.</param>
    public void ShowSeason(SeasonBadge badge, bool isEffect = false)
    {
        EnableSeasonBadge(badge != SeasonBadge.None);
        SetSeasonBadge([badge], isEffect);
    }
}
