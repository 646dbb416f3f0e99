using Comm.Core.Api.GenericObjects.User;
using System.Collections;
using Quorel.Features.Cards;
using GuestInfo = Quorel.Features.Casting.DigestData.GuestInfo;
using Words = Quorel.Text.FixedStringAppStringDigestUnitSel.ID;

namespace Quorel.Features.Casting;

/// <summary>The player's units, the guest beside them, and what lead, guest, links and helpers bring.</summary>
public sealed class DigestUnitSelCtrlUnit : CommonAnimatorObject
{
    const float PageWidth = 660;

    /// <summary>A line about a skill.</summary>
    [Authored] public sealed class Skill
    {
        public Label name = null!, value = null!;

        public void Show(string? said, string worth)
        {
            (name.Text, value.Text) = (said ?? "", worth);
            name.Shrink();
        }
    }

    [Authored] CarouselFrame m_units = null!;
    [Authored] Label m_name = null!;
    [Authored] SceneObject m_guestPlace = null!;
    [Authored] Skill m_lead = null!, m_guest = null!, m_link = null!, m_support = null!;
    [Authored] TouchArea m_btnLink = null!, m_btnSupport = null!;

    readonly List<DigestUnitSelUnitItemMain> m_items = [];
    UICardIcon m_guestIcon = null!;
    UIDialogCompareActor? m_picker;
    Action m_changed = null!;
    int m_position;

    static AppSceneDigest Page => AppSceneDigest.Instance!;
    static DigestData.Info Data => Page.data;

