using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>An encore of an event of a season has help pages of its own.</summary>
public sealed class SubSceneEventTopRevivalSeason(MEventObject row)
    : SubSceneEventTopRevivalNormal(row, "Event_Revival_Season", TutorialSubDef.ScreenType.RevivalEvent_EventTop_Season);
