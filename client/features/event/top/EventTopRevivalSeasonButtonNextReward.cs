using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Event.Top;

/// <summary>An encore of a season counts what is found, as the season did.</summary>
public sealed class EventTopRevivalSeasonButtonNextReward : EventTopRevivalButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogSeason(points, row.unit_name_id, item);
}
