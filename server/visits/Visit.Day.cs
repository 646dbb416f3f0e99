namespace Quorel.Server.Visits;

public sealed partial class Visit
{
    /// <summary>The day of the game, which begins early in the morning.</summary>
    public string Day => DayOf(Now);
    public string DayBefore => DayOf(Now.AddDays(-1));

    public string DayOf(DateTime time) => (time - World.DayStart).ToString("yyyy-MM-dd");

    /// <summary>
    /// Whether the day in which the player came in is still on. When it isn't, he has to come in again.
    /// </summary>
    public bool IsSameDay => Player.Notes.day == Day;

    /// <summary>The time away after which a player is shown round once more.</summary>
    static readonly TimeSpan s_longAbsence = TimeSpan.FromDays(60);

    /// <summary>
    /// How long the player can still use what ran out while he was away, or while his computer had a wrong date.
    /// </summary>
    static readonly TimeSpan s_gracePeriod = TimeSpan.FromDays(3);

    /// <summary>Lets the player come in. What is new each day, week and month begins anew.</summary>
    public void Enter()
    {
        OpenEverythingAllowed();
        Player.Notes.LastSignIn = NowText;
        Announcements.news_flag = 1; // the client knows which news it has shown
        if (Player.Notes.Tips is { } tips) PayTips(tips, playerHasLeft: true);
        FinishEvents();
        LeaveEndedLesson();
        if (Player.Notes.round != World.CalendarRound) BeginCalendarRound();
        ExchangeOutdatedTickets();
        EnsureCampCards();
        LetNeighboursAnswer(isNewDay: !IsSameDay);
        if (IsSameDay) return;
        var lastDay = ServerDate.Read(Player.Notes.day + " 00:00:00");
        var today = Now - World.DayStart;
        if (today - lastDay >= s_longAbsence && User.main_tutorial_clear_flag == 1)
            Announcements.review_tutorial_flag = 1;
        Player.Notes.day = Day;
        EndMissions(MissionList.Daily, static _ => true);
        if (WeekNumber(lastDay) != WeekNumber(today)) EndMissions(MissionList.Weekly, static _ => true);
        if ((lastDay.Year, lastDay.Month) != (today.Year, today.Month))
        {
            SealLetters();
            var monthlyOffers = World.Master.m_exchange!.Where(offer => offer.monthly_reset_flag == 1)
                .Select(offer => offer.exchange_id).ToHashSet();
            Rows.Remove(ref User.u_exchange, row => monthlyOffers.Contains(row.exchange_id));
        }
        Rows.Remove(ref User.u_scout_limited,
            row => row.limited_period_type == (int)ScoutRules.UsedUp.TodaysDraw
                && !ScoutRules.IsUsedToday([row], Now));
        // Older saves may have closed a draw after one choice, although the player may choose there again and again.
        var openDraws = World.Master.m_scout!.Where(draw => !ClosesAfterChoice(draw))
            .Select(draw => draw.scout_id).ToHashSet();
        Rows.Remove(ref User.u_scout_limited, row =>
            row.limited_period_type == (int)ScoutRules.UsedUp.WholeDraw && openDraws.Contains(row.scout_id));
        bool missedDays = today - lastDay >= TimeSpan.FromDays(2);
        if (missedDays)
            ExtendExpiryDates(lastVisit: ServerDate.Text(lastDay), newEnd: ServerDate.Text(Now + s_gracePeriod));
        foreach (var item in User.u_item ?? [])
            if (item.consume_date is { } end && HasCome(end)) (item.num, item.consume_date) = (0, null);
    }

    /// <summary>
    /// Gives presents and items that ended after the player's last visit, or end soon, the new end.
    /// </summary>
    void ExtendExpiryDates(string lastVisit, string newEnd)
    {
        foreach (var present in User.u_box ?? []) present.limit_date = ExtendExpiryDate(present.limit_date);
        foreach (var item in User.u_item ?? []) item.consume_date = ExtendExpiryDate(item.consume_date);

        string? ExtendExpiryDate(string? end)
        {
            bool wasValidAtLastVisit = string.CompareOrdinal(lastVisit, end) <= 0;
            bool isBeforeNewEnd = string.CompareOrdinal(end, newEnd) < 0;
            return wasValidAtLastVisit && isBeforeNewEnd ? newEnd : end;
        }
    }

