/*
 * Shows the page of one candidate in a vote. The event and character ids come from FromNext, or
 * packed into one number from FromBack; DownloadResource turns them into an EventData, and Init
 * opens the page with it. EventData joins the event and candidate rows with the player's points
 * and the stored server answers, from which it works out status, ranking, texts, paths and sounds.
 * Its status decides which answer is read and which pose is named, so a vote cast on the page has
 * to go through ChangeEventStatus.
 */
using System.Collections;
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Features.Event.Top;
using Quorel.Features.Lesson;
using Quorel.Features.Mission;
using static Quorel.Text.FixedStringAppCategory;

namespace Quorel.Features.Event.Vote;

/// <summary>One candidate of a vote: how it stands, and where to cheer.</summary>
[ScreenOf(AppSceneType.SceneType.EventVoteChrMain)]
public sealed class AppSceneEventVoteChrMain() : AppScene<AppSceneEventVoteChrMain>(TagName, ID.D_Title, ID.D_Program, ID.D_Error, ID.Event)
{
    public const string TagName = "EventVoteChrMain", CharaIdKey = "chara_id";

    /// <summary>How many candidates' pages fit into the number that Back brings along.</summary>
    const int Most = 1000;

    EventVoteChrMain? m_eventVoteChrMain;
    int m_eventId, m_charaId;

    /// <summary>Null for somebody who isn't a candidate.</summary>
    public EventData? Data { get; private set; }

    public static void SceneNext(int event_id, int chara_id) =>
        AppSceneManager.Next(ScreenType.Mypage_EventVoteChrMain, (AppSceneEventTop.EventIdKey, event_id), (CharaIdKey, chara_id));

    /// <summary>
    /// An argument that is missing or isn't an int becomes 0.
    /// </summary>
    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        (m_eventId, m_charaId) = (args?.GetValueOrDefault(AppSceneEventTop.EventIdKey) as int? ?? 0, args?.GetValueOrDefault(CharaIdKey) as int? ?? 0);

    /// <summary>
    /// Undoes the packing done in Init: event 12 and character 34 travel as 12034 and are divided
    /// back into 12 and 34. This needs character ids from 0 to 999.
    /// </summary>
    public override void FromBack(int enumId) => (m_eventId, m_charaId) = Math.DivRem(enumId, Most);

    public override IEnumerator DownloadResource()
    {
        // The event must exist, be a vote and have this character as a candidate. Otherwise Data
        // stays null, nothing is downloaded, and Init opens an error dialog instead of the page.
        if (SysMaster.GetEventObjectPassEventId(m_eventId) is { event_type: (int)Sys.EventType.Vote } row
            && SysMaster.GetEventVoteChara(m_eventId, m_charaId) is { } place) Data = new(row, place);
        if (Data == null) yield break;
        SysDownload.Download(TagName, EventVoteChrMain.Path, EventVoteInputPt.Path, EventVoteCutin.Path, EventVoteYellPtResult.Path,
            UIDialogEventPtRewardMain.Path, SysPath.SdChr.Prefab.SdChr,
            "Prefab/UI/Dialog/TouchScreen", LessonMainDataAsset.AssetPath, Data.PathSdTexture, Data.PathChrTexture, Data.PathPosterTexture,
                SysPath.GetIcon((int)Sys.ItemType.Title, Data.Candidate.title_id));
        SysDownload.CreateInput(TagName);
        if (Data.IsEventVoteFavorite) SysDownload.Download(TagName, Data.PathMsgBgTexture, Data.PathMsgChrTexture);
        yield return null;
    }

    public override IEnumerator Init()
    {
        // Nobody stands here without having come through the candidates, but a link may be old.
        if (Data == null)
        {
            DialogNetworkError.OpenTop(enStatusCode.Closed);
            yield break;
        }
        // An answer already in the store is used again. Without one the page waits, because
        // YellRanking and RankingDate read it in every status but VoteAfter.
        if (ApiCommManager.Instance!.DataStoreReader.MypageEventcheer == null)
        {
            bool ready = false;
            SysRequestEventCheer.EventCheer(m_eventId, SysRequest.Then(() => ready = true));
            while (!ready) yield return null;
        }
        m_eventVoteChrMain = ScreenPage.Open<EventVoteChrMain>(EventVoteChrMain.Path, "", TagName, ScreenType.Mypage_Top);
        StaticMenu.Instance?.AddBack(m_eventId * Most + m_charaId);
        m_eventVoteChrMain.SetUp(Data);
    }

    /// <summary>
    /// Does nothing when Init has ended without a page.
    /// </summary>
    public override void UpdateStart() => m_eventVoteChrMain?.In();

    public override void UnloadResource()
    {
        base.UnloadResource();
        Data?.RemoveCueSheet();
    }
}

/// <summary>One candidate, and what the player has done for it.</summary>
public sealed class EventData
{
    /// <summary>
    /// The order matters: Pose adds 1 to the value to name act and face, so VoteBefore gives 01 and
    /// VoteEndNoVote gives 04.
    /// </summary>
    public enum EnumEventStatus { VoteBefore, VoteAfter, VoteEndVoted, VoteEndNoVote }

    readonly SysSound.CueSheetInfo m_cueSheetInfoChara, m_cueSheetInfoSe = SysSound.GetEventVoteSe();

    public MEventObject Event { get; }
    public MEventCheerPlaceObject Candidate { get; }
    public EnumEventStatus EventStatus { get; private set; }

    /// <summary>The vote is over, and the player has given nobody more.</summary>
    public bool IsEventVoteFavorite { get; }

