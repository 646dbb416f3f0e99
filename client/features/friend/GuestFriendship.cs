using Quorel.Features.Casting;

namespace Quorel.Features.Friend;

/// <summary>Offers friendship to a stranger who has helped in a show, a duel or an outing.</summary>
public static class GuestFriendship
{
    /// <summary>
    /// Asks whether the player wants the guest for a friend. The coroutine ends when all dialogs have closed. The texts
    /// of shows must be loaded.
    /// </summary>
    public static IEnumerator Offer(DigestData.GuestInfo guest, Tag tagName)
    {
        bool isDone = false;
        var friend = new FriendData
        {
            playerId = guest.playerId, name = guest.playerName, rank = guest.playerRank, dateLogin = guest.lastLogin
        };
        friend.favorite.Add(FriendData.CreateCard(guest.cardId, guest.cardLevel,
            guest.intimacy, guest.specialtraining, guest.starSkillLevel));
        FriendDialogConfirm.CreateIn(Dgm_Dialog_Title01.Text(), Dgm_Dialog_Text01.Text(), friend, tagName,
            isConfirmed =>
            {
                if (isConfirmed) SysRequestFriend.Request(guest.playerId, OnRequestAnswer);
                else isDone = true;
            },
            // The question comes after the rewards, which many players close with Enter, so it has no golden button.
            UIDialog.Button.L_Mi_Mi);
        while (!isDone) yield return null;

        void OnRequestAnswer(enStatusCode status)
        {
            if (status is enStatusCode.PlayerNotFound or enStatusCode.AlreadyFriend or enStatusCode.AlreadyFriendRequest
                or enStatusCode.FullMyFriendList or enStatusCode.FullTargetFriendList)
                UIDialogManager.CreateError(SysString.GetErrorNetWork(status), () => isDone = true,
                    App.UI.Fore, tagName).InOnce();
            else if (status != enStatusCode.OK) DialogNetworkError.OpenTop(status);
            else
                UIDialogManager.Tell(UIDialog.Icon.None, Dgm_Dialog_Title02.Text(),
                    Dgm_Dialog_Text02.Text(), tagName, () => isDone = true);
        }
    }
}
