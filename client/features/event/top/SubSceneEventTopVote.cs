/*
 * Adds the candidates to the shared event page: their card pictures are downloaded in place of a
 * poster, together with the voice sheet for the vote's present section and the selection asset.
 */
using System.Collections;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Vote;
using Quorel.Features.Vote.Select;
using Quorel.Features.Lesson;

namespace Quorel.Features.Event.Top;

/// <summary>A vote also brings its candidates, and what they say in these days.</summary>
public sealed class SubSceneEventTopVote(MEventObject row) : SubSceneEventTopBase(row, "Event_Vote", Tutorial.TutorialSubDef.ScreenType.YellEvent_01)
{
    /// <summary>
    /// Chosen once at creation, so that the sheet removed at the end is the one downloaded, even if
    /// the vote enters another section in between.
    /// </summary>
    readonly SysSound.CueSheetInfo m_cueScheetInfo = SysSound.GetVoteEventTopVoice(SysMaster.GetEventVoteSection(row.event_id));

    protected override void DownloadPicture() =>
        SysDownload.Download(SysMaster.GetEventVoteCharaList(m_mEvent.event_id).Select(static place => SysPath.GetCard20(place.card_id1)), Tag);

    public override IEnumerator OnDownloadResource()
    {
        SysDownload.Download(m_cueScheetInfo, Tag);
        SysDownload.Download(LessonMainDataAsset.AssetPath, Tag);
        SysDownload.Download(EventVoteChrSelectAsset.PathOf(m_mEvent.event_id), Tag);
        EventStaticMenu.Download();
        return base.OnDownloadResource();
    }

    /// <summary>
    /// Not an iterator itself: the menu is set up at the call, before the base iterator takes its
    /// first step and sends its request.
    /// </summary>
    public override IEnumerator OnInit()
    {
        EventStaticMenu.Init(m_mEvent.event_id);
        return base.OnInit();
    }

    public override void OnUnloadResource() => AppCueSheetManager.Instance?.removeCueSheet(m_cueScheetInfo.cueSheetName);
}
