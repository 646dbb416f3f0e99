/*
 * Shows the company's cards, the coaches and a tab for putting cards away, all on one page. The
 * first and the last tab share one grid, and m_currentTab decides whether a tap opens a profile or
 * chooses a card. ShowTab switches the visible parts and sets AppSceneMember.CurrentTabListType,
 * whose change calls for a new sort. The cards chosen on the storage tab go through onMoveStorage,
 * which checks that enough actors stay before MoveCards runs.
 */
using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using TabListType = Quorel.Features.Member.AppSceneMember.TabListType;

namespace Quorel.Features.Member;

/// <summary>
/// The page with all cards of the company, the coaches, and a tab on which cards are put into the waiting room.
/// </summary>
public sealed class MemberTabList : MemberPickBase
{
    enum TabType { Member, Warehouse, Storage }

    [Authored] CommonTab m_tabR = null!;
    CommonTab CardTabs => m_tabR;
    [Authored] SceneObject m_memberPart = null!, m_pickPart = null!, m_hint = null!;
    [Authored] CommonCamScrollView m_warehouse = null!;
    [Authored] CommonButton m_btnStorage = null!;
    TabType m_currentTab;

    protected override List<MemberCardData> Cards => CardData.memberCardDataList;
    /// <summary>
    /// Outside the storage tab nothing is being chosen, so a full waiting room or a full choice
    /// must not count there.
    /// </summary>
    protected override bool IsFull => m_currentTab == TabType.Storage && (base.IsFull || IsStorageFull);
    /// <summary>
    /// Off the storage tab the kept choice changes no counts, so the default of zero for both is
    /// returned.
    /// </summary>
    protected override (int Members, int Stored) CountChanges =>
        m_currentTab == TabType.Storage
            ? (Members: -m_selectUCardObjList.Count, Stored: m_selectUCardObjList.Count)
            : default;
    /// <summary>
    /// The chosen cards already count as stored: 48 in storage and 2 chosen fill a room of 50.
    /// </summary>
    bool IsStorageFull =>
        MemberManager.Instance!.StorageCardCount + m_selectUCardObjList.Count >=
            MemberManager.Instance.MaxPossessionStorage;

    protected override void Made()
    {
        base.Made();
        CardTabs.SetDelegate(tab => ShowTab((TabType)tab));
        m_btnGo.SetDelegate(_ => onMoveStorage());
        m_btnStorage.SetDelegate(_ => Leave(Jump.Storage));
    }

    public override void Init()
    {
        SetTitleBar(Mb_Title08, Mb_Title08_FlowText01, Mb_Title08_FlowText02, Mb_Title08_FlowText03,
            backPage: Jump.Top);
        FetchStoredCards(() =>
        {
            m_currentTab = TabType.Member;
            CardTabs.SelectOneButton((int)TabType.Member);
            // The type is static and may still hold another page's value, so it is set before
            // StartPicking. The later ShowTab then sees no change and skips a second sort.
            AppSceneMember.CurrentTabListType = TabListType.Member;
            StartPicking(() =>
            {
                var coachIds = CardData.materialCardDataList.ConvertAll(static coach => coach.CardId);
                m_warehouse.Fill(SysPath.Prefab.UI.Member.Path_Member_List2_Item, coachIds, MemberManager.TagName);
                ShowTab(TabType.Member);
                In();
            });
        });
    }

    void ShowTab(TabType tab)
    {
        m_currentTab = tab;
        // Kept for the comparison below. The member and coach tabs map to the same list type, so
        // going between them doesn't sort again, while entering or leaving the storage tab does.
        var oldListType = AppSceneMember.CurrentTabListType;
        AppSceneMember.CurrentTabListType = tab == TabType.Storage ? TabListType.Storage : TabListType.Member;
        bool showsCoaches = tab == TabType.Warehouse;
        m_memberPart.Active = !showsCoaches;
        m_warehouse.Object.Active = showsCoaches;
        m_pickPart.Active = tab == TabType.Storage;
        m_hint.Active = tab != TabType.Storage;
        var (firstLine, secondLine) = tab == TabType.Storage
            ? (Mb_Title11_FlowText01, Mb_Title11_FlowText02)
            : (Mb_Title08_FlowText01, Mb_Title08_FlowText02);
        SetTitle(title: Mb_Title08, firstLine, secondLine, Mb_Title08_FlowText03);
        // Cards that can't be put away come last, but only on the tab where cards are put away.
        if (AppSceneMember.CurrentTabListType != oldListType) m_btnSort.Sort();
        if (tab == TabType.Storage) ShowSelection();
        else HideSelection();
    }

    /// <summary>
    /// Shows the chosen cards on the tab where cards are put away. The choice is kept while the player looks at other
    /// tabs.
    /// </summary>
    protected override void ShowSelection()
    {
        if (m_currentTab == TabType.Storage) base.ShowSelection();
        else ShowCounts();
    }

    protected override void onClick(UCardObject card)
    {
        if (m_currentTab == TabType.Storage) base.onClick(card);
        else Dialogs.ProfileDialogOpen(card);
    }

    protected override void OnGreyedCardClick(UCardObject card)
    {
        // The card's own obstacles are tested first, since making room wouldn't help a card that
        // is on shift, in a lesson or in a unit. A full waiting room comes next, and only what
        // remains is put down to the choice limit.
        if (IsOnShift(card)) Tell(Mb_Btn_ToStorage, Mb_Dialog_Text28);
        else if (CardData.IsInLesson(card.card_no)) Tell(Mb_Btn_ToStorage, Mb_InLesson);
        else if (CardData.IsInUnit(card.card_no)) Tell(Mb_Btn_ToStorage, Mb_Dialog_Text17);
        else if (IsStorageFull)
            Dialogs.SimpleMiYesDialogOpen(Mb_Dialog_Title38.Text(), Mb_Dialog_Text44.Text(),
                Mb_ToWaitingRoom.Text(), UIDialog.Icon.Caution, () => Leave(Jump.Storage), cancelDel: null);
        else TellChoiceIsFull(Mb_Btn_ToStorage);
    }

    void onMoveStorage()
    {
        if (MemberManager.CheckMinCardCout(Cards.GetUCardObjList(), m_selectUCardObjList))
            TellTooFewActorsStay();
        else MoveCards(intoStorage: true);
    }
}
