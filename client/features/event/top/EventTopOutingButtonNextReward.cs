using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Event.Top;

/// <summary>A reward of an outing is to be had at one of its spots.</summary>
public sealed class EventTopOutingButtonNextReward : EventTopButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogOuting(points, row.event_id, EventTopOutingCtrlMain.getCurrentRewardSpot(row.event_id) ?? 1, item);
    protected override void showAllRewardGot(MEventObject row, int maxPoint, int loop) => Dialogs.InAllRewardGotDialogOuting();
}
