namespace Quorel.Features.Event.Top;

/// <summary>Who wants something small on the stairs, and what they say.</summary>
public sealed class EventTopPetitAsset
{
    public List<EventTopPetitEventSheet> charaDataLsit = [];
}

public sealed record EventTopPetitEventSheet(int eventId, List<EventTopPetitCharaData> eventTopPetitCharaDataList);

public sealed record EventTopPetitCharaData(string chrName, int cardId, List<VoiceData> voiceDataList);

/// <param name="Type">The folder of the sheet.</param>
public sealed record VoiceData(string Type, string CueSheet, int CueName, string Serif);
