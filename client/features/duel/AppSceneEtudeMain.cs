/*
 * Runs the duel screen from the server's answer to the last sound sheet removed. FromNext turns
 * the chosen show into the values that the other steps read, such as the score, the theme and the
 * cards. DownloadResource then fetches the tables and the files that they name, Init builds the
 * stage, the reel and the manager from them, and UpdateStart hands control to the manager.
 * UnloadResource undoes what Init switched on and registered. The steps depend on this order,
 * because each uses fields that an earlier one has filled.
 */
using Quorel.Features.Casting;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Duel.Chance;
using static Quorel.Features.Duel.EtudeMainReel;
using Answer = Comm.Core.Api.Etude.Start.Response.Main;

namespace Quorel.Features.Duel;

/// <summary>
/// The screen that plays a duel of two troupes and then its results. The server has decided the duel before.
/// </summary>
[ScreenOf(AppSceneType.SceneType.EtudeMain)]
public sealed class AppSceneEtudeMain()
    : ShowScene<AppSceneEtudeMain>(TagName, Texts.Friend, Texts.DigestMain, Texts.Event, Texts.D_EventPointName,
        Texts.D_RivalText, Texts.D_Rival, Texts.EtudeMain, Texts.D_Emotion, Texts.D_Error)
{
    public static readonly Tag TagName = new("EtudeMain");
    const string ShowFiles = "DataAsset/Performance/ReelFiles/",
        BalloonsPath = ShowFiles + "MessageInfo/MessageInfo_001.asset",
        SignsPath = ShowFiles + "EmoIcon/EmoIcon_001.asset",
        VoicesPath = ShowFiles + "CRI/Voice/Voice_001.asset", SoundsPath = "DataAsset/EtudeBattle/Se.asset";

    /// <summary>
    /// Starts empty, so Music is null until DownloadResource has loaded the event's own set.
    /// </summary>
    EtudeDataSet m_dataSet = new();
    EtudeMainManager m_manager = null!;

    public DuelScore Score { get; private set; } = null!;

    /// <summary>The theme of both troupes' scenes, chosen at random from the themes of the duel's attribute.</summary>
    public MEtudeEmotionObject Emotion { get; private set; } = null!;
    public AdlibSkill Adlib { get; private set; }

    /// <summary>The picture of a thing that falls onto the bridge too early; null in most duels.</summary>
    public string? SurprisePicture { get; } = EtudeMainAll.PickFallingPicture(Random.Shared.Next(100));

    /// <summary>The cards of the player's five actors, the lead first.</summary>
    public int[] Cards { get; private set; } = [];
    /// <summary>
    /// Needs the cards that FromNext sets; before that the array is empty and the index throws.
    /// </summary>
    public int Lead => Cards[0];
    public long AddPointLead => Points.addPointLead[Info.PlayInfo.SelectedBoostNo];
    public long AddPointGuest => Points.addPointGuest[Info.PlayInfo.SelectedBoostNo];

    /// <summary>What is said at the end: the rival's words when the player has lost, otherwise the lead's.</summary>
    public string LastWords { get; private set; } = "";

    public EtudeChanceManager HatGame { get; private set; } = null!;

    public static Answer? StartAnswer => ApiCommManager.Instance?.DataStoreReader.EtudeStart?.body;
    public static string QuorelName => Common.Quorel.Text();
    public string RivalName =>
        FixedStringManager.Instance!.GetString(Texts.D_Rival, Info.Etude.m_rivalNameId ?? 0) ?? "";
    public EtudeBgmData? Music => m_dataSet.Duel;

    /// <summary>
    /// Points are looked up in two steps: the selected deck picks the entry here, then the selected
    /// boost picks the number within it.
    /// </summary>
    DigestData.DeckPointEtude Points => Info.Etude.DeckPoint[Info.PlayInfo.SelectedDeckNo];

    public static AppCueSheet? Se => AppCueSheetManager.Instance?.getCueSheet(SysSound.GetEtudeSe().cueSheetName);

    /// <summary>Opens the screen after the server has started the duel.</summary>
    public static void Open(DigestData.Info info, DigestData.GuestInfo guest) =>
        Open(ScreenType.Acting_Etude_Game, info, guest);

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        base.FromNext(screen, args);
        // A missing answer or list gives no stars, and a longer list is cut to MaxStars. DuelScore
        // counts lit stars only up to the first one out of reach, so the list has to come lowest
        // first.
        Score = new(Info.SatisfyPoint, Info.Etude.need, Info.Etude.max,
            [.. (StartAnswer?.over_act_list ?? []).Take(EtudeMain.MaxStars)]);
        // The two skills are combined as flags: with both adlibs the value is Lead | Guest, with
        // neither it is 0.
        Adlib = (Info.Etude.adlibLead ? AdlibSkill.Lead : 0) | (Info.Etude.adlibGuest ? AdlibSkill.Guest : 0);
        var emotions = (SysMaster.Instance.m_etude_emotion ?? [])
            .Where(row => row.attr_type == (int)Info.BasicInfo.attrType).ToArray();
        // The index is drawn from the matching rows, so the table must hold at least one row for
        // each attribute that a duel can have.
        Emotion = emotions[Random.Shared.Next(emotions.Length)];
        HatGame = new(Info.EventInfo.eventId);
        Cards = [.. Info.Deck.CardIds];
    }

    /// <summary>The names of the rivals' pictures, the leader first.</summary>
    string[] Rivals => [Info.Etude.rivalLeader, .. Info.Etude.rivalMob];
    /// <summary>
    /// The guest follows the five actors and so has index 5; the rivals come after that in Pictures
    /// and Characters, their leader at 6. GuestIndex and RivalLeadIndex rely on this order.
    /// </summary>
    public int[] OurCards => [.. Cards, Guest.cardId];

    /// <summary>The pictures of the player's troupe, then those of the rivals.</summary>
    string[] Pictures => [.. OurCards.Select(SysPath.GetSdChr), .. Rivals.Select(SysPath.GetEtudeRivalSD)];

    /// <summary>The characters of the player's troupe, then those of the rivals.</summary>
    int[] Characters => [.. OurCards.Select(static card => SysMaster.GetCardObject(card)?.chara_id ?? 0),
        .. Rivals.Select(CharacterOfRival)];

    /// <summary>The names of the rivals' pictures begin with the number of the character.</summary>
    static int CharacterOfRival(string pictureName) => int.Parse(pictureName.Split('_')[0]);

    /// <summary>The indexes of the leaders and of the player's guest in <see cref="Characters"/>.</summary>
    const int LeadIndex = 0, GuestIndex = 5, RivalLeadIndex = 6;

    /// <summary>
    /// The characters in the order in which the table of voices numbers them: lead, rival, guest, and three more of the
    /// player's troupe.
    /// </summary>
    int[] Speakers
    {
        get
        {
            int[] characters = Characters;
            // The end of the range is exclusive, so this takes the actors at 1, 2 and 3; the one
            // at 4 has no number in the table of voices.
            int[] threeMoreActors = characters[1..4];
            return [characters[LeadIndex], characters[RivalLeadIndex], characters[GuestIndex], .. threeMoreActors];
        }
    }

    /// <summary>
    /// Works in two rounds. The tables must have arrived before they can be read for the names of
    /// further pictures, sounds and music, so only the first round is waited for here.
    /// </summary>
    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, EtudeDataSet.PathOf(Info.BasicInfo.programId), EtudeWinMessageDataSet.Path,
            DuelWords.Path, BalloonsPath, SignsPath, VoicesPath, SoundsPath, $"DataAsset/{SkillLinkDataSet.Path}.asset",
            $"DataAsset/{SkillEventDataSet.Path}.asset");
        while (AppResourceManager.IsDownload) yield return null;
        // When the event has no set, an empty one stands in, and the duel goes on without its own
        // music and place.
        m_dataSet = Load<EtudeDataSet>(EtudeDataSet.PathOf(Info.BasicInfo.programId)) ?? new();
        SysDownload.Download([.. (Load<ReelMessageInfoAsset>(BalloonsPath)?.FilledRows ?? [])
            .Select(static row => row.filePath),
            .. (Load<ReelEmoIconAsset>(SignsPath)?.FilledRows ?? []).Select(static row => row.filePath)], TagName);
        // The path of a voice sheet has a gap for the character, and charaNumber counts from 1. A
        // row with charaNumber 2 therefore reads Speakers[1], the rivals' leader, and puts that
        // character's number into the path.
        SysDownload.Download([.. GetCueFiles(Load<ReelSoundAsset>(SoundsPath)?.FilledRows, static row => row.cueSheet),
            .. GetCueFiles(Load<ReelVoiceAsset>(VoicesPath)?.FilledRows,
                row => string.Format(row.cueSheet, Speakers[row.charaNumber - 1]))], TagName);
        SysDownload.Download(Music?.Files ?? [], TagName);
        if (m_dataSet.Place is { } place) Scenery.Download(place, TagName);
        SysDownload.Download(SysSound.GetEtudeSe(), TagName);
        SysDownload.Download(SysSound.GetEtudeBGm(), TagName);
        SysDownload.Download(Pictures, TagName);
        SysDownload.DialogCardDetail(OurCards, TagName);
        int propNumber = EtudeMainAll.PropNumberOf(Info.BasicInfo.id);
        SysDownload.DownloadAll(TagName, SysPath.Card.Prefab.Icon, SysPath.GetCardIcon(Guest.cardId),
            SysPath.GetCard20(Lead), SysPath.GetCard20(Guest.cardId), SysPath.GetEtudeRival20(Info.Etude.rivalLeader),
            EtudeMainAll.PictureOf(propNumber), EtudeMainAll.UpsideDownPictureOf(propNumber));
        // The picture is drawn once, when the screen object is created, so later readers get the
        // same one that is downloaded here.
        if (SurprisePicture != null) AppResourceManager.Download(SurprisePicture, TagName);
        SysDownload.Download([EtudeMain.Path, Friend.FriendDialogConfirm.Path, LinkSkillCutIn.Path,
            EtudeMainResult.Path, EtudeMainAll.Path, .. EtudeMain.BonusPaths, .. EtudeBanners.Paths,
            .. EtudeMainReel.Paths(this),
            .. Enumerable.Range(1, 3).Select(static kind => $"Prefab/3D/ShowMain/SdChr/SdChr{kind:00}")], TagName);
        HatGame.Download();
        SysDownload.Download(StartAnswer?.etude_first_clear?.item_event_info, TagName);
        SysDownload.CreateGetRewardEventPt(StartAnswer?.event_point_achievement?.item_event_info, TagName);

        static IEnumerable<string> GetCueFiles<T>(IEnumerable<T>? rows, Func<T, string> getSheetPath)
            where T : ReelSoundScriptableData
        {
            // Several cues can share one sheet, so repeated paths are dropped.
            return (rows ?? []).SelectMany(row => GetSheetFiles(getSheetPath(row), row.streaming)).Distinct();
        }

        static string[] GetSheetFiles(string sheetPath, bool hasStream) =>
            hasStream ? [$"Sound/{sheetPath}.bank", $"Sound/{sheetPath}.stream"] : [$"Sound/{sheetPath}.bank"];
    }

    static T? Load<T>(string path) where T : class => AppResourceManager.Load<T>(path, TagName);

    public override IEnumerator Init()
    {
        AppIdleTimerDisabled.On();
        // The sheets added here and the music below are removed by name in UnloadResource; a sheet
        // added here must be listed there too.
        foreach (var cueSheet in (SysSound.CueSheetInfo[])[SysSound.GetEtudeSe(), SysSound.GetEtudeBGm()])
            AppCueSheetManager.Instance?.addCueSheetList(cueSheet.cueSheetName,
                androidUseLowLatencyVoicePool: false, cueSheet.cueSheetPath);
        if (Music is { } music) AppCueSheetManager.Instance?.addCueSheetList(music.mCueSheet,
            androidUseLowLatencyVoicePool: false, music.Path);
        // Only a defeat gives the rival the last word; a win and a great win both take the lead's
        // message. A missing row or text ends in an empty string.
        LastWords = Score.Result == ResultType.Lose
            ? FixedStringManager.Instance!.GetString(Texts.D_RivalText,
                SysMaster.GetMProgramEtudeObject(Info.BasicInfo.programId, Info.BasicInfo.id)?.defeat_serif_id ?? 0)
                ?? ""
            : Load<EtudeWinMessageDataSet>(EtudeWinMessageDataSet.Path)?.MessageOf(Characters[0]) ?? "";

        var stage = AppUIManager.CreateInstance<EtudeMainAll>(EtudeMainAll.Path, App.UI.D3D, TagName);
        if (m_dataSet.Place is { } place) stage.SetTexture(place);
        int propNumber = EtudeMainAll.PropNumberOf(Info.BasicInfo.id);
        // The steps are driven by hand: each MoveNext costs one frame, and whatever the iterator
        // yields is ignored, so a wait yielded inside it would last only a frame.
        for (var steps = stage.OnInit(Pictures, Characters, propNumber); steps.MoveNext();) yield return null;

        var reel = Object.Add<EtudeMainReel>();
        reel.SetSdChrObject([stage.SdChrMy01, stage.SdChrEnm02, stage.SdChrMy03]);
        reel.GetOrAddStageView().ZoomedObject = stage.ZoomObject;
        reel.AddMessageInfoData(Load<ReelMessageInfoAsset>(BalloonsPath));
        // Takes the same prop number as the stage, so that the words about the thrown thing fit
        // what is seen.
        var words = DuelWords.Of(Load<ReelMessageDataAsset>(DuelWords.Path),
            Characters[LeadIndex], Characters[RivalLeadIndex], propNumber);
        reel.AddMessageData(words);
        reel.AddEmoIconData(Load<ReelEmoIconAsset>(SignsPath));
        var soundLoading = reel.AddSoundData(SoundsPath, new EtudeReelCueSound(), rowsPerFrame: 3, TagName);
        while (soundLoading.MoveNext()) yield return null;
        // Speakers must have the same order here as in DownloadResource, or a row would ask for a
        // sheet of another character than the one fetched.
        var voiceLoading = reel.AddVoiceData(Speakers, VoicesPath, new EtudeReelCueVoice(), rowsPerFrame: 20, TagName);
        while (voiceLoading.MoveNext()) yield return null;

        // Comes last, as the manager is given the finished stage and the reel with its tables
        // filled.
        m_manager = Object.Add<EtudeMainManager>();
        for (var steps = m_manager.OnInit(this, stage, reel); steps.MoveNext();) yield return null;
    }

    /// <summary>
    /// Needs the manager that Init creates at its end.
    /// </summary>
    public override void UpdateStart() => m_manager.OnStart();

    public override void UnloadResource()
    {
        AppIdleTimerDisabled.Off();
        // The reel goes before the cue sheets that its sounds and voices were set up with.
        Cutscene.ReelManager.Instance?.Destroy();
        string[] cueSheets =
            [SysSound.GetEtudeSe().cueSheetName, SysSound.GetEtudeBGm().cueSheetName, Music?.mCueSheet ?? ""];
        foreach (string cueSheet in cueSheets) AppCueSheetManager.Instance?.removeCueSheet(cueSheet);
        base.UnloadResource();
    }
}
