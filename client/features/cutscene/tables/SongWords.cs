namespace Quorel.Features.Cutscene.Tables;

public class ReelSongWordsScriptableData
{
    public int wordsId;
    public string words = "";
}

public sealed class ReelSongWordsAsset : CutsceneList<ReelSongWordsScriptableData>;
