/*
 * Sends both reward cases to the season dialogs, passing unit_name_id along so that they can name
 * the unit of the things counted, which the base signatures carry only inside row.
 */
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Event.Top;

/// <summary>An event of a season counts what is found, not points.</summary>
public sealed class EventTopSeasonButtonNextReward : EventTopButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogSeason(points, row.unit_name_id, item);

    protected override void showAllRewardGot(MEventObject row, int maxPoint, int loop) =>
        Dialogs.InAllRewardGotDialogSeason(maxPoint, loop, row.unit_name_id);
}
