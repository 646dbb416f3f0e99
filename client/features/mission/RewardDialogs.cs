using Quorel.Features.Event;
using static Quorel.Ui.Dialog.UIDialogManagerBase;

namespace Quorel.Features.Mission;

/// <summary>
/// Dialogs about rewards and items, for all features. They show what the server has given, and send no requests.
/// </summary>
public static class RewardDialogs
{
    const string EventPath = "Prefab/UI/Event/";

    extension(UIDialogManager)
    {
        /// <summary>
        /// Makes a dialog with one reward. <see cref="UIDialogReward.Additional"/> fills it again for the next one.
        /// </summary>
        /// <param name="finishDel">Called whenever the dialog has closed.</param>
        public static UIDialogReward CreateReward(string? titleText, int item_type, int num, int? option_id,
            Action? finishDel, App.UI ui, Tag tagName)
        {
            var dialog = CreateClosing<UIDialogReward>(UIDialog.Window.Small, UIDialog.Icon.Reward, titleText,
                UIDialogRewardItem.SmallPath, UIDialog.Button.S_Po, SysString.OK, finishDel, ui, tagName);
            dialog.Additional(item_type, num, option_id); // fills in the reward
            return dialog;
        }

        /// <summary>A coroutine that downloads the pictures of rewards, then shows the rewards two at a time.</summary>
        /// <param name="inPresents">Whether the rewards have been put among the presents, which the dialog then
        /// tells.</param>
        public static IEnumerator ShowRewards(string? titleText, IEnumerable<ItemEventInfoObject?>? rewards, App.UI ui,
            Tag tagName, bool inPresents = false)
        {
            ItemEventInfoObject[] rewardItems = [.. (rewards ?? []).OfType<ItemEventInfoObject>()];
            if (rewardItems.Length == 0) yield break;
            yield return SysDownload.DownloadGained(rewardItems, tagName);
            var dialog = UIDialogManager.CreateReward(titleText, rewardItems[0].type,
                rewardItems[0].num, rewardItems[0].option_id, finishDel: null, ui, tagName);
            dialog.TellPresents(inPresents);
            foreach (var itemPair in rewardItems.Chunk(2))
            {
                dialog.Additional(itemPair); // replaces the last pair
                dialog.In();
                yield return dialog;
            }
            dialog.Object.Discard();
        }

        /// <summary>Makes a dialog that tells what an item is for, and how many the player has.</summary>
        public static UIDialogContM_ItemInfo CreateDialogContM_ItemInfo(Action? outFinishDel, App.UI ui, Tag tagName) =>
                CreateClosing<UIDialogContM_ItemInfo>(UIDialog.Window.Middle, UIDialog.Icon.Info, "",
                    UI_DIALOG_PREFAB_PATH + "DialogContM_ItemInfo", UIDialog.Button.S_Mi, SysString.Close, outFinishDel,
                    ui, tagName);

        /// <summary>Makes a dialog with the link skills of a unit.</summary>
        public static UIDialogLinkSkill CreateLinkSkill(Action? finishDel, App.UI ui, Tag tagName)
        {
            var dialog = CreateClosing<UIDialogLinkSkill>(UIDialog.Window.Large, UIDialog.Icon.Info,
                Notice.Di_Dialog_LinkSkill_Title01.Text(), UI_DIALOG_PREFAB_PATH + "DialogContL_Scroll_V",
                UIDialog.Button.S_Mi, SysString.Close, finishDel, ui, tagName);
            dialog.Additional(tagName); // prepares the list
            return dialog;
        }
    }

    extension(UIDialogManagerEvent)
    {
        /// <summary>Makes a dialog with one reward for event points and a sentence.</summary>
        public static UIDialogEventPtReward CreateGetRewardEventPt(string? title,
            Action? outFinishDel, App.UI ui, Tag tagName) =>
                CreateClosing<UIDialogEventPtReward>(UIDialog.Window.Small, UIDialog.Icon.Reward, title,
                    UIDialogEventPtRewardMain.Path, UIDialog.Button.S_Po, SysString.OK, outFinishDel, ui, tagName);

        /// <summary>
        /// Makes a dialog with everything that an event gives, for points and for places in its ranking.
        /// </summary>
        public static UIDialogRewardList CreateGetEventRewardList(int eventID,
            Action? outFinishDel, App.UI ui, Tag tagName)
        {
            bool isEncore = SysMaster.GetEventObjectPassEventId(eventID) is { } row
                && Sys.IsRevivalEvent(row.event_type);
            var dialog = CreateClosing<UIDialogRewardList>(isEncore ? UIDialog.Window.LargeLong : UIDialog.Window.Large,
                UIDialog.Icon.Reward, Ev_Dialog_Title02.Text(),
                $"{EventPath}DialogCont{(isEncore ? "LL" : "L")}_Reward_Scroll", UIDialog.Button.S_Mi, SysString.Close,
                outFinishDel, ui, tagName);
            dialog.Init(eventID, tagName);
            return dialog;
        }

        /// <summary>Makes a dialog that tells how far the card is that the player trains during an event.</summary>
        public static UIDialogRewardStatus CreateDialogRewardStatus(App.UI ui, Tag tagName) =>
            CreateClosing<UIDialogRewardStatus>(UIDialog.Window.Large, UIDialog.Icon.Info, Ev_RewardStatus.Text(),
                UI_DIALOG_PREFAB_PATH + "DialogContL_RewardStatus",
                UIDialog.Button.S_Mi, SysString.Close, onClosed: null, ui, tagName);
    }

    /// <summary>Makes a dialog whose only button closes it.</summary>
    static T CreateClosing<T>(UIDialog.Window window, UIDialog.Icon icon, string? title, string content,
        UIDialog.Button buttons, string? caption, Action? onClosed, App.UI ui, Tag tagName) where T : UIDialog, new() =>
        create<T>(window, icon, title, content, buttons, [new(caption, onClosed)], ui, tagName);
}
