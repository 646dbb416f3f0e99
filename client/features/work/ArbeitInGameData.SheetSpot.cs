namespace Quorel.Features.Work;

public sealed partial class ArbeitInGameData
{
    /// <summary>One shift: which targets come, and which sequence is played behind them.</summary>
    public sealed class SheetSpot
    {
        /// <param name="pos">Where the target starts, in units from the middle of a window that has the size for which
        /// the interface was drawn.</param>
        public readonly record struct SheetData(float appearTime, Vector2 pos, ArbeitDetailData detailData);

        readonly Queue<SheetData> m_sheetData;

        /// <summary>The sequence behind the targets. A place without sequences gets the first of the area.</summary>
        public int SequenceId { get; }
        public ArbeitDataAsset ArbeitData { get; }

        public SheetSpot(ArbeitDataAsset arbeitData, int spotId, Random random)
        {
            ArbeitData = arbeitData;
            var targetKindRates = Array.Find(arbeitData.rateList, row => row.spotId == spotId)?.rateData;
            int? kindOfTargets = ArbeitRateDataBase.DrawByWeight(targetKindRates, random.NextDouble())?.kindId;
            var sequenceRates = Array.Find(arbeitData.reelRateList, row => row.spotId == spotId)?.rateData;
            int firstSequence = arbeitData.reelPathList[0].sequenceId;
            SequenceId = ArbeitRateDataBase.DrawByWeight(sequenceRates, random.NextDouble())?.sequenceId
                ?? firstSequence;
            var lanePositions = arbeitData.laneList
                .ToDictionary(static lane => lane.laneId, static lane => new Vector2(lane.x, lane.y));
            var listOfTargets = Array.Find(arbeitData.sheetList,
                row => (row.spotId, row.kindId) == (spotId, kindOfTargets));
            m_sheetData = new(from moment in listOfTargets?.sheetData ?? []
                              orderby moment.appearTime
                              from target in moment.lineData
                              select new SheetData(moment.appearTime, lanePositions[target.laneId], target));
        }

        /// <summary>Hands out the next target that is due. Each target is handed out once.</summary>
        public bool TryTakeNext(float currentTime, out SheetData target)
        {
            bool isDue = m_sheetData.TryPeek(out target) && target.appearTime <= currentTime;
            if (isDue) m_sheetData.Dequeue();
            return isDue;
        }

        [ForPatches]
        public bool TargetSpot(float currentTime, out SheetData target) => TryTakeNext(currentTime, out target);
    }
}
