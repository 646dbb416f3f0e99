using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>Four places to go to.</summary>
public sealed class SubSceneEventTopOuting(MEventObject row) : SubSceneEventTopBase(row, "Event_Outing", TutorialSubDef.ScreenType.OutingEvent);
