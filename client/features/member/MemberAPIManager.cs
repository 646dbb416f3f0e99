using Comm.Core.Api.Card.Selftraining.Request.MaterialCardMaterialList;

namespace Quorel.Features.Member;

/// <summary>
/// The calls of the company's pages to the server. Units are changed in the player's data first, and sent when the
/// player leaves their page. A call that fails leads back to the title.
/// </summary>
public sealed class MemberAPIManager : SingletonComponent<MemberAPIManager>
{
    /// <summary>The numbers by which the server knows the kinds of units when one is renamed.</summary>
    const int LessonDeckType = 1, PerformanceDeckType = 2, FavoriteDeckType = 4;

    readonly CastChanges m_changedLessonUnits = new(Sys.UnitType.Lesson),
        m_changedShowUnits = new(Sys.UnitType.Performance),
        m_changedFavourites = new(Sys.UnitType.Favorite);
    string? m_hash;

    // Setting one of these properties to a unit's number has that unit sent to the server, even if it looks unchanged.
    public int LessonDeckNoSet { set => m_changedLessonUnits.MarkChanged(castNumber: value); }
    public int PerformanseDeckNoSet { set => m_changedShowUnits.MarkChanged(castNumber: value); }
    public int FavoriteDeckNoSet { set => m_changedFavourites.MarkChanged(castNumber: value); }

    /// <summary>
    /// The hash of the waiting room as the client knows it. Null keeps the old hash, because some answers have none.
    /// </summary>
    public string? Hash
    {
        get => m_hash;
        set => m_hash = value ?? m_hash;
    }

    public void DeckLesson(Action? finishDel) => m_changedLessonUnits.Send(finishDel);
    public void DeckPerformance(Action? finishDel) => m_changedShowUnits.Send(finishDel);

    public void DeckFavorite(Action? finishDel)
    {
        bool hasChanged = m_changedFavourites.ChangedCastNumbers.Count > 0;
        m_changedFavourites.Send(() =>
        {
            if (hasChanged)
            {
                // The player's icon in the community shows a favourite, so it must be made anew.
                const int isOutdated = 0;
                AppSaveDataManager.SetInt(CommunityManager.KEYUPDATECOMMUNITYICON, isOutdated);
                AppSaveDataManager.Save();
            }
            finishDel?.Invoke();
        });
    }

    /// <inheritdoc cref="IAppScene.KeepUnsentChanges"/>
    public void KeepUnsentChanges()
    {
        m_changedLessonUnits.SendLater();
        m_changedShowUnits.SendLater();
        m_changedFavourites.SendLater();
    }

    /// <summary>Renames a unit. If the name holds a forbidden word, the player is told so and asked again.</summary>
    /// <param name="errorDel">Passed to <see cref="MemberDialogManager.UnitEditNameDialogOpen"/> when the player is
    /// asked again.</param>
    public void DeckNameChange(Sys.UnitType unitType, int deckNo,
        string deckName, Action? finishDel, Action<string>? errorDel)
    {
        int deckType = unitType switch
        {
            Sys.UnitType.Lesson => LessonDeckType,
            Sys.UnitType.Performance => PerformanceDeckType,
            Sys.UnitType.Favorite => FavoriteDeckType,
            _ => 0,
        };
        SysRequestMember.DeckNameChange(deckType, deckNo, deckName, status =>
        {
            if (status != enStatusCode.ContainedNgword) SysRequest.OnSuccess(finishDel)(status);
            else if (MemberDialogManager.Instance is { } dialogs)
                dialogs.m_unitNameDialog?.Out(_ => dialogs.InputErrorDialogOpen(() =>
                    dialogs.UnitEditNameDialogOpen(deckNo, MemberManager.Instance!.UnitName(deckNo), errorDel)));
        });
    }

    public void CardBloom(long baseCardNo, long materialCardNo, Action? successfulDel) =>
        SysRequestMember.CardBloom(baseCardNo, materialCardNo, SysRequest.OnSuccess(successfulDel));

    /// <summary>Levels a card up with other cards, and with the coaches that are chosen now.</summary>
    public void CardSelfTraining(long baseCardNo, IReadOnlyList<long> materialCardList,
        Action<Api.Card.Selftraining.Response.Main> successfulDel)
    {
        var chosenCoaches = MemberCardDataManager.Instance!.materialCardDataList
            .Where(static material => material.SelectNum != 0)
            .Select(static material => new MaterialCardMaterialListObject
            {
                card_id = material.CardId, num = material.SelectNum
            });
        SysRequestMember.CardSelfTraining(baseCardNo, materialCardList, [.. chosenCoaches],
            SysRequest.OnSuccess(Calls.CardSelftraining, successfulDel));
    }

    public void CardSpecialTraining(long baseCardNo, Action? successfulDel) =>
        SysRequestMember.CardSpecialTraining(baseCardNo, SysRequest.OnSuccess(successfulDel));

    public void CardSell(IReadOnlyList<long> sellCardList,
        IReadOnlyList<long> sellCardStorageList, Action? successfulDel) =>
            SysRequestMember.CardSell(sellCardList, sellCardStorageList, SysRequest.OnSuccess(Calls.CardSell, answer =>
            {
                Hash = answer.hash;
                successfulDel?.Invoke();
            }));

    /// <summary>
    /// Brings the client's list of the waiting room up to date, and downloads the pictures of its cards.
    /// </summary>
    public void CardStorageList(Action? successfulDel) =>
        SysRequestMember.CardStorageList(m_hash, SysRequest.OnSuccess(Calls.CardstorageList, answer =>
        {
            Hash = answer.hash; // tells next time whether the list has changed
            if (answer.u_card_storage is not { } cards)
            {
                successfulDel?.Invoke();
                return;
            }
            MemberCardDataManager.Instance!.CreateCardDataSotrage(cards);
            foreach (var card in cards)
                AppResourceManager.Download(SysPath.GetCard05(card.card_id), MemberManager.TagName);
            SysDownload.UserStorageCards(cards, MemberManager.TagName);
            Run(WaitForPictures(successfulDel));
        }));

    static IEnumerator WaitForPictures(Action? onReady)
    {
        while (AppResourceManager.IsDownload) yield return null;
        onReady?.Invoke();
    }

    public void CardStorageMovePutAway(IReadOnlyList<long> cardNoList, Action? successfulDel) =>
        Move(SysRequestMember.MoveType.PutAway, cardNoList, successfulDel);
    public void CardStorageMoveTakeOut(IReadOnlyList<long> cardNoList, Action? successfulDel) =>
        Move(SysRequestMember.MoveType.TakeOut, cardNoList, successfulDel);
    static void Move(SysRequestMember.MoveType moveType, IReadOnlyList<long> cards, Action? onMoved) =>
        SysRequestMember.CardStorageMove((int)moveType, cards, SysRequest.OnSuccess(onMoved));
}