    public EventData(MEventObject row, MEventCheerPlaceObject place)
    {
        (Event, Candidate, m_cueSheetInfoChara) = (row, place, SysSound.GetEventVoteVoice(place.chara_id));
        // VoteBefore only holds while the vote runs; after its end the player's points decide. The
        // call reads Event and Candidate, so it follows their assignment.
        ChangeEventStatus(EnumEventStatus.VoteBefore);
        // Settled once here, whereas VoteSection below is asked anew at each read. An object
        // created before the end keeps false.
        IsEventVoteFavorite = VoteSection == Sys.VoteSection.End && SysUser.GetEventVoteFavorite(row.event_id)?.chara_id == place.chara_id;
    }

    public Sys.VoteSection VoteSection => SysMaster.GetEventVoteSection(Event.event_id);
    public long HaveCheerPoint => SysUser.GetVoteEventPoint(Event.event_id);
    /// <summary>
    /// Is 0 when SysUser has no entry of the player's for this candidate.
    /// </summary>
    public long CheerPoint => SysUser.GetEventVoteChara(Event.event_id, Candidate.chara_id)?.cheer_point ?? 0;
    /// <summary>
    /// An event without a border counts as reached. With a border of 5000, 4200 points give false
    /// and UpToTitleEarn reads 800; at exactly 5000 this is true and the text is a dash.
    /// </summary>
    public bool TitleAlreadyGet => Event.title_border_point is not { } border || CheerPoint >= border;
    public string UpToTitleEarn => TitleAlreadyGet ? "-" : $"{Event.title_border_point - CheerPoint:#,0}";
    public string CharaName => SysString.GetCharaFullName(Candidate.chara_id);

    /// <summary>The candidate's place at the last count; 0 when nobody has counted.</summary>
    public long YellRanking => EventStatus == EnumEventStatus.VoteAfter
        ? Answers.CheerVote?.body?.ranking_info?.FirstOrDefault(one => one.chara_id == Candidate.chara_id)?.ranking ?? 0
        : Answers.MypageEventcheer?.body?.ranking_info?.FirstOrDefault(one => one.chara_id == Candidate.chara_id)?.ranking ?? 0;

    /// <summary>
    /// Chooses between the two answers as YellRanking does, so that rank and date come from the
    /// same count; null when that answer is missing or has no date.
    /// </summary>
    public DateTime? RankingDate =>
        (EventStatus == EnumEventStatus.VoteAfter ? Answers.CheerVote?.body?.self_ranking_date
            : Answers.MypageEventcheer?.body?.self_ranking_date) is { } date
        ? SysRequest.StringToDate(date) : null;

    static DataStore Answers => ApiCommManager.Instance!.DataStoreReader;

    public string PathSdTexture => SysPath.GetSdChr(Candidate.card_id3);
    public string PathChrTexture => SysPath.GetCard20(Candidate.card_id3);
    /// <summary>
    /// The id is padded to three digits: character 7 gives VotePoster_007.png.
    /// </summary>
    public string PathPosterTexture => $"Img/VotePoster/VotePoster_{Candidate.chara_id:000}.png";
    public string PathMsgChrTexture => Candidate.card_id_thanks is { } card ? SysPath.GetCard20(card) : "";
    /// <summary>
    /// The team type is padded to two digits, so 3 gives VoteBg_03.png; a character without a
    /// master row gives VoteBg_00.png.
    /// </summary>
    public string PathMsgBgTexture => $"Img/VoteBg/VoteBg_{SysMaster.GetCharaObject(Candidate.chara_id)?.team_type ?? 0:00}.png";

    /// <summary>What the small figure does, and how it looks.</summary>
    public (string Act, string Face) Pose => ($"Act_801_Support_Ui_{(int)EventStatus + 1:00}", $"Face_Support_Ui{(int)EventStatus + 1:00}");

    /// <summary>After the end the player has voted, or he hasn't; nothing else counts then.</summary>
    public void ChangeEventStatus(EnumEventStatus status) => EventStatus = VoteSection != Sys.VoteSection.End ? status
        : CheerPoint < 1 ? EnumEventStatus.VoteEndNoVote : EnumEventStatus.VoteEndVoted;

    /// <summary>
    /// Four paths: bank and stream of the candidate's voice, then bank and stream of the sound
    /// effects.
    /// </summary>
    public string[] Sounds =>
        [.. new[] { m_cueSheetInfoChara, m_cueSheetInfoSe }.SelectMany(static sheet =>
            new[] { sheet.cueSheetBankDownloadPath, sheet.cueSheetStreamDownloadPath })];

    /// <summary>
    /// Registers both sheets under the names by which PlaySe and PlayVoice look them up; those two
    /// stay silent when getCueSheet returns null.
    /// </summary>
    public void AddCueSheet()
    {
        foreach (var sheet in new[] { m_cueSheetInfoChara, m_cueSheetInfoSe }) AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false,
            sheet.cueSheetPath);
    }

    /// <summary>
    /// Takes back what AddCueSheet registered; the scene calls it on unloading whenever Data was
    /// created.
    /// </summary>
    public void RemoveCueSheet()
    {
        foreach (var sheet in new[] { m_cueSheetInfoChara, m_cueSheetInfoSe }) AppCueSheetManager.Instance?.removeCueSheet(sheet.cueSheetName);
    }

    public void PlaySe(string cue) => AppCueSheetManager.Instance?.getCueSheet(m_cueSheetInfoSe.cueSheetName)?.playSe(cue);
    /// <summary>
    /// The cue is the same for each candidate; the sheet, chosen by character id in the
    /// constructor, makes the difference.
    /// </summary>
    public void PlayVoice() => AppCueSheetManager.Instance?.getCueSheet(m_cueSheetInfoChara.cueSheetName)?.playVoice("1");
}
