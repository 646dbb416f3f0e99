using Comm.Core.Api;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.User;
using Quorel.Core;
using Level = Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList.PerformanceLevelListObject;

namespace Quorel.Benchmarks.Weeks;

sealed partial class Keeper
{
    const int SecondsOfCapsules = 12, CapsulesAtOnce = 10;

    /// <summary>The number of capsule boxes that can be emptied only once. Later ones fill up again.</summary>
    const int FirstBoxCount = 3;

    List<MEventObject> RunningEvents => [.. Master.m_event!.Where(CreateVisit().IsRunning)];

    public static bool IsEncore(MEventObject eventRow) =>
        (Sys.EventType)eventRow.event_type >= Sys.EventType.RevivalNormal;

    long PointsIn(MEventObject eventRow) =>
        User.u_event?.FirstOrDefault(row => row.event_id == eventRow.event_id)?.event_point ?? 0;

    /// <summary>
    /// Whether the player still misses a reward of an event that is given only once. An outing has such rewards at each
    /// of its spots.
    /// </summary>
    bool MissesReward(MEventObject eventRow)
    {
        return Master.m_event_point_reward!
            .Any(reward => reward.event_id == eventRow.event_id && reward.min_event_point > PointsFor(reward.spot_id));

        long PointsFor(int spot) => spot == 0 ? PointsIn(eventRow) : SpotOf(spot)?.event_point ?? 0;
    }

    UEventOutingSpotObject? SpotOf(int spot) => User.u_event_outing_spot?.FirstOrDefault(row => row.spot_id == spot);

    /// <summary>
    /// Returns the event that the player plays for, or null. An event with rewards that he misses comes first, an
    /// encore last, and otherwise the event that ends first.
    /// </summary>
    MEventObject? ChooseEvent()
    {
        int? encoreId = User.u_event_revival_select is { clear_flag: 0 } encore ? encore.event_id : null;
        return RunningEvents
            .Where(row => row.program_id is > 0 && (!IsEncore(row) || row.event_id == encoreId))
            .OrderByDescending(MissesReward).ThenBy(IsEncore).ThenBy(static row => row.event_ed_date).FirstOrDefault();
    }

    /// <summary>Does one thing that a running event wants besides lessons and shows, if there is any.</summary>
    bool GoOnWithEvents()
    {
        foreach (var eventRow in RunningEvents)
        {
            bool hasDoneSomething = (Sys.EventType)eventRow.event_type switch
            {
                Sys.EventType.Outing => OpenSpot(eventRow),
                Sys.EventType.Vote => Vote(eventRow),
                Sys.EventType.Etude => OpenCapsules(eventRow),
                >= Sys.EventType.RevivalNormal => ChooseEncore(eventRow),
                _ => false,
            };
            if (hasDoneSomething) return true;
        }
        return false;
    }

    bool OpenSpot(MEventObject outingEvent)
    {
        if (Master.m_event_outing_spot!.FirstOrDefault(spot => SpotOf(spot.spot_id) is not { open_flag: 1 })
            is not { } nextSpot || SpotOf(nextSpot.spot_id - 1) is not { clear_flag: 1 })
            return false;
        Request(Calls.OutingOpen, new() { event_id = outingEvent.event_id, spot_id = nextSpot.spot_id },
            SecondsOfChoice);
        m_diary.NoteIfNew($"spot {nextSpot.spot_id}");
        return true;
    }

    bool Vote(MEventObject voteEvent)
    {
        if (User.u_cheer_point?.FirstOrDefault(row => row.event_id == voteEvent.event_id)
            is not { cheer_point: > 0 } purse)
            return false;
        Request(Calls.CheerVote,
            new()
            {
                event_id = voteEvent.event_id, chara_id = (int)Sys.CharaID.Nell, cheer_point = (uint)purse.cheer_point
            }, SecondsOfChoice);
        return true;
    }

    /// <summary>
    /// Opens ten capsules of an event's first box that isn't empty. Boxes that fill up again come last, and get dearer.
    /// </summary>
    bool OpenCapsules(MEventObject duelEvent)
    {
        bool IsEmpty(int box) =>
            User.u_event_pebbpon?.Any(row => (row.pebbpon_type, row.complete_flag) == (box, 1)) == true;
        bool areFirstBoxesEmpty = Enumerable.Range(1, FirstBoxCount).All(IsEmpty);
        if (Master.m_event_pebbpon!.FirstOrDefault(box => (box.pebbpon_type <= FirstBoxCount || areFirstBoxesEmpty)
            && !IsEmpty(box.pebbpon_type)) is not { } nextBox)
            return false;
        var boxState = User.u_event_pebbpon?.FirstOrDefault(row => row.pebbpon_type == nextBox.pebbpon_type);
        int refillCount = (boxState?.loop_count ?? 1) - 1;
        int price = (nextBox.consume_once + refillCount * nextBox.add_point) * CapsulesAtOnce;
        if (User.u_event?.Any(row => row.event_id == duelEvent.event_id && row.remaining_event_point >= price) != true)
            return false;
        int capsulesLeft = Master.m_event_pebbpon_sheet!.Where(row => row.pebbpon_type == nextBox.pebbpon_type)
            .Sum(row => row.max_count
                - (User.u_event_pebbpon_sheet?.FirstOrDefault(opened => (opened.pebbpon_type, opened.pebbpon_id)
                    == (row.pebbpon_type, row.pebbpon_id))?.count ?? 0));
        const int singleCapsule = 1, tenCapsules = 2;
        Request(Calls.ScoutPebbpon, new()
        {
            event_id = duelEvent.event_id, pebbpon_type = nextBox.pebbpon_type,
            consume_type = capsulesLeft > 1 ? tenCapsules : singleCapsule,
        }, SecondsOfCapsules);
        return true;
    }

    bool ChooseEncore(MEventObject eventRow)
    {
        var encore = Master.m_event_revival!.First(row => row.event_id == eventRow.event_id);
        if (User.u_event_revival_select is { selected_flag: 1, clear_flag: 0 }
            || User.u_event_revival_select?.event_id == eventRow.event_id
            || User.u_original_event?.Any(row => row.original_event_id == encore.original_event_id) == true)
            return false;
        Request(Calls.RevivalSelect,
            new() { event_revival_id = encore.event_revival_id, event_id = eventRow.event_id }, SecondsOfChoice);
        // The number of an event's show is that of the event with one more digit.
        bool BelongsToEvent(MProgramPerformanceObject show) => show.performance_id / 10 == eventRow.event_id;
        Request(Calls.RevivalPerformancelevel, new()
        {
            event_revival_id = encore.event_revival_id, event_id = eventRow.event_id,
            performance_level_list = [.. Master.m_program_performance!
                .Where(BelongsToEvent)
                .Select(static show => new Level { performance_id = show.performance_id, performance_level = 1 })],
        }, SecondsOfChoice);
        return true;
    }
}
