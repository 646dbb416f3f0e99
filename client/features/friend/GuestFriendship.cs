using Quorel.Features.Casting;

namespace Quorel.Features.Friend;

/// <summary>
/// After a show with a stranger: perhaps they'll be a friend. Shows, duels and outings end with it.
/// </summary>
public static class GuestFriendship
{
    /// <summary>A button beside the last tap.</summary>
    public const string Path = "Prefab/UI/Friend/Friend_Guest";

    public static string[] Paths => [Path, FriendDialogConfirm.Path];

    /// <summary>
    /// Yield it; it ends with the tap that leaves the page. Until then the player may ask the guest. The texts of the
    /// show must be there.
    /// </summary>
    public static IEnumerator UntilTap(DigestData.GuestInfo guest, Tag tagName, float higher = 0)
    {
        var leave = UIDialogManager.UntilTap(App.UI.Front, tagName, higher);
        leave.MoveNext();
        CommonButton? ask = null;
        if (guest.guestType == Sys.DigestGuestType.Guest)
        {
            ask = AppUIManager.CreateInstance<CommonButton>(Path, App.UI.Front, tagName);
            ask.SetLabel(Dgm_Befriend.Text(Label.AsWritten(guest.playerName ?? "")));
            ask.SetDelegate(_ => Offer(guest, ask, tagName));
        }
        yield return leave;
        ask?.Object.Discard();
    }

    static void Offer(DigestData.GuestInfo guest, CommonButton ask, Tag tagName)
    {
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
            });

        void Answered(enStatusCode status)
        {
            if (status is enStatusCode.PlayerNotFound or enStatusCode.AlreadyFriend or enStatusCode.AlreadyFriendRequest
                or enStatusCode.FullMyFriendList or enStatusCode.FullTargetFriendList)
                UIDialogManager.CreateError(SysString.GetErrorNetWork(status), null, App.UI.Fore, tagName).InOnce();
            else if (status != enStatusCode.OK)
            {
                DialogNetworkError.OpenTop(status);
                return;
            }
            else ask.SetLabel(Dgm_Dialog_Title02.Text());
            ask.Disable();
        }
    }
}
