/*
 * Pairs an icon type with a file path, both initially empty.
 */
namespace Quorel.Features.Cutscene.Tables;

public class ReelEmoIconScriptableData
{
    public string iconType = "", filePath = "";
}
