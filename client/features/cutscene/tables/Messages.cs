namespace Quorel.Features.Cutscene.Tables;

// What balloons say, and how the balloons look.

public class ReelMessageDataScriptableData
{
    public int messageId;
    public string message = "";
}

public sealed class TimelineMessageDataScriptableData : ReelMessageDataScriptableData;
public sealed class ReelMessageDataAsset : CutsceneList<ReelMessageDataScriptableData>;
public sealed class TimelineMessageDataAsset : CutsceneList<TimelineMessageDataScriptableData>;

public class ReelMessageInfoScriptableData
{
    public string messageType = "", filePath = "";
}

public sealed class TimelineMessageInfoScriptableData : ReelMessageInfoScriptableData;
public sealed class ReelMessageInfoAsset : CutsceneList<ReelMessageInfoScriptableData>;
public sealed class TimelineMessageInfoAsset : CutsceneList<TimelineMessageInfoScriptableData>;