    /// <summary>The number of a day's week. Weeks begin on Mondays, as did the time from which ticks count.</summary>
    static int WeekNumber(DateTime day) => (int)(day.Ticks / TimeSpan.TicksPerDay / 7);

    /// <summary>
    /// Exchanges letters for sealed ones, ten for one, on the first of a month. Letters that don't make up ten stay.
    /// </summary>
    void SealLetters()
    {
        foreach (var item in World.Master.m_item!
            .Where(item => item.change_type == ItemExchange.Monthly && item.change_item_id is not null))
        {
            int lettersPerSealedLetter = (int)World.Rule("letters_sealed");
            int sealedLetterCount = ItemCount(item.item_id) / lettersPerSealedLetter;
            if (sealedLetterCount == 0) continue;
            TryRemoveItems(item.item_id, sealedLetterCount * lettersPerSealedLetter);
            SendPresent((int)ItemType.OthersItem, sealedLetterCount,
                item.change_item_id, PresentText("letters"), neverExpires: true);
            Announcements.change_item = [new()
            {
                change_type = ItemExchange.Monthly, item_id = item.item_id, change_item_id = item.change_item_id!.Value,
                num = (uint)sealedLetterCount
            }];
        }
    }

    /// <summary>Exchanges tickets whose draw or play has ended for others that are good all year.</summary>
    void ExchangeOutdatedTickets()
    {
        foreach (var item in World.Master.m_item!.Where(IsOutdatedTicket))
        {
            int leftCount = ItemCount(item.item_id);
            if (leftCount == 0) continue;
            TryRemoveItems(item.item_id, leftCount);
            SendPresent((int)ItemType.OthersItem, leftCount, item.change_item_id,
                PresentText("left_over"), neverExpires: true);
        }
    }

    public bool IsOutdatedTicket(MItemObject item)
    {
        return item.change_type == ItemExchange.LeftOver
            && !World.Master.m_scout!.Any(IsOpenDrawForTicket)
            && !World.Master.m_event!.Any(IsOpenEventForTicket);

        bool IsOpenDrawForTicket(MScoutObject draw) =>
            draw.ticket_item_id1 == item.item_id && World.IsAvailable("m_scout", draw.scout_id, Now);
        bool IsOpenEventForTicket(MEventObject eventRow) =>
            World.IsAvailable("m_event", eventRow.event_id, Now) && World.Master.m_program_theater!
                .Any(play => play.program_id == eventRow.program_id && play.ticket_item_id == item.item_id);
    }

    /// <summary>Begins a new round of the calendar. Events come again, and the player has nothing in them.</summary>
    void BeginCalendarRound()
    {
        foreach (var campCard in (User.u_box ?? []).Where(static present => present.type == (int)ItemType.TrainingCard))
            KeepCampCard(campCard);
        Player.Notes.round = World.CalendarRound;
        Player.Notes.ended_events = null;
        Player.Notes.limited_bonus = null;
        Player.Notes.votes = null;
        User.u_event = [];
        User.u_event_outing_spot = [];
        User.u_event_pebbpon = [];
        User.u_event_pebbpon_sheet = [];
        User.u_cheer_point = [];
        User.u_event_cheer_place = [];
        User.u_event_training_card = [];
        User.u_task_limited = [];
        User.u_event_revival_select = new();
        User.u_original_event = [];
        User.u_original_event_point_reward = [];
        foreach (var play in User.u_program ?? [])
            if (World.Master.m_event!.Any(row => row.program_id == play.program_id)) play.new_flag = 1;
        // Cards that the player chose once in a draw of past cards can be chosen again.
        Rows.Remove(ref User.u_scout_limited, usedDraw => World.ReturnsEachCalendarRound("m_scout", usedDraw.scout_id)
            || usedDraw.limited_period_type == (int)ScoutRules.UsedUp.ChosenCard);
        // Draws that promise certain cards start to count anew.
        Rows.Remove(ref User.u_scout_decision, row => World.ReturnsEachCalendarRound("m_scout", row.scout_id));
        Rows.Remove(ref User.u_exchange, row => World.ReturnsEachCalendarRound("m_exchange", row.exchange_id));
    }

