using Quorel.Features.Event;

namespace Quorel.Features.Theater.Show;

/// <summary>The dialogs of the screen that shows a play.</summary>
public sealed class PerformanceDialogManager
{
    static Tag Tag => AppScenePerformance.TagName;

    public DialogSkip Skip { get; } = new();

    /// <summary>Asks whether to skip the rest of the play.</summary>
    public sealed class DialogSkip
    {
        /// <param name="startDel">Called when the player skips the rest.</param>
        /// <param name="finishDel">Called when the player goes on watching.</param>
        public void In(Action startDel, Action finishDel) =>
            UIDialogManager.Ask(UIDialog.Icon.Caution, Shm_Dialog_Title01.Text(), Shm_Dialog_Text01.Text(),
                new(SysString.Cancel, finishDel), new(Shm_Btn_Skip.Text(), startDel), Tag);
    }

    /// <summary>Tells a player who comes back to the game that the play has waited.</summary>
    public sealed class SuspendDialog
    {
        /// <summary>Whether the dialog is open, so that no second one opens.</summary>
        public bool IsOpen { get; private set; }

        public void In(Action okDel)
        {
            IsOpen = true;
            UIDialogManager.Confirm(UIDialog.Icon.Info, Notice.Di_Dialog_Pause_Title01.Text(),
                Shm_Dialog_Text02.Text(), Tag, () =>
                {
                    IsOpen = false;
                    okDel();
                });
        }
    }

    /// <summary>Shows a dialog for each reward that the player has reached with the points of an event.</summary>
    public sealed class EventRewardDialog(PerformanceEvent eventRecord)
    {
        public IEnumerator In()
        {
            foreach (var reward in eventRecord.GetAchievementList())
            {
                var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(Notice.Di_Dialog_EventTitle02.Text(),
                    outFinishDel: null, App.UI.Front, Tag);
                string reachedPoints = SysString.CreateSeparatedString(reward.min_event_point);
                dialog.In(Ev_InfoSet04.Text(reachedPoints, eventRecord.PointName), reward);
                yield return dialog;
                dialog.Object.Discard();
            }
        }
    }
}
