using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;

namespace Quorel.Features.Event.Top;

/// <summary>All rewards of an outing, spot after spot.</summary>
public sealed class EventTopOutingButtonRewardList : EventTopButtonRewardList
{
    protected override void showRewardList(EventTopDialogManager dialogs, int event_id) =>
        dialogs.InRewardListDialogWithRank(event_id, RewardTab.PointOutingTop);
}
