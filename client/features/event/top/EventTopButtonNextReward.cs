using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Event.Top;

/// <summary>Tells more about what the next points bring, or that everything has been reached.</summary>
public sealed class EventTopButtonNextReward : CommonButton
{
    static EventTopDialogManager Dialogs => EventTopDialogManager.Instance;

    /// <param name="spot">The place of an outing whose points count.</param>
    public void SetShowNextReward(MEventObject row, long points, ItemEventInfoObject item, int? spot) => SetDelegate(_ =>
    {
        switch ((Sys.EventType)row.event_type)
        {
            case Sys.EventType.Camp: Dialogs.InNextRewardDialogCamp(row.event_id, points, item); break;
            case Sys.EventType.Season or Sys.EventType.RevivalSeason: Dialogs.InNextRewardDialogSeason(points, row.unit_name_id, item); break;
            case Sys.EventType.Petit: Dialogs.InNextRewardDialogPetit(points, item); break;
            case Sys.EventType.Outing: Dialogs.InNextRewardDialogOuting(points, row.event_id, spot ?? 1, item); break;
            default: Dialogs.InNextRewardDialog(points, item); break;
        }
    });

    /// <param name="maxPoint">Where the last reward with a mark of its own lies. Behind it a few go round.</param>
    public void SetShowAllRewardGot(MEventObject row, int maxPoint) => SetDelegate(_ =>
    {
        int loop = row.loop_interval_point ?? 0;
        switch ((Sys.EventType)row.event_type)
        {
            case Sys.EventType.Season: Dialogs.InAllRewardGotDialogSeason(maxPoint, loop, row.unit_name_id); break;
            case Sys.EventType.Petit: Dialogs.InAllRewardGotDialogPetit(maxPoint, loop); break;
            case Sys.EventType.Outing: Dialogs.InAllRewardGotDialogOuting(); break;
            case Sys.EventType.RevivalNormal or Sys.EventType.RevivalSeason: Dialogs.InAllRewardGotDialogRevival(); break;
            default: Dialogs.InAllRewardGotDialog(maxPoint, loop); break;
        }
    });
}
