namespace Quorel.Features.Vote.Select;

/// <summary>What each candidate says beside the others, on most days, on the last two, and after the end.</summary>
public sealed class EventVoteChrSelectAsset
{
    public EventVoteChrSelectSheetData[] sheetList = [];

    public static string PathOf(int event_id) => $"DataAsset/EventVoteChrSelect/select_{event_id:000}.asset";
}

public sealed class EventVoteChrSelectSheetData
{
    public int charaId;
    public EventVoteChrSelectCharaData[] charaData = [];
}

public sealed class EventVoteChrSelectCharaData
{
    public Sys.VoteSection section;
    public string voiceType = "", voiceCueSheet = "", voiceCueName = "", text = "";
    public bool voiceStreaming;
}
