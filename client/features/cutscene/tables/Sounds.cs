namespace Quorel.Features.Cutscene.Tables;

/// <summary>A cue by its number.</summary>
public class ReelSoundScriptableData
{
    public int id;

    /// <summary>SE, BGM or VOICE, in upper or lower case.</summary>
    public string playType = "";

    /// <summary>The path of the sheet below the folder of sounds, without an extension.</summary>
    public string cueSheet = "";
    public string cueName = "";

    /// <summary>Whether the sheet has a second file, which is streamed.</summary>
    public bool streaming;

    /// <summary>The files that must be on the device for the cue to be heard.</summary>
    public IEnumerable<string> Files() =>
        streaming ? [$"Sound/{cueSheet}.bank", $"Sound/{cueSheet}.stream"] : [$"Sound/{cueSheet}.bank"];
}

/// <summary>A row for a cue that a member of the cast says.</summary>
public interface IVoiceRow
{
    /// <summary>
    /// The speaker's place in the cast, from 1. In the sheet's name, "{0}" stands for the speaker's character.
    /// </summary>
    int Slot { get; }
}

public sealed class ReelVoiceScriptableData : ReelSoundScriptableData, IVoiceRow
{
    public int charaNumber;

    int IVoiceRow.Slot => charaNumber;
}

public class TimelineSoundScriptableData : ReelSoundScriptableData;

public sealed class TimelineVoiceScriptableData : TimelineSoundScriptableData, IVoiceRow
{
    public int charaNumber;

    int IVoiceRow.Slot => charaNumber;
}

public sealed class ReelSoundAsset : CutsceneList<ReelSoundScriptableData>;
public sealed class ReelVoiceAsset : CutsceneList<ReelVoiceScriptableData>;
public sealed class TimelineSoundAsset : CutsceneList<TimelineSoundScriptableData>;
public sealed class TimelineVoiceAsset : CutsceneList<TimelineVoiceScriptableData>;
