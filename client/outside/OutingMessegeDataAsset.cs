using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Outing;

namespace Quorel.Outside;

/// <summary>The data asset with the texts of the speech balloons at each spot, for the authors.</summary>
public sealed class OutingMessegeDataAsset
{
    public OutingMessageDataScriptableData?[] dataList = [];

    /// <summary>Adds a message at the end of the list, in place of an empty last one.</summary>
    public void Add(OutingMessageDataScriptableData data) =>
        dataList = dataList is [.. var earlierEntries, null] ? [.. earlierEntries, data] : [.. dataList, data];
    public void Clear() => dataList = [null];
}

public sealed class OutingMessageDataScriptableData
{
    public OutingSpotType spotType;
    public List<TimelineMessageDataScriptableData> messageDataAssetList = [];

    public void Add(TimelineMessageDataScriptableData data) => messageDataAssetList.Add(data);
    public void Clear() => messageDataAssetList = [];
}
