using Quorel.Features.Departures;
using Quorel.Features.Digest;
using Quorel.Features.Duel;
using Quorel.Features.Outing;
using Words = Quorel.Text.FixedStringAppStringDigestUnitSel.ID;

namespace Quorel.Features.Casting;

// Starts a show with its cast, or gives the show up.
public sealed partial class DigestUnitSelCtrlBtnSet
{
    /// <summary>The saved key of an outing spot that the player has been reminded of or has played at.</summary>
    const string Key_Deigest_CheckActStart = "Key_Deigest_CheckActStart_event{0}_spot{1}";

    /// <summary>What is different for a show, a duel and an outing.</summary>
    /// <param name="m_dialogRetireFirst">The question in place of <paramref name="m_dialogRetire"/> at the first level,
    /// where giving up loses nothing. Extra shows don't use it, since no lesson opens them again.</param>
    /// <param name="m_timeOver">The title and text of the message that the show has closed.</param>
    sealed record BranchVariable(Action m_apiStart, Action<Action<enStatusCode>> m_apiRetire,
        Words m_buttonStart, Words m_buttonRetire, Words m_dialogRetireTitle,
        Words m_dialogRetire, Words m_dialogRetireFirst, (Notice Title, Notice Text) m_timeOver);

    static readonly BranchVariable s_digest = new(apiDigest,
        static onAnswer => SysRequestPerformance.Retire(Data.BasicInfo.programId, Data.BasicInfo.id, onAnswer),
        m_buttonStart: DigestStart, m_buttonRetire: Dg_Retire, m_dialogRetireTitle: Dg_Dialog_Title06,
        m_dialogRetire: Dg_Dialog_Text04, m_dialogRetireFirst: Dg_Dialog_Text05,
        m_timeOver: (Notice.Di_Dialog_Digest_Title01, Notice.Di_Dialog_Digest_Text01));

    static readonly BranchVariable s_etude = new(apiEtude,
        static onAnswer => SysRequestEtude.Retire(Data.BasicInfo.programId, Data.BasicInfo.id, onAnswer),
        m_buttonStart: Dg_BtlStart, m_buttonRetire: Dg_BtlRetire, m_dialogRetireTitle: Dg_Dialog_Title08,
        m_dialogRetire: Dg_Dialog_Text07, m_dialogRetireFirst: Dg_Dialog_Text08,
        m_timeOver: (Notice.Di_Dialog_Digest_Title02, Notice.Di_Dialog_Digest_Text02));

    static readonly BranchVariable s_outing = new(checkStartAct,
        static onAnswer => SysRequestOuting.Retire(Data.BasicInfo.programId,
            Data.BasicInfo.id, Data.Digest.spot_id, onAnswer),
        m_buttonStart: Dg_ActStart, m_buttonRetire: Dg_ActRetire, m_dialogRetireTitle: Dg_Dialog_Title11,
        m_dialogRetire: Dg_Dialog_Text11, m_dialogRetireFirst: Dg_Dialog_Text12,
        m_timeOver: (Notice.Di_Dialog_Digest_Title03, Notice.Di_Dialog_Digest_Text03));

    static BranchVariable ShowKind => Screen.TargetIdKey switch
    {
        AppSceneDigest.Key_etude_id => s_etude,
        AppSceneDigest.Key_outing_id => s_outing,
        _ => s_digest,
    };

    static DigestData.GuestInfo Guest => Screen.Guests.CurrentGuestInfo!;

    /// <summary>The changed units, which are sent along because the server doesn't know them yet.</summary>
    static UDeckPerformanceObject[] ChangedUnits =>
        [.. Screen.GetChangeUnit().Select(static number => Data.DeckInfo[number].deckInfo)];

    static void apiDigest()
    {
        long?[] eventLinkSkillIds = [.. Data.Deck.skillLinlList
            .Where(static linkSkill => linkSkill.linkSkillType == SysUser.LinkSkillType.Event)
            .Select(static linkSkill => (long?)linkSkill.skillLinkId)];
        SysRequestPerformance.Start(Data.BasicInfo.programId, Data.BasicInfo.id, Choice.SelectedBoostNo,
            Data.SatisfyPoint, Choice.SelectedDeckNo, ChangedUnits, Choice.IsCampMember ? null : Choice.GuestPlayerId,
            Guest.cardId, eventLinkSkillIds.Length == 0 ? null : eventLinkSkillIds,
            CreateStartHandler(Calls.PerformanceStart,
                getCheatFlag: static answer => answer.injustice_flag, static answer =>
            {
                KeepEventRewards(answer.event_point_achievement, answer.boost_event_point,
                    answer.boost_set_event_point, answer.link_special_event_point);
                if (answer is { performance_flag: 1, performance_event_info: { } extra })
                    Data.Digest.Emergency = (extra.program_id, extra.performance_id, 0);
                AppSceneDigestMain.Open(Data, Guest, answer.performance_clear, answer.performance_first_clear);
            }));
    }

