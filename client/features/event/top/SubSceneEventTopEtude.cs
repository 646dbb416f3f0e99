using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>Duels, and a machine for what they bring.</summary>
public sealed class SubSceneEventTopEtude(MEventObject row) : SubSceneEventTopBase(row, "Event_Etude", TutorialSubDef.ScreenType.EventEtude_Top);
