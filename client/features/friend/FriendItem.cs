using ItemType = Quorel.Features.Friend.AppSceneFriend.ItemType;
using RequestType = Quorel.Features.Friend.AppSceneFriend.RequestType;
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Features.Friend;

/// <summary>
/// One of the four tabs of the friends' page: who stands in its list, and what can be done with one or with all of
/// them.
/// </summary>
public abstract class FriendItem(FriendMain parent, ItemType listType, Words hint, Words blankText)
{
    protected FriendMain Parent => parent;
    public ItemType Type => listType;
    public Words Hint => hint;

    /// <summary>The text in an empty list. A player who has no room for more friends isn't sent to find some.</summary>
    public Words Blank => IsFriendListFull && listType is ItemType.Ask or ItemType.Wait ? Fr_Dialog_Text11 : blankText;

    protected static bool IsFriendListFull =>
        AppSceneFriend.DataManager[ItemType.Friend].Count >= SysUser.FrinedCountMax;
    public List<FriendData> GetFriendData => AppSceneFriend.DataManager[listType];

    /// <summary>
    /// The words before the number of players in the list, and the most there can be; null shows no number.
    /// </summary>
    public abstract (Words Caption, int Max)? Counter { get; }
    public abstract Words MainText { get; }

    /// <summary>
    /// The number of new players in the list, which stands on the tab; 0 where new ones don't matter.
    /// </summary>
    public virtual int NewCount => 0;

    public virtual void Show() { }
    public virtual void Hide() { }

    /// <summary>Sets the buttons below the list.</summary>
    public abstract void refresh();

    public abstract void onItemMain(FriendData friend, FriendScrollItem row);
    public virtual void onItemSub(FriendData friend, FriendScrollItem row) { }
    public void onItemDetail(FriendData friend) => FriendDialogInfo.CreateIn(friend, listType);

    /// <summary>Marks all players in the list as seen.</summary>
    protected void MarkAllSeen()
    {
        foreach (var friend in GetFriendData) friend.isNew = false;
    }

    /// <summary>
    /// Lets the caller clear a flag of the home screen's news, so that the home screen doesn't announce the list any
    /// more.
    /// </summary>
    protected static void ClearAnnouncement(Action<Comm.Core.Api.GenericObjects.User.UMypageAnnounceObject> clearFlag)
    {
        if (SysUser.Instance.u_mypage_announce is { } news) clearFlag(news);
    }

    protected static void ConfirmForAll(Words title, string text, Action onYes) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, title.Text(), text,
            new(SysString.No), new(SysString.Yes, onYes), FriendData.TagName);
}

/// <summary>The tab of the friends, to each of whom the player can give flowers once a day.</summary>
public sealed class FriendFriend(FriendMain parent)
    : FriendItem(parent, ItemType.Friend, Fr_Text01, Fr_BlankText01)
{
    public override (Words, int)? Counter => (Fr_Number, SysUser.FrinedCountMax);
    public override Words MainText => EliminateFriend;
    public override int NewCount => GetFriendData.Count(static one => one.isNew);

    public override void Show() => SysRequestFriend.Listread(
        SysRequest.OnSuccess(static () => ClearAnnouncement(static news => news.friend_flag = 0)));
    public override void Hide() => MarkAllSeen();

    public override void refresh()
    {
        Parent.SetButton(isLarge: false, Fr_TabR_Chat, isEnabled: true, AppSceneFriend.OpenChat);
        Parent.SetButton(isLarge: true, GiveFlowerAll, GetFriendData.Exists(static one => !one.hadFlowers), onLump);
    }

    public override void onItemMain(FriendData friend, FriendScrollItem row) =>
        AppSceneFriend.OpenDialogConfirm(friend, RequestType.Delete);

    public override void onItemSub(FriendData friend, FriendScrollItem row) =>
        SysRequestFriend.SendPosy(friend.playerId, (status, points, removed) => HandleGift(status, () =>
    {
        if (points is > 0 and { } gainedPoints && !removed) row.SetPoint(gainedPoints);
        else TellNoPoints();
    }));

    void onLump() =>
        SysRequestFriend.SendPosies([.. GetFriendData.Where(static one => !one.hadFlowers)
            .Select(static one => one.playerId)], (status, points, _) => HandleGift(status, () =>
            {
                if (points is > 0 and { } gainedPoints)
                    AppSceneFriend.OpenDialogCommon(Fr_Dialog_Title03,
                        Fr_Dialog_Text03.Text($"{SysUser.FriendPt:#,0}", gainedPoints),
                        followUp: null, UIDialog.Icon.Reward);
                else TellNoPoints();
            }));

    void HandleGift(enStatusCode status, Action showResult)
    {
        if (status == enStatusCode.UpperLimit) AppSceneFriend.OpenDialogError(Fr_Dialog_Title18.Text(),
            Fr_Dialog_Text19.Text(), followUp: null);
        else SysRequest.OnSuccess(() =>
        {
            AppSceneFriend.DataManager.Renew(Type);
            Parent.RefreshItem();
            StaticMenu.Instance?.Refresh();
            showResult();
        })(status);
    }

    static void TellNoPoints() =>
        AppSceneFriend.OpenDialogError(Fr_Dialog_Title04.Text(), Fr_Dialog_Text04.Text(), followUp: null);
}

