using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

/// <summary>The waiting room: cards that were put away, until they get a chair again.</summary>
public sealed class MemberStorage : MemberPickBase
{
    protected override List<MemberCardData> Cards => Data.storageCardDataList;
    protected override bool IsFull => base.IsFull || HasNoChair;
    bool HasNoChair =>
        MemberManager.Instance!.MemberCardCount + m_selectUCardObjList.Count >=
            MemberManager.Instance.MaxPossessionMember;

    protected override void Made()
    {
        base.Made();
        m_btnGo.SetDelegate(_ => onMemberList());
    }

    public override void Init()
    {
        SetFrame(Words.Mb_Title10, Words.Mb_Title10_FlowText01, Words.Mb_Title10_FlowText02,
            Words.Mb_Title08_FlowText03, Jump.Top);
        MemberAPIManager.Instance!.CardStorageList(() =>
        {
            Dialogs.ProfileUpdateDelSet(Changed);
            m_selectUCardObjList = [];
            Data.refreshPos = true;
            StartPicking(() => In());
        });
    }

    protected override void Refuse(UCardObject card)
    {
        if (!HasNoChair) Tell(Words.Mb_Title10, Words.Mb_Dialog_Text19);
        else
            Dialogs.StorageCardLimitDialog(null, () => Leave(Jump.Top),
                () => Leave(static () => AppSceneManager.Next(ScreenType.Menu_Shop_Top)));
    }

    void onMemberList()
    {
        var cards = m_selectUCardObjList;
        Dialogs.ListConfirmPartnerDialogOpen(cards, MemberConfirmMove.DialogType.StorageList,
            () => MemberAPIManager.Instance!.CardStorageMoveTakeOut(cards.GetCardNoList(), () =>
            {
                Data.storageCardDataList.Remove(cards.GetCardNoList());
                Data.memberCardDataList.Add(cards);
                Refresh();
                Dialogs.SimpleMiYesDialogOpen(Words.Mb_Dialog_Title23.Text(), Words.Mb_Dialog_Text15.Text(),
                    Words.Mb_ToCardList.Text(), UIDialog.Icon.Info, () => Leave(Jump.TabList), null);
            }));
    }
}
