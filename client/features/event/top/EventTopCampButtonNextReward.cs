using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Event.Top;

/// <summary>A reward of a camp may be for the card that is trained there.</summary>
public sealed class EventTopCampButtonNextReward : EventTopButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogCamp(row.event_id, points, item);
}
