using Quorel.Features.Departures;
using Quorel.Features.Digest;
using Quorel.Features.Duel;
using Quorel.Features.Outing;

namespace Quorel.Features.Casting;

/// <summary>
/// The screen on which the player casts a show, a duel or an outing: first the guest, then five actors and the boost.
/// </summary>
[ScreenOf(AppSceneType.SceneType.Digest)]
public sealed class AppSceneDigest()
    : AppScene<AppSceneDigest>(TagName, Texts.D_Performance, Texts.DigestUnitSel, Texts.Event, Texts.D_EventPointName,
        Texts.D_Rival, Texts.D_LinkSkili)
{
    const string Folder = "Prefab/UI/DigestUnitSel/";
    public static readonly Tag TagName = new("Digest");
    public const string PagePath = Folder + "DigestUnitSel", UnitPath = Folder + "DigestUnitSel_Unit_Item",
        SupportPath = Folder + "DialogContL_SupportMember", GuestsPath = Folder + "DialogContW_Scroll_GuestSel",
        GuestPath = "Prefab/UI/Dialog/DialogContW_Item_GuestSel";

    readonly AppPreGBg m_appPreGBg = new();
    AppPreGBg Background => m_appPreGBg;
    TutorialSubManager? m_subTutorial, m_subTutorialSPDialog;
    DigestUnitSelMain m_digestUnitSelMain = null!;
    CastChanges m_castChanges = null!;

    public DigestData.Info data { get; private set; } = null!;
    public DigestUnitSelDataManager Guests { get; private set; } = null!;
    public DeckEstimate.Skills Skills { get; private set; } = null!;

    public const string Key_program_id = "program_id", Key_performance_id = "performance_id", Key_etude_id = "etude_id",
        Key_outing_id = "outing_id", Key_spot_id = "spot_id";

    /// <summary>Opens the screen for an outing. The board with all plays opens it for shows and duels.</summary>
    public static void Open(int program_id, int outing_id, int spot_id) =>
        AppSceneManager.Next(ScreenType.Acting_Digest_Top, (Key_program_id, program_id),
            (Key_outing_id, outing_id), (Key_spot_id, spot_id));

    int m_program_id, m_spot_id;

    /// <summary>
    /// The name of the screen argument with the id of the show, duel or outing that is cast. Set even when the show has
    /// closed meanwhile.
    /// </summary>
    public string TargetIdKey { get; private set; } = Key_performance_id;

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        m_program_id = ReadId(Key_program_id);
        m_spot_id = ReadId(Key_spot_id);
        TargetIdKey = Array.Find([Key_etude_id, Key_outing_id], key => ReadId(key) > 0) ?? Key_performance_id;
        data = DigestUnitSelUtil.Collect(m_program_id, ReadId(TargetIdKey), m_spot_id)!;

        int ReadId(string key) => args?.GetValueOrDefault(key) as int? ?? 0;
    }

    public override IEnumerator DownloadResource()
    {
        // Without data the show has closed while the player was on the way to this screen.
        if (data == null) yield break;
        Guests = new(data);
        for (var guestRequest = RequestGuests(); guestRequest.MoveNext();) yield return null;
        m_subTutorial = LoadGuide(data.BasicInfo.IsEventEtude
            ? TutorialSubDef.ScreenType.EventEtude_UnitSel
            : TutorialSubDef.ScreenType.Digest_UnitSel);
        m_subTutorialSPDialog = LoadGuide(TutorialSubDef.ScreenType.Digest_UnitSel02);
        for (var background = Background.DownloadPreBg(data.BasicInfo.programId, TagName); background.MoveNext();)
            yield return null;
        SysDownload.DialogMemberChange(TagName);
        SysDownload.DialogLPSPEXP(TagName);
        SysDownload.Download(((string[])[PagePath, UnitPath, SupportPath, GuestsPath, GuestPath]), TagName);
        SysDownload.userSkillAsset(TagName);
        SysDownload.DownloadAll(TagName, Poster, SysPath.Dialog.Prefab.DialogContL_LinkSkill_Item,
            $"DataAsset/{SkillLinkDataSet.Path}.asset", $"DataAsset/{SkillEventDataSet.Path}.asset");
        AppBgmManager.Instance?.MusicDownload();
        bool isDuel = data.BasicInfo.IsEventEtude;
        string path = isDuel
            ? EtudeDataSet.PathOf(data.BasicInfo.programId)
            : DigestDataSet.PathOf(data.BasicInfo.programId, data.BasicInfo.id);
        var request = AppResourceManager.Download(path, TagName);
        while (request is { IsDone: false }) yield return null;
        if (FindMusic() is not { } music) yield break;
        data.BasicInfo.cueSheetType = music.mType;
        data.BasicInfo.cueSheetName = music.mCueSheet;
        data.BasicInfo.cueName = music.mCueName;
        SysDownload.Download(music.Files, TagName);

        EtudeBgmData? FindMusic()
        {
            if (isDuel) return AppResourceManager.Load<EtudeDataSet>(path, TagName)?.Casting;
            return AppResourceManager.Load<DigestDataSet>(path, TagName)?.digestUnitBgmData is { } song
                ? new(mKey: "", song.mType, song.mCueSheet, mCueName: "", song.mStreaming)
                : null;
        }

        static TutorialSubManager? LoadGuide(TutorialSubDef.ScreenType type)
        {
            var guide = TutorialSubManager.CreateIfUnseen(type, TagName);
            guide?.DownloadResource();
            return guide;
        }
    }

    /// <summary>
    /// The picture of the large figure beside the units: the card on the show's poster, or the rival's leader.
    /// </summary>
    public string Poster =>
        data.BasicInfo.IsEventEtude
            ? SysPath.GetEtudeRival20(data.Etude.rivalLeader)
            : SysPath.GetCard20(data.Digest.cardId);

    IEnumerator RequestGuests()
    {
        bool hasAnswered = false;
        SysRequestPerformance.Support(SysRequest.OnSuccess(Calls.PerformanceSupport, answer =>
        {
            Guests.SetGuestList(answer.friend_list, answer.guest_list);
            hasAnswered = true;
        }));
        while (!hasAnswered) yield return null;
        foreach (var guest in Guests.GuestInfoList)
        {
            SysDownload.DialogCardDetail(guest.cardId, TagName);
            if (guest.titleId > 0) SysDownload.Download(SysPath.GetTitle(guest.titleId), TagName);
            if (guest.titleIdSub is > 0 and { } secondTitle)
                SysDownload.Download(SysPath.GetTitle(secondTitle), TagName);
        }
    }

    /// <summary>
    /// Asks the server for other guests, then runs <paramref name="onReady"/> when their pictures are loaded.
    /// </summary>
    public void ReRequestSupport(Action onReady)
    {
        Run(Renew());

        IEnumerator Renew()
        {
            for (var guestRequest = RequestGuests(); guestRequest.MoveNext();) yield return null;
            while (AppResourceManager.IsDownload) yield return null;
            onReady();
        }
    }

    public override IEnumerator Init()
    {
        if (data == null)
        {
            DigestUnitSelCtrlBtnSet.TellTimeOver(() =>
            {
                if (TargetIdKey == Key_outing_id)
                    AppSceneOutingMap.Open(SysMaster.GetEventObject(m_program_id)?.event_id ?? 0, m_spot_id);
                else AppSceneActing.Open(m_program_id);
            });
            yield break;
        }
        if (data.BasicInfo.IsEventOuting)
            AppSceneOutingMap.AddBackWithSpot(data.EventInfo.eventId, data.Digest.spot_id);
        else AppSceneActing.AddBack(m_program_id);
        StaticMenu.Instance?.AddBack();
        if (data.BasicInfo.IsEventOuting) Background.CreateInstanceOutingPrepBg(data.Digest.spot_id, TagName);
        else Background.CreateInstancePrepBg(AppPreGBg.BgType.Digest, TagName);
        StaticMenu.Instance?.BgOff();
        AppUICollider.BlockTouches();
        PlayMusic(data.BasicInfo);
        Skills = new(LoadSkills<SkillStarDataSet>(SkillStarDataSet.Path),
            LoadSkills<SkillAdlibDataSet>(SkillAdlibDataSet.Path),
            LoadSkills<SkillLinkDataSet>(SkillLinkDataSet.Path),
            LoadSkills<SkillEventDataSet>(SkillEventDataSet.Path));
        // A player without units gets an empty one for each number.
        const int unitCount = (int)Sys.DeckVariety.Performance;
        if (SysUser.User.u_deck_performance is not { Length: > 0 })
            SysUser.User.u_deck_performance = [.. Enumerable.Range(1, unitCount)
                .Select(static number => new UDeckPerformanceObject { deck_no = number })];
        foreach (var unitRow in SysUser.User.u_deck_performance)
            data.DeckInfo[unitRow.deck_no] = new() { deckNo = unitRow.deck_no, deckInfo = unitRow };
        m_castChanges = new(Sys.UnitType.Performance);
        // The unit for the show's attribute is selected. If that unit isn't full, the first full one is selected.
        if (!data.Deck.IsFull && data.DeckInfo.Values.FirstOrDefault(static deck => deck.IsFull) is { } fullDeck)
            data.PlayInfo.SelectedDeckNo = fullDeck.deckNo;
        m_subTutorial?.Init();
        m_subTutorialSPDialog?.Init();
        yield return null;
        m_digestUnitSelMain = AppUIManager.CreateInstance<DigestUnitSelMain>(PagePath, App.UI.Main, TagName);
        m_digestUnitSelMain.OnAwake();
        StaticMenu.Instance?.SetBeginDelegate(() => Leave(StaticMenu.Instance.Finish));
        StaticMenu.Instance?.SetPageTop(() => Leave(static () => AppSceneActing.Open()));

        static T LoadSkills<T>(string path) where T : class, new() => SysMaster.LoadSkills<T>(path, TagName) ?? new();
    }

    /// <summary>
    /// Plays the screen's music. The music of a duel plays even when the player has chosen songs in the jukebox.
    /// </summary>
    static void PlayMusic(DigestData.BasicInfo basicInfo)
    {
        if (basicInfo.cueSheetName == "") return;
        if (basicInfo.cueName == "") AppBgmManager.Instance?.PlayStart(basicInfo.cueSheetName);
        else AppBgmManager.Instance?.PlayStart(basicInfo.cueSheetName, basicInfo.cueName,
            $"{basicInfo.cueSheetType}/{basicInfo.cueSheetName}");
    }

    public override void UpdateStart() =>
        m_digestUnitSelMain?.OnGuestSelect(static () => AppUICollider.UnblockTouches());

    public override void UnloadResource()
    {
        if (data != null) AppBgmManager.Instance?.PlayStop(data.BasicInfo.cueSheetName);
        StaticMenu.Instance?.BgOn();
        base.UnloadResource();
    }

    /// <summary>The numbers of the units whose changes the server doesn't know yet.</summary>
    public List<int> GetChangeUnit() => m_castChanges.ChangedCastNumbers;

    /// <summary>Saves changed units, and then leaves the casting screen.</summary>
    public void Leave(Action openScreen)
    {
        PageCover.CoverPage();
        AppUICollider.BlockTouches();
        m_castChanges.Send(() => m_digestUnitSelMain.OnOut(openScreen));
    }

    /// <summary>Saves changed units, since a game that goes to the background may never come back.</summary>
    protected override void Paused(bool isInBackground)
    {
        if (isInBackground) m_castChanges?.Send(onSent: null);
    }

    public override void KeepUnsentChanges() => m_castChanges?.SendLater();

    /// <param name="onClosed">Runs when the player has closed the help, or at once when the player has seen it
    /// before.</param>
    public void InSubTutorial(Action onClosed)
    {
        if (m_subTutorial == null) onClosed();
        else m_subTutorial.In(onClosed, reportsAsSeen: true);
    }

    public void InSubTutorialSPDialog()
    {
        if (SysRequestTutorial.IsHelpUnseen((int)TutorialSubDef.ScreenType.Digest_UnitSel02))
            m_subTutorialSPDialog?.In(finishDel: null, reportsAsSeen: true);
    }
}
