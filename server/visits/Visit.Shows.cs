namespace Quorel.Server.Visits;

/// <summary>Shows, duels and outings: when they are on, and what they bring for their event.</summary>
public sealed partial class Visit
{
    /// <summary>
    /// The number of different favoured cards that make up an event's set. A card counts once, bloomed or not.
    /// </summary>
    const int CardsInEventSet = 3;

    public enum ShowKind { Performance, Duel, Outing }

    public static readonly IReadOnlyList<int> Attributes =
        [(int)Sys.AttrType.Comedy, (int)Sys.AttrType.Action, (int)Sys.AttrType.Serious];
    /// <summary>The ids of an encore's shows are the event's id with one more digit.</summary>
    const int ShowIdsPerEncore = 10;

    /// <summary>Smaller ids belong to shows of plays that are no encores.</summary>
    const int FirstEncoreShowId = 1000;

    /// <summary>
    /// Opens one of a play's shows, duels or outings. Nothing happens, and null comes back, while another one is open,
    /// and after the play's event.
    /// </summary>
    /// <param name="spot">Where an outing goes.</param>
    public (ShowKind Kind, int Id)? OpenShow(int program, int? spot = null, bool isExtra = false)
    {
        var master = World.Master;
        if (!IsOnToday(master.m_program!.First(row => row.program_id == program))) return null;
        // No show is open longer than its event.
        string closingDate = ServerDate.Text(Now.AddHours(World.Rule("show_hours")));
        string? eventEnd = master.m_event!
            .FirstOrDefault(eventRow => eventRow.program_id == program && IsRunning(eventRow))?.event_ed_date;
        bool eventEndsFirst = eventEnd != null && string.CompareOrdinal(eventEnd, closingDate) < 0;
        if (eventEndsFirst) closingDate = eventEnd!;
        var duels = master.m_program_etude!.Where(row => row.program_id == program).ToList();
        if (duels.Count > 0) return OpenDuel(program, duels, closingDate);
        var outings = master.m_program_outing!
            .Where(row => row.program_id == program && !LeadsToAnySpot(row)).ToList();
        if (outings.Count > 0) return OpenOuting(program, outings, closingDate, spot, isExtra);
        int everydayType = (int)Sys.DigestType.Normal;
        int eventShowType = (int)(isExtra ? Sys.DigestType.Emergency : Sys.DigestType.Event);
        var shows = master.m_program_performance!.Where(row => row.program_id == program
            && (row.performance_type == everydayType || row.performance_type == eventShowType)
            && IsOfChosenEncore(row)).ToList();
        return shows.Count > 0 ? OpenPerformance(program, shows, closingDate) : null;
    }

    /// <summary>Whether an extra show opens after a cleared one: by chance, at the latest after some shows.</summary>
    public bool TryOfferExtraShow()
    {
        Player.Notes.ShowsSinceLastExtraShow++;
        double extraShowChance = World.Rule("show_urgent"), mostShowsUntilExtra = World.Rule("show_urgent_latest");
        bool bringsExtraShow = Player.Notes.ShowsSinceLastExtraShow >= mostShowsUntilExtra
            || TryLuck(extraShowChance);
        if (bringsExtraShow) Player.Notes.ShowsSinceLastExtraShow = 0;
        return bringsExtraShow;
    }

