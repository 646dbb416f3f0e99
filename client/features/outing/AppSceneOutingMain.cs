using Quorel.Features.Casting;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Digest;
using Type = Quorel.Features.Outing.OutingDownloadType;

namespace Quorel.Features.Outing;

/// <summary>Shows an outing. The server has decided its result before the scene opens.</summary>
[ScreenOf(AppSceneType.SceneType.OutingMain)]
public sealed class AppSceneOutingMain()
    : ShowScene<AppSceneOutingMain>(TagName, Texts.DigestMain, Texts.Friend, Texts.OutingMain, Texts.Event,
        Texts.D_EventPointName, Texts.D_LinkSkili, Texts.D_Performance, Texts.D_Error)
{
    public static readonly Tag TagName = new("OutingMain");
    public const string StartMaskPath = "DataAsset/OutingMain/StartMask/Startmask.asset",
        TalkAssetPath = "DataAsset/OutingMain/Talk/talk.asset";
    const string MasterAssetPath = "DataAsset/OutingMain/Master/Outing_{0:000}.asset",
        CommonMasterAssetPath = "DataAsset/OutingMain/Master/Outing_000.asset";

    /// <summary>The keys under which the rewards are passed to the scene.</summary>
    const string OutingClear = "outingClear", OutingFirstClear = "outingFirstClear";

    /// <summary>The song of all outings, "We Only Came for the Afternoon".</summary>
    const string Song = "Sound007_001_003", SongPath = "Sound007/" + Song, SongCue = "jukebox3_1";

    readonly List<OutingDownloadTypeListScriptableData> m_common = [], m_own = [];
    OutingMainManager m_manager = null!;

    public ShowResult Result { get; private set; } = null!;
    public OutingMapEventData EventData { get; private set; } = null!;

    /// <summary>The actors' figures at the spot.</summary>
    public List<SceneObject> MainFigures { get; } = [];
    /// <summary>The actors' figures on the way home.</summary>
    public List<SceneObject> ResultFigures { get; } = [];
    public SceneObject SpotStage { get; private set; } = null!;
    public SceneObject ResultStage { get; private set; } = null!;

    static IEnumerable<SysSound.CueSheetInfo> Sheets =>
        [SysSound.GetDigestSe(), SysSound.GeResultSe(), SysSound.GetOutingSe()];

    public static void Open(DigestData.Info info, DigestData.GuestInfo guest, ItemEventInfoRootObject? clear,
        ItemEventInfoRootObject? firstClear) =>
            Open(ScreenType.Acting_Outing_Game, info, guest, (OutingClear, clear), (OutingFirstClear, firstClear));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        base.FromNext(screen, args);
        Result = new(Info, args!.GetValueOrDefault(OutingClear) as ItemEventInfoRootObject,
            args!.GetValueOrDefault(OutingFirstClear) as ItemEventInfoRootObject);
        Info.EventInfo.eventPointGet = Info.EventInfo.eventPointAfter - Info.EventInfo.eventPointBefore;
        EventData = new(SysMaster.GetEventObjectPassEventId(Info.EventInfo.eventId)!);
    }

    public override IEnumerator DownloadResource()
    {
        string master = string.Format(MasterAssetPath, EventData.OutingMapId);
        SysDownload.Several(TagName, CommonMasterAssetPath, master, StartMaskPath, TalkAssetPath,
            $"DataAsset/{SkillLinkDataSet.Path}.asset", $"DataAsset/{SkillEventDataSet.Path}.asset");
        do yield return null;
        while (AppResourceManager.IsDownload);
        var map = Load<OutingDownloadAsset>(master);
        m_own.AddRange(map?.Of(OutingSpotType.Common + Info.Digest.spot_id) ?? []);
        // A map may have a way home of its own.
        m_common.AddRange(map?.Of(OutingSpotType.Common)
            ?? Load<OutingDownloadAsset>(CommonMasterAssetPath)?.Of(OutingSpotType.Common) ?? []);
        SysDownload.Download(m_common.Concat(m_own).SelectMany(static list => list.dataList)
            .Select(static row => row.resourcePath), TagName);
        SysDownload.Download([.. OutingCtrlManager.Paths, LinkSkillCutIn.Path, Friend.FriendDialogConfirm.Path],
            TagName);
        Cutscene.DirectorHelperManager.Download(TagName);
        SysDownload.Several(TagName, SysPath.Dialog.Prefab.TouchScreen, SysPath.Card.Prefab.Icon,
            $"Sound/{SongPath}.bank", $"Sound/{SongPath}.stream");
        foreach (int card in CardIds) SysDownload.Several(TagName, SysPath.GetCardIcon(card), SysPath.GetSdChr(card));
        SysDownload.DialogCardDetail(Guest.cardId, TagName);
        foreach (var sheet in Sheets) SysDownload.Download(sheet, TagName);
        foreach (var found in Result.OnPaper)
            SysDownload.Download(SysPath.GetIcon(found.type, found.option_id), TagName);
        if (Info.EventInfo.item_icon_id is { } icon) SysDownload.Download(SysPath.GetEventItem(icon), TagName);
        SysDownload.CreateGetRewardEventPt(Info.EventInfo.eventReward?.item_event_info, TagName);
        do yield return null;
        while (AppResourceManager.IsDownload);
        // The tables name further files: templates, sounds and voices.
        SysDownload.Download([.. (Table<TimelineMessageInfoAsset>(Type.TimelineMessageInfoFile)?.Filled ?? [])
            .Select(static row => row.filePath),
            .. (Table<TimelineEmoIconAsset>(Type.TimelineEmoIconFile)?.Filled ?? []).Select(static row => row.filePath),
            .. new[] { SoundsOf(result: false), SoundsOf(result: true) }.SelectMany(static table => table?.Filled ?? [])
                .SelectMany(static row => row.Files()).Distinct(), .. VoiceFiles()], TagName);
    }

    /// <summary>The voice files of the actors in this outing.</summary>
    IEnumerable<string> VoiceFiles()
    {
        int[] charas = CharaIds;
        return (Table<TimelineVoiceAsset>(Type.TimelineVoiceFile)?.Filled ?? [])
            .Where(row => row.charaNumber > 0 && row.charaNumber <= charas.Length)
            .SelectMany(row => row.Files()
                .Select(file => string.Format(System.Globalization.CultureInfo.InvariantCulture, file,
                    charas[row.charaNumber - 1]))).Distinct();
    }

    static T? Load<T>(string path) where T : class => AppResourceManager.Load<T>(path, TagName);

    /// <summary>The table of this type: the spot's own, or else the one that all spots share.</summary>
    public T? Table<T>(Type type) where T : class =>
        m_own.Concat(m_common).FirstOrDefault(list => list.type == type)?.dataList is [var row, ..]
            ? Load<T>(row.resourcePath)
            : null;

    /// <summary>
    /// The sounds of the way home or of the spot. The two tables use the same numbers for different sounds.
    /// </summary>
    public TimelineSoundAsset? SoundsOf(bool result) =>
        (result ? m_common : m_own).Find(static list => list.type == Type.TimelineSoundFile)?.dataList is [var row, ..]
            ? Load<TimelineSoundAsset>(row.resourcePath)
            : null;

    public override IEnumerator Init()
    {
        AppIdleTimerDisabled.On();
        StaticMenu.Instance?.BgOff();
        foreach (var sheet in Sheets)
            AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath);
        AppCueSheetManager.Instance?.addCueSheetList(Song, false, SongPath);
        var controls = Object.Add<OutingCtrlManager>();
        controls.CreateMask();
        controls.StartMask.SetStartMask(Load<OutingStartMaskAsset>(StartMaskPath)?.startMaskDataList
            .Find(look => (int)look.season == EventData.SeasonId));
        yield return null;
        foreach (var list in m_common.Concat(m_own))
        {
            foreach (var row in list.dataList) Place(list.type, row);
            yield return null;
        }
        m_manager = Object.Add<OutingMainManager>();
        for (var steps = m_manager.OnInit(this, controls); steps.MoveNext();) yield return null;
        ResultStage.Active = false;
        AppBgmManager.Instance?.Stay();
    }

    /// <summary>Creates a piece of the outing under the panel or stage that its type belongs to.</summary>
    void Place(Type type, OutingDownloadScriptableData row)
    {
        SceneObject? made = type switch
        {
            Type.UIPanel_Main => AppUIManager.CreateInstance(row.resourcePath, App.UI.Main, TagName),
            Type.UIPanel_3D => SpotStage = AppUIManager.CreateInstance(row.resourcePath, App.UI.D3D, TagName),
            Type.UIPanel_Footer => ResultStage = AppUIManager.CreateInstance(row.resourcePath, App.UI.D3D, TagName),
            Type.SpotAll_Result => AppUIManager.CreateInstance(row.resourcePath,
                ResultStage.Named(row.parentPath) ?? ResultStage, TagName),
            Type.Link_Spot or Type.Link_Obj or Type.Link_SdChr =>
                AppUIManager.CreateInstance(row.resourcePath, SpotStage.Child(type.ToString())!, TagName),
            _ => null,
        };
        if (made == null) return;
        if (row.objectName.Length > 0) made.Name = row.objectName;
        if (type == Type.Link_SdChr) Dress(MainFigures, made, CardIds);
        else if (type == Type.SpotAll_Result) Dress(ResultFigures, made, CardIds);
    }

    /// <summary>Gives the figure the look of the next card in the cast.</summary>
    static void Dress(List<SceneObject> figures, SceneObject figure, int[] cards)
    {
        Wear(figure, cards[Math.Min(figures.Count, cards.Length - 1)]);
        figures.Add(figure);
    }

    public static void Wear(SceneObject figure, int card)
    {
        figure.Get<CharactorSdScript>()!.SetTexture(Load<Texture>(SysPath.GetSdChr(card)));
        figure.First<Puppet>()!.Who = SysMaster.GetCardObject(card)?.chara_id ?? 0;
    }

    public override void UpdateStart() => m_manager.OnStart();

    public override void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        Cutscene.TimelineManager.Instance?.Destroy();
        foreach (var sheet in Sheets) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
        AppCueSheetManager.Instance?.removeCueSheet(Song);
        StaticMenu.Instance?.BgOn();
        base.UnloadResource();
    }

    public static void Sound(string cue) =>
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetOutingSe().cueSheetName)?.playSe(cue);

    static AppCueSheet? Music => AppCueSheetManager.Instance?.getCueSheet(Song);

    public static void PlayMusic()
    {
        AppBgmManager.Instance?.PlayStop();
        Music?.setFadeOutTime(AppBgmManager.fadeOutTime);
        Music?.playBgm(SongCue);
    }

    public static void StopMusic() => Music?.stop(SongCue);
    public static void HoldMusic(bool hold)
    {
        if (hold) Music?.pause(SongCue);
        else Music?.resume(SongCue);
    }
}
