/*
 * Start picks the request for a show, a duel or an outing and sends the unit, the guest, the boost
 * and the expected points. The answer goes through IsFine, which either lets it pass or tells the
 * player what went wrong. After a good answer, shows and outings store the event rewards with
 * Keep, and then the matching scene opens with the shared data. Retire is the other way out and
 * ends in Away, as do the failures that close the show. Everything is read from the current
 * AppSceneDigest, so that screen must exist and a guest must be chosen before Start is called.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Features.Departures;
using Quorel.Features.Digest;
using Quorel.Features.Duel;
using Quorel.Features.Outing;
using Notice = Quorel.Text.FixedStringAppStringDialog.ID;
using Words = Quorel.Text.FixedStringAppStringDigestUnitSel.ID;

namespace Quorel.Features.Casting;

/// <summary>Sends a cast on stage, or gives the show up.</summary>
public static class DigestStart
{
    /// <summary>The player has been asked about this spot, or has been there.</summary>
    const string Key_Deigest_CheckActStart = "Key_Deigest_CheckActStart_event{0}_spot{1}";

    /// <summary>
    /// These properties look up the screen anew at each access, also inside the callbacks that run
    /// after the server has answered.
    /// </summary>
    static AppSceneDigest Page => AppSceneDigest.Instance!;
    static DigestData.Info Data => Page.data;
    static DigestData.PlayInfo Play => Data.PlayInfo;
    static DigestData.GuestInfo Guest => Page.Guests.CurrentGuestInfo!;

    /// <summary>The units that the server doesn't know yet go along.</summary>
    static UDeckPerformanceObject[] Changed => [.. Page.GetChangeUnit().Select(static number => Data.DeckInfo[number].deckInfo)];

    public static void Start()
    {
        if (Data.BasicInfo.IsEventEtude) StartEtude();
        else if (Data.BasicInfo.IsEventOuting) AskOuting();
        else StartDigest();
    }

    static void StartDigest()
    {
        // Only link skills of the event are reported. If there are none, the request gets null
        // instead of an empty array.
        long?[] links = [.. Data.Deck.skillLinlList.Where(static link => link.linkSkillType == SysUser.LinkSkillType.Event).Select(static link =>
            (long?)link.skillLinkId)];
        // No player lends a camp card, so its player id is sent as null.
        SysRequestPerformance.Start(Data.BasicInfo.programId, Data.BasicInfo.id, Play.SelectedBoostNo, Data.SatisfyPoint, Play.SelectedDeckNo, Changed,
            Play.IsCampMember ? null : Play.GuestPlayerId, Guest.cardId, links.Length == 0 ? null : links, status =>
            {
                var answer = ApiCommManager.Instance!.DataStoreReader.PerformanceStart?.body;
                if (!IsFine(status, answer?.injustice_flag)) return;
                // The rewards and the extra show must be in Data before the scene opens, because
                // Data is handed to it.
                Keep(answer!.event_point_achievement, answer.boost_event_point, answer.boost_set_event_point, answer.link_special_event_point);
                if (answer is { performance_flag: 1, performance_event_info: { } extra }) Data.Digest.Emergency = (extra.program_id, extra.performance_id, 0);
                AppSceneDigestMain.Open(Data, Guest, answer.performance_clear, answer.performance_first_clear);
            });
    }

    static void StartEtude()
    {
        // The entry exists only after DeckEstimate.EstimatePoints has run for this unit with a
        // guest and no empty place. The ad-libs are drawn before the request, so that the points
        // sent already include them.
        var duel = Data.Etude.DeckPoint[Play.SelectedDeckNo];
        (Data.Etude.adlibLead, Data.Etude.adlibGuest) = (DetectFromPercent(duel.adlibRateLead), DetectFromPercent(duel.adlibRateGuest));
        // Replaces the estimate that SatisfyPoint reads in the request below. The sum starts from
        // the stored base, so a second start doesn't add to the first: a base of 1000 and a lead
        // ad-lib of 200 give 1200 each time.
        Data.Deck.satisfyPoint[Play.SelectedBoostNo] = duel.Points(Play.SelectedBoostNo, Data.Etude.adlibLead, Data.Etude.adlibGuest);
        SysRequestEtude.Start(Data.BasicInfo.programId, Data.BasicInfo.id, Play.SelectedBoostNo, Data.SatisfyPoint, Play.SelectedDeckNo, Changed,
            Play.GuestPlayerId, Guest.cardId, status =>
        {
            if (IsFine(status, ApiCommManager.Instance!.DataStoreReader.EtudeStart?.body?.injustice_flag))
                AppSceneEtudeMain.Open(Data, Guest);
        });
    }

    /// <summary>Throws the dice for something that has a chance in per cent.</summary>
    public static bool DetectFromPercent(double percent) => Random.Shared.NextDouble() * 100 < percent;

    /// <summary>Once for each spot that still waits, whoever plays at a finished one is reminded of it.</summary>
    static void AskOuting()
    {
        int spot = Data.Digest.spot_id, one = Data.EventInfo.eventId;
        // The outing starts at once if its spot is unfinished, if its type is Close, if no
        // unfinished spot is left, or if the player has already been reminded of the next one.
        // NextSpot yields null rather than 0 when all spots are finished.
        if (SysUser.GetEventOutingSpotObject(one, spot) is not { clear_flag: not 0 } || Data.Digest.type == (int)Sys.OutingType.Close
            || NextSpot is not { } next || AppSaveDataManager.GetInt(KeyOf(next), 0) != 0)
        {
            StartOuting();
            return;
        }
        DigestUnitSelDialogManager.InCheckStartAct(spot, next, static () => DigestUnitSelDialogManager.InEventStop(Retire), () =>
        {
            // The reminder is marked as seen only when the player goes on. Whoever chooses to give
            // up instead will be asked again.
            AppSaveDataManager.SetInt(KeyOf(next), 1);
            StartOuting();
        });
    }

    /// <summary>
    /// Event 12 and spot 3 give "Key_Deigest_CheckActStart_event12_spot3", so each event keeps its
    /// own reminders.
    /// </summary>
    static string KeyOf(int spot) => string.Format(Key_Deigest_CheckActStart, Data.EventInfo.eventId, spot);

    /// <summary>The first spot that the player hasn't finished.</summary>
    static int? NextSpot => SysMaster.GetProgramLessonSpotObjectList(Data.BasicInfo.programId).Select(static row => row.spot_id).Order()
        .Where(static spot => SysUser.GetEventOutingSpotObject(Data.EventInfo.eventId, spot) is not { clear_flag: not 0 }).Select(static spot =>
            (int?)spot).FirstOrDefault();

    static void StartOuting()
    {
        int spot = Data.Digest.spot_id, one = Data.EventInfo.eventId;
        // Must be read before the request, since the callback compares it with the spot's state
        // after the outing.
        bool was = SysUser.GetEventOutingSpotObject(one, spot) is { clear_flag: not 0 };
        SysRequestOuting.Start(Data.BasicInfo.programId, Data.BasicInfo.id, spot, Play.SelectedBoostNo, Data.SatisfyPoint, Play.SelectedDeckNo, Changed,
            Play.GuestPlayerId, Guest.cardId, status =>
        {
            var answer = ApiCommManager.Instance!.DataStoreReader.OutingStart?.body;
            if (!IsFine(status, answer?.injustice_flag)) return;
            var now = SysUser.GetEventOutingSpotObject(one, spot);
            Data.EventInfo.eventPointAfter = now?.event_point ?? 0;
            // True only if this very outing finished the spot and another unfinished one remains.
            // Playing again at a finished spot leaves it false.
            Data.Digest.isNewOutingSpot = !was && now is { clear_flag: 1 } && NextSpot != null;
            Keep(answer!.event_point_achievement, answer.boost_event_point, answer.boost_set_event_point, answer.link_special_event_point);
            if (answer is { outing_flag: 1, outing_event_info: { } extra }) Data.Digest.Emergency = (extra.program_id, extra.outing_id, extra.spot_id);
            // Having played here counts as a reminder, so AskOuting won't point the player to this
            // spot later, even if it is still unfinished.
            AppSaveDataManager.SetInt(KeyOf(spot), 1);
            AppSceneOutingMain.Open(Data, Guest, answer.outing_clear, answer.outing_first_clear);
        });
    }

    /// <summary>
    /// Sets all four together, so that nothing from an earlier start is left; a bonus missing from
    /// the answer becomes null.
    /// </summary>
    static void Keep(ItemEventInfoRootObject? reward, int? boost, int? set, int? links) =>
        (Data.EventInfo.eventReward, Data.EventInfo.seasonCharBonus, Data.EventInfo.boostSetPoint, Data.EventInfo.eventLinkSkillPoint) =
            (reward, boost, set, links);

    /// <summary>Tells the player why nothing starts, and leads him away.</summary>
    static bool IsFine(enStatusCode status, int? injustice)
    {
        // Only OK without the flag 1 returns true, and a missing flag counts as fine. The guarded
        // case has to stand before the plain OK, which then catches just the refused scores. Each
        // other branch has already shown its message when it returns false, so callers simply
        // stop.
        switch (status)
        {
            case enStatusCode.OK when injustice != 1: return true;
            case enStatusCode.OK:
                DigestUnitSelDialogManager.Tell(SysString.GetDigestUnitSel(Words.Dg_Dialog_Title05), SysString.GetDigestUnitSel(Words.Dg_Dialog_Text03),
                    AppSceneManager.JumpTop);
                return false;
            case enStatusCode.TimeOver:
                TellTimeOver(() => Away(timeOver: true));
                return false;
            case enStatusCode.NotEnoughItem:
                // Leaves as if the time were over, so a waiting lesson isn't resumed.
                UIDialogManager.CreateError(SysString.GetD_Error(FixedStringAppStringD_Error.ID.Error_021), () =>
                    Away(timeOver: true), App.UI.Fore, AppSceneDigest.TagName).In();
                return false;
            default:
                DialogNetworkError.OpenTop(status);
                return false;
        }
    }

    /// <summary>The show, duel or outing has left meanwhile.</summary>
    public static void TellTimeOver(Action read)
    {
        // Reads the screen with null checks, unlike the rest of the class. Without a screen, the
        // texts for a show are used.
        var basic = AppSceneDigest.Instance?.data?.BasicInfo;
        var (title, text) = basic?.IsEventEtude == true ? (Notice.Di_Dialog_Digest_Title02, Notice.Di_Dialog_Digest_Text02)
            : basic?.IsEventOuting == true ? (Notice.Di_Dialog_Digest_Title03, Notice.Di_Dialog_Digest_Text03)
                : (Notice.Di_Dialog_Digest_Title01, Notice.Di_Dialog_Digest_Text01);
        DigestUnitSelDialogManager.Tell(SysString.GetDialog(title), SysString.GetDialog(text), read);
    }

    public static void Retire()
    {
        // All three requests share the callback below; only the outing also needs its spot.
        var basic = Data.BasicInfo;
        if (basic.IsEventEtude) SysRequestEtude.Retire(basic.programId, basic.id, Retired);
        else if (basic.IsEventOuting) SysRequestOuting.Retire(basic.programId, basic.id, Data.Digest.spot_id, Retired);
        else SysRequestPerformance.Retire(basic.programId, basic.id, Retired);

        static void Retired(enStatusCode status)
        {
            // After a time-over the player reads the message first and then goes away directly,
            // while a successful retreat closes the screen through Leave. Other errors go to the
            // network dialog.
            if (status == enStatusCode.TimeOver) TellTimeOver(() => Away(timeOver: true));
            else if (status != enStatusCode.OK) DialogNetworkError.OpenTop(status);
            else Page.Leave(() => Away(timeOver: false));
        }
    }

    /// <summary>Back to where the show was found. A lesson that had opened it goes on.</summary>
    static void Away(bool timeOver)
    {
        int program = Data.BasicInfo.programId;
        // The lesson goes on only if the player gave up in time, the show belongs to an event, and
        // the waiting lesson is of the same program. In all other cases an outing leads to its map
        // at the same spot, and anything else to the program's screen.
        if (!timeOver && Data.BasicInfo.IsEvent && ActingUtil.ContinueObject?.Program == program) ActingUtil.RequestResume(ActingUtil.Next_Acting_Lesson_Game);
        else if (Data.BasicInfo.IsEventOuting) AppSceneOutingMap.Open(Data.EventInfo.eventId, Data.Digest.spot_id);
        else AppSceneActing.Open(program);
    }
}
