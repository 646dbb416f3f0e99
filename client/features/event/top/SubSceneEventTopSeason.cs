using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>A season has its own page in the template of the other events.</summary>
public sealed class SubSceneEventTopSeason(MEventObject row) : SubSceneEventTopBase(row, "Event_Normal", TutorialSubDef.ScreenType.EventCamp_Top)
{
    protected override EventTopMainBase MainOf(SceneObject page) => page.First<EventTopSeasonMain>()!;
}
