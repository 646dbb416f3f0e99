using Quorel.Features.Casting;

namespace Quorel.Features.Friend;

/// <summary>After a show, a duel or an outing with a stranger: perhaps they'll be a friend.</summary>
public static class GuestFriendship
{
    /// <summary>Yield it; it ends when everything is read. The texts of the show must be there.</summary>
    public static IEnumerator Offer(DigestData.GuestInfo guest, Tag tagName)
    {
        bool read = false;
        var friend = new FriendData
        {
            playerId = guest.playerId, name = guest.playerName, rank = guest.playerRank, dateLogin = guest.lastLogin
        };
        friend.favorite.Add(FriendData.CardOf(guest.cardId, guest.cardLevel, guest.intimacy, guest.specialtraining,
            guest.starSkillLevel));
        FriendDialogConfirm.CreateIn(Dgm_Dialog_Title01.Text(), Dgm_Dialog_Text01.Text(), friend, tagName,
            yes =>
            {
                if (yes) SysRequestFriend.Request(guest.playerId, Answered);
                else read = true;
            },
            // It comes after rewards, through which many go with Enter.
            UIDialog.Button.L_Mi_Mi);
        while (!read) yield return null;

        void Answered(enStatusCode status)
        {
            if (status is enStatusCode.PlayerNotFound or enStatusCode.AlreadyFriend or enStatusCode.AlreadyFriendRequest
                or enStatusCode.FullMyFriendList or enStatusCode.FullTargetFriendList)
                UIDialogManager.CreateError(SysString.GetErrorNetWork(status), () => read = true, App.UI.Fore, tagName)
                    .InOnce();
            else if (status != enStatusCode.OK) DialogNetworkError.OpenTop(status);
            else
                UIDialogManager.Tell(UIDialog.Icon.None, Dgm_Dialog_Title02.Text(), Dgm_Dialog_Text02.Text(), tagName,
                    () => read = true);
        }
    }
}
