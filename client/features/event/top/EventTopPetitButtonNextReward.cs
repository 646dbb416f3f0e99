/*
 * Routes both cases of the base class's reward button to the dialogs for small events.
 */
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Event.Top;

/// <summary>A small event counts experience.</summary>
public sealed class EventTopPetitButtonNextReward : EventTopButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) => Dialogs.InNextRewardDialogPetit(points, item);
    /// <summary>
    /// The row isn't needed here; the dialog gets just the two numbers.
    /// </summary>
    protected override void showAllRewardGot(MEventObject row, int maxPoint, int loop) => Dialogs.InAllRewardGotDialogPetit(maxPoint, loop);
}
