namespace Quorel.Features.Cutscene.Tables;

public class ReelSongWordsScriptableData
{
    public int wordsId;
    public string words = "";
}

public sealed class TimelineSongWordsScriptableData : ReelSongWordsScriptableData;
public sealed class ReelSongWordsAsset : CutsceneList<ReelSongWordsScriptableData>;
public sealed class TimelineSongWordsAsset : CutsceneList<TimelineSongWordsScriptableData>;
