using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Data;

/// <summary>A reward of an event, and how lists show it.</summary>
public sealed class MEventPointRewardObjectExtension : MEventPointRewardObject
{
    /// <summary>The last one of its place.</summary>
    public bool IsRewardEnd { get; private set; }

    public MEventPointRewardObjectExtension Set(MEventPointRewardObject row, bool isEnd)
    {
        (event_id, spot_id, event_point_reward_id, min_event_point, reward) = (row.event_id, row.spot_id, row.event_point_reward_id, row.min_event_point, row.reward);
        IsRewardEnd = isEnd;
        return this;
    }

    public void SetEndFrag(bool flag) => IsRewardEnd = flag;
}