    (ShowKind, int)? OpenDuel(int program, List<MProgramEtudeObject> duels, string closingDate)
    {
        if (User.u_program_etude?.Any(row => row.program_id == program
            && IsShowOpen(row.showing_flag, row.etude_limited_date)) == true)
            return null;
        bool WasWon(MProgramEtudeObject duel) => User.u_program_etude?.Any(ownRow =>
            (ownRow.program_id, ownRow.etude_id) == (program, duel.etude_id) && ownRow.etude_level > 1) == true;
        var duel = PickRandom(TakeUpToFirstUnwon(duels, WasWon));
        var ownDuel = Rows.GetOrAdd(ref User.u_program_etude,
            row => (row.program_id, row.etude_id) == (program, duel.etude_id),
            () => new() { program_id = program, etude_id = duel.etude_id, etude_level = 1 });
        var duelRules = World.Data.s_show!.First(row => (row.program_id, row.id) == (program, duel.etude_id));
        ownDuel.showing_flag = 1; // the duel is open
        ownDuel.attr_type = PickRandom(Attributes);
        ownDuel.etude_limited_date = closingDate;
        ownDuel.need_clear_point = (uint)ShowRules.PointsNeeded(
            duelRules.need_point, duelRules.level_coefficient!, ownDuel.etude_level);
        ownDuel.gauge_max_point = ownDuel.need_clear_point * (uint)duelRules.gauge_max!.Value;
        return (ShowKind.Duel, duel.etude_id);
    }

    (ShowKind, int)? OpenOuting(int program, List<MProgramOutingObject> outings,
        string closingDate, int? spot, bool isExtra)
    {
        if (User.u_program_outing?.Any(row => row.program_id == program
            && IsShowOpen(row.showing_flag, row.outing_limited_date)) == true)
            return null;
        bool IsExtra(MProgramOutingObject outing) => outing.outing_type == (int)Sys.OutingType.VeryHard;
        bool WasWon(MProgramOutingObject outing) => User.u_program_outing?.Any(ownRow =>
            (ownRow.program_id, ownRow.outing_id) == (program, outing.outing_id) && ownRow.outing_level > 1) == true;
        var possibleOutings = outings.FindAll(outing => IsExtra(outing) == isExtra);
        var outing = PickRandom(TakeUpToFirstUnwon(possibleOutings, WasWon));
        StartOuting(outing, closingDate, spot);
        return (ShowKind.Outing, outing.outing_id);
    }

    void StartOuting(MProgramOutingObject outing, string closingDate, int? spot)
    {
        var ownOuting = Rows.GetOrAdd(ref User.u_program_outing,
            row => (row.program_id, row.outing_id) == (outing.program_id, outing.outing_id),
            () => new() { program_id = outing.program_id, outing_id = outing.outing_id, outing_level = 1 });
        var outingRules = World.Data.s_show!
            .First(row => (row.program_id, row.id) == (outing.program_id, outing.outing_id));
        ownOuting.showing_flag = 1; // the outing is open
        ownOuting.attr_type = PickRandom(Attributes);
        ownOuting.outing_limited_date = closingDate;
        ownOuting.spot_id = spot;
        ownOuting.outed_satisfy_point = 0;
        ownOuting.need_satisfy_point = (uint)ShowRules.PointsNeeded(outingRules.need_point,
            outingRules.level_coefficient!, ownOuting.outing_level);
    }

    /// <summary>The event whose outings can be gone on now, also after its end, while its page is open.</summary>
    public MEventObject? OutingEventOf(int program) =>
        World.Master.m_event!.FirstOrDefault(row => row.program_id == program
            && row.event_type == (int)Sys.EventType.Outing && HasCome(row.pre_op_date) && !HasCome(row.ed_date));

    /// <summary>Whether the outing leads to any spot, and opens only when its event is over.</summary>
    public static bool LeadsToAnySpot(MProgramOutingObject outing) => outing.outing_type == (int)Sys.OutingType.Close;

    /// <summary>Opens the outing to any spot, for events that are over while their page is still there.</summary>
    void OpenOutingsToAnySpot()
    {
        foreach (var outing in World.Master.m_program_outing!.Where(LeadsToAnySpot))
            if (OutingEventOf(outing.program_id) is { } outingEvent && !IsRunning(outingEvent)
                && User.u_program_outing?.Any(row => (row.program_id, row.outing_id, row.outing_limited_date)
                    == (outing.program_id, outing.outing_id, outingEvent.ed_date)) != true)
                StartOuting(outing, outingEvent.ed_date!, spot: null);
    }