    /// <param name="changed">Whenever another unit is in front, or what it is worth has changed.</param>
    public IEnumerator OnAwake(Action<GuestInfo> guestChosen, Action changed)
    {
        Object.Active = true;
        m_changed = changed;
        foreach (int number in Data.DeckInfo.Keys)
        {
            var item = AppUIManager.CreateInstance(AppSceneDigest.UnitPath, m_units.Ring.Object, AppSceneDigest.TagName).First<DigestUnitSelUnitItemMain>()!;
            item.OnAwake(m_units.Ring, menberClick);
            m_items.Add(item);
            yield return null;
        }
        m_units.Fill([.. m_items.Select(static item => item.Object)], PageWidth, Data.PlayInfo.SelectedDeckNo - 1);
        m_units.Ring.Turned += page =>
        {
            Data.PlayInfo.SelectedDeckNo = page + 1;
            Refresh();
        };
        m_guestIcon = AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, m_guestPlace, AppSceneDigest.TagName).First<UICardIcon>()!;
        m_guestIcon.DisabledScrollViewItem();
        AppClickSoundEventClick.Get(m_guestIcon.col.Object).Click += _ => CastingDialogs.OpenGuests(guestChosen);
        LongTapHelper.Get(m_guestIcon.col.Object).OnLongTap += () => UIDialogGuestItem.OpenCard(Page.Guests.Chosen!);
        AppClickSoundEventClick.Get(m_btnLink.Object).Click += _ => CastingDialogs.OpenLinks(Data.Deck.skillLinlList);
        AppClickSoundEventClick.Get(m_btnSupport.Object).Click += _ => CastingDialogs.OpenSupporters(Data.Deck.supporCardtList);
        ChangeUnitInfo();
    }

    /// <summary>The guest has changed, and with it what all units are worth.</summary>
    public void ChangeUnitInfo()
    {
        var guest = Page.Guests.Chosen!;
        m_guestIcon.Show(guest.cardId, AppSceneDigest.TagName);
        m_guestIcon.ShowLevel(guest.cardLevel, SysMaster.GetCardMaxLevel(guest.cardId));
        m_guestIcon.ShowRibbon(UICardIcon.Ribbon.Guest);
        m_guestIcon.ShowSeason(DigestUnitSelUtil.GetSeasonBadgeType(guest.cardId));
        foreach (var deck in Data.DeckInfo.Values) Fill(deck);
        Refresh();
    }

    void Fill(DigestData.DeckInfo deck)
    {
        DeckEstimate.Fill(Data, deck, Page.Guests.Chosen, Page.Skills);
        m_items[deck.deckNo - 1].SetUnitInfo(deck);
    }

    void Refresh()
    {
        var (deck, guest, duel) = (Data.Deck, Page.Guests.Chosen!, Data.BasicInfo.IsEventEtude);
        m_name.Text = Label.AsWritten(deck.deckInfo.deck_name ?? "");
        var lead = SysUser.GetCardObject(deck.deckInfo.card_no_1 ?? 0);
        var adlibs = duel ? Data.Etude.DeckPoint.GetValueOrDefault(deck.deckNo) : null;
        m_lead.Show(lead == null ? "" : UIDialogGuestItem.SkillOf(lead.card_id, duel ? SysUser.GetAdlibSkillLevel(lead.specialtraining) : lead.star_level, duel),
            duel ? Adlib(adlibs?.adlibRateLead, adlibs?.addPointLead) : More(deck.Worth.Lead));
        m_guest.Show(UIDialogGuestItem.SkillOf(guest.cardId, duel ? guest.adlibSkillLevel : guest.starSkillLevel, duel),
            duel ? Adlib(adlibs?.adlibRateGuest, adlibs?.addPointGuest) : More(deck.Worth.Guest));
        m_link.Show(deck.skillLinlList switch
        {
            [] => Say(Words.Dg_NoLink),
            [var one] => SysString.GetD_LinkSkill(one.skillLinkName_id),
            var many => string.Format(Say(Words.Dg_Links), many.Count),
        }, More(deck.Worth.Links));
        m_support.Show(string.Format(Say(Words.Dg_Helpers), deck.supporCardtList.Count), $"+{SysString.CreateSeparatedString((long)(deck.Worth.Support * ShowEstimate.SupportShare))}");
        m_changed();

        static string Say(Words text) => SysString.GetDigestUnitSel(text) ?? "";
        static string More(double factor) => factor > 1 ? $"+{(factor - 1) * 100:0.#}%" : "–";
        static string Adlib(double? chance, long[]? points) => chance > 0 ? $"{chance:0.#}%: +{SysString.CreateSeparatedString(points![Data.PlayInfo.SelectedBoostNo])}" : "–";
    }

    /// <summary>In a duel another boost changes what ad-libs add.</summary>
    public void SetPtLabelAdlib()
    {
        if (Data.BasicInfo.IsEventEtude) Refresh();
    }

    /// <param name="position">From the left, from 0; the third leads.</param>
    void menberClick(int position)
    {
        m_position = position;
        m_picker ??= UIDialogManager.CreateCompareActor(selectActor, null, App.UI.Front, AppSceneDigest.TagName);
        m_picker.In(DigestUnitSelUnitItemMain.CardAt(Data.Deck, position)?.card_no ?? UIDialogMemberChange.SelectNone, Sys.UnitType.Performance, Data.PlayInfo.SelectedDeckNo, null, null,
            SysUser.ShownSlots[position] == 1, Data.EventInfo.boostCardList, true);
    }

    void selectActor(long card)
    {
        SysUser.PutIntoUnit(Sys.UnitType.Performance, Data.PlayInfo.SelectedDeckNo, SysUser.ShownSlots[m_position] - 1, card);
        Fill(Data.Deck);
        Refresh();
    }
}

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
        m_icons = [.. m_linkIcon.Select(static place => AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, place, AppSceneDigest.TagName).First<UICardIcon>()!)];
        for (int i = 0; i < m_icons.Length; i++)
        {
            int position = i;
            m_icons[i].DisabledScrollViewItem();
            AppClickSoundEventClick.Get(m_icons[i].col.Object).Click += _ => pressed(position);
            LongTapHelper.Get(m_icons[i].col.Object).OnLongTap += () =>
            {
                if (CardAt(m_deck!, position) is { } card)
                    StaticDialog.CardDetail_InUserCard(card, null, null, DigestUnitSelUtil.GetParameterCoefficient(card.card_id), [DigestUnitSelUtil.GetSeasonBadgeType(card.card_id)]);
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
