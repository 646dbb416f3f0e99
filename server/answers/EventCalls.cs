/*
 * Answers what the client asks about an event: the ranking and its borders, votes for candidates,
 * capsule draws and encores. Most handlers begin with FindEvent, which gives the event's master
 * row or null, and null becomes Closed. Rankings and vote counts come from Rivals, and PlaceOf,
 * ListPointsForRewards and CandidatePlaces shape them for the answers. Changes go into the
 * player's rows under visit.User and, for votes not yet counted, into visit.Player.Notes. An
 * encore goes through ChooseEncore first and SetStartLevels after it, since the second needs the
 * choice that the first stores.
 */
using Cheer = Comm.Core.Api.Cheer.Vote.Response;
using Eventcheer = Comm.Core.Api.Mypage.Eventcheer.Response;

namespace Quorel.Server.Answers;

/// <summary>Answers the calls of events: places and borders, votes, capsules, and the choice of an encore.</summary>
static class EventCalls
{
    /// <summary>The player and forty neighbours fill two pages of a ranking, with no single line on a third.</summary>
    const int RowsPerPage = 21;

    /// <summary>How many capsules are drawn at once, when the player doesn't ask for one alone.</summary>
    const int MinCapsules = 2, MaxCapsules = 10;

    /// <summary>What <c>consume_type</c> asks for.</summary>
    const int PayForOne = 1, PayForMany = 2;

    /// <summary>The number of boxes of capsules that must be empty before the other boxes open.</summary>
    const int FirstBoxCount = 3;

