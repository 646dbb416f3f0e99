using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;

namespace Quorel.Features.Event.Top;

/// <summary>Nobody has a place in a small event.</summary>
public sealed class EventTopPetitButtonRewardList : EventTopButtonRewardList
{
    protected override void showRewardList(EventTopDialogManager dialogs, int event_id) =>
        dialogs.InRewardListDialogWithoutRank(event_id, RewardTab.PointPetit);
}