    (ShowKind, int)? OpenPerformance(int program, List<MProgramPerformanceObject> shows, string closingDate)
    {
        if (User.u_program_performance?.Any(row => row.program_id == program
            && IsShowOpen(row.showing_flag, row.performance_limited_date)) == true)
            return null;
        bool WasWon(MProgramPerformanceObject show) => User.u_program_performance?.Any(ownRow =>
            (ownRow.program_id, ownRow.performance_id) == (program, show.performance_id)
            && ownRow.performance_level > 1) == true;
        var show = PickRandom(TakeUpToFirstUnwon(shows, WasWon));
        var ownShow = Rows.GetOrAdd(ref User.u_program_performance,
            row => (row.program_id, row.performance_id) == (program, show.performance_id),
            () => new() { program_id = program, performance_id = show.performance_id, performance_level = 1 });
        // Everyday shows have no time limit.
        string? closingDateOfShow = show.performance_type == (int)Sys.DigestType.Normal ? null : closingDate;
        ownShow.showing_flag = 1; // the show is open
        ownShow.attr_type = PickRandom(Attributes);
        ownShow.performance_limited_date = closingDateOfShow;
        ownShow.performed_satisfy_point = 0;
        ownShow.need_satisfy_point = (uint)ShowRules.PointsNeeded(show.satisfy_point,
            show.level_coefficient!, ownShow.performance_level);
        UpdateEncore();
        return (ShowKind.Performance, show.performance_id);
    }

    /// <summary>
    /// Whether a show belongs to the chosen encore, or to none. All encores share one play, with four shows for each.
    /// </summary>
    bool IsOfChosenEncore(MProgramPerformanceObject row) =>
        row.performance_id < FirstEncoreShowId
            || EncoreOfShow(row.performance_id) == User.u_event_revival_select?.event_id;

    /// <summary>Gives the id of the encore to which a show belongs.</summary>
    public static int EncoreOfShow(int showId) => showId / ShowIdsPerEncore;

    /// <summary>The shows up to the first that was never a success; a harder one comes after an easier one.</summary>
    static List<T> TakeUpToFirstUnwon<T>(List<T> shows, Func<T, bool> wasSuccess) =>
        [.. shows.Take(shows.TakeWhile(wasSuccess).Count() + 1)];

    public bool IsShowOpen(int showingFlag, string? until) => showingFlag == 1 && (until is null || !HasCome(until));

    /// <summary>The season of a show that favours no troupe.</summary>
    public const int NoSeason = 0;

    /// <param name="includesJustEnded">Whether an event that has just ended still counts, as for a lesson that began
    /// before the end.</param>
    public ShowContext GetShowContext(int program, int attribute, int season, bool includesJustEnded = false)
    {
        var eventOfShow = World.Master.m_event!.FirstOrDefault(eventRow =>
            eventRow.program_id == program && IsOn(eventRow) && IsNormalOrChosenEncore(eventRow));
        return new(program, attribute, season, eventOfShow);

        bool IsOn(MEventObject eventRow) => IsRunning(eventRow) || includesJustEnded && HasJustEnded(eventRow);
        // All encores share one play, so only the encore that the player has chosen belongs to the show.
        bool IsNormalOrChosenEncore(MEventObject eventRow)
        {
            bool isEncore = eventRow.event_type >= (int)Sys.EventType.RevivalNormal;
            return !isEncore || eventRow.event_id == User.u_event_revival_select?.event_id;
        }
    }

    /// <summary>
    /// What a show brings for its event: rewards, and the points for favoured cards, for a whole set of them, and for
    /// link skills.
    /// </summary>
    public sealed record EventGain(ItemEventInfoRootObject? Rewards, int? BoostPoints, int? WholeEventSetPoints,
        int? LinkSkillPoints);

