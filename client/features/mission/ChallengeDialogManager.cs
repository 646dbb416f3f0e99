using Comm.Core.Api.GenericObjects.Others;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;

namespace Quorel.Features.Mission;

/// <summary>The dialogs of missions.</summary>
public static class ChallengeDialogManager
{
    /// <summary>A mission is done. Each button first tells the server that the player knows.</summary>
    public static void inClearDialog(Action? finishDel, string? rightButton, Action? rightDel, ItemEventInfoObject[] itemEventInfoObjects, string dialogStr, App.UI ui, string tagName)
    {
        UIDialog dialog = null!;
        ObjectDelegate Press(Action? then) => _ => ChallengeUtil.RequestAnnounceDown(() => dialog.Out(_ => then?.Invoke()));
        string? title = SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_ChTitle01), closes = SysString.GetCommon(Common.Btn_Close);
        dialog = rightButton == null ? UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Reward, title, UIDialogRewardItem.MessagePath, UIDialog.Button.S_Mi, closes, Press(finishDel), ui, tagName)
            : UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Reward, title, UIDialogRewardItem.MessagePath, UIDialog.Button.S_Mi_Po, closes, Press(finishDel), rightButton, Press(rightDel), ui, tagName);
        var content = dialog.ui!.First<UIDialogRewardItem>()!;
        if (itemEventInfoObjects is [var one, var two]) content.Init(one, two, dialogStr, tagName);
        else content.Init(itemEventInfoObjects.FirstOrDefault(), dialogStr, tagName);
        dialog.InOnce();
    }
}
