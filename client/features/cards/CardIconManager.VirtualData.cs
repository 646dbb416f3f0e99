/*
 * Holds what the grid shows of each of the player's cards and draws it on icons that are reused
 * while the list scrolls. insideCallBack finds the data for a place in m_u_card, links data and
 * icon to each other, then sets the marks, the picture and the value that suits the sort type.
 * outsideCallBack cuts the link from the data to the icon when the icon leaves the view. Tap and
 * LongTap turn a place in the list back into the player's card and hand it to the owner's
 * callbacks.
 */
using Ribbon = Quorel.Ui.Cards.UICardIcon.Ribbon;
using SortType = Quorel.Features.Cards.SortFilterCommon.SortType;

namespace Quorel.Features.Cards;

public sealed partial class CardIconManager
{
    /// <summary>Everything that an icon shows of a card, worked out once for each start of the grid.</summary>
    public sealed class VirtualData
    {
        /// <summary>The marks that the grid's owner has put on the card.</summary>
        public sealed class TempData
        {
            /// <summary>
            /// These flags are independent and several may be set at once; Ribbon then picks one by
            /// the order of its cases. With leadRibbon and sameRibbon both set, it returns Same.
            /// </summary>
            public bool greyedOut, lessonRibbon, pushRibbon, leadRibbon, setRibbon, sameRibbon, subleadRibbon,
                supportRibbon, selectFrame;
            public int badgeCount = NoBadge;

            /// <summary>The icon that shows the card now; null while it is out of view.</summary>
            public UICardIcon? uiCardIcon;

            /// <summary>The ribbon that the icon shows. Of several ribbons it shows the most important one.</summary>
            public Ribbon Ribbon => this switch
            {
                { supportRibbon: true } => Ribbon.Support,
                { subleadRibbon: true } => Ribbon.Sublead, // the second lead of the cast
                { sameRibbon: true } => Ribbon.Same,
                { lessonRibbon: true } => Ribbon.Lesson,
                { pushRibbon: true } => Ribbon.Push,
                { leadRibbon: true } => Ribbon.Lead,
                { setRibbon: true } => Ribbon.Set,
                _ => Ribbon.None,
            };
        }

        public readonly UCardObject u_card;
        public readonly int card_intimacy, card_intimacy_max, comedy, action, serious, bloom_count, skill_adlib_level,
            maxLevel;
        public readonly List<UICardIcon.SeasonBadge> seasonTypes;
        public readonly string path;
        public readonly TempData tempData = new();
        public readonly MCardObject m_card;
        public readonly MCharaObject? m_chara;

        /// <summary>
        /// Works out the values in an order that matters: m_card comes first, because IsEmpty reads
        /// it. If there is no master data for the card, a blank MCardObject stands in, so m_card is
        /// never null.
        /// </summary>
        internal VirtualData(UCardObject card, List<MEventBoostCardObject>? boostList, bool isBoostParam)
        {
            u_card = card;
            m_card = SysMaster.GetCardObject(card.card_id) ?? new();
            // Set before the early return, so that an empty place has an empty list instead of
            // null. Its path is set before the return for the same reason, as insideCallBack loads
            // a picture for empty places too.
            seasonTypes = [];
            path = SysPath.GetCardIcon(m_card.chara_id, m_card.variation_no);
            if (IsEmpty) return;
            m_chara = SysMaster.GetCharaObject(m_card);
            // Looked up by the bloom group and not by the card's id, so cards of one group show
            // the same intimacy.
            card_intimacy = SysUser.GetUCardIntimacyObject(m_card.bloom_group_id)?.intimacy ?? 0;
            card_intimacy_max = SysMaster.GetIntimacyMax_02(m_card.rarity);
            // Without isBoostParam the factor is null and the values are worked out without a
            // boost. The season badges below come from boostList in either case.
            double? favourFactor = isBoostParam
                ? SysMaster.GetBoostCoefficient(SysMaster.GetBoostCardObject(boostList, card.card_id))
                : null;
            var cardValues =
                SysMaster.GetCardParamator(m_card, card.card_level, card.specialtraining, favourFactor);
            (comedy, action, serious) = (cardValues.comedy, cardValues.action, cardValues.serious);
            bloom_count = m_card.bloom;
            skill_adlib_level = SysUser.GetAdlibSkillLevel(card.specialtraining);
            seasonTypes = SysMaster.GetSeasonBadgeList(boostList, card.card_id);
            maxLevel = SysMaster.GetCardMaxLevel(m_card);
        }

        /// <summary>Whether this is a place without a card.</summary>
        public bool IsEmpty => m_card.card_id == 0;
    }

