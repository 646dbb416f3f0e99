namespace Quorel.Features.Member;

/// <summary>
/// One cast with its cards. A tap on a place changes who stands there, a long one tells about whoever does.
/// </summary>
public sealed class MemberUnitItem : Component
{
    /// <summary>From left to right.</summary>
    [Authored] UICard[] m_card = [];

    /// <summary>Lies over a cast whose lesson is under way.</summary>
    [Authored] SceneObject m_filter = null!;
    [Authored] public Sprite m_baseItem = null!;

    Action m_labelUpdateDel = static () => { };
    Sys.UnitType m_unitType;

    /// <summary>The cast's number, from 1.</summary>
    int m_unitNum;
    bool m_nowLessonFlag;

    /// <summary>The places of the item in the order in which the deck counts them, from 0.</summary>
    int SlotOf(int place) => m_unitType == Sys.UnitType.Favorite ? place : SysUser.ShownSlots[place] - 1;

    long?[] Cards => SysUser.GetUnitArray(m_unitType, m_unitNum) ?? new long?[m_card.Length];

    /// <param name="ring">Moves when a finger pushes one of the cards.</param>
    public void Listen(Carousel? ring) =>
        CastRow.Listen([.. m_card.Select(static card => card.Object.Get<TouchArea>()!)], ring,
            place => SysUser.GetCardObject(Cards[SlotOf(place)] ?? UICard.NoNumber), unitCheckSet,
            static card => MemberDialogManager.Instance!.ProfileDialogOpen(card));

    /// <param name="labelUpdate">Told of every change.</param>
    public void UnitInitData(Sys.UnitType unitType, int unitNum, Action labelUpdate, bool nowLessonFlag)
    {
        (m_unitType, m_unitNum, m_labelUpdateDel, m_nowLessonFlag) = (unitType, unitNum, labelUpdate, nowLessonFlag);
        m_filter.Active = nowLessonFlag;
        Show();
    }

    /// <summary>Gives the cast these cards.</summary>
    /// <param name="cards">In the deck's order.</param>
    public void Fill(IReadOnlyList<long?> cards)
    {
        SysUser.SetUnitArray(m_unitType, m_unitNum, cards);
        Changed();
    }

    public void UnitClear() => Fill(new long?[m_card.Length]);

    void unitCheckSet(int place)
    {
        var dialogs = MemberDialogManager.Instance!;
        if (m_nowLessonFlag)
        {
            dialogs.SimpleMiDialogOpen(Mb_Dialog_Title19.Text(), Mb_Dialog_Text12.Text(), UIDialog.Icon.Caution);
            return;
        }
        long?[] cards = Cards;
        int slot = SlotOf(place);
        long now = cards[slot] ?? UIDialogMemberChange.SelectNone;
        // In the casts of a genre the lead keeps to it.
        bool lead = slot == Sys.DeckLeaderIndex && now >= 0 && MemberUnitPerformance.GenreOf(m_unitNum) != 0;
        if (m_unitType == Sys.UnitType.Performance)
            dialogs.CompareActDialogOpen(now, m_unitType, m_unitNum, changeChr, lead);
        else dialogs.SelectActDialogOpen(now, m_unitType, m_unitNum, changeChr);

        void changeChr(long card)
        {
            SysUser.PutIntoUnit(m_unitType, m_unitNum, slot, card);
            Changed();
        }
    }

    void Changed()
    {
        MemberCardDataManager.Instance!.memberCardDataList.Update();
        MemberCardDataManager.Instance.RibbonSet();
        Show();
    }

    void Show()
    {
        long?[] cards = Cards;
        // Events run side by side, and each has its own sets.
        var sets = m_unitType != Sys.UnitType.Performance ? []
            : SysMaster.GetBoostCardObjectList().GroupBy(static row => row.event_boost_id)
                .SelectMany(rows => SysUser.GetBoostCardObjectList(m_unitNum, [.. rows]))
                .Where(static one => one.effSeason).Select(static one => one.boostObject.card_id).ToHashSet();
        for (int i = 0; i < m_card.Length; i++)
        {
            long? card = cards[SlotOf(i)];
            m_card[i].Init(card, MemberManager.TagName, m_unitType,
                sets.Contains(SysUser.GetCardObject(card ?? UICard.NoNumber)?.card_id ?? 0));
        }
        m_labelUpdateDel();
    }
}
