/*
 * Lets the player pick stored cards and move them back into the company, using the picking steps
 * of the base class. Picking begins once the stored cards are fetched, and the choice is capped by
 * the base limit or by the room left in the company, whichever is reached first.
 */
using Jump = Quorel.Features.Member.AppSceneMember.Jump;

namespace Quorel.Features.Member;

/// <summary>The page of the waiting room: cards that were put away until the company has room for them again.</summary>
public sealed class MemberStorage : MemberPickBase
{
    protected override List<MemberCardData> Cards => CardData.storageCardDataList;
    protected override bool IsFull => base.IsFull || IsCompanyFull;
    protected override (int Members, int Stored) CountChanges =>
        (Members: m_selectUCardObjList.Count, Stored: -m_selectUCardObjList.Count);
    /// <summary>
    /// Counts the chosen cards as if they had moved: with room for 100, 97 members and 3 chosen
    /// make it full.
    /// </summary>
    bool IsCompanyFull =>
        MemberManager.Instance!.MemberCardCount + m_selectUCardObjList.Count >=
            MemberManager.Instance.MaxPossessionMember;

    protected override void Made()
    {
        base.Made();
        m_btnGo.SetDelegate(_ => MoveCards(intoStorage: false));
    }

    public override void Init()
    {
        SetTitleBar(Mb_Title10, Mb_Title10_FlowText01, Mb_Title10_FlowText02, Mb_Title08_FlowText02,
            backPage: Jump.Top);
        FetchStoredCards(() => StartPicking(() => In()));
    }

    protected override void OnGreyedCardClick(UCardObject card)
    {
        // With room left in the company, the choice limit is the reason; otherwise the dialog
        // offers ways out.
        if (!IsCompanyFull) TellChoiceIsFull(Mb_Title10);
        else
            Dialogs.StorageCardLimitDialog(onLeftPressed: null, () => Leave(Jump.Top),
                () => Leave(static () => AppSceneManager.Next(ScreenType.Menu_Shop_Top)));
    }
}