    /// <summary>
    /// Gives the player the reward for his place in each event that has ended, once, and announces the reward.
    /// </summary>
    public void FinishEvents()
    {
        var tablesOfCalendarRound = World.ForCalendarRound(Player.Notes.round);
        EndMissions(MissionList.Limited, id => !tablesOfCalendarRound.IsAvailable(MissionList.Limited.Table, id, Now));
        OpenOutingsToAnySpot();
        UpdateEncore();
        ExchangeLeftPoints(tablesOfCalendarRound);
        foreach (var playerEvent in User.u_event ?? [])
        {
            if (tablesOfCalendarRound.Master.m_event!.FirstOrDefault(row => row.event_id == playerEvent.event_id)
                is not { } endedEvent || !HasCome(endedEvent.event_ed_date)) continue;
            if (!Rows.AddIfMissing(ref Player.Notes.ended_events, row => row.id == playerEvent.event_id,
                () => new() { id = playerEvent.event_id }))
                continue;
            int place = Rivals.Ranking(this, endedEvent).FindIndex(entry => entry.Id == User.player_id) + 1;
            var reward = World.Master.m_event_ranking_reward!
                .Where(row => row.event_id == endedEvent.event_id && place > 0 && place <= row.max_event_ranking)
                .MinBy(row => row.max_event_ranking)?.reward;
            if (reward is not null)
            {
                Give(reward, PresentText("event_place", place), asPresent: true);
                Announcements.event_finish_flag = 1;
            }
            bool hasEarnedCampCard = User.u_event_training_card?
                .Any(campCard => campCard.event_id == endedEvent.event_id && campCard.get_flag == 1) == true;
            if (!hasEarnedCampCard) continue;
            Give(World.Reward(Occasion.CampEnd, endedEvent.event_id), PresentText("camp_end"), asPresent: true);
            Announcements.event_reward_receipt_flag = 1;
        }
    }

    /// <summary>
    /// Exchanges event points that have lost their use, the cheers of votes and the claps of duels, for as many posies.
    /// </summary>
    void ExchangeLeftPoints(WorldTables tablesOfCalendarRound)
    {
        // Cheers that weren't taken out of the present box in time become posies.
        if (!World.Master.m_event!.Any(row => row.event_type == (int)Sys.EventType.Vote && IsRunning(row)))
            foreach (var present in User.u_box ?? [])
                if (present.type == (int)ItemType.VotePoint) present.type = (int)ItemType.FriendPoint;
        // Cheers that the player never gave to a candidate become posies, too.
        foreach (var votePoints in User.u_cheer_point ?? [])
        {
            bool isVoteOn = tablesOfCalendarRound.Master.m_event!
                .Any(row => row.event_id == votePoints.event_id && !HasCome(row.event_ed_date));
            if (votePoints.cheer_point == 0 || isVoteOn) continue;
            SendPresent((int)ItemType.FriendPoint, (int)votePoints.cheer_point, id: null, PresentText("cheers_left"));
            votePoints.cheer_point = 0;
        }
        // Claps, which duels earn, pay for capsules. Those can still be drawn for a week after the last duel.
        foreach (var playerEvent in User.u_event ?? [])
        {
            if (playerEvent.remaining_event_point is not > 0
                || tablesOfCalendarRound.IsAvailable("m_event", playerEvent.event_id, Now)) continue;
            bool hasCapsules = tablesOfCalendarRound.Master.m_event_pebbpon!
                .Any(capsuleBox => capsuleBox.event_id == playerEvent.event_id);
            if (!hasCapsules) continue;
            int leftClaps = (int)playerEvent.remaining_event_point;
            SendPresent((int)ItemType.FriendPoint, leftClaps, id: null, PresentText("claps_left"));
            playerEvent.remaining_event_point = 0;
        }
    }
}
