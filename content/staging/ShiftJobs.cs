/*
 * Reads the tab-separated tables of the shifts and turns them into jobs, one for each asset. All
 * is an iterator, so a table is read only when the caller reaches the job that needs it, and a bad
 * cell throws at that point. Rows wraps each line of a table in a Row, which finds cells by column
 * name and parses numbers. The last job also takes in the sheets, lanes and rates of ShiftLevels,
 * and it fails when made if these have faults.
 */
using System.Globalization;
using Quorel.Content.Tool;
using Quorel.Features.Work;

namespace Quorel.Content.Staging;

/// <summary>Makes the assets of the shifts out of their tables: all talks, and what flies at each place.</summary>
public static class ShiftJobs
{
    /// <summary>
    /// A missing column throws when it is asked for, and so does a cell that isn't a number when
    /// Int or Float reads it.
    /// </summary>
    sealed record Row(Dictionary<string, string> Cells)
    {
        public string this[string column] => Cells[column];
        public int Int(string column) => int.Parse(this[column], CultureInfo.InvariantCulture);
        /// <summary>
        /// The invariant culture makes "1.5" mean the same on every machine, even where a comma
        /// separates decimals.
        /// </summary>
        public float Float(string column) => float.Parse(this[column], CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Yields the game times, the relations of pairs, the talks by place, and the data of the area,
    /// in this order. A talk whose spotId cell is "1 3" is listed under both place 1 and place 3;
    /// the places are sorted by number, and their talks keep the order of the table.
    /// </summary>
    public static IEnumerable<Job> All(string contentFolder)
    {
        yield return Job.OfAsset(AppSceneArbeit.Path.AssetMaster,
            new ArbeitMasterDataAsset
            {
                timeList = [.. Rows("timeList")
                    .Select(static row => new ArbeitMasterGameTimeData { gameTime = row.Float("gameTime") })]
            });
        yield return Job.OfAsset(AppSceneArbeit.Path.AssetTalkMaster,
            new ArbeitTalkMasterDataAsset
            {
                relationList = [.. Rows("talk_master").Select(static row => new ArbeitTalkRelationData
                {
                    pairId = row.Int("pairId"), charaLeftId = row.Int("charaLeftId"),
                    charaRightId = row.Int("charaRightId"), relation = row["relation"],
                })]
            });
        // Several places may share a talk, so each place lists its talks.
        yield return Job.OfAsset(AppSceneArbeit.Path.GetTalkArea(areaId: 1),
            new ArbeitSpotTalkDataAsset
            {
                talkList = [.. Rows("talk_001")
                    .SelectMany(static row => row["spotId"].Split(' ')
                        .Select(spot => (Spot: int.Parse(spot), Row: row))).GroupBy(static talk => talk.Spot)
                    .OrderBy(static place => place.Key)
                    .Select(static place => new ArbeitTalkSpotList
                    {
                        spotId = place.Key, dataList = [.. place.Select(static talk => ReadTalk(talk.Row))]
                    })]
            });
        var levels = new ShiftLevels(contentFolder);
        // Rows of one place or sequence needn't stand together: spotIds 2, 1, 2 give one entry for
        // place 2 with two rates, then one for place 1. These groups keep the order in which they
        // first appear and aren't sorted as the talks are.
        var area = Job.OfAsset(AppSceneArbeit.Path.GetArea(areaId: 1), new ArbeitDataAsset
        {
            sheetList = levels.Sheets, laneList = ShiftLevels.Lanes, rateList = levels.Rates,
            reelRateList = [.. Rows("reelRateList").GroupBy(static row => row.Int("spotId"))
                .Select(static place => new ArbeitReelRateData
                {
                    spotId = place.Key,
                    rateData = [.. place.Select(static row => new ArbeitReelSequenceRateData
                    {
                        rate = row.Float("rate"), sequenceId = row.Int("sequenceId")
                    })],
                })],
            reelPathList = [.. Rows("reelPathList").GroupBy(static row => row.Int("sequenceId"))
                .Select(static sequence => new ArbeitReelPathData
                {
                    sequenceId = sequence.Key,
                    dataList = [.. sequence.Select(static row => new ArbeitReelResourcePathData
                    {
                        parentPath = row["parentPath"], resourcePath = row["resourcePath"],
                        objectName = row["objectName"],
                    })],
                })],
        });
        string faults = string.Join("\n  ", levels.Faults);
        // Faults don't throw here, which would end the iteration. Instead the job keeps the rest
        // of its data, carries the faults as its settings, and throws them all together when it is
        // made.
        yield return faults == ""
            ? area
            : area with { Settings = faults, Make = _ => throw new InvalidDataException(faults) };

        // Takes the name of a table without its extension, and reads the file anew for each call.
        IEnumerable<Row> Rows(string table) =>
            TableFile.Read(Path.Combine(contentFolder, "staging", "shifts", table + ".tsv"))
                .Select(static cells => new Row(cells));
    }

    /// <summary>
    /// Called once for each place that a talk belongs to, so places that share a talk get separate
    /// objects with equal contents. The ids must be whole numbers, while talks, motions and faces
    /// are copied as text without any check.
    /// </summary>
    static ArbeitTalkSpotData ReadTalk(Row row) => new()
    {
        pairId = row.Int("pairId"), startRequestCharaId = row.Int("startRequestCharaId"),
        endRequestCharaId = row.Int("endRequestCharaId"),
        startTalkRequest = row["startTalkRequest"], startTalkResponse = row["startTalkResponse"],
        startMotionRequest = row["startMotionRequest"], startMotionFaceRequest = row["startMotionFaceRequest"],
        startMotionResponse = row["startMotionResponse"], startMotionFaceResponse = row["startMotionFaceResponse"],
        endTalkRequest = row["endTalkRequest"], endTalkResponse = row["endTalkResponse"],
        endMotionRequest = row["endMotionRequest"], endMotionFaceRequest = row["endMotionFaceRequest"],
        endMotionResponse = row["endMotionResponse"], endMotionFaceResponse = row["endMotionFaceResponse"],
    };
}
