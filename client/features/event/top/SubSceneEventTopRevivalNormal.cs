/*
 * Adds the tutorial guide and the digest files of the encore's shows to the shared event page. The
 * tutorial manager is created before its resources are requested, initialised ahead of the shared
 * setup and unloaded at the end. The season encore inherits these steps and passes only another
 * template and guide.
 */
using System.Collections;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Digest;
using Quorel.Features.Tutorial;

namespace Quorel.Features.Event.Top;

/// <summary>An encore also brings the guide, who says once what it is, and the choice of its levels.</summary>
public class SubSceneEventTopRevivalNormal(MEventObject row, string page = "Event_Revival_Normal",
    TutorialSubDef.ScreenType guide = TutorialSubDef.ScreenType.RevivalEvent_EventTop) : SubSceneEventTopBase(row, page, guide)
{
    protected override void DownloadPicture() => EventTopRevivalImgMainVisual.DownloadTexture(m_mEvent.event_resource_no);

    public override IEnumerator OnDownloadResource()
    {
        TutorialMainManager.Create();
        TutorialMainManager.DownloadResource();
        SysDownload.Download(Tag, EventTopRevivalCtrlLvSelect.Path, EventTopRevivalCtrlLvConfirm.Path, TutorialBirthdayMain.PathItem);
        // Gives one digest path for each show; an event without a program asks with 0.
        SysDownload.Download(EventTopRevivalCtrlLvSelect.ShowsOf(m_mEvent.event_id, m_mEvent.program_id ?? 0).Select(show =>
            DigestDataSet.PathOf(show.program_id, show.performance_id)), Tag);
        return base.OnDownloadResource();
    }

    public override IEnumerator OnInit()
    {
        TutorialMainManager.Init();
        return base.OnInit();
    }

    public override void OnUnloadResource() => TutorialMainManager.UnloadResource();
}