    /// <param name="pointsFactor">The factor for event points after a great victory, or for an encore's level.</param>
    public EventGain? GainFromShow(ShowContext showContext, Performer[] unit, int sp,
        bool hasLinkSkill, int spot = 0, double pointsFactor = 1)
    {
        if (showContext.Event is not { } eventRow) return null;
        int spFactor = ShowEstimate.PointFactorsBySp[sp];
        var boosts = FindBoosts(showContext, unit.Select(static card => card.Card));
        int boostPoints = boosts.Sum(row => row.bonus_event_point) * spFactor;
        int countFromEventSet = boosts.Where(row => row.set_flag == 1)
            .Select(row => World.Card(row.card_id)!.bloom_group_id).Distinct().Count();
        bool hasWholeEventSet = countFromEventSet >= CardsInEventSet;
        int wholeEventSetPoints = hasWholeEventSet ? (int)World.Rule("event_set") * spFactor : 0;
        int linkSkillPoints = hasLinkSkill ? (int)World.Rule("event_link") * spFactor : 0;
        int showPoints = (int)(World.Rule("event_points") * spFactor * pointsFactor);
        int points = showPoints + boostPoints + wholeEventSetPoints + linkSkillPoints;
        if (showContext.IsVote) AddCheers(eventRow, points);
        if (showContext.IsCamp) TrainCampCard(eventRow, points);
        return new(GainEventPoints(eventRow, points, spot),
            NullIfZero(boostPoints), NullIfZero(wholeEventSetPoints), NullIfZero(linkSkillPoints));
    }

    static int? NullIfZero(int number) => number == 0 ? null : number;

    /// <summary>The bonuses of those cards in a cast that the show's event favours.</summary>
    public List<MEventBoostCardObject> FindBoosts(ShowContext showContext, IEnumerable<MCardObject> cards) =>
        [.. cards.Select(card => FindBoost(showContext, card)).OfType<MEventBoostCardObject>()
            .Where(row => row.boost_type is (int)Sys.BoostType.BestSeason or (int)Sys.BoostType.PutitSeason
                or (int)Sys.BoostType.BestSeasonRevival or (int)Sys.BoostType.PutiSeasonRevival)];

    /// <summary>
    /// Pays the tips after a duel: the more of the four tip cards are alike, the more. Two pairs are as good as three
    /// of a kind.
    /// </summary>
    /// <param name="playerHasLeft">Whether the player has left without looking at the tips, which then come as
    /// presents.</param>
    public (ItemEventInfoRootObject TipRewards, ItemEventInfoRootObject? EventRewards) PayTips(TipsNote tips,
        bool playerHasLeft = false)
    {
        Player.Notes.Tips = null; // they are paid only once
        int sameCardCount = tips.cards!.Length - tips.cards.Distinct().Count();
        int tipCount = 1 + sameCardCount;
        var possibleTips = World.Data.s_drop!.Where(drop => drop.from == "tipping").ToList();
        var pickedTips = Enumerable.Range(0, tipCount)
            .Select(_ => PickWeighted(possibleTips, drop => drop.weight).reward!.item_event_info![0]).ToList();
        // Tips belong to their duel, so they count even after the event's end, until the player's place is rewarded.
        bool isEventClosed = Player.Notes.ended_events?.Any(endedEvent => endedEvent.id == tips.event_id) == true;
        var eventRow = isEventClosed
            ? null
            : World.Master.m_event!.FirstOrDefault(row => row.event_id == tips.event_id);
        var tipRewards = Give(MergeRewards(pickedTips).ToList(),
            PresentText(playerHasLeft ? "tipping_left" : "tipping"), asPresent: playerHasLeft);
        var eventRewards = eventRow == null
            ? null
            : GainEventPoints(eventRow, (int)World.Rule("event_points") * sameCardCount);
        return (tipRewards, eventRewards);
    }

    /// <summary>Gives the player cheers, to be given to candidates of a vote.</summary>
    void AddCheers(MEventObject voteEvent, int points) =>
        Rows.GetOrAdd(ref User.u_cheer_point, row => row.event_id == voteEvent.event_id,
            () => new() { event_id = voteEvent.event_id }).cheer_point += points;

