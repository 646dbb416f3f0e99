/*
 * Shows the cards of one deck as a row of icons with ribbons and season badges. OnAwake must come
 * first, because it creates the icons and attaches the tap handlers; SetUnitInfo can then be
 * called again for each new deck. Both share m_deck, which the handlers read at the moment of a
 * tap, so they follow the latest deck without being attached again.
 */
namespace Quorel.Features.Casting;

/// <summary>The five actors of a unit side by side, with the lead in the middle.</summary>
public sealed class DigestUnitSelUnitItemMain : Component
{
    /// <summary>The places of the card icons, from left to right.</summary>
    [Authored] SceneObject[] m_linkIcon = [];
    UICardIcon[] m_icons = [];
    /// <summary>
    /// Null until the first SetUnitInfo; the tap handlers count on it being set.
    /// </summary>
    DigestData.DeckInfo? m_deck;

    public void OnAwake(Carousel carousel, Action<int> onPressed)
    {
        m_icons = CastRow.CreateIcons(m_linkIcon, AppSceneDigest.TagName);
        CastRow.HandleTaps([.. m_icons.Select(static icon => icon.col)], carousel,
            place => SysUser.CardShownAt(m_deck!.deckInfo, place), onPressed,
            static card => StaticDialog.CardDetail_InUserCard(card, OnIn: null, OnOut: null,
                DigestUnitSelUtil.GetParameterCoefficient(card.card_id),
                [DigestUnitSelUtil.GetSeasonBadgeType(card.card_id)]));
    }

    public void SetUnitInfo(DigestData.DeckInfo deck)
    {
        m_deck = deck;
        var favouredCards = SysUser.GetBoostCardObjectList(deck.deckNo,
            AppSceneDigest.Instance!.data.EventInfo.boostCardList);
        for (int i = 0; i < m_icons.Length; i++)
        {
            var icon = m_icons[i];
            var card = SysUser.CardShownAt(deck.deckInfo, i);
            icon.Show(card, AppSceneDigest.TagName, isLoadAsync: false);
            // The index i is a place on screen, not a slot: SlotsFromLeftToRight translates it,
            // and the card in slot 1 gets the lead's ribbon.
            icon.ShowRibbon(SysUser.SlotsFromLeftToRight[i] == 1 ? UICardIcon.Ribbon.Lead : UICardIcon.Ribbon.None);
            var boost = card == null
                ? null
                : favouredCards.Find(favouredCard => favouredCard.boostObject.card_id == card.card_id);
            // An empty place or a card without a bonus leaves boost null, which gives false here
            // and badge value 0 below.
            bool belongsToFullSet = boost?.effSeason == true;
            icon.ShowSeason((UICardIcon.SeasonBadge)(boost?.boostObject.boost_type ?? 0), belongsToFullSet);
        }
    }
}
