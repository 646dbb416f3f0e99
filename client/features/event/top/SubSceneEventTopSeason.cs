using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>An event of a season, in which something is found.</summary>
public sealed class SubSceneEventTopSeason(MEventObject row) : SubSceneEventTopBase(row, "Event_Season", TutorialSubDef.ScreenType.EventCamp_Top);