    /// <summary>
    /// Draws the card at this place on an icon that may still show another one. DisableAll has to
    /// come first, since the later steps switch on only what this card needs.
    /// </summary>
    protected override void insideCallBack(int index, UICardIcon icon)
    {
        if (GetVirtualData(m_u_card[index]) is not { } cardData) return;
        icon.DisableAll();
        // The link goes both ways: the data knows its icon while it is in view, and the icon knows
        // its data, which outsideCallBack needs.
        cardData.tempData.uiCardIcon = icon;
        icon.VirtualData = cardData;
        setInfoTemp(icon, cardData.tempData);
        icon.SetTexture(cardData.path, isLoadAsync: true, TagLoadRequest);
        // An empty place still gets the owner's marks and its picture, but no rarity, lock or sort
        // value.
        if (cardData.IsEmpty) return;
        SetMarks(icon, cardData.m_card, cardData.m_chara, cardData.seasonTypes);
        icon.SetRarity((Sys.Rarity)cardData.m_card.rarity, cardData.m_card.bloom);
        icon.EnableRarity(true);
        icon.EnableLock(cardData.u_card.favorite_flag == 1);
        setInfoSort(icon, cardData);
    }

    protected override void outsideCallBack(UICardIcon icon)
    {
        // The data is cleared only if it still points to this icon. If the card has meanwhile been
        // drawn on a second icon, the first one leaving the view must not cut the newer link.
        if (icon.VirtualData is { } data && data.tempData.uiCardIcon == icon) data.tempData.uiCardIcon = null;
        base.outsideCallBack(icon);
    }

    /// <summary>
    /// Each mark is switched on or off explicitly, so calling this again on an icon in view also
    /// removes marks that no longer apply.
    /// </summary>
    static void setInfoTemp(UICardIcon icon, VirtualData.TempData mark)
    {
        icon.EnableFilter(mark.greyedOut);
        if (mark.Ribbon != Ribbon.None) icon.SetRibbon(mark.Ribbon);
        icon.EnableRibbon(mark.Ribbon != Ribbon.None);
        icon.EnableFrame(mark.selectFrame);
        ShowCount(icon, mark.badgeCount);
    }

    /// <summary>
    /// Shows the badge for counts from 1 up; 0 and negative counts hide it.
    /// </summary>
    static void ShowCount(UICardIcon icon, int count)
    {
        if (count >= 1) icon.SetCountBadge(count);
        icon.EnableCountBadge(count >= 1);
    }

    /// <summary>Shows the value by which the cards are sorted, or else the card's level.</summary>
    void setInfoSort(UICardIcon icon, VirtualData cardData)
    {
        // Each case sets its value before enabling the part that shows it. The numbers come ready
        // from VirtualData, except the total: 300, 200 and 100 give 600. Sort types without a case
        // here end in the default and show the level.
        switch (m_currentSortType)
        {
            case SortType.CardIntimacy:
                icon.SetCloseness(cardData.card_intimacy, cardData.card_intimacy_max);
                icon.EnableCloseness(true);
                break;
            case SortType.BloomCount:
                icon.SetEvolution(cardData.bloom_count, cardData.m_card.bloom_group_id);
                icon.EnableEvolution(true);
                break;
            case SortType.SpecialTrainingLevel:
                icon.SetTraining(cardData.u_card.specialtraining);
                icon.EnableTraining(true);
                break;
            case SortType.Comedy:
                icon.SetParamCo(cardData.comedy);
                icon.EnableParamCo(true);
                break;
            case SortType.Action:
                icon.SetParamAc(cardData.action);
                icon.EnableParamAc(true);
                break;
            case SortType.Serious:
                icon.SetParamSr(cardData.serious);
                icon.EnableParamSr(true);
                break;
            case SortType.Total:
                icon.SetParamTotal(cardData.comedy + cardData.action + cardData.serious);
                icon.EnableParamTotal(true);
                break;
            default:
                icon.ShowLevel(cardData.u_card.card_level, cardData.maxLevel);
                break;
        }
    }

    /// <summary>
    /// A greyed out card goes only to onClickGreyedOut, without the click sound, and never reaches
    /// onClick.
    /// </summary>
    protected override void Tap(int index)
    {
        if (GetVirtualData(m_u_card[index]) is not { } data) return;
        if (data.tempData.greyedOut) onClickGreyedOut?.Invoke(data.u_card);
        else if (onClick != null)
        {
            AppBasicCueSheet.ClickPlay();
            onClick(data.u_card);
        }
    }

    /// <summary>
    /// Reads the card straight from the list, so unlike Tap it makes no difference for greyed out
    /// cards.
    /// </summary>
    protected override void LongTap(int index) => onLongTap?.Invoke(m_u_card[index]);
}
