using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>Who has all rewards of the duels needs no notice: the claps go on to the machine.</summary>
public sealed class EventTopEtudeCtrlNextReward : EventTopCtrlNextReward
{
    protected override void AllRewardGot(EventTopButtonNextReward button, MEventObject row, int maxPoint) => button.EnableCollider(false);
}
