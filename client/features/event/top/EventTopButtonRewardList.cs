using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;

namespace Quorel.Features.Event.Top;

/// <summary>All that an event gives, for points and for places.</summary>
public class EventTopButtonRewardList : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => showRewardList(EventTopDialogManager.Instance, event_id));

    protected virtual void showRewardList(EventTopDialogManager dialogs, int event_id) => dialogs.InRewardListDialogWithRank(event_id, RewardTab.Point);
}
