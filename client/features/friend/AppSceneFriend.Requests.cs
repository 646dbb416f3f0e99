/*
 * Sends changes of friendships to the server and turns the status of each answer into new lists
 * and messages. OpenDialogConfirm asks the player and then picks the request. The request's
 * callback renews the lists in DataManager from the stored answer and hands a follow-up to a
 * dialog, or straight to RefreshLists, which redraws the page or has the lists fetched first. The
 * Handle methods sort out statuses that several requests share and leave unknown ones to
 * DialogNetworkError.
 */
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Features.Friend;

// The requests that change friendships. A friendship may have changed since the lists came: then the player is told,
// and the lists are fetched again.
public sealed partial class AppSceneFriend
{
    /// <summary>What follows a request: the lists are shown anew, or first fetched from the server again.</summary>
    const EventType RedrawLists = EventType.Renew, FetchListsAnew = EventType.RequestList;

    /// <summary>Fetches the lists of friends, requests and strangers.</summary>
    public static void RequestInfo(Action? onReceived) => SysRequestInfo.Friend(allLists: 1, SysRequest.OnSuccess(() =>
    {
        // The lists are rebuilt before the callback, because RefreshLists passes RefreshItem as
        // onReceived and the page must be redrawn from the new ones.
        DataManager.RenewAll();
        onReceived?.Invoke();
    }));

    /// <summary>
    /// Only the list of friends is renewed, as the others don't change. AlreadyNotFriend shows the
    /// same words as OK, but its follow-up must fetch, because nothing has been renewed here.
    /// </summary>
    public static void RequestDelete(uint id) => SysRequestFriend.Delete(id, status =>
    {
        if (status == enStatusCode.OK)
        {
            DataManager.Renew(ItemType.Friend);
            OpenDialogCommon(Fr_Dialog_Title02, Fr_Dialog_Text02.Text(), RedrawLists);
            CommunityManager.Instance?.UpdateFriendsList();
        }
        // The other player has ended the friendship first.
        else if (status == enStatusCode.AlreadyNotFriend)
            OpenDialogCommon(Fr_Dialog_Title02, Fr_Dialog_Text02.Text(), FetchListsAnew);
        else DialogNetworkError.OpenTop(status);
    });

    public static void RequestCancel(uint id) => SysRequestFriend.Cancel(id, status =>
    {
        if (status == enStatusCode.OK)
        {
            DataManager.Renew(ItemType.Ask);
            RefreshLists(RedrawLists);
        }
        // A player who is gone reads no requests, so this one counts as cancelled.
        else if (status == enStatusCode.PlayerNotFound) RefreshLists(FetchListsAnew);
        else HandleCancelFailure(status);
    });

    public static void RequestCancelAll() => SysRequestFriend.CancelAll(status =>
    {
        // Unlike RequestCancel, this renews no list itself, even after OK: the follow-up fetches,
        // and RequestInfo rebuilds all four lists.
        if (status is enStatusCode.OK or enStatusCode.PlayerNotFound)
            OpenDialogCommon(Fr_Dialog_Title20, Fr_Dialog_Text22.Text(), FetchListsAnew);
        else HandleCancelFailure(status);
    });

    public static void RequestDeny(uint id) =>
        SysRequestFriend.Deny(id, status => HandleDenial(status, Fr_Dialog_Title10, Fr_Dialog_Text10));
    public static void RequestDenyAll() =>
        SysRequestFriend.DenyAll(status => HandleDenial(status, Fr_Dialog_Title22, Fr_Dialog_Text24));

    public static void RequestAgree(uint id) =>
        SysRequestFriend.Agree(id,
            status => HandleAgreement(status, Fr_Dialog_Title08, static () => Fr_Dialog_Text08.Text()));

    /// <summary>
    /// The text is a function because it depends on the renewed list: HandleAgreement calls it
    /// after Renew, so Count tells how many requests still wait. With 1 left the message has two
    /// lines, with 0 only the first.
    /// </summary>
    public static void RequestAgreeAll() =>
        SysRequestFriend.AgreeAll(status => HandleAgreement(status, Fr_Dialog_Title24,
            static () => DataManager[ItemType.Wait].Count > 0
                ? $"{Fr_Dialog_Text27.Text()}\n{Fr_Dialog_Text28.Text()}"
                : Fr_Dialog_Text27.Text()));

    public static void RequestRequest(uint id) => SysRequestFriend.Request(id, status =>
    {
        switch (status)
        {
            case enStatusCode.OK:
                // OnSuccess returns a handler for a status, called at once with the OK just
                // received. It supplies the typed answer, which tells the two outcomes apart.
                SysRequest.OnSuccess(Calls.FriendRequest, answer =>
                {
                    DataManager.ResponseRequest(id);
                    // When the other player had asked, too, the two are friends at once; then the answer brings no list
                    // of requests.
                    if (answer.friend_request_list != null)
                        OpenDialogCommon(Fr_Dialog_Title14, Fr_Dialog_Text15.Text(), RedrawLists);
                    else OpenDialogCommon(Fr_Dialog_Title19, Fr_Dialog_Text20.Text(), RedrawLists);
                })(status);
                break;
            case enStatusCode.PlayerNotFound:
                OpenDialogError(Fr_Dialog_Title16.Text(), Error_016.Text(), FetchListsAnew);
                break;
            case enStatusCode.AlreadyFriend:
                OpenDialogError(Fr_Dialog_Title17.Text(), Fr_Dialog_Text17.Text(), FetchListsAnew);
                break;
            case enStatusCode.AlreadyFriendRequest:
                OpenDialogError(Fr_Dialog_Title17.Text(), Fr_Dialog_Text18.Text(), FetchListsAnew);
                break;
            default: HandleFullList(status); break;
        }
    });

