using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Member;

/// <summary>The dialogs that the pages of the company's screen share. Each is made when it is first opened.</summary>
public sealed partial class MemberDialogManager : SingletonComponent<MemberDialogManager>
{
    UIDialogCardSort? m_cardSort;
    Action? m_cardSortFinishDel;
    Action<SortType, FilterData>? m_cardSortCallBack;
    Action<UCardObject>? m_profileUpdateDel;

    /// <param name="finishDel">Called when the dialog has closed.</param>
    /// <param name="cardSortDel">Called with what the player chose.</param>
    public void CardSortDialogOpen(Action? finishDel, Action<SortType, FilterData>? cardSortDel,
        SortType defaultSortType, FilterData defaultFilterData)
    {
        m_cardSortFinishDel = finishDel;
        m_cardSortCallBack = cardSortDel;
        m_cardSort ??= UIDialogManager.CreateCardSort(() => m_cardSortFinishDel?.Invoke(),
            (sortType, filter) => m_cardSortCallBack?.Invoke(sortType, filter), App.UI.Front, MemberManager.TagName);
        m_cardSort.In(defaultSortType, greyedOutTypes: null, defaultFilterData);
    }

    /// <summary>Opens the details of a card of the company, or of the waiting room while a page shows that.</summary>
    public void ProfileDialogOpen(UCardObject uCardObj)
    {
        var badges = SysMaster.GetSeasonBadgeList([.. MemberManager.Instance!.MEventBoostObjList], uCardObj.card_id);
        void onClosed() => m_profileUpdateDel?.Invoke(uCardObj);
        if (AppSceneMember.ShowsStorage)
            StaticDialog.CardDetail_InUserStorageCard(uCardObj, static hash => MemberAPIManager.Instance!.Hash = hash,
                OnIn: null, onClosed, seasonBadges: badges);
        else StaticDialog.CardDetail_InUserCard(uCardObj, OnIn: null, onClosed, seasonBadges: badges);
    }

    /// <summary>Opens the details of a kind of card.</summary>
    public void ProfileDialogOpen(int cardId) => StaticDialog.CardDetail_InAlbumCard(cardId);

    /// <summary>Sets what is called with each card whose details have closed, until another page comes.</summary>
    /// <summary>Called when the dialog about a card has closed.</summary>
    public Action<UCardObject>? OnCardDetailsClosed { set => m_profileUpdateDel = value; }
    [ForPatches] public void ProfileUpdateDelSet(Action<UCardObject> del) => OnCardDetailsClosed = del;
    [ForPatches] public void ProfileUpdateDelRemove() => OnCardDetailsClosed = null;
}
