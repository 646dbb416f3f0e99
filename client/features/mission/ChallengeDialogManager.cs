using Comm.Core.Api.GenericObjects.Others;
using ChallengeType = Quorel.Features.Mission.AppSceneChallenge.ChallengeType;
using Words = Quorel.Text.FixedStringAppStringChallenge.ID;

namespace Quorel.Features.Mission;

/// <summary>The dialogs of missions.</summary>
public static class ChallengeDialogManager
{
    const string Tag = AppSceneChallenge.TagName;

    /// <summary>A mission is done. Each button first tells the server that the player knows.</summary>
    public static void inClearDialog(Action? finishDel, string? rightButton, Action? rightDel, ItemEventInfoObject[] itemEventInfoObjects, string dialogStr,
        App.UI ui, string tagName)
    {
        UIDialog dialog = null!;
        ObjectDelegate Press(Action? then) => _ => ChallengeUtil.RequestAnnounceDown(() => dialog.Out(_ => then?.Invoke()));
        string? title = Notice.Di_Dialog_ChTitle01.Text(), closes = Common.Btn_Close.Text();
        dialog = rightButton == null
            ? UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Reward, title, UIDialogRewardItem.MessagePath, UIDialog.Button.S_Mi, closes,
                Press(finishDel), ui, tagName)
            : UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Reward, title, UIDialogRewardItem.MessagePath, UIDialog.Button.S_Mi_Po, closes,
                Press(finishDel), rightButton, Press(rightDel), ui, tagName);
        var content = dialog.ui!.First<UIDialogRewardItem>()!;
        if (itemEventInfoObjects is [var one, var two]) content.Init(one, two, dialogStr, tagName);
        else content.Init(itemEventInfoObjects.FirstOrDefault(), dialogStr, tagName);
        dialog.InOnce();
    }

    /// <summary>All about a mission, with the way to where it is done.</summary>
    public static void DialogInfoCreateIn(ChallengeTask task)
    {
        UIDialog dialog = null!;
        string? title = Words.Ch_Dialog_Title02.Text();
        dialog = task.Place == null
            ? UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.None, title, ChallengeDialogInfo.Path, UIDialog.Button.S_Mi, SysString.Close, _ =>
                dialog.Out(), App.UI.Front, Tag)
            : UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.None, title, ChallengeDialogInfo.Path, UIDialog.Button.S_Mi_Po, SysString.Close,
                _ => dialog.Out(),
                Words.Ch_Btn_Challenge.Text(), _ => dialog.Out(_ => ChallengeUtil.Jump(task)), App.UI.Front, Tag);
        dialog.ui!.First<ChallengeDialogInfo>()!.Setup(task);
        dialog.InOnce();
    }

    /// <summary>The page shows it as received before the dialog opens.</summary>
    public static void inRewardDialog(ChallengeType type, IReadOnlyList<int> receiveIDList)
    {
        AppSceneChallenge.Refresh();
        DialogReceiveManyCreateIn(Words.Ch_Dialog_Title01.Text(), ChallengeUtil.getRewardList(type, receiveIDList), null,
            AppSceneChallenge.EndScreen, Tag);
    }

    /// <summary>What was earned lies in the present box now; the dialog leads there.</summary>
    /// <param name="text">Null for where it all is.</param>
    /// <param name="leave">Lets the page out before the box opens.</param>
    public static void DialogReceiveManyCreateIn(string? title, IEnumerable<ItemEventInfoObject> rewards, string? text, Action<Action> leave,
        string tagName)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Reward, title, UIDialogReceiveMany.Path, UIDialog.Button.L_Mi_Po,
            SysString.Close, _ => dialog.Out(),
            Common.ToPresent.Text(), _ =>
                dialog.Out(_ => leave(static () => AppSceneManager.Next(ScreenType.Mypage_Pressent_List))), App.UI.Front, tagName);
        dialog.ui!.First<UIDialogReceiveMany>()!.Setup(rewards, text ?? Notice.Di_InPresents.Text(), tagName);
        dialog.InOnce();
    }

    /// <summary>There are no limited missions now.</summary>
    public static void InCloseLimit() =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Words.Ch_Dialog_Title03.Text(), Words.Ch_Dialog_Text05.Text(), Tag);
}
