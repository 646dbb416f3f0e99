namespace Quorel.Features.Outing;

/// <summary>Common rows belong to all spots.</summary>
public enum OutingSpotType { None, Common, SpotA, SpotB, SpotC, SpotD }

/// <summary>What becomes of a piece of an outing once it is on the device.</summary>
public enum OutingDownloadType
{
    /// <summary>Is only fetched.</summary>
    None,
    UIPanel_Main,

    /// <summary>Holds the stage of the spot, and that of the result.</summary>
    UIPanel_3D, UIPanel_Footer,

    /// <summary>Somebody on the way home.</summary>
    SpotAll_Result,
    Link_Spot, Link_Obj, Link_SdChr,
    TimelineAssetList, TimelineEmoIconFile, TimelineVoiceFile, TimelineSoundFile, TimelineMessageInfoFile,
    TimelineMessageDataFile,
}

/// <summary>Everything that an outing is put together from; a data asset for all maps, and one for each.</summary>
public sealed class OutingDownloadAsset
{
    public List<OutingDownloadScriptableSpotData> spotList = [];

    public List<OutingDownloadTypeListScriptableData>? Of(OutingSpotType spot) =>
        spotList.FindLast(one => one.spotType == spot)?.downloadTypeDataList;
}

public sealed class OutingDownloadScriptableSpotData
{
    public OutingSpotType spotType;
    public List<OutingDownloadTypeListScriptableData> downloadTypeDataList = [];
}

public sealed class OutingDownloadTypeListScriptableData
{
    public OutingDownloadType type;
    public List<OutingDownloadScriptableData> dataList = [];
}

public sealed class OutingDownloadScriptableData
{
    /// <summary>Below the root of the result.</summary>
    public string parentPath = "";
    public string resourcePath = "";

    /// <summary>Without one it keeps the template's name.</summary>
    public string objectName = "";
}
