namespace Quorel.Features.Work;

/// <summary>How long a shift is.</summary>
public sealed class ArbeitMasterDataAsset
{
    public ArbeitMasterGameTimeData[] timeList = [];
}

public sealed class ArbeitMasterGameTimeData
{
    public float gameTime;
}

/// <summary>What flies at the places of an area, and what is played behind it.</summary>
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

/// <summary>All that comes at one moment.</summary>
public sealed class ArbeitAppearTimeDetailData
{
    public float appearTime;
    public ArbeitDetailData[] lineData = [];
}

/// <summary>One target: its way, its picture "Target{colorId}" and what it is worth.</summary>
public sealed class ArbeitDetailData
{
    public enum Way { Straight = 1, Waves, Hops }

    public int laneId, colorId, coinNum, itemCount;

    /// <summary>Speed is the time in seconds from the lane to the upper edge.</summary>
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

    /// <summary>One of the rows by its weight; null when none has any.</summary>
    public static T? Draw<T>(IReadOnlyList<T>? rows, double chance) where T : ArbeitRateDataBase
    {
        double left = chance * (rows?.Sum(static row => row.rate) ?? 0);
        return rows?.FirstOrDefault(row => row.rate > 0 && (left -= row.rate) < 0);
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

/// <summary>What stands on stage while a sequence plays.</summary>
public sealed class ArbeitReelPathData
{
    public int sequenceId;
    public ArbeitReelResourcePathData[] dataList = [];
}

public sealed class ArbeitReelResourcePathData
{
    public string parentPath = "", resourcePath = "", objectName = "";
}
