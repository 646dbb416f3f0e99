/*
 * Shows the player's units as pages of a carousel and, below them, what the unit in front gains
 * from its lead, guest, links and helpers. OnAwake builds one page for each unit and ends in
 * ChangeUnitInfo, which estimates all units for the current guest. Estimating and displaying are
 * separate steps: UpdateUnit computes a unit's points and fills its page, while Refresh only
 * displays stored results and then tells the owner. Turning a page therefore needs Refresh alone,
 * but a new actor or guest needs UpdateUnit first.
 */
namespace Quorel.Features.Casting;

/// <summary>The player's units, the guest beside them, and what lead, guest, links and helpers bring.</summary>
public sealed class DigestUnitSelCtrlUnit : CommonAnimatorObject
{
    const float PageWidth = 660;

    /// <summary>A line about a skill.</summary>
    [Authored]
    public sealed class Skill
    {
        /// <summary>
        /// The width of the line on which a skill's name stands, in units of the interface. In wide windows its value
        /// stands there, too.
        /// </summary>
        const float SkillTextWidth = 264;

        /// <summary>The size of a value's letters, and that of a long value beside a skill's name.</summary>
        const float ValueSize = 20, LongValueSize = 16;

        /// <summary>The number of letters from which a value is long, as those of ad-libs are: "50%: +943".</summary>
        const int LongValueLength = 9;

        public Label name = null!, value = null!;

        /// <summary>
        /// Both texts are set before the fitting, which measures them.
        /// </summary>
        public void Show(string? skillName, string bonusText)
        {
            name.Text = skillName ?? "";
            value.Text = bonusText;
            FitName();
        }

        /// <summary>
        /// Shares the line between name and value, and must run again when the window changes
        /// shape. In an upright window the name has the full 264 units; otherwise a value 84 units
        /// wide leaves it 180.
        /// </summary>
        public void FitName()
        {
            bool isValueBesideName = !WindowFit.IsUpright;
            // The letter size is set before the value's width is read below, since the width
            // depends on it. "50%: +943" has nine characters and gets size 16 in a wide window,
            // while "+12.5%" has six and keeps 20.
            value.FontSize = isValueBesideName && value.Text.Length >= LongValueLength ? LongValueSize : ValueSize;
            name.Width = SkillTextWidth - (isValueBesideName ? value.Width : 0);
            name.ShrinkToFit();
        }
    }

    [Authored] CarouselFrame m_units = null!;
    [Authored] Label m_name = null!;
    [Authored] SceneObject m_guestPlace = null!;
    [Authored] Skill m_lead = null!, m_guest = null!, m_link = null!, m_support = null!;
    [Authored] TouchArea m_btnLink = null!, m_btnSupport = null!;

    /// <summary>
    /// Holds the page of unit n at index n - 1. UpdateUnit relies on this, so the keys of DeckInfo
    /// must run upwards from 1 without gaps.
    /// </summary>
    readonly List<DigestUnitSelUnitItemMain> m_unitItems = [];
    UICardIcon m_guestIcon = null!;
    UIDialogCompareActor? m_picker;
    Action m_onUnitChanged = null!;
    /// <summary>
    /// The place that was tapped last. The picker is created once and reports only a card number,
    /// so selectActor needs this to know where the card goes.
    /// </summary>
    int m_pickedPosition;

    static AppSceneDigest Screen => AppSceneDigest.Instance!;
    static DigestData.Info Data => Screen.data;

    /// <summary>
    /// Listens for resizing only while shown; Hidden removes the same handler, so showing the panel
    /// again doesn't add a second one.
    /// </summary>
    protected override void Shown() => Canvas.Current.Resized += FitSkillNames;
    protected override void Hidden() => Canvas.Current.Resized -= FitSkillNames;

    void FitSkillNames()
    {
        foreach (var skill in (Skill[])[m_lead, m_guest, m_link, m_support]) skill.FitName();
    }