    /// <summary>The shows of an encore, for each of which the player chooses the level to start at.</summary>
    const int StartLevelCount = 4;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.MypageEventmypage, (visit, request) =>
        {
            // An event may have ended since the player came in, and its page tells what it brought.
            visit.FinishEvents();
            if (FindEvent(visit, request.event_id) is not { } eventRow) return enStatusCode.Closed;
            var ranking = Rivals.Ranking(visit, eventRow);
            return new Api.Mypage.Eventmypage.Response.Main
            {
                self_ranking = PlaceOf(visit, ranking),
                ranking_border_info = ListPointsForRewards(visit, eventRow, ranking)
            };
        });
        calls.Handle(Calls.MypageEventperformance, (visit, request) =>
        {
            // Unlike the event's own page above, this one doesn't finish ended events first; it
            // only reads the ranking.
            if (FindEvent(visit, request.event_id) is not { } eventRow) return enStatusCode.Closed;
            var ranking = Rivals.Ranking(visit, eventRow);
            return new Api.Mypage.Eventperformance.Response.Main
            {
                self_ranking = PlaceOf(visit, ranking),
                ranking_border_info = ListPointsForRewards(visit, eventRow, ranking)
            };
        });
        calls.Handle(Calls.MypageEventranking, GetRankingPage);
        // The pattern also looks at the event's type, so an event without votes is answered with
        // Closed, just like one that isn't there.
        calls.Handle(Calls.MypageEventcheer, (visit, request) =>
            FindEvent(visit, request.event_id) is not { event_type: (int)Sys.EventType.Vote } eventRow
            ? enStatusCode.Closed
            : new Eventcheer.Main
            {
                vote_ranking_date = LastCountTime(visit, eventRow),
                self_ranking_date = LastCountTime(visit, eventRow),
                ranking_info = [.. CandidatePlaces(visit, eventRow)
                    .Select(place => new Eventcheer.RankingInfo.RankingInfoObject
                    {
                        chara_id = place.Chara, ranking = place.Place, up_flag = place.RisenFlag
                    })],
            });
        calls.Handle(Calls.CheerVote, GiveCheers);
        calls.Handle(Calls.ScoutPebbpon, DrawCapsules);
        calls.Handle(Calls.RevivalSelect, ChooseEncore);
        calls.Handle(Calls.RevivalTutorial, (visit, request) =>
        {
            // The flag belongs to the chosen encore, so without a choice, or with a choice for
            // another event, there is nothing to mark.
            if (visit.User.u_event_revival_select is not { } chosenEncore || chosenEncore.event_id != request.event_id)
                return enStatusCode.BadRequest;
            chosenEncore.tutorial_flag = 1;
            return new Api.Revival.Tutorial.Response.Main();
        });
        calls.Handle(Calls.RevivalPerformancelevel, SetStartLevels);
    }

    /// <summary>
    /// Being available is not the same as running: handlers that only show something stop at this
    /// check, while GiveCheers and ChooseEncore also ask visit.IsRunning.
    /// </summary>
    static MEventObject? FindEvent(Visit visit, int id) =>
        visit.World.Master.m_event!
            .FirstOrDefault(eventRow => eventRow.event_id == id && visit.World.IsAvailable("m_event", id, visit.Now));

    /// <summary>
    /// FindIndex gives -1 for a player who isn't in the ranking, which becomes null. Otherwise the
    /// index counts from 0 and the place from 1, so index 0 is place 1.
    /// </summary>
    static uint? PlaceOf(Visit visit, List<(uint Id, long Points)> ranking) =>
        ranking.FindIndex(entry => entry.Id == visit.User.player_id) is >= 0 and var playerIndex
            ? (uint)playerIndex + 1
            : null;

    /// <summary>
    /// Finds the points of the last place that still earns each reward. For a reward down to place
    /// 10, that is ranking[9]; if the ranking has fewer than 10 entries, the border is null.
    /// </summary>
    static RankingBorderInfoObject[] ListPointsForRewards(Visit visit,
        MEventObject eventRow, List<(uint Id, long Points)> ranking) =>
        [.. visit.World.Master.m_event_ranking_reward!.Where(row => row.event_id == eventRow.event_id)
            .Select(row => new RankingBorderInfoObject
            {
                event_id = eventRow.event_id, event_ranking_reward_id = row.event_ranking_reward_id,
                event_point = ranking.Count >= row.max_event_ranking ? ranking[row.max_event_ranking - 1].Points : null,
            })];

    /// <summary>
    /// Gives a page of the ranking. Page 0 is the one with the player; a number that is too high gives the last page.
    /// </summary>
    static Answer<Api.Mypage.Eventranking.Response.Main> GetRankingPage(Visit visit,
        Api.Mypage.Eventranking.Request.Main request)
    {
        if (FindEvent(visit, request.event_id) is not { } eventRow) return enStatusCode.Closed;
        var ranking = Rivals.Ranking(visit, eventRow);
        // Here a player without a place gets 0 rather than null, and the page of the player is
        // then the first.
        uint playerPlace = PlaceOf(visit, ranking) ?? 0;
        // Rounds up: 41 entries give (41 + 20) / 21 = 2 pages. An empty ranking still has one
        // page, which keeps the upper bound of Clamp from falling below the lower one.
        uint pageCount = (uint)Math.Max(1, (ranking.Count + RowsPerPage - 1) / RowsPerPage);
        // Place 21 gives 20 / 21 + 1 = 1 and place 22 gives 21 / 21 + 1 = 2. Raising place 0 to 1
        // first keeps the unsigned subtraction from wrapping round to a huge number.
        uint pageOfPlayer = (Math.Max(playerPlace, 1) - 1) / RowsPerPage + 1;
        uint page = Math.Clamp(request.page_no == 0 ? pageOfPlayer : request.page_no, 1, pageCount);
        return new Api.Mypage.Eventranking.Response.Main
        {
            page_no = page, self_ranking = playerPlace,
            ranking_border_info = ListPointsForRewards(visit, eventRow, ranking),
            ranking_list = [.. ranking.Select((entry, place) => (entry, place)).Skip((int)(page - 1) * RowsPerPage)
                .Take(RowsPerPage).Select(row => ToRankingRow(visit, row.entry.Id, row.entry.Points, row.place + 1))],
        };
    }

    static RankingListObject ToRankingRow(Visit visit, uint id, long points, int place)
    {
        // An id that belongs to no neighbour is taken to be the player's, so the ranking must hold
        // no other ids.
        var profile = Neighbours.Find(visit.World, id) is { } neighbour
            ? Neighbours.CreateProfile(visit.World, neighbour, visit.Now)
            : visit.CreateOwnProfile();
        return new()
        {
            player_id = profile.player_id, public_id = profile.public_id, player_name = profile.player_name,
            self_introduction = profile.self_introduction,
            title_id = profile.title_id, title_id2 = profile.title_id2,
            in_date = profile.in_date, player_rank = profile.player_rank, last_access_date = profile.last_access_date,
            deck_favorite = profile.deck_favorite,
            deck_performance = profile.deck_performance,
            title_id_list = profile.title_id_list, event_point = points, event_ranking = (uint)place,
        };
    }

    /// <summary>The time of the last count of votes: the last full hour, or the event's end.</summary>
    static string LastCountTime(Visit visit, MEventObject eventRow)
    {
        var end = ServerDate.Read(eventRow.event_ed_date!);
        // At 14:35 the count of 14:00 is the last one. From the event's end on, the time stays at
        // the end, even if that isn't a full hour.
        return ServerDate.Text(visit.Now < end ? visit.Now.Date.AddHours(visit.Now.Hour) : end);
    }

    /// <summary>
    /// The candidates' places at the last count of votes. The flag is 1 for a candidate who rose since the count
    /// before.
    /// </summary>
    static IEnumerable<(int Chara, uint Place, int RisenFlag)> CandidatePlaces(Visit visit, MEventObject eventRow)
    {
        var countTime = ServerDate.Read(LastCountTime(visit, eventRow));
        // The order one hour before the count is worked out anew rather than stored. Only the
        // order matters here, so the votes themselves are dropped.
        var previousOrder =
            Rivals.CountVotes(visit.World, visit.Player, eventRow, countTime.AddHours(-1), leavesOutLaterCheers: true)
            .Select(entry => entry.Chara).ToList();
        // The position in the list becomes the place, so this relies on CountVotes giving the
        // leading candidate first.
        return Rivals.CountVotes(visit.World, visit.Player, eventRow, countTime)
            .Select((entry, index) =>
            {
                // A candidate who was at index 2 and is now at index 0 has risen, since 2 > 0. One
                // who is missing from the earlier order has index -1 and so never counts as risen.
                bool hasRisen = previousOrder.IndexOf(entry.Chara) > index;
                return (entry.Chara, Place: (uint)index + 1, RisenFlag: hasRisen ? 1 : 0);
            });
    }

    static Answer<Cheer.Main> GiveCheers(Visit visit, Api.Cheer.Vote.Request.Main request)
    {
        // An event can still be shown after it has stopped running, but votes are taken only while
        // it runs. All checks come before the first change, so a refused vote costs nothing.
        if (FindEvent(visit, request.event_id) is not { event_type: (int)Sys.EventType.Vote } eventRow
            || !visit.IsRunning(eventRow))
            return enStatusCode.Closed;
        if (visit.World.Master.m_event_cheer_place!.FirstOrDefault(row => (row.event_id, row.chara_id)
            == (eventRow.event_id, request.chara_id)) is not { } candidate || request.cheer_point == 0)
            return enStatusCode.BadRequest;
        // A player without a row for this event has no points to give, which is the same answer as
        // having too few.
        if (visit.User.u_cheer_point?.FirstOrDefault(row => row.event_id == eventRow.event_id) is not { } votePoints
            || votePoints.cheer_point < request.cheer_point)
            return enStatusCode.NotEnoughCheerPoint;
        votePoints.cheer_point -= request.cheer_point;
        // The player's total for this candidate in this event; the row is made with the first vote
        // and grows with later ones.
        var playerVotes = Rows.GetOrAdd(ref visit.User.u_event_cheer_place,
            row => (row.event_id, row.chara_id) == (eventRow.event_id, request.chara_id),
            () => new() { event_id = eventRow.event_id, chara_id = request.chara_id });
        playerVotes.cheer_point += request.cheer_point;
        playerVotes.up_date = visit.NowText;
        // Votes given at 14:35 belong to the count of 15:00. At 23:10 this adds 24 hours to the
        // date, which gives midnight of the next day.
        string nextCountTime = ServerDate.Text(visit.Now.Date.AddHours(visit.Now.Hour + 1));
        // Votes for the same candidate within one hour share a note, because they have the same
        // next count time. The ranking in the answer is still the one of the last count.
        var uncountedVotes = Rows.GetOrAdd(ref visit.Player.Notes.votes,
            votesOfHour => votesOfHour.chara == request.chara_id && votesOfHour.from == nextCountTime,
            () => new() { chara = request.chara_id, from = nextCountTime });
        uncountedVotes.count += request.cheer_point;
        // The border is compared with the total after this vote, not with the points of this call
        // alone, so several small votes can reach it.
        if (playerVotes.cheer_point >= eventRow.title_border_point)
            visit.TryReceive((int)ItemType.Title, count: 1, candidate.title_id);
        visit.RecordHighest(Deed.Cheers, (int)playerVotes.cheer_point);
        return new Cheer.Main
        {
            vote_ranking_date = LastCountTime(visit, eventRow), self_ranking_date = LastCountTime(visit, eventRow),
            ranking_info = [.. CandidatePlaces(visit, eventRow)
                .Select(place => new Cheer.RankingInfo.RankingInfoObject
                {
                    chara_id = place.Chara, ranking = place.Place, up_flag = place.RisenFlag
                })],
        };
    }

    /// <summary>
    /// Draws capsules from a box that gets emptier. Boxes that are filled again open when the first three are empty.
    /// </summary>
    static Answer<Api.Scout.Pebbpon.Response.Main> DrawCapsules(Visit visit, Api.Scout.Pebbpon.Request.Main request)
    {
        var (user, master) = (visit.User, visit.World.Master);
        if (FindEvent(visit, request.event_id) is not { } eventRow
            || master.m_event_pebbpon!.FirstOrDefault(row => (row.event_id, row.pebbpon_type)
                == (eventRow.event_id, request.pebbpon_type)) is not { } boxKind)
            return enStatusCode.Closed;
        if (request.consume_type is not (PayForOne or PayForMany)) return enStatusCode.BadRequest;
        // A box that the player opens for the first time starts with loop_count 1, which means
        // that it has not been filled again yet. The row also makes sure that the list read next
        // isn't null.
        var box = Rows.GetOrAdd(ref user.u_event_pebbpon,
            row => (row.event_id, row.pebbpon_type) == (eventRow.event_id, boxKind.pebbpon_type),
            () => new() { event_id = eventRow.event_id, pebbpon_type = boxKind.pebbpon_type, loop_count = 1 });
        // Types 1, 2 and 3 must each have a row marked as empty. A box that was never touched has
        // no row and so counts as not empty.
        bool areFirstBoxesEmpty = Enumerable.Range(1, FirstBoxCount)
            .All(type => user.u_event_pebbpon!.Any(row => (row.event_id, row.pebbpon_type, row.complete_flag)
                == (eventRow.event_id, type, 1)));
        bool isBoxEmpty = box.complete_flag == 1;
        int boxNumber = boxKind.pebbpon_type;
        bool isBoxStillClosed = boxNumber > FirstBoxCount && !areFirstBoxesEmpty;
        if (isBoxEmpty || isBoxStillClosed) return enStatusCode.NotEnoughItem;

        // Capsules that were never drawn have no row, which counts as 0.
        int DrawnCount(MEventPebbponSheetObject capsule) =>
            user.u_event_pebbpon_sheet?.FirstOrDefault(row =>
                (row.event_id, row.pebbpon_type, row.pebbpon_id)
                == (capsule.event_id, capsule.pebbpon_type, capsule.pebbpon_id))?.count ?? 0;
        // Lists a capsule as often as it is left: with a max_count of 3 and one drawn, it stands
        // here twice. Repeat throws on a negative number, so the drawn count must never pass
        // max_count.
        var capsulesLeft = master.m_event_pebbpon_sheet!
            .Where(row => (row.event_id, row.pebbpon_type) == (eventRow.event_id, boxKind.pebbpon_type))
            .SelectMany(row => Enumerable.Repeat(row, row.max_count - DrawnCount(row))).ToList();
        int refillCount = boxKind.loop_flag == 1 ? box.loop_count - 1 : 0;
        // With consume_once 100, add_point 50 and loop_count 3, the box has been filled again
        // twice and a capsule costs 100 + 2 * 50 = 200. A box that isn't filled again keeps its
        // first price.
        int price = boxKind.consume_once + refillCount * boxKind.add_point;
        var playerEvent = user.u_event?.FirstOrDefault(row => row.event_id == eventRow.event_id);
        // The division drops the rest: 250 points at a price of 100 pay for 2. Without an event
        // row the player has 0 points.
        long affordableCount = (playerEvent?.remaining_event_point ?? 0) / price;
        int drawCount = 1;
        // If the player can pay for 14 and 6 are left, 6 are drawn; with 30 left, it would be the
        // maximum of 10. If only one can be paid for or is left, Clamp raises the count to 2, and
        // the next check refuses the draw.
        if (request.consume_type != PayForOne)
            drawCount = (int)Math.Clamp(Math.Min(affordableCount, capsulesLeft.Count), MinCapsules, MaxCapsules);
        if (affordableCount < drawCount || capsulesLeft.Count < drawCount) return enStatusCode.NotEnoughItem;
        // The row can't be null here: without it affordableCount would be 0, less than the
        // smallest drawCount, and the check above would have returned.
        playerEvent!.remaining_event_point -= drawCount * price;

        var drawnRewards = new List<ItemEventInfoObject>();
        for (int i = 0; i < drawCount; i++)
        {
            var capsule = visit.PickRandom(capsulesLeft);
            // Takes out a single copy, so the other capsules of the same kind can still be drawn
            // in this round.
            capsulesLeft.Remove(capsule);
            Rows.GetOrAdd(ref user.u_event_pebbpon_sheet,
                row => (row.event_id, row.pebbpon_type, row.pebbpon_id)
                    == (capsule.event_id, capsule.pebbpon_type, capsule.pebbpon_id),
                () => new()
                {
                    event_id = capsule.event_id, pebbpon_type = capsule.pebbpon_type, pebbpon_id = capsule.pebbpon_id
                }).count++;
            // Only the first item of the capsule's reward is handed out.
            drawnRewards.Add(capsule.reward!.item_event_info![0]);
        }
        visit.CountDeed(Deed.Capsules, drawCount);
        if (capsulesLeft.Count == 0)
        {
            box.complete_flag = 1;
            var refillableBoxTypes = master.m_event_pebbpon!
                .Where(row => row.event_id == eventRow.event_id && row.loop_flag == 1)
                .Select(static row => row.pebbpon_type).ToList();
            // Boxes that the player never opened have no row, so they are missing here. The count
            // of empty ones then stays below the number of types, and nothing is filled too early.
            var boxes = user.u_event_pebbpon!.Where(row => row.event_id == eventRow.event_id
                && refillableBoxTypes.Contains(row.pebbpon_type)).ToList();
            // When the last of the boxes that are filled again is empty, all of them are filled.
            int emptyBoxCount = boxes.Count(static row => row.complete_flag == 1);
            if (refillableBoxTypes.Count > 0 && emptyBoxCount == refillableBoxTypes.Count)
            {
                // The higher loop_count raises the price of the next round. The drawn counts must
                // go back to 0 along with the flag, or the boxes would be open but have no
                // capsules left.
                foreach (var row in boxes) (row.complete_flag, row.loop_count) = (0, row.loop_count + 1);
                foreach (var row in user.u_event_pebbpon_sheet!.Where(row => row.event_id == eventRow.event_id
                    && refillableBoxTypes.Contains(row.pebbpon_type)))
                    row.count = 0;
            }
        }
        // complete_flag tells whether this draw emptied the box. It comes from capsulesLeft and
        // stays 1 even when the box has just been filled again.
        return new Api.Scout.Pebbpon.Response.Main
        {
            pebbpon = visit.Give(drawnRewards, visit.PresentText("capsule"), asPresent: true, isPaid: true),
            complete_flag = capsulesLeft.Count == 0 ? 1 : 0
        };
    }

    /// <summary>Starts an encore, without any points. Another encore can follow when this one is done.</summary>
    static Answer<Api.Revival.Select.Response.Main> ChooseEncore(Visit visit, Api.Revival.Select.Request.Main request)
    {
        var encore = visit.World.Master.m_event_revival!.FirstOrDefault(row =>
            (row.event_revival_id, row.event_id) == (request.event_revival_id, request.event_id));
        // The pair of encore and event must exist in the master data, so an encore can't be chosen
        // under another event's id.
        if (encore is null || FindEvent(visit, request.event_id) is not { } eventRow || !visit.IsRunning(eventRow))
            return enStatusCode.Closed;
        // A chosen encore blocks the next one until its clear_flag is set.
        if (visit.User.u_event_revival_select is { selected_flag: 1, clear_flag: 0 }) return enStatusCode.Conflict;
        // Has to run while the old choice is still in place, because the next statement replaces
        // it.
        visit.RememberEncore();
        visit.User.u_event_revival_select = new()
        {
            event_revival_id = encore.event_revival_id, event_id = encore.event_id, selected_flag = 1
        };
        // Removing the old row and adding a fresh one drops everything the player had in this
        // event, not only the points that can be spent.
        Rows.Remove(ref visit.User.u_event, row => row.event_id == encore.event_id);
        Rows.Add(ref visit.User.u_event, new() { event_id = encore.event_id, remaining_event_point = 0 });
        return new Api.Revival.Select.Response.Main();
    }

    static Answer<Api.Revival.Performancelevel.Response.Main> SetStartLevels(Visit visit,
        Api.Revival.Performancelevel.Request.Main request)
    {
        // The levels can be set once for a choice, as start_level_flag closes the call afterwards.
        // A missing list has no length, which differs from 4 and is refused too.
        if (visit.User.u_event_revival_select is not { selected_flag: 1, start_level_flag: 0 } chosenEncore
            || chosenEncore.event_id != request.event_id || request.performance_level_list?.Length != StartLevelCount)
            return enStatusCode.BadRequest;
        int programId = visit.World.Master.m_event!
            .First(eventRow => eventRow.event_id == request.event_id).program_id!.Value;
        foreach (var startLevel in request.performance_level_list)
        {
            var show = visit.World.Master.m_program_performance!.FirstOrDefault(row =>
                (row.program_id, row.performance_id) == (programId, startLevel.performance_id));
            // A show has to be in the event's program and also belong to this very encore; either
            // check alone isn't enough.
            bool isShowOfEncore = Visit.EncoreOfShow(startLevel.performance_id) == request.event_id;
            if (show is null || !isShowOfEncore || startLevel.performance_level < 1
                || startLevel.performance_level > show.max_performance_level)
                return enStatusCode.BadRequest;
            var ownShow = Rows.GetOrAdd(ref visit.User.u_program_performance,
                row => (row.program_id, row.performance_id) == (programId, startLevel.performance_id),
                () => new() { program_id = programId, performance_id = startLevel.performance_id });
            // The show may be open already, if the player finished a lesson before choosing the levels.
            ownShow.performance_level = startLevel.performance_level;
            // The points needed depend on the level, so they have to be worked out again whenever
            // the level is set.
            ownShow.need_satisfy_point =
                (uint)ShowRules.PointsNeeded(show.satisfy_point, show.level_coefficient!, startLevel.performance_level);
        }
        // Set only after the whole list has passed, so that a refused request can be sent again.
        chosenEncore.start_level_flag = 1;
        return new Api.Revival.Performancelevel.Response.Main();
    }
}
