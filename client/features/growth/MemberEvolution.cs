using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Member;
using static Quorel.Features.Cards.SortFilterCommon;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Growth;

/// <summary>One card is used up, and another of the same kind opens.</summary>
public sealed class MemberEvolution : MemberCommonBase
{
    [Authored] ScrollViewCtrl m_scrollViewCtrl = null!;
    [Authored] SceneObject m_blankText = null!;
    [Authored] UICard m_before = null!, m_after = null!;
    [Authored] Label m_labelBefore = null!, m_labelAfter = null!, m_labelLevel = null!, m_labelIconNum = null!, m_labelText = null!, m_labelCoinNum = null!,
        m_labelRestCoin = null!;
    [Authored] CommonButton m_btnEvolution = null!;

    UCardObject m_baseUCardObj = null!;
    UCardObject? m_currentPartnerUCardObj;

    protected override void Made() => m_btnEvolution.SetDelegate(_ => onEvolutionButton());

    public override void Init()
    {
        SetFrame(Words.Mb_Title07, Words.Mb_Title07_FlowText01, Words.Mb_Title07_FlowText02, Words.Mb_Title07_FlowText03, Jump.List);
        if (MemberManager.Instance!.LoadUCardObj() is not { } card)
        {
            Leave(Jump.List);
            return;
        }
        (m_baseUCardObj, m_currentPartnerUCardObj) = (card, null);
        Dialogs.ProfileUpdateDelSet(Changed);
        LongTapHelper.Get(m_before.Object).OnLongTap = () => Dialogs.ProfileDialogOpen(m_baseUCardObj);
        SetInfo();
        var partners = Partners();
        m_blankText.Active = partners.Count == 0;
        m_scrollViewCtrl.Init(Data.memberCardDataList.GetUCardObjList(), selectCard, () =>
        {
            Icons.OnSort(partners, SortType.BloomCount, null, true);
            In();
        }, SortType.BloomCount, new(), Data.memberCardDataList.GetGrayedOutList(), grayedOutClickDel: static other => TellWhy(Words.Mb_Title07, other));
    }

    protected override void Release()
    {
        base.Release();
        AppSceneMember.listType = AppSceneMember.ListType.Evolution;
    }

    /// <summary>Others of the card's kind. Those who can't be given come last.</summary>
    List<UCardObject> Partners()
    {
        int group = SysMaster.GetCardObject(m_baseUCardObj.card_id)!.bloom_group_id;
        return [.. Data.memberCardDataList.Where(card => card.BloomGroupId == group && card.CardNo != m_baseUCardObj.card_no)
            .OrderBy(static card => card.grayedOutData.evolutionPertner).ThenBy(static card => card.Bloom).ThenBy(static card =>
                card.CardLevel).Select(static card => card.uCardObj)];
    }

    void selectCard(UCardObject card)
    {
        if (m_currentPartnerUCardObj is { } before) Icons.SetSelectFrame([before], false);
        m_currentPartnerUCardObj = m_currentPartnerUCardObj?.card_no == card.card_no ? null : card;
        if (m_currentPartnerUCardObj != null) Icons.SetSelectFrame([card], true);
        SetInfo();
    }

    void SetInfo()
    {
        var (own, rules, house) = (m_baseUCardObj, SysMaster.lowData.card!, MemberManager.Instance!);
        var card = SysMaster.GetCardObject(own.card_id)!;
        var next = Next(card);
        bool chosen = m_currentPartnerUCardObj != null;
        m_before.Init(own, MemberManager.TagName);
        m_labelBefore.Text = SysString.GetCardName(own.card_id);
        // The second picture is shown as soon as there is somebody who makes it possible.
        m_after.Init(chosen && next != null
            ? new UCardObject { card_no = own.card_no, card_id = next.card_id, card_level = own.card_level, specialtraining = own.specialtraining } : null,
            MemberManager.TagName);
        m_labelAfter.Text = chosen && next != null ? SysString.GetCardName(next.card_id) : "";
        m_labelText.Text = Text(card.bloom == 0 ? Words.Mb_Evo_Text01 : Words.Mb_Evo_Text02);

        int top = CardGrowth.MaxLevel(rules, card), price = chosen && next != null ? CardGrowth.BloomPrice(rules, card, next.bloom)
            : 0, rest = house.PossessionCoin - price;
        m_labelLevel.Text = Change(top, chosen && next != null ? CardGrowth.MaxLevel(rules, next) : top);
        m_labelIconNum.Text = Change(card.bloom, chosen && next != null ? next.bloom : card.bloom);
        m_labelCoinNum.Text = $"{price:N0}";
        m_labelRestCoin.Text = $"{(rest < 0 ? MemberColour.Short : MemberColour.Plain)}{rest:N0}";
        if (chosen && next != null && rest >= 0) m_btnEvolution.Enable();
        else m_btnEvolution.Disable();

        static string Change(int from, int to) => from == to ? from.ToString() : $"{from} → {MemberColour.Changed}{to}";
    }

    /// <summary>The card one stage of bloom later.</summary>
    static MCardObject? Next(MCardObject card) =>
        Array.Find(SysMaster.Instance.m_card ?? [], one => one.bloom_group_id == card.bloom_group_id && one.bloom == card.bloom + 1);

    /// <summary>A card's details have closed: it may be locked now.</summary>
    void Changed(UCardObject card)
    {
        Data.memberCardDataList.Update(card);
        Icons.SetGreyedOut(Data.memberCardDataList.GetUCardObjList(), false);
        Icons.SetGreyedOut(Data.memberCardDataList.GetGrayedOutList(), true);
        if (card.favorite_flag == 1 && m_currentPartnerUCardObj?.card_no == card.card_no) selectCard(card);
    }

    void onEvolutionButton()
    {
        var partner = m_currentPartnerUCardObj!;
        if (MemberManager.CheckMinCardCout(Data.memberCardDataList.GetUCardObjList(), [partner])) Tell(Words.Mb_Dialog_Title17, Words.Mb_Dialog_Text09);
        else if (SysMaster.GetCardObject(partner.card_id)!.bloom > SysMaster.GetCardObject(m_baseUCardObj.card_id)!.bloom)
            Ask(Words.Mb_Dialog_Title12, Words.Mb_Dialog_Text07, UIDialog.Icon.Caution, bloomCheck, () => selectCard(partner));
        else bloomCheck();

        void bloomCheck() => Ask(Words.Mb_Dialog_Title11, Words.Mb_Dialog_Text06, UIDialog.Icon.Info, () =>
        {
            var (card, before) = (m_baseUCardObj.card_no, m_baseUCardObj.card_id);
            MemberAPIManager.Instance!.CardBloom(card, partner.card_no, () => AppSceneMemberStaging.OpenEvolution(card, before));
        });
    }
}
