/*
 * Takes an outing from its decided result to a running scene. Open hands over the digest and
 * rewards, FromNext turns them into Result and EventData, DownloadResource fetches the files, and
 * Init builds the stages and figures before OutingMainManager takes over in UpdateStart. Each step
 * needs what the one before it left behind. The two piece lists link them: DownloadResource fills
 * them, and Init and the table loaders read them. UnloadResource takes back the sounds and global
 * settings that Init changed.
 */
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
    /// <summary>
    /// The map's number is padded to three digits, so map 7 reads Outing_007.asset. Number 000 is
    /// the common asset, which stands in when a map has no common pieces of its own.
    /// </summary>
    const string MasterAssetPath = "DataAsset/OutingMain/Master/Outing_{0:000}.asset",
        CommonMasterAssetPath = "DataAsset/OutingMain/Master/Outing_000.asset";

    /// <summary>The keys under which the rewards are passed to the scene.</summary>
    const string OutingClear = "outingClear", OutingFirstClear = "outingFirstClear";

    /// <summary>The song of all outings, "We Only Came for the Afternoon".</summary>
    const string Song = "Sound007_001_003", SongPath = "Sound007/" + Song, SongCue = "jukebox3_1";

    /// <summary>The sounds of outings and their map.</summary>
    internal const string GullCue = "se_Outing02", GaugeRiseCue = "se_Outing03", CountEndCue = "se_Outing04";

    /// <summary>
    /// Both stay empty until DownloadResource has loaded the master assets, so LoadTable and
    /// LoadSounds return null before that.
    /// </summary>
    readonly List<OutingDownloadTypeListScriptableData> m_commonPieces = [], m_spotPieces = [];
    OutingMainManager m_manager = null!;

    public ShowResult Result { get; private set; } = null!;
    public OutingMapEventData EventData { get; private set; } = null!;

    /// <summary>The actors' figures at the spot.</summary>
    public List<SceneObject> SpotFigures { get; } = [];

    /// <summary>The actors' figures on the way home.</summary>
    public List<SceneObject> WayHomeFigures { get; } = [];
    /// <summary>
    /// Both stages are set by CreatePiece when their panel's row comes up, and are null until then.
    /// </summary>
    public SceneObject SpotStage { get; private set; } = null!;
    public SceneObject WayHomeStage { get; private set; } = null!;

    /// <summary>
    /// Download, loading and removal all go through this list, so a sheet added here is handled in
    /// all three.
    /// </summary>
    static IEnumerable<SysSound.CueSheetInfo> CueSheets =>
        [SysSound.GetDigestSe(), SysSound.GeResultSe(), SysSound.GetOutingSe()];

    /// <summary>
    /// Either reward may be null. FromNext reads them back under the same two keys.
    /// </summary>
    public static void Open(DigestData.Info info, DigestData.GuestInfo guest,
        ItemEventInfoRootObject? clear, ItemEventInfoRootObject? firstClear) =>
            Open(ScreenType.Acting_Outing_Game, info, guest, (OutingClear, clear), (OutingFirstClear, firstClear));

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        // Must come first: the lines below read Info, which this class never sets itself.
        base.FromNext(screen, args);
        Result = new(Info, args!.GetValueOrDefault(OutingClear) as ItemEventInfoRootObject,
            args!.GetValueOrDefault(OutingFirstClear) as ItemEventInfoRootObject);
        // Worked out from the two totals, replacing whatever the field held: 1,200 points before
        // and 1,500 after give 300.
        Info.EventInfo.eventPointGet = Info.EventInfo.eventPointAfter - Info.EventInfo.eventPointBefore;
        EventData = new(SysMaster.GetEventObjectPassEventId(Info.EventInfo.eventId)!);
    }

    /// <summary>
    /// Works in waves, because each wave names the files of the next: the master assets list the
    /// pieces, some pieces are tables, and the tables name templates, sounds and voices. A wave
    /// must have arrived before its files can be loaded. The last one is only queued here, without
    /// a wait.
    /// </summary>
    public override IEnumerator DownloadResource()
    {
        string masterPath = string.Format(MasterAssetPath, EventData.OutingMapId);
        SysDownload.DownloadAll(TagName, CommonMasterAssetPath, masterPath, StartMaskPath, TalkAssetPath,
            $"DataAsset/{SkillLinkDataSet.Path}.asset", $"DataAsset/{SkillEventDataSet.Path}.asset");
        // Lets at least one frame pass before it first asks whether downloads are still running.
        do yield return null;
        while (AppResourceManager.IsDownload);
        var mapAsset = Load<OutingDownloadAsset>(masterPath);
        // Spot 2 becomes the type two places after Common, so the order of the enum's members
        // matters here.
        var spotType = OutingSpotType.Common + Info.Digest.spot_id; // the types of the spots follow Common
        m_spotPieces.AddRange(mapAsset?.FindPieces(spotType) ?? []);
        // A map may have pieces of its own for the way home. All other maps share the common ones.
        m_commonPieces.AddRange(mapAsset?.FindPieces(OutingSpotType.Common)
            ?? Load<OutingDownloadAsset>(CommonMasterAssetPath)?.FindPieces(OutingSpotType.Common) ?? []);
        SysDownload.Download(m_commonPieces.Concat(m_spotPieces).SelectMany(static list => list.dataList)
            .Select(static row => row.resourcePath), TagName);
        SysDownload.Download(
            [.. OutingCtrlManager.Paths, LinkSkillCutIn.Path, Friend.FriendDialogConfirm.Path], TagName);
        Cutscene.DirectorHelperManager.Download(TagName);
        SysDownload.DownloadAll(TagName, SysPath.Dialog.Prefab.TouchScreen, SysPath.Card.Prefab.Icon,
            $"Sound/{SongPath}.bank", $"Sound/{SongPath}.stream");
        foreach (int card in CardIds)
            SysDownload.DownloadAll(TagName, SysPath.GetCardIcon(card), SysPath.GetSdChr(card));
        SysDownload.DialogCardDetail(Guest.cardId, TagName);
        foreach (var sheet in CueSheets) SysDownload.Download(sheet, TagName);
        foreach (var reward in Result.RewardsOnPaper)
            SysDownload.Download(SysPath.GetIcon(reward.type, reward.option_id), TagName);
        if (Info.EventInfo.item_icon_id is { } icon) SysDownload.Download(SysPath.GetEventItem(icon), TagName);
        // The dialog with the next reward for event points.
        SysDownload.CreateGetRewardEventPt(Info.EventInfo.eventReward?.item_event_info, TagName);
        // The tables read below are among the pieces just queued, so they can't be loaded before
        // this wait is over.
        do yield return null;
        while (AppResourceManager.IsDownload);
        // The tables name further files: templates, sounds and voices.
        SysDownload.Download([.. (LoadTable<TimelineMessageInfoAsset>(Type.TimelineMessageInfoFile)?.FilledRows ?? [])
            .Select(static row => row.filePath),
            .. (LoadTable<TimelineEmoIconAsset>(Type.TimelineEmoIconFile)?.FilledRows ?? [])
            .Select(static row => row.filePath),
            .. new[] { LoadSounds(isWayHome: false), LoadSounds(isWayHome: true) }
                .SelectMany(static table => table?.FilledRows ?? []).SelectMany(static row => row.Files()).Distinct(),
            .. VoiceFiles()], TagName);
    }

    /// <summary>The voice files of the actors in this outing.</summary>
    IEnumerable<string> VoiceFiles()
    {
        // The table counts actors from 1. In a cast of five, charaNumber 2 takes charaIds[1],
        // while rows with 0 or 6 are left out. The character's id is then put into the file name.
        int[] charaIds = CharaIds;
        return (LoadTable<TimelineVoiceAsset>(Type.TimelineVoiceFile)?.FilledRows ?? [])
            .Where(row => row.charaNumber > 0 && row.charaNumber <= charaIds.Length)
            .SelectMany(row => row.Files()
                .Select(file => string.Format(System.Globalization.CultureInfo.InvariantCulture,
                    file, charaIds[row.charaNumber - 1]))).Distinct();
    }

    static T? Load<T>(string path) where T : class => AppResourceManager.Load<T>(path, TagName);

    /// <summary>Returns the table of a type: the spot's own, or else the one that all spots share.</summary>
    public T? LoadTable<T>(Type type) where T : class =>
        m_spotPieces.Concat(m_commonPieces).FirstOrDefault(list => list.type == type)?.dataList is [var row, ..]
            ? Load<T>(row.resourcePath)
            : null;

    /// <summary>
    /// The sounds of the way home or of the spot. The two tables use the same numbers for different sounds.
    /// </summary>
    public TimelineSoundAsset? LoadSounds(bool isWayHome)
    {
        // Unlike LoadTable, this doesn't fall back on the other list. A missing table gives null,
        // not sounds that belong to other numbers.
        var pieces = isWayHome ? m_commonPieces : m_spotPieces;
        var soundTables = pieces.Find(static list => list.type == Type.TimelineSoundFile)?.dataList;
        return soundTables is [var table, ..] ? Load<TimelineSoundAsset>(table.resourcePath) : null;
    }

    public override IEnumerator Init()
    {
        AppIdleTimerDisabled.On();
        StaticMenu.Instance?.BgOff();
        foreach (var sheet in CueSheets)
            AppCueSheetManager.LoadSheet(sheet);
        AppCueSheetManager.Instance?.addCueSheetList(Song, androidUseLowLatencyVoicePool: false, SongPath);
        // The mask is made and given the look of the event's season before the first yield, so it
        // is there during all the frames in which the pieces are created.
        var controls = Object.Add<OutingCtrlManager>();
        controls.CreateMask();
        controls.StartMask.SetStartMask(Load<OutingStartMaskAsset>(StartMaskPath)?.startMaskDataList
            .Find(look => (int)look.season == EventData.SeasonId));
        yield return null;
        // The order counts: a piece can only be hung on a stage that exists already. The row of
        // UIPanel_3D must come before the Link rows, and that of UIPanel_Footer before
        // SpotAll_Result. The common pieces come first, then those of the spot, with a frame
        // between lists to spread the work.
        foreach (var pieceList in m_commonPieces.Concat(m_spotPieces))
        {
            foreach (var row in pieceList.dataList) CreatePiece(pieceList.type, row);
            yield return null;
        }
        m_manager = Object.Add<OutingMainManager>();
        // Runs the manager's steps by hand, one per frame. Whatever a step yields is dropped, so
        // OnInit can't wait by yielding another enumerator.
        for (var steps = m_manager.OnInit(this, controls); steps.MoveNext();) yield return null;
        // Hidden only now, after the manager's setup, which therefore still finds this stage
        // active.
        WayHomeStage.Active = false;
        AppBgmManager.Instance?.KeepPlaying();
    }

    /// <summary>Creates a piece of the outing under the panel or stage that its type belongs to.</summary>
    void CreatePiece(Type pieceType, OutingDownloadScriptableData row)
    {
        // The Link types hang under the child of the spot's stage that bears the enum member's
        // name, such as "Link_Obj", so renaming a member breaks the lookup. A SpotAll_Result piece
        // falls back on the stage itself if its parentPath isn't found. Types not named here, such
        // as the tables, create nothing.
        SceneObject? piece = pieceType switch
        {
            Type.UIPanel_Main => AppUIManager.CreateInstance(row.resourcePath, App.UI.Main, TagName),
            Type.UIPanel_3D => SpotStage = AppUIManager.CreateInstance(row.resourcePath, App.UI.D3D, TagName),
            Type.UIPanel_Footer => WayHomeStage = AppUIManager.CreateInstance(row.resourcePath, App.UI.D3D, TagName),
            Type.SpotAll_Result => AppUIManager.CreateInstance(row.resourcePath,
                WayHomeStage.FindByPath(row.parentPath) ?? WayHomeStage, TagName),
            Type.Link_Spot or Type.Link_Obj or Type.Link_SdChr =>
                AppUIManager.CreateInstance(row.resourcePath, SpotStage.FindChild(pieceType.ToString())!, TagName),
            _ => null,
        };
        if (piece == null) return;
        // An empty objectName leaves the instance its own name.
        if (row.objectName.Length > 0) piece.Name = row.objectName;
        // The two lists are counted separately, so the cast starts again from its first card on
        // the way home.
        if (pieceType == Type.Link_SdChr) AddFigure(SpotFigures, piece, CardIds);
        else if (pieceType == Type.SpotAll_Result) AddFigure(WayHomeFigures, piece, CardIds);
    }

    /// <summary>Gives the figure the look of the next card in the cast.</summary>
    static void AddFigure(List<SceneObject> figures, SceneObject figure, int[] cards)
    {
        // The number of figures so far is the index of the next card. With five cards the figures
        // take 0 to 4, and a sixth repeats card 4. The cast must have at least one card.
        int nextCardIndex = Math.Min(figures.Count, cards.Length - 1);
        SetFigureCard(figure, cards[nextCardIndex]);
        figures.Add(figure);
    }

    /// <summary>
    /// Sets the picture and the puppet's character together, so that both belong to the same card.
    /// A card without a master row gives character 0.
    /// </summary>
    public static void SetFigureCard(SceneObject figure, int card)
    {
        figure.Get<CharactorSdScript>()!.SetTexture(Load<Texture>(SysPath.GetSdChr(card)));
        figure.FindFirst<Puppet>()!.CharacterId = SysMaster.GetCardObject(card)?.chara_id ?? 0;
    }

    public override void UpdateStart() => m_manager.OnStart();

    /// <summary>
    /// Undoes what Init switched: the idle timer, the menu's background, the loaded cue sheets and
    /// the song. A step added to Init that changes something outside the scene needs its
    /// counterpart here.
    /// </summary>
    public override void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        Cutscene.TimelineManager.Instance?.Destroy();
        foreach (var sheet in CueSheets) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
        AppCueSheetManager.Instance?.removeCueSheet(Song);
        StaticMenu.Instance?.BgOn();
        base.UnloadResource();
    }

    /// <summary>
    /// Plays only cues from the outing sheet, and does nothing while that sheet isn't loaded.
    /// </summary>
    public static void PlaySound(string cue) =>
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetOutingSe().cueSheetName)?.playSe(cue);

    /// <summary>
    /// Looked up anew at each use. It is null before Init has added the song's sheet and after
    /// UnloadResource has removed it, and the methods below then leave the song alone.
    /// </summary>
    static AppCueSheet? Music => AppCueSheetManager.Instance?.getCueSheet(Song);

    public static void PlayMusic()
    {
        // The usual music stops first so that it doesn't play over the song. The song takes over
        // its fade-out time, set before playback starts.
        AppBgmManager.Instance?.PlayStop();
        Music?.setFadeOutTime(AppBgmManager.fadeOutTime);
        Music?.playBgm(SongCue);
    }

    public static void StopMusic() => Music?.stop(SongCue);
    public static void PauseMusic(bool isPaused)
    {
        if (isPaused) Music?.pause(SongCue);
        else Music?.resume(SongCue);
    }
}
