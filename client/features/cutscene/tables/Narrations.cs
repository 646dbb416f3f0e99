namespace Quorel.Features.Cutscene.Tables;

public class ReelNarrationScriptableData
{
    public int narrationId;
    public string body = "";
}

public sealed class TimelineNarrationScriptableData : ReelNarrationScriptableData;
public sealed class ReelNarrationAsset : CutsceneList<ReelNarrationScriptableData>;
public sealed class TimelineNarrationAsset : CutsceneList<TimelineNarrationScriptableData>;
