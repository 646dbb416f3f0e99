/*
 * Prepares a show from the values handed over at the scene change, plays it, and cleans up after
 * it. The steps build on each other: FromNext makes the result, DownloadResource uses it and loads
 * the show's data, Init builds the view and then the manager that drives it, and UpdateStart sets
 * that manager going. UnloadResource takes back what Init registered, and reads the show's data
 * once more to do so.
 */
using Quorel.Features.Casting;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Digest;

/// <summary>
/// The screen that plays a show and then its results. The server has decided everything before the show begins; the
/// screen tells it as late as possible.
/// </summary>
[ScreenOf(AppSceneType.SceneType.DigestMain)]
public sealed partial class AppSceneDigestMain()
    : ShowScene<AppSceneDigestMain>(TagName, Texts.Friend, Texts.DigestMain, Texts.D_CastTitle, Texts.D_CastText,
        Texts.D_LeadSkill, Texts.D_LinkSkili, Texts.D_MusicDetail, Texts.D_Music, Texts.D_Performance, Texts.D_Error,
        Texts.Event, Texts.D_EventPointName)
{
    public static readonly Tag TagName = new("DigestMain");
    const string SoundTable = "DataAsset/Digest/DigestMasterSe.asset",
        VoiceTable = "DataAsset/Digest/DigestMasterVoice.asset";

    /// <summary>The sounds of a show.</summary>
    internal const string WinCue = "se_Digest01", LoseCue = "se_Digest02", ChestCue = "se_Digest03",
        GaugeRiseCue = "se_Digest07", CrackerCue = "se_Digest10", HornCue = "se_Digest11", GaugeFullCue = "se_Digest12",
        FlapCue = "se_Digest13";

    /// <summary>The sounds of the results: numbers that count up, and a new level.</summary>
    internal const string CountCue = "1", LevelUpCue = "3";

    DigestMain m_view = null!;

    public ShowResult Result { get; private set; } = null!;
    /// <summary>
    /// Set in the middle of DownloadResource, once the show's asset has arrived; nothing may read
    /// it earlier.
    /// </summary>
    public DigestDataSet Data { get; private set; } = null!;

    /// <param name="clearReward">The rewards of a cleared show; null when it wasn't cleared.</param>
    /// <param name="firstClearReward">The additional rewards for clearing the show for the first time, or null.</param>
    public static void Open(DigestData.Info info, DigestData.GuestInfo guest, ItemEventInfoRootObject? clearReward,
        ItemEventInfoRootObject? firstClearReward) =>
            Open(ScreenType.Acting_Digest_Game, info, guest, ("performanceClear", clearReward),
                ("performanceFirstClear", firstClearReward));

    /// <summary>
    /// Takes the rewards from the arguments, where a missing entry and a null one both mean no
    /// reward. Points won are worked out here as the player's total now less the total before the
    /// show: 1200 after 1000 gives 200.
    /// </summary>
    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        base.FromNext(screen, args);
        Result = new(Info, args!.GetValueOrDefault("performanceClear") as ItemEventInfoRootObject,
            args!.GetValueOrDefault("performanceFirstClear") as ItemEventInfoRootObject);
        var eventInfo = Info.EventInfo;
        if (Info.BasicInfo.IsEvent)
        {
            eventInfo.eventPointAfter = SysUser.GetEventPoint(eventInfo.eventId);
            eventInfo.eventPointGet = eventInfo.eventPointAfter - eventInfo.eventPointBefore;
        }
        // Votes are checked apart from event points, so either can be filled without the other.
        if (!Info.BasicInfo.IsEventVote) return;
        Info.Vote.eventVoteAfter = SysUser.GetVoteEventPoint(eventInfo.eventId);
        Info.Vote.eventVoteGet = Info.Vote.eventVoteAfter - Info.Vote.eventVoteBefore;
    }

    /// <summary>
    /// Downloads in two waves, because the show's own data names further files. The first wave
    /// fetches what is known from the cast, the rewards and the event, along with that data; the
    /// second fetches the pictures, scenery and sounds it lists.
    /// </summary>
    public override IEnumerator DownloadResource()
    {
        SysDownload.Download([.. DigestMain.Templates, Friend.FriendDialogConfirm.Path,
            .. DigestMainManager.GetSequencePaths(CardIds)], TagName);
        SysDownload.DownloadAll(TagName, SysPath.SdChr.Prefab.Pebblo, DigestMain.SealPicture, SysPath.SdChr.Prefab.Zigg,
            DigestMain.CrabPicture, SysPath.Dialog.Prefab.TouchScreen, SysPath.Card.Prefab.Icon, SoundTable, VoiceTable,
            $"DataAsset/{SkillLinkDataSet.Path}.asset", $"DataAsset/{SkillEventDataSet.Path}.asset");
        foreach (int card in CardIds)
            SysDownload.DownloadAll(TagName, SysPath.GetCardIcon(card),
                SysPath.GetCard20(card), SysPath.GetSdChr(card));
        SysDownload.DialogCardDetail(Guest.cardId, TagName);
        foreach (var cueSheet in CueSheets) SysDownload.Download(cueSheet, TagName);
        foreach (var reward in Result.RewardsOnPaper)
            SysDownload.Download(SysPath.GetIcon(reward.type, reward.option_id), TagName);
        if (Info.BasicInfo.IsEventVote) SysDownload.Download(DigestMainResultYell.Picture, TagName);
        if (Info.EventInfo.item_icon_id is { } icon) SysDownload.Download(SysPath.GetEventItem(icon), TagName);
        SysDownload.CreateGetRewardEventPt(Info.EventInfo.eventReward?.item_event_info, TagName);

        string path = DigestDataSet.PathOf(Info.BasicInfo.programId, Info.BasicInfo.id);
        // The wait must stay before the loads below: both the show's data and the sound table have
        // to be there before their contents can be queued.
        AppResourceManager.Download(path, TagName);
        while (AppResourceManager.IsDownload) yield return null;
        // A show without an asset of its own gets an empty data set, so the code after this needs
        // no null check.
        Data = AppResourceManager.Load<DigestDataSet>(path, TagName) ?? new();
        // Pictures for which the data gives no path are null here and are dropped by OfType.
        SysDownload.DownloadAll(TagName,
            [.. ((string[])["flyerF", "flyerB", "thing"]).Select(Data.PictureOf).OfType<string>()]);
        Ui.Chrome.Scenery.Download(Data.Scene, TagName);
        // Adds the files of the show's own sounds to those of the shared table; if the table can't
        // be loaded, only the show's own are queued.
        SysDownload.Download([.. Data.digestSoundDataList.SelectMany(static row => row.Files),
            .. (AppResourceManager.Load<ReelSoundAsset>(SoundTable, TagName)?.FilledRows ?? [])
                .SelectMany(static row => row.Files()).Distinct()], TagName);
    }

    /// <summary>The sheets with the actors' voices, and with the sounds of the show and its results.</summary>
    IEnumerable<SysSound.CueSheetInfo> CueSheets =>
        CharaIds.Distinct().Select(static charaId => SysSound.GetInGameVoice(charaId)).Append(SysSound.GetDigestSe())
            .Append(SysSound.GeResultSe());

    /// <summary>
    /// Registers the cue sheets, then completes the view before the manager is prepared with it.
    /// The sound and voice tables go to the manager before Prepare runs.
    /// </summary>
    public override IEnumerator Init()
    {
        foreach (var cueSheet in CueSheets)
            AppCueSheetManager.Instance?.addCueSheetList(cueSheet.cueSheetName,
                androidUseLowLatencyVoicePool: false, cueSheet.cueSheetPath);
        StaticMenu.Instance?.BgOff();
        m_view = AppUIManager.CreateInstance<DigestMain>(DigestMain.Path, App.UI.Main, TagName);
        // Runs the view's steps by hand, one for each pass. The values they yield are not looked
        // at, so a wait object yielded in there would not be waited for; the same holds for
        // Prepare below.
        for (var steps = m_view.Init(this); steps.MoveNext();) yield return null;
        var showManager = Object.GetOrAdd<DigestMainManager>();
        showManager.AddSoundData(SoundTable, new DigestReelCueSound(), TagName);
        showManager.AddVoiceData(CharaIds, VoiceTable, new DigestReelCueVoice(), TagName);
        for (var steps = showManager.Prepare(this, m_view); steps.MoveNext();) yield return null;
        AppBgmManager.Instance?.KeepPlaying();
    }

    /// <summary>
    /// Relies on the manager that Init added to this scene's object.
    /// </summary>
    public override void UpdateStart() => DigestMainManager.Instance!.InitStart();

    /// <summary>
    /// Works out the cue sheets anew from the cast, so the cast must still be the one Init saw, or
    /// sheets would stay registered. The sheets of the show's own sounds are removed too, and BgOn
    /// undoes the BgOff of Init.
    /// </summary>
    public override void UnloadResource()
    {
        Cutscene.ReelManager.Instance?.Destroy();
        foreach (var cueSheet in CueSheets) AppCueSheetManager.Instance?.removeCueSheet(cueSheet.cueSheetName);
        foreach (var row in Data.digestSoundDataList) AppCueSheetManager.Instance?.removeCueSheet(row.mCueSheet);
        StaticMenu.Instance?.BgOn();
        base.UnloadResource();
    }

    /// <summary>
    /// Finds the sheet by its name, and stays silent when it isn't registered.
    /// </summary>
    public static void PlaySound(SysSound.CueSheetInfo cueSheet, string cue) =>
        AppCueSheetManager.Instance?.getCueSheet(cueSheet.cueSheetName)?.playSe(cue);
}