    UEventTrainingCardObject GetOrAddCampCard(MEventObject campEvent) =>
        Rows.GetOrAdd(ref User.u_event_training_card, row => row.event_id == campEvent.event_id,
            () => new()
            {
                event_id = campEvent.event_id, card_id = campEvent.training_card_id!.Value,
                card_level = 1, star_level = 1
            });

    /// <summary>
    /// Trains the camp's card with a show: levels follow from points, stars from the number of shows. With enough
    /// points the player may keep the card.
    /// </summary>
    void TrainCampCard(MEventObject campEvent, int points)
    {
        var card = GetOrAddCampCard(campEvent);
        card.unit_get_point += points;
        card.performance_clear_count++;
        card.card_level = World.Master.m_event_card_level!
            .Where(row => row.event_id == campEvent.event_id && row.point <= card.unit_get_point)
            .Max(row => row.card_level);
        card.star_level = World.Master.m_event_card_star!.Where(row => row.event_id == campEvent.event_id
            && row.count <= card.performance_clear_count).Max(row => row.star_level);
        if (card.unit_get_point >= campEvent.training_card_reward_point) card.get_flag = 1; // the player may keep it
        if (card.unit_get_point >= campEvent.performance_border_point)
            Rows.GetOrAdd(ref User.u_event, row => row.event_id == campEvent.event_id,
                () => new() { event_id = campEvent.event_id }).add_performance_level_flag = 1;
    }

    /// <summary>
    /// Gives the player the card in training of each camp whose page is open. The page shows the card's progress, also
    /// to players who come after the camp's end.
    /// </summary>
    public void EnsureCampCards()
    {
        foreach (var campEvent in World.Master.m_event!
            .Where(row => row.event_type == (int)Sys.EventType.Camp && World.IsAvailable("m_event", row.event_id, Now)))
            GetOrAddCampCard(campEvent);
    }

    /// <summary>Trains the camp's card with its visits to a lesson of the camp.</summary>
    void TrainCampCardInLesson(MProgramLessonObject lesson, LessonNote lessonState)
    {
        var runningCamp = World.Master.m_event!.FirstOrDefault(eventRow =>
            eventRow.event_type == (int)Sys.EventType.Camp && eventRow.program_id == lesson.program_id
            && IsRunning(eventRow));
        if (lessonState.CampCardAppearances > 0 && runningCamp != null)
            AddCampCardAppearances(runningCamp, lessonState.CampCardAppearances);
    }

    /// <summary>Gives the camp's card, as a show's guest, a chance to learn as from a visit to a lesson.</summary>
    public void TrainCampCardInShow(MEventObject campEvent)
    {
        if (TryLuck(World.GameRules.performance!.add_training_card_appear)) AddCampCardAppearances(campEvent, times: 1);
    }

    void AddCampCardAppearances(MEventObject campEvent, int times)
    {
        var card = GetOrAddCampCard(campEvent);
        card.cutin_count += times;
        int visitCount = card.cutin_count;
        card.specialtraining = World.Master.m_event_card_specialtraining!
            .Where(row => row.event_id == campEvent.event_id && row.count <= visitCount)
            .Select(row => row.specialtraining).DefaultIfEmpty().Max();
    }

    /// <summary>Gives coins by the show's level, and some things that are found.</summary>
    public ItemEventInfoRootObject GiveForShow(int level)
    {
        int coins = (int)((World.Rule("show_coins") + World.Rule("show_coins_level") * (level - 1))
            * CampaignFactor(Sys.CampaignTypeActing.Digest_CoinUp));
        var foundRewards = Enumerable.Range(0, (int)World.Rule("show_finds"))
            .Select(_ => PickWeighted(World.Data.s_drop!.Where(drop => drop.from == "show").ToList(),
                drop => drop.weight).reward!.item_event_info![0]);
        return Give(new[] { new ItemEventInfoObject { type = (int)ItemType.Coin, num = coins } }
            .Concat(MergeRewards(foundRewards.ToList())), PresentText("show"));
    }
}
