/*
 * Replaces the way the base button shows the reward list: it opens at the PointEtude tab and
 * without ranking borders.
 */
using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;

namespace Quorel.Features.Event.Top;

/// <summary>Duels have no ranking.</summary>
public sealed class EventTopEtudeButtonRewardList : EventTopButtonRewardList
{
    protected override void showRewardList(EventTopDialogManager dialogs, int event_id) =>
        dialogs.InRewardListDialogWithoutRank(event_id, RewardTab.PointEtude);
}
