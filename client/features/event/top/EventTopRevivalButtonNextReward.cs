using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>Nothing goes round behind the last reward of an encore.</summary>
public class EventTopRevivalButtonNextReward : EventTopButtonNextReward
{
    protected override void showAllRewardGot(MEventObject row, int maxPoint, int loop) => Dialogs.InAllRewardGotDialogRevival();
}
