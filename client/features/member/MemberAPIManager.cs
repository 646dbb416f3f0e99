using System.Collections;
using Comm.Core.Api.Card.Selftraining.Request.MaterialCardMaterialList;

namespace Quorel.Features.Member;

/// <summary>
/// What the company's screens ask of the server. Units are changed in the player's data first and only marked here; they are sent when the
/// player leaves them. A call that fails leads back to the title.
/// </summary>
public sealed class MemberAPIManager : SingletonComponent<MemberAPIManager>
{
    /// <summary>0 has the player's icon made anew outside the game.</summary>
    const string KeyIcon = "KEYUPDATECOMMUNITYICON";

    // In the order in which they were first changed.
    readonly List<int> m_lessonDeckNoList = [], m_performanceDeckNoList = [], m_favoriteDeckNoList = [];
    string? m_hash;

    public int LessonDeckNoSet { set => Mark(m_lessonDeckNoList, value); }
    public int PerformanseDeckNoSet { set => Mark(m_performanceDeckNoList, value); }
    public int FavoriteDeckNoSet { set => Mark(m_favoriteDeckNoList, value); }

    /// <summary>The waiting room as the client knows it; answers without one leave it.</summary>
    public string? Hash
    {
        get => m_hash;
        set => m_hash = value ?? m_hash;
    }

    static void Mark(List<int> list, int deckNo)
    {
        if (!list.Contains(deckNo)) list.Add(deckNo);
    }

    public void DeckLesson(Action? finishDel) => Send(m_lessonDeckNoList, SysRequestUnit.DeckLesson, finishDel);
    public void DeckPerformance(Action? finishDel) => Send(m_performanceDeckNoList, SysRequestUnit.DeckPerformance, finishDel);

    public void DeckFavorite(Action? finishDel) => Send(m_favoriteDeckNoList, (decks, callback) => SysRequestUnit.DeckFavorite(decks, status =>
    {
        if (status == enStatusCode.OK)
        {
            AppSaveDataManager.SetInt(KeyIcon, 0);
            AppSaveDataManager.Save();
        }
        callback(status);
    }), finishDel);

    /// <summary>Without changes nothing is sent. A unit that is changed again meanwhile is marked again.</summary>
    static void Send(List<int> marked, Action<IReadOnlyList<int>, Action<enStatusCode>> request, Action? finishDel)
    {
        if (marked.Count == 0)
        {
            finishDel?.Invoke();
            return;
        }
        int[] sent = [.. marked];
        marked.Clear();
        request(sent, status =>
        {
            if (status != enStatusCode.OK) marked.InsertRange(0, sent.Except(marked));
            SysRequest.Then(finishDel)(status);
        });
    }

    /// <summary>When the name holds a word that nobody may use, the player is told so and asked again.</summary>
    /// <param name="errorDel">What <see cref="MemberDialogManager.UnitEditNameDialogOpen"/> gets then.</param>
    public void DeckNameChange(Sys.UnitType unitType, int deckNo, string deckName, Action? finishDel, Action<string>? errorDel)
    {
        int type = unitType switch { Sys.UnitType.Lesson => 1, Sys.UnitType.Performance => 2, Sys.UnitType.Favorite => 4, _ => 0 };
        SysRequestMember.DeckNameChange(type, deckNo, deckName, status =>
        {
            if (status != enStatusCode.ContainedNgword) SysRequest.Then(finishDel)(status);
            else if (MemberDialogManager.Instance is { } dialogs) dialogs.m_unitNameDialog?.Out(_ => dialogs.InputErrorDialogOpen(() =>
                dialogs.UnitEditNameDialogOpen(deckNo, MemberManager.Instance!.UnitName(deckNo), errorDel)));
        });
    }

    public void CardBloom(long baseCardNum, long materialCardNum, Action? successfulDel) =>
        SysRequestMember.CardBloom(baseCardNum, materialCardNum, SysRequest.Then(successfulDel));

    /// <summary>Feeds the cards, and the material that is chosen now.</summary>
    public void CardSelfTraining(long baseCardNum, IReadOnlyList<long> materialCardList, Action? successfulDel) =>
        SysRequestMember.CardSelfTraining(baseCardNum, materialCardList,
            [.. MemberCardDataManager.Instance!.materialCardDataList.Where(static material => material.SelectNum != 0)
            .Select(static material => new MaterialCardMaterialListObject { card_id = material.CardId, num = material.SelectNum })],
                SysRequest.Then(successfulDel));

    public void CardSpecialTraining(long baseCardNum, Action? successfulDel) =>
        SysRequestMember.CardSpecialTraining(baseCardNum, SysRequest.Then(successfulDel));

    public void CardSell(IReadOnlyList<long> sellCardList, IReadOnlyList<long> sellCardStorageList, Action? successfulDel) =>
        SysRequestMember.CardSell(sellCardList, sellCardStorageList, SysRequest.Then(() =>
    {
        Hash = ApiCommManager.Instance!.DataStoreReader.CardSell?.body?.hash;
        successfulDel?.Invoke();
    }));

    /// <summary>Brings the waiting room up to date, with the pictures of who is there.</summary>
    public void CardStorageList(Action? successfulDel) => SysRequestMember.CardStorageList(m_hash, SysRequest.Then(() =>
    {
        var answer = ApiCommManager.Instance!.DataStoreReader.CardstorageList?.body;
        Hash = answer?.hash;
        if (answer?.u_card_storage is not { } cards)
        {
            successfulDel?.Invoke();
            return;
        }
        MemberCardDataManager.Instance!.CreateCardDataSotrage();
        foreach (var card in cards) AppResourceManager.Download(SysPath.GetCard05(card.card_id), MemberManager.TagName);
        SysDownload.UserStorageCards(cards, MemberManager.TagName);
        Run(WaitForPictures(successfulDel));
    }));

    static IEnumerator WaitForPictures(Action? then)
    {
        while (AppResourceManager.IsDownload) yield return null;
        then?.Invoke();
    }

    public void CardStorageMovePutAway(IReadOnlyList<long> cardNumList, Action? successfulDel) =>
        Move(SysRequestMember.MoveType.PutAway, cardNumList, successfulDel);
    public void CardStorageMoveTakeOut(IReadOnlyList<long> cardNumList, Action? successfulDel) =>
        Move(SysRequestMember.MoveType.TakeOut, cardNumList, successfulDel);
    static void Move(SysRequestMember.MoveType way, IReadOnlyList<long> cards, Action? then) =>
        SysRequestMember.CardStorageMove((int)way, cards, SysRequest.Then(then));

}