    public static void OpenDialogError(string? title, string? text, EventType? followUp) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, title, text,
            FriendData.TagName, () => RefreshLists(followUp), App.UI.Overlay);

    /// <summary>
    /// The follow-up travels in the callback given to Tell. With null, RefreshLists matches neither
    /// of its values and the page stays as it is.
    /// </summary>
    public static void OpenDialogCommon(Words title, string text,
        EventType? followUp, UIDialog.Icon icon = UIDialog.Icon.Info) =>
            UIDialogManager.Tell(icon, title.Text(), text, FriendData.TagName,
                () => RefreshLists(followUp), App.UI.Fore);

    /// <summary>Asks the player before a friendship is changed, and sends the request after a yes.</summary>
    public static void OpenDialogConfirm(FriendData friend, RequestType requestType) =>
        FriendDialogConfirm.CreateIn(requestType, friend, FriendData.TagName, isConfirmed =>
        {
            if (!isConfirmed) return;
            // The last arm takes Request and any value without an arm of its own, so a new
            // RequestType would send a friend request until it gets one. FriendDialogConfirm
            // chooses its words by a similar switch; keep the two in step.
            Action<uint> request = requestType switch
            {
                RequestType.Delete => RequestDelete,
                RequestType.Cancel => RequestCancel,
                RequestType.Deny => RequestDeny,
                RequestType.Agree => RequestAgree,
                _ => RequestRequest,
            };
            request(friend.playerId);
        });

    /// <summary>
    /// RedrawLists relies on the caller having renewed DataManager, while FetchListsAnew does so
    /// through RequestInfo. Init sets m_main, so neither may run before it.
    /// </summary>
    static void RefreshLists(EventType? followUp)
    {
        if (followUp == RedrawLists) Instance!.m_main.RefreshItem();
        else if (followUp == FetchListsAnew) RequestInfo(Instance!.m_main.RefreshItem);
    }

    static void HandleCancelFailure(enStatusCode status)
    {
        if (status == enStatusCode.AlreadyFriend)
            OpenDialogError(Fr_Dialog_Title06.Text(), Fr_Dialog_Text06.Text(), FetchListsAnew);
        else DialogNetworkError.OpenTop(status);
    }

    static void HandleDenial(enStatusCode status, Words title, Words text)
    {
        if (status == enStatusCode.OK)
        {
            DataManager.Renew(ItemType.Wait);
            OpenDialogCommon(title, text.Text(), RedrawLists);
        }
        else HandleMissingRequest(status);
    }

    /// <summary>
    /// Accepting moves players from Wait to Friend, so both lists are renewed, and getText is
    /// called only afterwards. HandleFullList comes last because it also takes the statuses that
    /// nobody else knows.
    /// </summary>
    static void HandleAgreement(enStatusCode status, Words title, Func<string> getText)
    {
        if (status == enStatusCode.OK)
        {
            DataManager.Renew(ItemType.Friend, ItemType.Wait);
            OpenDialogCommon(title, getText(), RedrawLists);
            CommunityManager.Instance?.UpdateFriendsList();
        }
        else if (status == enStatusCode.Conflict)
            OpenDialogError(Fr_Dialog_Title12.Text(), Error_025.Text(), FetchListsAnew);
        else if (status is enStatusCode.PlayerNotFound or enStatusCode.AlreadyFriend) HandleMissingRequest(status);
        else HandleFullList(status);
    }

    /// <summary>
    /// HandleAgreement passes only the two statuses named here, so the last branch serves denials
    /// alone.
    /// </summary>
    static void HandleMissingRequest(enStatusCode status)
    {
        if (status == enStatusCode.PlayerNotFound)
            OpenDialogError(SysString.Error, Error_016.Text(), FetchListsAnew);
        else if (status == enStatusCode.AlreadyFriend)
            OpenDialogError(SysString.Error, Error_017.Text(), FetchListsAnew);
        else DialogNetworkError.OpenTop(status);
    }

    /// <summary>
    /// Serves RequestRequest and both agreements, since each can make a new friend.
    /// </summary>
    static void HandleFullList(enStatusCode status)
    {
        if (status == enStatusCode.FullMyFriendList)
            OpenDialogError(Fr_Dialog_Title11.Text(), Fr_Dialog_Text11.Text(), FetchListsAnew);
        else if (status == enStatusCode.FullTargetFriendList)
            OpenDialogError(Fr_Dialog_Title11.Text(), Fr_Dialog_Text12.Text(), FetchListsAnew);
        else DialogNetworkError.OpenTop(status);
    }
}
