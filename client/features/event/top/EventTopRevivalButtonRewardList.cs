namespace Quorel.Features.Event.Top;

/// <summary>Tells what the player has from the first time.</summary>
public sealed class EventTopRevivalButtonRewardList : EventTopButtonRewardList
{
    protected override void showRewardList(EventTopDialogManager dialogs, int event_id) => dialogs.InRewardListDialogRevivalWithRank(event_id);
}
