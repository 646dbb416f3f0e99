using Quorel.Features.Event;

namespace Quorel.Features.Theater.Show;

/// <summary>What is asked and told around a play.</summary>
public sealed class PerformanceDialogManager
{
    static Tag Tag => AppScenePerformance.TagName;

    public DialogSkip Skip { get; } = new();

    /// <summary>Whether the rest may be left out; asked as often as the player likes.</summary>
    public sealed class DialogSkip
    {
        /// <param name="startDel">The player skips the rest.</param>
        /// <param name="finishDel">The play goes on.</param>
        public void In(Action startDel, Action finishDel) =>
            UIDialogManager.Ask(UIDialog.Icon.Caution, Shm_Dialog_Title01.Text(), Shm_Dialog_Text01.Text(),
                new(SysString.Cancel, finishDel), new(Shm_Btn_Skip.Text(), startDel), Tag);
    }

    /// <summary>For whoever comes back to a play that has waited.</summary>
    public sealed class SuspendDialog
    {
        /// <summary>There is only ever one.</summary>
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

    /// <summary>A window for each reward that the points of an event have reached.</summary>
    public sealed class EventRewardDialog(PerformanceEvent eventRecord)
    {
        public IEnumerator In()
        {
            foreach (var reward in eventRecord.GetAchievementList())
            {
                var dialog = UIDialogManagerEvent.CreateGetRewardEventPt(Notice.Di_Dialog_EventTitle02.Text(), null,
                    App.UI.Front, Tag);
                string reached = SysString.CreateSeparatedString(reward.min_event_point);
                dialog.In(Ev_InfoSet04.Text(reached, eventRecord.PointName), reward);
                yield return dialog;
                dialog.Object.Discard();
            }
        }
    }
}
