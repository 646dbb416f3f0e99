/*
 * Turns the server's players, and a camp's card if there is one, into a sorted list of guests, and
 * remembers which one is chosen. SetGuestList builds each guest through ApplyEventBonus, merges
 * the earlier choice into the new list and sorts last, since the order depends on the computed
 * values. SetcurrentGuestInfo records a choice both here and in the play data, so a choice made by
 * the player has to go through it.
 */
namespace Quorel.Features.Casting;

/// <summary>The guests to choose from: friends, other players, and at a camp the card in training.</summary>
public sealed class DigestUnitSelDataManager(DigestData.Info info)
{
    public List<GuestInfo> GuestInfoList { get; private set; } = [];

    /// <summary>The chosen guest, or null. Stays in the list when the server offers other guests.</summary>
    public GuestInfo? CurrentGuestInfo { get; private set; }

    public void SetcurrentGuestInfo(GuestInfo guest)
    {
        CurrentGuestInfo = guest;
        info.PlayInfo.GuestPlayerId = guest.playerId;
        info.PlayInfo.GuestType = guest.guestType;
    }

    /// <summary>
    /// Null arrays count as empty. The list object is replaced, so callers should read
    /// GuestInfoList anew after each call.
    /// </summary>
    public void SetGuestList(FriendListObject[]? friends, FriendListObject[]? guests)
    {
        GuestInfoList = [.. (friends ?? []).Select(friend => ReadGuest(friend, Sys.DigestGuestType.Friend)),
            .. (guests ?? []).Select(player => ReadGuest(player, Sys.DigestGuestType.Guest))];
        if (info.Digest.beforeCardObject is { } campCard) GuestInfoList.Add(ApplyEventBonus(new()
        {
            guestType = Sys.DigestGuestType.CampMember,
            playerName = SysString.GetCharaFullName(SysMaster.GetCardObject(campCard.card_id)?.chara_id ?? 0),
            cardId = campCard.card_id, cardLevel = campCard.card_level, starSkillLevel = campCard.star_level,
            specialtraining = campCard.specialtraining,
        }));
        if (CurrentGuestInfo is { } previousGuest)
        {
            // Guests are new objects after each reply, so the choice is matched by player and
            // type. A match brings the card's fresh values; without one the old object is added
            // below. Player 42, chosen as a friend, doesn't match a 42 now listed as Guest.
            CurrentGuestInfo = GuestInfoList.Find(guest => guest.playerId == previousGuest.playerId
                && guest.guestType == previousGuest.guestType) ?? previousGuest;
            if (!GuestInfoList.Contains(CurrentGuestInfo)) GuestInfoList.Add(CurrentGuestInfo);
        }
        // The player's number comes last to settle ties, so equal guests don't depend on the order
        // of the reply.
        GuestInfoList = [.. GuestInfoList.OrderByDescending(static guest => guest.boostFlag)
            .ThenByDescending(static guest => guest.guestType)
            .ThenByDescending(guest => DeckEstimate.GetAttributeValue(info.BasicInfo.attrType, guest.param))
            .ThenByDescending(static guest => guest.lastLogin).ThenBy(static guest => guest.playerId)];
    }

    /// <summary>Reads the card that a player lends; each player lends one for each attribute.</summary>
    GuestInfo ReadGuest(FriendListObject friend, Sys.DigestGuestType guestType)
    {
        // Attributes count from 1 and the array from 0, so attribute 1 reads element 0. The array
        // must hold a card for the show's attribute.
        var card = friend.deck_performance![(int)info.BasicInfo.attrType - 1];
        return ApplyEventBonus(new()
        {
            guestType = guestType, playerId = friend.player_id, playerName = friend.player_name ?? "",
            playerRank = friend.player_rank, titleId = friend.title_id,
            titleIdSub = friend.title_id2,
            lastLogin = SysRequest.StringToDate(friend.last_access_date!), addFriendPoint = friend.add_friend_point,
            cardId = card.card_id, cardLevel = card.card_level, starSkillLevel = card.star_level,
            specialtraining = card.specialtraining,
            intimacy = card.intimacy,
        });
    }

    GuestInfo ApplyEventBonus(GuestInfo guest)
    {
        // The coefficient is set first because the card's values are computed with it. The guest
        // passed in is changed and returned.
        guest.parameterCoefficient = SysMaster.GetBoostCoefficient(
            SysMaster.GetBoostCardObject(info.EventInfo.boostCardList, guest.cardId));
        guest.param = SysMaster.GetCardParamator(guest.cardId, guest.cardLevel,
            guest.specialtraining, guest.parameterCoefficient);
        return guest;
    }
}
