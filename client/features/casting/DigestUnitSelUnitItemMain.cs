using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Cards;

namespace Quorel.Features.Casting;

/// <summary>Five actors side by side, whoever leads in the middle.</summary>
public sealed class DigestUnitSelUnitItemMain : Component
{
    /// <summary>From left to right.</summary>
    [Authored] SceneObject[] m_linkIcon = [];
    UICardIcon[] m_icons = [];
    DigestData.DeckInfo? m_deck;

    public static UCardObject? CardAt(DigestData.DeckInfo deck, int position)
    {
        var row = deck.deckInfo;
        long?[] cards = [row.card_no_1, row.card_no_2, row.card_no_3, row.card_no_4, row.card_no_5];
        return SysUser.GetCardObject(cards[SysUser.ShownSlots[position] - 1] ?? 0);
    }

    public void OnAwake(Carousel ring, Action<int> pressed)
    {
        m_icons = [.. m_linkIcon.Select(static place =>
            AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, place, AppSceneDigest.TagName).First<UICardIcon>()!)];
        for (int i = 0; i < m_icons.Length; i++)
        {
            int position = i;
            m_icons[i].DisabledScrollViewItem();
            AppClickSoundEventClick.Get(m_icons[i].col.Object).Click += _ => pressed(position);
            LongTapHelper.Get(m_icons[i].col.Object).OnLongTap += () =>
            {
                if (CardAt(m_deck!, position) is { } card)
                    StaticDialog.CardDetail_InUserCard(card, null, null, DigestUnitSelUtil.GetParameterCoefficient(card.card_id),
                        [DigestUnitSelUtil.GetSeasonBadgeType(card.card_id)]);
            };
            ring.Listen(m_icons[i].col);
        }
    }

    public void SetUnitInfo(DigestData.DeckInfo deck)
    {
        m_deck = deck;
        var favoured = SysUser.GetBoostCardObjectList(deck.deckNo, AppSceneDigest.Instance!.data.EventInfo.boostCardList);
        for (int i = 0; i < m_icons.Length; i++)
        {
            var (icon, card) = (m_icons[i], CardAt(deck, i));
            icon.Show(card, AppSceneDigest.TagName, false);
            icon.ShowRibbon(SysUser.ShownSlots[i] == 1 ? UICardIcon.Ribbon.Lead : UICardIcon.Ribbon.None);
            var boost = card == null ? null : favoured.Find(one => one.boostObject.card_id == card.card_id);
            icon.ShowSeason((UICardIcon.SeasonBadge)(boost?.boostObject.boost_type ?? 0), boost?.effSeason == true);
        }
    }
}
