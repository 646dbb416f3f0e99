/*
 * Sends the calls that train, sell, store and list cards, and the one that renames a cast. Most
 * only fill a request, copying the caller's lists into arrays. DeckNameChange does more, because
 * its answer also replaces the casts in the player's data.
 */
using Comm.Core.Api.Card.Selftraining.Request.MaterialCardMaterialList;

namespace Quorel.Net.Requests;

public static class SysRequestMember
{
    /// <summary>
    /// These numbers fit the moveType of CardStorageMove, which is a plain int, so the value has to
    /// be cast.
    /// </summary>
    public enum MoveType { PutAway = 1, TakeOut = 2 }

    /// <summary>Renames a cast. Changes to the casts that the server doesn't have yet are kept.</summary>
    public static void DeckNameChange(int deckType, int deckNo, string deckName, Action<enStatusCode> callback)
    {
        // Must be made before the request. Here it holds the casts with the player's unsent edits,
        // not as the server has them. If card 7 was just put into a cast, the answer brings the
        // cast without it, and Restore puts 7 back.
        var castChanges = new CastChanges(deckType switch
        {
            IDeck.LessonDeckType => Sys.UnitType.Lesson,
            IDeck.ShowDeckType => Sys.UnitType.Performance,
            IDeck.LineUpType => Sys.UnitType.Favorite,
            _ => Sys.UnitType.None
        });
        // After a failure nothing is restored, and the callback runs last, so it sees the casts
        // with the edits in place.
        SysRequest.Request(Calls.DeckNamechange, status =>
        {
            if (status == enStatusCode.OK) castChanges.Restore(); // the answer has overwritten what isn't sent yet
            callback(status);
        }, new() { deck_type = deckType, deck_no = deckNo, deck_name = deckName });
    }

    public static void CardBloom(long baseCardNo, long materialCardNo, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.CardBloom, callback,
            new() { base_card_no = baseCardNo, material_card_no = materialCardNo });

    public static void CardAlbum(Action<enStatusCode> callback) => SysRequest.Request(Calls.CardAlbum, callback);

    [ForPatches]
    public static void CardIntimacy(Action<enStatusCode> callback) => SysRequest.Request(Calls.CardIntimacy, callback);

    /// <summary>
    /// Materials come in two lists: cards by their numbers, and material items as objects.
    /// </summary>
    public static void CardSelfTraining(long baseCardNo, IReadOnlyList<long> materialCardList,
        IReadOnlyList<MaterialCardMaterialListObject> materialCardMaterialList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.CardSelftraining, callback, new()
        {
            base_card_no = baseCardNo, material_card_list = [.. materialCardList],
            material_card_material_list = [.. materialCardMaterialList]
        });

    /// <summary>
    /// Cards in the storage go in a list of their own, apart from those the player holds, and one
    /// request sells both.
    /// </summary>
    public static void CardSell(IReadOnlyList<long> sellCardList,
        IReadOnlyList<long> sellCardStorageList, Action<enStatusCode> callback) =>
            SysRequest.Request(Calls.CardSell, callback,
                new() { sell_card_list = [.. sellCardList], sell_card_storage_list = [.. sellCardStorageList] });

    /// <summary>
    /// The card's number is sent as card_no here, not as base_card_no.
    /// </summary>
    public static void CardSpecialTraining(long baseCardNo, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.CardSpecialtraining, callback, new() { card_no = baseCardNo });

    public static void CardStorageMove(int moveType, IReadOnlyList<long> cardNoList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.CardstorageMove, callback,
            new() { move_type = moveType, move_card_list = [.. cardNoList] });

    /// <param name="knownStorageHash">The hash in the last answer; null the first time.</param>
    public static void CardStorageList(string? knownStorageHash, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.CardstorageList, callback, new() { hash = knownStorageHash });
}
