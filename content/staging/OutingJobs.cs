/*
 * Turns TSV tables under the content folder into asset jobs for outings. All is an iterator that
 * yields one job for each Outing_*.tsv table, with the files that spots load, and then one each
 * for the talks, the start masks, the emo icons and the message infos. TableFile reads the rows,
 * LINQ regroups them into nested asset data, and ReadMaskPictures reads columns that share a
 * prefix. A table is read when the caller's enumeration reaches its job, so a cell that can't be
 * parsed stops the enumeration there, after the earlier jobs were handed out.
 */
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Outing;

namespace Quorel.Content.Staging;

/// <summary>
/// Packs the tables of outings as assets: what each spot is made of, the belts of the start mask, and what is said on
/// the way home.
/// </summary>
public static class OutingJobs
{
    /// <summary>
    /// Expects staging/outings and staging/plays/tables below the content folder. A missing outings
    /// folder shows up at the first step of the enumeration, not at the call, and enumerating twice
    /// reads the tables twice.
    /// </summary>
    public static IEnumerable<Job> All(string contentFolder)
    {
        // The tables of emo icons and message infos lie with the plays, so editing them there also
        // changes what outings get.
        string folder = Path.Combine(contentFolder, "staging", "outings"),
            tables = Path.Combine(contentFolder, "staging", "plays", "tables");
        // Directory.GetFiles promises no order, so the ordinal sort keeps the order of jobs
        // stable. Outing_001.tsv would give Outing_001.asset. GroupBy keeps the order of first
        // appearance, so the rows of one spot needn't be adjacent. Keys are grouped as text before
        // they are parsed: 1 and 01 would make two entries with the same spot type.
        foreach (string file in Directory.GetFiles(folder, "Outing_*.tsv").Order(StringComparer.Ordinal))
            yield return Job.OfAsset($"DataAsset/OutingMain/Master/{Path.GetFileNameWithoutExtension(file)}.asset",
                new OutingDownloadAsset
                {
                    spotList = [.. TableFile.Read(file).GroupBy(static row => row["spotType"])
                        .Select(static spot => new OutingDownloadScriptableSpotData
                        {
                            spotType = (OutingSpotType)int.Parse(spot.Key),
                            downloadTypeDataList = [.. spot.GroupBy(static row => row["type"])
                                .Select(static rowsOfType => new OutingDownloadTypeListScriptableData
                                {
                                    type = (OutingDownloadType)int.Parse(rowsOfType.Key),
                                    dataList = [.. rowsOfType.Select(static row => new OutingDownloadScriptableData
                                    {
                                        parentPath = row["parentPath"], resourcePath = row["resourcePath"],
                                        objectName = row["objectName"]
                                    })],
                                })],
                        })],
                });
        // Rows with the same outingMadId form one talk, in the order of the table. Both ids must
        // be whole numbers, or int.Parse throws; motions and faces stay text.
        yield return Job.OfAsset(AppSceneOutingMain.TalkAssetPath, new OutingTalkAsset
        {
            allOutingTalkDataList = [.. TableFile.Read(Path.Combine(folder, "talk.tsv"))
                .GroupBy(static row => row["outingMadId"])
                .Select(static map => new OutingTalkData
                {
                    outingMadId = int.Parse(map.Key),
                    talkDataList = [.. map.Select(static row => new TalkData
                    {
                        talkId = int.Parse(row["talkId"]), leftTalk = row["leftTalk"], leftMotion = row["leftMotion"],
                        leftFace = row["leftFace"],
                        rightTalk = row["rightTalk"], rightMotion = row["rightMotion"], rightFace = row["rightFace"],
                    })],
                })],
        });
        // Rows aren't grouped here, so two rows for one season give two entries. The prefix
        // selects the columns: "oddData." leads to oddData.spriteBase, oddData.spriteMark and
        // oddData.spriteMark2.
        yield return Job.OfAsset(AppSceneOutingMain.StartMaskPath, new OutingStartMaskAsset
        {
            startMaskDataList = [.. TableFile.Read(Path.Combine(folder, "startMaskDataList.tsv"))
                .Select(static row => new StartMaskData
                {
                    season = (Sys.SeasonType)int.Parse(row["season"]),
                    // The looks of the belts that close over the screen: of the first, third ... and of the others.
                    oddData = ReadMaskPictures(row, "oddData."), evenData = ReadMaskPictures(row, "evenData."),
                    spriteLogo = row["spriteLogo"],
                })],
        });
        // Both columns are copied as text in the order of the rows, and repeated icon types are
        // kept.
        yield return Job.OfAsset("DataAsset/OutingMain/Table/EmoIcon_001.asset", new TimelineEmoIconAsset
        {
            dataList = [.. TableFile.Read(Path.Combine(tables, "EmoIcon_001.tsv"))
                .Select(static row => new TimelineEmoIconScriptableData
                {
                    iconType = row["iconType"], filePath = row["filePath"]
                })],
        });
        yield return Job.OfAsset("DataAsset/OutingMain/Table/MessageInfo_001.asset", new TimelineMessageInfoAsset
        {
            dataList = [.. TableFile.Read(Path.Combine(tables, "MessageInfo_001.tsv"))
                .Select(static row => new TimelineMessageInfoScriptableData
                {
                    messageType = row["messageType"], filePath = row["filePath"]
                })],
        });
    }

    /// <summary>Reads the pictures of a belt, with two signs, that closes the screen when an outing starts.</summary>
    static StartMaskSingleData ReadMaskPictures(Dictionary<string, string> row, string prefix) =>
        new()
        {
            spriteBase = row[prefix + "spriteBase"], spriteMark = row[prefix + "spriteMark"],
            spriteMark2 = row[prefix + "spriteMark2"]
        };
}