    /// <param name="onUnitChanged">Runs when another unit is in front, or when the unit's points have changed.</param>
    public IEnumerator OnAwake(Action<GuestInfo> onGuestChosen, Action onUnitChanged)
    {
        Object.Active = true;
        m_onUnitChanged = onUnitChanged;
        // Creates one page per frame. The guest's icon doesn't exist until the loop is over, so
        // ChangeUnitInfo must not be called before this coroutine has finished.
        foreach (int deckNumber in Data.DeckInfo.Keys)
        {
            var unitItem = AppUIManager.CreateInstance<DigestUnitSelUnitItemMain>(AppSceneDigest.UnitPath,
                m_units.Ring.Object, AppSceneDigest.TagName);
            unitItem.OnAwake(m_units.Ring, menberClick);
            m_unitItems.Add(unitItem);
            yield return null;
        }
        // Pages count from 0 and units from 1: unit 3 opens page 2, and the handler below turns
        // page 2 back into unit 3.
        m_units.Fill([.. m_unitItems.Select(static item => item.Object)], PageWidth, Data.PlayInfo.SelectedDeckNo - 1);
        m_units.Ring.Turned += page =>
        {
            Data.PlayInfo.SelectedDeckNo = page + 1;
            Refresh();
        };
        m_guestIcon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon,
            m_guestPlace, AppSceneDigest.TagName);
        m_guestIcon.DisabledScrollViewItem(); // a drag on the icon moves no list
        AppClickSoundEventClick.Get(m_guestIcon.col.Object).Click += _ => DigestUnitSelDialogManager.InAppDialogGuest(
            onGuestChosen);
        LongTapHelper.Get(m_guestIcon.col.Object).OnLongTap += () =>
            UIDialogGuestItem.OpenCard(Screen.Guests.CurrentGuestInfo!);
        // The lists are read at the time of the tap, so the dialogs show the unit that is in front
        // then.
        AppClickSoundEventClick.Get(m_btnLink.Object).Click += _ =>
            DigestUnitSelDialogManager.InLinkSkill(Data.Deck.skillLinlList);
        AppClickSoundEventClick.Get(m_btnSupport.Object).Click += _ =>
            DigestUnitSelDialogManager.InSupport(Data.Deck.supporCardtList);
        // Comes last because it needs all the pages, the icon and the callback. A guest must have
        // been chosen by now.
        ChangeUnitInfo();
    }

    /// <summary>Shows the new guest and recomputes all units, whose points depend on the guest.</summary>
    public void ChangeUnitInfo()
    {
        var guest = Screen.Guests.CurrentGuestInfo!;
        m_guestIcon.Show(guest.cardId, AppSceneDigest.TagName);
        m_guestIcon.ShowLevel(guest.cardLevel, SysMaster.GetCardMaxLevel(guest.cardId));
        m_guestIcon.ShowRibbon(UICardIcon.Ribbon.Guest);
        m_guestIcon.ShowSeason(DigestUnitSelUtil.GetSeasonBadgeType(guest.cardId));
        foreach (var deck in Data.DeckInfo.Values) UpdateUnit(deck);
        Refresh();
    }

    /// <summary>
    /// The estimate must come first, as the page is filled from the same deck object afterwards.
    /// </summary>
    void UpdateUnit(DigestData.DeckInfo deck)
    {
        DeckEstimate.EstimatePoints(Data, deck, Screen.Guests.CurrentGuestInfo, Screen.Skills);
        m_unitItems[deck.deckNo - 1].SetUnitInfo(deck);
    }

    void Refresh()
    {
        var deck = Data.Deck;
        var guest = Screen.Guests.CurrentGuestInfo!;
        bool isDuel = Data.BasicInfo.IsEventEtude;
        m_name.Text = Label.EscapeColourCodes(deck.deckInfo.deck_name ?? "");
        // An empty lead slot becomes card number 0; if no card is found, the skill's name stays
        // blank.
        var leadCard = SysUser.GetCardObject(deck.deckInfo.card_no_1 ?? 0);
        // Outside a duel, or when the unit has no entry, this is null, and so are the chance and
        // points taken from it.
        var adlibs = isDuel ? Data.Etude.DeckPoint.GetValueOrDefault(deck.deckNo) : null;
        string leadSkill = leadCard == null
            ? ""
            : UIDialogGuestItem.GetSkillText(leadCard.card_id,
                isDuel ? SysUser.GetAdlibSkillLevel(leadCard.specialtraining) : leadCard.star_level, isDuel);
        m_lead.Show(leadSkill, isDuel
            ? FormatAdlib(adlibs?.adlibRateLead, adlibs?.addPointLead)
            : FormatBonus(deck.Estimate.LeadFactor));
        m_guest.Show(UIDialogGuestItem.GetSkillText(guest, isDuel), isDuel
            ? FormatAdlib(adlibs?.adlibRateGuest, adlibs?.addPointGuest)
            : FormatBonus(deck.Estimate.GuestFactor));
        string? linkText = deck.skillLinlList switch
        {
            [] => Dg_NoLink.Text(),
            [var linkSkill] => SysString.GetD_LinkSkill(linkSkill.skillLinkName_id),
            var linkSkills => Dg_Links.Text(linkSkills.Count),
        };
        m_link.Show(linkText, FormatBonus(deck.Estimate.LinkFactor));
        m_support.Show(Dg_Helpers.Text(deck.supporCardtList.Count),
            SysString.FormatGain((long)(deck.Estimate.SupportValue * ShowEstimate.SupportShare)));
        // Runs last, when the unit's lines are up to date, because the owner may read the same
        // data.
        m_onUnitChanged();

        // A factor of 1.125 gives "+12.5%"; a factor of 1 or less brings nothing and gives a dash.
        static string FormatBonus(double factor) => factor > 1 ? $"+{(factor - 1) * 100:0.#}%" : "–";
        static string FormatAdlib(double? chance, long[]? pointsByBoost)
        {
            bool canSucceed = chance > 0;
            // A null chance also fails this comparison, so the points are read only when an ad-lib
            // entry exists. They are indexed by the boost itself: a boost of 3 reads element 3.
            if (!canSucceed) return "–";
            long estimatedPoints = pointsByBoost![Data.PlayInfo.SelectedBoostNo];
            return $"{chance:0.#}%: +{SysString.CreateSeparatedString(estimatedPoints)}";
        }
    }

    /// <summary>Updates the ad-libs of a duel, whose points depend on the boost.</summary>
    public void SetPtLabelAdlib()
    {
        // Refresh also runs the unit-changed callback. That callback must not choose a boost in
        // turn, or the two would call each other without end.
        if (Data.BasicInfo.IsEventEtude) Refresh();
    }

    /// <param name="position">The place in the unit from the left, from 0; the third leads.</param>
    void menberClick(int position)
    {
        m_pickedPosition = position;
        m_picker ??= UIDialogManager.CreateCompareActor(selectActor,
            animeFinishDel: null, App.UI.Front, AppSceneDigest.TagName);
        // An empty place has no card, so the picker opens with SelectNone instead.
        long currentCardNo = SysUser.CardShownAt(Data.Deck.deckInfo, position)?.card_no
            ?? UIDialogMemberChange.SelectNone;
        // Positions count from the left, but slots have their own numbers, and slot 1 is the
        // lead's.
        m_picker.In(currentCardNo, Sys.UnitType.Performance,
            Data.PlayInfo.SelectedDeckNo, isLead: SysUser.SlotsFromLeftToRight[position] == 1,
            eventBoostCardObjectList: Data.EventInfo.boostCardList, isBoostParam: true);
    }

    void selectActor(long cardNo)
    {
        // Slot numbers start at 1 and PutIntoUnit counts from 0, so the lead in slot 1 goes to
        // index 0. The card must be in place before the estimate, and only this unit is estimated
        // again.
        SysUser.PutIntoUnit(Sys.UnitType.Performance, Data.PlayInfo.SelectedDeckNo,
            SysUser.SlotsFromLeftToRight[m_pickedPosition] - 1, cardNo);
        UpdateUnit(Data.Deck);
        Refresh();
    }
}
