using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Cards;
using Paths = Quorel.Assets.SysPath.Prefab.UI.Member;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Features.Member;

// Questions, and the cards that they are about. What follows runs when the dialog has left.
public sealed partial class MemberDialogManager
{
    UIDialogSelectActor? m_uiDialog_selectAct;
    UIDialogCompareActor? m_uiDialog_compareAct;
    Action<long>? m_selectActDialogDel;


    public void SimpleNoYesDialogOpen(string titleText, string uiText, UIDialog.Icon iconType, Action? okDel, Action? cancelDel = null) =>
        UIDialogManager.Ask(iconType, titleText, uiText, new(SysString.No, cancelDel), new(SysString.Yes, okDel), MemberManager.TagName);

    /// <param name="inAnimDel">When it has come.</param>
    public void SimpleMiDialogOpen(string titleText, string uiText, UIDialog.Icon iconType = UIDialog.Icon.Info, Action? miDel = null,
        Action? inAnimDel = null)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Mi(iconType, titleText, uiText, SysString.Close, _ =>
            dialog.Out(_ => miDel?.Invoke()), App.UI.Front, MemberManager.TagName);
        dialog.FinishIn += inAnimDel;
        dialog.InOnce();
    }

    public void SimpleOkDialogOpen(string titleText, string uiText, UIDialog.Icon iconType = UIDialog.Icon.Info, Action? okDel = null) =>
        UIDialogManager.Confirm(iconType, titleText, uiText, MemberManager.TagName, okDel);

    /// <param name="posiText">What the button says that leads on.</param>
    public void SimpleMiYesDialogOpen(string titleText, string uiText, string posiText, UIDialog.Icon iconType, Action? okDel, Action? cancelDel) =>
        UIDialogManager.Offer(iconType, titleText, uiText, new(SysString.Close, cancelDel), new(posiText, okDel), MemberManager.TagName);

    /// <summary>No chair is free: the player makes room among the cards, or buys more.</summary>
    public void StorageCardLimitDialog(Action? leftDel, Action? centerDel, Action? rightDel)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Mi_Po_Po(UIDialog.Icon.Caution, Notice.Di_Dialog_Get_Title01.Text(),
            Notice.Di_Dialog_Get_Text01.Text(),
            SysString.Close, _ => dialog.Out(_ => leftDel?.Invoke()), Common.ToMember.Text(), _ =>
                dialog.Out(_ => centerDel?.Invoke()),
            Common.ToExtend.Text(), _ => dialog.Out(_ => rightDel?.Invoke()), App.UI.Front, MemberManager.TagName);
        dialog.button.EnableRight(MemberManager.Instance!.MaxPossessionMember != Sys.CardListCountMax);
        dialog.InOnce();
    }

    public void MemberTopHelpDialogOpen() => UIDialogManager.CreateWebView(null, AppWebViewManager.webViewType.MemberTopHelp, MemberManager.TagName).InOnce();

    /// <summary>Shows up to twenty cards and asks about them; without <paramref name="cancelDel"/> and question it only shows them.</summary>
    public void ConfirmPartnerDialogOpen(IReadOnlyList<int> selectCardId, string title, string uiText, UIDialog.Button buttonType, Action? okDel,
        Action? cancelDel = null)
    {
        var dialog = AskAbout(title, Paths.Path_DialogContW_ConfirmPartner, okDel, cancelDel);
        dialog.button.Hide(CommonDialogButton.Position.Left, buttonType == UIDialog.Button.L_Po);
        dialog.ui!.First<MemberConfirmPartner>()!.OnStart(selectCardId, uiText);
        dialog.InOnce();
    }

    public void LevelUpConfirmPartnerDialogOpen(IReadOnlyList<LevelUpSelectData.SelectCardData> selectCardData, Action? okDel, Action? cancelDel = null) =>
        ConfirmPartnerDialogOpen(
        [.. selectCardData.Select(static one => one.cardId)], Words.Mb_Dialog_Title16.Text(), Words.Mb_Text04.Text(), UIDialog.Button.L_Ne_Po, okDel,
            cancelDel);

    public void LevelUpRecommendListDialogOpen(IReadOnlyList<LevelUpSelectData.SelectCardData> selectCardData, Action? okDel = null) =>
        ConfirmPartnerDialogOpen(
        [.. selectCardData.Select(static one => one.cardId)], Words.Mb_Dialog_Title07.Text(), Words.Mb_Dialog_Text11.Text(), UIDialog.Button.L_Po, okDel);

    public void SaleCheckDialogOpen(int addCoin, IReadOnlyList<UCardObject> selectUCardObjList, Action? okDel)
    {
        var dialog = AskAbout(Words.Mb_Dialog_Title14.Text(), Paths.Path_DialogContW_ConfirmSale, okDel);
        dialog.ui!.First<MemberConfirmSale>()!.OnStart(selectUCardObjList, addCoin);
        dialog.InOnce();
    }

    public void ListConfirmPartnerDialogOpen(IReadOnlyList<UCardObject> selectUCardObjList, MemberConfirmMove.DialogType dialogType, Action? okDel,
        Action? cancelDel = null)
    {
        var dialog = AskAbout(Words.Mb_Dialog_Title22.Text(), Paths.Path_DialogContW_ConfirmMove, okDel, cancelDel);
        dialog.ui!.First<MemberConfirmMove>()!.OnStart([.. selectUCardObjList.Select(static card => card.card_id)], dialogType);
        dialog.InOnce();
    }

    static UIDialog AskAbout(string title, string path, Action? okDel, Action? cancelDel = null)
    {
        UIDialog dialog = null!;
        return dialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.Info, title, path, UIDialog.Button.L_Ne_Po, SysString.Cancel, _ =>
            dialog.Out(_ => cancelDel?.Invoke()),
            SysString.OK, _ => dialog.Out(_ => okDel?.Invoke()), App.UI.Front, MemberManager.TagName);
    }

    /// <summary>Picks a card for a place in a cast.</summary>
    /// <param name="selectCardNum">Who stands there now, or -1.</param>
    public void SelectActDialogOpen(long selectCardNum, Sys.UnitType unitType, int unitOrder, Action<long> del)
    {
        m_selectActDialogDel = del;
        m_uiDialog_selectAct ??= UIDialogManager.CreateSelectActor(card => m_selectActDialogDel?.Invoke(card), null, App.UI.Front, MemberManager.TagName);
        m_uiDialog_selectAct.In(selectCardNum, unitType, unitOrder, eventBoostCardObjectList: BoostsOf(unitType));
    }

    /// <summary>As <see cref="SelectActDialogOpen"/>, with both cards side by side.</summary>
    /// <param name="isLead">The place asks for the cast's genre.</param>
    public void CompareActDialogOpen(long selectCardNum, Sys.UnitType unitType, int unitOrder, Action<long> del, bool isLead)
    {
        m_selectActDialogDel = del;
        m_uiDialog_compareAct ??= UIDialogManager.CreateCompareActor(card => m_selectActDialogDel?.Invoke(card), null, App.UI.Front, MemberManager.TagName);
        m_uiDialog_compareAct.In(selectCardNum, unitType, unitOrder, isLead: isLead, eventBoostCardObjectList: BoostsOf(unitType));
    }

    static List<Comm.Core.Api.GenericObjects.Master.MEventBoostCardObject> BoostsOf(Sys.UnitType unitType) =>
        SysMaster.GetUnitTypeBoostObjList(unitType, MemberManager.Instance!.MEventBoostObjList);
}
