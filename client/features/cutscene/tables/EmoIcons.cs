namespace Quorel.Features.Cutscene.Tables;

public class ReelEmoIconScriptableData
{
    public string iconType = "", filePath = "";
}

public sealed class ReelEmoIconAsset : CutsceneList<ReelEmoIconScriptableData>;
