using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

/// <summary>
/// A unit with its cards. A tap on a place changes the card there, a long tap opens the card's details.
/// </summary>
public sealed class MemberUnitItem : Component
{
    /// <summary>The cards, from left to right.</summary>
    [Authored] UICard[] m_card = [];

    /// <summary>A shade that lies over the unit while its lesson is under way.</summary>
    [Authored] SceneObject m_filter = null!;
    [Authored] public Sprite m_baseItem = null!;

    Action m_labelUpdateDel = static () => { };
    Sys.UnitType m_unitType;

    /// <summary>The unit's number, from 1.</summary>
    int m_unitNum;
    bool m_nowLessonFlag;

    /// <summary>Returns the index in the deck, from 0, for a place that is counted from the left.</summary>
    int SlotOf(int position) =>
        m_unitType == Sys.UnitType.Favorite ? position : SysUser.SlotsFromLeftToRight[position] - 1;

    long?[] Cards => SysUser.GetUnitArray(m_unitType, m_unitNum) ?? new long?[m_card.Length];

    /// <param name="carousel">The carousel that turns when a finger pushes one of the cards.</param>
    public void Listen(Carousel? carousel) =>
        CastRow.HandleTaps([.. m_card.Select(static card => card.Object.Get<TouchArea>()!)], carousel,
            cardAt: place => SysUser.GetCardObject(Cards[SlotOf(place)] ?? UICard.NoNumber),
            onTap: unitCheckSet, // lets the player pick another card
            onLongTap: static card => MemberDialogManager.Instance!.ProfileDialogOpen(card));

    /// <param name="labelUpdate">Called after every change.</param>
    public void UnitInitData(Sys.UnitType unitType, int unitNum, Action labelUpdate, bool nowLessonFlag)
    {
        m_unitType = unitType;
        m_unitNum = unitNum;
        m_labelUpdateDel = labelUpdate;
        m_nowLessonFlag = nowLessonFlag;
        m_filter.Active = nowLessonFlag;
        Show();
    }

    /// <summary>Fills the unit with other cards.</summary>
    /// <param name="cards">The numbers of the cards, in the deck's order.</param>
    public void Fill(IReadOnlyList<long?> cards)
    {
        SysUser.SetUnitArray(m_unitType, m_unitNum, cards);
        OnCardsChanged();
    }

    public void UnitClear() => Fill(new long?[m_card.Length]);

    void unitCheckSet(int position)
    {
        var dialogs = MemberDialogManager.Instance!;
        if (m_nowLessonFlag)
        {
            const Words castRehearses = Mb_Dialog_Title19, changeItLater = Mb_Dialog_Text12;
            dialogs.SimpleMiDialogOpen(castRehearses.Text(), changeItLater.Text(), UIDialog.Icon.Caution);
            return;
        }
        long?[] cards = Cards;
        int slot = SlotOf(position);
        long currentCard = cards[slot] ?? UIDialogMemberChange.SelectNone;
        // In a unit for one genre, another lead must be of that genre, too.
        bool isLead = slot == Sys.DeckLeaderIndex && currentCard >= 0 && MemberUnitPerformance.GenreOf(m_unitNum) != 0;
        if (m_unitType == Sys.UnitType.Performance)
            dialogs.CompareActDialogOpen(currentCard, m_unitType, m_unitNum, ChangeCard, isLead);
        else dialogs.SelectActDialogOpen(currentCard, m_unitType, m_unitNum, ChangeCard);

        void ChangeCard(long cardNo)
        {
            SysUser.PutIntoUnit(m_unitType, m_unitNum, slot, cardNo);
            OnCardsChanged();
        }
    }

    void OnCardsChanged()
    {
        MemberCardDataManager.Instance!.memberCardDataList.Update();
        MemberCardDataManager.Instance.RibbonSet(); // the cards in units wear ribbons in lists
        Show();
    }

    void Show()
    {
        long?[] cards = Cards;
        // Events run side by side, and each has its own sets of favoured cards.
        var boostedCardIds = m_unitType != Sys.UnitType.Performance ? []
            : SysMaster.GetBoostCardObjectList().GroupBy(static row => row.event_boost_id)
                .SelectMany(rows => SysUser.GetBoostCardObjectList(m_unitNum, [.. rows]))
                .Where(static favouredCard => favouredCard.effSeason)
                .Select(static favouredCard => favouredCard.boostObject.card_id).ToHashSet();
        for (int i = 0; i < m_card.Length; i++)
        {
            long? cardNo = cards[SlotOf(i)];
            m_card[i].Init(cardNo, MemberManager.TagName, m_unitType,
                boostedCardIds.Contains(SysUser.GetCardObject(cardNo ?? UICard.NoNumber)?.card_id ?? 0));
        }
        m_labelUpdateDel();
    }
}
