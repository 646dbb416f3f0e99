using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>An encore leaves out what the player got when the event first ran, and ends with its last reward.</summary>
public sealed class EventTopRevivalCtrlNextReward : EventTopCtrlNextReward
{
    protected override bool IsHad(MEventObject row, MEventPointRewardObject reward) => SysMaster.GetEventRevivalObject(row.event_id) is { } encore
        && SysUser.GetOriginalEventRewardList(encore.original_event_id).Exists(old => old.event_point_reward_id == reward.event_point_reward_id);

    protected override string After(MEventObject row) => "";
}
