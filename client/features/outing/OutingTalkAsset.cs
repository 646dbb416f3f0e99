namespace Quorel.Features.Outing;

/// <summary>What two of a cast say to each other on the way home; a data asset.</summary>
public sealed class OutingTalkAsset
{
    public List<OutingTalkData> allOutingTalkDataList = [];

    public TalkData? Find(int map_id, int talk_id) =>
        allOutingTalkDataList.Find(map => map.outingMadId == map_id)?.talkDataList.Find(talk => talk.talkId == talk_id);
}

public sealed class OutingTalkData
{
    public int outingMadId;
    public List<TalkData> talkDataList = [];
}

/// <summary>The two lines of a talk, with the numbers of their gestures and faces.</summary>
public sealed class TalkData
{
    public int talkId;
    public string leftTalk = "", leftMotion = "", leftFace = "", rightTalk = "", rightMotion = "", rightFace = "";
}
