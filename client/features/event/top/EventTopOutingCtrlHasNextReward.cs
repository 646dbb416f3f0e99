using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>Each spot of an outing has its own points and rewards. When all four are done, there is nothing left to be had.</summary>
public sealed class EventTopOutingCtrlHasNextReward : EventTopCtrlNextReward
{
    [Authored] EventTopOutingImgNextRewardPointTitle m_imgTitle = null!;

    public override void Init(MEventObject row)
    {
        var rows = RewardsOf(row);
        int? current = EventTopOutingCtrlMain.getCurrentRewardSpot(row.event_id);
        m_imgTitle.SetActive(current != null);
        if (current is not { } spot)
        {
            Show(row, rows, long.MaxValue, Words.Ev_NextReward.Text());
            return;
        }
        m_imgTitle.Init(row.program_id ?? 0, spot);
        Show(row, rows.FindAll(one => one.spot_id == spot), SysUser.GetEventOutingSpotObject(row.event_id, spot)?.event_point ?? 0,
            Words.Ev_NextReward2.Text(spot));
    }
}
