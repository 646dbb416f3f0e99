namespace Quorel.Features.Casting;

/// <summary>The player's units, the guest beside them, and what lead, guest, links and helpers bring.</summary>
public sealed class DigestUnitSelCtrlUnit : CommonAnimatorObject
{
    const float PageWidth = 660;

    /// <summary>A line about a skill.</summary>
    [Authored]
    public sealed class Skill
    {
        /// <summary>The width that name and value share, in units of the interface.</summary>
        const float Room = 252;

        public Label name = null!, value = null!;

        public void Show(string? said, string worth)
        {
            (name.Text, value.Text) = (said ?? "", worth);
            name.Width = Room - value.Width;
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

    /// <param name="changed">Runs when another unit is in front, or when the unit's points have changed.</param>
    public IEnumerator OnAwake(Action<GuestInfo> guestChosen, Action changed)
    {
        Object.Active = true;
        m_changed = changed;
        foreach (int number in Data.DeckInfo.Keys)
        {
            var item = AppUIManager.CreateInstance<DigestUnitSelUnitItemMain>(AppSceneDigest.UnitPath,
                m_units.Ring.Object, AppSceneDigest.TagName);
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
        m_guestIcon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_guestPlace,
            AppSceneDigest.TagName);
        m_guestIcon.DisabledScrollViewItem();
        AppClickSoundEventClick.Get(m_guestIcon.col.Object).Click += _ => DigestUnitSelDialogManager.InAppDialogGuest(
            guestChosen);
        LongTapHelper.Get(m_guestIcon.col.Object).OnLongTap += () =>
            UIDialogGuestItem.OpenCard(Page.Guests.CurrentGuestInfo!);
        AppClickSoundEventClick.Get(m_btnLink.Object).Click += _ =>
            DigestUnitSelDialogManager.InLinkSkill(Data.Deck.skillLinlList);
        AppClickSoundEventClick.Get(m_btnSupport.Object).Click += _ =>
            DigestUnitSelDialogManager.InSupport(Data.Deck.supporCardtList);
        ChangeUnitInfo();
    }

    /// <summary>Shows the new guest and recomputes all units, whose points depend on the guest.</summary>
    public void ChangeUnitInfo()
    {
        var guest = Page.Guests.CurrentGuestInfo!;
        m_guestIcon.Show(guest.cardId, AppSceneDigest.TagName);
        m_guestIcon.ShowLevel(guest.cardLevel, SysMaster.GetCardMaxLevel(guest.cardId));
        m_guestIcon.ShowRibbon(UICardIcon.Ribbon.Guest);
        m_guestIcon.ShowSeason(DigestUnitSelUtil.GetSeasonBadgeType(guest.cardId));
        foreach (var deck in Data.DeckInfo.Values) Fill(deck);
        Refresh();
    }

    void Fill(DigestData.DeckInfo deck)
    {
        DeckEstimate.maybePtCalculation(Data, deck, Page.Guests.CurrentGuestInfo, Page.Skills);
        m_items[deck.deckNo - 1].SetUnitInfo(deck);
    }

    void Refresh()
    {
        var (deck, guest, duel) = (Data.Deck, Page.Guests.CurrentGuestInfo!, Data.BasicInfo.IsEventEtude);
        m_name.Text = Label.AsWritten(deck.deckInfo.deck_name ?? "");
        var lead = SysUser.GetCardObject(deck.deckInfo.card_no_1 ?? 0);
        var adlibs = duel ? Data.Etude.DeckPoint.GetValueOrDefault(deck.deckNo) : null;
        m_lead.Show(lead == null
            ? ""
            : UIDialogGuestItem.SkillOf(lead.card_id,
                duel ? SysUser.GetAdlibSkillLevel(lead.specialtraining) : lead.star_level, duel),
            duel ? Adlib(adlibs?.adlibRateLead, adlibs?.addPointLead) : More(deck.Worth.Lead));
        m_guest.Show(UIDialogGuestItem.SkillOf(guest.cardId, duel ? guest.adlibSkillLevel : guest.starSkillLevel, duel),
            duel ? Adlib(adlibs?.adlibRateGuest, adlibs?.addPointGuest) : More(deck.Worth.Guest));
        m_link.Show(deck.skillLinlList switch
        {
            [] => Dg_NoLink.Text(),
            [var one] => SysString.GetD_LinkSkill(one.skillLinkName_id),
            var many => Dg_Links.Text(many.Count),
        }, More(deck.Worth.Links));
        m_support.Show(Dg_Helpers.Text(deck.supporCardtList.Count),
            SysString.More((long)(deck.Worth.Support * ShowEstimate.SupportShare)));
        m_changed();

        static string More(double factor) => factor > 1 ? $"+{(factor - 1) * 100:0.#}%" : "–";
        static string Adlib(double? chance, long[]? points) =>
            chance > 0
                ? $"{chance:0.#}%: +{SysString.CreateSeparatedString(points![Data.PlayInfo.SelectedBoostNo])}"
                : "–";
    }

    /// <summary>Updates the ad-libs of a duel, whose points depend on the boost.</summary>
    public void SetPtLabelAdlib()
    {
        if (Data.BasicInfo.IsEventEtude) Refresh();
    }

    /// <param name="position">The place in the unit from the left, from 0; the third leads.</param>
    void menberClick(int position)
    {
        m_position = position;
        m_picker ??= UIDialogManager.CreateCompareActor(selectActor, null, App.UI.Front, AppSceneDigest.TagName);
        m_picker.In(SysUser.ShownAt(Data.Deck.deckInfo, position)?.card_no ?? UIDialogMemberChange.SelectNone,
            Sys.UnitType.Performance, Data.PlayInfo.SelectedDeckNo, null, null, SysUser.ShownSlots[position] == 1,
            Data.EventInfo.boostCardList, true);
    }

    void selectActor(long card)
    {
        SysUser.PutIntoUnit(Sys.UnitType.Performance, Data.PlayInfo.SelectedDeckNo, SysUser.ShownSlots[m_position] - 1,
            card);
        Fill(Data.Deck);
        Refresh();
    }
}
