/*
 * Draws one shift at random and hands out its targets as they fall due. The constructor picks a
 * kind and a sequence for the place, then queues the matching sheet's targets. TryTake takes them
 * from the front.
 */
namespace Quorel.Features.Work;

/// <summary>One shift: which targets come, and what is played behind them.</summary>
public sealed class ArbeitSheet
{
    public readonly record struct Target(float AppearTime, Vector2 From, ArbeitDetailData Detail);

    readonly Queue<Target> m_left;

    public int SequenceId { get; }

    public ArbeitSheet(ArbeitDataAsset level, int spotId, Random random)
    {
        int? kind = ArbeitRateDataBase.Draw(Array.Find(level.rateList, row => row.spotId == spotId)?.rateData, random.NextDouble())?.kindId;
        SequenceId = ArbeitRateDataBase.Draw(Array.Find(level.reelRateList, row => row.spotId == spotId)?.rateData, random.NextDouble())?.sequenceId ?? 0;
        var lanes = level.laneList.ToDictionary(static lane => lane.laneId, static lane => new Vector2(lane.x, lane.y));
        // Sorted by time, because TryTake looks only at the front. Without a matching sheet the
        // queue is empty.
        m_left = new(from moment in Array.Find(level.sheetList, sheet => (sheet.spotId, sheet.kindId) == (spotId, kind))?.sheetData ?? []
                     orderby moment.appearTime
                     from detail in moment.lineData
                     select new Target(moment.appearTime, lanes[detail.laneId], detail));
    }

    /// <summary>The next one that is due, once.</summary>
    public bool TryTake(float seconds, out Target target)
    {
        // With targets at 1.0 and 1.2, one call at 1.5 takes only the first; a second call takes
        // the other.
        bool due = m_left.TryPeek(out target) && target.AppearTime <= seconds;
        if (due) m_left.Dequeue();
        return due;
    }
}
