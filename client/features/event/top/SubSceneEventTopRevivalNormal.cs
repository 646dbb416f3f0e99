using System.Collections;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>An encore also brings the guide, who says once what it is, and the choice of its levels.</summary>
public sealed class SubSceneEventTopRevivalNormal(MEventObject row, TutorialSubDef.ScreenType guide) : SubSceneEventTopBase(row, "Event_Revival_Normal", guide)
{
    public override IEnumerator OnDownloadResource()
    {
        TutorialMainManager.Create();
        TutorialMainManager.DownloadResource();
        return base.OnDownloadResource();
    }

    public override IEnumerator OnInit()
    {
        TutorialMainManager.Init();
        return base.OnInit();
    }

    public override void OnUnloadResource() => TutorialMainManager.UnloadResource();
}
