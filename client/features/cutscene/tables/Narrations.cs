/*
 * Holds a narration's text under its number, empty until set.
 */
namespace Quorel.Features.Cutscene.Tables;

public class ReelNarrationScriptableData
{
    public int narrationId;
    public string body = "";
}
