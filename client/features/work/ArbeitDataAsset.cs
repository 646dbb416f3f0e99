namespace Quorel.Features.Work;

/// <summary>The data asset with the length of a shift.</summary>
public sealed class ArbeitMasterDataAsset
{
    public ArbeitMasterGameTimeData[] timeList = [];
}

public sealed class ArbeitMasterGameTimeData
{
    public float gameTime;
}

/// <summary>The data asset of an area: the targets that fly there, and the sequences behind them.</summary>
public sealed class ArbeitDataAsset
{
    public ArbeitSpotSheetData[] sheetList = [];
    public ArbeitLaneData[] laneList = [];
    public ArbeitSpotRateData[] rateList = [];
    public ArbeitReelRateData[] reelRateList = [];
    public ArbeitReelPathData[] reelPathList = [];
}

public sealed class ArbeitSpotSheetData
{
    public int spotId, kindId;
    public ArbeitAppearTimeDetailData[] sheetData = [];
}

/// <summary>All targets that appear at one moment.</summary>
public sealed class ArbeitAppearTimeDetailData
{
    public float appearTime;
    public ArbeitDetailData[] lineData = [];
}

/// <summary>One target: its way, its picture "Target{colorId}" and the coins and finds that it gives.</summary>
public sealed class ArbeitDetailData
{
    public enum Way { Straight = 1, Waves, Hops }

    public int laneId, colorId, coinNum, itemCount;

    /// <summary>
    /// How a target flies. The value called speed is the number of seconds in which it rises from its lane to the
    /// window's upper edge.
    /// </summary>
    public float scale, speed, radius, laps, coinRate, itemRate;
    public Way patternId;
}

public sealed class ArbeitLaneData
{
    public int laneId;
    public float x, y;
}

public abstract class ArbeitRateDataBase
{
    public float rate;

    /// <summary>Draws one of the rows by their weights. Null if no row has a weight.</summary>
    public static T? DrawByWeight<T>(IReadOnlyList<T>? rows, double randomShare) where T : ArbeitRateDataBase
    {
        double remainingWeight = randomShare * (rows?.Sum(static row => row.rate) ?? 0);
        return rows?.FirstOrDefault(row => row.rate > 0 && (remainingWeight -= row.rate) < 0);
    }
}

public sealed class ArbeitRateData : ArbeitRateDataBase
{
    public int kindId;
}

public sealed class ArbeitReelSequenceRateData : ArbeitRateDataBase
{
    public int sequenceId;
}

public sealed class ArbeitSpotRateData
{
    public int spotId;
    public ArbeitRateData[] rateData = [];
}

public sealed class ArbeitReelRateData
{
    public int spotId;
    public ArbeitReelSequenceRateData[] rateData = [];
}

/// <summary>The objects that stand on the stage while a sequence plays.</summary>
public sealed class ArbeitReelPathData
{
    public int sequenceId;
    public ArbeitReelResourcePathData[] dataList = [];
}

public sealed class ArbeitReelResourcePathData
{
    public string parentPath = "", resourcePath = "", objectName = "";
}
