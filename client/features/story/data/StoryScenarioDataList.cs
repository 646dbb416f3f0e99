namespace Quorel.Features.Story.Data;

/// <summary>The rows of one sheet.</summary>
public sealed class StoryScenarioDataList
{
    public string mSheetName = "";
    public List<StoryScenarioData> mScenarioDataList = [];
}
