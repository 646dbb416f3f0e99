namespace Quorel.Features.Cutscene.Tables;

public class ReelEmoIconScriptableData
{
    public string iconType = "", filePath = "";
}

public sealed class TimelineEmoIconScriptableData : ReelEmoIconScriptableData;
public sealed class ReelEmoIconAsset : CutsceneList<ReelEmoIconScriptableData>;
public sealed class TimelineEmoIconAsset : CutsceneList<TimelineEmoIconScriptableData>;
