using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>An event that counts points.</summary>
public sealed class SubSceneEventTopNormal(MEventObject row) : SubSceneEventTopBase(row, "Event_Normal", TutorialSubDef.ScreenType.Event_Top);
