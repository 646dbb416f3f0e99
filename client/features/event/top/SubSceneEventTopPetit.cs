/*
 * Adds a randomly chosen character and a stairs scenery to the shared event page. The download
 * step picks the character and fetches its card picture and voice files, OnInit hands it to the
 * page, and unloading removes its cue sheets. The pick is kept in m_charaData, so that these steps
 * deal with the same character.
 */
using System.Collections;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Lesson;

namespace Quorel.Features.Event.Top;

/// <summary>A small event also brings somebody who is met on the stairs, another one at each visit.</summary>
public sealed class SubSceneEventTopPetit(MEventObject row) : SubSceneEventTopBase(row, "Event_Petit", Tutorial.TutorialSubDef.ScreenType.StoryCampaign)
{
    const string PathPetitCharaAsset = "DataAsset/EventTop/PetitEventChara.asset", PathBank = "Sound/{0}/{1}.bank", PathStream = "Sound/{0}/{1}.stream",
        Stairs = "market-steps";

    /// <summary>
    /// Stays null when the asset has no entry for this event or an empty list; the page then gets
    /// null, and no cue sheets are removed.
    /// </summary>
    EventTopPetitCharaData? m_charaData;

    protected override void DownloadPicture() => EventTopPetitBanner.DownloadBlankBanner();

    public override IEnumerator OnDownloadResource()
    {
        SysDownload.CreateDialogResult_Petit(Tag);
        // The frame shows this until the stairs are there.
        SysDownload.Download(CommonBgManager.PetitOf(m_mEvent.event_resource_no), StaticMenu.TagName);
        Scenery.Download(Stairs, Tag);
        SysDownload.Download(LessonMainDataAsset.AssetPath, Tag);
        // The list has to be there before the pick, because the pick decides which card and voice
        // files to request.
        var asset = AppResourceManager.Download(PathPetitCharaAsset, Tag);
        while (asset is { IsDone: false }) yield return null;
        var met = AppResourceManager.Load<EventTopPetitAsset>(PathPetitCharaAsset, Tag)?.charaDataLsit.Find(sheet =>
            sheet.eventId == m_mEvent.event_id)?.eventTopPetitCharaDataList;
        if (met is { Count: > 0 })
        {
            m_charaData = met[Random.Shared.Next(met.Count)];
            SysDownload.Download(SysPath.GetCard20(m_charaData.cardId), Tag);
            foreach (var voice in m_charaData.voiceDataList)
                SysDownload.Download(Tag, string.Format(PathBank, voice.Type, voice.CueSheet), string.Format(PathStream, voice.Type, voice.CueSheet));
        }
        for (var common = base.OnDownloadResource(); common.MoveNext();) yield return null;
    }

    public override IEnumerator OnInit()
    {
        // The base steps create m_main, so they run to their end first. If the event request
        // failed, m_main is still null and Meet is skipped.
        for (var common = base.OnInit(); common.MoveNext();) yield return null;
        Scenery.Put(Stairs, Tag);
        (m_main as EventTopPetitMain)?.Meet(m_charaData);
    }

    public override void OnRefresh() => m_main?.Show();

    public override void OnUnloadResource()
    {
        foreach (var voice in m_charaData?.voiceDataList ?? []) AppCueSheetManager.Instance?.removeCueSheet(voice.CueSheet);
    }
}
