namespace Quorel.Features.Vote.Select;

/// <summary>What each candidate says: on most days of the vote, on the last two, and after the end.</summary>
public sealed class EventVoteChrSelectAsset
{
    public EventVoteChrSelectSheetData[] sheetList = [];

    public static string PathOf(int event_id) => $"DataAsset/EventVoteChrSelect/select_{event_id:000}.asset";

    /// <summary>What a candidate says in a section of the vote, or null.</summary>
    public static EventVoteChrSelectCharaData? Find(int event_id, int charaId, Sys.VoteSection section, Tag tagName) =>
        AppResourceManager.Load<EventVoteChrSelectAsset>(PathOf(event_id), tagName)?.sheetList
            .FirstOrDefault(sheet => sheet.charaId == charaId)?.charaData
            .FirstOrDefault(sectionData => sectionData.section == section);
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
