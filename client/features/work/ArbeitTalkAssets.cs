namespace Quorel.Features.Work;

/// <summary>The relations between the actors, pair by pair.</summary>
public sealed class ArbeitTalkMasterDataAsset
{
    public ArbeitTalkRelationData[] relationList = [];

    /// <summary>The row of a pair, in whichever order the two are given. Null if there is none.</summary>
    public ArbeitTalkRelationData? Find(int firstCharaId, int secondCharaId) =>
        Array.Find(relationList, row => (row.charaLeftId, row.charaRightId) == (firstCharaId, secondCharaId))
            ?? Array.Find(relationList, row => (row.charaLeftId, row.charaRightId) == (secondCharaId, firstCharaId));
}

public sealed class ArbeitTalkRelationData
{
    public int pairId, charaLeftId, charaRightId;
    public string relation = "";
}

/// <summary>What the pairs say at each place of an area.</summary>
public sealed class ArbeitSpotTalkDataAsset
{
    public ArbeitTalkSpotList[] talkList = [];
}

public sealed class ArbeitTalkSpotList
{
    public int spotId;
    public ArbeitTalkSpotData[] dataList = [];
}

/// <summary>A pair's talk before and after the work. Gestures and faces are given by number.</summary>
public sealed class ArbeitTalkSpotData
{
    public int pairId, startRequestCharaId, endRequestCharaId;
    public string startTalkRequest = "", startTalkResponse = "", startMotionRequest = "", startMotionFaceRequest = "",
        startMotionResponse = "", startMotionFaceResponse = "", endTalkRequest = "", endTalkResponse = "",
        endMotionRequest = "", endMotionFaceRequest = "", endMotionResponse = "", endMotionFaceResponse = "";
}
