using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Event.Top;

/// <summary>Tells more about what the next points bring, or that everything has been reached.</summary>
public class EventTopButtonNextReward : CommonButton
{
    protected static EventTopDialogManager Dialogs => EventTopDialogManager.Instance;

    public void SetShowNextReward(MEventObject row, long points, ItemEventInfoObject item)
    {
        EnableCollider(true);
        SetDelegate(_ => showNextReward(row, points, item));
    }

    /// <param name="maxPoint">Where the last reward with a mark of its own lies. Behind it a few go round.</param>
    public void SetShowAllRewardGot(MEventObject row, int maxPoint) => SetDelegate(_ => showAllRewardGot(row, maxPoint, row.loop_interval_point ?? 0));

    protected virtual void showNextReward(MEventObject row, long points, ItemEventInfoObject item) => Dialogs.InNextRewardDialog(points, item);

    protected virtual void showAllRewardGot(MEventObject row, int maxPoint, int loop) => Dialogs.InAllRewardGotDialog(maxPoint, loop);
}