/// <summary>The tab of the players whom the player has asked.</summary>
public sealed class FriendAsk(FriendMain parent)
    : FriendItem(parent, ItemType.Ask, Fr_Text02, Fr_BlankText02)
{
    public override (Words, int)? Counter => (Fr_AskNumber, AppSceneFriend.AskMax);
    public override Words MainText => CancelApp; // takes the request back
    public override void refresh() => Parent.SetButton(isLarge: true, Fr_AllCancel, GetFriendData.Count > 0,
        static () => ConfirmForAll(Fr_Dialog_Title20, Fr_Dialog_Text21.Text(), AppSceneFriend.RequestCancelAll));
    public override void onItemMain(FriendData friend, FriendScrollItem row) =>
        AppSceneFriend.OpenDialogConfirm(friend, RequestType.Cancel);
}

/// <summary>The tab of the players who wait for an answer.</summary>
public sealed class FriendWait(FriendMain parent)
    : FriendItem(parent, ItemType.Wait, Fr_Text03, Fr_BlankText03)
{
    public override (Words, int)? Counter => (Fr_WaitNumber, AppSceneFriend.WaitMax);
    public override Words MainText => Approval;
    public override int NewCount => GetFriendData.Count(static one => one.isNew);

    public override void Show() =>
        SysRequestFriend.Acceptlistread(SysRequest.OnSuccess(static () =>
            ClearAnnouncement(static news => news.friend_accept_flag = 0)));
    public override void Hide() => MarkAllSeen();

    public override void refresh()
    {
        bool hasRequests = GetFriendData.Count > 0;
        Parent.SetButton(isLarge: false, Fr_AllDenial, hasRequests,
            static () => ConfirmForAll(Fr_Dialog_Title21, Fr_Dialog_Text23.Text(), AppSceneFriend.RequestDenyAll));
        // With a full list of friends the button is only greyed out: a tap on it tells the reason.
        Parent.SetButton(isLarge: true, Fr_AllApproval, hasRequests, onClickAgreeAll, IsFriendListFull);
    }

    public override void onItemMain(FriendData friend, FriendScrollItem row) =>
        AppSceneFriend.OpenDialogConfirm(friend, RequestType.Agree);
    public override void onItemSub(FriendData friend, FriendScrollItem row) =>
        AppSceneFriend.OpenDialogConfirm(friend, RequestType.Deny);

    static void onClickAgreeAll()
    {
        if (IsFriendListFull)
            AppSceneFriend.OpenDialogError(Fr_Dialog_Title11.Text(), Fr_Dialog_Text11.Text(), followUp: null);
        else ConfirmForAll(Fr_Dialog_Title23,
            $"{Fr_Dialog_Text25.Text()}\n{Fr_Dialog_Text26.Text()}", AppSceneFriend.RequestAgreeAll);
    }
}

/// <summary>The tab of strangers, and of a player whose number is known.</summary>
public sealed class FriendSearch(FriendMain parent)
    : FriendItem(parent, ItemType.Search, Fr_Text04, Fr_BlankText04)
{
    UIDialog? m_dialogInput;
    bool m_mustWaitForNewList;

    public override (Words, int)? Counter => null;
    public override Words MainText => Application;

    public override void refresh()
    {
        Parent.SetButton(isLarge: false, caption: SearchId, isEnabled: true, onPress: OpenSearch);
        Parent.SetButton(isLarge: true, caption: UpdateList, isEnabled: !m_mustWaitForNewList, onPress: onRenew);
    }

    void OpenSearch()
    {
        m_dialogInput ??= FriendDialogInput.Create(FriendData.TagName,
            static friend => FriendDialogInfo.CreateIn(friend, ItemType.Search));
        m_dialogInput.In();
    }

    public override void onItemMain(FriendData friend, FriendScrollItem row) =>
        AppSceneFriend.OpenDialogConfirm(friend, RequestType.Request);

    void onRenew()
    {
        Parent.Run(DisableRenewButtonForAWhile());
        SysRequestInfo.Friend(allLists: 0, SysRequest.OnSuccess(() =>
        {
            AppSceneFriend.DataManager.Renew(Type);
            if (Parent.Item == this) Parent.ResetAll();
        }));
    }

    /// <summary>
    /// Disables the button that fetches other strangers for a moment, so that their names can be read first.
    /// </summary>
    IEnumerator DisableRenewButtonForAWhile()
    {
        m_mustWaitForNewList = true;
        Parent.ShowButtons();
        for (float secondsLeft = AppSceneFriend.SearchWaitSec; secondsLeft > 0; secondsLeft -= AppTime.deltaTime)
            yield return null;
        m_mustWaitForNewList = false;
        Parent.ShowButtons();
    }
}
