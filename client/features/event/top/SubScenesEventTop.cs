using Quorel.Features.Digest;
using Quorel.Features.Lesson;
using Quorel.Features.Vote.Select;
using Quorel.Features.Vote;

namespace Quorel.Features.Event.Top;

/// <summary>The screen of a camp, an event in which the player trains a card.</summary>
public sealed class SubSceneEventTopCamp(MEventObject row)
    : SubSceneEventTopBase(row, "Event_Camp", TutorialSubDef.ScreenType.GrowEvent);

/// <summary>The screen of a duel event, with the Pebble Machine for the claps that duels bring.</summary>
public sealed class SubSceneEventTopEtude(MEventObject row)
    : SubSceneEventTopBase(row, "Event_Etude", TutorialSubDef.ScreenType.EventEtude_Top);

/// <summary>The screen of an event that counts points.</summary>
public sealed class SubSceneEventTopNormal(MEventObject row)
    : SubSceneEventTopBase(row, "Event_Normal", TutorialSubDef.ScreenType.Event_Top);

/// <summary>The screen of an event with outings to four spots.</summary>
public sealed class SubSceneEventTopOuting(MEventObject row)
    : SubSceneEventTopBase(row, "Event_Outing", TutorialSubDef.ScreenType.OutingEvent);

/// <summary>The screen of a small event. A character, chosen at random at each visit, stands on the stairs.</summary>
public sealed class SubSceneEventTopPetit(MEventObject row)
    : SubSceneEventTopBase(row, "Event_Petit", Tutorial.TutorialSubDef.ScreenType.StoryCampaign)
{
    const string PathPetitCharaAsset = "DataAsset/EventTop/PetitEventChara.asset", PathBank = "Sound/{0}/{1}.bank",
        PathStream = "Sound/{0}/{1}.stream", Stairs = "market-steps";

    EventTopPetitCharaData? m_charaData;

    protected override void DownloadPicture() => EventTopPetitBanner.DownloadBlankBanner();

    public override IEnumerator OnDownloadResource()
    {
        SysDownload.CreateDialogResult_Petit(Tag);
        // The screen shows this picture until the event's own scenery, the stairs, has loaded.
        SysDownload.Download(CommonBgManager.GetPetitPicturePath(m_mEvent.event_resource_no), StaticMenu.TagName);
        Scenery.Download(Stairs, Tag);
        SysDownload.Download(LessonMainDataAsset.AssetPath, Tag);
        var asset = AppResourceManager.Download(PathPetitCharaAsset, Tag);
        while (asset is { IsDone: false }) yield return null;
        var characters = AppResourceManager.Load<EventTopPetitAsset>(PathPetitCharaAsset, Tag)?.charaDataLsit
            .Find(sheet => sheet.eventId == m_mEvent.event_id)?.eventTopPetitCharaDataList;
        if (characters is { Count: > 0 })
        {
            m_charaData = characters[Random.Shared.Next(characters.Count)];
            SysDownload.Download(SysPath.GetCard20(m_charaData.cardId), Tag);
            foreach (var voice in m_charaData.voiceDataList)
                SysDownload.DownloadAll(Tag, string.Format(PathBank, voice.Type, voice.CueSheet),
                    string.Format(PathStream, voice.Type, voice.CueSheet));
        }
        for (var baseSteps = base.OnDownloadResource(); baseSteps.MoveNext();) yield return null;
    }

    public override IEnumerator OnInit()
    {
        for (var baseSteps = base.OnInit(); baseSteps.MoveNext();) yield return null;
        Scenery.ShowBehindScreen(Stairs, Tag);
        (m_main as EventTopPetitMain)?.ShowCharacter(m_charaData);
    }

    public override void OnRefresh() => m_main?.Show();

    public override void OnUnloadResource()
    {
        foreach (var voice in m_charaData?.voiceDataList ?? [])
            AppCueSheetManager.Instance?.removeCueSheet(voice.CueSheet);
    }
}

/// <summary>
/// The screen of an encore. A guide explains encores once, and the player chooses the levels at which the shows begin.
/// </summary>
public class SubSceneEventTopRevivalNormal(MEventObject row, string page = "Event_Revival_Normal",
    TutorialSubDef.ScreenType guide = TutorialSubDef.ScreenType.RevivalEvent_EventTop)
        : SubSceneEventTopBase(row, page, guide)
{
    protected override void DownloadPicture() =>
        EventTopRevivalImgMainVisual.DownloadTexture(m_mEvent.event_resource_no);

    public override IEnumerator OnDownloadResource()
    {
        TutorialMainManager.Create();
        TutorialMainManager.DownloadResource();
        SysDownload.DownloadAll(Tag, EventTopRevivalCtrlLvSelect.Path,
            EventTopRevivalCtrlLvConfirm.Path, TutorialBirthdayMain.PathItem);
        SysDownload.Download(EventTopRevivalCtrlLvSelect.ShowsOf(m_mEvent.event_id, m_mEvent.program_id ?? 0)
            .Select(show => DigestDataSet.PathOf(show.program_id, show.performance_id)), Tag);
        return base.OnDownloadResource();
    }

    public override IEnumerator OnInit()
    {
        TutorialMainManager.Init();
        return base.OnInit();
    }

    public override void OnUnloadResource() => TutorialMainManager.UnloadResource();
}

/// <summary>The screen for the encore of a season event, which has help pages of its own.</summary>
public sealed class SubSceneEventTopRevivalSeason(MEventObject row)
    : SubSceneEventTopRevivalNormal(row, "Event_Revival_Season",
        TutorialSubDef.ScreenType.RevivalEvent_EventTop_Season);

/// <summary>The screen of a season event, in which the player finds things.</summary>
public sealed class SubSceneEventTopSeason(MEventObject row)
    : SubSceneEventTopBase(row, "Event_Season", TutorialSubDef.ScreenType.EventCamp_Top);

/// <summary>The screen of a vote, with the candidates and what they say at this time.</summary>
public sealed class SubSceneEventTopVote(MEventObject row)
    : SubSceneEventTopBase(row, "Event_Vote", Tutorial.TutorialSubDef.ScreenType.YellEvent_01)
{
    readonly SysSound.CueSheetInfo m_cueScheetInfo =
        SysSound.GetVoteEventTopVoice(SysMaster.GetEventVoteSection(row.event_id));

    protected override void DownloadPicture() =>
        SysDownload.Download(SysMaster.GetEventVoteCharaList(m_mEvent.event_id)
            .Select(static place => SysPath.GetCard20(place.card_id1)), Tag);

    public override IEnumerator OnDownloadResource()
    {
        SysDownload.Download(m_cueScheetInfo, Tag);
        SysDownload.Download(LessonMainDataAsset.AssetPath, Tag);
        SysDownload.Download(EventVoteChrSelectAsset.PathOf(m_mEvent.event_id), Tag);
        EventStaticMenu.Download();
        return base.OnDownloadResource();
    }

    public override IEnumerator OnInit()
    {
        EventStaticMenu.Init(m_mEvent.event_id);
        return base.OnInit();
    }

    public override void OnUnloadResource() =>
        AppCueSheetManager.Instance?.removeCueSheet(m_cueScheetInfo.cueSheetName);
}
