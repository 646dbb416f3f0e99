using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>A camp with a card to train.</summary>
public sealed class SubSceneEventTopCamp(MEventObject row) : SubSceneEventTopBase(row, "Event_Camp", TutorialSubDef.ScreenType.GrowEvent);
