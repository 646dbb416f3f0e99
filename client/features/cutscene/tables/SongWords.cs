/*
 * Holds the words of a song's line under their number.
 */
namespace Quorel.Features.Cutscene.Tables;

public class ReelSongWordsScriptableData
{
    public int wordsId;
    /// <summary>
    /// SongWordsService shows no line while this is empty.
    /// </summary>
    public string words = "";
}