    static void apiEtude()
    {
        var duel = Data.Etude.DeckPoint[Choice.SelectedDeckNo];
        Data.Etude.adlibLead = DetectFromPercent(duel.adlibRateLead);
        Data.Etude.adlibGuest = DetectFromPercent(duel.adlibRateGuest);
        Data.Deck.PointsByBoost[Choice.SelectedBoostNo] = duel.Points(Choice.SelectedBoostNo,
            Data.Etude.adlibLead, Data.Etude.adlibGuest);
        SysRequestEtude.Start(Data.BasicInfo.programId, Data.BasicInfo.id, Choice.SelectedBoostNo, Data.SatisfyPoint,
            Choice.SelectedDeckNo, ChangedUnits, Choice.GuestPlayerId, Guest.cardId,
            CreateStartHandler(Calls.EtudeStart, getCheatFlag: static answer => answer.injustice_flag,
                static _ => AppSceneEtudeMain.Open(Data, Guest)));
    }

    /// <summary>Draws at random whether something with this chance in per cent happens.</summary>
    public static bool DetectFromPercent(double percent) => Random.Shared.NextDouble() * 100 < percent;

    /// <summary>
    /// Starts the outing. At a finished spot it first reminds the player of the next unfinished spot, once for each
    /// unfinished spot.
    /// </summary>
    static void checkStartAct()
    {
        int spot = Data.Digest.spot_id;
        bool isFinished = SysUser.GetEventOutingSpotObject(Data.EventInfo.eventId, spot) is { clear_flag: not 0 };
        bool isEventOver = DigestUnitSelUtil.IsOutingAfterEvent(Data);
        if (!isFinished || isEventOver || get_nonClear_spotId() is not { } nextSpot
            || AppSaveDataManager.GetInt(GetReminderKey(nextSpot), 0) != 0)
        {
            apiOuting();
            return;
        }
        AppSaveDataManager.SetInt(GetReminderKey(nextSpot), 1);
        DigestUnitSelDialogManager.InCheckStartAct(spot, nextSpot, onRetire: InEventStop, onStart: apiOuting);
    }

    static string GetReminderKey(int spot) => string.Format(Key_Deigest_CheckActStart, Data.EventInfo.eventId, spot);

    /// <summary>The first spot that the player hasn't finished.</summary>
    static int? get_nonClear_spotId()
    {
        var spots = SysMaster.GetProgramLessonSpotObjectList(Data.BasicInfo.programId)
            .Select(static row => row.spot_id);
        return spots.Order().Where(static spot => !IsFinished(spot)).Select(static spot => (int?)spot).FirstOrDefault();

        static bool IsFinished(int spot) =>
            SysUser.GetEventOutingSpotObject(Data.EventInfo.eventId, spot) is { clear_flag: not 0 };
    }

    static void apiOuting()
    {
        int spot = Data.Digest.spot_id;
        int eventId = Data.EventInfo.eventId;
        bool wasFinished = SysUser.GetEventOutingSpotObject(eventId, spot) is { clear_flag: not 0 };
        bool hadMoreLevels = HasMoreLevels();
        SysRequestOuting.Start(Data.BasicInfo.programId, Data.BasicInfo.id, spot, Choice.SelectedBoostNo,
            Data.SatisfyPoint, Choice.SelectedDeckNo, ChangedUnits, Choice.GuestPlayerId, Guest.cardId,
            CreateStartHandler(Calls.OutingStart, getCheatFlag: static answer => answer.injustice_flag, answer =>
            {
                var spotAfter = SysUser.GetEventOutingSpotObject(eventId, spot);
                Data.EventInfo.eventPointAfter = spotAfter?.event_point ?? 0;
                Data.Digest.isNewOutingSpot = !wasFinished && spotAfter is { clear_flag: 1 }
                    && get_nonClear_spotId() != null;
                Data.Digest.isAddOutingLevel = !hadMoreLevels && HasMoreLevels();
                KeepEventRewards(answer.event_point_achievement, answer.boost_event_point,
                    answer.boost_set_event_point, answer.link_special_event_point);
                if (answer is { outing_flag: 1, outing_event_info: { } extra })
                    Data.Digest.Emergency = (extra.program_id, extra.outing_id, extra.spot_id);
                AppSaveDataManager.SetInt(GetReminderKey(spot), 1);
                AppSceneOutingMain.Open(Data, Guest, answer.outing_clear, answer.outing_first_clear);
            }));

        bool HasMoreLevels() => SysUser.GetEventObject(eventId) is { add_performance_level_flag: 1 };
    }

