namespace Quorel.Features.Outing;

/// <summary>The spot that pieces of an outing belong to; those of Common belong to all spots.</summary>
public enum OutingSpotType { None, Common, SpotA, SpotB, SpotC, SpotD }

/// <summary>What a downloaded piece of an outing is used for.</summary>
public enum OutingDownloadType
{
    /// <summary>The piece is only downloaded; nothing is created from it.</summary>
    None,
    UIPanel_Main,

    /// <summary>The stage at the spot, and the stage of the way home.</summary>
    UIPanel_3D, UIPanel_Footer,

    /// <summary>An actor's figure on the way home.</summary>
    SpotAll_Result,
    Link_Spot, Link_Obj, Link_SdChr,
    TimelineAssetList, TimelineEmoIconFile, TimelineVoiceFile, TimelineSoundFile, TimelineMessageInfoFile,
    TimelineMessageDataFile,
}

/// <summary>
/// The pieces that outings are made of. One asset serves all maps, and a map can have another of its own.
/// </summary>
public sealed class OutingDownloadAsset
{
    public List<OutingDownloadScriptableSpotData> spotList = [];

    public List<OutingDownloadTypeListScriptableData>? FindPieces(OutingSpotType spot) =>
        spotList.FindLast(spotData => spotData.spotType == spot)?.downloadTypeDataList;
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
    /// <summary>The name of the parent object, below the stage of the way home.</summary>
    public string parentPath = "";
    public string resourcePath = "";

    /// <summary>The name of the created object; when empty, the template's name stays.</summary>
    public string objectName = "";
}
