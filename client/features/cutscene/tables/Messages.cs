namespace Quorel.Features.Cutscene.Tables;

// What balloons say, and how the balloons look.

public class ReelMessageDataScriptableData
{
    public int messageId;
    public string message = "";
}

public sealed class ReelMessageDataAsset : CutsceneList<ReelMessageDataScriptableData>;

public class ReelMessageInfoScriptableData
{
    public string messageType = "", filePath = "";
}

public sealed class ReelMessageInfoAsset : CutsceneList<ReelMessageInfoScriptableData>;