    static void KeepEventRewards(
        ItemEventInfoRootObject? pointReward, int? cardBonus, int? setBonus, int? linkSkillBonus)
    {
        Data.EventInfo.eventReward = pointReward;
        Data.EventInfo.seasonCharBonus = cardBonus;
        Data.EventInfo.boostSetPoint = setBonus;
        Data.EventInfo.eventLinkSkillPoint = linkSkillBonus;
    }

    /// <summary>
    /// Makes the callback of a start request. Runs <paramref name="onStarted"/> when the server has started the show;
    /// otherwise tells the player why not and leaves the screen.
    /// </summary>
    /// <param name="getCheatFlag">Returns the flag that is 1 when the server doesn't believe the score.</param>
    static Action<enStatusCode> CreateStartHandler<TBody>(Api.Call<Api.Root<TBody>> call,
        Func<TBody, int?> getCheatFlag, Action<TBody> onStarted) where TBody : class, IMessage, new() => status =>
        {
            switch (status)
            {
                case enStatusCode.TimeOver:
                    TellTimeOver(static () => retireNextScene(isTimeOver: true));
                    break;
                case enStatusCode.NotEnoughItem:
                    UIDialogManager.CreateError(Error_021.Text(),
                        static () => retireNextScene(isTimeOver: true), App.UI.Fore, AppSceneDigest.TagName).In();
                    break;
                default:
                    SysRequest.OnSuccess(call, answer =>
                    {
                        if (getCheatFlag(answer) != 1) onStarted(answer);
                        else
                            DigestUnitSelDialogManager.Tell(Dg_Dialog_Title05.Text(),
                                Dg_Dialog_Text03.Text(), AppSceneManager.JumpTop);
                    })(status);
                    break;
            }
        };

    /// <summary>
    /// Tells the player that the show, duel or outing has closed, and runs <paramref name="onRead"/> afterwards.
    /// </summary>
    public static void TellTimeOver(Action onRead) =>
        DigestUnitSelDialogManager.Tell(ShowKind.m_timeOver.Title.Text(), ShowKind.m_timeOver.Text.Text(), onRead);

    /// <summary>Asks the player whether the show, duel or outing shall be given up.</summary>
    static void InEventStop()
    {
        bool losesNothing = Data.BasicInfo.level == 1 && !DigestUnitSelUtil.EmergencyFlag;
        DigestUnitSelDialogManager.InEventStop(ShowKind.m_dialogRetireTitle.Text(),
            (losesNothing ? ShowKind.m_dialogRetireFirst : ShowKind.m_dialogRetire).Text(),
            static () => ShowKind.m_apiRetire(OnRetired));
    }

    static void OnRetired(enStatusCode status)
    {
        if (status == enStatusCode.TimeOver) TellTimeOver(static () => retireNextScene(isTimeOver: true));
        else if (status != enStatusCode.OK) DialogNetworkError.OpenTop(status);
        else retireNextScene(isTimeOver: false);
    }

    /// <summary>
    /// Returns to the screen that offers the show. After giving up, the lesson that had opened the show goes on.
    /// </summary>
    static void retireNextScene(bool isTimeOver) => Screen.Leave(() =>
    {
        int programId = Data.BasicInfo.programId;
        if (!isTimeOver && Data.BasicInfo.IsEvent && ActingUtil.ContinueObject?.Program == programId)
            ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game);
        else if (Data.BasicInfo.IsEventOuting) AppSceneOutingMap.Open(Data.EventInfo.eventId, Data.Digest.spot_id);
        else AppSceneActing.Open(programId);
    });
}
