using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Outing;

namespace Quorel.Outside;

/// <summary>What balloons say at each spot, for those who write it; a data asset.</summary>
public sealed class OutingMessegeDataAsset
{
    public OutingMessageDataScriptableData?[] dataList = [];

    /// <summary>Into the last place if that is free, else after it.</summary>
    public void Add(OutingMessageDataScriptableData data) =>
        dataList = dataList is [.. var before, null] ? [.. before, data] : [.. dataList, data];
    public void Clear() => dataList = [null];
}

public sealed class OutingMessageDataScriptableData
{
    public OutingSpotType spotType;
    public List<TimelineMessageDataScriptableData> messageDataAssetList = [];

    public void Add(TimelineMessageDataScriptableData data) => messageDataAssetList.Add(data);
    public void Clear() => messageDataAssetList = [];
}
