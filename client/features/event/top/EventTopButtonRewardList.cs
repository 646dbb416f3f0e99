using Comm.Core.Api.GenericObjects.Master;
using RewardTab = Quorel.Features.Mission.UIDialogRewardListScrollMain.RewardTab;

namespace Quorel.Features.Event.Top;

/// <summary>All that an event gives. Only some kinds have places to be rewarded.</summary>
public sealed class EventTopButtonRewardList : CommonButton
{
    public void Init(MEventObject row) => SetDelegate(_ =>
    {
        var dialogs = EventTopDialogManager.Instance;
        switch ((Sys.EventType)row.event_type)
        {
            case Sys.EventType.Etude: dialogs.InRewardListDialogWithoutRank(row.event_id, RewardTab.PointEtude); break;
            case Sys.EventType.Petit: dialogs.InRewardListDialogWithoutRank(row.event_id, RewardTab.PointPetit); break;
            case Sys.EventType.Outing: dialogs.InRewardListDialogWithRank(row.event_id, RewardTab.PointOutingTop); break;
            case Sys.EventType.RevivalNormal or Sys.EventType.RevivalSeason: dialogs.InRewardListDialogRevivalWithRank(row.event_id); break;
            default: dialogs.InRewardListDialogWithRank(row.event_id, RewardTab.Point); break;
        }
    });
}
