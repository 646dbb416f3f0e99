namespace Quorel.Features.Mission;

/// <summary>The dialogs of missions.</summary>
public static class ChallengeDialogManager
{
    static Tag Tag => AppSceneChallenge.TagName;

    /// <summary>Tells that a mission is done. Each button first tells the server that the player knows.</summary>
    public static void inClearDialog(Action? finishDel, string? rightCaption, Action? onRightPressed,
        ItemEventInfoObject[] itemEventInfoObjects, string dialogStr, App.UI ui, Tag tagName)
    {
        var content = UIDialogManager.CreateContent<UIDialogRewardItem>(UIDialogRewardItem.MessagePath, tagName, ui);
        if (itemEventInfoObjects is [var firstReward, var secondReward])
            content.Init(firstReward, secondReward, dialogStr, tagName);
        else content.Init(itemEventInfoObjects.FirstOrDefault(), dialogStr, tagName);
        string title = Notice.Di_Dialog_ChTitle01.Text();
        var closeButton = NoticeButton(Common.Btn_Close.Text(), finishDel);
        if (rightCaption == null)
            UIDialogManager.Open(UIDialog.Icon.Reward, title, content, UIDialog.Button.S_Mi, [closeButton]);
        else
            UIDialogManager.Open(UIDialog.Icon.Reward, title, content, UIDialog.Button.S_Mi_Po,
                [closeButton, NoticeButton(rightCaption, onRightPressed)]);

        static DialogButton NoticeButton(string caption, Action? onClosed) =>
            new(caption, dialog => ChallengeUtil.RequestAnnounceDown(() => dialog.Out(_ => onClosed?.Invoke())));
    }

    /// <summary>Opens the details of a mission, with a button that leads to where it is done.</summary>
    public static void DialogInfoCreateIn(ChallengeTask task)
    {
        var content = UIDialogManager.CreateContent<ChallengeDialogInfo>(ChallengeDialogInfo.Path, Tag);
        content.Setup(task);
        string title = Ch_Dialog_Title02.Text();
        if (task.TargetScreen == null) UIDialogManager.Tell(UIDialog.Icon.None, title, content);
        else UIDialogManager.Open(UIDialog.Icon.None, title, content, UIDialog.Button.S_Mi_Po, [new(SysString.Close),
            new(Ch_Btn_Challenge.Text(), () => ChallengeUtil.Jump(task))]);
    }

    /// <summary>
    /// Tells what a mission has brought. Before that, the page is updated and shows the mission as received.
    /// </summary>
    public static void inRewardDialog(ItemEventInfoObject[] rewards)
    {
        AppSceneChallenge.Refresh();
        DialogReceiveManyCreateIn(Ch_Dialog_Title01.Text(), rewards, text: null, AppSceneChallenge.EndScreen, Tag);
    }

    /// <summary>Tells which rewards were received. They are among the presents now, to which a button leads.</summary>
    /// <param name="text">The text of the dialog; null for one that says where the rewards are.</param>
    /// <param name="leave">Lets the page leave, then runs the given action.</param>
    public static void DialogReceiveManyCreateIn(string? title, IEnumerable<ItemEventInfoObject> rewards, string? text,
        Action<Action> leave, Tag tagName)
    {
        var content = UIDialogManager.CreateContent<UIDialogReceiveMany>(UIDialogReceiveMany.Path, tagName);
        content.Setup(rewards, text ?? Notice.Di_InPresents.Text(), tagName);
        UIDialogManager.Open(UIDialog.Icon.Reward, title, content, UIDialog.Button.L_Mi_Po,
            [new(SysString.Close),
                new(Common.ToPresent.Text(),
                    () => leave(static () => AppSceneManager.Next(ScreenType.Mypage_Pressent_List)))]);
    }

    /// <summary>Tells that there are no limited missions now.</summary>
    public static void TellLimitedMissionsAreOver() =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Ch_Dialog_Title03.Text(), Ch_Dialog_Text05.Text(), Tag);
    [ForPatches] public static void InCloseLimit() => TellLimitedMissionsAreOver();
}
